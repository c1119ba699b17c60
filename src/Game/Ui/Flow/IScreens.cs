namespace FiveChairs.Game;

/// <summary>What the player has before him.</summary>
public interface IScreens
{
    /// <summary>None in games without screens, such as simulations.</summary>
    static IScreens? Current => Scene.Current.Find<IScreens>();

    /// <summary>Each request as it was made: <see cref="PanelStates.Back"/> isn't resolved yet, and nothing may change.</summary>
    event Action<PanelStates>? StateChanged;

    PanelStates CurrentPanelState { get; }

    /// <summary>Changes the screen. A request made while another is carried out follows right after it, in order.</summary>
    void Trigger(PanelStates trigger);

    bool HistoryStackIncludes(PanelStates state);
}
