namespace FiveChairs.Stage;

/// <summary>One sounding note.</summary>
internal abstract class Voice
{
    public const int Rate = Clip.SampleRate;

    public float Left { get; set; } = 1;

    public float Right { get; set; } = 1;

    public float Room { get; set; }

    /// <summary>Samples until the note is released.</summary>
    public int Hold { get; set; }

    /// <summary>Samples until it starts.</summary>
    public int Wait { get; set; }

    /// <summary>Mixes n samples into the buffer. False when the note has died away.</summary>
    public abstract bool Add(float[] to, int from, int n);

    /// <summary>The share of the way to go in each sample.</summary>
    protected static float Ease(float seconds) => 1 - MathF.Exp(-1 / (Math.Max(seconds, .001f) * Rate));
}
