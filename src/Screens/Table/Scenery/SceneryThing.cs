using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Something small at a place, and how it lives.</summary>
public sealed class SceneryThing
{
    [Refers("art")]
    public required string Picture { get; init; }

    /// <summary>Its middle, as in the drawing of the place: from the upper left corner of the canvas.</summary>
    public required Vector2 At { get; init; }

    public float Size { get; init; } = 1;

    /// <summary>Mirrored left to right.</summary>
    public bool Flip { get; init; }

    public SceneryMotion Motion { get; init; }

    /// <summary>How many of its pictures ("scenery-cat-1" and on) a second.</summary>
    public float Pace { get; init; }

    /// <summary>Between two rounds of its pictures it keeps still for a while.</summary>
    public bool Rests { get; init; }

    /// <summary>How often it is there, as a share.</summary>
    public float Chance { get; init; } = 1;

    /// <summary>It is there in these lights only; without any, in all.</summary>
    [Refers("weather")]
    public List<string> Hours { get; init; } = [];

    /// <summary>It has light of its own, whatever the hour.</summary>
    public bool Glows { get; init; }
}
