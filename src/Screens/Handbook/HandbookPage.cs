namespace FiveChairs.Screens;

/// <summary>A page of the players' handbook. All its words stand in the sheet "Handbook", with its picture and the screens at which it opens.</summary>
public sealed record HandbookPage(int Chapter, int Section)
{
    public const string Sheet = "Handbook";
    public const string TextEnding = "_Text";

    public string Title => Texts.Current.Get(Key, Sheet);

    public IReadOnlyList<string> Paragraphs => Markup.BreakLines(Texts.Current.Get(Key + TextEnding, Sheet)).Split('\n');

    public string Picture => Texts.Current.Column(Key, Sheet, "picture");

    /// <summary>Names of <see cref="PanelStates"/>.</summary>
    public IReadOnlyList<string> Screens => Texts.Current.Column(Key, Sheet, "screens").Split(' ', StringSplitOptions.RemoveEmptyEntries);

    private string Key => $"Page_{Chapter}_{Section}";

    public static string ChapterTitle(int chapter) => Texts.Current.Get($"Chapter_{chapter}", Sheet);

    public static string ChapterPicture(int chapter) => Texts.Current.Column($"Chapter_{chapter}", Sheet, "picture");

    /// <summary>All pages, as they are bound.</summary>
    public static List<HandbookPage> ReadAll()
    {
        List<HandbookPage> pages = [];
        for (var chapter = 0; Texts.Current.Has($"Chapter_{chapter}", Sheet); chapter++)
        {
            for (var page = new HandbookPage(chapter, 0); Texts.Current.Has(page.Key, Sheet); page = page with { Section = page.Section + 1 })
                pages.Add(page);
        }

        return pages;
    }
}
