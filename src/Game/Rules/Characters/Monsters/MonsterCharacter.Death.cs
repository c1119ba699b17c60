namespace FiveChairs.Game;

public partial class MonsterCharacter
{
    public override IEnumerator<Wait> DieRoutine()
    {
        if (ResolvingDeath)
            yield break;
        ResolvingDeath = true;
        DiedThisTurn = true;
        StatsCenter.KilledMonster(this);
        if (IsFoe)
            BattleManager.Instance?.MonsterKilled(this);
        yield return Wait.For(base.DieRoutine());
        EndBuffs();
        EndBuffsUntilMyTurn(); // there won't be another

        if (BattleManager.Instance is { } battle && HasLastWords(battle))
        {
            battle.MonsterDeathsDelayedForDialog.Add(this);
            ResolvingDeath = false;
            yield break;
        }

        yield return Wait.For(Blink());
        yield return Wait.For(UseSkillsCoroutine(SkillsTriggerOnDeath));
        ResolvingDeath = false;
    }

    // A stopped death must not keep the battle waiting.
    public override void Deactivated()
    {
        base.Deactivated();
        ResolvingDeath = false;
        Flicker(false);
    }

    /// <summary>Beating it is worth something.</summary>
    protected virtual bool IsFoe => true;

    protected void EndBuffs()
    {
        foreach (var buff in Buffs.ToList())
            buff.Deactivate();
    }

    /// <summary>The story still has something to say about its end; it stays in sight until then.</summary>
    public virtual bool HasLastWords(BattleManager battle) => battle.CurrentBattleHasUnseenDialog(ChatIndex)
        || (MonsterManager.Current.MonstersAlive == 0 && battle.CurrentBattleHasUnseenDialog(-1));
}
