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
        this.target = target;
        _skill = skill;
        audioEffect = skill.buffAudioEffect;
        deactivateCondition = skill.buffDeactivateCondition;
        timer = skill.Duration + (skill.caster?.PassiveExtraSkillDuration ?? 0);
        damage = RollDamage(skill.minDamage, skill.maxDamage);
        attack = skill.AttackStats;
        hp = skill.Hp;
        mp = skill.Mp;
        initiative = skill.Initiative;
        aggro = skill.Aggro;
        heal = skill.Heal;
        recoverMana = skill.RecoverMana;
        critical = skill.Critical;
        mpSteal = skill.MpSteal;
        hpSteal = skill.HpSteal;
        body = skill.Body;
        senses = skill.Senses;
        mind = skill.Mind;
        var resistance = skill.ResistDamage;
        damageResistance = resistance + (int)MathF.Round(resistance * skill.ResistDamagePercentage);
    }

    public void Setup(Item item, Character target)
    {
        this.target = target;
        var potency = 1 + target.PassiveExtraPotionEffect;
        timer = item.duration;
        attack = Whole(ItemAttributeType.Damage);
        hp = Whole(ItemAttributeType.ExtraHP);
        mp = Whole(ItemAttributeType.ExtraMp);
        aggro = Whole(ItemAttributeType.Threat);
        heal = Whole(ItemAttributeType.Heal);
        recoverMana = Whole(ItemAttributeType.RecoverMana);
        critical = Whole(ItemAttributeType.Critical);
        mpSteal = Share(ItemAttributeType.MpSteal);
        hpSteal = Share(ItemAttributeType.HpSteal);
        hpPercentage = Share(ItemAttributeType.ExtraHpPercentage);
        mpPercentage = Share(ItemAttributeType.ExtraMpPercentage);
        body = Whole(ItemAttributeType.Body);
        senses = Whole(ItemAttributeType.Senses);
        mind = Whole(ItemAttributeType.Mind);
        damageResistance = Whole(ItemAttributeType.ResistDamage);
        bonusToSkillCosts = Whole(ItemAttributeType.BonusToSkillCosts);

        int Whole(ItemAttributeType type) => (int)MathF.Round(potency * item.GetIntAttribute(type));
        float Share(ItemAttributeType type) => potency * item.GetFloatAttribute(type);
    }

    // The highest value never comes. Most skills have no damage here, and then nobody rolls.
    private static int RollDamage(int lowest, int end) => end - lowest > 1 ? Dice.Rules.Next(lowest, end) : lowest;
}
