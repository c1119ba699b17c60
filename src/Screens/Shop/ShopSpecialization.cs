namespace FiveChairs.Screens;

/// <summary>The merchant: sells what the place has, or what he carries himself, and buys from the party. He always asks first.</summary>
public sealed partial class ShopSpecialization(IShopScreen shopRef) : ShopCustomization(shopRef)
{
    // A question is open: nothing else is bought or sold before its answer.
    private bool _purchaseInProgress;

    public override bool HasPrices => true;

    public override Dictionary<Item, int> Items => Goods;

    /// <summary>What can be bought here now.</summary>
    internal static Dictionary<Item, int> Goods
    {
        get
        {
            if (Session.CurrentCampaign is null)
                return [];
            if (Merchant.Current.HasMobileShop)
                return MerchantItems();
            var seller = Journey.Current.CurrentPlace?.Elements.SellerType ?? SoldAtShop.All;
            return GameLibrary.Instance.Items
                .Where(item => !item.HideOnStore && (item.SoldAt == SoldAtShop.All || item.SoldAt == seller))
                .ToDictionary(static item => item, static _ => 1);
        }
    }

    /// <summary>The cheapest first: a young party shouldn't meet a wall of prices it can't pay. Food and drink stand before what is for the workshop.</summary>
    public override IEnumerable<Item> InOrder(IEnumerable<Item> items) => items
        .OrderBy(static item => item.ItemType is ItemType.CraftScroll or ItemType.CraftGem or ItemType.Ingredient)
        .ThenBy(static item => item.PriceWithDiscounts);

    public override void PressedButton(Item item, ItemOrigin origin) => Trade(item, origin, 1);

    public override void PressedBulkButton(Item item, ItemOrigin origin) => Trade(item, origin, Bulk);

    public override string ButtonLabel(Item? item, ItemOrigin origin)
    {
        var key = origin == ItemOrigin.ItemView ? "Shop_BuyButton_Buy" : "Shop_BuyButton_Sell";
        if (item is null || !IsButtonActive(origin, item))
            return Texts.Current.Get(key, parameters: "").Replace("[icon_gold]", "", StringComparison.Ordinal).Trim();
        return Texts.Current.Get(key, parameters: Helper.NumberToHuman(origin == ItemOrigin.ItemView ? item.PriceWithDiscounts : item.SellPrice));
    }

    public override bool IsButtonActive(ItemOrigin origin, Item? item) => origin == ItemOrigin.ItemView || item is { CanBeSold: true };

    public override string Refusal(ItemOrigin origin, Item item) => IsButtonActive(origin, item) ? "" : Texts.Current.Get("Shop_Sell_Never");

    public override bool IsAffordable(ItemOrigin origin, Item item) => origin == ItemOrigin.Stash || Purse.Current.CanAfford(item.PriceWithDiscounts);

    public override bool CanBulk(Item item, ItemOrigin origin) => origin == ItemOrigin.ItemView
        ? item.ItemType == ItemType.Usable && Purse.Current.CanAfford(item.Price * Bulk)
        : item.CanBeSold && HasTen(Bag.Current.ItemInventory, item);

    private static Dictionary<Item, int> MerchantItems()
    {
        var interval = TimeSpan.FromMinutes(IRemoteConfiguration.Current.ItemShop.ResetIntervalMin);
        var now = Clock.Current.UtcNow;
        if (Merchant.Current.LastMerchantInventoryResetTime > now)
            Merchant.Current.LastMerchantInventoryResetTime = now; // the clock was ahead
        if (Merchant.Current.MerchantItems.Count == 0 || Merchant.Current.LastMerchantInventoryResetTime + interval < now)
        {
            Merchant.Current.GenerateMerchantItemList();
            Merchant.Current.LastMerchantInventoryResetTime = now;
        }

        return Merchant.Current.MerchantItems;
    }

    private void Trade(Item item, ItemOrigin origin, int count)
    {
        if (_purchaseInProgress)
            return;
        if (origin == ItemOrigin.ItemView)
            PurchaseItem(item, count);
        else
            SellItem(item, Math.Min(count, ShopRef.Held(item)));
    }
}
