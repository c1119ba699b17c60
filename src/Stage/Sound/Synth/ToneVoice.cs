/*
 * Sounds a note by running one or more slightly detuned readers through a soft and a bright wave
 * table, adding breath and shaping the sum with an envelope. The constructor settles what stays
 * fixed for the note. Add then works out vibrato and pitch once for each block and the envelope
 * for each sample, until the released note has faded.
 */
namespace FiveChairs.Stage;

/// <summary>Blown and bowed instruments: detuned wave tables, envelope, late vibrato, breath.</summary>
internal sealed class ToneVoice : Voice
{
    private readonly float[] _soft, _bright, _phase, _detune;
    private readonly float _step, _vibrato, _rate, _air, _level, _sustain, _up, _down, _end, _glow, _tremolo, _turn;
    private float _envelope, _time, _breath, _chiff = 1;
    private Noise _noise;
    private bool _peaked;

    public ToneVoice(Instrument instrument, float midi, float velocity, uint seed)
    {
        var settings = instrument.Settings;
        _noise = new(seed);
        (_soft, _bright) = instrument.Table(midi);
        // Table entries to advance for each sample. The last entry serves only as a right
        // neighbour, so a turn is the length less one.
        _step = Pitch.Hz(midi) * (_soft.Length - 1) / Rate;

        var voices = (int)settings["voices", 1];
        var spread = settings["spread", 7];
        _phase = new float[voices];
        _detune = new float[voices];
        for (var k = 0; k < voices; k++)
        {
            _phase[k] = voices == 1 ? 0 : _noise.Share() * (_soft.Length - 1);
            var cents = k switch { 0 => 0, 1 => spread, _ => -spread } + _noise.Next() * 1.5f;
            _detune[k] = MathF.Pow(2, cents / 1200);
        }

        _vibrato = settings["vibrato", 10] / 1731; // cents to a share of the frequency
        _rate = settings["rate", 5.2f] * (1 + .06f * _noise.Next());
        _turn = _noise.Share() * MathF.Tau;
        _tremolo = settings["tremolo", .06f];
        _air = settings["air", 0];
        _sustain = settings["sustain", .8f];
        _glow = Math.Clamp(velocity, 0, 1);
        // Further voices sound at .45, which adds about .2 of power each; dividing by the root
        // keeps the loudness level.
        _level = velocity / MathF.Sqrt(1 + .2f * (voices - 1));
        // The envelope aims at 1.25 and passes 1 after about 1.6 time constants, hence the
        // division. Force shortens the attack, from 1.3 times the setting down to .8.
        _up = Ease(settings["attack", .04f] * (1.3f - .5f * _glow) / 1.6f);
        _down = Ease(settings["decay", .3f]);
        _end = Ease(settings["release", .12f] / 4);
    }

    public override bool Add(float[] to, int from, int n)
    {
        _time += (float)n / Rate;
        // Counted down before the loop, so the release begins with the block in which Hold runs
        // out.
        Hold -= n;
        // Vibrato sets in after .2 seconds and is full a third of a second later.
        var late = Math.Clamp((_time - .2f) * 3, 0, 1) * MathF.Sin(_rate * MathF.Tau * _time + _turn);
        var pace = _step * (1 + _vibrato * late - .006f * MathF.Exp(-_time * 45)); // slides up into the note a little
        var loud = _level * (1 + _tremolo * late);
        for (var i = from; i < from + n; i++)
        {
            if (Hold <= 0)
                _envelope -= _envelope * _end;
            else if (_peaked)
                _envelope += (_sustain - _envelope) * _down;
            else if ((_envelope += (1.25f - _envelope) * _up) >= 1)
                _peaked = true;

            to[i] += (Strings(pace) + Breath()) * _envelope * loud;
        }
        return Hold > 0 || _envelope > .0002f;
    }

    private float Strings(float pace)
    {
        // The tone grows brighter with force and duller as the envelope falls.
        var mix = _glow * (.4f + .6f * _envelope);
        var sum = 0f;
        for (var k = 0; k < _phase.Length; k++)
        {
            var x = _phase[k] + pace * _detune[k];
            if (x >= _soft.Length - 1)
                x -= _soft.Length - 1;
            _phase[k] = x;
            var at = (int)x;
            var part = x - at;
            var a = _soft[at] + part * (_soft[at + 1] - _soft[at]);
            var b = _bright[at] + part * (_bright[at + 1] - _bright[at]);
            sum += (a + mix * (b - a)) * (k == 0 ? 1 : .45f); // never equal, or they would cancel each other out
        }
        return sum;
    }

    private float Breath()
    {
        if (_air <= 0)
            return 0;
        _breath += (_noise.Next() - _breath) * .25f;
        // The puff at the start halves about every 1400 samples and leaves the steady .35.
        _chiff *= .9995f;
        return _breath * _air * (.35f + _chiff);
    }
}
