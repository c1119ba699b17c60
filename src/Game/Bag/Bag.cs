namespace FiveChairs.Game;

/// <summary>What the party carries, and what it keeps at home.</summary>
public sealed class Bag
{
    /// <summary>How many kinds of thing the party can carry.</summary>
    public const int InventorySlots = 18;

    private readonly List<Item> _toldOfStash = []; // what the notice names

    public static Bag Current => Scene.Current.Find<Bag>() ?? Scene.Current.Provide(new Bag());

    /// <summary>What the party carries, and how many of each.</summary>
    public Dictionary<Item, int> ItemInventory { get; } = [];

    /// <summary>What it keeps at home; there is room for everything.</summary>
    public Dictionary<Item, int> ItemStash { get; } = [];

    /// <summary>Tells of things that went to the stash; other dialogs wait for it.</summary>
    public IDialog? InventoryFullPopup { get; private set; }

    public int FreeInventorySlots => InventorySlots - ItemInventory.Count;

    public bool InventoryFull => FreeInventorySlots < 1;

    public bool CanAddItemToInventory(Item item) => !InventoryFull || ItemInventory.ContainsKey(item);

    public bool CanAddMultipleItemsToInventory(List<Item> items) =>
        items.Distinct().Count(item => !ItemInventory.ContainsKey(item)) <= FreeInventorySlots;

    /// <summary>A new kind that finds no room goes to the stash.</summary>
    public void AddItemToInventory(Item item, int count, bool ignoreNotice = false)
    {
        if (CanAddItemToInventory(item))
        {
            ItemInventory.AddOrIncrement(item, count);
            QuestBook.Current.CurrentQuest?.UpdateCollectibleCount();
            return;
        }

        AddItemToStash(item, count);
        if (!ignoreNotice && IDialogs.Current is not null)
            TellOfStash(count, item);
    }

    /// <summary>What an errand needs is carried, however full the bag is, and so is a trophy: something else goes to the stash for it.</summary>
    /// <returns>What went; nothing when there was room.</returns>
    public Item? MakeRoomFor(Item wanted)
    {
        if (CanAddItemToInventory(wanted))
            return null;
        // Whatever helps on the way stays as long as possible, and so does what is worth most.
        var errand = QuestBook.Current.CurrentQuest?.Item;
        var least = ItemInventory.Keys.MinBy(item => (item.IsUnique || item == errand, item.ItemType == ItemType.Usable, item.BasePrice))!; // it is full
        ItemInventory.Remove(least, out var count);
        AddItemToStash(least, count);
        return least;
    }

    public void RemoveItemFromInventory(Item item, int count)
    {
        // An item that a screen took off for a preview is in no list: it only has to be forgotten.
        if (TableState.Current?.SelectedPlayer is { } selected && selected.Equipment.TempUnequippedItem is { } previewed && previewed == item)
            selected.Equipment.RemoveTempItem();
        else
            RemoveFrom(ItemInventory, item, count);
    }

    public void RemoveAllSpecificItemsFromInventory(Item item) => ItemInventory.Remove(item);

    public void AddItemToStash(Item item, int count) => ItemStash.AddOrIncrement(item, count);

    public void RemoveItemFromStash(Item item, int count) => RemoveFrom(ItemStash, item, count);

    public void RemoveAllSpecificItemsFromStash(Item item) => ItemStash.Remove(item);

    /// <summary>All of them, or none.</summary>
    public bool TryRemoveFromStash(Item item, int count)
    {
        if (ItemStash.GetValueOrDefault(item) < count)
            return false;
        RemoveFrom(ItemStash, item, count);
        return true;
    }

    /// <summary>Brings things from the stash into the bag.</summary>
    /// <returns>False, and all stay where they are, when there are too few or the bag has no room for them.</returns>
    public bool FetchFromStash(Item item, int count)
    {
        if (!CanAddItemToInventory(item) || !TryRemoveFromStash(item, count))
            return false;
        AddItemToInventory(item, count);
        return true;
    }

    /// <summary>Kinds, not pieces.</summary>
    public int NumberOfUsableItems() => ItemInventory.Keys.Count(static item => item.ItemType == ItemType.Usable);

    public int NumberOfUsableItemsOutsideBattle() => ItemInventory.Keys.Count(static item => item.UsableOutsideBattle);

    /// <summary>Carried, kept or worn by anyone of the party.</summary>
    public bool PlayerHasItem(Item item) =>
        ItemInventory.ContainsKey(item) || ItemStash.ContainsKey(item)
        || Party.Current.AllPlayers.Exists(member => member.EquippedItemsFiltered.Contains(item));

    private static void RemoveFrom(Dictionary<Item, int> items, Item item, int count)
    {
        if (!items.TryGetValue(item, out var held))
            return;
        if (held > count)
            items[item] = held - count;
        else
            items.Remove(item);
    }

    /// <summary>Those among the things that have just come in that found no room.</summary>
    public List<Item> WithoutRoom(IEnumerable<Item> things) => [.. things.Where(item => !ItemInventory.ContainsKey(item) && ItemStash.ContainsKey(item))];

    /// <summary>What to say of things that have just come in and found no room; empty when they are all in the bag.</summary>
    public string NoticeOfStash(IEnumerable<Item> things) => WithoutRoom(things).Count switch
    {
        0 => "",
        1 => Texts.Current.Get("Inventory_Full_SentToStash_Text"),
        _ => Texts.Current.Get("Inventory_Full_SentToStashPlural_Text"),
    };

    /// <summary>Tells that the party's bags were full.</summary>
    /// <param name="things">What went to the stash, unless the player has just seen it.</param>
    public void TellOfStash(int count, params IEnumerable<Item> things)
    {
        var isOne = count < 2;
        if (InventoryFullPopup.IsAlive())
        {
            // More has gone the same way while the player reads of the first.
            InventoryFullPopup.ButtonPressed(true);
            isOne = false;
        }
        else
        {
            _toldOfStash.Clear();
        }

        _toldOfStash.AddRange(things);
        InventoryFullPopup = TellOfFullBag(isOne ? "Inventory_Full_SentToStash_Text" : "Inventory_Full_SentToStashPlural_Text", _toldOfStash);
    }

    /// <summary>Tells what an errand's things or a trophy have taken the place of.</summary>
    public void TellOfRoomMade(List<Item> gone) => InventoryFullPopup = TellOfFullBag("Inventory_Full_MadeRoom", gone);

    private static IDialog? TellOfFullBag(string key, List<Item> things)
    {
        var news = Texts.Current.Get(key);
        if (things.Count > 0)
            news += $"\n[3D6F5C]{Helper.Listed(things.Distinct().Select(static item => item.ItemName(1)))}[-]";
        return IDialogs.Current?.Tell(new(Texts.Current.Get("Inventory_Full_SentToStash_Title"), news));
    }
}
