using Lines = FiveChairs.Stage.Log;

namespace FiveChairs.Game;

/// <summary>Writes lines that tell who speaks: "[TimerService] Failed to fetch".</summary>
public sealed class EngineLogger(string tag)
{
    public LogLevels EnabledLogLevels { get; set; } = LogLevels.All;

    public void Log(string message) => Write(LogLevels.Information, line => Lines.Info(line, tag), message);

    public void LogWarning(string message) => Write(LogLevels.Warning, line => Lines.Warning(line, tag), message);

    public void LogError(string message) => Write(LogLevels.Error, Lines.Error, message);

    /// <summary>For what the game survives: a crash report tells of it, too.</summary>
    public void LogNonFatalException(Exception exception, string message) => Write(LogLevels.Exception, line => Lines.Error(line, exception), message);

    private void Write(LogLevels level, Action<string> write, string message)
    {
        if (EnabledLogLevels.HasFlag(level))
            write($"[{tag}] {message}");
    }
}
