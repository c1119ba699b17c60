/*
 * Builds a chest's odds as coloured lines of text markup. Of puts the buff first, when the chest
 * can hold one, then a heading, and after these the five rarities in the fixed order of Listed.
 */
namespace FiveChairs.Screens;

/// <summary>Tells the player what a chest may hold, and how likely.</summary>
public static class ChancesText
{
    // Those that the player is told of, with their colours.
    private static readonly (string Category, ItemColours Colours)[] Listed =
    [
        ("Common", ColorStorage.Common),
        ("Uncommon", ColorStorage.Crafted),
        ("Rare", ColorStorage.Premium),
        ("Epic", ColorStorage.Rare),
        ("Legendary", ColorStorage.Legendary),
    ];

    public static string Of(IReadOnlyDictionary<string, float> chances)
    {
        List<string> lines = [];
        if (chances.ContainsKey(GachaChest.Buff))
            lines.AddRange([Line(GachaChest.Buff, "8B5D50"), "", Texts.Current.Get("Gacha_Chest_Rarity_Items")]);
        lines.AddRange(Listed.Select(entry => Line(entry.Category, Hex(entry.Colours.Background))));
        return string.Join('\n', lines);

        string Line(string category, string colour)
        {
            var name = Texts.Current.Get($"Gacha_Chest_Rarity_{category}");
            // Chances are shares from 0 to 1, shown as per cent: 0.05 becomes 5, and a category
            // missing from the dictionary reads 0.
            var chance = Texts.Current.Language.Percent(Helper.NumberToHuman(100 * chances.GetValueOrDefault(category)));
            return $"[{colour}]{Helper.Labelled(name, chance)}[-]";
        }
    }

    private static string Hex(Colour colour) => $"{Byte(colour.R):X2}{Byte(colour.G):X2}{Byte(colour.B):X2}";

    /// <summary>
    /// A share of 0.2 gives 51, which Hex writes as 33.
    /// </summary>
    private static int Byte(float share) => (int)MathF.Round(share * 255);
}
