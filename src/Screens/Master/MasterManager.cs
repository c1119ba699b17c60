namespace FiveChairs.Screens;

/// <summary>The game master's seat: when his menu opens, and what his buttons do.</summary>
public sealed partial class MasterManager : TableState
{
    private const string MenuPanel = "Panel-Master";

    /// <summary>None before the table is set.</summary>
    public static MasterManager? Instance => Scene.Current.Find<MasterManager>();

    public override void Wake()
    {
        base.Wake();
        Scene.Current.Provide(this);
    }

    public override void Destroyed()
    {
        base.Destroyed();
        Scene.Current.Withdraw(this);
    }

    public override void EachFrame()
    {
        if (ScreenHelper.Current is not { } screens)
            return;
        var isMenu = screens.CurrentPanelState == PanelStates.DungeonMasterMenu;
        if (SceneSubPanels.Instance?.MasterButton is { } button && button.IsEnabled != (isMenu || screens.CurrentPanelState == PanelStates.Background))
            button.IsEnabled = !button.IsEnabled;
        // The menu hides itself while it has nothing to offer; it comes back as soon as it may.
        if (isMenu && !InSecretEncounter && IsAvailable && !screens.IsPanelActive(MenuPanel))
            screens.GetScreen(MenuPanel)?.Active = true;
    }
}
