/*
 * Decides what waits in a floor's rooms and at its end. CreateEndEvents has to run before the
 * floors are built, since AddEnd takes the end events from its list; FillRooms follows once the
 * end is chosen and draws for the other rooms. The draws of a floor share one list of unused
 * events, which GetRandomEvents shortens, so the same story or trap isn't drawn twice on a floor.
 */
namespace FiveChairs.Game;

// What waits in the rooms.
public partial class Dungeon
{
    /// <summary>Percent of difficulty that each battle brings into a room.</summary>
    private const int BattleDifficulty = 15;

    // By floor; none where nothing waits at its end. A quest that leads here tells its own.
    protected List<DungeonEvent?> EndEvents { get; private set; } = [];

    /// <summary>Draws so many times; each draw may bring nothing.</summary>
    /// <param name="unused">What the floor doesn't have yet. What was drawn leaves the list; fights and treasures come again once all were there.</param>
    public List<DungeonEvent> GetRandomEvents(int draws, List<DungeonEvent> unused)
    {
        var catalogue = DungeonEventsContainer.Instance;
        (int Share, IReadOnlyList<DungeonEvent> All)[] kinds =
        [
            (TrapsProbability, catalogue.Traps), (BattlesProbability, catalogue.Battles),
            (EventsProbability, catalogue.Events), (TreasuresProbability, catalogue.Treasures),
        ];
        var drawn = new List<DungeonEvent>();
        for (var i = 0; i < draws; i++)
        {
            // The shares add up: with 20, 30, 25 and 15, a roll of 45 lies beyond the traps' 20
            // but below 50 and brings a battle, while 90 or more brings nothing. An empty kind is
            // passed over after its share was added, so its rolls fall to the next kind.
            var (roll, border) = (Dice.Rules.Next(0, 100), 0);
            foreach (var (share, all) in kinds)
            {
                border += share;
                if (roll >= border || all.Count == 0)
                    continue;
                var mayRepeat = all != catalogue.Events && all != catalogue.Traps;
                // Events are compared by reference, so the unused list has to hold the catalogue's
                // own objects, not copies.
                var fresh = unused.FindAll(all.Contains);
                if ((fresh.Count == 0 && mayRepeat ? all : fresh).GetRandomItem() is { } found)
                {
                    drawn.Add(found.Clone());
                    unused.Remove(found);
                }

                break;
            }
        }

        return drawn;
    }

    private void FillRooms(DungeonFloor floor, DungeonRoom end)
    {
        var catalogue = DungeonEventsContainer.Instance;
        List<DungeonEvent> unused = [.. Fresh(catalogue.Events), .. Fresh(catalogue.Traps), .. Fresh(catalogue.Battles), .. Fresh(catalogue.Treasures)];
        // The room's list is replaced below, so the rooms with the end event or stairs are left
        // out; they would lose them.
        foreach (var room in floor.Rooms.Where(room => room.RoomId > 0 && room != end && !room.Has(DungeonEventType.ChangeFloor)))
        {
            var draws = room.RoomSize switch { RoomSize.Big => 4, RoomSize.Medium => 2, _ => 1 };
            room.DungeonEvents = [.. GetRandomEvents(draws, unused).OrderBy(static drawn => drawn.Type)];
            // Several of a kind become one, and a bigger one.
            Stack(room, DungeonEventType.Battle, static count => BattleDifficulty * count);
            Stack(room, DungeonEventType.Treasure, static count => count - 1);
            Stack(room, DungeonEventType.Trap, static _ => 0);
        }

        // A joke is told once in a dungeon, and in an evening, as long as there are others.
        IReadOnlyList<DungeonEvent> Fresh(IReadOnlyList<DungeonEvent> kind)
        {
            // Floors holds only those finished before this one. The source is checked because end
            // events are numbered by floor, not by their place in the catalogue.
            var told = Floors.SelectMany(static before => before.Rooms).SelectMany(static room => room.DungeonEvents)
                .Where(static waiting => waiting.Source == DRESource.DEC).Select(static waiting => (waiting.Type, waiting.DECID)).ToHashSet();
            var left = kind.Where(waiting => !told.Contains((waiting.Type, waiting.DECID))).ToList();
            var unheard = left.FindAll(waiting => !catalogue.WasPlayed(waiting));
            // A list is enough if it has at least half as many events as the floor has rooms: with
            // 10 rooms, 3 unheard and 6 left, the 6 are taken. The whole kind comes last, whatever
            // its size.
            return new[] { unheard, left, kind }.First(some => some == kind || some.Count * 2 >= floor.Rooms.Count);
        }
    }

