namespace FiveChairs.Screens;

/// <summary>The merchant: sells what the place has, or what he carries himself, and buys from the party. He always asks first.</summary>
public sealed class ShopSpecialization(IShopScreen shopRef) : ShopCustomization(shopRef)
{
    // Judged when the shop was opened: no goods jump under the pointer when one of them is bought.
    private readonly Dictionary<(PlayerCharacter? Buyer, Item Item), float> _gains = [];
    private readonly Dictionary<Item, bool> _wanted = [];
    private readonly int _gold = SaveManager.Shared?.Gold ?? 0;

    // A question is open: nothing else is bought or sold before its answer.
    private bool _purchaseInProgress;

    public override bool HasPrices => true;

    public override Dictionary<Item, int> Items => Shop.Goods;

    /// <summary>
    /// What the quest asks for comes first, the best that the party can pay next, then what improves it most, and of equal things the cheapest. Food and drink stand
    /// before what is for the workshop.
    /// </summary>
    public override IEnumerable<Item> InOrder(IEnumerable<Item> items)
    {
        List<Item> all = [.. items];
        var payable = all.Where(item => GainOf(item) > 0 && item.PriceWithDiscounts <= _gold).MaxBy(GainOf);
        return all
            .OrderBy(item => !WasWanted(item))
            .ThenBy(item => item != payable)
            .ThenBy(static item => item.ItemType is ItemType.CraftScroll or ItemType.CraftGem or ItemType.Ingredient)
            .ThenByDescending(GainOf)
            .ThenBy(static item => item.PriceWithDiscounts);
    }

    private bool WasWanted(Item item)
    {
        if (!_wanted.TryGetValue(item, out var wasWanted))
            _wanted.Add(item, wasWanted = CountWanted(item) > 0);
        return wasWanted;
    }

    public override int CountWanted(Item item) => QuestBook.Current.CurrentQuest?.CountMissing(item) ?? 0;

    public override bool IsEnough(Item item) => WasWanted(item) && (CountWanted(item) == 0 || !Purse.Current.CanSpare(item.PriceWithDiscounts) || !Bag.Current.CanAddItemToInventory(item));

    public override IReadOnlyList<PlayerCharacter> HelpedBy(Item item) =>
        ShopRef.Buyer is not { } buyer ? Usefulness.HelpedBy(item) : Usefulness.AdvisedGainOf(item, buyer) > 0 ? [buyer] : [];

    public override void PressedButton(Item item, ItemOrigin origin) => Trade(item, origin, 1);

    public override void PressedBulkButton(Item item, ItemOrigin origin) => Trade(item, origin, Bulk);

    public override string ButtonLabel(Item? item, ItemOrigin origin)
    {
        var key = origin == ItemOrigin.ItemView ? "Shop_BuyButton_Buy" : "Shop_BuyButton_Sell";
        if (item is null || !IsButtonActive(origin, item))
            return Texts.Current.Get(key, parameters: "").Replace("[icon_gold]", "", StringComparison.Ordinal).Trim();
        var price = Helper.NumberToHuman(origin == ItemOrigin.ItemView ? item.PriceWithDiscounts : item.SellPrice);
        return ShopRef.Buyer is null && origin == ItemOrigin.ItemView && ShopRef.WearerOf(item) is { } wearer
            ? Texts.Current.Get("Shop_BuyFor", parameters: [wearer.CharacterName(1), price])
            : Texts.Current.Get(key, parameters: price);
    }

    public override bool IsButtonActive(ItemOrigin origin, Item? item) => origin == ItemOrigin.ItemView || item is { CanBeSold: true };

    public override string Refusal(ItemOrigin origin, Item item) => IsButtonActive(origin, item) ? "" : Texts.Current.Get("Shop_Sell_Never");

    public override bool IsAffordable(ItemOrigin origin, Item item) => origin == ItemOrigin.Stash || Purse.Current.CanAfford(item.PriceWithDiscounts);

    public override bool CanBulk(Item item, ItemOrigin origin) => origin == ItemOrigin.ItemView
        ? item.ItemType == ItemType.Usable && new Purchase(item, Bulk).IsPayable
        : item.CanBeSold && HasTen(Bag.Current.ItemInventory, item);

    /// <summary>What stands over the goods: how dear the travelling merchant is, or else whose best come first, if anything is better than what they have.</summary>
    public static string Heading(IReadOnlyCollection<Item> goods, PlayerCharacter? buyer = null) => Merchant.Current switch
    {
        { HasMobileShop: true } merchant => Texts.Current.Get("Shop_FarAway", parameters: merchant.MerchantPriceMultiplier),
        // What was bought a moment ago still stands first.
        _ when goods.FirstOrDefault() is { IsEquippable: true } && goods.All(item => buyer is null ? Usefulness.HelpedBy(item).Count == 0 : Usefulness.AdvisedGainOf(item, buyer) <= 0) =>
            buyer is null ? Texts.Current.Get("Shop_NothingBetter") : Texts.Current.Get("Shop_NothingBetterFor", parameters: buyer.CharacterName(1)),
        _ when buyer is not null => Texts.Current.Get("Shop_BestFor", parameters: buyer.CharacterName(1)),
        _ => Texts.Current.Get("Shop_BestFirst"),
    };

