namespace FiveChairs.Game;

// What one has to know a monster for.
public sealed partial class MonsterManual
{
    public const int TopLevel = 7;

    // Kills and experience for each level of knowledge, from 0.
    private static readonly int[] LevelXpLimits = [0, 1, 3, 6, 10, 15, 21, 28];

    private static readonly RevealableInformation[][] RevealByLevel =
    [
        [RevealableInformation.Name, RevealableInformation.Size, RevealableInformation.Picture, RevealableInformation.Level],
        [RevealableInformation.Description, RevealableInformation.Health],
        [RevealableInformation.Damage],
        [RevealableInformation.Critical, RevealableInformation.DamageResistance],
        [RevealableInformation.HighestAttribute, RevealableInformation.CriticalEffects],
        [RevealableInformation.AverageAttribute, RevealableInformation.SpecialAbilities],
        [RevealableInformation.LowestAttribute, RevealableInformation.Vulnerabilities],
        [RevealableInformation.SoftSpot],
    ];

    /// <summary>With this much nothing is left to learn.</summary>
    public static int TopLimit => LevelXpLimits[TopLevel];

    /// <summary>-1 for less than nothing.</summary>
    public static int LevelFor(int totalExperience) => Array.FindLastIndex(LevelXpLimits, limit => totalExperience >= limit);

    /// <summary>All that is known at a level, the latest first.</summary>
    public static List<RevealableInformation> GetRevealedInformation(int level) =>
        [.. RevealByLevel.Take(level + 1).Reverse().SelectMany(static known => known)];

    /// <summary>A fact about a monster.</summary>
    public enum RevealableInformation
    {
        Name,
        Size,
        Picture,
        Level,
        Description,
        Health,

        /// <summary>Monsters have none to tell of.</summary>
        Energy,
        Damage,
        HighestAttribute,
        CriticalEffects,
        AverageAttribute,
        DamageResistance,
        LowestAttribute,
        SpecialAbilities,
        SoftSpot,
        Critical,
        Vulnerabilities,
    }
}
