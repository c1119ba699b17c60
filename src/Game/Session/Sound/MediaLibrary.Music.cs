namespace FiveChairs.Game;

public sealed partial class MediaLibrary
{
    private const float CrossFadeSeconds = 0.25f;

    private Playback? _music;
    private Playback? _rising; // not yet at its full volume
    private Playback? _leaving; // silence follows it
    private readonly HashSet<string> _fightsHeard = []; // those whose second piece comes next
    private bool _beganAtHome; // the last fight, with its region's tune
    private readonly Dictionary<string, double> _heard = []; // seconds into each piece, when another one came

    /// <summary>The music now playing, or none.</summary>
    public static Playback? CurrentMusic => Scene.Current.Find<MediaLibrary>()?._music;

    /// <summary>Plays a piece in place of the current one; one that plays already just goes on.</summary>
    public static void PlayMusic(string name, bool loop = true, bool crossFade = true)
    {
        if (Speaker is { } speaker)
            Instance.Change(speaker, InRegion(speaker, name), loop, crossFade);
    }

    /// <summary>Plays an intro once and then, without a gap, the piece itself.</summary>
    public static void PlayMusicWithIntro(string name, string introName)
    {
        if (Speaker is { } speaker)
            Instance.Run(Instance.IntroThenMusic(speaker, InRegion(speaker, name), InRegion(speaker, introName)));
    }

    /// <summary>The music of a place: its region's theme or, without one, that of its kind. Unless forced, it doesn't cut off a battle's music.</summary>
    public static void PlayPlaceMusic(PlaceMusic placeMusic, bool forceStart, string theme = "")
    {
        if (!forceStart && CurrentMusic is { } music && music.Clip.Name.StartsWith("music-battle", StringComparison.Ordinal))
            return;
        if (Speaker is { } speaker && (theme.Length > 0 ? theme : ThemeOf(placeMusic)) is { } name)
            Instance.Change(speaker, name, loop: name.Length > 0, crossFade: true, goesOn: true);
    }

    private static string? ThemeOf(PlaceMusic placeMusic) => placeMusic switch
    {
        PlaceMusic.Forest => "music-forest1",
        PlaceMusic.Plains => "music-plains1",
        PlaceMusic.Village => "music-village1",
        PlaceMusic.Dungeon => "music-dungeon1",
        PlaceMusic.Gloomy => "music-gloomy",
        PlaceMusic.BigTown => "music-bigtown",
        PlaceMusic.Desert => "music-desert",
        PlaceMusic.Credits => "", // fades out and leaves silence
        PlaceMusic.Tavern => "music-tavern",
        PlaceMusic.Oriental => "music-oriental",
        _ => null,
    };

    /// <summary>The name that a place's theme gives to its region: "swamp" for "music-swamp".</summary>
    public static string RegionOf(Place place) =>
        (place.Theme.Length > 0 ? place.Theme : ThemeOf(place.PlaceMusic) ?? "").Replace("music-", "", StringComparison.Ordinal);

    /// <summary>Fights, victories and defeats sound like the region they happen in, where it has a way of its own to play them.</summary>
    private static string InRegion(Stage.Speaker speaker, string name)
    {
        if (!name.StartsWith("music-battle", StringComparison.Ordinal)
            && !name.StartsWith("music-victory", StringComparison.Ordinal)
            && !name.StartsWith("music-fail", StringComparison.Ordinal))
            return name;
        if (Journey.Current.CurrentPlace is not { } here)
            return name;
        var local = $"{name}@{RegionOf(here)}";
        return speaker.Find(local) is null ? name : local;
    }

    public static void PlayBattleMusic(BattleMusic music)
    {
        switch (music)
        {
            case BattleMusic.Easy:
                PlayFightMusic("music-battle-easy");
                break;
            case BattleMusic.Hard:
                PlayFightMusic("music-battle-hard");
                break;
            case BattleMusic.Boss:
                PlayMusicWithIntro("music-battle-boss", "music-battle-boss-intro");
                break;
            case BattleMusic.Dragon:
                PlayMusicWithIntro("music-battle-dragon", "music-battle-dragon-intro");
                break;
        }
    }

