/*
 * Drives the settings screen from outside: volumes, languages, links to web pages, focus and the
 * credits button. Open triggers the settings and returns the running game's SystemScreen. Many
 * tests watch Clock.Current.Scale, which is 0 while the game is paused and 1 when it goes on. Web
 * pages aren't really opened: a WebPages with a Browser of the test's own notes the address, and
 * must be provided before StartGame.
 */
namespace FiveChairs.Game.Tests;

public class SystemScreenTests
{
    [Fact]
    public void Volumes_last_and_the_game_goes_on_afterwards()
    {
        var disk = new MemoryDisk();
        using (var game = new TestGame().StartGame(disk))
        {
            var screen = Open(game);
            Assert.Equal(0, Clock.Current.Scale);
            screen.Object.AllBelow<Slider>().First().Value = 0.25f;
            game.Strike(Key.Escape);
            Assert.Equal(1, Clock.Current.Scale);
            Assert.False(screen.Active);
            Assert.Equal(PanelStates.MainMenu, ScreenHelper.Instance.CurrentPanelState);
        }

        // The second game reads the same disk, so the volume must have been saved without a
        // further step by the player.
        using var next = new TestGame().StartGame(disk);
        Assert.Equal(0.25f, SaveManager.Instance.SharedSave.SoundVolume);
    }

    /// <summary>
    /// English is the language at the start, so choosing it asks nothing. German asks first, and a
    /// refusal keeps English. In both cases the settings stay open behind the question, so the
    /// clock still stands.
    /// </summary>
    [Theory]
    [InlineData(true, "German")]
    [InlineData(false, "English")]
    public void Language_changes_once_confirmed(bool yes, string language)
    {
        using var game = new TestGame().StartGame();
        var screen = Open(game);
        screen.LanguageButtonPressed("English");
        Assert.Equal(PanelStates.Settings, ScreenHelper.Instance.CurrentPanelState); // spoken already
        screen.LanguageButtonPressed("German");
        ScreenHelper.Instance.Object.FindBelow<PopupQuestion>()!.ButtonPressed(yes);
        Assert.Equal(language, Texts.Current.Language.Name);
        Assert.Equal(0, Clock.Current.Scale);
    }

    [Fact]
    public void Whoever_refuses_a_language_still_sees_the_others()
    {
        using var game = new TestGame().StartGame();
        Open(game).OpenLanguageSelection();
        game.Advance(0.3f);
        game.Press("Language_German");
        // Escape refuses German but must leave the list of languages open, or French couldn't be
        // pressed next. Once French is confirmed, the list is gone.
        game.Strike(Key.Escape);
        game.Advance(0.3f);
        game.Press("Language_French");
        game.Press("Button-Ok");
        game.Advance(0.3f);
        Assert.Equal(Language.French, Texts.Current.Language);
        Assert.Null(game.Scene.Root.FindBelow<LanguageChoice>());
    }

    [Fact]
    public void Language_change_leaves_hidden_settings_hidden()
    {
        using var game = new TestGame().StartGame();
        Open(game).Close();
        game.Frame();
        // New texts reach hidden screens as well. The settings must neither show themselves nor
        // stop the clock again because of that.
        Texts.Current.Language = Language.French;
        game.Frame();
        Assert.Equal(1, Clock.Current.Scale);
        game.Strike(Key.Escape);
        Assert.Equal(PanelStates.MainMenu, ScreenHelper.Instance.CurrentPanelState);
    }

    /// <summary>
    /// The query is joined with a question mark, or with an ampersand if the page already has one.
    /// The id of the signed-in user comes last.
    /// </summary>
    [Theory]
    [InlineData("https://example.org/help", "https://example.org/help?product=five-chairs&playerId=")]
    [InlineData("https://example.org/help?from=game", "https://example.org/help?from=game&product=five-chairs&playerId=")]
    public void Whoever_helps_learns_who_asks(string page, string opened)
    {
        using var game = new TestGame();
        var address = "";
        game.Scene.Provide(new Settings()).Set("supportPage", page);
        game.Scene.Provide(new WebPages { Browser = uri => address = uri.AbsoluteUri });
        game.StartGame();
        Open(game);
        game.Press("System_Support_Button");
        Assert.Equal(opened + BackendManager.Current!.Authentication.UserId, address); // the whole game has one
    }

    [Fact]
    public void Whoever_made_a_languages_letters_is_named_beside_it()
    {
        using var game = new TestGame();
        var address = "";
        game.Scene.Provide(new Settings()).Set("fontsPage", "https://example.org/fonts");
        game.Scene.Provide(new WebPages { Browser = uri => address = uri.AbsoluteUri });
        game.StartGame();
        Open(game);
        // In English there is no such button; it shows up a frame after the language has become
        // Korean.
        Assert.Null(game.Scene.Root.FindNamed("System_Fonts_Button", hiddenToo: false));
        Texts.Current.Language = Language.Korean;
        game.Frame();
        game.Press("System_Fonts_Button");
        Assert.Equal("https://example.org/fonts", address);
    }

