namespace FiveChairs.Stage.Tests;

/// <summary>Measures sound as a listener would judge it, in decibels below full scale.</summary>
internal static class Ears
{
    private const int Moment = Clip.SampleRate / 5;

    public static double Db(double level) => 20 * Math.Log10(level + 1e-9);

    public static double Peak(short[] sound) => Db(sound.Max(x => Math.Abs((int)x)) / 32768.0);

    /// <summary>The loudest 0.2 s: how strong a short sound seems.</summary>
    public static double Loudest(short[] sound)
    {
        double sum = 0, most = 0;
        for (var i = 0; i < sound.Length; i++)
        {
            sum += Square(sound[i]);
            if (i >= Moment)
                sum -= Square(sound[i - Moment]);
            most = Math.Max(most, sum);
        }
        return Db(Math.Sqrt(most / Moment));
    }

    /// <summary>Loudness of stereo music as the ear hears it: less bass, more treble, quiet moments left out.</summary>
    public static double Loudness(short[] stereo)
    {
        var treble = new Filter(1.5308, -2.6510, 1.1691, -1.6636, .7126);
        var bass = new Filter(1, -2, 1, -1.98916, .98919);
        var moments = new List<double>();
        double sum = 0;
        for (var i = 0; i < stereo.Length / 2; i++)
        {
            var heard = bass.Next(treble.Next((stereo[2 * i] + stereo[2 * i + 1]) / 65536.0));
            sum += heard * heard;
            if (i % (2 * Moment) != 2 * Moment - 1)
                continue;
            if (sum > 1e-7 * 2 * Moment)
                moments.Add(sum / (2 * Moment));
            sum = 0;
        }
        if (moments.Count == 0)
            return -99;
        var quiet = moments.Average() * .1;
        return 2.3 + 10 * Math.Log10(moments.Where(m => m > quiet).Average());
    }

    /// <summary>Seconds until a sound first strikes: it jumps up, and is about as strong then as anywhere. None for what only swells.</summary>
    public static double? FirstBlow(short[] sound)
    {
        const int step = Clip.SampleRate / 400;
        var power = new double[sound.Length / step];
        for (var i = 0; i < power.Length * step; i++)
            power[i / step] += Square(sound[i]) / step;
        var strongest = Enumerable.Range(0, power.Length).Max(i => Around(i, i + 4));
        for (var i = 0; i < power.Length; i++)
        {
            // Where it jumps most, not where that begins to show.
            if (Jump(i) > 3 && Jump(i) >= Jump(i + 1))
                return i * step / (double)Clip.SampleRate;
        }
        return null;

        double Around(int from, int to) => power[Math.Max(0, from)..Math.Min(power.Length, to)].Sum() / (to - from);

        double Jump(int i) => i < power.Length && Around(i, i + 4) is var now && now > strongest * .2 ? now / (Around(i - 6, i) + strongest * .01) : 0;
    }

    /// <summary>Beats that are heard in a second of stereo music: moments at which it grows louder in many pitches at once.</summary>
    public static double Beats(short[] stereo)
    {
        const int step = Clip.SampleRate / 100;
        const double clear = 1.4; // decibels, on the average of all pitches
        const int apart = 6; // steps
        double[] pitches = [70, 110, 180, 280, 450, 700, 1100, 1800, 2800, 4500, 7000, 11000];
        var rise = new double[stereo.Length / 2 / step];
        var bands = pitches.Select(pitch => Band(stereo, pitch, step)).ToList();
        var loudest = bands.Max(static band => band.Average());
        foreach (var band in bands)
        {
            var silence = Math.Max(band.Average() * .1, loudest * 1e-4);
            for (var i = 3; i < rise.Length; i++)
                rise[i] += Math.Clamp(10 * Math.Log10((band[i] + silence) / (Math.Max(band[i - 2], band[i - 3]) + silence)), 0, 10) / bands.Count;
        }

        var (beats, last) = (0, -apart);
        for (var i = 4; i < rise.Length - 4; i++)
        {
            if (rise[i] < clear || i - last < apart || rise.AsSpan(i - 3, 7).ContainsAnyExceptInRange(0, rise[i]))
                continue;
            (beats, last) = (beats + 1, i);
        }

        return beats * 100.0 / rise.Length;
    }

    /// <summary>The power around a pitch, step by step.</summary>
    private static double[] Band(short[] stereo, double hz, int step)
    {
        var (turn, power) = (Math.Tau * hz / Clip.SampleRate, new double[stereo.Length / 2 / step]);
        var width = Math.Sin(turn) / 4.4;
        var filter = new Filter(width / (1 + width), 0, -width / (1 + width), -2 * Math.Cos(turn) / (1 + width), (1 - width) / (1 + width));
        for (var i = 0; i < power.Length * step; i++)
        {
            var heard = filter.Next((stereo[2 * i] + stereo[(2 * i) + 1]) / 65536.0);
            power[i / step] += heard * heard / step;
        }

        return power;
    }

    private static double Square(short x) => x / 32768.0 * (x / 32768.0);

    private sealed class Filter(double b0, double b1, double b2, double a1, double a2)
    {
        private double x1, x2, y1, y2;

        public double Next(double x)
        {
            var y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
            (x2, x1, y2, y1) = (x1, x, y1, y);
            return y;
        }
    }
}
