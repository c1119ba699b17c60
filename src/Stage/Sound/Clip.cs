namespace FiveChairs.Stage;

/// <summary>Something that can be heard: a rendered sound effect, or a piece of music that is played from its score.</summary>
public sealed class Clip
{
    private readonly Lazy<Score>? _score;
    private readonly double _seconds;
    private readonly Take[] _takes = [];
    private int _played;

    /// <param name="takes">All as long as the first, which is ready.</param>
    internal Clip(string name, params Take[] takes)
    {
        Name = name;
        _takes = takes;
        _seconds = takes[0].Samples.Length / (double)SampleRate;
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

    /// <summary>A sound effect's usual take, in mono; null for music.</summary>
    public Take? FirstTake => _takes.FirstOrDefault();

    /// <summary>Each take in turn, so that a sound heard often is never quite the same. The others are made in the background once it was heard.</summary>
    public Take NextTake()
    {
        var next = _takes[++_played % _takes.Length];
        if (next.IsReady)
            return next;
        Task.Run(PrepareTakes);
        return _takes[0];
    }

    internal void PrepareTakes()
    {
        foreach (var take in _takes)
        {
            if (!take.IsReady)
                _ = take.Samples;
        }
    }

    /// <summary>Whether its score was read, as whoever plays it has to. In silence nobody needs it.</summary>
    internal bool IsHeard => _score is { IsValueCreated: true };

    /// <summary>Where somebody is in the clip who has heard it for so long, again and again.</summary>
    internal double Around(double seconds)
    {
        var again = _score is null ? 0 : Score.LoopStart / (double)SampleRate; // an intro is played once
        return seconds < Seconds ? seconds : again + ((seconds - again) % (Seconds - again));
    }

    /// <summary>Where the section begins that comes next; after the last one it is that which the piece goes back to.</summary>
    internal double SectionAfter(double seconds) =>
        Score.Sections.Where(start => start > seconds * SampleRate).DefaultIfEmpty(Score.LoopStart).Min() / (double)SampleRate;

    internal Score Score => _score?.Value ?? throw new InvalidOperationException($"{Name} is a sound effect, not music");
}
