namespace FiveChairs.Game;

/// <summary>Keeps what the game did last when it breaks down, in a file that the player may send to somebody.</summary>
public static class CrashReport
{
    public const string FileName = "crash.txt";

    // Of all games in this program, like the last lines.
    private static readonly SortedList<string, string> Keys = new(StringComparer.Ordinal);

    /// <summary>Something that a reader of the report should know, however long ago it was told.</summary>
    public static void SetCustomKey(string key, string? value)
    {
        lock (Keys)
            Keys[key] = value ?? "<null>";
    }

    /// <param name="folder">Of the player's files.</param>
    /// <returns>A sentence that tells where it is; empty when it couldn't be written.</returns>
    public static string Write(string folder, Exception error)
    {
        var lines = Log.LastLines; // first: other threads go on, and their lines push these out
        var file = Path.Combine(folder, FileName);
        try
        {
            var title = $"Five Chairs{VersionInfo.Full}, {TimeProvider.System.GetUtcNow():u}, {Environment.OSVersion}";
            File.WriteAllLines(file, [title, .. CustomKeys(), "", $"{error}", "", .. Log.Survived, "", .. lines]);
            return $" What happened before stands in {file}.";
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            return "";
        }
    }

    private static List<string> CustomKeys()
    {
        lock (Keys)
            return [.. Keys.Select(static key => $"{key.Key}: {key.Value}")];
    }
}
