/*
 * Hands the contents of bought bundles to the campaign's inventory; the campaign's own list of
 * bundle ids keeps a repeated call from giving them twice.
 */
namespace FiveChairs.Game;

public sealed partial class GameManager
{
    /// <summary>Gives this campaign the things of all bundles that were ever bought, once.</summary>
    public void RedeemItemsFromBoughtBundles()
    {
        if (SharedSave is not { } shared || CampaignSave is not { } campaign)
            return;
        foreach (var id in shared.ItemBundles)
        {
            // The library is asked first, so an unknown bundle isn't noted as redeemed and can
            // still be given later.
            if (GameLibrary.Instance.Bundles.Find(bundle => bundle.ItemBundleID == id) is not { } bought || !campaign.ItemBundles.AddOnce(id))
                continue;
            foreach (var entry in bought.Items)
            {
                // The bundle is already noted, so an item skipped here isn't made up for later.
                if (GameLibrary.Instance.Items.Find(item => item.ItemId == entry.ItemId) is not { } item)
                    continue;
                if (entry.EnchantmentLevel > 0 && item.ItemType is ItemType.Weapon or ItemType.Shield or ItemType.Armor)
                    item = item.GetCopyWithModifiers("", entry.EnchantmentLevel);
                AddItemToInventory(item, entry.HowMany, true);
            }
        }
    }
}
