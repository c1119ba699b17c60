namespace FiveChairs.Game;

public static partial class SaveData
{
    /// <summary>What the daily dungeon gives, and since when.</summary>
    public sealed class DailyDungeonReward
    {
        [SaveField(1)]
        public string? itemName { get; set; }

        /// <summary>Local time.</summary>
        [SaveField(2)]
        public DateTime timeRandomed { get; set; }
    }
}
