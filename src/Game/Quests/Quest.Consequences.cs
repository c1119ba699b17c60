namespace FiveChairs.Game;

// What the party decided earlier, and meets again.
public sealed partial class Quest
{
    [Authored("because")]
    public List<Consequence> Consequences { get; set; } = [];

    /// <summary>The monsters stand on the table: some stay away after all, a boss may be hurt, and friends come.</summary>
    /// <returns>What there is to say about it.</returns>
    public List<Chat> MeetConsequences()
    {
        var formation = MonsterManager.Current;
        var lines = new List<Chat>();
        foreach (var met in Consequences.Where(static one => QuestBook.Current.Remembers(one.Chosen)))
        {
            var monsters = formation.GetAllMonsters(includingDead: false);
            if (monsters.Find(monster => monster.Name == met.Boss) is not { } boss)
                continue;
            if (monsters.Find(monster => monster.Name == met.Without) is { } absent)
            {
                formation.RemoveMonster(absent.SeatIndex, updateFillOrder: true);
                formation.UpdateAllPositions(sort: true);
            }

            if (met.Wound > 0)
                boss.SetHealth((int)(boss.MaxHP * (1 - met.Wound)), instant: true);
            if (met.Friend.Length > 0)
                BattleManager.Instance?.Welcome(new(met.Friend, met.Throws, met.Serves) { Name = met.Friend });
            lines.AddRange(Script.Read($"{Name}_{met.Key}", Sheet));
        }

        return lines;
    }
}
