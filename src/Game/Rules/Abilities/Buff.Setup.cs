/*
 * Builds buffs from a skill or a consumable. Each Create names a new buff after its source and
 * lets the matching Setup copy the values. Two uses of one source thus share a name, by which
 * running and fresh buffs are matched. Putting the buff on the character is left to the caller.
 */
namespace FiveChairs.Game;

public sealed partial class Buff
{
    private const string NamePrefix = "buff-";

    /// <summary>What a use of the skill changes on this character. It isn't on the character yet.</summary>
    public static Buff Create(Skill skill, Character target)
    {
        var buff = new Buff { Name = NamePrefix + skill.Name };
        buff.Setup(skill, target);
        return buff;
    }

    /// <summary>The same for a consumable.</summary>
    public static Buff Create(Item item, Character target)
    {
        var buff = new Buff { Name = NamePrefix + item.Name };
        buff.Setup(item, target);
        return buff;
    }

    public void Setup(Skill skill, Character target)
    {
        Target = target;
        Skill = skill;
        AudioEffect = skill.BuffAudioEffect;
        EndsOn = skill.BuffDeactivateCondition;
        // A skill without a caster keeps its plain duration. UpdateBuff counts this down only if
        // EndsOn is None.
        Timer = skill.Duration + (skill.Caster?.PassiveExtraSkillDuration ?? 0);
        // Rolled once here, so each turn deals the same damage.
        Damage = RollDamage(skill.MinDamage, skill.MaxDamage);
        Attack = skill.AttackStats;
        Hp = skill.Hp;
        Mp = skill.Mp;
        Initiative = skill.Initiative;
        Aggro = skill.Aggro;
        Heal = skill.Heal;
        RecoverMana = skill.RecoverMana;
        Critical = skill.Critical;
        MpSteal = skill.MpSteal;
        HpSteal = skill.HpSteal;
        Body = skill.Body;
        Senses = skill.Senses;
        Mind = skill.Mind;
        BonusToSkillCosts = skill.BonusToSkillCosts;
        var resistance = skill.ResistDamage;
        // The percentage adds to the flat value: 5 with 0.5 gives 5 + 2 = 7, as 2.5 rounds to the
        // even number.
        DamageResistance = resistance + (int)MathF.Round(resistance * skill.ResistDamagePercentage);
    }

    /// <summary>
    /// Sets neither Skill nor EndsOn: a new buff therefore ends by its timer, and its Description
    /// stays empty.
    /// </summary>
    public void Setup(Item item, Character target)
    {
        Target = target;
        // Scales all the attributes read below, but not the duration.
        var potency = 1 + target.PassiveExtraPotionEffect;
        Timer = item.Duration;
        Attack = Whole(ItemAttributeType.Damage);
        Hp = Whole(ItemAttributeType.ExtraHP);
        Mp = Whole(ItemAttributeType.ExtraMp);
        Aggro = Whole(ItemAttributeType.Threat);
        Heal = Whole(ItemAttributeType.Heal);
        RecoverMana = Whole(ItemAttributeType.RecoverMana);
        Critical = Whole(ItemAttributeType.Critical);
        MpSteal = Share(ItemAttributeType.MpSteal);
        HpSteal = Share(ItemAttributeType.HpSteal);
        HpPercentage = Share(ItemAttributeType.ExtraHpPercentage);
        MpPercentage = Share(ItemAttributeType.ExtraMpPercentage);
        Body = Whole(ItemAttributeType.Body);
        Senses = Whole(ItemAttributeType.Senses);
        Mind = Whole(ItemAttributeType.Mind);
        DamageResistance = Whole(ItemAttributeType.ResistDamage);
        BonusToSkillCosts = Whole(ItemAttributeType.BonusToSkillCosts);

        // At a potency of 1.5, an attribute of 3 makes 4.5 and rounds to 4; Share keeps the
        // fraction.
        int Whole(ItemAttributeType type) => (int)MathF.Round(potency * item.GetIntAttribute(type));
        float Share(ItemAttributeType type) => potency * item.GetFloatAttribute(type);
    }

    // The highest value never comes. Most skills have no damage here, and then nobody rolls.
    private static int RollDamage(int lowest, int end) => end - lowest > 1 ? Dice.Rules.Next(lowest, end) : lowest;
}
