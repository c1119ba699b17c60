/*
 * Plays the magazine rack, its issues, the coupons and the request for stars, partly with keys and
 * partly by direct calls. Tests open the rack with ToggleMagazine, let half a second pass and read
 * the visible labels through Page. What the player gains is checked in the saves: recipes in that
 * of the campaign, goodies and hard currency in the shared one. Several tests also check that
 * closing the windows brings back the earlier screen and lets the clock run again.
 */
namespace FiveChairs.Game.Tests;

public class MagazineTests
{
    private static MagazineScreen Rack => ScreenHelper.Instance.GetScreen<MagazineScreen>()!;

    private static SaveData.Campaign Campaign => SaveManager.Instance.CampaignSave!; // one is open in each test

    /// <summary>
    /// Joins all visible labels of the rack, so one search covers the whole page. It is read anew
    /// each time and follows the pages as they turn.
    /// </summary>
    private static string Page => string.Join('\n', Rack.Object.AllBelow<Label>(hiddenToo: false).Select(static label => label.PlainText));

    [Fact]
    public void Keys_alone_read_an_issue_to_its_end_and_the_workshop_learns_from_it()
    {
        using var game = new TestGame().RollFreely().StartCampaign();
        // Checked before reading, so that finding the recipe later proves that the issue taught
        // it.
        Assert.DoesNotContain("Armchair", Campaign.UnlockedRecipes);
        var before = ScreenHelper.Instance.CurrentPanelState;
        GameManager.Instance.ToggleMagazine();
        game.Advance(0.5f);
        game.Strike(Key.S); // shows the focus
        game.Strike(Key.Enter);
        Assert.Contains("Which Chair Are You?", Page, StringComparison.Ordinal);
        game.Strike(Key.E);
        Assert.Contains("Ask the Chicken", Page, StringComparison.Ordinal);
        Assert.DoesNotContain("Armchair", Campaign.UnlockedRecipes);
        // Reaching the last page isn't enough, as the check above shows: the recipe comes only
        // after some time on it.
        game.Advance(2.5f);
        Assert.Contains("You read to the end!", Page, StringComparison.Ordinal);
        Assert.Contains("Armchair", Campaign.UnlockedRecipes);

        game.Strike(Key.Escape); // to the rack, then to the table
        Assert.Equal(PanelStates.Magazine, ScreenHelper.Instance.CurrentPanelState);
        game.Strike(Key.Escape);
        game.Frame();
        // The rack must be hidden, the old screen back and the clock at full speed, or the game
        // would stay held.
        Assert.Equal((before, false, 1f), (ScreenHelper.Instance.CurrentPanelState, Rack.IsActiveInScene, Clock.Current.Scale));

        // Other campaigns get it as they begin.
        GameManager.Instance.ExitGame(save: true);
        game.Advance(1);
        // Nothing is read in this campaign, so the recipe must come from what is remembered
        // outside the first one. Campaign gives the save of the new one from here on.
        GameManager.Instance.CreateNewGame(1);
        game.Advance(2);
        Assert.Contains("Armchair", Campaign.UnlockedRecipes);
    }

    [Fact]
    public void The_last_page_is_left_as_soon_as_the_way_out_has_the_focus()
    {
        using var game = new TestGame().RollFreely().StartCampaign();
        GameManager.Instance.ToggleMagazine();
        game.Advance(0.5f);
        game.Strike(Key.S); // shows the focus
        game.Strike(Key.Enter);
        game.Advance(0.5f);
        game.Strike(Key.Enter);
        Assert.Contains("Ask the Chicken", Page, StringComparison.Ordinal);
        // Too soon for the way out to have the focus, so the next Enter must leave the page open.
        game.Advance(0.3f);
        game.Strike(Key.Enter); // reads on in a hurry
        Assert.Contains("Ask the Chicken", Page, StringComparison.Ordinal);
        game.Until(static () => ControllerSelector.Instance.CurrentSelection is not null, "focus", 3);
        Assert.Contains("You read to the end!", Page, StringComparison.Ordinal);
        game.Strike(Key.Enter);
        Assert.DoesNotContain("Ask the Chicken", Page, StringComparison.Ordinal);
    }

