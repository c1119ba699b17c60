namespace FiveChairs.Players;

// What things are worth to somebody, and what to buy and sell.
public sealed partial class Robot
{
    // Changing clothes for less isn't worth the trouble.
    private const float Better = 1.1f;

    private const int FareKept = 60;
    private const int MealsInStock = 3;
    private const int SaltsInStock = 2;
    private const int SlotsFree = 3;

    // Share of the purse for what isn't needed.
    private const float LittleLuxury = 0.15f;

    // With much more gold than last time, the shop is worth another look.
    private const float RicherBy = 1.5f;

    // Shops that hadn't what the current quest needs.
    private readonly HashSet<string> _withoutParts = [];
    private readonly HashSet<string> _withoutSalts = [];
    private (string Place, float Gold) _shopped = ("", 0);
    private bool _looksAround;

    // Whoever thinks better of it doesn't buy it again at once.
    private readonly HashSet<(string Item, int Level)> _sold = [];

    /// <summary>For the road, and to raise whoever is dearest.</summary>
    private static int GoldKept => FareKept + Members.Select(static member => Revival.CostOf(member)).DefaultIfEmpty(0).Max();

    private static int Gold => SaveManager.Shared?.Gold ?? 0;

    /// <summary>How much better than what it would replace; 0 for what can't be worn.</summary>
    private static float GainOf(Item item, PlayerCharacter member)
    {
        // What is better in one place only would be bought and sold for ever.
        if (ItemComparison.Of(item, member) is not { } change || Usefulness.GainOf(item, member) == 0)
            return 0;
        List<Item> comesOff = WeakestTrinket(item, member) is { } slot ? [member.Equipment.GetTrinket(slot)!] : [.. change.Worn.Distinct()]; // it isn't empty
        var now = comesOff.Sum(worn => Usefulness.WorthOf(worn, member, isWorn: true));
        var then = Usefulness.WorthOf(item, member);
        return then > now * Better ? then - now : 0;
    }

    /// <summary>Where something has to come off first: one puts a trinket in the place of the worst, not of the first.</summary>
    private static int? WeakestTrinket(Item item, PlayerCharacter member)
    {
        var slots = Enumerable.Range(0, member.Equipment.TrinketSlotCount).ToList();
        return item.ItemType == ItemType.Trinket && slots.TrueForAll(slot => member.Equipment.GetTrinket(slot) is not null)
            ? slots.MinBy(slot => Usefulness.WorthOf(member.Equipment.GetTrinket(slot)!, member, isWorn: true)) // none is empty
            : null;
    }

    /// <summary>The best thing in the bag that this one should wear.</summary>
    private Item? ThingFor(PlayerCharacter member) => FreeSlots == 0 ? null
        : Carried.Where(item => !_outgrown.Contains((member, item, member.Level)))
            .Select(item => (Item: item, Gain: GainOf(item, member)))
            .Where(static thing => thing.Gain > 0)
            .OrderByDescending(static thing => thing.Gain).FirstOrDefault().Item;

    private bool GoShopping()
    {
        if (Here is { } here && SellsParts(here) && Missing().Any(CanPay) && Press("Button-Enchanter"))
            return true;
        if ((FreeSlots < SlotsFree || Carried.Any(IsOnlyWorthGold)) && Spare() is not null && Press("Button-Enchanter"))
            return true;
        if ((_shopped.Place == Journey.Current.Place && Gold < _shopped.Gold * RicherBy) || Gold <= GoldKept || !Press("Button-Enchanter"))
            return false;
        _shopped = (Journey.Current.Place, Gold);
        return _looksAround = true;
    }

    /// <summary>Places hide more than their shops sell.</summary>
    private bool LookAround() => CanPaySearch && !SavesForFriend && Here?.Secrets.Exists(static secret => !secret.Found) == true && Press("Button-Search");

    private static bool CanPaySearch => Gold - GoldKept > Game.Search.Cost;

    private bool Search() => (CanPaySearch && Press("Search")) || Strike(Key.Escape, "leave the search");

    private static bool CanPay(Item item) => Purse.Current.CanAfford(item.PriceWithDiscounts);

    private bool SellsParts(Place place) => place.Elements.HaveEnchanter && !_withoutParts.Contains(place.Name);

