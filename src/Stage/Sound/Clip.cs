namespace FiveChairs.Stage;

/// <summary>Something that can be heard: a rendered sound effect, or a piece of music that is played from its score.</summary>
public sealed class Clip
{
    private readonly Score? _score;

    internal Clip(string name, short[] samples)
    {
        Name = name;
        Samples = samples;
        Seconds = samples.Length / (double)SampleRate;
    }

    internal Clip(string name, Score score)
    {
        Name = name;
        _score = score;
        Seconds = _score.Length / (double)SampleRate;
    }

    public const int SampleRate = 44100;

    public string Name { get; }

    /// <summary>Length of one pass, without repeats.</summary>
    public double Seconds { get; }

    public bool IsMusic => _score != null;

    /// <summary>A sound effect's mono samples; empty for music.</summary>
    public short[] Samples { get; } = [];

    internal Score Score => _score ?? throw new InvalidOperationException($"{Name} is a sound effect, not music");
}
