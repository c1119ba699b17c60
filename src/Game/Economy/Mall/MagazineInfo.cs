namespace FiveChairs.Game;

/// <summary>What the magazine rack holds.</summary>
public static partial class MagazineInfo
{
    /// <summary>An article that can be bought.</summary>
    public sealed partial class Article
    {
        public string Id { get; set; } = "";
    }
}
