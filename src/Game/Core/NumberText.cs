namespace FiveChairs.Game;

/// <summary>Small numbers as text, made once: bars show them anew in each frame.</summary>
public static class NumberText
{
    private static readonly string[] Small = [.. Enumerable.Range(0, 1000).Select(static number => $"{number}")];

    public static string Of(int number) => number >= 0 && number < Small.Length ? Small[number] : Helper.NumberToHuman(number);

    /// <summary>All faces of a die with twenty sides, up to its highest.</summary>
    public static string FacesFrom(int lowest) => lowest < SavedThrow.DieFaces ? $"{lowest}-{SavedThrow.DieFaces}" : $"{lowest}";
}
