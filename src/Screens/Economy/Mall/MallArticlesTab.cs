/*
 * Sells articles of the magazine for diamonds, in one of two kinds that the constructor's flag
 * chooses. Goods turns the articles of that kind into rows whose Id is the article's; ButtonFor
 * and Use look the article up again through Find, so they see its present state and not that of
 * the row. Use asks for confirmation, buys, and for a treasure may add a notice about the stash.
 */
namespace FiveChairs.Screens;

/// <summary>Sells friends and classes, or treasures: once, and for good.</summary>
public sealed class MallArticlesTab(bool hasTreasures) : MallStall
{
    // The one who shows the clothes of a class.
    private const string Model = "Player-Goth";

    /// <summary>
    /// The comparison works both ways: with the flag set only articles with a treasure pass,
    /// without it only those that have none.
    /// </summary>
    private IEnumerable<MagazineInfo.Article> Articles => MagazineInfo.All.Where(article => article.Treasure is not null == hasTreasures);

    /// <summary>The friend whom an article brings, or somebody in the clothes of its class.</summary>
    public static SaveData.Character HeadOf(MagazineInfo.Article article) =>
        new() { CharacterName = article.Person?.Name ?? Model, ClassName = article.Class?.Name };

    protected override IEnumerable<MallGood> Goods() =>
        from article in Articles
        select new MallGood(article.Id, article.Title, article.Description, Diamonds(article.Price))
        {
            IsOwned = article.IsUnlocked,
            Picture = article.Treasure?.SpriteName ?? "",
            Head = article.Treasure is not null ? null : HeadOf(article),
            Effect = EffectOf(article) + Elsewhere(article),
        };

    protected override (string Caption, string Look) ButtonFor(MallGood good)
    {
        // What is owned or not found gets an empty caption and look.
        if (good.IsOwned || Find(good) is not { Price: var price })
            return ("", "");
        return (Texts.Current.Get("Mall_BuyButton_Buy", parameters: Helper.DiamondsOnButton(price)), LookOfPrice(price));
    }

    protected override async Task<bool> Use(MallGood good)
    {
        // Read from the article rather than from the good, so a row drawn before the purchase
        // can't buy it twice.
        if (Find(good) is not { IsUnlocked: false } article)
            return false;
        // Kept in a local, so that the sum confirmed is the sum handed to Buy.
        var price = article.Price;
        StatsCenter.MallStoreEvent("buy_button_pressed", article.Id, "", "");
        // Buy runs only after a yes, and a refusal of either ends here before any notice.
        if (!await Confirm(article.Title, price) || !await article.Buy(price))
            return false;
        if (article.Treasure is { } treasure && Bag.Current.NoticeOfStash([treasure]).Length > 0)
            Bag.Current.TellOfStash(1, treasure);
        return true;
    }

    // What a class is good at stands in its points and skills, a friend's talent in the passive skill.
    private static string EffectOf(MagazineInfo.Article article)
    {
        var texts = Texts.Current;
        if (article.Treasure is { } treasure)
        {
            var gifts = Helper.Listed(treasure.MergedAttributes.Select(static attribute => attribute.Description));
            return texts.Language.Sentences(gifts + texts.Language.Stop, texts.Get("Mall_Treasure_EachCampaign"));
        }

        if (article.Class is { } type)
        {
            // The first two skills stand for the class, in the order its list has them.
            var skills = Helper.Listed(type.Skills.Take(2).Select(static skill => skill.SkillName));
            return texts.Get("Mall_Class_Points", Texts.DefaultSheet, type.Body, type.Senses, type.Mind, skills);
        }

        return article.Person?.PassiveSkill is { } talent ? Helper.Labelled(talent.SkillName, Markup.Strip(talent.Description)) : "";
    }

    // Nobody should pay for what an issue of the magazine gives away.
    private static string Elsewhere(MagazineInfo.Article article)
    {
        // Empty for an unlocked article and for one that no issue carries; otherwise the first
        // matching issue is named on a line of its own.
        if (article.IsUnlocked || MagazineIssue.All.FirstOrDefault(issue => issue.Article?.Id == article.Id) is not { } issue)
            return "";
        var number = Texts.Current.Get("Magazine_Number", parameters: issue.Number);
        return "\n" + Texts.Current.Get("Mall_FreeForReaders", Texts.DefaultSheet, Texts.Current.Get("Magazine_Name"), number);
    }

    /// <summary>
    /// Searches this stall's own kind only.
    /// </summary>
    private MagazineInfo.Article? Find(MallGood good) => Articles.FirstOrDefault(article => article.Id == good.Id);

    [Setup("mall-characters")]
    private static void Show() => MallScreen.ShowTab(MallTab.Characters);

    [Setup("mall-treasures")]
    private static void ShowTreasures() => MallScreen.ShowTab(MallTab.UnlockItems);
}
