namespace FiveChairs.Game;

/// <summary>
/// An issue of the magazine. All its words stand in the sheet "MagazineContent", with its pictures, the quest after which it
/// comes out, and what one learns by reading it to the end: a recipe, or what an article in the mall would cost diamonds.
/// </summary>
public sealed record MagazineIssue(int Number)
{
    public const string Sheet = "MagazineContent";

    /// <summary>By which the save knows that it was read.</summary>
    public string Id => $"Mag{Number}";

    public string Title => Texts.Current.Get(TitleKey, Sheet);

    public string Subtitle => Texts.Current.Get($"{Id}_Subtitle", Sheet);

    /// <summary>When it comes out.</summary>
    public string When => Texts.Current.Get($"{Id}_When", Sheet);

    /// <summary>What its reader can do now.</summary>
    public string Gift => Texts.Current.Get($"{Id}_Gift", Sheet);

    public string Picture => Column(TitleKey, "picture");

    public bool IsOut => Column(TitleKey, "after") is var quest && (quest.Length == 0 || QuestBook.Current.HasQuestEverBeenCompleted(quest));

    public bool IsRead => MagazineInfo.IsMagazineContentUnlocked(Id);

    /// <summary>What it teaches the workshop, if anything.</summary>
    public CraftRecipe? Recipe => GameLibrary.Instance.Recipes.Find(recipe => recipe.Name == Content);

    /// <summary>What it unlocks for good, if anything.</summary>
    public MagazineInfo.Article? Article => MagazineInfo.All.FirstOrDefault(article => article.Id == Content);

    public string GiftName => Recipe switch
    {
        { ResultingGoodie: { } piece } => piece.TranslatedName,
        { Results: [var thing, ..] } => thing.ItemName(1),
        _ => Article?.Title ?? "",
    };

    public static IEnumerable<MagazineIssue> Unread => All.Where(static issue => issue is { IsOut: true, IsRead: false });

    public static IEnumerable<MagazineIssue> All
    {
        get
        {
            for (var number = 1; ReadFromLocalisation(number) is { } issue; number++)
                yield return issue;
        }
    }

    private string TitleKey => $"{Id}_Title";

    private string Content => Column(TitleKey, "content");

    /// <returns>None when there is no such issue.</returns>
    public static MagazineIssue? ReadFromLocalisation(int number)
    {
        var issue = new MagazineIssue(number);
        return Texts.Current.Has(issue.TitleKey, Sheet) ? issue : null;
    }

    /// <summary>What stands on two facing pages, in order.</summary>
    /// <returns>Nothing past the last ones.</returns>
    public IReadOnlyList<MagazineLine> Pages(int spread)
    {
        List<MagazineLine> lines = [];
        for (var i = 1; Texts.Current.Has($"{Id}_{spread}_{i}", Sheet); i++)
        {
            var key = $"{Id}_{spread}_{i}";
            lines.Add(new(Column(key, "kind"), Texts.Current.Get(key, Sheet, $"[8D2A3B]{Column(key, "content")}[-]"), Column(key, "picture")));
        }

        return lines;
    }

    /// <summary>Whoever has read it to the end keeps what it teaches.</summary>
    /// <returns>The diamonds that come back, because the player had paid for it before.</returns>
    public int Finish()
    {
        if (!MagazineInfo.AddMagazineContentUnlocked(Id))
            return 0;
        var refund = 0;
        if (Article is { } article && !MagazineInfo.AddMagazineContentUnlocked(article.Id))
        {
            refund = article.Price;
            Purse.Current.GainHardCurrency(refund);
        }

        MagazineInfo.GiveTreasures();
        return refund;
    }

    /// <summary>Teaches the campaign in play its recipe, once.</summary>
    public void GiveContent()
    {
        var saves = SaveManager.Instance;
        if (!IsRead || saves.HasMagazineContentBeenProvisioned(Id) || Recipe is not { } recipe)
            return;
        saves.SetMagazineContentProvisioned(Id);
        if (!CraftRecipeStorage.IsBlocked(recipe))
            Journey.Current.AddRecipeUnlocked(recipe.Id);
    }

    private static string Column(string key, string column) => Texts.Current.Column(key, Sheet, column);
}
