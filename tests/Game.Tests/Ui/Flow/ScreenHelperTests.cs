/*
 * Leads ScreenHelper through sequences of states and checks which panels show, where Back returns
 * to, when the clock stands still and what becomes of input and talk. Go triggers the states of a
 * road such as "Tavern Settings Back" one after the other, with no frame between them, so what is
 * asserted right after it must hold without time passing. Tests of keys, clicks and closing move
 * frames themselves. Two tests walk through ScreenList instead, to see that states, rows and
 * panels agree.
 */
using System.Reflection;

namespace FiveChairs.Game.Tests;

public class ScreenHelperTests
{
    /// <summary>
    /// The panels that a "D" stands for in the rows below. Their order counts, because the lists
    /// are compared as joined text.
    /// </summary>
    private static readonly string[] Common = ["Panel-StatusBar", "Panel-HUD", "Panel-Scene", "Panel-Background", "Panel-TimedBuffHud"];

    [Theory]
    [InlineData("MainMenu", "Panel-StatusBar,Panel-Scene,Panel-Background,Panel-TimedBuffHud,Panel-Menu")]
    [InlineData("Tavern CharacterSheet", "D,Panel-Tavern,Panel-PlayerSheet")]
    [InlineData("BattleMode CharacterSheet", "D,Panel-PlayerSheet")]
    [InlineData("Rest Bestiary", "D,Panel-Rest,Panel-MonsterManual")]
    [InlineData("Rest Bestiary UseItem", "D,Panel-Rest,Panel-MonsterManual,Panel-PlayerUseItem")]
    [InlineData("Tavern Credits", "Panel-Credits")]
    public void State_lists_its_panels(string road, string panels)
    {
        using var game = new TestGame().StartGame();
        Go(road);
        // Replace changes each capital D in the row, so a row can't name Panel-HUD directly. The
        // list put in its place isn't searched again.
        Assert.Equal(panels.Replace("D", string.Join(',', Common), StringComparison.Ordinal), string.Join(',', Screens.GetEnabledPanels()));
    }

    [Fact]
    public void Back_and_known_states_return_to_what_was_left()
    {
        using var game = new TestGame().StartGame();
        Go("Background DungeonMasterMenu Tavern");
        var tavern = Screens.StateObject;
        Go("CharacterSheet Back");
        // Back must bring up the very state object that was left, not a new one for the same
        // state. The sheet also leaves no trace: the state before is still the menu that led to
        // the tavern.
        Assert.Same(tavern, Screens.StateObject);
        Assert.Equal(PanelStates.DungeonMasterMenu, Screens.PreviousPanelState);
        Assert.True(Screens.IsPanelActive("Panel-Tavern"));
        Assert.False(Screens.IsPanelActive("Panel-PlayerSheet"));
        // Background is already at the bottom of the history, so asking for it unwinds to there
        // and drops what was stacked above it.
        Go("Background");
        Assert.False(Screens.HistoryStackIncludes(PanelStates.DungeonMasterMenu));
        Assert.False(Screens.HistoryStackIncludes(PanelStates.Tavern));
    }

    [Fact]
    public void Back_beyond_the_first_screen_returns_to_the_menu()
    {
        using var game = new TestGame().StartGame();
        List<PanelStates> asked = [];
        // Listens only after the start, so the first opening of the main menu isn't among the
        // states recorded.
        Screens.StateChanged += asked.Add;
        Go("Back");
        game.Frame();
        game.Frame();
        // Back is announced although nothing lies below, and the request for the menu follows as a
        // change of its own.
        Assert.Equal([PanelStates.Back, PanelStates.MainMenu], asked);
        Assert.Equal(PanelStates.MainMenu, Screens.CurrentPanelState);
    }

    [Fact]
    public void Pop_up_stands_over_the_screen_and_pauses_the_game()
    {
        using var game = new TestGame().StartGame();
        Go("Tavern");
        // Input is off before the pop-up opens. The pop-up needs it on, and closing must restore
        // what was there before rather than simply leave it on.
        InputManager.EnableInput(false);
        Go("Settings");
        Assert.Equal(0, Clock.Current.Scale);
        Assert.True(InputManager.InputEnabled);
        Assert.True(Screens.IsPanelActive("Panel-Tavern"));
        Assert.True(Screens.IsPanelActive("Panel-System"));

        // A second pop-up comes and goes over the first. Time must stay halted, since Settings is
        // still open.
        Go("Popup Back");
        Assert.Equal(PanelStates.Settings, Screens.CurrentPanelState);
        Assert.Equal(0, Clock.Current.Scale);

        Go("Back");
        Assert.Equal(1, Clock.Current.Scale);
        Assert.False(InputManager.InputEnabled);
    }

