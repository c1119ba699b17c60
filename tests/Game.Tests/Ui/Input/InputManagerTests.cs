/*
 * Checks the way from a device to the screen that hears it: input is pushed into Devices.Current,
 * a frame passes, and InputManager passes it on as a named event or a movement. Listener is the
 * screen under test; it registers when it is activated and records what reaches it. Other tests
 * cover the names of keys, bindings that are saved and reset, and popups that take a key for
 * themselves. A listener has to be shown before the input comes.
 */
using System.Numerics;

namespace FiveChairs.Game.Tests;

public class InputManagerTests
{
    [Fact]
    public void Keys_reach_only_the_screen_on_top()
    {
        using var game = new TestGame().StartGame();
        var low = Listener.Show(game, depth: 110);
        var high = Listener.Show(game, depth: 150);
        // Of two screens at the same depth the one shown later gets the keys. Once it is inactive
        // they go to the next one, and the low screen hears neither.
        var later = Listener.Show(game, depth: 150);
        game.Frame();

        game.Strike(Key.Escape);
        Assert.Equal([InputEvents.Close], later.Events);
        later.Active = false;
        game.Frame();
        game.Strike(Key.Digit1);
        Assert.Equal([InputEvents.BattleAttack], high.Events);
        Assert.Empty(low.Events);
    }

    [Theory]
    [InlineData("EN", "Space, Esc, R Shift, F1, E")]
    [InlineData("DE", "Leertaste, Esc, Umschalt re., F1, E")]
    [InlineData("FR", "Espace, Échap, Maj dr., F1, E")]
    public void Keys_are_called_what_stands_on_them(string language, string names)
    {
        using var game = new TestGame();
        // Single makes the test fail at once if a code is unknown or belongs to two languages.
        game.Scene.Provide(new Texts(TestGame.ContentTexts) { Language = Language.All.Single(spoken => spoken.Code == language) });
        Assert.Equal(names, string.Join(", ", new[] { Key.Space, Key.Escape, Key.RightShift, Key.F1, Key.E }.Select(KeyName.Of)));
    }

    [Theory]
    [InlineData(Key.Space, InputEvents.Confirm)]
    [InlineData(Key.Enter, InputEvents.Confirm)]
    [InlineData(Key.Q, InputEvents.TabLeft)]
    [InlineData(Key.Digit7, InputEvents.BattleChicken)]
    public void Bound_keys_come_once_as_events(Key key, string evt)
    {
        using var game = new TestGame().StartGame();
        var screen = Listener.Show(game);
        game.Frame();
        Devices.Current.PushKey(key, true);
        // The key is held for half a second and not released, so a binding that repeats while held
        // would give more than one event.
        game.Advance(0.5f);
        Assert.Equal([evt], screen.Events);
    }

    /// <summary>Struck twice by habit, a key buys nothing; a screen that a double click opens stays open.</summary>
    [Fact]
    public void Hands_that_are_quicker_than_the_eye_answer_no_question()
    {
        using var game = new TestGame().RollFreely().StartGame();
        Setups.Open("shop");
        game.Advance(2);
        var gold = SaveManager.Shared!.Gold = 9000; // for the dearest, which comes first
        game.Strike(Key.Enter);
        // After only 0.1 seconds the popup does not take the second Enter, and the gold stays.
        // With 0.3 seconds more the same key buys.
        game.Advance(0.1f);
        game.Strike(Key.Enter);
        Assert.Equal((PanelStates.Popup, gold), (ScreenHelper.Instance.CurrentPanelState, SaveManager.Shared.Gold));
        game.Advance(0.3f);
        game.Strike(Key.Enter);
        Assert.True(SaveManager.Shared.Gold < gold);

        game.Advance(1);
        Devices.Current.Press("Button-PHB");
        game.Advance(0.1f);
        // The second click of a double click lands on the same spot. Since another press on this
        // button closes the handbook, the screen stays open only if the click is ignored.
        Devices.Current.PressAt(Devices.Current.Pointer.Position);
        game.Advance(0.1f);
        Assert.Equal(PanelStates.Handbook, ScreenHelper.Instance.CurrentPanelState);
    }

    [Fact]
    public void F11_and_Alt_with_Enter_change_the_window_and_nothing_else()
    {
        using var game = new TestGame().StartGame();
        var (screen, window) = (Listener.Show(game), Devices.Current.Window);
        // The window only announces the size it wishes; tied to Resize, the wish is carried out.
        window.SizeWished += window.Resize;
        game.Frame();
        game.Strike(Key.F11);
        Assert.True(window.IsFullScreen);
        Devices.Current.PushKey(Key.LeftAlt, true);
        game.Strike(Key.Enter);
        Assert.False(window.IsFullScreen);
        // Enter alone is bound to Confirm, so this shows that Alt has kept it from the screen.
        Assert.DoesNotContain(InputEvents.Confirm, screen.Events);
    }