    private bool Shop()
    {
        if (Seen<NewShopScreen>() is not { Custom: { } stall } shop)
            return (MallScreen.Instance is { CurrentState: MallTab.Premium } && PressTab(MallTab.Items)) || Strike(Key.Escape, "leave the shop");
        Diary.Offered.UnionWith(stall.Items.Keys.Select(static item => item.Name));
        if (_looksAround)
        {
            _looksAround = false;
            var useful = stall.Items.Keys.Where(IsWanted).ToList();
            var quest = Diary.Entries.LastOrDefault()?.Quest ?? "";
            Diary.ShopVisits.Add(new(quest, Journey.Current.Place, Party.Current.TopLevel, useful.Count, useful.Count(CanPay)));
        }

        if (Spare() is { } spare && shop.Inventory.GetItemIndex(spare) is >= 0 and var slot)
        {
            _sold.Add((spare.Name, Party.Current.TopLevel));
            return (shop.Inventory.SelectedIndex == slot && Press("Button-Buy")) || Press(shop.Inventory.InventorySlots[slot].Button)
                || Press("Button-Inventory") || Strike(Key.Escape, "leave the shop");
        }

        if (Missing().FirstOrDefault(part => stall.Items.ContainsKey(part) && CanPay(part)) is not null and var part)
            return Buy(shop, part);
        if (Missing().Any() && !Missing().Any(stall.Items.ContainsKey))
            _withoutParts.Add(Journey.Current.Place);
        if (CanUseSalts && !stall.Items.Keys.Any(Wakes))
            _withoutSalts.Add(Journey.Current.Place);
        if (Wish(stall.Items.Keys.Where(item => !_sold.Contains((item.Name, Party.Current.TopLevel)))) is not { } wish)
        {
            _shopped = (Journey.Current.Place, Gold);
            Diary.Tempting.UnionWith(stall.Items.Keys.Where(item => !Diary.Tempting.Contains(item.Name) && IsWanted(item)).Select(static item => item.Name));
            return Strike(Key.Escape, "leave the shop");
        }

        return Buy(shop, wish);
    }

    private bool PressTab(MallTab wanted)
    {
        var tab = _scene.Root.AllBelow<MallTabButton>(hiddenToo: false).FirstOrDefault(button => button.ButtonType == wanted);
        return Press(tab?.Object.FindBelow<HitBox>());
    }

    private bool Buy(NewShopScreen shop, Item wish)
    {
        var tab = GoodsTabs.ItemBelongsToTab(wish);
        if (shop.Tab != tab)
            return PressTab(MallTab.Equipment + tab);
        if (Seen<GoodsList>() is not { } goods)
            return Press("Button-Inventory"); // it lies behind the bag
        var index = goods.IndexOf(wish);
        if (index < 0)
            return Strike(Key.Escape, "leave: the merchant has packed other goods meanwhile");
        if (goods.SelectedIndex == index)
            return Press("Button-Buy");
        if (PressInList(goods.ButtonOf(index)))
            return true;
        Devices.Current.MovePointer(goods.Object.ScenePosition);
        var shown = Enumerable.Range(0, goods.Count).FirstOrDefault(place => goods.ButtonOf(place) is { IsActiveInScene: true });
        Devices.Current.TurnWheel(index < shown ? 1 : -1);
        Note($"look through the goods for {wish.Name}, {index} of {goods.Count}, from {shown}");
        return true;
    }

    /// <summary>Something that nobody will ever wear; from a full bag, also whatever is worth least.</summary>
    private static Item? Spare()
    {
        var asked = AskedRecipe();
        var things = Carried.Where(item => item is { CanBeSold: true, IsUnique: false } && asked?.Ingredients.Contains(item) != true).ToList();
        return things.Find(IsOnlyWorthGold)
            ?? things.Find(static item => item.IsEquippable && IsGoodForNobody(item) && !IsPartOfHobby(item))
            ?? (FreeSlots < SlotsFree ? things.Where(static item => !Wakes(item)).MinBy(static item => item.Price) : null);
    }

    private static bool IsGoodForNobody(Item item) => Party.Current.AllPlayers.TrueForAll(member => GainOf(item, member) == 0);

    private static bool IsPartOfHobby(Item item) =>
        HasWorkshop && KnownRecipes.Any(recipe => recipe.Ingredients.Contains(item) && recipe.Results.Exists(IsWanted));

