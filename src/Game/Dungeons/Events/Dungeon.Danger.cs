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
            .Select(_ => foes.Seat(isDrawn ? BattleManager.DrawFoes(fight.Stacked / 100f, dice) : DungeonEventsContainer.FoesIn(outcome.Attribute1).Select(GameLibrary.Instance.GetMonster).OfType<Character>()))
            .ToList();
        return fights.TrueForAll(static seated => seated.Count == 0) ? null : fights.Average(static seated => new BattleProspect(seated).Danger);
    }
}
