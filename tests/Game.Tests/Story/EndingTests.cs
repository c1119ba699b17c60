/*
 * Follows the end of the story from its last quest through the reward, the credits, the end of the
 * campaign and the parade to a new round, and tries the ways to leave it and come back. Tests of
 * the real ending take EndGameQ10_Dialogue, pass the reward with CloseReward and wait for the
 * credits; others open the credits directly, which then show names without the story. The
 * shortcuts at the top read the running game anew at each use, so they also fit the second game
 * that some tests start on the same disk.
 */
namespace FiveChairs.Game.Tests;

public class EndingTests
{
    private static GameManager Session => GameManager.Instance;

    private static ScreenHelper Screens => ScreenHelper.Instance;

    private static SaveData.Campaign Save => SaveManager.Instance.CampaignSave!; // a campaign is open

    private static EndingScreen Ending => Screens.GetScreen<EndingScreen>()!; // every game has one

    private static CampaignComplete Complete => Screens.GetScreen<CampaignComplete>()!; // as well

    [Fact]
    public void The_last_page_leads_through_the_credits_and_the_parade_to_a_new_game()
    {
        using var game = new TestGame().StartAdventure();
        // Gold is noted twice, here and after the reward. The first shows that the chapter was
        // paid, the second that leaving the credits pays nothing more.
        var gold = SaveManager.Instance.SharedSave.Gold;
        QuestBook.Current.TakeQuest(GameLibrary.Instance.GetQuest("EndGameQ10_Dialogue")!); // the campaign's last
        CloseReward(game);
        Assert.True(SaveManager.Instance.SharedSave.Gold > gold); // for the whole last chapter
        gold = SaveManager.Instance.SharedSave.Gold;
        game.Until(static () => Screens.CurrentPanelState == PanelStates.Credits, "the credits");
        game.Until(static () => TestGame.Said is not null, "the last talk", 15);
        // Being in the scene is not enough: the label has to be faded in almost fully, above 0.9,
        // to count as readable.
        game.Until(() => Label(game, "The Tarrastuv, as itself") is { Alpha: > 0.9f }, "the names", 200);
        game.Until(() => Label(game, Texts.Current.Get("Credits_Thanks_Title")) is { Alpha: > 0.9f }, "the thanks", 200);
        game.Advance(4);
        // The object in the scene bears the name of the method, so renaming one without the other
        // breaks this press.
        game.Press(nameof(EndingScreen.NewGameplusPopup));
        game.Press("Button-Ok");
        Assert.Equal("Good night", game.Read(nameof(EndingScreen.Skip)));
        game.Press(nameof(EndingScreen.Skip));
        // Leaving the ending puts the party back in the village, opens the new round and empties
        // the quest book, all within the press itself, as no time passes in between.
        Assert.Equal(("Place_SpawnPointVillage", true, null), (Journey.Current.Place, Save.NewGamePlusAvailable, QuestBook.Current.CurrentQuest));
        Assert.Contains("EndGameQ10_Dialogue", Save.CompletedQuests);
        game.Until(static () => Screens.IsPanelActive(CampaignComplete.PanelName), "the end of the campaign");
        Assert.Equal(gold, SaveManager.Instance.SharedSave.Gold); // it was paid once
        // The panel holds its ground at first: 2.3 after it appeared Close does nothing, and 0.5
        // later, at 2.8, the button works. A change to that delay has to stay between the two or
        // move these numbers.
        game.Advance(2.3f);
        Complete.Close(); // too early
        Assert.True(Session.IsCampaignLoaded);
        game.Advance(0.5f);
        game.Press("CampaignComplete_Parade");
        // The campaign is closed as soon as the parade begins, and the main menu is already the
        // current panel beneath it.
        Assert.Equal((false, PanelStates.MainMenu), (Session.IsCampaignLoaded, Screens.CurrentPanelState));
        // Nobody presses anything from here on: the parade is still there after 94 and has gone by
        // itself after 102.
        game.Advance(94);
        Assert.NotNull(game.Scene.Root.Child("Parade"));
        game.Advance(8);
        Assert.Null(game.Scene.Root.Child("Parade"));
        // Asks about slot 0 with no campaign loaded, so the new round has to be known from what
        // was saved.
        Assert.True(Helper.NewGamePlus(0));
    }

