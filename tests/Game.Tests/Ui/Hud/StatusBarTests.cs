/*
 * Plays a whole game through TestGame and checks the status bar at the top: which buttons it
 * enables on which screen, how keys and pad enter it and leave it, and where an offer's countdown
 * shows. A test starts a game, triggers a panel state or sends input, usually lets time pass with
 * Frame, Advance or Until, and then reads the bar. Bar, ScreenHelper and ControllerSelector are
 * reached through static instances, so a game has to be started before they are used.
 */
namespace FiveChairs.Game.Tests;

public class StatusBarTests
{
    /// <summary>
    /// Looked up anew at each use, so it follows the game that the running test has started; kept
    /// in a static field, it could still be the bar of an earlier test.
    /// </summary>
    private static StatusBar Bar => StatusBar.Instance!; // part of every game

    /// <summary>
    /// Names are joined in the order in which AllBelow yields them, so the tests pin the order as
    /// well as the choice. With nothing enabled the result is an empty string, as the row for
    /// Defeat expects.
    /// </summary>
    private static string Enabled =>
        string.Join(',', Bar.Object.AllBelow<SimpleButton>().Where(static b => b.IsEnabled).Select(static b => b.Name));

    /// <summary>
    /// Each row holds the complete list for its screen: a button that is added to the bar, renamed
    /// or moved needs a change here too.
    /// </summary>
    [Theory]
    [InlineData(PanelStates.Settings, "Button-System")]
    [InlineData(PanelStates.BattleMode, "Button-PHB,Button-System")]
    [InlineData(PanelStates.Defeat, "")]
    [InlineData(PanelStates.MainMenu, "Button-PHB,Button-Magazine,Button-Friends,Button-System,Gold,Diamonds")]
    public void The_status_bar_offers_what_the_screen_allows(PanelStates state, string buttons)
    {
        using var game = new TestGame().StartGame();
        ScreenHelper.Instance.Trigger(state);
        game.Frame();
        Assert.Equal(buttons, Enabled);
    }

    [Theory]
    [InlineData(PanelStates.DungeonMasterMenu)]
    [InlineData(PanelStates.MainMenu)]
    [InlineData(PanelStates.CharacterSheet)]
    [InlineData(PanelStates.Crafting)]
    public void Whoever_looks_up_there_by_keys_finds_his_place_again(PanelStates state)
    {
        using var game = new TestGame().StartCampaign();
        ScreenHelper.Instance.Trigger(state);
        game.Advance(1);
        // Walks away from where the focus starts, so that a bar which merely hands the keys back
        // to the first button can be told from one that remembers the place.
        game.StrikeCalmly(Key.Right, Key.Right);
        var place = ControllerSelector.Instance.CurrentSelection;
        game.StrikeCalmly(Key.F1);
        // Without this check the test would also pass if F1 did nothing at all, as the focus would
        // then never have left its place.
        Assert.True(Bar.ListenerRegistered);
        game.StrikeCalmly(Key.Escape);
        Assert.Equal(place, ControllerSelector.Instance.CurrentSelection);
    }

    [Fact]
    public void Nobody_goes_shopping_in_a_fight()
    {
        using var game = new TestGame().StartFight("Bat");
        game.Strike(Key.C);
        game.Advance(0.1f);
        Assert.Equal(PanelStates.CharacterSheet, ScreenHelper.Instance.CurrentPanelState);
        // Magazine, Gold and Diamonds are missing here and come back in the list below, once the
        // game has been left for the menu.
        Assert.Equal("Button-PHB,Button-MonsterManual,Button-DailyChallenge,Button-Friends,Button-System", Enabled);
        GameManager.Instance.ExitGame(save: true);
        game.Advance(1);
        Assert.Equal("Button-PHB,Button-Magazine,Button-Friends,Button-System,Gold,Diamonds", Enabled);
    }

    /// <summary>Skipped, it leaves the party with what it had before.</summary>
    [Fact]
    public void Nobody_goes_shopping_in_a_scene()
    {
        using var game = new TestGame().StartCampaign();
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        game.Frame();
        var before = Enabled;
        // The scene would last 60 seconds and the test lets only single frames pass, so nothing
        // but Skip can end it before the last check.
        CutsceneManager.Instance!.Register("wait", static () => Wait(), static () => { });
        CutsceneManager.Instance.Play(new() { What = "wait" });
        game.Frame();
        Assert.DoesNotContain("Button-Chest", Enabled, StringComparison.Ordinal);
        // Searches the joined text for a part, so it also catches the full name Button-Magazine.
        Assert.DoesNotContain("Magazine", Enabled, StringComparison.Ordinal);
        CutsceneManager.Instance.Skip();
        game.Frame();
        // Compares the whole list, so skipping has to bring back whatever the scene had switched
        // off, not just the two names above.
        Assert.Equal(before, Enabled);

        static IEnumerator<Wait> Wait()
        {
            // Stage has to stand in front: in an expression the bare name Wait means this local
            // function and not the type.
            yield return Stage.Wait.Seconds(60);
        }
    }

