namespace FiveChairs.Game;

public sealed record TitleDataResponse : FunctionResponse
{
    /// <summary>Texts by their keys; a record is JSON.</summary>
    public Dictionary<string, string> Data { get; init; } = [];

    /// <summary>None when the text isn't there or is no number.</summary>
    public int? Number(string key) => ParseUtility.TryParseInt(Data.GetValueOrDefault(key), out var number) ? number : null;
}

public sealed record CatalogResponse : FunctionResponse
{
    public List<CatalogItem> Items { get; init; } = [];
}
