namespace FiveChairs.Game;

/// <summary>Plays one piece of music at a time and any number of sound effects, by name, at the player's volumes.</summary>
/// <remarks>What nobody calls is there for whoever counts, reports or adds content.</remarks>
public sealed partial class MediaLibrary : Component
{
    /// <summary>Made when first needed, so that a single screen or fight can be heard as well.</summary>
    public static MediaLibrary Instance => Scene.Current.Find<MediaLibrary>() ?? Scene.Current.Root.Add(new MediaLibrary());

    private static Stage.Speaker? Speaker => Scene.Current.Find<Stage.Speaker>();

    private static float MusicVolume => SaveManager.Shared?.MusicVolume ?? 1;

    private static float SoundVolume => SaveManager.Shared?.SoundVolume ?? 1;

    public override void Wake() => Scene.Current.Provide(this);

    public override void Destroyed()
    {
        _music?.Stop();
        foreach (var sound in _clipsInPlay)
            sound.Playback.Stop();
        Scene.Current.Withdraw(this);
    }

    /// <summary>None when there is no such clip, or no speaker.</summary>
    public static Clip? GetAudio(string name) => Speaker?.Find(name);
}
