namespace FiveChairs.Game;

/// <summary>The end boss: it always attacks, then calls help until its side is full.</summary>
public sealed class EndBossCharacter : MonsterCharacter
{
    public override IEnumerator<Wait> Action()
    {
        var formation = MonsterManager.Current;
        formation.SetMonsterGraphicsDarkening(true);
        CountTurn();
        CloseMenus();
        if (Cheats.DisableEnemyAI || IsDead)
            yield break;
        yield return Wait.For(SpeedUpIdle());
        for (var i = 0; i < NumberOfAttacks && !IsDead && Party.Current.PlayersAlive() > 0; i++)
            yield return Wait.For(Attack(null));

        if (!IsDead && CanUseSkills && Party.Current.PlayersAlive() > 0 && Skills.Exists(OpensSecondHalf))
            yield return Wait.For(UseSkill());

        // Once for each free place: a skill that brings nobody must not go on for ever.
        for (var free = formation.TrueMaxMonsterCount - formation.MonstersAlive; free > 0; free--)
        {
            if (IsDead || !CanUseSkills || Party.Current.PlayersAlive() < 1 || formation.MonstersAlive >= formation.TrueMaxMonsterCount)
                yield break;
            yield return Wait.For(UseSkill());
        }
    }
}
