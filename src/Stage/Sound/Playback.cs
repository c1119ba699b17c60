namespace FiveChairs.Stage;

/// <summary>One clip being played.</summary>
public sealed class Playback
{
    private readonly Clip _first;
    private readonly Clip? _follower;
    private readonly bool _loop;
    private readonly float _pitch;
    private readonly Func<double> _realSeconds;
    private readonly ICardVoice? _voice;
    private double _started;
    private double? _pausedAt;
    private bool _stopped;

    internal Playback(Clip clip, float volume, float pitch, bool loop, Clip? follower, double from, Func<double> realSeconds, ICardVoice? voice)
    {
        (_first, _pitch, _loop, _follower, _realSeconds, _voice) = (clip, pitch, loop, follower, realSeconds, voice);
        Volume = volume;
        _started = realSeconds() - from;
    }

    /// <summary>What is heard now: the follower, once the first clip is over.</summary>
    public Clip Clip => _follower != null && Played >= _first.Seconds ? _follower : _first;

    public float Volume
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            _voice?.SetVolume(field);
        }
    }

    /// <summary>Seconds into the clip that is heard now.</summary>
    public double Position
    {
        get
        {
            var clip = Clip;
            var seconds = clip == _first ? Played : Played - _first.Seconds;
            return IsEndless ? clip.Around(seconds) : Math.Min(seconds, clip.Seconds);
        }
    }

    /// <summary>The second at which the next section of the music begins: where it can go on later.</summary>
    public double NextSection => Clip.IsHeard ? Clip.SectionAfter(Position) : 0;

    public bool IsPaused => _pausedAt != null && !_stopped;

    /// <summary>False when it is over, stopped or paused.</summary>
    public bool IsPlaying => !_stopped && _pausedAt == null && !IsOver;

    /// <summary>True when it will not be heard again: played to the end or stopped.</summary>
    public bool IsOver => _stopped || (!IsEndless && Played >= _first.Seconds);

    private bool IsEndless => _loop || _follower != null;

    private double Played => ((_pausedAt ?? _realSeconds()) - _started) * _pitch;

    public void Pause()
    {
        if (!IsPlaying)
            return;
        _pausedAt = _realSeconds();
        _voice?.Pause();
    }

    public void Resume()
    {
        if (!IsPaused)
            return;
        _started += _realSeconds() - _pausedAt!.Value; // paused, so it is set
        _pausedAt = null;
        _voice?.Resume();
    }

    public void Stop()
    {
        if (_stopped)
            return;
        _stopped = true;
        _voice?.Stop();
    }
}
