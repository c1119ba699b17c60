namespace FiveChairs.Game;

public static partial class SaveData
{
    /// <summary>The item catalogue as last fetched.</summary>
    public sealed class ItemJson
    {
        [SaveField(1)]
        public int Version { get; set; }

        [SaveField(2)]
        public List<JsonItem> Items { get; set; } = [];
    }

    /// <summary>One item of the catalogue, as JSON.</summary>
    public sealed class JsonItem
    {
        [SaveField(1)]
        public string ItemStoreId { get; set; } = "";

        [SaveField(2)]
        public string Data { get; set; } = "";

        public JsonItem() { }

        public JsonItem(string itemSparkId, string data) => (ItemStoreId, Data) = (itemSparkId, data);
    }
}
