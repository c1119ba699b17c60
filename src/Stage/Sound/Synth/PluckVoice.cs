/*
 * Synthesises a plucked string with a delay line. The constructor fills the line with one period
 * from the instrument's table and works out the filters for a fixed pitch; Add plays the line
 * round and round, writing each sample back duller and weaker. Instrument sets Hold after
 * construction, and the release begins when it runs out.
 */
namespace FiveChairs.Stage;

/// <summary>Plucked strings: one period of the string's shape runs round a delay line that loses its highs first.</summary>
internal sealed class PluckVoice : Voice
{
    private const int LongestRing = Rate * 6;

    private readonly float[] _line;
    private readonly float _keep, _damping, _allPass, _end;
    private int _at;
    private float _low, _last, _lastOut, _envelope = 1, _start;

    public PluckVoice(Instrument instrument, float midi, float velocity)
    {
        var settings = instrument.Settings;
        var f = Pitch.Hz(midi);
        var w = MathF.Tau * f / Rate;

        // the loop's low-pass is chosen so that the 2.5 kHz partials ring "dull" seconds and the fundamental "ring" seconds
        var loss = MathF.Pow(10, -6 / (f * settings["dull", .5f] * (.7f + .6f * velocity)));
        var c = 1 - loss * MathF.Cos(.356f);
        // Loss is the squared gain per round, hence the -6 where a fall to a thousandth would need
        // -3. The two roots multiply to 1, and the smaller one keeps the filter stable.
        _damping = (c - MathF.Sqrt(c * c - (1 - loss) * (1 - loss))) / (1 - loss);
        var gain = (1 - _damping) / MathF.Sqrt(1 - 2 * _damping * MathF.Cos(w) + _damping * _damping);
        var register = MathF.Sqrt(220 / f);
        // Dividing by the low-pass's gain at the fundamental makes up for what it takes there; the
        // cap keeps the loop losing strength.
        _keep = MathF.Min(.9998f, MathF.Pow(10, -3 / (f * settings["ring", 3] * register)) / gain);

        var length = Rate / f - MathF.Atan2(_damping * MathF.Sin(w), 1 - _damping * MathF.Cos(w)) / w;
        // Leaves the all-pass a delay of about .3 to 1.3 samples: 100.1 splits into 99 and 1.1.
        // Near 0 its coefficient would approach 1 and it would ring itself.
        var whole = (int)(length - .3f);
        var rest = length - whole;
        _allPass = (1 - rest) / (1 + rest);
        _line = new float[whole];
        var (soft, bright) = instrument.Table(midi);
        for (var n = 0; n < whole; n++)
        {
            var k = (int)(n * (soft.Length - 1) / (float)whole);
            _line[n] = velocity * 1.6f * (soft[k] + Math.Min(1, velocity) * (bright[k] - soft[k]));
        }
        _end = Ease(settings["release", .3f] / 4);
    }

    public override bool Add(float[] to, int from, int n)
    {
        // Counted by the block, so the release starts with the block in which the hold runs out.
        Hold -= n;
        for (var i = from; i < from + n; i++)
        {
            var x = _line[_at];
            _low = (1 - _damping) * x + _damping * _low;
            var y = _allPass * (_low * _keep - _lastOut) + _last; // the fraction of a sample that tunes the string
            _last = _low * _keep;
            _lastOut = y;
            _line[_at] = y;
            if (++_at == _line.Length)
                _at = 0;
            if (Hold <= 0)
                _envelope -= _envelope * _end;
            _start += (1 - _start) * .02f;
            to[i] += x * _envelope * _start;
        }
        return _envelope > .0005f && Hold > -LongestRing;
    }
}
