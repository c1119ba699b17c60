namespace FiveChairs.Screens;

/// <summary>A section of the credits: what was done, and who did it.</summary>
public sealed record CreditRollData(string Title, List<string> Names)
{
    /// <summary>None when there are no more.</summary>
    public static CreditRollData? Read(int number)
    {
        var key = $"Credits_CreditRoll_{number}";
        return Has(key) ? new(Text(key + "_Title"), [.. Enumerable.Range(1, int.MaxValue).TakeWhile(n => Has($"{key}_Name_{n}")).Select(n => Text($"{key}_Name_{n}"))]) : null;
    }

    private static bool Has(string key) => Texts.Current.Has(key, EndingScreen.Sheet);

    private static string Text(string key) => Texts.Current.Get(key, EndingScreen.Sheet);
}
