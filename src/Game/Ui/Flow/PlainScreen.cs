namespace FiveChairs.Game;

/// <summary>A panel with its title and a way out, for a screen that has no own look yet.</summary>
public sealed class PlainScreen : Component
{
    public void Close() => ScreenHelper.Instance.Trigger(PanelStates.Back);
}
