using System.Globalization;

namespace FiveChairs.Game;

public static partial class Helper
{
    private static NumberFormatInfo Numbers => Texts.Current.Language.Numbers;

    /// <summary>"Gold: 12", with the colon as the language sets it.</summary>
    public static string Labelled(string label, string value) => Texts.Current.Get("Label_Value", Texts.DefaultSheet, label, value);

    public static string Listed(IEnumerable<string?> things) => string.Join(Texts.Current.Language.Comma, things);

    /// <summary>With separators from a thousand on.</summary>
    public static string NumberToHuman(int number) => number.ToString("#,0", Numbers);

    /// <summary>With two decimals.</summary>
    public static string NumberToHuman(float number) => number.ToString("#,0.00", Numbers);

    /// <summary>A sum, short from a million on: "1.25M".</summary>
    public static string GoldToHuman(int gold) => gold < 1_000_000 ? NumberToHuman(gold) : (gold / 10_000 / 100f).ToString("0.00", Numbers) + "M";

    /// <summary>For a button: red when the party can't pay it.</summary>
    public static string PriceOnButton(int gold) => PriceOnButton(gold, Purse.Current.CanAfford(gold));

    /// <summary>The same for diamonds.</summary>
    public static string DiamondsOnButton(int diamonds) => PriceOnButton(diamonds, Purse.Current.CanAffordHardCurrency(diamonds));

    private static string PriceOnButton(int price, bool isAffordable) => isAffordable ? NumberToHuman(price) : $"[EE7A5C]{NumberToHuman(price)}[-]";
}
