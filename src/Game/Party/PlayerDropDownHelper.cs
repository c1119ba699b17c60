namespace FiveChairs.Game;

/// <summary>An entry of a drop-down menu: its caption and the attributes it brings, 0 for none.</summary>
public sealed record PlayerDropDownHelper(string Text, int Body = 0, int Senses = 0, int Mind = 0);
