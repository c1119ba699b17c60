namespace FiveChairs.Game;

/// <summary>
/// A folder that the player has chosen, which other computers see too: a stick, a network drive, or one that another program keeps
/// the same everywhere. It holds small files in areas, such as "friends". Whoever shares the folder can write anything there, so
/// what is read must be checked, and links aren't followed: they could lead to any file of the player's.
/// </summary>
/// <remarks>
/// A folder may be slow, full or gone. Nothing here throws because of that, but it may take its time: while a game runs, use
/// <see cref="Ask"/>, which leaves the waiting to another thread.
/// Whoever swaps an area for a link in the very moment of writing gets our file where that leads, under the player's id: .NET can't
/// write into a folder that it holds open. No other file is ever replaced there.
/// </remarks>
public sealed partial class SharedFolder(string path)
{
    /// <summary>Ours inside of the chosen one. It is made when the player chooses, and never again: without it, the stick isn't there.</summary>
    public const string OwnFolder = "five-chairs";

    /// <summary>An area has no more files than this for us.</summary>
    public const int MostFiles = 500;

    private const int LongestName = 64;
    private const string Preference = "sharedFolder";

    // Some systems take these for devices.
    private static readonly string[] Devices = ["con", "prn", "aux", "nul"];
    private static readonly string[] Ports = ["com", "lpt"]; // with a digit behind

    private bool _wasGone;

    /// <summary>None until the player chooses one, see <see cref="Choose"/>.</summary>
    public static SharedFolder? Current
    {
        get
        {
            var chosen = Scene.Current.Find<Preferences>()?.GetText(Preference) ?? "";
            return chosen.Length == 0 ? null
                : Scene.Current.Find<SharedFolder>() is { } folder && folder.Path == chosen ? folder
                : Scene.Current.Provide(new SharedFolder(chosen));
        }
    }

    public string Path => path;

    /// <summary>Whether it can be reached just now.</summary>
    public bool IsThere => new DirectoryInfo(System.IO.Path.Combine(path, OwnFolder)) is { Exists: true, LinkTarget: null };

    /// <summary>Whether a file or an area can be called so: letters, digits and dashes.</summary>
    public static bool IsName(string name) =>
        name.Length is > 0 and <= LongestName
        && name.All(static letter => char.IsAsciiLetterOrDigit(letter) || letter == '-')
        && !Devices.Contains(name, StringComparer.OrdinalIgnoreCase)
        && !(name is [.. var port, >= '0' and <= '9'] && Ports.Contains(port, StringComparer.OrdinalIgnoreCase));

    /// <summary>The names of an area's files that begin so, in their order.</summary>
    public IReadOnlyList<string> List(string area, string beginning = "") => Try<IReadOnlyList<string>>(area, null, [], folder =>
    {
        if (!Directory.Exists(folder))
            return [];
        var names = Directory.EnumerateFiles(folder).Select(static file => System.IO.Path.GetFileName(file));
        return [.. names.Where(name => IsName(name) && name.StartsWith(beginning, StringComparison.Ordinal)).Take(MostFiles).Order(StringComparer.Ordinal)];
    });

    /// <summary>A file's bytes; null when it is not there, empty, or has more than the limit.</summary>
    public byte[]? Read(string area, string name, int limit) => Try(area, name, null, file =>
    {
        // What can't be measured, such as a pipe, has no length. Whoever opens one waits for ever.
        if (new FileInfo(file) is not { Exists: true, LinkTarget: null, Length: > 0 and var length } || length > limit)
            return null;
        using var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
        var bytes = new byte[length];
        return stream.ReadAtLeast(bytes, bytes.Length, throwOnEndOfStream: false) == bytes.Length ? bytes : null;
    });

    /// <summary>Writes a file wholly or not at all.</summary>
    /// <returns>Whether it is there now.</returns>
    public bool Write(string area, string name, ReadOnlySpan<byte> data)
    {
        var bytes = data.ToArray();
        return Try(area, name, false, file =>
        {
            // A stick that is pulled out just now must not leave folders of this computer in its place.
            var folder = System.IO.Path.Combine(path, OwnFolder, area);
            if (!Directory.Exists(folder) && IsThere)
                Directory.CreateDirectory(folder);
            AtomicFile.Replace(file, bytes);
            return true;
        });
    }

    /// <returns>Whether it is gone now.</returns>
    public bool Delete(string area, string name) => Try(area, name, false, file =>
    {
        if (File.Exists(file))
            BusyFile.Insist(() => File.Delete(file));
        return true;
    });

    private static bool IsExpected(Exception error) =>
        error is IOException or UnauthorizedAccessException or ArgumentException or NotSupportedException or System.Security.SecurityException;

    private T Try<T>(string area, string? name, T otherwise, Func<string, T> work)
    {
        if (!IsName(area) || (name is not null && !IsName(name)))
            return otherwise;
        try
        {
            if (!IsThere)
                throw new DirectoryNotFoundException("it isn't there");
            var folder = System.IO.Path.Combine(path, OwnFolder, area);
            if (new DirectoryInfo(folder).LinkTarget is not null)
                throw new IOException($"{area} leads to another folder");
            var answer = work(System.IO.Path.Combine(folder, name ?? ""));
            _wasGone = false;
            return answer;
        }
        catch (Exception error) when (IsExpected(error))
        {
            if (!_wasGone) // it is tried again and again
                Log.Warning($"The shared folder {path} can't be used: {error.Message}");
            _wasGone = true;
            return otherwise;
        }
    }
}
