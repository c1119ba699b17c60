namespace FiveChairs.Game;

/// <summary>Gold and diamonds belong to the player, not to a campaign.</summary>
public sealed class Purse
{
    public static Purse Current => Scene.Current.Find<Purse>() ?? Scene.Current.Provide(new Purse());

    /// <summary>With what came in or, negative, went out.</summary>
    public event Action<int>? GoldChanged;

    /// <summary>The same for diamonds.</summary>
    public event Action<int>? HardCurrencyChanged;

    public bool CanAfford(int cost) => (SaveManager.Shared?.Gold ?? 0) >= cost;

    /// <summary>Hardly any gold would be left, or it isn't enough.</summary>
    public bool IsNearlyAll(int cost) => cost > 0 && SaveManager.Shared is { Gold: var gold } && gold - cost < gold / 10;

    public bool CanAffordHardCurrency(int cost) => (SaveManager.Shared?.HardCurrency ?? 0) >= cost;

    public void GainGold(int amount)
    {
        if (SaveManager.Shared is not { } saved)
            return;
        MediaLibrary.PlayGainGoldSound();
        saved.Gold = AddWithoutOverflow(saved.Gold, amount);
        GoldChanged.Tell(listener => listener(amount));
    }

    /// <param name="isSeen">False when it is still to be seen how it is handed over.</param>
    /// <returns>False, and nothing is spent, when there isn't enough.</returns>
    public bool SpendGold(int amount, bool isSeen = true)
    {
        if (amount == 0)
            return true;
        if (SaveManager.Shared is not { } saved || !CanAfford(amount))
            return false;
        saved.Gold -= amount;
        if (isSeen)
        {
            MediaLibrary.PlaySpendGoldSound();
            GoldChanged.Tell(listener => listener(-amount));
        }

        StatsCenter.SpentGold(amount);
        return true;
    }

    public void GainHardCurrency(int amount)
    {
        if (SaveManager.Shared is not { } saved)
            return;
        MediaLibrary.PlayGainGoldSound();
        saved.HardCurrency = AddWithoutOverflow(saved.HardCurrency, amount);
        DiamondLedger.Current?.Gained(amount);
        HardCurrencyChanged.Tell(listener => listener(amount));
    }

    /// <returns>False, and nothing is spent, when there aren't enough.</returns>
    public bool SpendHardCurrency(int amount)
    {
        if (amount == 0)
            return true;
        if (SaveManager.Shared is not { } saved || !CanAffordHardCurrency(amount))
            return false;
        MediaLibrary.PlaySpendGoldSound();
        saved.HardCurrency -= amount;
        DiamondLedger.Current?.Spent(amount);
        HardCurrencyChanged.Tell(listener => listener(-amount));
        return true;
    }

    private static int AddWithoutOverflow(int held, int amount) => (int)Math.Clamp((long)held + amount, 0, int.MaxValue);
}
