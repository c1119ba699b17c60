namespace FiveChairs.Game;

/// <summary>Small rules that the whole game shares.</summary>
public static partial class Helper
{
    /// <summary>Stops game time, or lets it run. One resume undoes any number of pauses.</summary>
    public static void PauseGame(bool pause) => Clock.Current.Scale = pause ? 0 : 1;

    /// <summary>Ends the program, where it can be ended.</summary>
    public static void QuitGame() => GameManager.Instance.Quit?.Invoke();

    /// <summary>Names no picture: whatever shows it is blank.</summary>
    public static string EmptySprite => Sprite.Empty;

    /// <summary>Whether the object, or one above it up to the UI root, has this name.</summary>
    public static bool CheckParentRecursively(SceneObject? thing, string name)
    {
        for (; thing?.Parent is not null; thing = thing.Parent)
        {
            if (thing.Name == name)
                return true;
        }

        return false;
    }
}
