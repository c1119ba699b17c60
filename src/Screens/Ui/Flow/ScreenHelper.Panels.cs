namespace FiveChairs.Screens;

// Here: the panels, and which of them are shown.
public sealed partial class ScreenHelper
{
    private readonly Dictionary<string, (ScreenRow Row, SceneObject Layer)> _screens = [];

    /// <summary>The panel of a name, such as "Panel-Map".</summary>
    public SceneObject? GetScreen(string screenName)
    {
        if (FindScreen(screenName) is { } screen)
            return screen;
        Log.Warning($"ScreenHelper.GetScreen could not locate {screenName}");
        return null;
    }

    /// <summary>The screen of this kind, shown or not.</summary>
    public T? GetScreen<T>()
        where T : class
    {
        foreach (var (_, layer) in _screens.Values)
        {
            if (!layer.IsDestroyed && layer.Find<T>() is { } screen)
                return screen;
        }

        Log.Warning($"There is no {typeof(T).Name}; ScreenList names all screens");
        return null;
    }

    public bool IsPanelActive(string panel) => FindScreen(panel) is { IsActiveInScene: true };

    public List<string> GetEnabledPanels() => StateObject.GetEnabledPanels();

    /// <summary>The layers that this state shows.</summary>
    public List<string> GetEnabledPanelsWithoutStatusBar()
    {
        var names = GetEnabledPanels();
        names.Remove("Panel-StatusBar");
        return names;
    }

    /// <summary>
    /// Has the screens in sight written anew, those below a pop-up first, as if the player came back to each: he finds his
    /// place again, and what they say is up to date.
    /// </summary>
    public void ShowAnew()
    {
        var (top, wasReturning) = (StateObject, IsReturning);
        if (top.IsPopUp && _previousStates.FindLast(static state => !state.IsPopUp) is { } below)
        {
            (StateObject, IsReturning) = (below, true);
            Renew(below);
            (StateObject, IsReturning) = (top, wasReturning);
        }

        Renew(top);
    }

    private void Renew(PanelState state)
    {
        foreach (var name in state.GetEnabledPanels().Except(PanelState.DefaultPanels))
        {
            if (FindScreen(name) is not { Active: true } layer || !IsManaged(_screens[name].Row))
                continue;
            layer.Active = false;
            layer.Active = true;
        }
    }

    private void ShowPanels()
    {
        var names = StateObject.GetEnabledPanels();
        if (StateObject.IsPopUp)
        {
            var own = StateObject.Row;
            if (own.Panel is not null)
                GetScreen(own.Panel)?.Active = true;
            return;
        }

        foreach (var (name, (row, layer)) in _screens)
        {
            if (IsManaged(row) && !names.Contains(name))
                layer.Active = false;
        }

        foreach (var name in names)
        {
            if (_screens.TryGetValue(name, out var screen) && IsManaged(screen.Row) && (screen.Row.MayOpen?.Invoke() ?? true))
                GetScreen(name)?.Active = true;
        }
    }

    private static bool IsManaged(ScreenRow row) => row is { ShowsItself: false, IsAlwaysThere: false };

    private SceneObject? FindScreen(string name) => _screens.GetValueOrDefault(name).Layer is { IsDestroyed: false } screen ? screen : null;

    private void RegisterPanels()
    {
        foreach (var row in ScreenList.All)
        {
            if (row.Panel is { } name && Object.Child(name) is { } layer)
                _screens.Add(name, (row, layer));
        }
    }
}