    /// <summary>Else somebody would talk unseen, or right after it lie over what one reads there.</summary>
    [Theory]
    [InlineData("Background Settings Popup", HeldTalk.None)]
    [InlineData("Search Settings", HeldTalk.Remarks)]
    [InlineData("MallScreen Settings Popup", HeldTalk.All)]
    [InlineData("Background Handbook Popup", HeldTalk.All)]
    public void What_waits_for_a_screen_also_waits_for_what_lies_over_it(string road, HeldTalk held)
    {
        using var game = new TestGame().StartCampaign();
        Go(road);
        // Settings and Popup hold nothing themselves, as the first row shows. What they lie over
        // decides: Remarks stays held from Search, and All from MallScreen or Handbook.
        Assert.Equal(held, Screens.Held);
    }

    [Theory]
    [InlineData("Map Popup")]
    [InlineData("BattleMode Victory")]
    public void Some_pop_ups_let_the_game_run(string road)
    {
        using var game = new TestGame().StartGame();
        Go(road);
        // The screen below matters as well: Popup leaves the clock running over Map, but halts it
        // over the character sheet in a test further down.
        Assert.Equal(1, Clock.Current.Scale);
    }

    [Theory]
    [InlineData("Popup")]
    [InlineData("Handbook")]
    [InlineData("Settings Popup")]
    public void Another_screen_asked_for_in_a_pop_up_replaces_what_lies_below(string popUps)
    {
        using var game = new TestGame().StartGame();
        // Map takes the place of the pop-ups and of the tavern's panel, but the tavern stays in
        // the history. Back therefore leads there and not into a pop-up, and the pause has to be
        // lifted on the way.
        Go($"Tavern {popUps} Map");
        Assert.True(Screens.IsPanelActive("Panel-Map"));
        Assert.False(Screens.IsPanelActive("Panel-Tavern"));
        Go("Back");
        Assert.Equal(PanelStates.Tavern, Screens.CurrentPanelState);
        Assert.True(Screens.IsPanelActive("Panel-Tavern"));
        Assert.False(Screens.IsPanelActive("Panel-Map"));
        Assert.Equal(1, Clock.Current.Scale);
    }

    [Fact]
    public void Request_made_during_a_change_follows_it()
    {
        using var game = new TestGame().StartGame();
        // Asks for the map from within the announcement of the tavern. That request has to wait
        // until the tavern is fully entered, which shows in the tavern being the previous state
        // afterwards.
        Screens.StateChanged += state =>
        {
            if (state == PanelStates.Tavern)
                Screens.Trigger(PanelStates.Map);
        };
        Go("Tavern");
        Assert.Equal(PanelStates.Map, Screens.CurrentPanelState);
        Assert.Equal(PanelStates.Tavern, Screens.PreviousPanelState);
    }

    /// <summary>It would close the screen below the question, and nothing would lead on.</summary>
    [Fact]
    public void A_key_struck_together_with_a_click_is_not_for_what_the_click_has_left()
    {
        using var game = new TestGame().StartCampaign();
        ScreenHelper.Instance.Trigger(PanelStates.Settings);
        game.Advance(0.2f);
        // No frame is asked for between click and key, so the first Escape arrives together with
        // the click and must be dropped. The second comes when the question is already up, and
        // closes it.
        Devices.Current.Press("System_SaveAndQuit_Button");
        game.Strike(Key.Escape);
        Assert.Equal(PanelStates.Popup, ScreenHelper.Instance.CurrentPanelState);
        game.Strike(Key.Escape);
        Assert.Equal(PanelStates.Settings, ScreenHelper.Instance.CurrentPanelState);
    }

    [Fact]
    public void Every_state_has_its_screen_and_every_screen_is_listed()
    {
        PanelStates[] without = [PanelStates.NullState, PanelStates.Back, PanelStates.ExitApp, PanelStates.AdRoulette];
        // Lists the states for which no row exists, apart from those known to have none; a new
        // state without a row fails here.
        Assert.Empty(Enum.GetValues<PanelStates>().Except(without).Except(ScreenList.All.SelectMany(static row => row.States)));

        // Gathers the rows declared as public static properties anywhere in the game's assembly,
        // to catch one that was written but never put into ScreenList.All. Sorting keeps
        // duplicates, so a row listed twice fails too. Rows without a panel are left out on both
        // sides.
        var written = typeof(ScreenList).Assembly.GetTypes().SelectMany(static type => type.GetProperties(BindingFlags.Public | BindingFlags.Static))
            .Where(static property => property.PropertyType == typeof(ScreenRow)).Select(static property => (ScreenRow?)property.GetValue(null));
        Assert.Equal(written.Select(static row => row?.Panel).OfType<string>().Order(), ScreenList.All.Select(static row => row.Panel).OfType<string>().Order());
    }

