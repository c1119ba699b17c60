namespace FiveChairs.Game;

/// <summary>Something that waits in a room: talk, then perhaps a choice, a roll or plain chance, and one of its outcomes.</summary>
public sealed class DungeonEvent(DungeonEventType type)
{
    public DungeonEventType Type { get; set; } = type;

    /// <summary>All outcomes, in the order in which they were written.</summary>
    public List<DungeonSubEvent> SubEvents { get; init; } = [];

    public List<Chat> EventChats { get; init; } = [];

    /// <summary>One of these comes first.</summary>
    public List<Chat> RandomizedEventChats { get; init; } = [];

    /// <summary>The keys of the answers; for a roll its attribute and how many have to succeed.</summary>
    public List<string> EventOptions { get; init; } = [];

    /// <summary>The outcomes of each answer; of a roll those of success, then those of failure.</summary>
    public List<int> SubEventCounts { get; init; } = [];

    /// <summary>The sheet of the answers.</summary>
    public string Sheet { get; init; } = DungeonEventsContainer.Sheet;

    /// <summary>Its place in the list that it came from, or -1. A saved dungeon names it so.</summary>
    public int DECID { get; set; } = -1;

    public DRESource Source { get; set; }

    /// <summary>What several of its kind in one room became: a battle's difficulty in percent, a treasure's bonus.</summary>
    public int Stacked { get; set; }

    /// <summary>What of it stands on the table: pictures, the largest first.</summary>
    public IReadOnlyList<string> Props { get; init; } = [];

    /// <summary>Talk in its battle: at the start, at half and at a quarter of the enemies' health.</summary>
    public IReadOnlyList<List<Chat>>? BattleChats { get; init; }

    /// <summary>One of those for the whole dungeon; the last is the way out.</summary>
    public bool IsPrize => SubEvents is [{ Type: DungeonSubEventType.EndRoom }];

    /// <summary>What is said before anything happens.</summary>
    public List<Chat> Opening() => RandomizedEventChats.GetRandomItem() is { } first ? [first, .. EventChats] : EventChats;

    /// <summary>For a room of its own; the outcomes never change.</summary>
    public DungeonEvent Clone() => (DungeonEvent)MemberwiseClone();

    public override string ToString() => $"{Type} {DECID} of {Source}";
}
