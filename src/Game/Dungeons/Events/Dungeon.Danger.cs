namespace FiveChairs.Game;

// What the fight behind a door is likely to cost.
public partial class Dungeon
{
    private const int FightsTried = 12;

    /// <summary>The fight behind the door may be lost.</summary>
    public bool IsTooMuch(DungeonRoom room) => DangerBehind(room) is { } danger && BattleProspect.OutlookAt(danger) >= BattleOutlook.MayBeLost;

    /// <summary>As <see cref="BattleProspect.Danger"/>; none where the door tells of no fight. Who lives there is decided inside, so it is the mean of what may come.</summary>
    public float? DangerBehind(DungeonRoom room)
    {
        if (SignOf(room) is not (DoorSign.Fight or DoorSign.Boss) || room.DungeonEvents.Find(static waiting => waiting.Type == DungeonEventType.Battle) is not { SubEvents: [var outcome, ..] } fight)
            return null;
        using var foes = new FoesAhead();
        var dice = new Dice(room.RoomId); // the same door always says the same, and no roll is spent on it
        var isDrawn = outcome.IsRandomBattle;
        var fights = Enumerable.Range(0, isDrawn ? FightsTried : 1)
            .Select(_ => foes.Seat(isDrawn ? BattleManager.DrawFoes(fight.Stacked / 100f, dice) : FoesOf(outcome)))
            .ToList();
        return fights.TrueForAll(static seated => seated.Count == 0) ? null : fights.Average(static seated => new BattleProspect(seated).Danger);
    }

    /// <summary>The same for all fights together with which a floor ends, as far as they aren't won yet: nobody rests in between.</summary>
    public float DangerAhead
    {
        get
        {
            using var foes = new FoesAhead();
            BattleProspect? prospect = null;
            foreach (var end in Ends.SelectMany(static end => end.SubEvents).Where(static end => end is { Type: DungeonSubEventType.Battle, IsRandomBattle: false }))
                prospect = new(foes.Seat(FoesOf(end)), prospect);
            return prospect?.Danger ?? 0;
        }
    }

    private IEnumerable<DungeonEvent> Ends => Journey.Current.CurrentPlace == this
        ? Floors.SelectMany(static floor => floor.Rooms).Where(static room => !room.IsDone).SelectMany(static room => room.DungeonEvents).Where(static end => end.Source is DRESource.EndEvents or DRESource.Quest)
        : QuestBook.Current.CurrentQuest is { } quest ? Enumerable.Range(0, FloorCount).Select(floor => QuestEndEvent(quest, floor)).OfType<DungeonEvent>() : [];

    private static IEnumerable<Character> FoesOf(DungeonSubEvent fight) => DungeonEventsContainer.FoesIn(fight.Attribute1).Select(GameLibrary.Instance.GetMonster).OfType<Character>();
}
