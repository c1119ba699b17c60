namespace FiveChairs.Game;

/// <summary>The scenes that play by themselves.</summary>
public interface ICutScenes
{
    /// <summary>None in games without a story, such as simulations.</summary>
    static ICutScenes? Current => Scene.Current.Find<ICutScenes>();

    /// <summary>A scene plays that the player may leave for what comes after it.</summary>
    bool CanSkip { get; }

    /// <summary>The opening of every campaign.</summary>
    IEnumerator<Wait> Intro();

    /// <summary>Whether the party has to fight in the scene of this name.</summary>
    bool HasFight(string scene);

    /// <summary>Plays the scene that a quest asks for.</summary>
    void Play(Quest quest);

    /// <summary>The scene has been broken off, with all that it had going.</summary>
    void Abandon();
}
