namespace FiveChairs.Game;

public abstract partial class Character
{
    private const float RollSeconds = 0.35f;
    private const float LatestSound = 0.6f;

    public SavedThrow LastThrow { get; private set; }

    public bool CanUseHpAsMp => PassiveTriggerOnOverSpendOfMana.Exists(static skill => skill.CanUseHpAsMp);

    /// <summary>Rolls a twenty-sided die under the attribute.</summary>
    public bool SavingThrow(Condition.AttributeRollType type, int bonus)
    {
        if (type == Condition.AttributeRollType.None)
        {
            SavingThrowResult(false);
            return false;
        }

        return SavingThrow((AttributeRollType)(int)type, bonus);
    }

    public bool SavingThrow(AttributeRollType type, int bonus)
    {
        var attribute = SavingThrowTotal(type);
        LastThrow = new(type, HasCondition(Condition.ConditionType.Stun) ? 0 : Dice.Rules.Roll(SavedThrow.DieFaces), attribute, bonus);
        SavingThrowResult(LastThrow.Succeeded);
        return LastThrow.Succeeded;
    }

    /// <summary>What the die may show at most.</summary>
    public int HighestSave(AttributeRollType type, int bonus) => HasCondition(Condition.ConditionType.Stun) ? 0 : HighestSaveAwake(type, bonus);

    /// <summary>The same in a turn that it plays.</summary>
    public int HighestSaveAwake(AttributeRollType type, int bonus) => SavingThrowTotal(type) + bonus;

    /// <summary>The same against an ailment that comes with something thrown; none when it takes its victim by surprise.</summary>
    public int? HighestSaveAgainstThrown(Condition ailment) =>
        BonusAgainstThrown(ailment) is { } bonus ? HighestSave(AttributeRollType.Body, bonus) : null;

    /// <summary>An ailment that comes with something thrown, or with a critical blow, takes hold, unless the victim was ready for it.</summary>
    public void Catch(Condition ailment, int level)
    {
        if (BonusAgainstThrown(ailment) is { } bonus)
        {
            var resisted = SavingThrow(AttributeRollType.Body, bonus);
            ShowThrow($"{AttributeRollType.Body}", resisted, ailment, soundSeconds: 0); // it has flown long enough
            if (resisted)
            {
                ShowFloater(Texts.Current.Get("Battle_Floater_Resisted"), 0, Skill.ResistedColour, useHalfBold: false, enableColorTween: false);
                StatsCenter.ConditionResisted(ailment.Type, IsPlayer);
                return;
            }
        }

        Condition.Create(this, ailment, level);
    }

    /// <summary>A throw that had to succeed is seen as a lucky one: the player learns from it what the die has to do.</summary>
    internal void ForgetSureBonus(int bonus)
    {
        var target = Math.Max(1, LastThrow.Target - bonus);
        LastThrow = LastThrow with { Face = Math.Min(LastThrow.Face, target), Bonus = target - LastThrow.Attribute };
    }

    /// <summary>Shows over it how its throw with an attribute went, once the die lies still.</summary>
    /// <param name="danger">The condition or the skill that it was to stop.</param>
    /// <param name="soundSeconds">Until the result is heard; just before the fight goes on when not said.</param>
    /// <param name="decides">Not where nothing could have helped: then the die isn't shown.</param>
    public void ShowThrow(string attribute, bool success, INamed? danger = null, float? soundSeconds = null, bool decides = true)
    {
        var heardAfter = soundSeconds ?? Math.Min(LatestSound, DelayManager.Instance.SavingThrowDelay);
        var rolls = Math.Min(RollSeconds, heardAfter);
        CreateEffect((success ? "sts" : "stf") + attribute.ToLowerInvariant(), dontSetDelay: true)?.BeginAfter(rolls);
        // What holds it fast may spoil a good throw, and what only time heals has none; then the die has nothing to tell.
        if (decides && LastThrow.Succeeded == success && attribute == $"{LastThrow.Type}" && LastThrow.Type != AttributeRollType.None)
            BattleEvents.Current.ThrowShown.Tell(listener => listener(this, LastThrow with { RollSeconds = rolls, Danger = danger }));
        MediaLibrary.PlayAudioWithDelay(success ? "saving-throw-success" : "saving-throw-fail", heardAfter);
    }

    public bool HasEnoughMana(int manaCost)
    {
        if (!IsPlayer)
            return true;
        var exhausted = HasCondition(Condition.ConditionType.Exhaust);
        if (exhausted && _hpTarget <= manaCost)
            return false;
        if (_mpTarget >= manaCost)
            return true;
        return CanUseHpAsMp && _mpTarget - manaCost - (exhausted ? manaCost : 0) + _hpTarget > 0;
    }

    public bool CanUseSkill(Skill skill)
    {
        if (skill.HasSummon && this is PlayerCharacter { HasSummonedMinion: true })
            return false;
        if (skill.Level < 1)
            return false;
        if (HasCondition(Condition.ConditionType.Rage) && HasCondition(Condition.ConditionType.Nerf) && skill.IsActivable)
            return false;

        // A buff on oneself can't be renewed while it lasts.
        var lasts = skill.BuffDeactivateCondition is not (Buff.DeactivateCondition.None or Buff.DeactivateCondition.DamageDepletesValue);
        if (lasts && skill.TargetType == SkillTargetType.TargetSelf && Buffs.Exists(buff => buff.Name.Contains(skill.Name, StringComparison.Ordinal)))
            return false;
        return HasEnoughMana(skill.ManaCost);
    }

    /// <summary>The attribute that helps with such a die.</summary>
    public int TotalOf(AttributeRollType type) => type switch
    {
        AttributeRollType.Body => BodyTotal,
        AttributeRollType.Senses => SensesTotal,
        AttributeRollType.Mind => MindTotal,
        _ => 0,
    };

    private int? BonusAgainstThrown(Condition ailment) =>
        WarinessOf(ailment.Type) > 0 && !IsImmuneToCondition(ailment.Type) ? BonusToConditionResistRoll(ailment) : null;

    private int SavingThrowTotal(AttributeRollType type)
    {
        var attribute = TotalOf(type);
        if (this is not MonsterCharacter monster)
            return attribute + BonusToResistRoll;
        var penalty = Party.Current.GetBonusesFromPlayersAndGoodies(static member => member.EnemyRollPenalty, ItemAttributeType.EnemyRollPenalty);
        return Math.Max(1, (monster.IsEndBoss ? 2 * attribute : attribute) + BonusToResistRoll + penalty);
    }
}
