namespace FiveChairs.Game.Tests;

public sealed partial class TestGame
{
    /// <summary>A skill that the character has learnt. Each effect has one value for all levels.</summary>
    public static Skill Skill(Character owner, string name, int level = 1, params (SkillsEnum Kind, float Value)[] effects)
    {
        var skill = new Skill
        {
            Name = name,
            Caster = owner,
            LearntLevel = level,
            ChildSkills = Effects(effects),
        };
        owner.Skills.Add(skill);
        return skill;
    }

    /// <summary>A skill that another one, or an occasion, sets off.</summary>
    public static Skill Follower(SkillTriggerType trigger, params (SkillsEnum Kind, float Value)[] effects) => new()
    {
        Name = "Follower",
        TriggerType = trigger,
        ActivatedViaCallback = true,
        ChildSkills = Effects(effects),
    };

    /// <summary>Health that somebody has lost.</summary>
    public static int Loss(Character character) => character.MaxHP - character.HpTarget;

    private static List<Skill.ChildSkill> Effects((SkillsEnum Kind, float Value)[] effects) =>
        [.. effects.Select(effect => new Skill.ChildSkill { Skill = effect.Kind, SkillLevelValues = [effect.Value] })];
}
