using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>What a purchase would leave in the purse, or what is missing for it.</summary>
public sealed class PurseForecast : Component
{
    private readonly Line _words;

    public PurseForecast(Vector2 size, float letters)
    {
        Name = "Purse";
        _words = Add(new Line { FontSize = letters, Size = size });
    }

    /// <summary>A line for the question about something that takes nearly all the gold: there "no" has the focus.</summary>
    public static string WarningOf(int cost) => !Purse.Current.IsNearlyAll(cost) ? ""
        : $"\n[8D2A3B]{Texts.Current.Get("Shop_Left", parameters: Helper.NumberToHuman((SaveManager.Shared?.Gold ?? 0) - cost))}[-]";

    /// <param name="item">None when nothing is for sale.</param>
    public void Show(Item? item)
    {
        var left = (SaveManager.Shared?.Gold ?? 0) - (item?.PriceWithDiscounts ?? 0);
        _words.Text = item is null ? "" : Texts.Current.Get(left >= 0 ? "Shop_Left" : "Shop_Missing", parameters: Helper.NumberToHuman(Math.Abs(left)));
        _words.Colour = left >= 0 ? Skin.SoftInk : Skin.Bad;
    }
}
