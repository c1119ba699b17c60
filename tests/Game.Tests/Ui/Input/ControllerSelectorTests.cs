/*
 * Checks how ControllerSelector chooses, keeps and gives up the focus. Some tests lay out buttons
 * of their own with Buttons, pass them to Init and call Move directly; others send keys, pointer
 * and pad input to a running game and see what is selected or pressed. Both kinds share the one
 * ControllerSelector.Instance, which a started game already uses, so Buttons closes it first.
 */
using System.Numerics;

namespace FiveChairs.Game.Tests;

public class ControllerSelectorTests
{
    // Buttons are 92 x 26: the first lies in the middle.
    [Theory]
    [InlineData(1, 0, 1, "0,0 150,0 100,60")] // the nearest on the straight way
    [InlineData(1, 0, 1, "0,0 150,50 -100,0")] // a little beside it
    [InlineData(1, 0, 0, "0,0 -150,0 0,60")] // nothing there
    [InlineData(0, -1, 2, "0,0 0,60 0,-60 0,-120")]
    [InlineData(0, 0, 0, "0,0 0,60")]
    public void Focus_goes_to_the_nearest_in_the_pressed_direction(int x, int y, int target, string places)
    {
        using var game = new TestGame().StartGame();
        var buttons = Buttons(game, places);
        Selector.Init(useSelector: false, hoverOnSelect: true, 0, buttons);
        Selector.Move(default);
        // Turned round because directions arrive reversed: a press to the right comes as (-1, 0).
        Selector.Move(-new Vector2(x, y));
        // In the first row the button at 100,60 is nearer than the one at 150,0, about 117 against
        // 150, yet the one straight ahead wins.
        Assert.Equal(target, Selector.CurrentIndex);
    }

    [Fact]
    public void What_has_gone_meanwhile_gets_no_focus()
    {
        using var game = new TestGame().StartGame();
        var buttons = Buttons(game, "0,0 100,0 200,0 300,0");
        Selector.Init(useSelector: false, hoverOnSelect: true, 0, buttons);
        Selector.Move(default);
        // One button is gone and the next only disabled; both are passed over. The list keeps its
        // length, so the one at 300 still has index 3.
        buttons[1].Active = false;
        buttons[2].IsEnabled = false;
        Selector.Move(-Vector2.UnitX);
        Assert.Equal(3, Selector.CurrentIndex);
    }

    [Fact]
    public void Own_way_wins_over_the_nearest()
    {
        using var game = new TestGame().StartGame();
        var buttons = Buttons(game, "0,0 150,0 300,0");
        // By distance the step would end at index 1; the way set on the button itself leads past
        // it to index 2.
        buttons[0].Object.Attach(new FocusWay { Right = buttons[2] });
        Selector.Init(useSelector: false, hoverOnSelect: true, 0, buttons);
        Selector.Move(default);
        Selector.Move(-Vector2.UnitX);
        Assert.Equal(2, Selector.CurrentIndex);
    }

    [Fact]
    public void Mouse_takes_the_focus_away_and_the_first_key_shows_it_again()
    {
        using var game = new TestGame().StartGame();
        game.Advance(0.1f);
        Devices.Current.MovePointer(new(200, 150)); // where it rests at the start
        game.Frame();
        Assert.Equal("Menu_NewGame_Button", Selector.CurrentSelection?.Name);
        Devices.Current.MovePointer(new(250, 150));
        game.Frame();
        Assert.False(Selector.Initialized);
        // With no focus to be seen, the first key only brings it back where it was; the second one
        // moves it.
        game.Strike(Key.S);
        Assert.Equal("Menu_NewGame_Button", Selector.CurrentSelection?.Name);
        game.Strike(Key.S);
        Assert.Equal("Menu_Settings_Button", Selector.CurrentSelection?.Name);
    }

    [Theory]
    [InlineData(false)] // the player has just seen where the focus was
    [InlineData(true)] // who can tell which of the two is meant?
    public void After_a_stray_click_the_confirm_key_still_presses_what_had_the_focus(bool isOverOther)
    {
        using var game = new TestGame().StartGame();
        Devices.Current.MovePointer(new(200, 150)); // where it rests at the start
        game.Advance(0.1f);
        // Read before the keys move on, so it is the place of the first button and not of the
        // settings.
        var other = Selector.CurrentSelection!.Object.ScenePosition; // the menu shows its focus
        game.Strike(Key.S);
        game.Strike(Key.S);
        Assert.Equal("Menu_Settings_Button", Selector.CurrentSelection?.Name);
        Devices.Current.MovePointer(isOverOther ? other : new(-290, -20));
        // Only the row with false clicks, on an empty spot; in the other the pointer just comes to
        // rest on the other button.
        Devices.Current.PushPointer(PointerButton.Left, !isOverOther);
        game.Frame();
        Devices.Current.PushPointer(PointerButton.Left, false);
        game.Frame();
        Assert.False(Selector.Initialized);
        game.Strike(Key.Enter);
        Assert.Equal(!isOverOther, ScreenHelper.Instance.IsPanelActive("Panel-System"));
    }

