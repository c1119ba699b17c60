namespace FiveChairs.Game;

public static partial class Helper
{
    /// <summary>The share of found gold that the party keeps after tax.</summary>
    public static float GoldPct => GameConfiguration.Current.Loot.GoldShare;

    /// <summary>The share that the party's own luck and its room add to whatever it is paid.</summary>
    public static float GoldLuck
    {
        get
        {
            var rate = GoodieManager.Instance?.GetPassiveBonus(ItemAttributeType.GroupGoldBonus, forGroup: false) ?? 0;
            foreach (var member in Party.Current.Players.Values)
                rate += member.PassiveExtraGold;
            return rate;
        }
    }

    /// <summary>What that makes of a find, and a battle won at once.</summary>
    public static void CalculateCharacterGoldBonuses(float goldGained, out int bonus) =>
        bonus = (int)MathF.Floor((GoldLuck + (GoodieManager.Instance?.FirstRoundBonus ?? 0)) * goldGained);
}
