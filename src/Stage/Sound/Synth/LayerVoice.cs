/*
 * Generates one layer of a sound effect, either a tone from a sine or an instrument's table, or
 * noise through a resonant filter. Add calls Turn every 16 samples to set pitch and loudness from
 * the time passed, and Tone or Hiss makes the samples between. Phase, filter and envelope carry
 * over from call to call, so blocks must be asked for in order.
 */
namespace FiveChairs.Stage;

/// <summary>The layers of sound effects: "tone" (f=from>to, wave=an instrument) and "noise" (a band of noise round f).</summary>
internal sealed class LayerVoice : Voice
{
    private const int Step = 16; // samples

    private readonly float[] _f, _table;
    private readonly float _length, _attack, _curve, _damping, _wobble, _rate, _bend;
    private readonly bool _isTone;
    private float _time, _phase, _low, _band, _loud, _growth, _pace;
    private int _steps;
    private Noise _noise;

    public LayerVoice(SoundLine line, float bend, Band instruments, uint seed)
    {
        _noise = new(seed);
        line.Allow("f", "wave", "len", "attack", "curve", "q", "wobble", "rate", "at", "vol", "times", "every", "fade", "loose", "bend");
        _bend = bend;
        _f = line.List("f", "440");
        // One table serves the whole glide. It is that of the highest f, because a lower note's
        // table can hold more harmonics, which would be carried too high.
        _table = line.Value("wave") is { Length: > 0 } wave ? instruments.Find(wave, line).Table(Pitch.Midi(_f.Max())).Bright : [];
        _length = line["len", .2f];
        _attack = line["attack", .002f];
        _curve = line["curve", 2.5f];
        _damping = 1 / line["q", 2];
        _wobble = line["wobble", 0];
        _rate = line["rate", 6];
        _isTone = line.Words[0] == "tone";
    }

    public override bool Add(float[] to, int from, int n)
    {
        for (var i = from; i < from + n; i++)
        {
            if (_steps == 0 && !Turn())
                return false;
            _steps--;
            _loud += _growth;
            to[i] += _loud * (_isTone ? Tone() : Hiss());
        }
        return true;
    }

    // Pitch and loudness move in small steps: counting them anew for each sample would take most of the time.
    private bool Turn()
    {
        var x = _time / _length;
        if (x >= 1)
            return false;
        _steps = Step;
        _time += (float)Step / Rate;
        // Time has already moved on, so this is the loudness at the end of the step, and Add
        // climbs to it in a straight line. Halfway through, a curve of 2.5 leaves .5^2.5, about
        // .18.
        var next = Math.Min(1, _time / _attack) * MathF.Pow(Math.Max(0, 1 - _time / _length), _curve);
        _growth = (next - _loud) / Step;
        var hz = Hz(x);
        if (_isTone)
            _pace = hz / Rate;
        else
            _pace = Math.Min(2 * MathF.Sin(MathF.PI * Math.Min(hz, 7000) / Rate), 1.6f / (_damping + .5f)); // stays stable
        return true;
    }

    private float Hz(float x)
    {
        var glide = 1 + _wobble * MathF.Sin(MathF.Tau * _rate * _time);
        if (_f.Length == 1)
            return _bend * _f[0] * glide;
        // Glides by equal ratios: f=200>800>400 at x=.75 is halfway through leg 1, about 566 Hz.
        // The Min keeps leg + 1 inside the array.
        var leg = Math.Min((int)(x * (_f.Length - 1)), _f.Length - 2);
        return _bend * _f[leg] * MathF.Pow(_f[leg + 1] / _f[leg], x * (_f.Length - 1) - leg) * glide;
    }

    private float Tone()
    {
        _phase = (_phase + _pace) % 1;
        return _table.Length == 0 ? .5f * MathF.Sin(MathF.Tau * _phase) : 1.5f * _table[(int)(_phase * (_table.Length - 1))];
    }

    private float Hiss()
    {
        _low += _pace * _band;
        _band += _pace * (_noise.Next() - _low - _damping * _band);
        // The filter's peak grows as the damping shrinks; multiplying by it keeps a high q from
        // getting louder.
        return _band * _damping;
    }
}
