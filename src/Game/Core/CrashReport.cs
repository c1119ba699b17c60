namespace FiveChairs.Game;

/// <summary>Keeps what the game did last when it breaks down, in a file that the player may send to somebody.</summary>
public static class CrashReport
{
    public const string FileName = "crash.txt";

    /// <param name="folder">Of the player's files.</param>
    /// <returns>A sentence that tells where it is; empty when it couldn't be written.</returns>
    public static string Write(string folder, Exception error)
    {
        var file = Path.Combine(folder, FileName);
        try
        {
            File.WriteAllLines(file, [$"Five Chairs {VersionInfo.Number}, {TimeProvider.System.GetUtcNow():u}, {Environment.OSVersion}", "", $"{error}", "", .. Log.LastLines]);
            return $" What happened before stands in {file}.";
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            return "";
        }
    }
}
