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

    // Of all games in this program, since what breaks one down may have happened on another thread.
    private static readonly Queue<string> Journal = [];

    [ThreadStatic]
    private static Action<LogLevel, string>? listeners;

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

    /// <summary>Only for who looks for the reason of a crash: nobody else sees it.</summary>
    public static void Note(string text)
    {
        var line = $"{TimeProvider.System.GetUtcNow():HH:mm:ss} {(text.Length > LongestLineKept ? text[..LongestLineKept] : text)}";
        lock (Journal)
        {
            Journal.Enqueue(line);
            if (Journal.Count > LinesKept)
                Journal.Dequeue();
        }
    }

    public static void Info(string text) => Write(LogLevel.Info, text);

    public static void Warning(string text) => Write(LogLevel.Warning, text);

    public static void Error(string text) => Write(LogLevel.Error, text);

    public static void Error(string what, Exception error) => Write(LogLevel.Error, $"{what}: {error}");

    private static void Write(LogLevel level, string text)
    {
        Note($"{level}: {text}");
        if (listeners is null)
            Console.Error.WriteLine($"{level}: {text}");
        else
            listeners(level, text);
    }
}
