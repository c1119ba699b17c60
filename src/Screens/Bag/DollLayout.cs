using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Where the places for things lie, from the doll's middle.</summary>
/// <param name="Third">A third hand's; the armour may have to make room for it.</param>
public sealed record DollLayout(float Side, Vector2 Weapon, Vector2 Shield, Vector2 Armor, Vector2 Third, Vector2 ArmorBesideThird)
{
    public const float Gap = 2;

    /// <summary>On a member's figure: a hand at each side, the armour on the chest, trinkets below.</summary>
    public static readonly DollLayout OnFigure = new(37, new(-57.5f, 3), new(57.5f, 3), new(0, -14), new(57.5f, 42), new(0, -14))
    {
        HandsApart = true,
        TrinketSide = 28,
        TrinketStep = 33,
        Trinkets = new(0, -52),
        TrinketsWidth = 165,
    };

    public required Vector2 Trinkets { get; init; }

    public required float TrinketsWidth { get; init; }

    public required float TrinketSide { get; init; }

    /// <summary>The widest from one trinket to the next.</summary>
    public required float TrinketStep { get; init; }

    /// <summary>What needs several hands is seen in each of them, rather than once over all.</summary>
    public bool HandsApart { get; private init; }

    /// <summary>The hands side by side, the armour below.</summary>
    /// <param name="trinkets">The middle of their row.</param>
    public static DollLayout Block(float side, Vector2 trinkets, float trinketsWidth)
    {
        var half = (side + Gap) / 2;
        return new(side, new(-half, half), new(half, half), new(0, -half), new(half, -half), new(-half, -half))
        {
            TrinketSide = side,
            TrinketStep = 46,
            Trinkets = trinkets,
            TrinketsWidth = trinketsWidth,
        };
    }
}
