namespace FiveChairs.Screens;

/// <summary>
/// One screen state while it is current or waits in the history. It says which panels are shown. Coming back to a state
/// enters the same object again.
/// </summary>
public sealed class PanelState(PanelStates stateEnum, params string[] panels)
{
    private static readonly string[] DefaultPanels = ["Panel-StatusBar", "Panel-HUD", "Panel-Scene", "Panel-Background", "Panel-TimedBuffHud"];

    private bool _inputBefore = true;

    public PanelStates StateEnum => stateEnum;

    /// <summary>The state that was current when this one was made.</summary>
    public PanelState? PrevState { get; set; }

    /// <summary>Opens over the panels of the state below and leaves them as they are.</summary>
    public bool IsPopUp { get; init; }

    /// <summary>Whether this pop-up holds the game while it is open.</summary>
    public bool Pauses { get; init; }

    /// <summary>Whether a pop-up that opens over this state may hold the game.</summary>
    public bool AllowPause { get; init; } = true;

    /// <summary>The panel that a pop-up shows over the state below.</summary>
    public string? OwnPanel { get; init; }

    public bool HideHud { get; init; }

    public bool HideDefaultPanels { get; init; }

    /// <summary>Keeps the panels of the state it was opened from.</summary>
    public bool IncludePrevious { get; init; }

    /// <summary>Keeps the tavern in sight when it was opened from there.</summary>
    public bool IncludeTavern { get; init; }

    /// <summary>A panel that depends on the game, asked for each time.</summary>
    public Func<string>? Choice { get; init; }

    /// <param name="left">The state that it follows.</param>
    public void Enter(PanelState left)
    {
        if (stateEnum == PanelStates.NullState)
            GameManager.EnableInput(true);
        if (!Pauses || !left.AllowPause)
            return;
        Helper.PauseGame(true);
        _inputBefore = GameManager.InputEnabled;
        GameManager.EnableInput(true);
    }

    public void Leave()
    {
        if (!Pauses)
            return;
        Helper.PauseGame(false);
        GameManager.EnableInput(_inputBefore);
    }

    /// <summary>All panels of this state, the common ones first.</summary>
    public List<string> GetEnabledPanels()
    {
        List<string> names = HideDefaultPanels ? [] : [.. DefaultPanels];
        names.AddRange(GetSpecificEnabledPanels());
        if (HideHud)
            names.Remove("Panel-HUD");
        return names;
    }

    private List<string> GetSpecificEnabledPanels()
    {
        var names = IncludePrevious && PrevState is not null ? PrevState.GetSpecificEnabledPanels() : [];
        if (IncludeTavern && ScreenHelper.Instance.HistoryStackIncludes(PanelStates.Tavern))
            names.Add("Panel-Tavern");
        names.AddRange(panels);
        if (Choice is not null)
            names.Add(Choice());
        return names;
    }
}
