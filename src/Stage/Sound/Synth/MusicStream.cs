namespace FiveChairs.Stage;

/// <summary>Makes 16-bit stereo music just before it is heard. Notes and echoes ring on over the loop's seam.</summary>
public sealed class MusicStream
{
    private const int LastEcho = 4 * Voice.Rate;

    private readonly Band _band;
    private readonly Mixer _mixer;
    private Score _score;
    private Score? _follower;
    private readonly HashSet<RecordedNote> _atHand = new(ReferenceEqualityComparer.Instance); // or they would have to be unpacked again
    private Noise _noise = new(7);
    private bool _loop;
    private int _now, _next;

    /// <param name="from">The sample with which it begins.</param>
    internal MusicStream(Band band, Score score, bool loop, Score? follower, int from)
    {
        (_band, _score, _loop, _follower) = (band, score, loop, follower);
        _mixer = new(score.Room);
        Seek(from);
    }

    /// <summary>True when the piece is over and its echo has died away.</summary>
    public bool Ended => _now > _score.Length + LastEcho;

    /// <summary>Fills a buffer of left and right samples in turn.</summary>
    public void Read(short[] to)
    {
        for (var done = 0; done < to.Length / 2;)
        {
            if (_now == _score.Length)
                Continue();
            var n = Math.Min(Mixer.Block, to.Length / 2 - done);
            if (_now < _score.Length)
                n = Math.Min(n, _score.Length - _now);
            for (; _next < _score.Notes.Length && _score.Notes[_next].Start < _now + n; _next++)
                Start(_score.Notes[_next]);
            _mixer.Mix(n, _score.Gain);
            for (var i = 0; i < n; i++, done++)
            {
                to[2 * done] = (short)(_mixer.Left[i] * 32000);
                to[2 * done + 1] = (short)(_mixer.Right[i] * 32000);
            }
            _now += n;
        }
    }

    private void Continue()
    {
        if (_follower != null)
        {
            (_score, _follower, _loop) = (_follower, null, true);
            Seek(0);
        }
        else if (_loop)
        {
            Seek(_score.LoopStart);
        }
    }

    private void Seek(int sample)
    {
        _now = sample;
        _next = Array.FindIndex(_score.Notes, note => note.Start >= sample);
        if (_next < 0)
            _next = _score.Notes.Length;
    }

    private void Start(Note note)
    {
        var part = note.Part;
        foreach (var voice in _band.Play(part, note, new(_noise.Seed())))
        {
            voice.Left = part.Volume * MathF.Sqrt(.5f - part.Pan / 2);
            voice.Right = part.Volume * MathF.Sqrt(.5f + part.Pan / 2);
            voice.Room = part.Volume * part.Room * .5f;
            voice.Wait = note.Start - _now;
            _mixer.Add(voice);
            if (voice is RecordedVoice recorded)
                _atHand.Add(recorded.Note);
        }
    }
}
