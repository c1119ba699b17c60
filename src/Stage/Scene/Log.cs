namespace FiveChairs.Stage;

public enum LogLevel
{
    Info,
    Warning,
    Error,
}

/// <summary>Lines for developers. Each game (thread) can listen to its own lines.</summary>
public static class Log
{
    private const int LinesKept = 300;
    private const int LongestLineKept = 2000;
    private const int ErrorsKept = 10;

    // Of all games in this program, since what breaks one down may have happened on another thread.
    private static readonly Queue<string> Journal = [];
    private static readonly Queue<string> Errors = [];

    [ThreadStatic]
    private static Action<LogLevel, string>? listeners;

    /// <summary>The topics whose lines and warnings are written; null for all. What has no topic, and errors, always are.</summary>
    [field: ThreadStatic]
    public static IReadOnlyCollection<string>? IdsToLog { get; set; }

    /// <summary>Lines written on this thread; without a listener they go to the standard error stream.</summary>
    public static event Action<LogLevel, string> Written
    {
        add => listeners += value;
        remove => listeners -= value;
    }

    /// <summary>The last lines and notes, the newest at the end. They are kept nowhere else.</summary>
    public static IReadOnlyList<string> LastLines
    {
        get
        {
            lock (Journal)
                return [.. Journal];
        }
    }

    /// <summary>The last exceptions that the game went on after. They stay here when their lines have long made room for others.</summary>
    public static IReadOnlyList<string> Survived
    {
        get
        {
            lock (Journal)
                return [.. Errors];
        }
    }

    /// <summary>Only for who looks for the reason of a crash: nobody else sees it.</summary>
    public static void Note(string text) => Keep(Journal, LinesKept, text);

    /// <param name="id">The topic, such as "battle".</param>
    public static void Info(string text, string id = "") => Write(LogLevel.Info, text, id);

    public static void Warning(string text, string id = "") => Write(LogLevel.Warning, text, id);

    public static void Error(string text) => Write(LogLevel.Error, text);

    /// <summary>For an exception that the game goes on after.</summary>
    public static void Error(string what, Exception error)
    {
        var text = $"{what}: {error}";
        Keep(Errors, ErrorsKept, text);
        Write(LogLevel.Error, text);
    }

    private static void Keep(Queue<string> lines, int most, string text)
    {
        var line = $"{TimeProvider.System.GetUtcNow():HH:mm:ss} {(text.Length > LongestLineKept ? text[..LongestLineKept] : text)}";
        lock (Journal)
        {
            lines.Enqueue(line);
            if (lines.Count > most)
                lines.Dequeue();
        }
    }

    private static void Write(LogLevel level, string text, string id = "")
    {
        Note($"{level}: {text}");
        if (id.Length > 0 && IdsToLog?.Contains(id) == false)
            return;
        if (listeners is null)
            Console.Error.WriteLine($"{level}: {text}");
        else
            listeners(level, text);
    }
}
