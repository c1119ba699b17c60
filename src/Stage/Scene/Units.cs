namespace FiveChairs.Stage;

/// <summary>Positions are in canvas units: y up, the origin in the middle of the window.</summary>
public static class Units
{
    /// <summary>Canvas units from the bottom to the top of the window.</summary>
    public const float Height = 342;

    /// <summary>Canvas units across a 16:9 window; wider windows show more, nothing important.</summary>
    public const float Width = 608;

    /// <summary>Some rules measure in world units, of which the window is 2 high.</summary>
    public const float World = Height / 2;
}
