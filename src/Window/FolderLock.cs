using FiveChairs.Stage;

namespace FiveChairs.Window;

/// <summary>Keeps a second game off the player's folder: each would overwrite what the other saves.</summary>
internal sealed class FolderLock(string folder) : IDisposable
{
    private const string FileName = "in-use";

    // How Linux, macOS and Windows say that somebody else has the file.
    private static readonly int[] Taken = [11, 35, unchecked((int)0x80070020)];

    private FileStream? _held;

    /// <returns>False when another game has it. A folder that can't be written to is nobody's.</returns>
    public bool TryTake()
    {
        try
        {
            Directory.CreateDirectory(folder);
            // The system lets go of it however the game ends.
            BusyFile.Insist(() => _held = new(Path.Combine(folder, FileName), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None, bufferSize: 0));
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return !Taken.Contains(error.HResult);
        }
    }

    public void Dispose() => _held?.Dispose();
}
