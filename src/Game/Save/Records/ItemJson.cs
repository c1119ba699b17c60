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
        public string itemSparkId { get; set; } = "";

        [SaveField(2)]
        public string data { get; set; } = "";

        public JsonItem() { }

        public JsonItem(string itemSparkId, string data) => (this.itemSparkId, this.data) = (itemSparkId, data);
    }
}
