namespace FiveChairs.Game;

public static partial class Helper
{
    /// <summary>With separators from a thousand on.</summary>
    public static string NumberToHuman(int number) => number < 1000 ? $"{number}" : $"{number:0,000}";

    /// <summary>With two decimals.</summary>
    public static string NumberToHuman(float number) => number < 1000 ? $"{number:0.00}" : $"{number:0,000.00}";

    /// <summary>A sum, short from a million on: "1.25M".</summary>
    public static string GoldToHuman(int gold) => gold < 1_000_000 ? NumberToHuman(gold) : $"{gold / 10_000 / 100f:0.00}M";
}
