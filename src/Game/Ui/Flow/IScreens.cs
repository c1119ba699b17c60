namespace FiveChairs.Game;

/// <summary>What the player has before him.</summary>
public interface IScreens
{
    /// <summary>None in games without screens, such as simulations.</summary>
    static IScreens? Current => Scene.Current.Find<IScreens>();

    PanelStates CurrentPanelState { get; }

    /// <summary>Changes the screen. A request made while another is carried out follows right after it, in order.</summary>
    void Trigger(PanelStates trigger);

    /// <summary>The fight is shown, or lies below another screen.</summary>
    bool ShowsFight { get; }

    /// <summary>Nothing but the game master's menu lies over the table, or the player has left it for the main menu.</summary>
    bool ShowsTable { get; }

    /// <summary>A message or a question waits for the player.</summary>
    bool IsAsking { get; }

    /// <summary>Shows that the game waits for something, as long as anybody says so. Whoever does takes it back, whatever happens.</summary>
    void ShowBusy(object sender, bool isBusy);

    /// <summary>Shows it until the answer is there that the player waits for, as from a slow folder.</summary>
    static async Task<T> ShowBusyUntil<T>(Task<T> answer)
    {
        Current?.ShowBusy(answer, true);
        try
        {
            return await answer;
        }
        finally
        {
            Current?.ShowBusy(answer, false); // a question may follow, and must be seen
        }
    }

    /// <summary>There is something to show a message over, and none that waits already.</summary>
    bool CanAsk { get; }
}
