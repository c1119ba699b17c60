namespace FiveChairs.Game.Tests;

public sealed partial class TestGame
{
    /// <summary>Clicks the button of this name with a real pointer; fails when a player couldn't, and says why.</summary>
    public void Press(string name)
    {
        if (ScreenHelper.Current is { CurrentPanelState: PanelStates.Popup })
            Advance(0.4f); // a question is read first
        Devices.Current.Press(name);
        Frame();
    }

    /// <summary>Closes all dialogs, also those that come one after the other.</summary>
    public void CloseDialogs()
    {
        while (Scene.Root.FindBelow<Popup>(hiddenToo: false) is { } popup)
        {
            popup.Close();
            Advance(0.1f);
        }
    }

    /// <summary>What the label of this name, or the one on or below the object of this name, says.</summary>
    public string Read(string name) =>
        (Scene.Root.FindNamed(name, hiddenToo: false) ?? throw new InvalidOperationException($"Nothing named \"{name}\" is visible."))
        .FindBelow<Label>(hiddenToo: false)?.PlainText ?? throw new InvalidOperationException($"\"{name}\" has no text.");
}
