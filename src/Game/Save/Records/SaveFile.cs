namespace FiveChairs.Game;

/// <summary>What the game writes to disk: plain records, each with its numbered members.</summary>
public static partial class SaveData
{
    /// <summary>A file of its own: the shared save or a campaign.</summary>
    public abstract class SaveFile
    {
        /// <summary>The newest file format that this game reads, and the one it writes.</summary>
        public const int CompatibilityVersionConst = 34;

        [SaveField(10)]
        public string? FileName { get; set; }

        [SaveField(11)]
        public int CompatibilityVersion { get; set; }
    }
}
