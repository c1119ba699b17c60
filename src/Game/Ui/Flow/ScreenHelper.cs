namespace FiveChairs.Game;

/// <summary>
/// Changes screens: <see cref="Trigger"/> is the only way. It stands on the UI root, whose children named "Panel-..." are
/// the screens, and keeps the history that <see cref="PanelStates.Back"/> returns to.
/// </summary>
public sealed partial class ScreenHelper : Component
{
    private const string VictoryPanel = "Panel-Victory";
    private const float VictorySeconds = 0.25f;

    // Their own code shows and hides them.
    private static readonly HashSet<string> UnmanagedPanels =
    [
        "Panel-RollPartyDices", "Panel-Npc", "Panel-GoToNextChat", "Panel-PlayerBattle", "Panel-CombatEffects", "Panel-ScreenOverlays",
        "Panel-LoadingIndicator",
    ];

    private readonly Dictionary<string, SceneObject> _screens = [];
    private readonly List<PanelState> _previousStates = [];
    private readonly Queue<PanelStates> _requests = [];
    private bool _isChanging;
    private double _victoryShown = double.NegativeInfinity;

    public static ScreenHelper Instance => Scene.Current.Service<ScreenHelper>();

    /// <summary>Each request as it was made: <see cref="PanelStates.Back"/> isn't resolved yet, and nothing may change.</summary>
    public event Action<PanelStates>? StateChanged;

    public PanelState StateObject { get; private set; } = new(PanelStates.NullState);

    public PanelStates CurrentPanelState => StateObject.StateEnum;

    /// <summary>What was current before the last change.</summary>
    public PanelStates RealPreviousPanelState { get; private set; }

    /// <summary>Where <see cref="PanelStates.Back"/> leads.</summary>
    public PanelStates PreviousPanelState => _previousStates is [.., var last] ? last.StateEnum : PanelStates.NullState;

    // What follows a won battle must not sweep its panel away at once.
    private bool IsVictoryNew => Clock.Current.Game < _victoryShown + VictorySeconds;

    public override void Wake()
    {
        Scene.Current.Provide(this);
        RegisterPanels();
    }

    // The last to be asked: it is never unregistered.
    public override void Start() => VovInputManager.RegisterListener(this);

    public override void Destroyed() => Scene.Current.Withdraw(this);

    /// <summary>Changes the screen. A request made while another is carried out follows right after it, in order.</summary>
    public void Trigger(PanelStates trigger)
    {
        _requests.Enqueue(trigger);
        if (_isChanging)
            return;
        _isChanging = true;
        try
        {
            while (_requests.TryDequeue(out var next))
                Change(next);
        }
        finally
        {
            _isChanging = false;
        }
    }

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

    public bool HistoryStackIncludes(PanelStates state) => _previousStates.Exists(s => s.StateEnum == state);

    private void Change(PanelStates trigger)
    {
        Announce(trigger);
        ToolTip.HideToolTip();
        if (trigger == CurrentPanelState)
            return;
        if (trigger == PanelStates.Back)
            trigger = PreviousPanelState;
        Devices.Current.Pointer.Select(null);
        var below = _previousStates.LastOrDefault();
        var left = StateObject;
        if (!SetHistory(trigger))
            return;
        // A pop-up stands over the panels of the state below, so coming back to that one changes nothing.
        if (!left.IsPopUp || StateObject != below)
            ShowPanels();
        if (trigger == PanelStates.NullState)
            Run(ForceMainMenu());
    }

    private void Announce(PanelStates trigger)
    {
        try
        {
            StateChanged?.Invoke(trigger);
        }
        catch (Exception error)
        {
            Log.Error($"A listener of the screen change to {trigger} failed", error);
        }
    }

    private bool SetHistory(PanelStates nextState)
    {
        var left = StateObject;
        var index = _previousStates.FindIndex(s => s.StateEnum == nextState);
        PanelState next;
        if (index >= 0)
        {
            next = _previousStates[index];
            _previousStates.RemoveRange(index, _previousStates.Count - index);
        }
        else if (States.Create(nextState) is { } made)
        {
            next = made;
            _previousStates.Add(left);
            // No way leads back to a pop-up that another screen has replaced.
            while (!next.IsPopUp && _previousStates is [.., { IsPopUp: true }])
                _previousStates.RemoveAt(_previousStates.Count - 1);
            next.PrevState = _previousStates.LastOrDefault();
        }
        else
        {
            return false;
        }

        left.Leave();
        next.Enter(left);
        RealPreviousPanelState = left.StateEnum;
        StateObject = next;
        return true;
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

    private static IEnumerator<Wait> ForceMainMenu()
    {
        yield return Wait.NextFrame;
        Instance.Trigger(PanelStates.MainMenu);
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
