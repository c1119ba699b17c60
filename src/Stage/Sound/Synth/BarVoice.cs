/*
 * Sounds a struck note as a sum of decaying sines. Each partial is a recurrence on its last two
 * samples, so Add needs no sine or exponential per sample. The constructor sets the factors and
 * first values; Add then mixes block after block into the buffer, which it doesn't clear, and
 * returns false once the voice is over.
 */
namespace FiveChairs.Stage;

/// <summary>Struck bars, bells, glasses, blocks: a few sine partials ("ratio:level:seconds,..."), each with its own decay.</summary>
internal sealed class BarVoice : Voice
{
    private const float HighestPartial = 14000;

    private readonly float[] _a, _b, _y1, _y2;
    private readonly float _end;
    private float _envelope = 1, _knock, _tap, _start;
    private float _life; // samples until the longest partial is down by 60 dB
    private Noise _noise;

    public BarVoice(Instrument instrument, float midi, float velocity, uint seed)
    {
        var f = Pitch.Hz(midi);
        var partials = instrument.Partials.Where(p => p[0] * f < HighestPartial).ToArray();
        _a = new float[partials.Length];
        _b = new float[partials.Length];
        _y1 = new float[partials.Length];
        _y2 = new float[partials.Length];
        for (var k = 0; k < partials.Length; k++)
        {
            var (ratio, level, seconds) = (partials[k][0], partials[k][1], partials[k][2]);
            var w = MathF.Tau * f * ratio / Rate;
            // The given seconds hold at 523 Hz; two octaves higher it rings half as long.
            var samples = seconds * MathF.Sqrt(523 / f) * Rate;
            // Multiplied up over that many samples this gives e^-6.9, about a thousandth.
            var decay = MathF.Exp(-6.9f / samples);
            _life = MathF.Max(_life, samples);
            _a[k] = 2 * decay * MathF.Cos(w);
            _b[k] = decay * decay;
            // With _y2 at 0, this first value starts a sine at that level. Upper partials grow
            // faster with velocity, by .85 at .5 and 1.2 at 1, so soft strokes sound duller.
            _y1[k] = .4f * velocity * level * (k == 0 ? 1 : MathF.Min(1.2f, .5f + velocity * .7f)) * MathF.Sin(w);
        }
        _knock = instrument.Settings["knock", 0] * velocity;
        _end = Ease(instrument.Settings["release", 1] / 4);
        _noise = new(seed);
    }

    public override bool Add(float[] to, int from, int n)
    {
        // Counted for the whole block, so the release starts with the block in which Hold runs
        // out.
        Hold -= n;
        _life -= n;
        for (var i = from; i < from + n; i++)
        {
            var sum = 0f;
            for (var k = 0; k < _a.Length; k++)
            {
                var y = _a[k] * _y1[k] - _b[k] * _y2[k];
                _y2[k] = _y1[k];
                _y1[k] = y;
                sum += y;
            }
            if (_knock > .0005f)
            {
                _tap += (_noise.Next() - _tap) * .2f;
                sum += _tap * _knock;
                _knock *= .996f;
            }
            if (Hold <= 0)
                _envelope -= _envelope * _end;
            // Fades in over the first samples, about nine tenths after 76, so the stroke doesn't
            // click.
            _start += (1 - _start) * .03f;
            to[i] += sum * _envelope * _start;
        }
        return _envelope > .0005f && _life > 0;
    }
}
