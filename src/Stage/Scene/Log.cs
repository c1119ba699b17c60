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
    [ThreadStatic]
    private static Action<LogLevel, string>? listeners;

    /// <summary>Lines written on this thread; without a listener they go to the standard error stream.</summary>
    public static event Action<LogLevel, string> Written
    {
        add => listeners += value;
        remove => listeners -= value;
    }

    public static void Info(string text) => Write(LogLevel.Info, text);

    public static void Warning(string text) => Write(LogLevel.Warning, text);

    public static void Error(string text) => Write(LogLevel.Error, text);

    public static void Error(string what, Exception error) => Write(LogLevel.Error, $"{what}: {error}");

    private static void Write(LogLevel level, string text)
    {
        if (listeners is null)
            Console.Error.WriteLine($"{level}: {text}");
        else
            listeners(level, text);
    }
}
