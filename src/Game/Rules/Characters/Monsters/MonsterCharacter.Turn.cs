namespace FiveChairs.Game;

public partial class MonsterCharacter
{
    // Each plain blow is a little weaker or harder than the monster's damage.
    private const float LeastStrength = 0.75f;
    private const float MostStrength = 1.25f;

    /// <summary>Above 0 the story says what its blows do, and the dice don't.</summary>
    public int ScriptedDamage { get; set; }

    public override IEnumerator<Wait> Action()
    {
        MonsterManager.Current.SetMonsterGraphicsDarkening(true);
        CountTurn();
        CloseMenus();
        if (Cheats.DisableEnemyAI || IsDead)
            yield break;
        if (ChatOnAction != ChatCategory.None)
        {
            TableState.Current?.InBattleChat = true;
            ITalk.Current?.RandomChat(ChatOnAction, ChatProbability, ChatIndex);
            yield return Wait.Seconds(0.5f);
            TableState.Current?.InBattleChat = false;
        }

        yield return Wait.For(SpeedUpIdle());
        for (var i = 0; i < NumberOfAttacks; i++)
        {
            if (WantsToUseSkill())
            {
                Animation?.Pause();
                yield return Wait.For(UseSkill());
                Animation?.Resume();
            }
            else
            {
                yield return Wait.For(Attack(null));
            }

            if (IsDead || Party.Current.PlayersAlive() < 1)
                yield break;
        }
    }

    protected static void CloseMenus()
    {
        IBattleMenu.Current?.Close();
        ITargetPrompt.Current?.Hide();
    }

    /// <summary>One basic attack; without a victim it picks one.</summary>
    public IEnumerator<Wait> Attack(Character? victim)
    {
        victim ??= GetRandomTarget(null);
        if (victim is not null) // nobody left to hit
            yield return Wait.For(AttackSpecificTarget(victim));
    }

    public IEnumerator<Wait> AttackSpecificTarget(Character victim)
    {
        Target = victim;
        if (ScriptedDamage > 0)
            return TutorialActionAttack(victim, ScriptedDamage, crit: false);
        var strength = Dice.Rules.Range(LeastStrength, MostStrength);
        var effect = RandomPunchEffect();
        return PlayAttackAnimation(AttackTarget(victim, strength, 0, effect, "", basicAttack: true), wait: false, SoundOfHit(effect));
    }

    /// <summary>What a plain blow takes. The very weakest and hardest, for which two dice must agree, are left out.</summary>
    public Forecast ForecastBlow(Character victim)
    {
        var (weak, hard) = (With(LeastStrength), With(MostStrength));
        return ForecastAttack(victim) with { Low = (weak.Low + weak.High) / 2, High = (hard.Low + hard.High) / 2 };

        Forecast With(float strength) => ForecastAttack(victim, strength, 0, 0, 1, basicAttack: true);
    }

    /// <summary>A hit of the tutorial's script.</summary>
    public IEnumerator<Wait> TutorialActionAttack(Character? victim, int damage, bool crit)
    {
        if (victim is not null)
            return PlayAttackAnimation(TutorialAttackTarget(victim, damage, crit, RandomPunchEffect(), ""), wait: true, "");
        Log.Error("Tutorial attack taget not set!");
        return PlayAttackAnimation(null, wait: true, "");
    }

    /// <summary>Whom it attacks: a taunt forces it, threat draws it, confusion blinds it.</summary>
    public virtual Character? GetRandomTarget(Skill? skill)
    {
        if (HasCondition(Condition.ConditionType.Confusion))
        {
            var members = Party.Current.PlayersAlive();
            if (Dice.Rules.Next(0, members + MonsterManager.Current.MonstersAlive) >= members)
                return MonsterManager.Current.GetRandomAliveMonster();
        }
        else if (skill is not { TargetRandomEnemy: true })
        {
            if (ForcedTarget is { IsDead: false, IsFeared: false } taunter && Party.Current.Players.Values.Contains(taunter))
                return taunter;
            if (BattleManager.Instance is not { DisableThreat: true })
                return Party.Current.Players[RandomAggro()];
        }

        return Party.Current.GetAlivePlayers().GetRandomItem();
    }

    /// <summary>The chair of a party member; each draws as strongly as its threat. -1 when nobody is left.</summary>
    public int RandomAggro(bool considerUnderCover = true)
    {
        var members = Party.Current.GetAlivePlayers();
        if (considerUnderCover)
        {
            var threats = members.ConvertAll(static member => member.Aggro); // 0 under cover
            if (threats.Sum() is > 0 and var total)
            {
                var drawn = Dice.Rules.Next(0, total);
                for (var i = 0; i < members.Count; i++)
                {
                    drawn -= threats[i];
                    if (drawn < 0)
                        return members[i].SeatIndex;
                }
            }
        }

        return members.GetRandomItem()?.SeatIndex ?? -1;
    }

    private string RandomPunchEffect() =>
        GetPunchEffect(MonsterCriticalConditions.Count == 0 ? Condition.ConditionType.None : Dice.Looks.Pick(MonsterCriticalConditions).Type);
}
