namespace FiveChairs.Game;

/// <summary>An ability. Content holds the templates; each character that has it owns a copy, with its level.</summary>
public sealed partial class Skill : RoutineOwner, INamed
{
    public string Name { get; set; } = "";

    /// <summary>Whose skill it is; none for a template.</summary>
    public Character? Caster { get; set; }

    /// <summary>Who gets the stolen health or mana, when it isn't the caster.</summary>
    public Character? SecondaryTarget { get; set; }

    /// <summary>As learnt: 0 is not learnt. People and races bring their passive skill at level 1.</summary>
    [Authored("level")]
    public int LearntLevel { get; set; }

    /// <summary>What rules know it by, where several skills count as one; by default its name.</summary>
    [Authored("kind")]
    public string RuleName { get => field.Length > 0 ? field : Name; set; } = "";

    [Authored("target")]
    public SkillTargetType TargetType { get; set; }

    [Authored("trigger")]
    public SkillTriggerType TriggerType { get; set; }

    public List<ChildSkill> ChildSkills { get; set; } = [];

    /// <summary>The same, as content writes it.</summary>
    [Authored("effects")]
    public Dictionary<SkillsEnum, SkillGrowth> Growths
    {
        get => ChildSkills.ToDictionary(static child => child.Skill, static child => new SkillGrowth(child.SkillLevelValues));
        set => ChildSkills = [.. value.Select(static growth => new ChildSkill { Skill = growth.Key, SkillLevelValues = growth.Value.Values })];
    }

    /// <summary>What whoever uses it may say.</summary>
    [Authored("says")]
    public ChatCategory Remark { get; set; } = ChatCategory.None;

    [Authored]
    public PassiveBonus PassiveBonuses { get; set; } = new();

    [Authored("manaCost")]
    public int BaseManaCost { get; set; }

    [Authored]
    public bool PerformAttack { get; set; }

    [Authored]
    public bool DamageHasNoRange { get; set; }

    [Authored]
    public bool IsSpell { get; set; }

    /// <summary>A counter-attack: never runs as a passive action.</summary>
    [Authored]
    public bool Counter { get; set; }

    [Authored]
    public bool ExcludeSkillCritical { get; set; }

    [Authored("canStack")]
    public bool CanStack { get; set; }

    [Authored]
    public bool Resurrect { get; set; }

    [Authored("canTargetDead")]
    public bool TargetsDeadToo { get; set; }

    [Authored]
    public bool IgnoresStun { get; set; }

    [Authored]
    public bool CanTargetBackRow { get; set; }

    [Authored]
    public bool RowTargeting { get; set; }

    [Authored("targetRandomEnemy")]
    public bool TargetRandomEnemy { get; set; }

    [Authored("canAttackSameRandomTarget")]
    public bool CanAttackSameRandomTarget { get; set; }

    [Authored("summon"), Refers("monsters")]
    public string SummonMinion { get; set; } = "";

    /// <summary>The saving throw that it forces on its target.</summary>
    [Authored]
    public AttributeRollType AttributeRoll { get; set; }

    /// <summary>Its direct damage allows a saving throw.</summary>
    [Authored]
    public bool AttributeRollDamage { get; set; }

    /// <summary>Its effect shows only after a failed saving throw.</summary>
    [Authored]
    public bool ShowAfterSuccessfulRoll { get; set; }

    /// <summary>A passive action works only on a target with this condition.</summary>
    [Authored]
    public Condition.ConditionType ActivationCondition { get; set; }

    [Authored]
    public Buff.DeactivateCondition BuffDeactivateCondition { get; set; }

    [Authored]
    public Condition.ConditionType ImmuneCondition { get; set; }

    [Authored]
    public List<Condition.ConditionType> PreventUsageConditions { get; set; } = [];

    /// <summary>Marks the copy made for one use of a chained skill.</summary>
    [Authored("activatedViaCallback")]
    public bool ActivatedViaCallback { get; set; }

    private Character User => Caster ?? throw new InvalidOperationException($"Skill {Name} has no caster; give it to a character first.");

    /// <summary>A fresh one with the same authored values.</summary>
    public Skill Copy()
    {
        var copy = (Skill)MemberwiseClone();
        copy.ChildSkills = [.. ChildSkills.Select(static child => child.Copy())];
        copy.CallbackSkills = [.. CallbackSkills];
        copy.Caster = copy.SecondaryTarget = null;
        copy.LatestEffect = null;
        copy.HealedConditions = [];
        copy.DamageThroughSavingThrow = null;
        copy.DamageDealt = null;
        return copy;
    }

    /// <summary>One effect of a skill. Several of a kind add up.</summary>
    public sealed class ChildSkill
    {
        public SkillsEnum Skill { get; set; }

        /// <summary>The first is level 1; later levels repeat the last.</summary>
        public float[] SkillLevelValues { get; set; } = new float[15];

        public ChildSkill Copy() => new() { Skill = Skill, SkillLevelValues = [.. SkillLevelValues] };
    }

    /// <summary>Bonuses outside battle that don't depend on the level.</summary>
    public sealed class PassiveBonus
    {
        public float ExtraPotionEffect { get; set; }

        public float LessBlacksmithCost { get; set; }

        public float LessCraftingTime { get; set; }

        public float LessResurectCost { get; set; }

        public float LessPlayerCost { get; set; }

        public float LessShopCost { get; set; }

        public float BestiaryXpBonus { get; set; }

        public int ShopLevelBonus { get; set; }
    }
}
