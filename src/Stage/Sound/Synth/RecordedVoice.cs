namespace FiveChairs.Stage;

/// <summary>A recorded note, played faster or slower, and softer and duller with less force.</summary>
internal sealed class RecordedVoice : Voice
{
    private const float ShortNote = .35f * Rate;

    private readonly short[] _sound;
    private readonly int _loop;
    private readonly float _speed, _level, _open, _end, _begin;
    private float _at, _low, _start, _envelope = 1;

    /// <param name="skipped">Seconds of the recording left out: what starts in the middle of a bow's stroke starts at once.</param>
    public RecordedVoice(RecordedNote note, float midi, float velocity, int hold, float release, float skipped)
    {
        Hold = hold;
        Note = note;
        (_sound, _loop) = (note.Samples, note.Samples.Length - note.LoopStart);
        _speed = MathF.Pow(2, (midi - note.Midi) / 12);
        _level = velocity / short.MaxValue;
        _open = Math.Clamp(.25f + .75f * velocity, .3f, 1);
        _end = Ease(release / 4);
        _at = Math.Max(skipped * Rate, note.Rise * (1 - (hold / ShortNote))); // in a short note bow and breath hurry
        (_start, _begin) = _at > 0 ? (0, Ease(.004f)) : (1, 0);
    }

    public RecordedNote Note { get; }

    public override bool Add(float[] to, int from, int n)
    {
        Hold -= n;
        // Most of the time that music takes is spent here: what changes with each sample is kept out of memory.
        var (sound, speed, open, level) = (_sound, _speed, _open, _level);
        var (at, low, start, envelope) = (_at, _low, _start, _envelope);
        var (last, end) = (sound.Length - 1, Hold <= 0 ? _end : 0);
        var isOver = false;
        foreach (ref var x in to.AsSpan(from, n))
        {
            if (at >= last)
            {
                if (_loop == 0)
                {
                    isOver = true;
                    break;
                }
                at -= _loop;
            }
            var k = (int)at;
            low += (sound[k] + (at - k) * (sound[k + 1] - sound[k]) - low) * open;
            envelope -= envelope * end;
            start += (1 - start) * _begin;
            x += low * level * envelope * start;
            at += speed;
        }
        (_at, _low, _start, _envelope) = (at, low, start, envelope);
        return !isOver && envelope > .0005f;
    }
}