    [Fact]
    public void A_player_finds_the_way_from_the_last_page_to_the_next_round()
    {
        using var game = new TestGame().StartCampaign();
        var robot = new Robot(game.Scene, new([], IsCareful: true));
        SaveManager.Instance.CampaignSave!.InitialQuestCompleted = true; // a campaign is open
        QuestBook.Current.TakeQuest(GameLibrary.Instance.GetQuest("C6MQ01_Battle_FollowUp2")!); // the beast strikes the game master
        robot.PlayUntil(static () => QuestBook.Current.IsQuestCompleted("EndGameQ10_Dialogue"));
        // The order matters: && reads Save only when a campaign is loaded, and one is closed on
        // the way. The empty list of completed quests tells the new round from the old one, which
        // has just completed the last dialogue.
        robot.PlayUntil(static () => Session.IsCampaignLoaded && Journey.Current.Place != Journey.EndPlace && Save.CompletedQuests.Count == 0);
        Assert.Equal(1, GameManager.NewGamePlusRound);
        Assert.Equal(GameManager.FirstPlace, Journey.Current.Place);
    }

    [Fact]
    public void From_the_settings_there_are_only_names_and_the_evening_goes_on()
    {
        using var game = new TestGame().StartCampaign();
        // Both are noted before the credits, so the end of the test can show that reading names
        // has moved nobody and healed nobody.
        var (place, fallen) = (Journey.Current.Place, Party.Current.Players.Values[0]);
        fallen.ApplyDamage(9999, armorPiercing: true);
        Screens.Trigger(PanelStates.Credits);
        game.Advance(3);
        Assert.Null(TestGame.Said);
        Assert.False(EndingScreen.Table!.Beast.IsActiveInScene); // how the story ends is still to come
        game.Strike(Key.Escape);
        Assert.Equal(PanelStates.Credits, Screens.CurrentPanelState); // it showed the way out
        // The first Escape only brought up the way out; the second takes it, once that has had
        // time to appear.
        game.Advance(0.6f);
        game.Strike(Key.Escape);
        game.Advance(1);
        // The new round must stay closed, since the story was not finished here.
        Assert.Equal((PanelStates.DungeonMasterMenu, place, false), (Screens.CurrentPanelState, Journey.Current.Place, Save.NewGamePlusAvailable));
        Assert.NotNull(ControllerSelector.Instance.CurrentSelection); // and keys go on with it
        Assert.True(fallen.IsDead); // nobody is raised for reading names
    }

    [Fact]
    public void Whoever_reads_the_names_in_a_dungeon_comes_back_to_its_map()
    {
        using var game = new TestGame().StartCampaign();
        game.GoDown("Place_Sewer");
        Assert.Equal(PanelStates.Dungeon, Screens.CurrentPanelState);
        Screens.Trigger(PanelStates.Credits);
        game.Frame();
        // Skip goes back to the panel from which the credits were opened. Here that is the
        // dungeon, where the test above expects the game master's menu.
        Ending.Skip();
        game.Advance(1);
        Assert.Equal(PanelStates.Dungeon, Screens.CurrentPanelState);
    }

    [Fact]
    public void Black_bars_come_in_anew_each_time_and_go_with_the_ending()
    {
        using var game = new TestGame().StartCampaign();
        // The second time is the real test: the first has left the bars inside the picture, and
        // they must start outside again.
        for (var time = 0; time < 2; time++)
        {
            Screens.Trigger(PanelStates.Credits);
            game.Frame();
            var (top, bottom) = (Bar("Top"), Bar("Bottom"));
            // Zero is the middle of the screen and up is positive. With a height of 1080, for
            // example, the lower edge of the top bar has to be above 539 and the upper edge of the
            // bottom bar below -539, which leaves one unit of tolerance.
            Assert.True(top.Bottom > Units.Height / 2f - 1 && bottom.Top < 1 - (Units.Height / 2f), "they begin outside");
            game.Advance(2);
            (top, bottom) = (Bar("Top"), Bar("Bottom"));
            // After the slide the outer edges lie exactly on those of the screen, at 540 and -540
            // in the same example.
            Assert.Equal((Units.Height / 2f, -Units.Height / 2f), (top.Top, bottom.Bottom));
            Ending.Skip();
            game.Frame();
            Assert.False(Panel().Active);
        }

        static SceneObject Panel() => Screens.GetScreen(CinematicsScreen.PanelName)!; // every game has one

        // Gives the place at the moment of the call, so both bars have to be read again after they
        // have moved.
        static Rect Bar(string name) => Rect.Around(Panel().FindNamed(name)!.ScenePosition, Panel().FindNamed(name)!.Get<Sprite>().Size);
    }

