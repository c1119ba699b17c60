namespace FiveChairs.Game;

public sealed partial class MediaLibrary
{
    private const float BattleOverlapSeconds = 0.1f;
    private const float HushedShare = 0.3f;

    private readonly List<SfxData> _clipsInPlay = [];
    private int _hushes;
    private float _volumeBeforeHush = 1;

    /// <summary>A sound effect that plays.</summary>
    public sealed record SfxData(Clip Clip, double StartTime, Playback Playback)
    {
        public string Id { get; } = $"{Clip.Name}{Clip.GetHashCode()}";
    }

    /// <summary>Stops a sound; does nothing before it has started.</summary>
    public sealed class ActionWrapper
    {
        public Action Action { get; set; } = static () => { };
    }

    /// <summary>The music's share of its volume: less while a sound wants to be heard above it.</summary>
    private float Hush => _hushes > 0 ? HushedShare : 1;

    /// <summary>Plays a sound once. With a <paramref name="duration"/> it ends after so many real seconds, and repeats until then.</summary>
    public static void PlayAudio(string name, float duration = 0) => Play(name, duration: duration);

    public static void PlayAudioWithDelay(string name, float delay) => Play(name, delay: delay);

    public static void PlayAudioPitch(string name, float pitch) => Play(name, pitch: pitch);

    /// <summary>Repeats as long as the game runs.</summary>
    public static void PlayAudioOnLoop(string name) => Play(name, loop: true);

    public static void PlayAudioIgnoreOverlapCheck(string name, float duration = 0) => Play(name, ignoreOverlap: true, duration: duration);

    /// <summary>Repeats until the returned action is called; meanwhile the music can be softer.</summary>
    public static ActionWrapper PlayAudioUntilStopped(string name, bool fadeMusic) => Play(name, loop: true, duration: -1, fadeMusic: fadeMusic);

    /// <summary>Keeps one clip from piling up when it is asked for many times in a short while.</summary>
    public static bool CanPlaySound(Clip clip)
    {
        var window = TableState.Current is { IsInBattleMode: true } ? BattleOverlapSeconds : clip.Seconds / 2;
        return !Instance._clipsInPlay.Exists(sound => sound.Clip == clip && Scene.Current.Clock.Game - sound.StartTime < window);
    }

    private static ActionWrapper Play(
        string name, bool ignoreOverlap = false, float delay = 0, float pitch = 1, bool loop = false, float duration = 0, bool fadeMusic = false)
    {
        var stop = new ActionWrapper();
        if (Speaker is { } speaker && name.Length > 0)
            Instance.Run(Instance.Sound(speaker, ignoreOverlap, name, delay, pitch, loop, stop, duration, fadeMusic));
        return stop;
    }

    private IEnumerator<Wait> Sound(
        Stage.Speaker speaker, bool ignoreOverlap, string name, float delay, float pitch, bool loop, ActionWrapper stop, float duration, bool fadeMusic)
    {
        if (speaker.Find(name) is not { } clip)
        {
            Log.Warning($"There is no audio called {name}");
            yield break;
        }

        if (delay > 0)
            yield return Wait.Seconds(delay);
        if (!ignoreOverlap && !CanPlaySound(clip))
        {
            Log.Warning($"Clip {name} is already playing!");
            yield break;
        }

        var playback = speaker.Play(clip, SoundVolume, pitch, loop || duration > clip.Seconds);
        var sound = new SfxData(clip, Scene.Current.Clock.Game, playback);
        _clipsInPlay.Add(sound);
        var hushes = fadeMusic;
        if (hushes)
            HushMusic();
        stop.Action = Stop;
        yield return duration > 0 ? Wait.RealSeconds(duration) : Wait.Until(() => playback.IsOver);
        Stop();
        _clipsInPlay.Remove(sound);

        void Stop()
        {
            playback.Stop();
            if (hushes)
                RaiseMusic();
            hushes = false;
        }
    }

    private void HushMusic()
    {
        if (++_hushes > 1 || _music is not { } music)
            return;
        // Music that is still rising has its full volume ahead.
        _volumeBeforeHush = _rising == music ? MusicVolume : music.Volume;
        Scene.Current.Tweens.StopAll(music);
        music.Volume = _volumeBeforeHush * HushedShare;
    }

    private void RaiseMusic()
    {
        if (--_hushes == 0)
            _music?.Volume = _volumeBeforeHush;
    }
}
