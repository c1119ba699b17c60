namespace FiveChairs.Game;

/// <summary>The player's account at a platform that brings the game to other computers, too. Without such a platform nobody provides it.</summary>
public interface ISocialSignIn
{
    static ISocialSignIn? Current => Scene.Current.Find<ISocialSignIn>();

    /// <summary>Signs in without asking.</summary>
    /// <returns>The player's name for the backend; none when he isn't known here.</returns>
    Task<string?> AutoInitAsync();
}

public enum SocialLoginStatus
{
    /// <summary>Nobody has asked yet.</summary>
    Unknown = 0,
    Enabled = 1,
    Disabled = 2,
}
