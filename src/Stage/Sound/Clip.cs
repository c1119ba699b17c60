namespace FiveChairs.Stage;

/// <summary>Something that can be heard: a rendered sound effect, or a piece of music that is played from its score.</summary>
public sealed class Clip
{
    private readonly Lazy<Score>? _score;
    private readonly double _seconds;

    internal Clip(string name, short[] samples)
    {
        Name = name;
        Samples = samples;
        _seconds = samples.Length / (double)SampleRate;
    }

    internal Clip(string name, Lazy<Score> score)
    {
        Name = name;
        _score = score;
    }

    public const int SampleRate = 44100;

    public string Name { get; }

    /// <summary>Length of one pass, without repeats.</summary>
    public double Seconds => _score == null ? _seconds : Score.Length / (double)SampleRate;

    public bool IsMusic => _score != null;

    /// <summary>A sound effect's mono samples; empty for music.</summary>
    public short[] Samples { get; } = [];

    internal Score Score => _score?.Value ?? throw new InvalidOperationException($"{Name} is a sound effect, not music");
}
