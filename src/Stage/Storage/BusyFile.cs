namespace FiveChairs.Stage;

/// <summary>
/// Windows neither replaces nor deletes a file that somebody reads, and virus scanners and backups read each new one for a moment.
/// </summary>
public static class BusyFile
{
    // Each wait is twice as long as the one before; all of them together are half a second.
    private const int FirstMilliseconds = 8;
    private const int LastMilliseconds = 256;

    /// <summary>Does what needs the file for itself, again and again for half a second if it must.</summary>
    public static void Insist(Action work) => Insist(work, OperatingSystem.IsWindows());

    /// <param name="isWaiting">Whether an error may pass by itself; elsewhere it tells of something that stays, and comes at once.</param>
    internal static void Insist(Action work, bool isWaiting)
    {
        for (var wait = FirstMilliseconds; ; wait *= 2)
        {
            try
            {
                work();
                return;
            }
            catch (Exception error) when (isWaiting && wait <= LastMilliseconds && IsBusy(error))
            {
                Task.Delay(wait).Wait();
            }
        }
    }

    // Windows says either, depending on who had the file first.
    private static bool IsBusy(Exception error) =>
        error is UnauthorizedAccessException or IOException { HResult: unchecked((int)0x80070020) or unchecked((int)0x80070021) };
}