    /// <summary>Buys it for the bag, whoever it was shown for.</summary>
    public void BuyForBag(Item item)
    {
        if (!_purchaseInProgress)
            PurchaseItem(item, 1, wearer: null);
    }

    private float GainOf(Item item)
    {
        if (!item.IsEquippable)
            return 0;
        var key = (ShopRef.Buyer, item);
        if (!_gains.TryGetValue(key, out var gain))
        {
            gain = ShopRef.Buyer is { } buyer ? Usefulness.AdvisedGainOf(item, buyer) : Party.Current.Players.Values.Sum(member => Usefulness.AdvisedGainOf(item, member));
            _gains.Add(key, gain);
        }

        return gain;
    }

    private void Trade(Item item, ItemOrigin origin, int count)
    {
        if (_purchaseInProgress)
            return;
        if (origin == ItemOrigin.ItemView)
            PurchaseItem(item, count, count == 1 ? ShopRef.WearerOf(item) : null);
        else
            SellItem(item, count);
    }

    private void PurchaseItem(Item item, int count, PlayerCharacter? wearer)
    {
        var texts = Texts.Current;
        var slot = wearer is null ? -1 : Usefulness.SlotFor(item, wearer);
        wearer?.Equipment.WouldPushOut(item, ref slot);
        var isPutOn = slot >= 0; // at once: full bags don't matter, since what comes off may go to the stash
        var purchase = new Purchase(item, count) { IsForBag = !isPutOn };
        if (!purchase.HasRoom)
        {
            TellBagIsFull();
            return;
        }

        if (!purchase.IsPayable)
        {
            Helper.ShowGetMoreGoldQuestion(texts.Get("Shop_OutOfGold"));
            return;
        }

        var question = wearer is not null
            ? texts.Get("Shop_BuyItemFor", parameters: [Thing(item, count), wearer.CharacterName(1), Money(purchase.Cost)])
            : texts.Get("Enchanter_BuyItem").Replace("[item]", Thing(item, count), StringComparison.Ordinal).Replace("[X]", Money(purchase.Cost), StringComparison.Ordinal);
        if (wearer is not null && ShopAdvice.Held(item) is { Length: > 0 } held)
            question += $"\n{held}";
        var unhelped = wearer is not null && Usefulness.AdvisedGainOf(item, wearer) <= 0 ? wearer : null;
        if (unhelped is not null)
            question += $"\n[8D2A3B]{texts.Get("Shop_NotBetterFor", parameters: unhelped.CharacterName(1))}[-]";
        Ask("Enchanter_BuyItem_Title", question + PurseForecast.WarningOf(purchase.Cost), yes =>
        {
            if (yes && purchase.Pay())
            {
                ShopRef.SomethingWasBought = true;
                if (wearer?.IsAlive() == true)
                {
                    wearer.Equipment.EquipItem(item, slot, load: false, fromInventory: !isPutOn);
                    NewItems.Current?.See(item);
                }

                ShopRef.UpdateScreen();
                ShopRef.ShowGain(item, wearer);
            }

            ShopRef.SelectItem(IsEnough(item) && QuestBook.Current.CurrentQuest?.MissingForSale is { } next ? next : item);
        }, startsWithNo: unhelped is not null || Purse.Current.IsNearlyAll(purchase.Cost));
    }

    private void SellItem(Item item, int count)
    {
        var sale = new Sale(ShopRef.HoldingOf(item), count);
        if (!sale.IsPossible)
            return;
        Ask("Shop_Sell_Title", Texts.Current.Get("Shop_Sell_Message", parameters: [Thing(item, sale.Count), Money(sale.Price)]), yes =>
        {
            if (yes && sale.Close())
                ShowBagAnew(); // and the goods: the party can pay for more now
        }, isCareful: item.IsPrecious);
    }

    private void Ask(string titleKey, string message, Action<bool> answered, bool isCareful = false, bool startsWithNo = false)
    {
        _purchaseInProgress = true;
        PopupQuestion.Show(new()
        {
            Title = Texts.Current.Get(titleKey),
            Message = message,
            IsCareful = isCareful,
            StartsWithNo = startsWithNo,
            Answered = yes =>
            {
                _purchaseInProgress = false;
                answered(yes);
            },
        });
    }

    private static string Thing(Item item, int count) => $"[3D6F5C]{item.CountedName(count)}[-]";

    private static string Money(int amount) => $"[icon_gold] {Helper.NumberToHuman(amount)}";
}
