namespace FiveChairs.Game;

public sealed partial class Buff
{
    /// <summary>
    /// Adds a running buff to a fresh one of the same name. Time, cause and looks stay those of the fresh one; resistance and
    /// skill costs don't add up: those of the running one stay.
    /// </summary>
    public static Buff operator +(Buff current, Buff addition)
    {
        current.Damage += addition.Damage;
        current.Attack += addition.Attack;
        current.Heal += addition.Heal;
        current.RecoverMana += addition.RecoverMana;
        current.Hp += addition.Hp;
        current.Mp += addition.Mp;
        current.Sp += addition.Sp;
        current.HpSteal += addition.HpSteal;
        current.MpSteal += addition.MpSteal;
        current.Initiative += addition.Initiative;
        current.Aggro += addition.Aggro;
        current.Critical += addition.Critical;
        current.DamagePerformAttack += addition.DamagePerformAttack;
        current.HpPercentage += addition.HpPercentage;
        current.MpPercentage += addition.MpPercentage;
        current.ExtraSkillDuration += addition.ExtraSkillDuration;
        current.AttackBonusPercentage += addition.AttackBonusPercentage;
        current.HealBonusPercentage += addition.HealBonusPercentage;
        current.BurnRollBonus += addition.BurnRollBonus;
        current.BodyRollBonus += addition.BodyRollBonus;
        current.MindRollBonus += addition.MindRollBonus;
        current.SensesRollBonus += addition.SensesRollBonus;
        current.Body += addition.Body;
        current.Senses += addition.Senses;
        current.Mind += addition.Mind;
        current.DamageResistance = addition.DamageResistance;
        current.BonusToSkillCosts = addition.BonusToSkillCosts;
        return current;
    }

    /// <summary>What it adds to a stat.</summary>
    public float GetBonus(SkillsEnum skill, Condition.AttributeRollType roll) => skill switch
    {
        SkillsEnum.Attack => AttackBonusPercentage,
        SkillsEnum.Damage => Damage,
        SkillsEnum.Duration => ExtraSkillDuration,
        SkillsEnum.AttackStat => Attack,
        SkillsEnum.Hp => Hp,
        SkillsEnum.Mp => Mp,
        SkillsEnum.Lucky => Sp,
        SkillsEnum.Aggro => Aggro,
        SkillsEnum.Initiative => Initiative,
        SkillsEnum.Critical => Critical,
        SkillsEnum.Heal => Heal,
        SkillsEnum.HpSteal => HpSteal,
        SkillsEnum.MpSteal => MpSteal,
        SkillsEnum.RollBonus => GetRollBonus(roll),
        SkillsEnum.ManaRecover => RecoverMana,
        SkillsEnum.Body => Body,
        SkillsEnum.Senses => Senses,
        SkillsEnum.Mind => Mind,
        SkillsEnum.DamageResistance => DamageResistance,
        SkillsEnum.BonusToSkillCosts => BonusToSkillCosts,
        _ => 0,
    };

    public int GetRollBonus(Condition.AttributeRollType type) => type switch
    {
        Condition.AttributeRollType.Body => BodyRollBonus,
        Condition.AttributeRollType.Senses => SensesRollBonus,
        Condition.AttributeRollType.Mind => MindRollBonus,
        _ => 0,
    };

    /// <summary>Only the threat can be changed: hits use it up.</summary>
    public void SetBonus(SkillsEnum skill, float value)
    {
        if (skill == SkillsEnum.Aggro)
            Aggro = (int)value;
    }

    /// <summary>Puts a buff of the terrain on a character, who enjoys its health and mana at once.</summary>
    public void Activate(Character target, ShownEffect? effect)
    {
        Target = target;
        Effect = effect;
        target.AddBuff(this, Skill is { CanStack: true });
        if (Hp > 0)
            target.Heal(Hp);
        if (Mp > 0)
            target.RecoverMana(Mp);
    }

    /// <summary>In how many turns one of this length is felt: it heals and protects to the end, but ends before its bearer acts for the last time.</summary>
    public static int TurnsFelt(int duration, bool isForActing) => isForActing ? duration - 1 : duration;

    /// <summary>Its step in its bearer's turn.</summary>
    public void UpdateBuff()
    {
        if (AudioEffect.Length > 0)
            MediaLibrary.PlayAudio(AudioEffect);
        if (Target is not null)
        {
            Target.AccumulatedDamage += Math.Max(0, Damage) + Math.Max(0, DamagePerformAttack);
            Target.AccumulatedHeal += Math.Max(0, Heal);
            Target.AccumulatedRecoverMana += Math.Max(0, RecoverMana);
        }

        if (EndsOn == DeactivateCondition.None && --Timer <= 0)
            Deactivate();
    }

    public void Deactivate()
    {
        Target?.RemoveBuff(this); // health and mana fall to the new maximum there
        Effect?.MarkedAsCanDestroy = true;
    }
}
