namespace FiveChairs.Game;

/// <summary>Things that are sold together. Every campaign receives them once.</summary>
public sealed record PlayFabBundle(string itemBundleID, List<PlayFabBundle.BundledItems> items)
{
    public sealed record BundledItems(string itemId, int howMany, int enchantmentLevel);
}
