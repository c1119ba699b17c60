namespace FiveChairs.Game;

// What one can hope for, in numbers.
public sealed partial class GachaChest
{
    private const string Buff = "Buff";

    // Those that the player is told of, with their colours.
    private static readonly (string Category, ItemColours Colours)[] Listed =
    [
        ("Common", ColorStorage.Common), ("Uncommon", ColorStorage.Crafted), ("Rare", ColorStorage.Premium), ("Epic", ColorStorage.Rare), ("Legendary", ColorStorage.Legendary),
    ];

    /// <summary>How likely a single chest of the purchase holds each category, 0 to 1.</summary>
    public static Dictionary<string, float> CountRewardChancesByType(PurchaseOperation operation)
    {
        var weights = operation.GetWeightedRewards().GroupBy(CategoryOf).ToDictionary(static group => group.Key, static group => group.Sum(static reward => reward.Weight));
        var sum = weights.Values.Sum();
        var (count, special) = (operation.Count, operation.SpecialRewardTag);
        // How likely luck alone brings nothing special, so that the certain one is drawn.
        var drawn = operation.ForcedSpecialCount < 1 ? 0 : MathF.Pow(1 - (weights.GetValueOrDefault(special) / sum), count - operation.ForcedSpecialCount);
        return weights.ToDictionary(static entry => entry.Key, entry => (((count - drawn) * entry.Value / sum) + (entry.Key == special ? drawn : 0)) / count);
    }

    public static string FormatChancesMessage(IReadOnlyDictionary<string, float> chances)
    {
        List<string> lines = [];
        if (chances.ContainsKey(Buff))
            lines.AddRange([Line(Buff, "8B5D50"), "", Texts.Current.Get("Gacha_Chest_Rarity_Items")]);
        lines.AddRange(Listed.Select(entry => Line(entry.Category, Hex(entry.Colours.Background))));
        return string.Join('\n', lines);

        string Line(string category, string colour) =>
            $"[{colour}]{Helper.Labelled(Texts.Current.Get($"Gacha_Chest_Rarity_{category}"), Helper.NumberToHuman(100 * chances.GetValueOrDefault(category)))} %[-]";
    }

    private static string Hex(Colour colour) => $"{Byte(colour.R):X2}{Byte(colour.G):X2}{Byte(colour.B):X2}";

    private static int Byte(float share) => (int)MathF.Round(share * 255);

    private static string CategoryOf(WeightedRandomItem reward) => reward.Thing switch
    {
        TimedGlobalBuff => Buff,
        Item { IsUnique: true } => "Unique",
        Item { IsInstrument: true } => "Instrument",
        Item { IsLegendary: true } => "Legendary",
        Item { IsRare: true } => "Epic",
        Item { IsGreen: true } => "Rare",
        Item { IsCrafted: true } => "Uncommon",
        _ => "Common",
    };
}
