using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>What stands on the table at a place. Its name is that of the place's picture.</summary>
public sealed class StageSet : INamed
{
    // More would be a crowd.
    private const int MostThings = 9;

    // Feet between the game master's screen and the edge of the sheet.
    private const float Back = 118;
    private const float Front = 192;

    public required string Name { get; init; }

    /// <summary>The printed sheet on the table.</summary>
    [Refers("art")]
    public required string Sheet { get; init; }

    /// <summary>What the game master holds; without one it is his own.</summary>
    [Refers("art")]
    public string Screen { get; init; } = "";

    public List<StageThing> Things { get; init; } = [];

    public IEnumerable<string> Problems()
    {
        var always = Things.Count(static thing => thing.After.Length == 0);
        if (always > MostThings)
            yield return $"{always} things, must be {MostThings} or fewer";
        foreach (var thing in Things)
        {
            if (thing.At.Y is < Back or > Front)
                yield return $"{thing.Picture} stands at {thing.At.Y}, must be from {Back} to {Front}";
            else if (PlaceStage.IsTaken(thing.At))
                yield return $"{thing.Picture} stands in the way of the party or its quest";
        }
    }
}

/// <summary>Something of card on the sheet.</summary>
public sealed class StageThing
{
    [Refers("art")]
    public required string Picture { get; init; }

    /// <summary>Its feet, from the upper left corner of the canvas.</summary>
    public required Vector2 At { get; init; }

    public float Size { get; init; } = 0.8f;

    /// <summary>The picture is a plinth, and this is who stands on it.</summary>
    public StatueOf Statue { get; init; }

    /// <summary>Mirrored left to right.</summary>
    public bool Flip { get; init; }

    /// <summary>It comes with something that the party has done or decided: a quest, or an answer such as "C4MQ05_Travel_Option_1".</summary>
    public string After { get; init; } = "";

    /// <summary>And goes with this.</summary>
    public string Until { get; init; } = "";

    public Component Figure() => Statue == StatueOf.Nobody
        ? new Sprite(Picture) { Pivot = new(0.5f, 0), Scale = new(Size), FlipX = Flip }
        : new Statue(Picture, Statue) { Scale = new(Size) };

    public bool IsThere => (After.Length == 0 || QuestBook.Current.Remembers(After)) && (Until.Length == 0 || !QuestBook.Current.Remembers(Until));
}
