namespace FiveChairs.Game;

public sealed partial class Skill
{
    [Authored("condition"), Refers("conditions")]
    public string ConditionName { get; set; } = "";

    /// <summary>What it inflicts.</summary>
    public Condition? condition { get; set; }

    [Authored("callbackSkills"), Refers("skills")]
    public List<string> CallbackSkillNames { get; set; } = [];

    /// <summary>Templates of the skills that follow it.</summary>
    public List<Skill> callbackSkills { get; set; } = [];

    /// <summary>Its chained skills wait until its effect is gone.</summary>
    [Authored]
    public bool waitEffectBeforeCallback { get; set; }

    [Authored("prefiredSkill"), Refers("skills")]
    public string PrefiredSkillName { get; set; } = "";

    /// <summary>Template of the skill that goes before it.</summary>
    public Skill? prefiredSkill { get; set; }

    [Authored("passiveCallbackSkill"), Refers("skills")]
    public string PassiveCallbackSkillName { get; set; } = "";

    /// <summary>Names a skill of the caster that runs last.</summary>
    public Skill? passiveCallBackSkill { get; set; }

    /// <summary>Turns the authored names into what they name.</summary>
    public void RestoreReferences(GameLibrary library)
    {
        condition = library.FindCondition(ConditionName);
        callbackSkills = [.. CallbackSkillNames.Select(library.FindSkill).OfType<Skill>()];
        prefiredSkill = library.FindSkill(PrefiredSkillName);
        passiveCallBackSkill = library.FindSkill(PassiveCallbackSkillName);
    }
}
