namespace FiveChairs.Screens;

/// <summary>What makes a place look different from one time to the next. Its name is that of the place's picture.</summary>
public sealed class PlaceScenery : INamed
{
    public required string Name { get; init; }

    public bool Indoors { get; init; }

    /// <summary>The hours of the day, or the moods of a lamp, one after the other.</summary>
    [Refers("weather")]
    public List<string> Light { get; init; } = [];

    /// <summary>Whichever of these; one that stands here twice comes twice as often.</summary>
    [Refers("weather")]
    public List<string> Weather { get; init; } = [];

    public List<SceneryThing> Things { get; init; } = [];

    /// <summary>Lines of letters that flicker by in the air.</summary>
    public int Letters { get; init; }

    /// <summary>What those sometimes find who come here often: one of these groups.</summary>
    public List<List<SceneryThing>> Variations { get; init; } = [];
}