    /// <summary>
    /// Letters drive the left stick and arrows the right one, both reversed: up gives y = -1, and
    /// right gives x = -1.
    /// </summary>
    [Theory]
    [InlineData(Key.W, InputEvents.LeftStick, 0, -1)]
    [InlineData(Key.A, InputEvents.LeftStick, 1, 0)]
    [InlineData(Key.Down, InputEvents.RightStick, 0, 1)]
    [InlineData(Key.Right, InputEvents.RightStick, -1, 0)]
    public void Directions_move_the_sticks_the_other_way(Key key, string stick, int x, int y)
    {
        using var game = new TestGame().StartGame();
        var screen = Listener.Show(game);
        game.Advance(0.1f);
        // Drops what came in while the screen settled, because Assert.Single allows exactly one
        // movement.
        screen.Movements.Clear();
        game.Strike(key);
        Assert.Equal((stick, new Vector2(x, y)), Assert.Single(screen.Movements));
    }

    [Fact]
    public void Pad_gives_events_and_changes_hints()
    {
        using var game = new TestGame().StartGame();
        var screen = Listener.Show(game);
        game.Frame();
        Devices.Current.PushPad(0, PadControl.RightBumper, true);
        game.Frame();
        Assert.Equal([InputEvents.TabRight], screen.Events);
        Assert.Equal(1, screen.HintChanges);
        Assert.True(InputManager.UsesPad);
    }

    [Fact]
    public void Bindings_last_beyond_the_game()
    {
        var disk = new MemoryDisk();
        // The first game is disposed before the second one starts on the same disk, so the binding
        // can only have come through what was saved.
        using (var game = new TestGame().StartGame(disk))
        {
            InputManager.Instance.RebindKey(InputEvents.BattleAttack, Key.Space);
            // Space belonged to Confirm. A key serves one event at a time here, so binding it
            // elsewhere leaves Confirm without one.
            Assert.Equal(Key.None, InputManager.Instance.GetKey(InputEvents.Confirm).Key);
            InputManager.Instance.SaveKeybinds();
            game.Frame();
        }

        using var next = new TestGame().StartGame(disk);
        var inputs = InputManager.Instance;
        Assert.Equal(Key.Space, inputs.GetKey(InputEvents.BattleAttack).Key);
        // The bindings are already loaded; loading them again must replace them and not add to
        // them, so the count stays that of a fresh list.
        inputs.LoadKeybinds();
        Assert.Equal(InputManager.CreateKeybindsList().Count, inputs.GetInputs(InputCategory.Undefined).Count);
        inputs.ResetKeybindings();
        Assert.Equal(Key.Digit1, inputs.GetKey(InputEvents.BattleAttack).Key);
        // An unknown event gives a binding without a key, neither null nor an exception.
        Assert.Equal(Key.None, inputs.GetKey("no such event").Key);
    }

    [Fact]
    public void Captured_key_does_nothing_else()
    {
        using var game = new TestGame().StartGame();
        List<(Key, string)> captured = [];
        var popup = PopupWithQuestion.Show(new() { OkButton = false, Category = "Battle", KeyPressed = (key, category) => captured.Add((key, category)) });
        game.Frame();
        game.Strike(Key.Space);
        Assert.Equal([(Key.Space, "Battle")], captured);
        // With no OK button, the captured key itself closes the popup and counts as a yes.
        Assert.True(popup.Result.Data);

        // Escape is not handed to KeyPressed, which would fail the test; it closes the popup with
        // a no.
        popup = PopupWithQuestion.Show(new() { OkButton = false, KeyPressed = (_, _) => Assert.Fail("Escape is no binding") });
        game.Frame();
        game.Strike(Key.Escape);
        Assert.True(popup.Result.IsDone);
        Assert.False(popup.Result.Data);
    }

    /// <summary>
    /// A recorder in the place of a screen. It is registered just as long as it is active, so
    /// setting Active to false takes it out of the running.
    /// </summary>
    private sealed class Listener : Component, IFullInputListener
    {
        public List<string> Events { get; } = [];

        public List<(string, Vector2)> Movements { get; } = [];

        public int HintChanges { get; private set; }

        public static Listener Show(TestGame game, int depth = 150)
        {
            var listener = new Listener();
            // The Panel beside it carries the depth by which the listeners are ranked.
            game.Scene.Root.Add(new SceneObject("Listener", new Panel { Depth = depth }, listener));
            return listener;
        }

        public override void Activated() => InputManager.RegisterListener(this);

        public override void Deactivated() => InputManager.UnregisterListener(this);

        /// <summary>
        /// Records the event without looking at pressed, so a release that was passed on would show
        /// up as a second entry.
        /// </summary>
        public void OnKeyPress(string evt, bool pressed) => Events.Add(evt);

        public void OnControllerChange() => HintChanges++;

        public void OnAxisMovement(string evt, Vector2 movement) => Movements.Add((evt, movement));
    }
}
