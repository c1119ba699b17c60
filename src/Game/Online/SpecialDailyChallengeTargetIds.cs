namespace FiveChairs.Game;

/// <summary>What special challenges ask for. Three of them need monsters with a certain skill.</summary>
public static class SpecialDailyChallengeTargetIds
{
    public const string SplitMonster = "SplitMonster";
    public const string SurviveVolatileSkill = "SurviveVolatileSkill";
    public const string KillCookiesBeforeRegeneration = "KillCookiesBeforeRegen";
    public const string TauntMonsters = "Taunt";

    public static readonly IReadOnlyList<string> All = [SplitMonster, SurviveVolatileSkill, KillCookiesBeforeRegeneration, TauntMonsters];

    internal const string SplittingSkill = "SplitUpHalf";
    internal const string VolatileSkill = "Volatile";
    internal const string RegeneratingSkill = "Regen";

    /// <summary>What a monster must be able to do for it; none when any will do.</summary>
    internal static string? SkillFor(string target) => target switch
    {
        SplitMonster => "SplitUp",
        SurviveVolatileSkill => VolatileSkill,
        KillCookiesBeforeRegeneration => RegeneratingSkill,
        _ => null,
    };
}
