namespace FiveChairs.Game;

/// <summary>What it costs in gold, and whether shops have it. <see cref="BasePrice"/> stands in content.</summary>
public partial class Item
{
    private const int LowestSellPrice = 10;

    /// <summary>Dear things lose more of their worth.</summary>
    internal const float SellPower = 0.75f;

    /// <summary>The travelling merchant asks for more.</summary>
    public int Price => Merchant.Current is { HasMobileShop: true } merchant ? BasePrice * merchant.MerchantPriceMultiplier : BasePrice;

    /// <summary>What the party pays.</summary>
    public int PriceWithDiscounts => Math.Max(1, Haggled(Price));

    /// <summary>What the shop pays for it, in tens; whatever the party's talents, buying and selling again earns nothing.</summary>
    public int SellPrice
    {
        get
        {
            var worth = BasePrice + (RawCharmItem?.BasePrice ?? 0);
            if (RawEnchantmentLevel > 0 && ItemType != ItemType.CraftScroll)
            {
                var scroll = GameLibrary.Instance.Items
                    .Find(item => item.ItemType == ItemType.CraftScroll && item.RawEnchantmentLevel == RawEnchantmentLevel);
                worth += scroll?.BasePrice ?? 0;
            }

            var value = (int)MathF.Round(MathF.Pow(worth, SellPower));
            value += (int)MathF.Round(Party.Current.GetIncreasedSellingPrice() * value);
            var paid = Haggled(worth) / 10 * 10;
            return Math.Max(LowestSellPrice, Math.Min(10 * (int)MathF.Round(value / 10f), paid));
        }
    }

    public bool CanBeSold => !CannotBeSold;

    /// <summary>The shop doesn't offer it, or not yet.</summary>
    public bool HideOnStore
    {
        get
        {
            if (IsUnique || IsInstrument || CanOnlyBeCrafted || AlwaysHideOnStore || !IsUnlocked)
                return true;
            return !IgnoreLevelLimitStore && ItemLevel > Party.Current.TopLevel && ItemLevel > Merchant.Current.MaxShopItemLevel;
        }
    }

    public bool AvailableAtMerchant => SoldByMerchant && IsUnlocked;

    private bool IsUnlocked => NewGameLevelUnlock <= GameManager.NewGamePlusRound;

    private static int Haggled(int price) => (int)MathF.Round((1 - Party.Current.ShopDiscount) * price);
}
