/*
 * Checks the screen on which a player chooses a shared folder: how keys and pads leave its text
 * field, and what it says about a folder. The tests reach the field through
 * Devices.Current.Writing, which is null once nobody writes, and the outcome through
 * SharedFolder.Current, which is null while nothing is shared.
 */
namespace FiveChairs.Game.Tests;

public class SharedFolderScreenTests
{
    /// <summary>
    /// With an empty field one Escape leads back to the settings. With text in it the same key ends
    /// the writing and the screen stays.
    /// </summary>
    [Theory]
    [InlineData("", PanelStates.Settings)]
    [InlineData("/home", PanelStates.SharedFolder)] // what is written isn't thrown away by the key that only ends the writing
    public void Escape_in_a_field_goes_one_step_back(string written, PanelStates then)
    {
        using var game = new TestGame().StartGame();
        ScreenHelper.Instance.Trigger(PanelStates.Settings);
        game.Advance(0.2f);
        game.Press("System_Folder_Button");
        game.Advance(0.2f);
        Devices.Current.Writing!.Text = written; // it begins there
        game.Strike(Key.Escape);
        game.Advance(0.2f);
        Assert.Equal(then, ScreenHelper.Instance.CurrentPanelState);
    }

    [Fact]
    public void A_pad_leads_out_of_a_field_where_it_can_write_nothing()
    {
        using var game = new TestGame().StartGame();
        ScreenHelper.Instance.Trigger(PanelStates.SharedFolder);
        game.Advance(0.2f);
        Assert.NotNull(Devices.Current.Writing);
        // The first press ends the writing and leaves the screen open; the second one leaves the
        // screen.
        PressBack();
        Assert.Equal((null, PanelStates.SharedFolder), (Devices.Current.Writing, ScreenHelper.Instance.CurrentPanelState));
        PressBack();
        Assert.NotEqual(PanelStates.SharedFolder, ScreenHelper.Instance.CurrentPanelState);

        void PressBack()
        {
            Devices.Current.PushPad(0, PadControl.Action2, true);
            // The frame between pressing and releasing lets the game see the button down.
            game.Frame();
            Devices.Current.PushPad(0, PadControl.Action2, false);
            game.Advance(0.2f);
        }
    }

    [Fact]
    public void Players_paste_a_folder_and_learn_whether_it_can_be_used()
    {
        using var game = new TestGame().StartGame();
        var folder = game.NewFolder();
        ScreenHelper.Instance.Trigger(PanelStates.Settings);
        game.Advance(0.2f);
        game.Press("System_Folder_Button");
        game.Advance(0.2f);
        game.Press("Path");
        var field = Devices.Current.Writing!; // pressed just now
        // This folder was never created, so it is refused and nothing is shared.
        field.Text = Path.Combine(folder, "nowhere");
        game.Strike(Key.Enter);
        See("There is no such folder.");
        Assert.Null(SharedFolder.Current);

        field.Text = folder;
        game.Press("SharedFolder_Take");
        See("This folder is shared.");
        Assert.Equal(folder, SharedFolder.Current?.Path);
        Assert.Same(field, Devices.Current.Writing); // for another one

        // Only the game's own folder inside is deleted, which is enough to count as a stick that
        // was pulled out.
        Directory.Delete(Path.Combine(folder, SharedFolder.OwnFolder), recursive: true);
        // Two strikes are needed: the field still holds the path, so the first ends the writing
        // and the second goes back.
        game.Strike(Key.Escape);
        game.Strike(Key.Escape);
        game.Advance(0.2f);
        Assert.Equal(PanelStates.Settings, ScreenHelper.Instance.CurrentPanelState);
        game.Press("System_Folder_Button");
        See("It isn’t there just now. Is the USB stick in? Nothing is lost: copies wait here.");
        game.Press("SharedFolder_Leave");
        game.Advance(0.5f);
        // Enter right after the question must not confirm it. The folder is still shared then, so
        // leaving is asked for again and confirmed with the button.
        game.Strike(Key.Enter); // a key too many ends nothing
        game.Advance(0.5f);
        Assert.NotNull(SharedFolder.Current);
        game.Press("SharedFolder_Leave");
        game.Advance(0.5f);
        game.Press("Button-Ok");
        game.Advance(0.5f);
        Assert.Null(SharedFolder.Current);

        // The answer about a folder may take a while, so this waits until some label shows exactly
        // this text.
        void See(string text)
        {
            var screen = ScreenHelper.Instance.GetScreen<SharedFolderScreen>()!;
            game.Await(() => screen.Object.AllBelow<Label>().Any(label => label.PlainText == text));
        }
    }
}
