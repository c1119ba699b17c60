/*
 * Pays gold and diamonds in and out of the shared save. Each gain or spend that goes through runs
 * in one order: sound, floating text, new balance, save to disk, then the event. Listeners
 * therefore find the new balance already in place. Without a shared save gains do nothing, and
 * spending anything but zero fails. The cost of raising the dead is worked out here too, so it can
 * be checked against the gold held.
 */
using System.Numerics;

namespace FiveChairs.Game;

/// <summary>Gold and diamonds belong to the player, not to a campaign.</summary>
public sealed partial class GameManager
{
    /// <summary>
    /// Gold per step of 2 * level - 5, which is floored at 0: level 2 costs nothing, level 3 costs
    /// 50, level 10 costs 750, or 600 with a discount of 0.2.
    /// </summary>
    private const int ResurrectionStep = 50;

    private static readonly Colour GoldIn = new(1, 0.9f, 0.4f);
    private static readonly Colour GoldOut = new(0.8f, 0.7f, 0.2f);
    private static readonly Colour Diamond = new(0.576f, 0.882f, 0.98f);

    private static SaveData.General? SharedSave => SaveManager.Shared;

    /// <summary>
    /// A missing save counts as a balance of 0, so a cost of 0 can be afforded even then.
    /// </summary>
    public bool CanAfford(int cost) => (SharedSave?.Gold ?? 0) >= cost;

    public bool CanAffordHardCurrency(int cost) => (SharedSave?.HardCurrency ?? 0) >= cost;

    public void GainGold(int amount)
    {
        if (SharedSave is not { } saved)
            return;
        MediaLibrary.PlayGainGoldSound();
        if (amount != 0)
            ShowChange(StatusBar.Instance?.GoldLabel, $"+[icon_gold]{amount}", comesIn: true, GoldIn);
        // An amount of 0 skips the floating text above but is still saved and told to listeners.
        saved.Gold = Sum(saved.Gold, amount);
        SaveCurrencies(withCampaign: true);
        // Listeners get the amount asked for, even if the balance was capped.
        SessionEvents.Current.GoldChanged.Tell(listener => listener(amount));
    }

    /// <returns>False, and nothing is spent, when there isn't enough.</returns>
    public bool SpendGold(int amount)
    {
        // Free things succeed before the save is looked at, with no sound, write or event.
        if (amount == 0)
            return true;
        if (SharedSave is not { } saved || !CanAfford(amount))
            return false;
        MediaLibrary.PlaySpendGoldSound();
        ShowChange(StatusBar.Instance?.GoldLabel, $"-[icon_gold]{amount}", comesIn: false, GoldOut);
        // CanAfford has shown that the balance covers the amount, so a price above zero can't push
        // it below zero.
        saved.Gold -= amount;
        SaveCurrencies(withCampaign: true);
        SessionEvents.Current.GoldChanged.Tell(listener => listener(-amount));
        StatsCenter.SpentGold(amount);
        return true;
    }

    public void GainHardCurrency(int amount)
    {
        if (SharedSave is not { } saved)
            return;
        MediaLibrary.PlayGainGoldSound();
        if (amount != 0)
            ShowChange(StatusBar.Instance?.HardCurrencyLabel, $"+{amount}", comesIn: true, Diamond);
        saved.HardCurrency = Sum(saved.HardCurrency, amount);
        SaveCurrencies(withCampaign: false);
        SessionEvents.Current.HardCurrencyChanged.Tell(listener => listener(amount));
    }

    /// <returns>False, and nothing is spent, when there aren't enough.</returns>
    public bool SpendHardCurrency(int amount)
    {
        if (amount == 0)
            return true;
        if (SharedSave is not { } saved || !CanAffordHardCurrency(amount))
            return false;
        MediaLibrary.PlaySpendGoldSound();
        ShowChange(StatusBar.Instance?.HardCurrencyLabel, $"-{amount}", comesIn: false, Diamond);
        saved.HardCurrency -= amount;
        SaveCurrencies(withCampaign: false);
        SessionEvents.Current.HardCurrencyChanged.Tell(listener => listener(-amount));
        return true;
    }

    /// <summary>Beginners are raised for nothing.</summary>
    public static int ResurrectCost(int level, float passiveDiscount) =>
        (int)MathF.Round(Math.Max(0, 1 - passiveDiscount) * (Math.Max(0, (2 * level) - 5) * ResurrectionStep));

    /// <summary>Whether anybody who is dead at the table can be raised.</summary>
    public bool HaveEnoughGoldToResurrect() =>
        Players.Values.Any(member => member.IsDead && CanAfford(ResurrectCost(member.Level, member.PassiveLessResurrectCost)));

    // What comes in rises towards its counter, what goes out falls from it.
    private static void ShowChange(Label? counter, string text, bool comesIn, Colour colour)
    {
        // A hidden counter costs the player the floating text, not the money.
        if (counter is not { IsActiveInScene: true } || StatusBar.Instance?.Object is not { } bar)
            return;
        var place = bar.FromScene(counter.Object.ScenePosition) + (Units.World * new Vector2(-0.05f, comesIn ? -0.3f : 0));
        Helper.LabelEffect(text, place, parent: bar, velocity: new(0, comesIn ? 0.5f : -0.5f), colour: colour, lifeTime: 1);
    }

    /// <summary>
    /// Added as long, since an int would wrap round: 2147483600 + 100 stops at 2147483647.
    /// </summary>
    private static int Sum(int held, int amount) => (int)Math.Clamp((long)held + amount, 0, int.MaxValue);

    private void SaveCurrencies(bool withCampaign)
    {
        SaveManager.Instance.SaveSharedToDisk();
        if (withCampaign && CurrentCampaign is not null)
            SaveManager.Instance.SaveCampaignToDisk();
    }
}
