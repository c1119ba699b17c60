namespace FiveChairs.Game;

/// <summary>A line of what a monster can do, with what there is to say of it. Without a name nobody knows it yet.</summary>
public sealed record AbilityEntry(string SpriteName, string VisualName, string Title = "", string Description = "")
{
    private const string SpecialSprite = "stat_special";

    public static AbilityEntry Hidden { get; } = new(SpecialSprite, MonsterManualPage.Unrevealed);

    /// <param name="damage">What it takes hold with; 0 for one that only hinders.</param>
    public static AbilityEntry Of(Condition condition, int damage)
    {
        var name = Texts.Current.Get($"Condition_{condition.Type}_Name");
        var visualName = damage > 0 ? $"{name} {damage + condition.DamageIncreaseOverTime}" : name;
        return new(condition.Sprite, visualName, name, Texts.Current.Get($"Condition_{condition.Type}_Description"));
    }

    /// <param name="isForHalf">The monster keeps it until half of its health is gone.</param>
    public static AbilityEntry Of(Skill skill, bool isForHalf) => isForHalf
        ? new(SpecialSprite, $"{skill.SkillName} ½", Texts.Current.Get("Battle_Half_Ahead", parameters: skill.SkillName), skill.Description)
        : new(SpecialSprite, $"{skill.SkillName} {skill.Level}", skill.SkillName, skill.Description);

    /// <summary>Something that isn't a skill: "Double Attack", "Shapechange" or "Scaling".</summary>
    /// <param name="times">How often, where its name tells.</param>
    public static AbilityEntry Of(string special, int times = 1)
    {
        var name = Texts.Current.Get($"Skill_Name_{special}", "Skills", times);
        return new(SpecialSprite, name, name, Texts.Current.Get($"Skill_Monster_{special}", "Skills"));
    }
}