    [Theory]
    [InlineData(false, "The workshop can build one now.")]
    [InlineData(true, "Armchair: you have it already.")]
    public void Nobody_is_promised_what_stands_in_the_room(bool isOwned, string said)
    {
        using var game = new TestGame().RollFreely().StartCampaign();
        // Put into the shared save before the issue is read, because the text on the last page
        // depends on it.
        if (isOwned)
            SaveManager.Instance.SharedSave.Goodies!.UnlockedGoodies.Add("Armchair");
        GameManager.Instance.ToggleMagazine();
        game.Advance(0.5f);
        Rack.Read();
        Rack.NextPage();
        game.Advance(2.5f);
        // Whoever owns the chair learns no recipe for it; whoever doesn't, does.
        Assert.Equal(!isOwned, Campaign.UnlockedRecipes.Contains("Armchair"));
        Assert.Contains(said, Page, StringComparison.Ordinal);
    }

    [Fact]
    public void After_the_present_for_a_word_the_game_goes_on()
    {
        using var game = new TestGame().RollFreely().StartCampaign();
        var before = ScreenHelper.Instance.CurrentPanelState;
        GameManager.Instance.ToggleMagazine();
        // The coupon is asked for while the rack is open, so two windows have to be closed before
        // the game goes on.
        MasterManager.Instance!.RedeemCode();
        game.Advance(0.5f);
        var coupon = ScreenHelper.Instance.GetScreen<CouponScreen>()!;
        coupon.Object.FindBelow<TextInput>()!.Text = "THREELEGS";
        coupon.HandIn();
        game.Advance(0.5f);
        game.Strike(Key.Enter); // thanks
        game.Strike(Key.Escape); // from the rack to the table
        game.Frame();
        Assert.Equal((before, 1f), (ScreenHelper.Instance.CurrentPanelState, Clock.Current.Scale));
    }

