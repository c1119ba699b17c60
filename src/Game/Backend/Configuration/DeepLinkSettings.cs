namespace FiveChairs.Game;

/// <summary>A page that players may send to friends. Without one, the friend code goes alone.</summary>
public sealed record DeepLinkSettings
{
    /// <summary>With "{0}" for the friend code, as in "https://…?referrer={0}".</summary>
    public string ReferrerLink { get; init; } = "";
}
