namespace FiveChairs.Game;

/// <summary>Small rules that the whole game shares.</summary>
public static partial class Helper
{
    /// <summary>Stops game time, or lets it run. One resume undoes any number of pauses.</summary>
    public static void PauseGame(bool pause) => Clock.Current.Scale = pause ? 0 : 1;

    /// <summary>Ends the program, where it can be ended.</summary>
    public static void QuitGame() => GameManager.Instance.Quit?.Invoke();
}
