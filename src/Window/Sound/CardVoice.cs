using FiveChairs.Stage;
using Microsoft.Xna.Framework.Audio;

namespace FiveChairs.Window;

/// <summary>Something that sounds on the card until it is over or stopped.</summary>
internal abstract class CardVoice : ICardVoice, IDisposable
{
    private SoundEffectInstance? _card;
    private float _volume;

    protected bool IsStopped { get; private set; }

    protected bool IsPaused { get; private set; }

    public void SetVolume(float volume)
    {
        _volume = Math.Clamp(volume, 0, 1) * ISoundCard.Share;
        if (!IsStopped)
            _card?.Volume = _volume;
    }

    public abstract void Start();

    /// <summary>Once a frame; false when it is over.</summary>
    public abstract bool Update();

    public void Pause()
    {
        if (IsStopped)
            return;
        IsPaused = true;
        if (_card?.State == SoundState.Playing)
            _card.Pause();
    }

    public void Resume()
    {
        if (IsStopped)
            return;
        IsPaused = false;
        if (_card?.State == SoundState.Paused)
            _card.Resume(); // music that was paused before its first note starts with the next frame
    }

    public void Stop()
    {
        if (!IsStopped)
            _card?.Stop();
        IsStopped = true;
    }

    public virtual void Dispose()
    {
        IsStopped = true;
        _card?.Dispose();
    }

    /// <summary>What makes it audible; music takes its own only once it begins.</summary>
    protected T Take<T>(T card)
        where T : SoundEffectInstance
    {
        card.Volume = _volume;
        _card = card;
        return card;
    }
}
