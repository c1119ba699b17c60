namespace FiveChairs.Game;

public sealed partial class Buff
{
    /// <summary>
    /// Adds a running buff to a fresh one of the same name. Time, cause and looks stay those of the fresh one; resistance and
    /// skill costs don't add up: those of the running one stay.
    /// </summary>
    public static Buff operator +(Buff current, Buff addition)
    {
        current.damage += addition.damage;
        current.attack += addition.attack;
        current.heal += addition.heal;
        current.recoverMana += addition.recoverMana;
        current.hp += addition.hp;
        current.mp += addition.mp;
        current.sp += addition.sp;
        current.hpSteal += addition.hpSteal;
        current.mpSteal += addition.mpSteal;
        current.initiative += addition.initiative;
        current.aggro += addition.aggro;
        current.critical += addition.critical;
        current.damagePerformAttack += addition.damagePerformAttack;
        current.hpPercentage += addition.hpPercentage;
        current.mpPercentage += addition.mpPercentage;
        current.extraSkillDuration += addition.extraSkillDuration;
        current.attackbonusPercentage += addition.attackbonusPercentage;
        current.healbonusPercentage += addition.healbonusPercentage;
        current.burnRollBonus += addition.burnRollBonus;
        current.bodyRollBonus += addition.bodyRollBonus;
        current.mindRollBonus += addition.mindRollBonus;
        current.sensesRollBonus += addition.sensesRollBonus;
        current.body += addition.body;
        current.senses += addition.senses;
        current.mind += addition.mind;
        current.damageResistance = addition.damageResistance;
        current.bonusToSkillCosts = addition.bonusToSkillCosts;
        return current;
    }

    /// <summary>What it adds to a stat.</summary>
    public float GetBonus(SkillsEnum skill, Condition.AttributeRollType roll) => skill switch
    {
        SkillsEnum.Attack => attackbonusPercentage,
        SkillsEnum.Damage => damage,
        SkillsEnum.Duration => extraSkillDuration,
        SkillsEnum.AttackStat => attack,
        SkillsEnum.Hp => hp,
        SkillsEnum.Mp => mp,
        SkillsEnum.Lucky => sp,
        SkillsEnum.Aggro => aggro,
        SkillsEnum.Initiative => initiative,
        SkillsEnum.Critical => critical,
        SkillsEnum.Heal => heal,
        SkillsEnum.HpSteal => hpSteal,
        SkillsEnum.MpSteal => mpSteal,
        SkillsEnum.RollBonus => GetRollBonus(roll),
        SkillsEnum.ManaRecover => recoverMana,
        SkillsEnum.Body => body,
        SkillsEnum.Senses => senses,
        SkillsEnum.Mind => mind,
        SkillsEnum.DamageResistance => damageResistance,
        SkillsEnum.BonusToSkillCosts => bonusToSkillCosts,
        _ => 0,
    };

    public int GetRollBonus(Condition.AttributeRollType type) => type switch
    {
        Condition.AttributeRollType.Body => bodyRollBonus,
        Condition.AttributeRollType.Senses => sensesRollBonus,
        Condition.AttributeRollType.Mind => mindRollBonus,
        _ => 0,
    };

    /// <summary>Only the threat can be changed: hits use it up.</summary>
    public void SetBonus(SkillsEnum skill, float value)
    {
        if (skill == SkillsEnum.Aggro)
            aggro = (int)value;
    }

    /// <summary>Puts a buff of the terrain on a character, who enjoys its health and mana at once.</summary>
    public void Activate(Character target, Effect? effect)
    {
        this.target = target;
        this.effect = effect;
        target.AddBuff(this, Skill is { CanStack: true });
        if (hp > 0)
            target.Heal(hp);
        if (mp > 0)
            target.RecoverMana(mp);
    }

    /// <summary>Its step in its bearer's turn.</summary>
    public void UpdateBuff()
    {
        if (audioEffect.Length > 0)
            MediaLibrary.PlayAudio(audioEffect);
        if (target is not null)
        {
            target.acuDamage += Math.Max(0, damage) + Math.Max(0, damagePerformAttack);
            target.acuHeal += Math.Max(0, heal);
            target.acuRecoverMana += Math.Max(0, recoverMana);
        }

        if (deactivateCondition == DeactivateCondition.none && --timer <= 0)
            Deactivate();
    }

    public void Deactivate()
    {
        target?.RemoveBuff(this); // health and mana fall to the new maximum there
        effect?.MarkedAsCanDestroy = true;
    }
}
