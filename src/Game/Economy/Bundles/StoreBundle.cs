namespace FiveChairs.Game;

/// <summary>Things that are sold together. Every campaign receives them once.</summary>
public sealed record StoreBundle(string ItemBundleID, List<StoreBundle.BundledItems> Items)
{
    public sealed record BundledItems(string ItemId, int HowMany, int EnchantmentLevel);
}
