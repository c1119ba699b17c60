namespace FiveChairs.Game;

public static partial class Helper
{
    /// <summary>Names no picture: whatever shows it is blank.</summary>
    public static string EmptySprite => Sprite.Empty;

    /// <summary>With two decimals.</summary>
    public static string NumberToHuman(float number) => number < 1000 ? $"{number:0.00}" : $"{number:0,000.00}";

    public static string Translate(string key) => Texts.Current.Get(key);

    /// <summary>The fallback when the key has no text.</summary>
    public static string Translate(string key, string fallback) =>
        Texts.Current.Get(key) is { Length: > 0 } text && !Texts.IsMissing(text) ? text : fallback;
}
