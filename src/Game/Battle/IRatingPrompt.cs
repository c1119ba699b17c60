namespace FiveChairs.Game;

/// <summary>Asks the player how the game is so far.</summary>
public interface IRatingPrompt
{
    static IRatingPrompt? Current => Scene.Current.Find<IRatingPrompt>();

    void RateMe(int occasion);
}
