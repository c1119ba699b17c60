namespace FiveChairs.Game;

/// <summary>Shows what the party has won; handing it out is its caller's work.</summary>
public interface IVictoryScreen
{
    static IVictoryScreen? Current => Scene.Current.Find<IVictoryScreen>();

    /// <summary>Ends when the player closes it.</summary>
    IEnumerator<Wait> ShowAsync(Victory victory);
}
