namespace FiveChairs.Stage;

/// <summary>Plays clips. What plays, and for how long, is counted here in real seconds, so it is the same with and without a sound card.</summary>
public sealed class Speaker(SoundLibrary sounds, Func<double> realSeconds, ISoundCard? card = null)
{
    /// <summary>The clip of this name, or null when there is none.</summary>
    public Clip? Find(string name) => sounds.Find(name);

    /// <summary>Starts a clip. A follower takes over, without a gap, when the clip has been played once, and repeats.</summary>
    /// <param name="pitch">Speed of the sound: 2 is an octave up. Music ignores it.</param>
    /// <param name="from">Seconds of music that are left out.</param>
    public Playback Play(Clip clip, float volume = 1, float pitch = 1, bool loop = false, Clip? follower = null, double from = 0) =>
        new(clip, volume, clip.IsMusic ? 1 : pitch, loop, follower, from, realSeconds, card?.Play(clip, volume, pitch, loop, follower, from));

    public void Update() => card?.Update();
}