    // There are so many that each has two pieces, in turn: only the first begins with the region's tune, and never in two fights
    // running. A fight that follows at once goes on with the same.
    private static void PlayFightMusic(string piece)
    {
        if (Speaker is null)
            return;
        var heard = Instance._fightsHeard;
        if (CurrentMusic?.Clip.Name.StartsWith(piece, StringComparison.Ordinal) != true)
            Instance._beganAtHome = !heard.Remove(piece) && !Instance._beganAtHome && heard.Add(piece);
        PlayMusic(heard.Contains(piece) ? piece : piece + "-2");
    }

    public static void PlayMenuMusic() => PlayMusic("main-theme");

    /// <summary>Starts the current music and lets it rise to the player's volume.</summary>
    public static void StartMusic()
    {
        if (CurrentMusic is not { } music)
            return;
        music.Resume();
        Instance.Rise(music);
    }

    public static void FadeOutMusic(float delay)
    {
        if (CurrentMusic is not { } music)
            return;
        Instance._leaving = music;
        Instance.Leave(music, delay);
    }

    public static void SetMusicVolume(float value)
    {
        SaveManager.Shared?.MusicVolume = value;
        if (CurrentMusic is not { } music)
            return;
        music.Volume = value;
        Instance._volumeBeforeHush = value;
    }

    /// <param name="goesOn">With the section that would have come next: whoever comes back from many fights would know the beginning by heart.</param>
    private void Change(Stage.Speaker speaker, string name, bool loop, bool crossFade, Clip? follower = null, bool goesOn = false)
    {
        var isLeaving = _music is not null && _music == _leaving;
        _leaving = null;
        if (_music?.Clip.Name == name)
        {
            if (isLeaving)
                StartMusic();
            return;
        }

        if (_music is { } old)
            Leave(old, crossFade ? CrossFadeSeconds : 0);
        _music = null;
        if (speaker.Find(name) is not { } clip)
        {
            // Asking for no music at all is the way to have silence.
            if (name.Length > 0)
                Log.Warning($"Music {name} not found!");
            return;
        }

        var volume = crossFade ? 0 : MusicVolume * Hush;
        var from = goesOn ? _heard.GetValueOrDefault(name) : 0;
        var music = _music = speaker.Play(clip, volume, loop: loop, follower: follower, from: from);
        if (crossFade)
        {
            _rising = music;
            music.Pause();
            Run(StartLater(music));
        }
    }

    private IEnumerator<Wait> StartLater(Playback music)
    {
        yield return Wait.Seconds(CrossFadeSeconds);
        if (_music == music && _leaving != music)
            StartMusic();
    }

    private IEnumerator<Wait> IntroThenMusic(Stage.Speaker speaker, string name, string introName)
    {
        var intro = speaker.Find(introName);
        Change(speaker, introName, false, true, speaker.Find(name));
        if (intro is null)
            yield break;
        yield return Wait.RealSeconds((float)intro.Seconds);
        // The intro goes on to the piece by itself; other music that started meanwhile stays.
        if (_music is null)
            Change(speaker, name, true, false);
    }

    private void Rise(Playback music)
    {
        var from = music.Volume;
        Scene.Current.Tweens.StopAll(music);
        Scene.Current.Tweens.Start(music, CrossFadeSeconds, Raise, realTime: true).Landed = () => _rising = null;

        void Raise(float share) => music.Volume = from + (((MusicVolume * Hush) - from) * share);
    }

    private void Leave(Playback music, float seconds)
    {
        _heard[music.Clip.Name] = music.NextSection;
        var from = music.Volume;
        Scene.Current.Tweens.StopAll(music);
        Scene.Current.Tweens.Start(music, seconds, share => music.Volume = from * (1 - share), realTime: true).Landed = () => Forget(music);
        if (seconds <= 0)
            Forget(music); // landed before it could be told what to do then
    }

    private void Forget(Playback music)
    {
        music.Stop();
        if (_music == music)
            _music = null;
    }
}
