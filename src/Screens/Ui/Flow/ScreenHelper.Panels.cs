namespace FiveChairs.Screens;

// Here: the panels, and which of them are shown.
public sealed partial class ScreenHelper
{
    private const string VictoryPanel = "Panel-Victory";
    private const float VictorySeconds = 0.25f;

    // Their own code shows and hides them.
    private static readonly HashSet<string> UnmanagedPanels =
    [
        "Panel-RollPartyDices", "Panel-Npc", "Panel-GoToNextChat", "Panel-PlayerBattle", "Panel-CombatEffects", "Panel-ScreenOverlays",
        "Panel-LoadingIndicator", "Panel-TargetMarks",
    ];

    private readonly Dictionary<string, SceneObject> _screens = [];
    private double _victoryShown = double.NegativeInfinity;

    // What follows a won battle must not sweep its panel away at once.
    private bool IsVictoryNew => Clock.Current.Game < _victoryShown + VictorySeconds;

    /// <summary>The panel of a name, such as "Panel-Map".</summary>
    public SceneObject? GetScreen(string screenName)
    {
        if (FindScreen(screenName) is { } screen)
            return screen;
        Log.Warning($"ScreenHelper.GetScreen could not locate {screenName}");
        return null;
    }

    /// <summary>The screen on the panel of this name.</summary>
    public T? GetScreen<T>(string screenName)
        where T : class => GetScreen(screenName)?.Find<T>();

    public bool IsPanelActive(string panel) => FindScreen(panel) is { IsActiveInScene: true };

    public List<string> GetEnabledPanels() => StateObject.GetEnabledPanels();

    /// <summary>The layers that this state shows.</summary>
    public List<string> GetEnabledPanelsWithoutStatusBar()
    {
        var names = GetEnabledPanels();
        names.Remove("Panel-StatusBar");
        return names;
    }

    private void ShowPanels()
    {
        var names = StateObject.GetEnabledPanels();
        if (StateObject.IsPopUp)
        {
            if (StateObject.OwnPanel is { } own)
                GetScreen(own)?.Active = true;
            if (StateObject.OwnPanel == VictoryPanel)
                _victoryShown = Clock.Current.Game;
            return;
        }

        foreach (var (name, screen) in _screens)
        {
            if (!UnmanagedPanels.Contains(name) && !names.Contains(name) && !(name == VictoryPanel && IsVictoryNew))
                screen.Active = false;
        }

        foreach (var name in names)
        {
            if (!UnmanagedPanels.Contains(name) && (name != "Panel-Master" || MasterManager.Instance is { IsAvailable: true }))
                GetScreen(name)?.Active = true;
        }
    }

    private SceneObject? FindScreen(string name) => _screens.GetValueOrDefault(name) is { IsDestroyed: false } screen ? screen : null;

    private void RegisterPanels()
    {
        foreach (var child in Object.Children)
        {
            if (child.Find<Panel>() is not null)
                _screens.TryAdd(child.Name, child);
        }
    }
}
