/*
 * Gives a shop screen the merchant's rules: which goods there are, what the button says, and what
 * may be bought or sold. A press goes through Trade, which sends goods to PurchaseItem and the
 * party's things to SellItem. Both check first, then ask, and act only on a yes; the work is done
 * by Purchase and Sale, after which the screen is refreshed. While a question is open,
 * _purchaseInProgress turns further presses away.
 */
namespace FiveChairs.Screens;

/// <summary>The merchant: sells what the place has, or what he carries himself, and buys from the party. He always asks first.</summary>
public sealed class ShopSpecialization(IShopScreen shopRef) : ShopCustomization(shopRef)
{
    // A question is open: nothing else is bought or sold before its answer.
    private bool _purchaseInProgress;

    public override bool HasPrices => true;

    public override Dictionary<Item, int> Items => Shop.Goods;

    /// <summary>
    /// Zero when there is no current quest.
    /// </summary>
    public override int CountWanted(Item item) => QuestBook.Current.CurrentQuest?.CountMissing(item) ?? 0;

    public override void PressedButton(Item item, ItemOrigin origin) => Trade(item, origin, 1);

    public override void PressedBulkButton(Item item, ItemOrigin origin) => Trade(item, origin, Bulk);

    public override string ButtonLabel(Item? item, ItemOrigin origin)
    {
        var key = origin == ItemOrigin.ItemView ? "Shop_BuyButton_Buy" : "Shop_BuyButton_Sell";
        // The price is filled in as an empty text and the gold icon is cut out, so only the bare
        // word remains. This covers both no item and a thing that can't be sold.
        if (item is null || !IsButtonActive(origin, item))
            return Texts.Current.Get(key, parameters: "").Replace("[icon_gold]", "", StringComparison.Ordinal).Trim();
        return Texts.Current.Get(key, parameters: Helper.NumberToHuman(origin == ItemOrigin.ItemView ? item.PriceWithDiscounts : item.SellPrice));
    }

    /// <summary>
    /// Goods stay active even when they are too dear; IsAffordable reports that separately, and a
    /// press then leads to the question about more gold.
    /// </summary>
    public override bool IsButtonActive(ItemOrigin origin, Item? item) => origin == ItemOrigin.ItemView || item is { CanBeSold: true };

    public override string Refusal(ItemOrigin origin, Item item) => IsButtonActive(origin, item) ? "" : Texts.Current.Get("Shop_Sell_Never");

    public override bool IsAffordable(ItemOrigin origin, Item item) => origin == ItemOrigin.Stash || Purse.Current.CanAfford(item.PriceWithDiscounts);

    /// <summary>
    /// Ten at once is only for usable things on either side. For a sale the ten must lie in the
    /// bag, as HasTen counts nothing that is worn.
    /// </summary>
    public override bool CanBulk(Item item, ItemOrigin origin) => origin == ItemOrigin.ItemView
        ? item.ItemType == ItemType.Usable && Purse.Current.CanAfford(item.Price * Bulk)
        : item.CanBeSold && HasTen(Bag.Current.ItemInventory, item);

    /// <summary>Over the goods: how dear the travelling merchant is; of any other there is nothing to say.</summary>
    public static string Warning =>
        Merchant.Current is { HasMobileShop: true, MerchantPriceMultiplier: var times } ? Texts.Current.Get("Shop_FarAway", parameters: times) : "";

    private void Trade(Item item, ItemOrigin origin, int count)
    {
        if (_purchaseInProgress)
            return;
        if (origin == ItemOrigin.ItemView)
            PurchaseItem(item, count);
        else
            SellItem(item, count);
    }

    private void PurchaseItem(Item item, int count)
    {
        var purchase = new Purchase(item, count);
        // Room is checked before gold, so with a full bag and an empty purse only the full bag is
        // told.
        if (!purchase.HasRoom)
        {
            TellBagIsFull();
            return;
        }

        if (!purchase.IsPayable)
        {
            Helper.ShowGetMoreGoldQuestion(Texts.Current.Get("Shop_OutOfGold"));
            return;
        }

        var question = Texts.Current.Get("Enchanter_BuyItem")
            .Replace("[item]", Thing(item, count), StringComparison.Ordinal)
            .Replace("[X]", Money(purchase.Cost), StringComparison.Ordinal);
        Ask("Enchanter_BuyItem_Title", question, yes =>
        {
            // Pay runs only after a yes, and its result decides: if it returns false, nothing is
            // marked as bought and no gain is shown.
            if (yes && purchase.Pay())
            {
                ShopRef.SomethingWasBought = true;
                // Has to precede ShowGain, which looks for the new item in a bag slot.
                ShopRef.UpdateScreen();
                ShopRef.ShowGain(item);
            }

            ShopRef.SelectItem(item);
        });
    }

    private void SellItem(Item item, int count)
    {
        // HoldingOf reads the current selection, so the sale is tied to the worn or carried thing
        // at the moment of the press, not at the answer.
        var sale = new Sale(ShopRef.HoldingOf(item), count);
        if (!sale.IsPossible)
            return;
        // Number and sum are taken from the sale rather than from count, so the question names
        // what the sale will use.
        Ask("Shop_Sell_Title", Texts.Current.Get("Shop_Sell_Message", parameters: [Thing(item, sale.Count), Money(sale.Price)]), yes =>
        {
            // Close reports whether the sale went through; otherwise the party's side isn't
            // redrawn.
            if (yes && sale.Close())
                ShowPartyAnew();
        }, isCareful: item.IsPrecious || item.IsEquippable);
    }

    private void Ask(string titleKey, string message, Action<bool> answered, bool isCareful = false)
    {
        // Set before the popup is shown, so there is no moment in which a second press could open
        // another question.
        _purchaseInProgress = true;
        PopupQuestion.Show(new()
        {
            Title = Texts.Current.Get(titleKey),
            Message = message,
            IsCareful = isCareful,
            Answered = yes =>
            {
                // Released before answered runs; if that threw, trading would still be possible
                // afterwards.
                _purchaseInProgress = false;
                answered(yes);
            },
        });
    }

    private static string Thing(Item item, int count) => $"[3D6F5C]{item.CountedName(count)}[-]";

    private static string Money(int amount) => $"[icon_gold] {Helper.NumberToHuman(amount)}";
}
