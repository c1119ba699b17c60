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
