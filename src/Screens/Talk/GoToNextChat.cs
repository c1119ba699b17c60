using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>While the table waits for the player to read on: a click anywhere, or the confirm key, goes on.</summary>
public sealed class GoToNextChat : GameScreen
{
    public static ScreenRow Row => new(PanelName, Depth, static () => [new GoToNextChat(), new TalkLayer(Depth)]) { ShowsItself = true };

    public const string PanelName = "Panel-GoToNextChat";

    private const int Depth = ScreenList.HudDepth + 2;
    private const float SurpriseSeconds = 0.5f;

    // Wider than any window shows.
    private static readonly Vector2 Everywhere = new(4000, 4000);

    private double _shownSince;

    /// <summary>Somebody's words wait to be read.</summary>
    public static bool IsShown => Scene.Current.Root.Child(PanelName) is { IsActiveInScene: true };

    /// <summary>The ending has a pace of its own.</summary>
    public static bool IsPossible => ScreenHelper.Current is not { CurrentPanelState: PanelStates.Credits };

    public static void Show(bool shown)
    {
        shown &= IsPossible;
        if (Scene.Current.Root.Child(PanelName) is { } panel)
            panel.Active = shown;
    }

    public override void Wake()
    {
        var area = Object.Add(new SceneObject("Button", new HitBox(Everywhere)));
        if (ChatManager.Instance is { } chat)
            area.Attach(new SimpleButton()).SetClickDelegate(nameof(ChatManager.GoToNextChat), chat);
    }

    public override void Activated()
    {
        base.Activated();
        _shownSince = Clock.Current.Real;
    }

    /// <summary>Whoever was just leaving a screen, or the map below, wants to read on rather than to quit.</summary>
    public override void Close()
    {
        if (ScreenHelper.Instance.CurrentPanelState == PanelStates.Map)
            ChatManager.Instance?.GoToNextChat();
        else if (Clock.Current.Real - _shownSince >= SurpriseSeconds)
            ScreenHelper.Instance.AskToLeave();
    }

    protected override bool PerformKey(string evt)
    {
        switch (evt)
        {
            case InputEvents.Confirm:
                ChatManager.Instance?.GoToNextChat();
                return true;
            case InputEvents.Close:
                Close();
                return true;
            default:
                return false;
        }
    }

    /// <summary>There is nothing to choose here; the focus is for the screen that comes next.</summary>
    public override void OnAxisMovement(string evt, Vector2 movement)
    {
    }
}
