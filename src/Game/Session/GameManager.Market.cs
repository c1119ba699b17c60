namespace FiveChairs.Game;

public sealed partial class GameManager
{
    /// <summary>The travelling merchant is at this place.</summary>
    public bool HasMobileShop { get; set; }

    /// <summary>How many times the usual price he asks.</summary>
    public int saulpriceMultiplier { get; set; } = 3;

    /// <summary>The best item level that shops offer this party.</summary>
    public int MaxShopItemLevel => topLevel + allPlayers.Sum(static member => member.ShopLevelBonus);
}
