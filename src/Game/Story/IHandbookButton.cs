namespace FiveChairs.Game;

/// <summary>The button that opens the players' handbook.</summary>
public interface IHandbookButton
{
    /// <summary>Signs beside it tell a new player to press it.</summary>
    IEnumerator<Wait> HighlightPHB();
}
