/*
 * Plays battle sounds by name and hands out effect templates. The methods with a fixed name go
 * through PlayAudio, which stays silent when the speaker or the clip is missing. Delays and
 * cut-offs are tweens that change nothing on the way and act only when they land.
 */
namespace FiveChairs.Game;

public static partial class MediaLibrary
{
    /// <summary>Plays a sound once; a <paramref name="duration"/> above 0 cuts it short.</summary>
    public static void PlayAudio(string name, float duration = 0)
    {
        if (Speaker is not { } speaker || speaker.Find(name) is not { } clip)
            return;
        var playback = speaker.Play(clip, SoundVolume);
        if (duration > 0)
            Scene.Current.Tweens.Start(playback, duration, static _ => { }).Landed = playback.Stop;
    }

    /// <summary>
    /// Clip and volume are looked up when the delay ends, not when this is called.
    /// </summary>
    public static void PlayAudioWithDelay(string name, float delay)
    {
        if (Speaker is null || name.Length == 0)
            return;
        // A tween without length lands inside Start, before Landed is set, and the sound would be
        // lost; so 0 or less plays at once.
        if (delay <= 0)
            PlayAudio(name);
        else
            Scene.Current.Tweens.Start(name, delay, static _ => { }).Landed = () => PlayAudio(name);
    }

    public static void PlayCharacterAttackSound() => PlayAudio("character-attack");

    public static void PlayCharacterHitSound() => PlayAudio("character-hit");

    public static void PlayChickenSound() => PlayAudio("effect-chicken");

    public static void PlayLevelUpSound() => PlayAudio("level-up");

    public static void PlayUseItemSound() => PlayAudio("use-item");

    /// <summary>The template of an effect. Without effects at all, as in simulations, there is none and nobody minds.</summary>
    public static Effect? GetEffectByName(string name)
    {
        if (name.Length == 0 || Scene.Current.Find<EffectTemplates>() is not { } templates)
            return null;
        // Unlike missing templates, an unknown name is logged; callers must still be ready for
        // null.
        if (!templates.TryGetValue(name, out var effect))
            Log.Error($"Could not find Effect called {name}");
        return effect;
    }
}