    [Fact]
    public void Settings_over_the_handbook_leave_it_open_and_the_game_paused()
    {
        using var game = new TestGame().StartGame();
        ScreenHelper.Instance.Trigger(PanelStates.Handbook);
        // Handbook and settings both pause the game. Closing the one on top must not lift the
        // pause that the other still needs.
        Open(game).Close();
        Assert.Equal(PanelStates.Handbook, ScreenHelper.Instance.CurrentPanelState);
        Assert.Equal(0, Clock.Current.Scale);
    }

    [Fact]
    public void Keys_change_a_slider_in_focus()
    {
        using var game = new TestGame().StartGame();
        var slider = Open(game).Object.AllBelow<Slider>().First();
        game.Advance(0.5f);
        Assert.Same(slider.Object, ControllerSelector.Instance.CurrentSelection?.Object);
        Assert.Equal(1, slider.Value);
        // At 1 the slider can't go higher, so the key moves the focus on instead of changing the
        // value. The first strike of A then only brings the focus back.
        game.Strike(Key.D); // nothing above 100 %
        Assert.NotSame(slider.Object, ControllerSelector.Instance.CurrentSelection?.Object);
        game.Strike(Key.A);
        Assert.Same(slider.Object, ControllerSelector.Instance.CurrentSelection?.Object);
        game.Advance(0.3f);
        // The key is pushed and not released, so it counts as held, and 0.2 seconds of that must
        // lower the value by more than 0.05.
        Devices.Current.PushKey(Key.A, true);
        game.Advance(0.2f);
        Assert.True(slider.Value < 0.95f);
    }

    [Fact]
    public void Who_comes_back_finds_the_focus_where_it_was_and_who_opens_anew_at_the_start()
    {
        using var game = new TestGame().StartGame();
        var screen = Open(game);
        game.Advance(0.5f);
        var display = screen.Object.AllBelow<SimpleButton>().Single(static button => button.Name == "System_Display_Button");
        // D leaves the slider and W then walks on to the display button. The limit of nine strikes
        // turns a way that never gets there into a failure instead of an endless loop.
        for (var strikes = 0; ControllerSelector.Instance.CurrentSelection != display; strikes++)
        {
            Assert.True(strikes < 9);
            game.Strike(strikes == 0 ? Key.D : Key.W);
            game.Advance(0.3f);
        }

        game.Strike(Key.Enter);
        Assert.Equal(PanelStates.ScreenSettings, ScreenHelper.Instance.CurrentPanelState);
        game.Advance(0.5f);
        // Coming back from the display settings restores the focus. The second Escape further down
        // closes the settings, and after that they open with the focus elsewhere.
        game.Strike(Key.Escape);
        game.Advance(0.5f);
        Assert.Same(display, ControllerSelector.Instance.CurrentSelection);

        game.Strike(Key.Escape);
        game.Advance(0.5f);
        Open(game);
        game.Advance(0.5f);
        Assert.NotSame(display, ControllerSelector.Instance.CurrentSelection);
    }

    [Fact]
    public void The_names_take_the_table_away_from_nobody_who_asks_or_plays_there()
    {
        using var game = new TestGame().StartParty();
        Assert.True(OffersCredits());
        // An open question in the chat blocks the credits until it is destroyed and a frame has
        // passed.
        var answers = ChatBalloonOption.Create(static () => ["Yes", "No"], DoNotUseForQuesting: true, fakeoptions: false);
        Assert.False(OffersCredits());
        answers.Destroy();
        game.Frame();
        Assert.True(OffersCredits());
        // Standing at the entrance of a dungeon doesn't count as playing there; entering the first
        // room that is no entrance does.
        var dungeon = game.GoDown("Place_Sewer");
        Assert.True(OffersCredits());
        dungeon.GoToRoom(dungeon.CurrentFloor!.Rooms.First(static room => !room.IsEntrance).RoomId); // it has been entered
        Assert.False(OffersCredits());

        // The settings are opened and closed for each question, so the button is judged by the
        // state of the game at that moment and nothing stays paused.
        bool OffersCredits()
        {
            var screen = Open(game);
            var isOffered = screen.Object.AllBelow<SimpleButton>().Single(static button => button.Name == "System_Credits_Button").IsEnabled;
            screen.Close();
            return isOffered;
        }
    }

    private static SystemScreen Open(TestGame game)
    {
        ScreenHelper.Instance.Trigger(PanelStates.Settings);
        game.Frame();
        return ScreenHelper.Instance.GetScreen<SystemScreen>()!;
    }
}