    [Fact]
    public void Every_state_can_be_entered_and_left()
    {
        using var game = new TestGame().StartGame().RollFreely();
        Journey.Current.ChangePlace("Place_Forest", changeMusic: false); // has monsters to fight
        // Rows may share a state, hence Distinct. The main menu is left out because the loop
        // returns to it after each state, so that each one is entered from the same place.
        foreach (var state in ScreenList.All.SelectMany(static row => row.States).Distinct().Where(static s => s != PanelStates.MainMenu))
        {
            if (state == PanelStates.CloudSave)
                continue; // it leaves by itself when there is nothing to ask
            Screens.Trigger(state);
            game.Frame();
            Assert.Equal(state, Screens.CurrentPanelState);
            foreach (var panel in Screens.GetEnabledPanels().Where(p => p is not ("Panel-CombatEffects" or "Panel-Master" or "Panel-HUD")))
                Assert.True(Screens.IsPanelActive(panel), $"{panel} in {state}");
            Screens.Trigger(PanelStates.MainMenu);
            game.Frame();
        }
    }

    [Theory]
    [InlineData("GoodieShop", false)]
    [InlineData("GoodieShop", true)]
    [InlineData("Handbook", false)]
    [InlineData("Handbook", true)]
    public void A_screen_is_left_by_key_and_by_mouse(string state, bool byMouse)
    {
        using var game = new TestGame().StartGame();
        Go("Background " + state);
        game.Advance(0.1f);
        // The last enabled panel is that of the screen opened last, as the lists in the first test
        // show.
        var panel = Screens.GetScreen(Screens.GetEnabledPanels()[^1])!;
        if (byMouse)
        {
            Devices.Current.MovePointer(panel.FindBelow<CloseButton>()!.Object.ScenePosition);
            // Press and release are both pushed before the frame, so the button has to take a
            // click that begins and ends within one.
            Devices.Current.PushPointer(PointerButton.Left, true);
            Devices.Current.PushPointer(PointerButton.Left, false);
            game.Frame();
        }
        else
        {
            game.Strike(Key.Escape);
        }

        Assert.Equal(PanelStates.Background, Screens.CurrentPanelState);
        Assert.False(panel.Active);
        Assert.Equal(1, Clock.Current.Scale);
    }

    /// <summary>A present may come up for what was done on a screen, before that one closes.</summary>
    [Theory]
    [InlineData("Tavern CharacterSheet", "Tavern")]
    [InlineData("Tavern Settings", "Tavern")]
    [InlineData("Tavern Magazine RedeemCode", "Magazine")]
    public void A_screen_closed_below_a_dialog_is_gone_after_it(string road, string back)
    {
        using var game = new TestGame().StartCampaign();
        Go(road);
        game.Advance(0.1f);
        var panel = Screens.GetScreen(Screens.GetEnabledPanels()[^1])!;
        PopupAlert.Show(new());
        // Closes the screen while the dialog lies over it. The dialog must stay, and its own
        // closing must then skip the screen that has gone.
        panel.Find<GameScreen>()!.Close();
        game.Advance(0.5f);
        Assert.Equal((PanelStates.Popup, 0f), (Screens.CurrentPanelState, Clock.Current.Scale));
        game.Strike(Key.Escape);
        Assert.Equal(Enum.Parse<PanelStates>(back), Screens.CurrentPanelState);
        Assert.False(panel.Active);
        // In the third row this closes Magazine, which still halts the clock; in the others the
        // tavern is already reached.
        game.Strike(Key.Escape);
        Assert.Equal(1, Clock.Current.Scale);
    }

    /// <summary>As when a journey ends while somebody reads the handbook.</summary>
    [Fact]
    public void A_pop_up_goes_when_the_screen_below_is_asked_for()
    {
        using var game = new TestGame().StartGame();
        // Background lies right below the handbook, so asking for it must close the pop-up and not
        // pass as a state already reached.
        Go("Background Handbook Background");
        Assert.False(Screens.IsPanelActive("Panel-PlayersHandbook"));
    }

    private static ScreenHelper Screens => ScreenHelper.Instance;

    private static void Go(string road)
    {
        // Enum.Parse throws on an unknown name, so a misspelt road fails at once.
        foreach (var state in road.Split(' '))
            Screens.Trigger(Enum.Parse<PanelStates>(state));
    }
}
