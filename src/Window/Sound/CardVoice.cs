using FiveChairs.Stage;
using Microsoft.Xna.Framework.Audio;

namespace FiveChairs.Window;

/// <summary>Something that sounds on the card until it is over or stopped.</summary>
internal abstract class CardVoice(SoundEffectInstance card) : ICardVoice, IDisposable
{
    protected bool IsStopped { get; private set; }

    protected bool IsPaused { get; private set; }

    public void SetVolume(float volume)
    {
        if (!IsStopped)
            card.Volume = Math.Clamp(volume, 0, 1) * ISoundCard.Share;
    }

    public abstract void Start();

    /// <summary>Once a frame; false when it is over.</summary>
    public abstract bool Update();

    public void Pause()
    {
        if (IsStopped)
            return;
        IsPaused = true;
        if (card.State == SoundState.Playing)
            card.Pause();
    }

    public void Resume()
    {
        if (IsStopped)
            return;
        IsPaused = false;
        if (card.State == SoundState.Paused)
            card.Resume(); // music that was paused before its first note starts with the next frame
    }

    public void Stop()
    {
        if (!IsStopped)
            card.Stop();
        IsStopped = true;
    }

    public virtual void Dispose()
    {
        IsStopped = true;
        card.Dispose();
    }
}
