/*
 * Holds one monster's values under SaveField numbers below 50, so they are always written;
 * SaveBestiary fills the name, kills and experience from the current monster manual.
 */
namespace FiveChairs.Game;

public static partial class SaveData
{
    /// <summary>What the bestiary knows of one kind of monster.</summary>
    public sealed class MonsterEntry
    {
        [SaveField(1)]
        public string? Name { get; set; }

        [SaveField(2)]
        public int KillCount { get; set; }

        [SaveField(3)]
        public int RumourCount { get; set; }

        [SaveField(4)]
        public string? RumourTranslationKey { get; set; }

        [SaveField(5)]
        public int Experience { get; set; }
    }
}
