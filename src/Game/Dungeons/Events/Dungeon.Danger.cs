namespace FiveChairs.Game;

// What the fight behind a door is likely to cost.
public partial class Dungeon
{
    private const int FightsTried = 12;

    /// <summary>As <see cref="BattleProspect.Danger"/>; none where the door tells of no fight. Who lives there is decided inside, so it is the mean of what may come.</summary>
    public float? DangerBehind(DungeonRoom room)
    {
        if (SignOf(room) is not (DoorSign.Fight or DoorSign.Boss) || room.DungeonEvents.Find(static waiting => waiting.Type == DungeonEventType.Battle) is not { SubEvents: [var outcome, ..] } fight)
            return null;
        var kinds = new Dictionary<string, MonsterCharacter>(StringComparer.Ordinal);
        var dice = new Dice(room.RoomId); // the same door always says the same, and no roll is spent on it
        var isDrawn = outcome.IsRandomBattle;
        var dangers = Enumerable.Range(0, isDrawn ? FightsTried : 1)
            .Select(_ => Seated(isDrawn ? BattleManager.DrawFoes(fight.Stacked / 100f, dice) : DungeonEventsContainer.FoesIn(outcome.Attribute1).Select(GameLibrary.Instance.GetMonster).OfType<Character>()))
            .Select(static foes => new BattleProspect(foes).Danger).ToList();
        foreach (var copy in kinds.Values)
            copy.Destroy();
        return kinds.Count == 0 ? null : dangers.Average();

        // Whoever finds no room stays away.
        List<MonsterCharacter> Seated(IEnumerable<Character> templates)
        {
            List<MonsterCharacter> seated = [];
            foreach (var template in templates.OfType<MonsterCharacter>())
            {
                if (seated.Count < MonsterManager.GetTrueMaxMonsters(seated.Select(static other => other.Size).Append(template.Size).Max()))
                    seated.Add(CopyOf(template));
            }

            return seated;
        }

        // Only an initialised monster knows its strength.
        MonsterCharacter CopyOf(MonsterCharacter template)
        {
            if (kinds.TryGetValue(template.Name, out var known))
                return known;
            var copy = (MonsterCharacter)template.Copy();
            copy.InitializeMonster();
            return kinds[template.Name] = copy;
        }
    }
}
