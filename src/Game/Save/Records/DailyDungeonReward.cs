namespace FiveChairs.Game;

public static partial class SaveData
{
    /// <summary>What the daily dungeon gives, and since when.</summary>
    public sealed class DailyDungeonReward
    {
        [SaveField(1)]
        public string? ItemName { get; set; }

        /// <summary>Local time.</summary>
        [SaveField(2)]
        public DateTime TimeDrawn { get; set; }
    }
}
