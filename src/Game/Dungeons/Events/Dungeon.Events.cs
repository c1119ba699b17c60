namespace FiveChairs.Game;

// What happens in a room: its events one after the other, each with its talk, a choice or a throw of dice, and an outcome.
public partial class Dungeon
{
    private const float CheckDieSeconds = 0.2f;

    // Until it stands on the table.
    private const float PropSeconds = 0.3f;

    private DungeonEvent? _current;

    // Which answer, or 0 for a roll that succeeded and 1 for one that failed; -1 where there is nothing to choose.
    private int _chosenGroup;

    private IEnumerator<Wait> PlayEvents(DungeonRoom room)
    {
        ExplorationEvents.Current.HeldUp.Tell(static listener => listener());
        while (room.NextEvent is { } next)
        {
            Log.Info($"Room event: {next}, fid: {FloorIndex} rid: {room.RoomId}", "dungeon");
            _current = next;
            DungeonEventsContainer.Instance.NotePlayed(next);
            ExplorationEvents.Current.EventBegan.Tell(listener => listener(next));
            if (next.Props.Count > 0)
                yield return Wait.Seconds(PropSeconds);
            var opening = next.Opening();
            var isQuestion = next.Type is DungeonEventType.Option or DungeonEventType.MultilineOption;
            var isDisarmed = next.Type == DungeonEventType.Trap && TrapsRemoved; // nobody is caught before he hears that
            yield return Wait.For(Say(isQuestion ? [.. opening.SkipLast(1)]
                : isDisarmed ? []
                : opening));
            if (next.Type == DungeonEventType.ChangeFloor)
                yield return Wait.For(ChangeFloor(room));
            _chosenGroup = -1;
            if (isQuestion)
                yield return Wait.For(Ask(next, opening.LastOrDefault()));
            else if (next.Type == DungeonEventType.Roll)
                yield return Wait.For(Roll(next));
            if (OutcomesOf(next, _chosenGroup).GetRandomItem() is { } outcome)
            {
                // Traps and chests are met by the words; an answer has been given before them.
                if (_chosenGroup >= 0)
                    ExplorationEvents.Current.EventDecided.Tell(listener => listener(outcome));
                isDisarmed |= TrapsRemoved && outcome.Reward == DungeonRewardType.Trap;
                yield return Wait.For(Say(isDisarmed ? [] : outcome.Chats));
                if (_chosenGroup < 0)
                    ExplorationEvents.Current.EventDecided.Tell(listener => listener(outcome));
                yield return Wait.For(Resolve(outcome));
                if (outcome.Occasion is { } occasion)
                    _occasion = occasion;
            }

            CountEvent();
            // Prizes come without a drum roll.
            if (room.NextEvent is { IsPrize: false })
                yield return Wait.For(Say(DungeonEventsContainer.Instance.Pick(DungeonEventsContainer.Instance.NextEventChats)));
        }
    }

    /// <summary>
    /// From here on the event is over, whatever is still to be seen of it: whoever closes the window now meets the next one.
    /// Called in the frame in which the party gets what the event brings, so nothing is paid twice.
    /// </summary>
    protected void CountEvent()
    {
        if (_current is not { } over || CurrentRoom is not { } room)
            return;
        _current = null;
        // An event that leads to nothing is the last word of its room.
        room.RoomType = over.SubEvents.Count > 0 && room.RoomType + 1 < room.DungeonEvents.Count ? room.RoomType + 1 : DungeonRoom.RoomDoneType;
        SaveProgress();
    }

    /// <summary>Lets the party answer. The last thing said stays in sight until it does.</summary>
    private IEnumerator<Wait> Ask(DungeonEvent next, Chat? question)
    {
        var staying = Enumerable.Range(0, next.EventOptions.Count)
            .FirstOrDefault(answer => !OutcomesOf(next, answer).Exists(static outcome => outcome.Reward == DungeonRewardType.ExitDungeon));
        var answer = ITalk.Current?.Choose(() => [.. next.EventOptions.Select(key => Texts.Current.Get(key, next.Sheet))], question, staying);
        if (answer is not null)
            yield return Wait.For(answer);
        _chosenGroup = Math.Max(0, answer?.Data ?? 0); // the first one also when the talk is broken off
    }

