namespace FiveChairs.Game;

/// <summary>
/// All that can happen in dungeons, read from the sheet "Dungeons". Its rows are explained in content/texts/README-dungeons.md.
/// Rooms get copies.
/// </summary>
public sealed partial class DungeonEventsContainer
{
    public const string Sheet = "Dungeons";

    /// <summary>Names the pictures that stand on the table while it happens.</summary>
    public const string PropColumn = "prop";

    public DungeonEventsContainer()
    {
        Events = Number(Series("DungeonEvent_", Sheet).Select(static key => Read(key, Sheet)));
        Traps = Populate("Trap_", DungeonEventType.Trap, DungeonSubEventType.Trap);
        Battles = Populate("Battle_", DungeonEventType.Battle, DungeonSubEventType.Battle);
        Treasures = Populate("Treasure_", DungeonEventType.Treasure, DungeonSubEventType.Treasure);
    }

    public static DungeonEventsContainer Instance =>
        Scene.Current.Find<DungeonEventsContainer>() ?? Scene.Current.Provide(new DungeonEventsContainer());

    private readonly HashSet<Chat> _said = [];
    private readonly HashSet<(DungeonEventType Type, int Number)> _played = []; // since the game was started

    /// <summary>Small stories with a choice, a roll or plain luck.</summary>
    public IReadOnlyList<DungeonEvent> Events { get; }

    public IReadOnlyList<DungeonEvent> Traps { get; }

    public IReadOnlyList<DungeonEvent> Battles { get; }

    public IReadOnlyList<DungeonEvent> Treasures { get; }

    // What the game master says between them.
    public IReadOnlyList<Chat> EmptyRoomChats { get; } = StockLines("EmptyRoom_");

    public IReadOnlyList<Chat> TrapRemovedChats { get; } = StockLines("TrapRemoved_");

    public IReadOnlyList<Chat> NextEventChats { get; } = StockLines("NextEvent_");

    public IReadOnlyList<Chat> MoveUpChats { get; } = StockLines("MoveUp_");

    public IReadOnlyList<Chat> MoveDownChats { get; } = StockLines("MoveDown_");

    public IReadOnlyList<Chat> BossBattleChats { get; } = StockLines("BossRoom_");

    /// <summary>Any of these lines, but none again before all were said.</summary>
    public Chat Pick(IReadOnlyList<Chat> lines)
    {
        if (lines.All(_said.Contains))
            _said.ExceptWith(lines);
        var line = lines.Where(line => !_said.Contains(line)).ToList().GetRandomItem() ?? lines[0];
        _said.Add(line);
        return line;
    }

    public void NotePlayed(DungeonEvent played)
    {
        if (played.Source == DRESource.DEC)
            _played.Add((played.Type, played.DECID));
    }

    public bool WasPlayed(DungeonEvent waiting) => _played.Contains((waiting.Type, waiting.DECID));

    /// <summary>Where the saves' numbers of such events point to.</summary>
    public IReadOnlyList<DungeonEvent> ListOf(DungeonEventType type) => type switch
    {
        DungeonEventType.Trap => Traps,
        DungeonEventType.Battle => Battles,
        DungeonEventType.Treasure => Treasures,
        _ => Events,
    };

    /// <summary>The end of a floor as somebody wrote it for one quest; none when nobody did.</summary>
    public static DungeonEvent? GetEndEvent(string eventId, string sheet) =>
        Markup(eventId, sheet).Length == 0 ? null : Read(eventId, sheet, DRESource.Quest);

    private static List<DungeonEvent> Populate(string prefix, DungeonEventType type, DungeonSubEventType outcome) =>
        Number(Series(prefix, Sheet).Select(key => new DungeonEvent(type)
        {
            Props = PropsOf(key, Sheet),
            SubEvents =
            [
                .. Series(key + "_", Sheet).Select(line =>
                    new DungeonSubEvent(outcome) { Attribute1 = Markup(key + "_Attributes", Sheet), Chats = [Script.Line(line, Sheet)] }),
            ],
        }));

    // The numbers are part of saves: append to the sheet, never insert.
    private static List<DungeonEvent> Number(IEnumerable<DungeonEvent> events)
    {
        var list = events.ToList();
        for (var i = 0; i < list.Count; i++)
            (list[i].DECID, list[i].Source) = (i, DRESource.DEC);
        return list;
    }

    private static List<Chat> StockLines(string prefix) => [.. Series(prefix, Sheet).Select(static key => Script.Line(key, Sheet))];
}
