/*
 * Lists the diamond bundles of MallPremiumTab and, below them, the deeds that bring diamonds. Both
 * are MallGoods, so ButtonFor and Use tell them apart by Id: the four deeds are handled here and
 * everything else goes to the base class.
 */
namespace FiveChairs.Screens;

/// <summary>Diamonds are earned: here one learns where. The merchant sells a few all the same.</summary>
public sealed class MallDiamondsTab() : MallPremiumTab(BundleDataKeys.Diamond)
{
    /// <summary>
    /// Each of these is the good's Id, the key of its title and, with "_Pays" added, the key of its
    /// text. They must differ from the names of the bundles, or a bundle would be taken for a deed.
    /// </summary>
    private const string Homework = "DailyChallenge_Title";
    private const string Fame = "Achievement_Title";
    private const string Dungeon = "Mall_Earn_Dungeon";
    private const string Fights = "Mall_Earn_Fights";

    protected override float ExtraHeight => 0;

    protected override IEnumerable<MallGood> Goods()
    {
        // The amounts come from the game's own tables, so they follow changes there. Max needs at
        // least one challenge and one achievement, as it throws on an empty list.
        var config = GameConfiguration.Current;
        return
        [
            .. base.Goods(),
            DeedOfMany(Homework, "dice", config.DailyChallenge.Challenges.Max(static challenge => challenge.Diamonds(challenge.MaxAmount))),
            Deed(Fights, "master_battle", config.BattleDiamonds.MaxDiamonds),
            Deed(Dungeon, "master_dungeon", config.DailyDungeon.MaxDiamonds),
            DeedOfMany(Fame, "rating_star", AchievementTable.All.Max(static achievement => achievement.Diamonds)),
        ];
    }

    /// <summary>
    /// The daily challenges and achievements can only be opened with a campaign loaded; without one
    /// they get an empty caption, as the dungeon and the fights do.
    /// </summary>
    protected override (string Caption, string Look) ButtonFor(MallGood good) => good.Id switch
    {
        Homework or Fame => GameManager.Instance.IsCampaignLoaded ? (Texts.Current.Get("Mall_Morediamonds_Button"), ButtonLook.Green) : ("", ""),
        Dungeon or Fights => ("", ""),
        _ => base.ButtonFor(good),
    };

    protected override Task<bool> Use(MallGood good)
    {
        // Both of these open the same panel. The answer is false because nothing was bought.
        if (good.Id is not (Homework or Fame))
            return base.Use(good);
        ScreenHelper.Instance.Trigger(PanelStates.DailyChallenge);
        return Task.FromResult(false);
    }

    private static MallGood Deed(string key, string picture, int most) => Deed(key, picture, most, "Mall_Earn_UpTo");

    // Each of them pays.
    private static MallGood DeedOfMany(string key, string picture, int most) => Deed(key, picture, most, "Mall_Earn_UpToEach");

    /// <summary>
    /// The key Mall_Earn_Dungeon, for example, takes its text from Mall_Earn_Dungeon_Pays. The
    /// highest amount stands where a bundle has its price.
    /// </summary>
    private static MallGood Deed(string key, string picture, int most, string pay) =>
        new(key, Texts.Current.Get(key), Texts.Current.Get($"{key}_Pays"), Texts.Current.Get(pay, parameters: most)) { Picture = picture };

    [Setup("mall-diamonds")]
    private static void Show() => MallScreen.ShowTab(MallTab.Diamonds);
}
