namespace FiveChairs.Screens;

/// <summary>A section of the credits: what was done, and who did it.</summary>
public sealed record CreditRollData(string Title, List<string> Names)
{
    /// <summary>None when there are no more.</summary>
    public static CreditRollData? Read(int number)
    {
        var key = $"Credits_CreditRoll_{number}";
        if (!Has(key))
            return null;
        var names = Enumerable.Range(1, int.MaxValue).Select(n => $"{key}_Name_{n}").TakeWhile(Has).Select(Text);
        return new(Text(key + "_Title"), [.. names]);
    }

    private static bool Has(string key) => Texts.Current.Has(key, EndingScreen.Sheet);

    private static string Text(string key) => Texts.Current.Get(key, EndingScreen.Sheet);
}
