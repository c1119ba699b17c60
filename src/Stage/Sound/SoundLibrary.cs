using System.Collections.Concurrent;

namespace FiveChairs.Stage;

/// <summary>All music and sounds of a folder, by file name. Each is read when first asked for; safe to ask from any thread.</summary>
public sealed class SoundLibrary
{
    private readonly Dictionary<string, string> _files = [];
    private readonly Dictionary<string, string> _regions = [];
    private readonly ConcurrentDictionary<string, Lazy<Clip?>> _clips = [];
    private readonly Lazy<Band> _band;
    private readonly string _folder;

    public SoundLibrary(string folder)
    {
        _folder = folder;
        _band = new(() => Band.Read("instruments.txt", File.ReadAllText(Path.Combine(folder, "instruments.txt")), Path.Combine(folder, "recorded")));
        Add("sounds", _files);
        Add("music", _files);
        Add("regions", _regions);
    }

    public IEnumerable<string> Names => _files.Keys;

    /// <summary>Regions that have a way of their own to play the music of fights: "music-battle-easy@swamp".</summary>
    public IReadOnlyCollection<string> Regions => _regions.Keys;

    /// <summary>The clip of this name, or null when there is none. A faulty file is logged once: a sound then counts as missing, music is silence.</summary>
    public Clip? Find(string name)
    {
        if (_clips.TryGetValue(name, out var clip))
            return clip.Value;
        return FileOf(name) is { } file ? _clips.GetOrAdd(name, _ => new(() => TryRead(name, file))).Value : null;
    }

    /// <summary>Reads one clip; a faulty file is an error that names file, line, what was found and what would be right.</summary>
    public Clip Read(string name) => Read(name, FileOf(name) ?? throw new FileNotFoundException(
        $"There is no sound \"{name}\"; write the name of a file in content/audio, such as music-tavern or skill-fx/fire."));

    /// <summary>Starts a piece of music. With a follower it goes on to that one, without a gap, and repeats it.</summary>
    /// <param name="from">Seconds that are left out.</param>
    public MusicStream Open(Clip clip, bool loop, Clip? follower = null, double from = 0) =>
        new(_band.Value, clip.Score, loop, follower?.Score, (int)(from * Clip.SampleRate));

    private string? FileOf(string name)
    {
        if (name.Split('@') is not [var piece, var region])
            return _files.GetValueOrDefault(name);
        return _regions.ContainsKey(region) && _files.TryGetValue(piece, out var file) && IsMusic(file) ? file : null;
    }

    private void Add(string kind, Dictionary<string, string> files)
    {
        var root = Path.Combine(_folder, kind);
        if (!Directory.Exists(root))
            return;
        foreach (var path in Directory.EnumerateFiles(root, "*.txt", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            var file = Path.GetRelativePath(_folder, path).Replace('\\', '/');
            var name = file[(kind.Length + 1)..^".txt".Length];
            if (!files.TryAdd(name, file))
                Log.Error($"{file}: {files[name]} has the same name; rename one");
        }
    }

    // A score is read by whoever needs it first: the thread that composes the music, so that the menu needn't wait.
    private Clip? TryRead(string name, string file) => IsMusic(file)
        ? new(name, new Lazy<Score>(() => Try(() => ReadScore(name, file)) ?? Score.Silence))
        : Try(() => Read(name, file));

    private static T? Try<T>(Func<T> read)
        where T : class
    {
        try
        {
            return read();
        }
        catch (Exception e) when (e is FormatException or IOException or UnauthorizedAccessException)
        {
            Log.Error(e.Message);
            return null;
        }
    }

    private static bool IsMusic(string file) => file.StartsWith("music/", StringComparison.Ordinal);

    private Clip Read(string name, string file) => IsMusic(file)
        ? new(name, new Lazy<Score>(ReadScore(name, file)))
        : EffectRenderer.Record(name, file, Text(file), _band.Value);

    private Score ReadScore(string name, string file) =>
        (name.Split('@') is [_, var region]
            ? new ScoreReader(_band.Value, file, Text(file), _regions[region], Text(_regions[region]))
            : new ScoreReader(_band.Value, file, Text(file))).Read();

    private string Text(string file) => File.ReadAllText(Path.Combine(_folder, file));
}