    [Fact]
    public void After_a_stray_click_the_arrows_go_on_from_what_had_the_focus()
    {
        using var game = new TestGame().StartGame();
        game.Advance(0.1f);
        game.Strike(Key.S); // only who uses keys sees it
        Devices.Current.MovePointer(new(-290, -20));
        Devices.Current.PushPointer(PointerButton.Left, true);
        game.Frame();
        Devices.Current.PushPointer(PointerButton.Left, false);
        game.Frame();
        // The focus had been shown by a key before the click, so this one moves it at once instead
        // of only showing it again.
        game.Strike(Key.S);
        Assert.Equal("Menu_Settings_Button", Selector.CurrentSelection?.Name);
    }

    [Fact]
    public void Whoever_has_only_used_the_mouse_presses_nothing_that_he_has_not_seen()
    {
        using var game = new TestGame().StartGame();
        Devices.Current.MovePointer(new(200, 150)); // where it rests at the start
        game.Advance(0.1f);
        Devices.Current.MovePointer(new(-290, -20));
        game.Frame();
        var menu = ScreenHelper.Instance.CurrentPanelState;
        game.Strike(Key.Enter);
        // Enter was spent on showing the focus: the screen is the same, but the selector is now
        // initialized.
        Assert.Equal((menu, true), (ScreenHelper.Instance.CurrentPanelState, Selector.Initialized));
    }

    [Theory]
    [InlineData(0.1f, PanelStates.GameOver)] // meant for what was there before
    [InlineData(0.4f, PanelStates.Popup)]
    public void Who_has_only_used_the_mouse_presses_the_one_button_there_is_once_it_is_seen(float seconds, PanelStates state)
    {
        using var game = new TestGame().StartParty();
        Devices.Current.MovePointer(new(200, 150)); // where it rests at the start
        game.Frame();
        SaveManager.Instance.SharedSave.HardCurrency = 0; // else there is a second one
        ScreenHelper.Instance.Trigger(PanelStates.GameOver);
        game.Advance(0.05f);
        Devices.Current.MovePointer(new(-290, -20));
        game.Advance(seconds);
        // Comes 0.15 or 0.45 seconds after the screen was triggered; only the later press counts.
        Devices.Current.PushPad(0, PadControl.Action1, down: true);
        game.Frame();
        Assert.Equal(state, ScreenHelper.Instance.CurrentPanelState);
    }

    [Fact]
    public void A_lone_target_is_shown_before_it_is_hit()
    {
        using var game = new TestGame().RollFreely().StartGame();
        Setups.Open("battle-target-signs"); // the others stand behind it
        game.Until(static () => TestGame.Prompt.IsShown && Selector.Buttons.Count == 1, "the question for a target", 5);
        game.Advance(0.5f);
        Devices.Current.MovePointer(new(-290, -20));
        game.Frame();
        Devices.Current.MovePointer(new(-280, -20));
        game.Frame();
        // The mouse has hidden the focus, so the first Enter shows the target and leaves the
        // question open; the second one answers it.
        game.Strike(Key.Enter);
        Assert.True(TestGame.Prompt.IsShown);
        game.Strike(Key.Enter);
        Assert.False(TestGame.Prompt.IsShown);
    }

    private static ControllerSelector Selector => ControllerSelector.Instance;

    /// <summary>
    /// Makes one button for each "x,y" in places, in that order, so an expected index is the
    /// position in the string. Needs a started game, whose own selection it closes.
    /// </summary>
    private static List<SimpleButton> Buttons(TestGame game, string places)
    {
        Selector.Close(exit: true);
        var panel = game.Scene.Root.Add(new Panel { Depth = 150 });
        return [.. places.Split(' ').Select(place => place.Split(',')).Select(at =>
            panel.Add(new SimpleButton("Alert_Ok") { Position = new(int.Parse(at[0]), int.Parse(at[1])) }))];
    }

    /// <summary>
    /// Measured against straight right, 0.8 up is about 38.7 degrees and 0.9 about 42. No direction
    /// at all counts as the same.
    /// </summary>
    [Theory]
    [InlineData(1, 0.8f, true)]
    [InlineData(1, 0.9f, false)]
    [InlineData(0, 0, true)]
    public void Directions_within_forty_degrees_are_the_same(float x, float y, bool same) =>
        Assert.Equal(same, Helper.AxisCompareTo(Vector2.UnitX, new(x, y)));
}
