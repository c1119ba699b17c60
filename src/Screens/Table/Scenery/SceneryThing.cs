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

    /// <summary>Seconds until its pictures play for the first time, and then from one time to the next.</summary>
    public Vector2 Every { get; init; }

    /// <summary>Whichever of the pictures whose names begin like this one's.</summary>
    public bool AnyOf { get; init; }

    /// <summary>How far its pattern reaches, in units of the drawing.</summary>
    public float Width { get; init; }

    /// <summary>Of what flows, drifts or roams: units a second to the right.</summary>
    public float Speed { get; init; } = -6;

    /// <summary>What it turns into: other pictures ("scenery-cat-1" and on) of the same pace.</summary>
    [Refers("art")]
    public string Becomes { get; init; } = "";

    /// <summary>Seconds until it does.</summary>
    public float BecomesAfter { get; init; } = 12;

    /// <summary>It changes between these: six hex digits each, by which its own colours are multiplied.</summary>
    public List<string> Colours { get; init; } = [];

    /// <summary>How often it is there, as a share.</summary>
    public float Chance { get; init; } = 1;

    /// <summary>It is there in these lights only; without any, in all.</summary>
    [Refers("weather")]
    public List<string> Hours { get; init; } = [];

    /// <summary>It has light of its own, whatever the hour.</summary>
    public bool Glows { get; init; }

    /// <summary>Nobody else colours it.</summary>
    public bool HasOwnLight => Glows || Colours.Count > 0 || Motion is SceneryMotion.Flicker or SceneryMotion.Greet;
}
