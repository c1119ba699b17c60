namespace FiveChairs.Stage;

/// <summary>An instrument of instruments.txt: its spectrum and how it starts, holds and ends a note.</summary>
internal sealed class Instrument
{
    private const int TableSize = 1024;
    private const float HighestHarmonic = 9000; // so nothing aliases or hisses

    private readonly Dictionary<int, (float[] Soft, float[] Bright)> _tables = [];
    private readonly float[][] _body;
    private readonly string _kind;
    private readonly RecordedNotes? _recorded;

    /// <param name="recordings">Instruments that have a folder in there are played from it.</param>
    public Instrument(SoundLine line, string recordings)
    {
        Settings = line;
        _kind = line.Word(1, "its kind: tone, pluck or bar");
        if (_kind is not ("tone" or "pluck" or "bar"))
            throw line.Error($"unknown kind \"{_kind}\"; it can be tone, pluck or bar");
        line.Allow(
            "level", "release", "strings", "detune", "octave", "slope", "even", "body", "air", "attack", "decay", "sustain", "vibrato",
            "rate", "tremolo", "voices", "spread", "pick", "ring", "dull", "partials", "knock", "recorded", "skip", "trim", "tune");
        _body = line.Table("body", 2);
        Partials = line.Table("partials", 3);
        if (_kind == "bar" && Partials.Length == 0)
            throw line.Error("a bar needs partials=ratio:level:seconds,...");
        var folder = Path.Combine(recordings, line.Value("recorded", line.Words[0]));
        _recorded = RecordedNotes.Find(folder, isHeld: _kind == "tone", line.Table("trim", 2), line.Table("tune", 2));
    }

    public SoundLine Settings { get; }

    public float[][] Partials { get; }

    /// <summary>One period of the tone at this pitch, soft and bright.</summary>
    public (float[] Soft, float[] Bright) Table(float midi)
    {
        var key = (int)MathF.Round(midi);
        var slope = Settings["slope", 2];
        lock (_tables)
            return _tables.TryGetValue(key, out var table) ? table : _tables[key] = (Period(key, slope + .7f), Period(key, slope));
    }

    /// <summary>The voices of one note: one, or several strings a little apart.</summary>
    public IEnumerable<Voice> Play(float midi, float velocity, int hold, Noise noise)
    {
        midi += Settings["octave", 0] * 12;
        if (_recorded?.Near(midi) is { } note)
        {
            // No two strokes are quite the same: 2 cents and a third of a decibel apart at most.
            var (bend, force) = (.02f * noise.Next(), 1 + (.04f * noise.Next()));
            yield return new RecordedVoice(note, midi + bend, velocity * force / .9f, hold, Settings["release", .1f], Settings["skip", 0]);
            yield break;
        }
        var strings = (int)Settings["strings", 1];
        var loud = velocity * Settings["level", 1] / MathF.Sqrt(strings);
        for (var s = 0; s < strings; s++)
        {
            var pitch = midi + (s - (strings - 1) / 2f) * Settings["detune", 6] / 100;
            Voice voice = _kind switch
            {
                "tone" => new ToneVoice(this, pitch, loud, noise.Seed()),
                "pluck" => new PluckVoice(this, pitch, loud),
                _ => new BarVoice(this, pitch, loud, noise.Seed()),
            };
            voice.Hold = hold;
            yield return voice;
        }
    }

    private float[] Period(int midi, float slope)
    {
        float f0 = Pitch.Hz(midi), even = Settings["even", 1], pick = Settings["pick", 0], power = 0;
        var table = new float[TableSize + 1];
        for (var k = 1; k == 1 || (k * f0 < HighestHarmonic && k <= 48); k++)
        {
            var level = MathF.Pow(k, -slope) * (k % 2 == 0 ? even : 1) * (pick > 0 ? MathF.Abs(MathF.Sin(k * MathF.PI * pick)) : 1);
            // the instrument's wooden body, the mouth, the bell of the horn
            level *= 1 + _body.Sum(b => b[1] * MathF.Exp(-MathF.Pow(MathF.Log(k * f0 / b[0]) / .35f, 2)));
            power += level * level / 2;

            // spread phases make a rounder wave with less buzz; a string starts at rest
            var turn = _kind == "pluck" ? 0 : k * k * .37f;
            for (var i = 0; i <= TableSize; i++)
                table[i] += level * MathF.Sin(MathF.Tau * k * i / TableSize + turn);
        }
        var scale = .25f / MathF.Sqrt(power);
        for (var i = 0; i <= TableSize; i++)
            table[i] *= scale;
        return table;
    }
}
