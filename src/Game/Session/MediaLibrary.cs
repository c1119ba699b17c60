namespace FiveChairs.Game;

/// <summary>Plays music and sound effects by name, at the player's volume. Without a speaker the game is silent.</summary>
public static partial class MediaLibrary
{
    private const string TapSound = "button-press";
    private const string NavigateSound = "navigate";

    private static Speaker? Speaker => Scene.Current.Find<Speaker>();

    private static float SoundVolume => Scene.Current.Find<SaveManager>() is { IsReady: true } saves ? saves.SharedSave.SoundVolume : 1;

    /// <summary>Something was pressed.</summary>
    public static void PlayTapSound() => Play(TapSound);

    /// <summary>The focus moved.</summary>
    public static void PlayNavigateSound() => Play(NavigateSound);

    private static void Play(string name)
    {
        if (Speaker is { } speaker && speaker.Find(name) is { } clip)
            speaker.Play(clip, SoundVolume);
    }
}
