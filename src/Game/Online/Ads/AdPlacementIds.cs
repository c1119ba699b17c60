namespace FiveChairs.Game;

/// <summary>Where the game offers to listen to an advertisement.</summary>
public static class AdPlacementIds
{
    public const string GachaChest = "GachaChest";
    public const string Resurrect = "Resurrect";
    public const string Travel = "FreeTravel";

    /// <summary>The daily wheel.</summary>
    public const string Carousel = "DailyRewards";

    public const string Battle = "Battle";
    public const string Quest = "Quest";

    public static readonly IReadOnlyList<string> All = [GachaChest, Resurrect, Travel, Carousel, Battle, Quest];
}

/// <summary>How one begins.</summary>
public enum AdPlacementTypes
{
    /// <summary>When the player asks for it, and he is paid.</summary>
    Rewarded,

    /// <summary>By itself.</summary>
    Interstitial,

    /// <summary>By itself, and the player is paid.</summary>
    RewardedInterstitial,
}

/// <summary>What isn't an item. Those that can't be put into a purse are owed until the player uses them.</summary>
public static class SpecialAdRewards
{
    public const string Gold = "@Gold";
    public const string Diamonds = "Diamonds";
    public const string FreeTravel = "@FreeTravel";
    public const string Resurrect = "@Resurrect";
    public const string BasicChest = "@BasicChest";

    public static readonly IReadOnlyList<string> All = [Gold, Diamonds, FreeTravel, Resurrect, BasicChest];

    public static bool IsOwed(string id) => id is FreeTravel or Resurrect or BasicChest;
}