    [Fact]
    public void An_ending_that_was_left_halfway_is_played_again()
    {
        // The disk outlives the first game and is handed to the second, which therefore finds what
        // the first has saved. The block around the first game ends it before the next one starts,
        // since both use the same static instances.
        var disk = new MemoryDisk();
        using (var game = new TestGame().RollFreely().StartGame(disk))
        {
            Session.CreateNewGame(0);
            game.Advance(1);
            QuestBook.Current.TakeQuest(GameLibrary.Instance.GetQuest("EndGameQ10_Dialogue")!); // as above
            CloseReward(game);
            game.Until(static () => Screens.CurrentPanelState == PanelStates.Credits, "the credits");
            // Far enough into the credits to be halfway, but without Skip, so the last quest is
            // not completed yet when the window closes.
            game.Advance(10);
            Devices.Current.Window.Close();
        }

        using var next = new TestGame().RollFreely().StartGame(disk);
        Session.ContinueGame(0, SaveManager.Instance.GetCampaignSave(0)!); // just written
        next.Until(static () => Screens.CurrentPanelState == PanelStates.Credits, "the credits", 15);
        // Only leaving the ending completes the quest, which is why the second game had to play it
        // again.
        Ending.Skip();
        Assert.Contains("EndGameQ10_Dialogue", Save.CompletedQuests);
    }

    [Fact]
    public void Whoever_closes_the_game_before_the_parade_finds_the_way_to_it_again()
    {
        var disk = new MemoryDisk();
        using (var game = new TestGame().RollFreely().StartGame(disk))
        {
            Session.CreateNewGame(0);
            game.Advance(1);
            QuestBook.Current.TakeQuest(GameLibrary.Instance.GetQuest("EndGameQ10_Dialogue")!); // as above
            CloseReward(game);
            game.Until(static () => Screens.CurrentPanelState == PanelStates.Credits, "the credits");
            // Unlike the test above, the ending is over before the window closes; what is left
            // open is the panel that leads to the parade.
            Ending.Skip();
            game.Until(static () => Screens.IsPanelActive(CampaignComplete.PanelName), "the end of the campaign");
            Devices.Current.Window.Close();
        }

        using var next = new TestGame().RollFreely().StartGame(disk);
        Session.ContinueGame(0, SaveManager.Instance.GetCampaignSave(0)!); // just written
        next.Until(static () => Screens.IsPanelActive(CampaignComplete.PanelName), "the end of the campaign");
        // The panel takes no press in its first moments, so 3 is waited before the button is used.
        next.Advance(3);
        next.Press("CampaignComplete_Parade");
        next.Advance(1);
        next.Strike(Key.Escape);
        next.Advance(1);
        // The parade was seen, if only briefly, so continuing the same campaign now must lead to
        // the ordinary menu and not to the panel again.
        Session.ContinueGame(0, SaveManager.Instance.GetCampaignSave(0)!); // as before
        next.Advance(5);
        Assert.Equal(PanelStates.DungeonMasterMenu, Screens.CurrentPanelState);
    }

    [Fact]
    public void Every_kind_of_figure_is_in_the_parade_once_and_the_beast_comes_last()
    {
        using var game = new TestGame().StartGame();
        CreditsMonsters.Show();
        var names = game.Scene.Root.Child("Parade")!.FindNamed("Monsters")!.Children.Select(static figure => figure.Name).ToList(); // just made
        var templates = names.ConvertAll(static name => GameLibrary.Instance.GetMonster(name)!); // they come from there
        // Monsters that share a sprite walk as one figure, so the expected number is that of the
        // different sprites and not that of the monsters.
        Assert.Equal(GameLibrary.Instance.MonsterTypes.Select(static monster => monster.BaseSpriteName).Distinct().Count(), names.Count);
        Assert.Equal("Tarrastuv", names[^1]);
        // Compares the levels with themselves in sorted order, so equal levels may stand in any
        // order. The beast is left out because it closes the parade whatever its level.
        Assert.Equal(templates.SkipLast(1).Select(static monster => monster.BaseLevel).Order(), templates.SkipLast(1).Select(static monster => monster.BaseLevel));
        game.Advance(1);
        game.Strike(Key.Escape);
        game.Advance(1);
        Assert.Null(game.Scene.Root.Child("Parade"));
    }

