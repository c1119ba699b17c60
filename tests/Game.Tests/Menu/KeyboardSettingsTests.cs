/*
 * Checks that keys and pad buttons can be given to other events, that this survives a restart, and
 * that the screen tells what was displaced. Open shows the screen, Tap plays a pad button and Said
 * reads the message the screen shows. Two tests run two games one after the other on the same
 * MemoryDisk: the first has to be disposed before the second reads what it saved.
 */
namespace FiveChairs.Game.Tests;

public class KeyboardSettingsTests
{
    private static InputManager Inputs => InputManager.Instance;

    [Fact]
    public void Every_key_can_be_given_another_event_and_the_screen_says_whose_it_was()
    {
        var disk = new MemoryDisk();
        using (var game = new TestGame().StartGame(disk))
        {
            Open(game);
            // All keyboard bindings get F9 in turn, and each takes it from the one before. In the
            // end only the last still has a key, which the next game confirms. ToList fixes the
            // selection before the rebinding starts.
            foreach (var binding in Inputs.GetInputs(InputCategory.Undefined).Where(static b => b.Type == InputType.Keyboard).ToList())
            {
                game.Press(binding.Event);
                game.Advance(0.2f);
                game.Strike(Key.F9);
                game.Advance(0.2f);
                Assert.Equal(Key.F9, binding.Key);
            }

            // The message is that of the last change and names the event which held F9 until then.
            Assert.Contains("“Take cover”", Said(), StringComparison.Ordinal);
        }

        using var next = new TestGame().StartGame(disk);
        Assert.Equal(Key.F9, Assert.Single(Inputs.GetInputs(InputCategory.Undefined), static b => b.Key != Key.None).Key);
    }

    [Fact]
    public void Pad_alone_changes_its_buttons_and_stays_usable()
    {
        using var game = new TestGame().StartGame();
        Open(game);
        Tap(game, PadControl.RightBumper); // the other tab
        // The binding is fetched before the change and read again after it, so the rebinding has
        // to alter this very object.
        var close = Inputs.GetInputs(InputCategory.Controller).First(static b => b.Event == InputEvents.Close);
        var screen = TestGame.Screen<KeyboardSettingsScreen>();
        // LeftBumper belongs to "Previous", which may be left without a button, unlike OK below.
        screen.SelectKey(InputEvents.CharacterSheet);
        game.Advance(0.2f);
        Tap(game, PadControl.LeftBumper);
        Assert.Equal("That was the button for “Previous”. It has none now.", Said());
        // Here the two swap: Close takes Action1 from OK, and OK gets Action2, which Close gave
        // up. Otherwise nobody with only a pad could confirm anything any more.
        screen.SelectKey(InputEvents.Close);
        game.Advance(0.2f);
        Tap(game, PadControl.Action1); // was OK
        Assert.Equal(PadControl.Action1, close.ControllerInput);
        Assert.Equal(PadControl.Action2, Inputs.GetControl(InputEvents.Confirm)); // what became free
        Assert.Contains("“OK”", Said(), StringComparison.Ordinal);
        // The same button that meant OK a moment ago now closes the screen.
        Tap(game, PadControl.Action1);
        Assert.Equal(PanelStates.Settings, ScreenHelper.Instance.CurrentPanelState);
    }

    [Fact]
    public void Escape_a_click_and_a_pad_leave_the_key_as_it_was()
    {
        using var game = new TestGame().StartGame();
        Open(game);
        // Each way out starts from the same binding, and Digit1 is checked after each, so a change
        // that slipped through is blamed on the right one.
        foreach (var giveUp in new Action[] { () => game.Strike(Key.Escape), () => Devices.Current.PressAt(new(250, -160)), () => Tap(game, PadControl.Action2) })
        {
            game.Press(InputEvents.BattleAttack);
            game.Advance(0.3f);
            Assert.Equal(PanelStates.Popup, ScreenHelper.Instance.CurrentPanelState);
            giveUp();
            game.Advance(0.2f);
            Assert.Equal(PanelStates.HotkeySettings, ScreenHelper.Instance.CurrentPanelState);
            Assert.Equal(Key.Digit1, Inputs.GetKey(InputEvents.BattleAttack).Key);
        }
    }

