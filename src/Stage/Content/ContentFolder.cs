using System.Runtime.CompilerServices;

namespace FiveChairs.Stage;

/// <summary>The things that people write, a folder a kind: content/monsters/goblin.json. Each kind is read once.</summary>
public sealed class ContentFolder(string root)
{
    private readonly Dictionary<string, object> _kinds = [];
    private readonly Dictionary<string, IReadOnlyList<INamed>> _things = [];
    private readonly ConditionalWeakTable<object, string> _files = [];
    private readonly List<ContentProblem> _problems = [];
    private readonly Dictionary<string, Task> _prepared = [];

    public string Root => root;

    /// <summary>What was wrong in the files read so far.</summary>
    public IReadOnlyList<ContentProblem> Problems => _problems;

    public IEnumerable<string> Kinds => _things.Keys;

    /// <summary>Begins to read a kind in the background, for <see cref="Load"/> to take over.</summary>
    public void Prepare<T>(string kind)
        where T : class, INamed
    {
        if (!_kinds.ContainsKey(kind))
            _prepared.TryAdd(kind, Task.Run(() => Read<T>(kind)));
    }

    /// <summary>All things of a kind, in the order of their files. A file with a mistake is left out and listed in <see cref="Problems"/>.</summary>
    public IReadOnlyList<T> Load<T>(string kind)
        where T : class, INamed
    {
        if (_kinds.TryGetValue(kind, out var known))
            return (IReadOnlyList<T>)known;

        var things = new List<T>();
        var names = new HashSet<string>(StringComparer.Ordinal);
        var (found, problems) = _prepared.Remove(kind, out var prepared) ? ((Task<Content<T>>)prepared).Result : Read<T>(kind);
        _problems.AddRange(problems);
        foreach (var (thing, file) in found)
        {
            _files.Add(thing, file);
            if (names.Add(thing.Name))
                things.Add(thing);
            else
                _problems.Add(Problem(thing, $"the name \"{thing.Name}\" is taken by another of content/{kind}", thing.Name));
        }
        _kinds[kind] = things;
        _things[kind] = things;
        return things;
    }

    /// <summary>Of a kind that not every game has.</summary>
    public IReadOnlyList<T> LoadIfAny<T>(string kind)
        where T : class, INamed => Directory.Exists(Path.Combine(root, kind)) ? Load<T>(kind) : [];

    /// <summary>The things of a kind that has been loaded.</summary>
    public IReadOnlyList<INamed> Loaded(string kind) => _things.GetValueOrDefault(kind) ?? [];

    /// <summary>A problem with a thing, at the line where a text of it stands.</summary>
    public ContentProblem Problem(INamed thing, string message, string? text = null)
    {
        if (!_files.TryGetValue(thing, out var file))
            return new(thing.Name, 0, message);
        var lines = File.ReadAllLines(file);
        // In a file with several things, the text may stand in another one too.
        var start = Math.Max(0, Array.FindIndex(lines, line => line.Contains($"\"{thing.Name}\"", StringComparison.Ordinal)));
        var found = text is null ? -1 : Array.FindIndex(lines, start, line => line.Contains($"\"{text}\"", StringComparison.Ordinal));
        return new(file, found < 0 ? start + 1 : found + 1, message);
    }

    private Content<T> Read<T>(string kind)
        where T : class, INamed
    {
        var folder = Path.Combine(root, kind);
        if (!Directory.Exists(folder))
            return new([], [new(folder, 0, "there is no such folder")]);
        var problems = new List<ContentProblem>();
        var files = Directory.GetFiles(folder, "*.json", SearchOption.AllDirectories);
        Array.Sort(files, StringComparer.Ordinal);
        var things = new List<(T, string)>();
        foreach (var file in files)
        {
            foreach (var thing in JsonFiles.Read<T>(file, problems))
                things.Add((thing, file));
        }
        return new(things, problems);
    }

    private sealed record Content<T>(List<(T Thing, string File)> Things, List<ContentProblem> Problems);
}