    [Fact]
    public void Issues_come_out_with_the_story()
    {
        using var game = new TestGame().RollFreely().StartCampaign();
        // Worked out at each call, so it shows what the quest completed in between has brought
        // out.
        List<int> Out() => [.. MagazineIssue.All.Where(static issue => issue.IsOut).Select(static issue => issue.Number)];
        Assert.Equal([1], Out());
        QuestBook.Current.AddQuestCompleted("C1MQ02_Slay_FollowUp");
        Assert.Equal([1, 2], Out());
        GameManager.Instance.ToggleMagazine();
        game.Advance(0.5f);
        Rack.Choose(3);
        Assert.Contains("Out when Brannoc has finished speaking", Page, StringComparison.Ordinal);
        // Press is expected to throw, since an issue that isn't out offers nothing to press. Read,
        // called directly below, has to refuse as well.
        Assert.Throws<InvalidOperationException>(() => game.Press("Magazine_Read"));
        Rack.Read();
        Assert.DoesNotContain("Small ads", Page, StringComparison.Ordinal);
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 75)]
    public void Whoever_has_read_the_conditions_has_signed_and_gets_back_what_was_paid(bool isBought, int refund)
    {
        using var game = new TestGame().RollFreely().StartCampaign();
        // With this article paid for beforehand the issue gives back 75, otherwise nothing.
        if (isBought)
            MagazineInfo.AddMagazineContentUnlocked("Mag1_Article4");
        var issue = MagazineIssue.ReadFromLocalisation(2)!; // there are four
        Assert.Equal(refund, issue.Finish());
        Assert.True(MenuLibrary.Instance.FindClass("Class-Warlock")!.IsUnlocked);
        // Equal to the refund alone, so the purse must have been at 0 before.
        Assert.Equal(refund, SaveManager.Instance.SharedSave.HardCurrency);
        // A second reading pays nothing: 75 stays 75 and doesn't become 150.
        Assert.Equal(0, issue.Finish()); // once
        Assert.Equal(refund, SaveManager.Instance.SharedSave.HardCurrency);
    }

    [Theory]
    [InlineData("threelegs", Coupon.Answer.Given)]
    [InlineData(" Three-Legs ", Coupon.Answer.Given)]
    [InlineData("", Coupon.Answer.Unknown)]
    [InlineData("THREELEGS; gold 1000", Coupon.Answer.Unknown)]
    [InlineData("[url=x]../../THREELEGS", Coupon.Answer.Unknown)]
    public void A_coupon_is_worth_something_once(string typed, Coupon.Answer answer)
    {
        using var game = new TestGame().RollFreely().StartCampaign();
        var basket = GameLibrary.Instance.FindItem("Picnic Basket")!; // a thing of the game
        // Gives 0 when the bag holds none, so the first basket needs no special case.
        int Baskets() => Bag.Current.ItemInventory.GetValueOrDefault(basket);
        var before = Baskets();
        // Case, spaces and hyphens don't matter, but anything else around a valid code makes the
        // whole of it unknown.
        Assert.Equal(answer, Coupon.RedeemCode(typed));
        Assert.Equal(answer == Coupon.Answer.Given ? before + 2 : before, Baskets());
        if (answer != Coupon.Answer.Given)
            return;
        before = Baskets();
        // Written differently from what was typed before, yet it counts as the same coupon and is
        // used up.
        Assert.Equal(Coupon.Answer.Used, Coupon.RedeemCode("THREELEGS"));
        Assert.Equal(before, Baskets());
    }

    [Fact]
    public void A_coupon_waits_for_somebody_with_a_bag()
    {
        // Started without a campaign, so there is no bag that could take the present.
        using var game = new TestGame().StartGame();
        GameManager.Instance.ToggleMagazine();
        game.Advance(0.5f);
        game.Press("Coupon_Button");
        game.Advance(0.5f);
        Devices.Current.Writing!.Text = "highnote"; // the field is ready for it
        game.Press("Coupon_HandIn");
        Assert.Contains("Start a game first", string.Join('\n', ScreenHelper.Instance.GetScreen("Panel-RedeemCode")!.AllBelow<Label>().Select(static label => label.PlainText)), StringComparison.Ordinal);
        ScreenHelper.Instance.GetScreen<CouponScreen>()!.Close();
        game.Frame();
        // Closing the coupon leads back to the rack and no further.
        Assert.Equal((PanelStates.Magazine, true), (ScreenHelper.Instance.CurrentPanelState, Rack.IsActiveInScene));
    }

    [Theory]
    [InlineData("", 5, "One for each chair", "")]
    [InlineData("https://example.org/rate", 4, "", "https://example.org/rate")]
    public void Stars_go_to_the_games_page_or_are_printed(string page, int stars, string printed, string opened)
    {
        using var game = new TestGame().RollFreely().StartCampaign();
        var seen = "";
        // The present one has to go before another takes its place. The new one opens no browser
        // but notes the address in seen.
        game.Scene.Withdraw(WebPages.Current);
        game.Scene.Provide(new WebPages { Browser = address => seen = address.ToString() });
        Settings.Current.Set("storePage", page);
        Rating.RateMe(1);
        var question = game.Scene.Root.FindBelow<PopupThreewayQuestion>(hiddenToo: false)!; // it has just been asked
        question.StarPressed(stars);
        question.ButtonThreePressed(1);
        game.Frame();
        var told = game.Scene.Root.FindBelow<PopupAlert>(hiddenToo: false);
        // Just one of two things happens: with a page its address is opened and nothing is told,
        // without one an alert is shown and nothing is opened.
        Assert.Equal((opened, printed.Length > 0), (seen, told is not null));
        Assert.Contains(printed, told is null ? "" : string.Join('\n', told.Object.AllBelow<Label>().Select(static label => label.PlainText)), StringComparison.Ordinal);
        // Once stars have been given, the question must not come up again.
        Rating.RateMe(2);
        Assert.Null(game.Scene.Root.FindBelow<PopupThreewayQuestion>(hiddenToo: false));
    }

    [Fact]
    public void Stars_are_asked_for_after_the_story_and_given_by_nobody_who_only_reads_on()
    {
        using var game = new TestGame().StartAdventure();
        QuestBook.Current.TakeQuest(GameLibrary.Instance.GetQuest("C5MQ08_Battle")!); // Deno Fevil
        game.PlayUntil(() => Question() is not null, "question");
        Assert.True(QuestBook.Current.IsQuestCompleted("C5MQ08_Battle"));
        Assert.Null(QuestBook.Current.CurrentQuest);
        // Three strokes of Enter, half a second apart, are those of somebody who reads on without
        // looking. They must close the question without giving stars.
        for (var i = 0; i < 3; i++)
        {
            game.Advance(0.5f);
            game.Strike(Key.Enter);
        }

        Assert.Null(Question());
        Assert.DoesNotContain("RatePopUp", SaveManager.Instance.SharedSave.Limits); // asked another time

        PopupThreewayQuestion? Question() => game.Scene.Root.FindBelow<PopupThreewayQuestion>(hiddenToo: false);
    }
}
