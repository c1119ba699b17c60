namespace FiveChairs.Stage;

/// <summary>Something that can be heard: a rendered sound effect, or a piece of music that is played from its score.</summary>
public sealed class Clip
{
    private readonly Lazy<Score>? _score;
    private readonly double _seconds;
    private readonly Lazy<short[]>[] _takes = [];
    private int _played;

    /// <param name="others">Further takes, as long as the first.</param>
    internal Clip(string name, short[] samples, params Lazy<short[]>[] others)
    {
        Name = name;
        Samples = samples;
        _takes = [new(samples), .. others];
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

    /// <summary>Each take in turn, so that a sound heard often is never quite the same. The others are made in the background once it was heard.</summary>
    public short[] NextTake()
    {
        var next = _takes[++_played % _takes.Length];
        if (next.IsValueCreated)
            return next.Value;
        Task.Run(PrepareTakes);
        return Samples;
    }

    internal void PrepareTakes()
    {
        foreach (var take in _takes)
            _ = take.Value;
    }

    internal Score Score => _score?.Value ?? throw new InvalidOperationException($"{Name} is a sound effect, not music");
}