    /// <summary>No recipe takes it, and nobody wears it: it is there to be sold.</summary>
    internal static bool IsOnlyWorthGold(Item item) =>
        item is { ItemType: ItemType.Ingredient, CanBeSold: true } && !GameLibrary.Instance.Recipes.Exists(recipe => recipe.Ingredients.Contains(item));

    /// <summary>The most good for the gold; something to eat comes first.</summary>
    private Item? Wish(IEnumerable<Item> goods)
    {
        if (!CanUseSalts && CanInvite && HasFreeChair)
            return null; // the friend first
        var purse = Gold - GoldKept;
        var affordable = goods.Where(item => item.PriceWithDiscounts <= (Wakes(item) ? Gold : purse) && Bag.Current.CanAddItemToInventory(item)).ToList();
        if (HowMany(Heals) < MealsInStock && MostHealing(affordable.Where(static item => Heals(item) && item.PriceWithDiscounts <= Gold / 5)) is { } meal)
            return meal;
        var goldForSalts = CanUseSalts ? Gold : Math.Min(Gold / 3, GoldKept - FareKept);
        if (HowMany(Wakes) < SaltsInStock
            && affordable.Where(item => Wakes(item) && item.PriceWithDiscounts <= goldForSalts).MinBy(static item => item.PriceWithDiscounts) is { } salts)
        {
            return salts;
        }

        if (SavesForFriend)
            return null;
        var luxuries = affordable.FindAll(item => item.PriceWithDiscounts <= purse * LittleLuxury);
        return Curiosity([.. goods], purse) ?? ToEnchantWith(affordable, luxuries)
            ?? affordable.Where(static item => !Bag.Current.ItemInventory.ContainsKey(item))
                .Select(static item => (Item: item, Gain: GainForAny(item) / Math.Max(1, item.PriceWithDiscounts)))
                .Concat(PartsOfHobbies(goods, purse))
                .Where(static offer => offer.Gain > 0)
                .OrderByDescending(static offer => offer.Gain).FirstOrDefault().Item
            ?? (FreeSlots <= SlotsFree ? null : luxuries.Where(IsLuxury).MaxBy(static item => item.Price));
    }

    /// <summary>A scroll improves something new, and a charm goes with it.</summary>
    private static Item? ToEnchantWith(List<Item> goods, List<Item> luxuries)
    {
        if (!HasWorkshop || (Scroll is not null && Charm is not null) || !goods.Exists(IsWorthEnchanting))
            return null;
        var wanted = Scroll is null ? ItemType.CraftScroll : ItemType.CraftGem;
        return luxuries.Where(item => item.ItemType == wanted).MaxBy(static item => item.Price);
    }

    private static int HowMany(Predicate<Item> isSo) => Bag.Current.ItemInventory.Where(held => isSo(held.Key)).Sum(static held => held.Value);

    private static Item? MostHealing(IEnumerable<Item> food) => food.MaxBy(static item => item.GetIntAttribute(ItemAttributeType.Heal));

    internal static bool IsWanted(Item item) => GainForAny(item) > 0;

    private static float GainForAny(Item item) => Party.Current.Players.Values.Select(member => GainOf(item, member)).DefaultIfEmpty().Max();

    /// <summary>To throw, to cure, to grow strong or to learn from, everything but plain food; one of a kind will do.</summary>
    private static bool IsLuxury(Item item) => item.ItemType == ItemType.Usable && Workshop.CountOwned(item) == 0
        && (!Heals(item) || item.Duration > 0 || item.ForceCombatOnly || item.GetIntAttribute(ItemAttributeType.RecoverMana) > 0);

    private static bool Heals(Item item) => item is { ItemType: ItemType.Usable, UsableInsideBattle: true } && item.GetIntAttribute(ItemAttributeType.Heal) > 0;

    private static bool CanUseSalts => CanFeedFallen && Salts is null;

    /// <summary>Somebody lies on the floor, and what wakes him is for sale there.</summary>
    private bool BuysSalts(Place? place) => place is { Elements.HaveEnchanter: true } && CanUseSalts && !_withoutSalts.Contains(place.Name) && FreeSlots > 0
        && GameLibrary.Instance.Items.Exists(static item => Wakes(item) && !item.HideOnStore && item.PriceWithDiscounts <= Gold);

    private static bool Wakes(Item item) => item.ItemType == ItemType.Usable && item.GetIntAttribute(ItemAttributeType.Resurrect) > 0;
}
