namespace FiveChairs.Game;

public static partial class SaveData
{
    /// <summary>The remote configuration as last fetched.</summary>
    public sealed class Config
    {
        [SaveField(1)]
        public int Version { get; set; }

        /// <summary>Key to JSON text.</summary>
        [SaveField(2)]
        public Dictionary<string, string?> ConfigDictionary { get; set; } = [];
    }
}
