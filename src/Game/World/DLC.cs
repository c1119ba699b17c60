namespace FiveChairs.Game;

/// <summary>An expansion: more of the world for every campaign.</summary>
public sealed class DLC : WorldPart;
