namespace FiveChairs.Game;

/// <summary>The shop where the party is. What things cost stands beside this in <c>Item.Prices.cs</c>.</summary>
public static class Shop
{
    /// <summary>What can be bought here now, one of each: the place's own goods, or what the travelling merchant carries.</summary>
    public static Dictionary<Item, int> Goods
    {
        get
        {
            if (GameManager.Current?.CurrentCampaign is null)
                return [];
            if (Merchant.Current.HasMobileShop)
                return Merchant.Current.Unpack();
            var seller = Journey.Current.CurrentPlace?.Elements.SellerType ?? SoldAtShop.All;
            return GameLibrary.Instance.Items
                .Where(item => !item.HideOnStore && (item.SoldAt == SoldAtShop.All || item.SoldAt == seller))
                .ToDictionary(static item => item, static _ => 1);
        }
    }
}
