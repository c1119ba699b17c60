namespace FiveChairs.Stage;

/// <summary>The device that makes clips audible. Without one the game runs on in silence and keeps the same time.</summary>
public interface ISoundCard
{
    /// <summary>Of its volume, what each sound gets: a big blow over loud music is three at once, and they have to find room.</summary>
    const float Share = 0.5f;

    /// <summary>Starts a clip; null when it can't be heard (no free voice).</summary>
    /// <param name="from">Seconds of music that are left out.</param>
    ICardVoice? Play(Clip clip, float volume, float pitch, bool loop, Clip? follower, double from);

    /// <summary>Once a frame.</summary>
    void Update();
}

/// <summary>One clip that sounds on the card.</summary>
public interface ICardVoice
{
    void SetVolume(float volume);

    void Pause();

    void Resume();

    void Stop();
}
