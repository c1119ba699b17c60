namespace FiveChairs.Game;

public sealed record GetSeasonalEventResponse : FunctionResponse
{
    /// <summary>Empty while none runs.</summary>
    public string ActiveSeasonalEvent { get; init; } = "";

    public TimeSpan TimeLeft { get; init; }

    /// <summary>Items and how many: once for each save slot.</summary>
    public Dictionary<string, int> FreeItems { get; init; } = [];

    /// <summary>The level of the event's monsters, by save slot.</summary>
    public Dictionary<int, int> MonsterLevels { get; init; } = [];

    /// <summary>The save slots that have their free items.</summary>
    public List<int> SlotsClaimed { get; init; } = [];
}
