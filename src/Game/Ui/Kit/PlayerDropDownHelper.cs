namespace FiveChairs.Game;

/// <summary>An entry of a drop-down menu: its caption and the attributes it brings, 0 for none.</summary>
public sealed record PlayerDropDownHelper(string text, int body = 0, int senses = 0, int mind = 0);