    private static void Stack(DungeonRoom room, DungeonEventType type, Func<int, int> sum)
    {
        if (room.DungeonEvents.FindAll(drawn => drawn.Type == type) is not [var first, ..] all)
            return;
        first.Stacked = sum(all.Count);
        room.DungeonEvents.RemoveAll(drawn => drawn != first && drawn.Type == type);
    }

    /// <summary>
    /// Later steps win: the floor's own end, then the boss on the last floor, then the quest's
    /// text, which replaces even the boss. FloorCount has to be at least 1, or the last index
    /// throws.
    /// </summary>
    protected virtual void CreateEndEvents()
    {
        EndEvents = [.. Enumerable.Range(0, FloorCount).Select(OwnEndEvent)];
        EndEvents[^1] = BossEvent() ?? EndEvents[^1];
        if (QuestBook.Current.CurrentQuest is not { } quest || !IsQuestDungeon)
            return;
        for (var floor = 0; floor < FloorCount; floor++)
            EndEvents[floor] = QuestEndEvent(quest, floor) ?? EndEvents[floor];
        EndEvents[^1] ??= new(DungeonEventType.None) { DECID = FloorCount - 1, Source = DRESource.Quest }; // else nobody could finish the quest
    }

    /// <summary>
    /// Reading leaves the quest's source on the event, so it is set again here, and the number
    /// becomes the floor's index.
    /// </summary>
    private DungeonEvent? OwnEndEvent(int floor)
    {
        if (DungeonEventsContainer.GetEndEvent(FloorEnds.ElementAtOrDefault(floor) ?? "", DungeonEventsContainer.Sheet) is not { } found)
            return null;
        (found.DECID, found.Source) = (floor, DRESource.EndEvents);
        return found;
    }

    private DungeonEvent? BossEvent() => DungeonBoss.Count == 0 ? null : new(DungeonEventType.Battle)
    {
        DECID = FloorCount - 1,
        Source = DRESource.EndEvents,
        SubEvents =
        [
            new(DungeonSubEventType.Battle)
            {
                // Two monsters give "[Battle][Rat][Ogre]", which FoesIn takes apart into "Rat" and
                // "Ogre".
                Attribute1 = $"[Battle]{string.Concat(DungeonBoss.Select(static monster => $"[{monster}]"))}",
                Chats = DungeonEventsContainer.Instance.BossBattleChats.GetRandomItem() is { } line ? [line] : [],
            },
        ],
    };

    private static DungeonEvent? QuestEndEvent(Quest quest, int floor)
    {
        // Floors count from 0 but keys from 1: the first floor of a quest named Mill looks for
        // "Mill_Level1_Endroom".
        var key = $"{quest.Name}_Level{floor + 1}_Endroom";
        if (DungeonEventsContainer.GetEndEvent(key, quest.Sheet) is not { } found)
            return null;
        found.DECID = floor;
        foreach (var more in quest.AdditionalDialogues)
        {
            if (more.UseAdditionalDialogue && more.LocalizationKey.Contains(key, StringComparison.Ordinal))
                more.AddAdditionalDialogue(found.EventChats, quest.Sheet);
        }

        return found;
    }
}
