namespace FiveChairs.Game;

public static partial class SaveData
{
    /// <summary>A stack of items. Name, charm and enchantment level together say which item it is.</summary>
    public sealed class Item
    {
        [SaveField(1)]
        public string? Name { get; set; }

        [SaveField(2)]
        public int Quantity { get; set; }

        [SaveField(3)]
        public string? Charm { get; set; }

        [SaveField(4)]
        public int EnchantmentLevel { get; set; }

        /// <summary>For reward items: the campaign slots that have received it.</summary>
        [SaveField(5)]
        public List<int> GivenToSave { get; set; } = [];

        public static Item NullItem => new();
    }
}