    [Fact]
    public void A_lowered_bar_never_hides_the_way_out_of_a_window()
    {
        using var game = new TestGame().StartCampaign();
        // The second 0 shows that the cross returns to its old height after the 1 has moved it.
        foreach (var share in (float[])[0, 1, 0])
        {
            // Set before the map opens, so the window is laid out with this offset. The value is
            // static and outlasts the round; the list ends on 0.
            StatusBar.CurrentRelativeYOffset = share;
            ScreenHelper.Instance.Trigger(PanelStates.Map);
            game.Advance(1);
            var cross = ScreenHelper.Instance.GetScreen("Panel-Map")!.AllBelow<CloseButton>(hiddenToo: false).First();
            Assert.Equal(0, StatusBar.Instance!.HiddenPart(cross.Collider!.SceneBounds), 0.01f);
            // Compares two truths and so checks both ways: at 0 the cross stands exactly at 131,
            // at 1 it must stand somewhere else.
            Assert.Equal(share == 0, cross.Position.Y == 131);
            // Closes the map, so that the next round opens it anew under the next offset.
            ScreenHelper.Instance.Trigger(PanelStates.Back);
            game.Advance(1);
        }
    }

    [Fact]
    public void In_a_high_window_the_buttons_hang_in_a_list_that_one_button_opens()
    {
        using var game = new TestGame().StartGame();
        Devices.Current.Window.Resize(720, 1280);
        game.Frame();
        // Press throws when the button cannot be pressed, which serves here as the probe for a
        // closed list.
        Assert.Throws<InvalidOperationException>(() => game.Press("Button-PHB"));
        game.Press("Button-DropDown");
        // The second press folds the list up again, as the next line proves; only the third leaves
        // it open for Button-PHB.
        game.Press("Button-DropDown");
        Assert.Throws<InvalidOperationException>(() => game.Press("Button-PHB"));
        game.Press("Button-DropDown");
        game.Press("Button-PHB");
        Assert.Equal(PanelStates.Handbook, ScreenHelper.Instance.CurrentPanelState);

        Devices.Current.Window.Resize(1280, 720);
        game.Frame();
        // In a wide window the button is there without the list. The handbook is still open, so
        // pressing its button again closes it and leads back to the main menu.
        game.Press("Button-PHB");
        Assert.Equal(PanelStates.MainMenu, ScreenHelper.Instance.CurrentPanelState);
    }

    [Theory]
    [InlineData(PanelStates.DungeonMasterMenu, true)]
    [InlineData(PanelStates.Map, true)]
    [InlineData(PanelStates.MallScreen, true)]
    [InlineData(PanelStates.PlayerSheetWide, true)]
    [InlineData(PanelStates.Handbook, true)]
    [InlineData(PanelStates.Rest, false)] // dreams go on
    public void Start_opens_the_settings_over_any_screen_and_leads_back(PanelStates state, bool opens)
    {
        using var game = new TestGame().RollFreely().StartCampaign();
        ScreenHelper.Instance.Trigger(state);
        game.Advance(0.5f);
        Tap();
        Assert.Equal(opens ? PanelStates.Settings : state, ScreenHelper.Instance.CurrentPanelState);
        // Where Start opened nothing there is no way back to check, and a second tap would prove
        // no more.
        if (!opens)
            return;
        Tap();
        Assert.Equal(state, ScreenHelper.Instance.CurrentPanelState);

        void Tap()
        {
            // Down and up are pushed in different frames, so that the game meets the button as
            // pressed before it is released. The wait afterwards lets the screen change before the
            // next tap.
            Devices.Current.PushPad(0, PadControl.Start, true);
            game.Frame();
            Devices.Current.PushPad(0, PadControl.Start, false);
            game.Advance(0.3f);
        }
    }

