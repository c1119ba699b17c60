namespace FiveChairs.Screens;

/// <summary>Called on every component in the scene, hidden ones included, after the player chose another language.</summary>
public interface IOnLanguageChange
{
    void OnLanguageChange();
}