    [Fact]
    public void Whoever_reads_on_by_key_misses_nothing_of_the_ending()
    {
        using var game = new TestGame().StartAdventure();
        QuestBook.Current.TakeQuest(GameLibrary.Instance.GetQuest("EndGameQ10_Dialogue")!); // the campaign's last
        CloseReward(game);
        game.Until(static () => TestGame.Said is not null && Screens.CurrentPanelState == PanelStates.Credits, "the last talk", 15);
        // Enter and Space take turns, three times each. None of the six may be taken for a press
        // on the way out, even though that can be seen by then.
        for (var i = 0; i < 6; i++)
        {
            game.Strike(i % 2 == 0 ? Key.Enter : Key.Space);
            game.Advance(0.6f); // the way out is in full sight
        }

        Assert.Equal(PanelStates.Credits, Screens.CurrentPanelState);
    }

    [Fact]
    public void A_press_in_the_last_talk_shows_the_next_line()
    {
        using var game = new TestGame().StartAdventure();
        QuestBook.Current.TakeQuest(GameLibrary.Instance.GetQuest("EndGameQ10_Dialogue")!); // the campaign's last
        CloseReward(game);
        game.Until(static () => TestGame.Said is not null && Screens.CurrentPanelState == PanelStates.Credits, "the last talk", 15);
        var read = new List<string?>();
        for (var i = 0; i < 4; i++)
        {
            // Each line is read before the key is struck, so the first entry is the line that was
            // there without any press. The wait lets a line finish; a key struck sooner might only
            // complete it.
            game.Advance(0.8f); // it was written
            read.Add(TestGame.Said);
            game.Strike(Key.Enter);
        }

        Assert.Equal(Enumerable.Range(1, 4).Select(static line => Texts.Current.Get($"EndGameQ10_Dialogue_Dialogue_1_{line}", EndingScreen.Sheet)), read);
    }

    [Fact]
    public void One_key_leads_to_the_parade_and_only_its_button_out_of_it()
    {
        using var game = new TestGame().StartAdventure();
        game.Strike(Key.Right); // a hand at the keys
        // Opens the panel without an ending before it, as only its keys matter here.
        Complete.Active = true;
        game.Advance(1);
        // Struck at 1, when the panel does not listen yet. The next comes at 3, which is late
        // enough to start the parade.
        game.Strike(Key.Enter); // too early
        game.Advance(2);
        game.Strike(Key.Enter);
        game.Advance(3);
        // Three rounds of a key and a click beside the button, to show that neither ends the
        // parade, even when repeated.
        for (var i = 0; i < 3; i++)
        {
            game.Strike(Key.Enter);
            Click(new(-100, 20));
        }

        game.Advance(2);
        Assert.NotNull(game.Scene.Root.Child("Parade"));
        game.Press("Skip");
        game.Advance(2);
        Assert.Null(game.Scene.Root.Child("Parade"));

        void Click(System.Numerics.Vector2 place)
        {
            // The pointer moves first so that the press falls on that place, and a frame passes
            // between down and up so that the game sees both.
            Devices.Current.MovePointer(place);
            Devices.Current.PushPointer(PointerButton.Left, true);
            game.Frame();
            Devices.Current.PushPointer(PointerButton.Left, false);
            game.Advance(0.5f);
        }
    }

    // What the story has earned is told before its last words.
    private static void CloseReward(TestGame game)
    {
        game.Until(static () => Screens.CurrentPanelState == PanelStates.Victory, "the reward", 15);
        // How many pages there are depends on the levels gained, so it presses on until another
        // panel is current instead of counting.
        while (Screens.CurrentPanelState == PanelStates.Victory) // new levels come first
        {
            game.Strike(Key.Enter);
            game.Advance(1);
        }
    }

    /// <summary>
    /// Gives null while the ending is not in the scene or no visible label has exactly this text.
    /// The callers' patterns are then simply false, and Until goes on waiting.
    /// </summary>
    private static Label? Label(TestGame game, string text) => game.Scene.Root.Child(EndingScreen.PanelName)?.AllBelow<Label>(hiddenToo: false).FirstOrDefault(label => label.Text == text);
}
