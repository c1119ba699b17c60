namespace FiveChairs.Game;

public static partial class SaveData
{
    /// <summary>The furniture of the game room.</summary>
    public sealed class Goodies
    {
        [SaveField(1)]
        public List<string> UnlockedGoodies { get; set; } = [];

        /// <summary>A slot without an entry shows its default piece.</summary>
        [SaveField(2)]
        public Dictionary<GoodieSlot, string?> ActiveGoodies { get; set; } = [];

        [SaveField(3)]
        public Dictionary<string, int> GoodieLevels { get; set; } = [];
    }
}
