namespace FiveChairs.Game;

// What the fight that waits is likely to cost.
public sealed partial class Quest
{
    private const int FightsTried = 4;

    /// <summary>
    /// As <see cref="BattleProspect.Danger"/>, for all its fights together: nobody rests in between. None where no fight waits, or
    /// where the story goes on with a defeat. How many come may be decided there, so it is the mean of what may come.
    /// </summary>
    public float? Danger
    {
        get
        {
            if (!HasFightAhead || CantWinFight)
                return null;
            using var foes = new FoesAhead();
            return Enumerable.Range(1, FightsTried).Average(seed => Prospect(foes, new Dice(seed))?.Danger);
        }
    }

    /// <summary>Of the first that is still wanted, alone; 0 where none is.</summary>
    public float DangerOfHunt => NeedsMore && Where?.GetMonsters().Find(IsHunted) is { } monster ? FoesAhead.DangerOf(monster) : 0;

    private BattleProspect? Prospect(FoesAhead foes, Dice dice)
    {
        BattleProspect? prospect = null;
        foreach (var fight in Kind.FightsAt(this, WherePlaceName, dice) ?? [])
            prospect = new(Await(foes.Seat(fight.Monsters.Select(GameLibrary.Instance.GetMonster).OfType<Character>())), prospect);
        return prospect;
    }

    // What the party decided earlier counts already.
    private List<MonsterCharacter> Await(List<MonsterCharacter> monsters)
    {
        foreach (var met in Remembered)
        {
            if (monsters.Find(monster => monster.Name == met.Boss) is not { } boss)
                continue;
            if (monsters.Find(monster => monster.Name == met.Without) is { } absent)
                monsters.Remove(absent);
            if (met.Wound > 0)
                boss.SetHealth((int)(boss.MaxHP * (1 - met.Wound)), instant: true);
        }

        return monsters;
    }
}