    private IEnumerator<Wait> Roll(DungeonEvent next)
    {
        var successes = 0;
        if (IPartyDice.Current is { } dice)
        {
            yield return Wait.For(dice.RollPartyDices(
                RollTypeIn(next.EventOptions[0]),
                rollBonuses: null,
                CheckDieSeconds,
                useLabelEffects: true,
                rolled => successes = rolled.Count(static won => won)));
        }

        _chosenGroup = successes >= Number(next.EventOptions[1], 1) ? 0 : 1;
    }

    /// <summary>What can come of it: of the answer or the roll, or of the whole event.</summary>
    private static List<DungeonSubEvent> OutcomesOf(DungeonEvent next, int chosen)
    {
        if (chosen < 0 || next.SubEventCounts.Count == 0)
            return next.SubEvents;
        var group = Math.Min(chosen, next.SubEventCounts.Count - 1);
        return next.SubEvents.GetRange(next.SubEventCounts.Take(group).Sum(), next.SubEventCounts[group]);
    }

    private IEnumerator<Wait> Resolve(DungeonSubEvent outcome) => outcome.Type switch
    {
        DungeonSubEventType.Battle => HaveBattle(outcome.Attribute1, _current?.Stacked ?? 0, 1),
        DungeonSubEventType.Treasure => GiveTreasure(outcome.Attribute1, _current?.Stacked ?? 0),
        DungeonSubEventType.Trap => HasTrap(outcome.Attribute1),
        _ => GiveReward(outcome),
    };

    /// <summary>Up or down. It ends what happens in this room; the next one begins on its own.</summary>
    private IEnumerator<Wait> ChangeFloor(DungeonRoom stairs)
    {
        var isUp = stairs.IsEntrance;
        if (stairs.NearbyRooms.Count > 1 && IDialogs.Current is { } dialogs)
        {
            var texts = Texts.Current;
            var question = dialogs.Ask(new(texts.Get("Dungeon_ChangeFloor_Title"), texts.Get(isUp ? "Dungeon_ChangeFloor_Up" : "Dungeon_ChangeFloor_Down")));
            yield return Wait.For(question.Result);
            if (!question.Result.Data)
            {
                AllowMasterMenu = true;
                ExplorationEvents.Current.SetFree.Tell(static listener => listener());
                StopEvents();
                yield break;
            }
        }

        // The lines are named for the end of the stairs at which they are said. Each floor has its own, as far as they go.
        var lines = DungeonEventsContainer.Instance;
        var (words, flight) = isUp ? (lines.MoveDownChats, FloorIndex - 1) : (lines.MoveUpChats, FloorIndex);
        yield return Wait.For(Say(words.Count > 0 ? words[Math.Max(0, flight) % words.Count] : null));
        FloorIndex += isUp ? -1 : 1;
        if (CurrentFloor is not { } floor || (isUp ? floor.Ladder : floor.Rooms[0]) is not { } foot)
            yield break;
        if (!floor.VisitedRooms.Contains(foot.RoomId))
            floor.VisitedRooms.Add(foot.RoomId);
        RoomIndex = foot.RoomId;
        if (!isUp)
            StatsCenter.EnteredDungeonFloor(FloorIndex);
        ExplorationEvents.Current.FloorChanged.Tell(listener => listener(FloorText));
        GoToRoom(foot.NearbyRooms[0].RoomId);
    }

    private IEnumerator<Wait> Say(Chat? line) => Say(line is null ? [] : [line]);

    private static IEnumerator<Wait> Say(IReadOnlyList<Chat> lines)
    {
        if (lines.Count > 0 && ITalk.Current is { } table)
            yield return Wait.For(table.AddChat(lines));
    }

    private static AttributeRollType RollTypeIn(string text) =>
        ((AttributeRollType[])[AttributeRollType.Body, AttributeRollType.Mind, AttributeRollType.Senses])
            .FirstOrDefault(type => text.Contains(type.ToString(), StringComparison.Ordinal), AttributeRollType.GenericOneDie);

    private static int Number(string? text, int otherwise) => int.TryParse(text, out var number) ? number : otherwise;
}