    [Fact]
    public void Damaged_bindings_fall_back_one_by_one()
    {
        var disk = new MemoryDisk();
        using (var game = new TestGame().StartGame(disk))
        {
            Inputs.RebindKey(InputEvents.BattleAttack, Key.X);
            Inputs.RebindKey(InputEvents.BattleShield, Key.Y);
            Inputs.SaveKeybinds();
            var saved = SaveManager.Instance.SharedSave.Hotkeys;
            // The saved entries are altered directly, past RebindKey, to get what it wouldn't
            // write: a number that is no key, an event nobody knows and a key that is given twice.
            saved.Find(static k => k.Event == InputEvents.BattleShield)!.Key = 98765;
            saved.Find(static k => k.Event == InputEvents.BattleChicken)!.Event = "Fly";
            saved.Find(static k => k.Event == InputEvents.BattleConsumables)!.Key = (int)Key.X; // has a meaning already
            game.Frame();
        }

        using var next = new TestGame();
        var warnings = new List<string>();
        // Attached before the start, when the bindings are read. The event is static, so the
        // listener has to be removed again or it would hear later tests too.
        Log.Written += Listen;
        next.Expected.Add("can't be used");
        next.StartGame(disk);
        next.Frame();
        Log.Written -= Listen;
        Assert.Equal(3, warnings.Count);
        // The good binding keeps its X, while the damaged ones go back to their own defaults. One
        // bad entry must not cost the player the rest.
        Assert.Equal((Key.X, Key.Digit6, Key.Digit7), (Inputs.GetKey(InputEvents.BattleAttack).Key, Inputs.GetKey(InputEvents.BattleShield).Key, Inputs.GetKey(InputEvents.BattleChicken).Key));
        // Nothing may be missing or doubled after the repair: there are as many bindings as in the
        // fresh list.
        Assert.Equal(InputManager.CreateKeybindsList().Count, Inputs.GetInputs(InputCategory.Undefined).Count);

        void Listen(LogLevel level, string line)
        {
            if (line.Contains("saved key", StringComparison.Ordinal))
                warnings.Add(line);
        }
    }

    /// <summary>The bar takes the place of what only a pointer presses, and goes with the pad.</summary>
    [Fact]
    public void Whoever_holds_a_pad_reads_what_its_buttons_do()
    {
        using var game = new TestGame().StartGame();
        Open(game);
        Assert.Null(Bar());
        Tap(game, PadControl.LeftTrigger);
        Assert.Equal("[icon_gamepad_lb][icon_gamepad_rb] Gamepad|[icon_gamepad_y] Restore defaults", Bar());
        // While the bar is shown, the button it replaces can't be pressed, and Press says so by
        // throwing.
        Assert.Throws<InvalidOperationException>(() => game.Press("System_RestoreDefaults"));
        Tap(game, PadControl.RightBumper);
        Assert.StartsWith("[icon_gamepad_lb][icon_gamepad_rb] Keyboard", Bar(), StringComparison.Ordinal);
        Devices.Current.MovePointer(new(3, 3));
        // One move might end where the pointer already was; the second surely changes its position
        // and so counts as use of the mouse.
        Devices.Current.MovePointer(new(9, 3));
        game.Frame();
        game.Frame();
        Assert.Null(Bar());
        game.Press("System_RestoreDefaults");

        // Gives null without a visible bar, throws if there are two, and otherwise joins the
        // labels with '|' so that one string shows both texts and order.
        string? Bar() => game.Scene.Root.AllBelow<PadBar>(hiddenToo: false).SingleOrDefault() is { } bar ? string.Join('|', bar.Object.AllBelow<Label>(hiddenToo: false).Select(static label => label.Text)) : null;
    }

    private static void Open(TestGame game)
    {
        ScreenHelper.Instance.Trigger(PanelStates.HotkeySettings);
        game.Advance(0.2f);
    }

    private static void Tap(TestGame game, PadControl control)
    {
        Devices.Current.PushPad(0, control, true);
        game.Frame();
        // Released only after a frame, so that the game has seen the button held down once.
        Devices.Current.PushPad(0, control, false);
        game.Advance(0.3f);
    }

    /// <summary>
    /// Finds the message by the start of its key and leaves out two fixed labels that begin alike.
    /// Another visible or hidden label with such a key would make Single throw, and so does a
    /// missing message.
    /// </summary>
    private static string Said() => ScreenHelper.Instance.GetScreen("Panel-HotkeySettings")!.AllBelow<Label>().Single(static label => label.Key.StartsWith("System_Key", StringComparison.Ordinal) && label.Key != "System_Keys_Button" && label.Key != "System_Keyboard").PlainText;
}
