using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Where the numbers of a member stand on a page.</summary>
public sealed record StatsLayout
{
    private const float LeftEdge = -85;
    private const float RightEdge = 227;

    /// <summary>Portrait and bars at the left, the rest in strips beside them.</summary>
    public static readonly StatsLayout Small = new()
    {
        BarSign = -220,
        Bar = new(-154, 107),
        BarHeights = [-24, -45, -63],
        Strips = [(96, 32), (63, 23)],
        Left = LeftEdge,
        Right = RightEdge,
        Attributes = [.. Enumerable.Range(0, 3).Select(static column => new Rect(LeftEdge + (column * 104) + 1, 80, 102, 32))],
        // One for each of the five numbers; aggro is the longest.
        Numbers = [new(-84, 51.5f, 67, 23), new(-17, 51.5f, 87, 23), new(70, 51.5f, 54, 23), new(124, 51.5f, 54, 23), new(178, 51.5f, 49, 23)],
        Passives = (new(-65, 5), 43.5f, 1),
        Skills = (new(32, 5), 43.8f),
        HeadingHeight = 36,
        SkillsHeading = 12,
        Page = new(LeftEdge, -140, RightEdge - LeftEdge, 109),
    };

    /// <summary>In the middle of a wide window: every number has its name.</summary>
    public static readonly StatsLayout Wide = new()
    {
        IsWide = true,
        BarSign = -272,
        Bar = new(-187, 150),
        BarHeights = [-105, -121, -135],
        Strips = [],
        Left = -97,
        Right = 117,
        Attributes = [.. Enumerable.Range(0, 3).Select(static column => new Rect(-98 + (column * 72.5f), 82, 72, 32))],
        Numbers = [Cell(0, 0), Cell(1, 1), Cell(0, 1), Cell(1, 0), Cell(2, 0)],
        Passives = (new(66, 33.5f), 28.5f, 0.66f),
        Skills = (new(-77, -31), 43.5f),
        HeadingHeight = 3,
        SkillsHeading = -97,
        Page = new(-96, -147, 378, 80),
    };

    public bool IsWide { get; private init; }

    public required float BarSign { get; init; }

    /// <summary>Middle and width.</summary>
    public required (float Middle, float Width) Bar { get; init; }

    /// <summary>Health, mana, experience.</summary>
    public required float[] BarHeights { get; init; }

    /// <summary>Frames behind the cells.</summary>
    public required (float Middle, float Height)[] Strips { get; init; }

    public required float Left { get; init; }

    public required float Right { get; init; }

    public required Rect[] Attributes { get; init; }

    /// <summary>Damage, threat, initiative, critical hits, armour.</summary>
    public required Rect[] Numbers { get; init; }

    public required (Vector2 First, float Step, float Scale) Passives { get; init; }

    public required (Vector2 First, float Step) Skills { get; init; }

    public required float HeadingHeight { get; init; }

    public required float SkillsHeading { get; init; }

    /// <summary>What tells of the chosen skill.</summary>
    public required Rect Page { get; init; }

    private static Rect Cell(int column, int row) => new(-97 + (column * 74.5f), 47 - (row * 25.5f), column == 2 ? 64 : 73, 25);
}
