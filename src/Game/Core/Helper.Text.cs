namespace FiveChairs.Game;

public static partial class Helper
{
    /// <summary>The fallback when the key has no text.</summary>
    public static string Translate(string key, string fallback) =>
        Texts.Current.Has(key) && Texts.Current.Get(key) is { Length: > 0 } text ? text : fallback;
}
