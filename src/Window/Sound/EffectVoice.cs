/*
 * Plays one instance of a sound effect, which the constructor sets up and hands to the base class
 * for volume, pausing and disposal.
 */
using Microsoft.Xna.Framework.Audio;

namespace FiveChairs.Window;

/// <summary>A sound effect that plays.</summary>
internal sealed class EffectVoice : CardVoice
{
    private readonly SoundEffectInstance _card;

    public EffectVoice(SoundEffect effect, float pitch, bool loop)
    {
        _card = Take(effect.CreateInstance());
        _card.IsLooped = loop;
        // A factor of 2 gives 1, 0.5 gives -1, and 4 is cut to 1; the floor keeps zero out of the
        // logarithm.
        _card.Pitch = Math.Clamp(MathF.Log2(Math.Max(pitch, .01f)), -1, 1); // the card counts in octaves
    }

    public override void Start() => _card.Play();

    public override bool Update() => !IsStopped && (IsPaused || _card.State != SoundState.Stopped);
}
