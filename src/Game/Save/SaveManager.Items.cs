/*
 * Moves items between the bag in play, the campaign's save records and a short text form. Saving
 * refills the campaign's record lists from the bag and then adds the records that the library
 * couldn't resolve; restoring empties the bag and sorts each usable record into the bag or into
 * those unknown lists. A campaign must therefore be restored before it is saved from the bag, or
 * its unresolved items would drop out. Rewards go on top of the restored bag, so they come after
 * it.
 */
namespace FiveChairs.Game;

/// <summary>Items between the game, its records and a short text form.</summary>
public sealed partial class SaveManager
{
    /// <summary>"Carrot:3::0": name, count, charm and enchantment level.</summary>
    public static string? ItemToString(Item? item, int count) =>
        item is null ? null : $"{item.Name}:{count}:{item.CharmItemName}:{item.RawEnchantmentLevel}";

    /// <summary>Null for an item that the game doesn't know.</summary>
    public static Item? StringToItem(string? text, out int count)
    {
        count = 0;
        if (string.IsNullOrEmpty(text))
            return null;
        var parts = text.Split(':');
        // A bare name such as "Carrot" means one piece; "Carrot:3" means three. Text that isn't a
        // number throws here, while an unreadable level further down becomes 0.
        count = parts.Length == 1 ? 1 : int.Parse(parts[1]);
        // Without all four parts there is neither charm nor level to apply, so the library's plain
        // item is returned.
        if (parts.Length < 4)
            return GameLibrary.Instance.FindItem(parts[0]);
        _ = int.TryParse(parts[3], out var level);
        return FindWithModifiers(parts[0], parts[2], level);
    }

    public static SaveData.Item ItemToItemModel(Item item, int count)
    {
        var record = new SaveData.Item();
        Fill(record, item, count);
        return record;
    }

    /// <summary>Null for an item that the game doesn't know.</summary>
    public static Item? ItemModelToItem(SaveData.Item record) => FindWithModifiers(record.Name ?? "", record.Charm ?? "", record.EnchantmentLevel);

    private static void SaveItems(SaveData.Campaign campaign)
    {
        Copy(Bag.Current.ItemInventory, campaign.UnknownInventory, campaign.Inventory);
        Copy(Bag.Current.ItemStash, campaign.UnknownStash, campaign.Stash);

        static void Copy(Dictionary<Item, int> items, List<SaveData.Item> unknown, List<SaveData.Item> records)
        {
            // One count runs through both loops, so the unknown records follow the known ones.
            var count = 0;
            foreach (var (item, pieces) in items)
                Fill(NextOf(records, ref count), item, pieces);
            foreach (var other in unknown)
            {
                // The values are copied instead of adding the unknown record itself: the next save
                // would overwrite a shared object with some other item.
                var record = NextOf(records, ref count);
                (record.Name, record.Quantity, record.Charm, record.EnchantmentLevel) = (other.Name, other.Quantity, other.Charm, other.EnchantmentLevel);
            }

            // Records left over from a fuller bag go: with five records before, and two items and
            // one unknown now, three stay.
            Cut(records, count);
        }
    }

    private static void Fill(SaveData.Item record, Item item, int count)
    {
        // The record may be a reused one, so each of the four values is set, even when it is null
        // or 0.
        record.Name = item.Name;
        record.Quantity = count;
        record.Charm = item.CharmItemName is { Length: > 0 } charm ? charm : null;
        record.EnchantmentLevel = item.RawEnchantmentLevel;
    }

    private static Item? FindWithModifiers(string name, string charm, int level)
    {
        var item = GameLibrary.Instance.FindItem(name);
        // With no charm and level 0 the library's own item is returned, not a copy. An unknown
        // name stays null either way.
        if (charm.Length > 0 || level != 0)
            item = item?.GetCopyWithModifiers(charm, level);
        if (item is { UnknownCharm.Length: > 0 })
            Log.Warning($"\"{name}\" has the charm \"{charm}\", which the game doesn't know; it does nothing, and the save keeps it");
        return item;
    }

    private static void RestoreItems(SaveData.Campaign campaign)
    {
        // Emptied first, since the loops below add to what is there; a second load would otherwise
        // double everything.
        Bag.Current.ItemInventory.Clear();
        Bag.Current.ItemStash.Clear();
        campaign.UnknownInventory.Clear();
        campaign.UnknownStash.Clear();
        foreach (var (item, count) in Known(campaign.Stash, campaign.UnknownStash))
            Bag.Current.ItemStash.AddOrIncrement(item, count);
        // What the inventory doesn't accept lands in the stash, on top of any pieces restored
        // there.
        foreach (var (item, count) in Known(campaign.Inventory, campaign.UnknownInventory))
            (Bag.Current.CanAddItemToInventory(item) ? Bag.Current.ItemInventory : Bag.Current.ItemStash).AddOrIncrement(item, count);

        static IEnumerable<(Item Item, int Count)> Known(List<SaveData.Item> records, List<SaveData.Item> unknown)
        {
            // Records with a quantity of 0 or less are dropped: they are neither restored nor kept
            // as unknown.
            foreach (var record in records.Where(static record => record.Quantity > 0))
            {
                if (ItemModelToItem(record) is { } item)
                    yield return (item, record.Quantity);
                else
                    KeepUnseen(record, unknown);
            }
        }
    }

    private static void KeepUnseen(SaveData.Item record, List<SaveData.Item> unknown)
    {
        Log.Warning($"The campaign has {record.Quantity} of \"{record.Name}\", which the game doesn't know; it stays in the save");
        // A copy: the records themselves are filled anew in each frame.
        unknown.Add(new() { Name = record.Name, Quantity = record.Quantity, Charm = record.Charm, EnchantmentLevel = record.EnchantmentLevel });
    }

    /// <summary>Gives the campaign the player's rewards that it hasn't received yet.</summary>
    /// <param name="isNew">What the slot's last campaign received doesn't count.</param>
    internal void GiveRewards(int slot, bool isNew = false)
    {
        foreach (var reward in SharedSave.RewardedItems)
        {
            // An item the library doesn't know is skipped without marking the slot, so a later
            // call tries again.
            if ((!isNew && reward.GivenToSave.Contains(slot)) || GameLibrary.Instance.FindItem(reward.Name ?? "") is not { } item)
                continue;
            Bag.Current.AddItemToInventory(item, reward.Quantity, ignoreNotice: true);
            StatsCenter.PartyGainedNewItem(item, reward.Quantity);
            // A new campaign may find its slot listed already, from the one before it; the slot is
            // listed once.
            if (!reward.GivenToSave.Contains(slot))
                reward.GivenToSave.Add(slot);
        }
    }
}
