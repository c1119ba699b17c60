namespace FiveChairs.Game;

// What one can hope for, in numbers.
public sealed partial class GachaChest
{
    public const string Buff = "Buff";

    /// <summary>How likely a single chest of the purchase holds each category, 0 to 1.</summary>
    public static Dictionary<string, float> CountRewardChancesByType(PurchaseOperation operation)
    {
        var weights = operation.GetWeightedRewards().GroupBy(CategoryOf)
            .ToDictionary(static group => group.Key, static group => group.Sum(static reward => reward.Weight));
        var sum = weights.Values.Sum();
        var (count, special) = (operation.Count, operation.SpecialRewardTag);
        // How likely luck alone brings nothing special, so that the certain one is drawn.
        var drawn = operation.ForcedSpecialCount < 1 ? 0 : MathF.Pow(1 - (weights.GetValueOrDefault(special) / sum), count - operation.ForcedSpecialCount);
        return weights.ToDictionary(static entry => entry.Key, entry => (((count - drawn) * entry.Value / sum) + (entry.Key == special ? drawn : 0)) / count);
    }

    private static string CategoryOf(WeightedRandomItem reward) => reward.Thing switch
    {
        TimedGlobalBuff => Buff,
        Item item => $"{item.Rarity}",
        _ => $"{ItemRarity.Common}",
    };
}
