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
            if (GameLibrary.Instance.Bundles.Find(bundle => bundle.itemBundleID == id) is not { } bought || !campaign.ItemBundles.AddOnce(id))
                continue;
            foreach (var entry in bought.items)
            {
                if (GameLibrary.Instance.items.Find(item => item.itemId == entry.itemId) is not { } item)
                    continue;
                if (entry.enchantmentLevel > 0 && item.itemType is ItemType.Weapon or ItemType.Shield or ItemType.Armor)
                    item = item.GetCopyWithModifiers("", entry.enchantmentLevel);
                AddItemToInventory(item, entry.howMany, true);
            }
        }
    }
}
