namespace FiveChairs.Game;

public static partial class Helper
{
    /// <summary>The share of found gold that the party keeps after tax.</summary>
    public static float GoldPct => GameConfiguration.Current.Loot.GoldShare;

    /// <summary>What luck makes of a find, and a battle won at once.</summary>
    public static void CalculateCharacterGoldBonuses(float goldGained, out int bonus) =>
        bonus = (int)MathF.Floor((Party.Current.GoldLuck + (GoodieManager.Instance?.FirstRoundBonus ?? 0)) * goldGained);
}
