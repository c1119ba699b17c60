namespace FiveChairs.Screens;

/// <summary>
/// Changes screens: <see cref="Trigger"/> is the only way. It stands on the UI root, whose children named "Panel-..." are
/// the screens, and keeps the history that <see cref="PanelStates.Back"/> returns to.
/// </summary>
public sealed partial class ScreenHelper : Component, IScreens
{
    private readonly List<PanelState> _previousStates = [];
    private readonly Queue<PanelStates> _requests = [];
    private readonly Dialogs _dialogs = new();
    private readonly TableView _table = new();
    private readonly ScreenCues _cues = new();
    private PanelStates[] _replaced = [];
    private bool _isChanging;
    private int _changedIn = -1;

    public static ScreenHelper Instance => Scene.Current.Service<ScreenHelper>();

    /// <summary>None in games without screens, such as simulations.</summary>
    public static ScreenHelper? Current => Scene.Current.Find<ScreenHelper>();

    /// <summary>Each request as it was made: <see cref="PanelStates.Back"/> isn't resolved yet, and nothing may change.</summary>
    public event Action<PanelStates>? StateChanged;

    public PanelState StateObject { get; private set; } = new(PanelStates.NullState, ScreenList.Table);

    public PanelStates CurrentPanelState => StateObject.StateEnum;

    public bool ShowsFight => CurrentPanelState == PanelStates.BattleMode || HistoryStackIncludes(PanelStates.BattleMode);

    public bool ShowsTable => CurrentPanelState is PanelStates.Background or PanelStates.DungeonMasterMenu or PanelStates.MainMenu;

    public bool IsAsking => CurrentPanelState == PanelStates.Popup;

    /// <summary>A dialog is open that nobody has answered yet.</summary>
    public bool HasQuestion => Object.Children.Any(static layer => layer.Find<Popup>() is { IsOpen: true });

    public bool CanAsk => CurrentPanelState is not (PanelStates.NullState or PanelStates.Popup);

    /// <summary>What was current before the last change.</summary>
    public PanelStates RealPreviousPanelState { get; private set; }

    /// <summary>Where <see cref="PanelStates.Back"/> leads.</summary>
    public PanelStates PreviousPanelState => Previous?.StateEnum ?? PanelStates.NullState;

    /// <summary>What waits for the screen that the player is at, also while the settings or a question lie over it.</summary>
    public HeldTalk Held
    {
        get
        {
            var state = StateObject;
            while (state is { IsPopUp: true, Row.Holds: HeldTalk.None, PrevState: { } below })
                state = below;
            return state.Row.Holds;
        }
    }

    private PanelState? Previous => _previousStates.FindLast(static state => !state.IsLeft);

    /// <summary>The last change went back in the history.</summary>
    public bool IsReturning { get; private set; }

    /// <summary>In this very frame: a key was meant for what a click has just left.</summary>
    public bool HasJustChanged => _changedIn == Clock.Current.Frame;

    /// <summary>The screen that comes stands for the one that goes.</summary>
    public bool IsReplacing => _replaced.Length > 0;

    public override void Wake()
    {
        Scene.Current.Provide(this);
        Scene.Current.Provide<IScreens>(this);
        Scene.Current.Provide<IDialogs>(_dialogs);
        Scene.Current.Provide<ITable>(_table);
        _cues.Follow();
        _table.Follow();
        RegisterPanels();
    }

    public void ShowBusy(object sender, bool isBusy)
    {
        if (isBusy)
            LoadingIndicator.Enable(sender);
        else
            LoadingIndicator.Release(sender);
    }

    // The last to be asked: it is never unregistered.
    public override void Start() => InputManager.RegisterListener(this);

    public override void Destroyed()
    {
        Scene.Current.Withdraw(this);
        Scene.Current.Withdraw<IScreens>(this);
        Scene.Current.Withdraw<IDialogs>(_dialogs);
        Scene.Current.Withdraw<ITable>(_table);
        _cues.Leave();
        _table.Leave();
    }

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

    /// <summary>Shows one screen in the place of others: no way leads back to those.</summary>
    public void Replace(PanelStates next, params PanelStates[] replaced)
    {
        _replaced = replaced;
        Trigger(next);
        _replaced = [];
    }

    /// <summary>
    /// Goes back from a screen. By now another one may lie above it, such as the present for what was done there: that one stays,
    /// and leads past the closed one when it goes.
    /// </summary>
    /// <param name="part">The screen's panel, or anything on it.</param>
    public void Leave(SceneObject part)
    {
        while (part.Parent is { } outer && outer != Object)
            part = outer;
        if (StateObject.Shows(part.Name))
            Trigger(PanelStates.Back);
        else if (_previousStates.FindLast(state => state.Shows(part.Name)) is { } covered)
            covered.IsLeft = true;
        else
            part.Active = false; // something else was asked for meanwhile
    }

    public bool HistoryStackIncludes(PanelStates state)
    {
        // A lambda would allocate, and this is asked in every frame.
        foreach (var previous in _previousStates)
        {
            if (previous.StateEnum == state && !previous.IsLeft)
                return true;
        }

        return false;
    }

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
        // A pop-up stands over the panels of the state below, so coming back to that one changes no other.
        if (!left.IsPopUp || StateObject != below)
            ShowPanels();
        else if (left.Row.Panel is { } own)
            GetScreen(own)?.Active = false;
        if (trigger == PanelStates.NullState)
            Run(ForceMainMenu());
        // Whatever begins meanwhile waits below the question.
        if (!IsAsking && HasQuestion)
            Trigger(PanelStates.Popup);
    }

    private void Announce(PanelStates trigger)
    {
        try
        {
            Log.Note($"screen {trigger}");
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
            next.IsLeft = false;
            _previousStates.RemoveRange(index, _previousStates.Count - index);
        }
        else if (CreateStateObject(nextState) is { } made)
        {
            next = made;
            _previousStates.Add(left);
            // No way leads back to a pop-up that another screen has replaced.
            while (_previousStates is [.., var last] && ((last.IsPopUp && !next.IsPopUp) || _replaced.Contains(last.StateEnum)))
                _previousStates.RemoveAt(_previousStates.Count - 1);
            next.PrevState = _previousStates.LastOrDefault();
        }
        else
        {
            return false;
        }

        IsReturning = index >= 0;
        left.Leave();
        next.Enter(left);
        RealPreviousPanelState = left.StateEnum;
        StateObject = next;
        _changedIn = Clock.Current.Frame;
        Devices.Current.SeenSince = Clock.Current.Real;
        return true;
    }

    /// <returns>None for a value that is no state of its own.</returns>
    private static PanelState? CreateStateObject(PanelStates state) =>
        ScreenList.All.Where(row => row.States.Contains(state)).ToArray() is { Length: > 0 } rows ? new(state, rows) : null;

    private static IEnumerator<Wait> ForceMainMenu()
    {
        yield return Wait.NextFrame;
        Instance.Trigger(PanelStates.MainMenu);
    }
}
