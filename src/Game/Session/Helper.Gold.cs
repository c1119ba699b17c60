namespace FiveChairs.Game;

public static partial class Helper
{
    /// <summary>The share of found gold that the party keeps after tax.</summary>
    public static float GoldPct => GameConfiguration.Current.Loot.GoldShare;

    /// <summary>What the party's own luck and its room add to a find.</summary>
    public static void CalculateCharacterGoldBonuses(float goldGained, out int bonus)
    {
        var rate = 0f;
        foreach (var member in Party.Current.Players.Values)
            rate += member.PassiveExtraGold;
        if (GoodieManager.Instance is { } furniture)
        {
            rate += furniture.GetPassiveBonus(ItemAttributeType.GroupGoldBonus, forGroup: false);
            rate += furniture.FirstRoundBonus;
        }

        bonus = (int)MathF.Floor(rate * goldGained);
    }
}
