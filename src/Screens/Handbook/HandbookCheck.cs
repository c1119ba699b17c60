/*
 * Checks the handbook's sheet and reports each broken rule as a ContentProblem. Problems takes the
 * keys of pages and chapters and sends each to one of two methods: "Page_0_1_Text" to
 * TextProblems, "Page_0_1" to PageProblems. All page checks of a run share one set of screens,
 * which is how a screen claimed twice is found.
 */
namespace FiveChairs.Screens;

/// <summary>The rules that the pages of the players' handbook keep.</summary>
public sealed class HandbookCheck(string folder, TextFolder texts, Func<string, bool> hasSprite)
{
    // What a page holds.
    private const int LongestText = 330;

    public ContentCheck AddTo(ContentCheck check) => check.Rule(Problems);

    public IEnumerable<ContentProblem> Problems()
    {
        if (texts.Sheet(HandbookPage.Sheet) is not { } sheet)
            return [];
        var file = Path.Combine(folder, HandbookPage.Sheet);
        // The result is lazy and fills this set while it is read, so read it once and call
        // Problems again for another pass.
        HashSet<string> screens = [];
        return sheet.Keys.Where(static key => key.StartsWith("Page_", StringComparison.Ordinal) || key.StartsWith("Chapter_", StringComparison.Ordinal))
            .SelectMany(key => key.EndsWith(HandbookPage.TextEnding, StringComparison.Ordinal) ? TextProblems(sheet, key) : PageProblems(sheet, key, screens))
            .Select(problem => new ContentProblem(file, 0, problem));
    }

    private static IEnumerable<string> TextProblems(TextSheet sheet, string key)
    {
        // A missing text counts as empty and is reported with 0 letters; 330 letters pass, 331
        // don't.
        if ((sheet.Find(key, Language.English.Column) ?? "") is { Length: 0 or > LongestText } text)
            yield return $"\"{key}\" has {text.Length} letters, must have 1 to {LongestText}";
    }

    private IEnumerable<string> PageProblems(TextSheet sheet, string key, HashSet<string> screens)
    {
        var picture = sheet.Find(key, "picture") ?? "";
        if (!hasSprite(picture))
            yield return $"\"{key}\" has the picture \"{picture}\", which isn't drawn";
        // Chapters go through this method too, but need no text of their own.
        if (key.StartsWith("Page_", StringComparison.Ordinal) && !sheet.Has(key + HandbookPage.TextEnding))
            yield return $"\"{key}\" has no \"{key}{HandbookPage.TextEnding}\"";
        foreach (var screen in (sheet.Find(key, "screens") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            // Given a string, IsDefined compares names with their case, so "redeemcode" is no
            // match for RedeemCode.
            if (!Enum.IsDefined(typeof(PanelStates), screen))
                yield return $"\"{key}\" opens at \"{screen}\", which is no screen";
            else if (!screens.Add(screen))
                yield return $"\"{key}\" opens at \"{screen}\", and so does a page before it";
        }
    }
}