    /// <summary>What opened there would lie below the black, and hold it up.</summary>
    [Fact]
    public void While_it_turns_black_nothing_up_there_can_be_pressed()
    {
        using var game = new TestGame().RollFreely().StartGame(new MemoryDisk());
        GameManager.Instance.CreateNewGame(0, withOpening: true);
        // Stops as soon as the black has any alpha at all, so the presses below fall into the time
        // when it is still closing.
        game.Until(static () => Blackness.Current.Alpha > 0, "the black", 3);
        Devices.Current.PushPad(0, PadControl.Start, true);
        game.Frame();
        Devices.Current.PushPad(0, PadControl.Start, false);
        game.Frame();
        game.Strike(Key.F1);
        // Neither Start nor F1 has opened anything; the next line tries the third way, a press on
        // the button itself.
        Assert.Equal(PanelStates.Background, ScreenHelper.Instance.CurrentPanelState);
        Assert.Throws<InvalidOperationException>(() => game.Press("Button-System"));
    }

    [Theory]
    [InlineData(1280, 720, "Map,DungeonMasterMenu,ShopWide")]
    [InlineData(720, 1280, "DungeonMasterMenu")]
    public void By_the_plain_rules_an_offer_counts_down_wherever_diamonds_show(int width, int height, string where)
    {
        using var game = new TestGame().RollFreely().StartCampaign();
        // Replaces the configuration the game was started with. The next test leaves this out, and
        // there the same four screens show no countdown.
        game.Scene.Provide(GameConfiguration.Usual);
        Devices.Current.Window.Resize(width, height);
        // The filter triggers screens as it goes, and it runs only when string.Join walks through
        // it in the assertion. Walking through it a second time would trigger them all again.
        var shown = new[] { PanelStates.Map, PanelStates.DungeonMasterMenu, PanelStates.ShopWide, PanelStates.MallScreen }.Where(state =>
        {
            ScreenHelper.Instance.Trigger(state);
            game.Frame();
            return Bar.OfferPlace.Active;
        });
        Assert.Equal(where, string.Join(',', shown));
    }

    [Fact]
    public void An_offer_counts_down_only_beside_the_offers()
    {
        using var game = new TestGame().RollFreely().StartCampaign();
        // MallScreen stands last so that the mall is the open screen when its tabs are changed
        // below.
        Assert.All([PanelStates.Map, PanelStates.DungeonMasterMenu, PanelStates.ShopWide, PanelStates.MallScreen], state =>
        {
            ScreenHelper.Instance.Trigger(state);
            game.Frame();
            Assert.False(Bar.OfferPlace.Active);
        });
        IMall.Current!.ChangeTab(MallTab.Diamonds);
        // No frame passes after the change of tab, so the countdown has to appear and vanish
        // within ChangeTab itself.
        Assert.True(Bar.OfferPlace.Active);
        IMall.Current.ChangeTab(MallTab.Equipment);
        Assert.False(Bar.OfferPlace.Active);
    }

    [Fact]
    public void Keys_reach_the_bar_and_come_back_to_the_fight()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        game.Strike(Key.F1);
        game.Advance(0.1f);
        Assert.Equal("Button-PHB", ControllerSelector.Instance.CurrentSelection?.Name);
        Assert.Contains(Bar.Object.AllBelow<Label>(hiddenToo: false), static label => label.PlainText == "Player’s Handbook");
        game.Strike(Key.Digit1); // means nothing up here
        Assert.False(TestGame.Prompt.IsShown);
        // Escape gives the keys back to the fight, with the focus on its attack button and not on
        // anything in the bar.
        game.Strike(Key.Escape);
        game.Advance(0.1f);
        Assert.Equal("Attack button", ControllerSelector.Instance.CurrentSelection?.Name);

