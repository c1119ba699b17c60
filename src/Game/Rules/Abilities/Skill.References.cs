namespace FiveChairs.Game;

public sealed partial class Skill
{
    [Authored("condition"), Refers("conditions")]
    public string ConditionName { get; set; } = "";

    /// <summary>What it inflicts.</summary>
    public Condition? Condition { get; set; }

    [Authored("callbackSkills"), Refers("skills")]
    public List<string> CallbackSkillNames { get; set; } = [];

    /// <summary>Templates of the skills that follow it.</summary>
    public List<Skill> CallbackSkills { get; set; } = [];

    /// <summary>Its chained skills wait until its effect is gone.</summary>
    [Authored]
    public bool WaitEffectBeforeCallback { get; set; }

    [Authored("prefiredSkill"), Refers("skills")]
    public string PrefiredSkillName { get; set; } = "";

    /// <summary>Template of the skill that goes before it.</summary>
    public Skill? PrefiredSkill { get; set; }

    [Authored("passiveCallbackSkill"), Refers("skills")]
    public string PassiveCallbackSkillName { get; set; } = "";

    /// <summary>Names a skill of the caster that runs last.</summary>
    public Skill? PassiveCallBackSkill { get; set; }

    /// <summary>Turns the authored names into what they name.</summary>
    public void RestoreReferences(GameLibrary library)
    {
        Condition = library.FindCondition(ConditionName);
        CallbackSkills = [.. CallbackSkillNames.Select(library.FindSkill).OfType<Skill>()];
        PrefiredSkill = library.FindSkill(PrefiredSkillName);
        PassiveCallBackSkill = library.FindSkill(PassiveCallbackSkillName);
    }
}
