namespace FiveChairs.Screens;

/// <summary>
/// One screen state while it is current or waits in the history. It says which panels are shown. Coming back to a state
/// enters the same object again.
/// </summary>
public sealed class PanelState(PanelStates stateEnum, params ScreenRow[] rows)
{
    /// <summary>They are part of the table.</summary>
    public static readonly string[] DefaultPanels = ["Panel-StatusBar", "Panel-HUD", "Panel-Scene", "Panel-Background", "Panel-TimedBuffHud"];

    private bool _inputBefore = true;
    private bool _keepsInput;

    public PanelStates StateEnum => stateEnum;

    /// <summary>The state that was current when this one was made.</summary>
    public PanelState? PrevState { get => field is { IsLeft: true } left ? left.PrevState : field; set; }

    /// <summary>Its screen was closed while others lay above it: no way leads back to it.</summary>
    public bool IsLeft { get; set; }

    public bool IsPopUp => Row.IsPopUp;

    /// <summary>What it shows. Two screens may share a state; what the game is at decides each time.</summary>
    public ScreenRow Row => rows.First(static row => row.IsMeant?.Invoke() ?? true);

    public bool Shows(string panel) => rows.Any(row => row.Panel == panel);

    /// <param name="left">The state that it follows.</param>
    public void Enter(PanelState left)
    {
        if (stateEnum == PanelStates.NullState)
            InputManager.EnableInput(true);
        if (!Row.Pauses || left.Row.RunsOn)
            return;
        Helper.PauseGame(true);
        _inputBefore = InputManager.InputEnabled;
        InputManager.EnableInput(true);
        _keepsInput = true;
    }

    public void Leave()
    {
        if (!Row.Pauses)
            return;
        Helper.PauseGame(false);
        _keepsInput = false;
        InputManager.EnableInput(_inputBefore);
    }

    /// <summary>While it holds the game, the player must be able to go on: what is wished of the input counts afterwards.</summary>
    /// <returns>False when it holds nothing.</returns>
    public bool PutOff(bool input)
    {
        if (_keepsInput)
            _inputBefore = input;
        return _keepsInput;
    }

    /// <summary>All panels of this state, the common ones first.</summary>
    public List<string> GetEnabledPanels()
    {
        var row = Row;
        List<string> names = row.HidesTable ? [] : [.. DefaultPanels];
        names.AddRange(GetSpecificEnabledPanels());
        if (row.HidesHud)
            names.Remove("Panel-HUD");
        if (row.HidesTimedBuffs)
            names.Remove("Panel-TimedBuffHud");
        return names;
    }

    private List<string> GetSpecificEnabledPanels()
    {
        var row = Row;
        var names = row.KeepsOthers && PrevState is not null ? PrevState.GetSpecificEnabledPanels() : [];
        if (row.KeepsTavern && ScreenHelper.Instance.HistoryStackIncludes(PanelStates.Tavern))
            names.Add("Panel-Tavern");
        if (row.Panel is { } own)
            names.Add(own);
        return names;
    }
}