        game.Strike(Key.F1);
        game.Advance(0.4f);
        // One step to the right and a confirmation, to show that buttons up here can be pressed by
        // keys alone in the middle of a fight.
        game.Strike(Key.D);
        game.Strike(Key.Space);
        Assert.Equal(PanelStates.Settings, ScreenHelper.Instance.CurrentPanelState);
        game.Strike(Key.Escape);
        game.Advance(0.1f);
        game.Strike(Key.F1);
        game.Advance(0.1f);
        // This time the mouse and not Escape ends the visit to the bar. Digit1, which meant
        // nothing up there, must then reach the fight again and ask for a target.
        Devices.Current.MovePointer(new(3, 3));
        Devices.Current.MovePointer(new(6, 3));
        game.Frame();
        game.Strike(Key.Digit1);
        game.Until(static () => TestGame.Prompt.IsShown, "the question for a target", 1);
    }

    [Fact]
    public void Keys_reach_the_bar_and_come_back_to_a_question()
    {
        using var game = new TestGame().StartCampaign();
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        game.Frame(); // the table is laid
        ChatBalloonOption.Create(static () => ["Left", "Right"], DoNotUseForQuesting: true, fakeoptions: false);
        game.Advance(3);
        game.Strike(Key.F1);
        game.Advance(0.1f);
        // Shows that F1 really took the keys from the question, so that finding Option 1 again
        // below is a return.
        Assert.Equal("Button-PHB", ControllerSelector.Instance.CurrentSelection?.Name);
        game.Strike(Key.Escape);
        game.Advance(0.1f);
        Assert.Equal("Option 1", ControllerSelector.Instance.CurrentSelection?.Name);
    }

    [Fact]
    public void After_a_question_that_came_while_keys_were_up_there_they_are_back_at_the_table()
    {
        using var game = new TestGame().StartCampaign();
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        game.Advance(1);
        game.Strike(Key.F1);
        game.Advance(0.1f);
        Assert.True(Bar.ListenerRegistered);
        // The question is asked while the bar holds the keys; Enter must answer it instead of
        // pressing the button that had the focus up there.
        var answer = TestGame.Chat.Choose(static () => ["Left", "Right"], question: null);
        game.Advance(1.5f);
        game.Strike(Key.Enter);
        game.Advance(0.1f);
        Assert.Equal((true, false), (answer.IsDone, Bar.ListenerRegistered));
        Assert.StartsWith("Button-", ControllerSelector.Instance.CurrentSelection?.Name, StringComparison.Ordinal);
        // Needed beside the check of the name, because the names of the bar's own buttons start
        // with Button- too.
        Assert.DoesNotContain(ControllerSelector.Instance.CurrentSelection, Bar.Object.AllBelow<SimpleButton>());
    }

    [Theory]
    [InlineData(PanelStates.NewGame, true)]
    [InlineData(PanelStates.Handbook, false)]
    [InlineData(PanelStates.HotkeySettings, false)]
    public void The_bar_names_its_key_only_where_that_leads_up(PanelStates state, bool leadsUp)
    {
        using var game = new TestGame().StartGame();
        ScreenHelper.Instance.Trigger(state);
        game.Advance(0.5f);
        // Strikes a key first, so that the hint is judged with the keyboard in use.
        game.Strike(Key.S);
        Assert.Equal(leadsUp, Bar.Object.AllBelow<Label>(hiddenToo: false).Any(static label => label.Name == "Key"));
        game.Strike(Key.F1);
        // Hint and effect are held against the same flag: a key that is named but leads nowhere
        // fails, and so does one that leads up unnamed.
        Assert.Equal(leadsUp, Bar.ListenerRegistered);
    }

    [Theory]
    [InlineData(Key.D)]
    [InlineData(Key.Right)]
    public void Letters_and_arrows_lead_to_the_chests(Key right)
    {
        using var game = new TestGame().RollFreely().StartCampaignWith(0);
        game.Advance(1);
        game.Strike(Key.F1);
        // Three steps from where F1 puts the focus. A button placed before the chests changes this
        // number.
        for (var i = 0; i < 3; i++)
        {
            game.Advance(0.4f);
            game.Strike(right);
        }

        game.Strike(Key.Enter);
        Assert.Equal(PanelStates.GachaChest, ScreenHelper.Instance.CurrentPanelState);
    }

    [Fact]
    public void Seven_signs_one_after_the_other_point_at_the_handbook()
    {
        using var game = new TestGame().StartGame();
        var seen = new HashSet<Effect>();
        var pointing = Bar.Run(Bar.HighlightPHB());
        // The limit of 10 lies above the expected 7, so a surplus shows in the count while signs
        // without end still stop the loop.
        while (!pointing.IsDone && seen.Count < 10)
        {
            var shown = Bar.Object.AllBelow<Effect>().ToList();
            Assert.InRange(shown.Count, 0, 1);
            // A sign that stays for several frames enters the set only once, so the count is one
            // of signs and not of frames.
            seen.UnionWith(shown);
            game.Frame();
        }

        Assert.Equal(7, seen.Count);
    }

    [Fact]
    public void What_comes_in_and_goes_out_is_seen_at_its_counter()
    {
        using var game = new TestGame().StartGame();
        var purse = Purse.Current;
        purse.GainGold(30);
        purse.SpendGold(20);
        purse.GainHardCurrency(3);
        purse.SpendHardCurrency(2);
        // A gain of nothing must show nothing: five calls, but four changes expected.
        purse.GainGold(0);
        // Keeps only texts that begin with a sign, which leaves out the other labels of the bar.
        var changes = Bar.Object.AllBelow<Label>().Select(static label => label.Text).Where(static text => text is ['+' or '-', ..]);
        Assert.Equal(["+[icon_gold]30", "-[icon_gold]20", "+[icon_diamond]3", "-[icon_diamond]2"], changes);
    }
}
