namespace FiveChairs.Game;

/// <summary>An ability. Content holds the templates; each character that has it owns a copy, with its level.</summary>
public sealed partial class Skill : RoutineOwner, INamed
{
    public string Name { get; set; } = "";

    /// <summary>Whose skill it is; none for a template.</summary>
    public Character? caster { get; set; }

    /// <summary>Who gets the stolen health or mana, when it isn't the caster.</summary>
    public Character? secondaryTarget { get; set; }

    /// <summary>As learnt: 0 is not learnt. People and races bring their passive skill at level 1.</summary>
    [Authored]
    public int level { get; set; }

    /// <summary>What rules know it by, where several skills count as one; by default its name.</summary>
    [Authored("kind")]
    public string skillName { get => field.Length > 0 ? field : Name; set; } = "";

    [Authored("target")]
    public SkillTargetType TargetType { get; set; }

    [Authored("trigger")]
    public SkillTriggerType TriggerType { get; set; }

    public List<ChildSkill> childskills { get; set; } = [];

    /// <summary>The same, as content writes it.</summary>
    [Authored("effects")]
    public Dictionary<SkillsEnum, SkillGrowth> Growths
    {
        get => childskills.ToDictionary(static child => child.skill, static child => new SkillGrowth(child.skillLevelValues));
        set => childskills = [.. value.Select(static growth => new ChildSkill { skill = growth.Key, skillLevelValues = growth.Value.Values })];
    }

    [Authored]
    public PassiveBonus passiveBonuses { get; set; } = new();

    [Authored]
    public int manaCost { get; set; }

    [Authored]
    public bool performAttack { get; set; }

    [Authored]
    public bool damageHasNoRange { get; set; }

    [Authored]
    public bool isSpell { get; set; }

    /// <summary>A counter-attack: never runs as a passive action.</summary>
    [Authored]
    public bool counter { get; set; }

    [Authored]
    public bool excludeSkillCritical { get; set; }

    [Authored("canStack")]
    public bool CanStack { get; set; }

    [Authored("resurrect")]
    public bool resurect { get; set; }

    [Authored]
    public bool _canTargetDead { get; set; }

    [Authored]
    public bool _ignoresStun { get; set; }

    [Authored]
    public bool canTargetBackRow { get; set; }

    [Authored]
    public bool rowTargeting { get; set; }

    [Authored("targetRandomEnemy")]
    public bool TargetRandomEnemy { get; set; }

    [Authored("canAttackSameRandomTarget")]
    public bool CanAttackSameRandomTarget { get; set; }

    [Authored("summon"), Refers("monsters")]
    public string summonMinion { get; set; } = "";

    /// <summary>The saving throw that it forces on its target.</summary>
    [Authored]
    public AttributeRollType attributeRoll { get; set; }

    /// <summary>Its direct damage allows a saving throw.</summary>
    [Authored]
    public bool attributeRollDamage { get; set; }

    /// <summary>Its effect shows only after a failed saving throw.</summary>
    [Authored]
    public bool showAfterSuccessfulRoll { get; set; }

    /// <summary>A passive action works only on a target with this condition.</summary>
    [Authored]
    public Condition.ConditionType activationCondition { get; set; }

    [Authored]
    public Buff.DeactivateCondition buffDeactivateCondition { get; set; }

    [Authored]
    public Condition.ConditionType immuneCondition { get; set; }

    [Authored]
    public List<Condition.ConditionType> _preventUsageConditions { get; set; } = [];

    /// <summary>Marks the copy made for one use of a chained skill.</summary>
    [Authored("activatedViaCallback")]
    public bool ActivatedViaCallback { get; set; }

    private Character User => caster ?? throw new InvalidOperationException($"Skill {Name} has no caster; give it to a character first.");

    /// <summary>A fresh one with the same authored values.</summary>
    public Skill Copy()
    {
        var copy = (Skill)MemberwiseClone();
        copy.childskills = [.. childskills.Select(static child => child.Copy())];
        copy.callbackSkills = [.. callbackSkills];
        copy.caster = copy.secondaryTarget = null;
        copy._effectGO = null;
        copy._healedConditions = [];
        copy.DamageThroughSavingThrow = null;
        copy.DamageDealt = null;
        return copy;
    }

    /// <summary>One effect of a skill. Several of a kind add up.</summary>
    public sealed class ChildSkill
    {
        public SkillsEnum skill { get; set; }

        /// <summary>The first is level 1; later levels repeat the last.</summary>
        public float[] skillLevelValues { get; set; } = new float[15];

        public ChildSkill Copy() => new() { skill = skill, skillLevelValues = [.. skillLevelValues] };
    }

    /// <summary>Bonuses outside battle that don't depend on the level.</summary>
    public sealed class PassiveBonus
    {
        public float extraPotionEffect { get; set; }

        public float lessBlacksmithCost { get; set; }

        public float lessCraftingTime { get; set; }

        public float lessResurectCost { get; set; }

        public float lessPlayerCost { get; set; }

        public float lessShopCost { get; set; }

        public float BestiaryXpBonus { get; set; }

        public int ShopLevelBonus { get; set; }
    }
}
