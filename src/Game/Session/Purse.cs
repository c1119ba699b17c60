namespace FiveChairs.Game;

/// <summary>Gold and diamonds belong to the player, not to a campaign.</summary>
public sealed class Purse
{
    private const int ResurrectionStep = 50;

    public static Purse Current => Scene.Current.Find<Purse>() ?? Scene.Current.Provide(new Purse());

    public bool CanAfford(int cost) => (SaveManager.Shared?.Gold ?? 0) >= cost;

    public bool CanAffordHardCurrency(int cost) => (SaveManager.Shared?.HardCurrency ?? 0) >= cost;

    public void GainGold(int amount)
    {
        if (SaveManager.Shared is not { } saved)
            return;
        MediaLibrary.PlayGainGoldSound();
        saved.Gold = AddWithoutOverflow(saved.Gold, amount);
        SessionEvents.Current.GoldChanged.Tell(listener => listener(amount));
    }

    /// <returns>False, and nothing is spent, when there isn't enough.</returns>
    public bool SpendGold(int amount)
    {
        if (amount == 0)
            return true;
        if (SaveManager.Shared is not { } saved || !CanAfford(amount))
            return false;
        MediaLibrary.PlaySpendGoldSound();
        saved.Gold -= amount;
        SessionEvents.Current.GoldChanged.Tell(listener => listener(-amount));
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
        SessionEvents.Current.HardCurrencyChanged.Tell(listener => listener(amount));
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
        SessionEvents.Current.HardCurrencyChanged.Tell(listener => listener(-amount));
        return true;
    }

    /// <summary>Beginners are raised for nothing.</summary>
    public static int ResurrectCost(int level, float passiveDiscount) =>
        (int)MathF.Round(Math.Max(0, 1 - passiveDiscount) * (Math.Max(0, (2 * level) - 5) * ResurrectionStep));

    /// <summary>
    /// Whether the dead at the table can be raised, at least one of them. A beginner who comes back for nothing counts only among
    /// beginners: alone he could never earn what the others cost.
    /// </summary>
    public bool HaveEnoughGoldToResurrect()
    {
        var costs = Party.Current.Players.Values.Where(static member => member.IsDead).Select(static member => ResurrectCost(member.Level, member.PassiveLessResurrectCost)).ToList();
        return costs.Exists(static cost => cost > 0) ? costs.Exists(cost => cost > 0 && CanAfford(cost)) : costs.Count > 0;
    }

    /// <summary>Whether all the dead at the table can be raised.</summary>
    public bool HaveEnoughGoldToResurrectAll() =>
        CanAfford(Party.Current.Players.Values.Where(static member => member.IsDead).Sum(static member => ResurrectCost(member.Level, member.PassiveLessResurrectCost)));

    private static int AddWithoutOverflow(int held, int amount) => (int)Math.Clamp((long)held + amount, 0, int.MaxValue);
}
