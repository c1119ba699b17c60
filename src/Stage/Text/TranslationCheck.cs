namespace FiveChairs.Stage;

/// <summary>How far a language is, line by line. Lost marks are errors of the sheets themselves: <see cref="TextSheet.TranslationProblems"/>.</summary>
public sealed class TranslationCheck
{
    private const string WordList = "words"; // the same names stand in their own sheets

    /// <param name="hasLetter">Whether some font has it; null when there are no fonts.</param>
    public TranslationCheck(TextFolder texts, Language language, Func<char, bool>? hasLetter = null)
    {
        Language = language;
        foreach (var name in texts.SheetNames.Where(static name => name != WordList))
        {
            if (texts.Sheet(name) is { } sheet)
                Check(sheet, hasLetter);
        }
    }

    public Language Language { get; }

    public List<ContentProblem> Missing { get; } = [];

    public List<ContentProblem> TooLong { get; } = [];

    public List<ContentProblem> WrongPlurals { get; } = [];

    public List<ContentProblem> StrangeLetters { get; } = [];

    /// <summary>All lines that want work, in one list.</summary>
    public IEnumerable<ContentProblem> All => [.. Missing, .. TooLong, .. WrongPlurals, .. StrangeLetters];

    /// <summary>Once nothing is missing, everything else is an error, too.</summary>
    public IEnumerable<ContentProblem> Errors => Missing.Count > 0 ? [] : All;

    public string Summary =>
        $"{Language.Column}: {Missing.Count} lines missing, {TooLong.Count} too long, {WrongPlurals.Count} with wrong plurals, "
        + $"{StrangeLetters.Count} with letters that no font has";

    private void Check(TextSheet sheet, Func<char, bool>? hasLetter)
    {
        foreach (var key in sheet.Keys)
        {
            var english = sheet.Find(key, Language.English.Column) ?? "";
            var text = sheet.Find(key, Language.Column) ?? "";
            if (text.Length == 0)
            {
                if (TranslationRules.NeedsWords(key, english))
                    Missing.Add(sheet.Problem(key, $"\"{key}\" has no text for {Language.Column}"));
                continue;
            }

            if (TranslationRules.Width(text) is var width && width > TranslationRules.Room(key, english))
                TooLong.Add(sheet.Problem(key, $"\"{key}\" is {width} wide for {Language.Column}, has room for {TranslationRules.Room(key, english)}"));
            if (TranslationRules.PluralProblem(Language, english, text) is { } problem)
                WrongPlurals.Add(sheet.Problem(key, $"\"{key}\" for {Language.Column}: {problem}"));
            if (hasLetter is not null && text.Where(letter => !char.IsControl(letter) && !hasLetter(letter)).ToArray() is { Length: > 0 } strange)
                StrangeLetters.Add(sheet.Problem(key, $"\"{key}\" for {Language.Column}: no font has {string.Join(' ', strange)}"));
        }
    }
}
