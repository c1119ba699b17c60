using System.Runtime.InteropServices;

namespace FiveChairs.Window;

/// <summary>Lets the system have back what the game no longer needs.</summary>
internal static class Memory
{
    private const int TrimThreshold = -1;
    private const int MappingThreshold = -3;
    private const int LargeBytes = 1 << 18;
    private const int KeptBytes = 1 << 24;
    private const int StartBytes = 3 << 24;

    /// <summary>
    /// Without a graphics card, pictures lie in memory. Linux soon puts even large ones among the small things, where those
    /// keep their place from being given back.
    /// </summary>
    public static void KeepLargeThingsApart()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            _ = SetOption(MappingThreshold, LargeBytes);
            // Drawing borrows some memory for each picture. Giving that back each time would cost more than the drawing.
            _ = SetOption(TrimThreshold, KeptBytes);
        }
        catch (EntryPointNotFoundException)
        {
            // Some systems have no such option.
        }
    }

    /// <summary>What the start leaves is tidied up by the first <see cref="GiveBack"/>, not while somebody waits for the menu.</summary>
    public static void LeaveForLater() => GC.TryStartNoGCRegion(StartBytes);

    /// <summary>Takes a moment, so only when the picture halts anyway.</summary>
    public static void GiveBack()
    {
        GC.Collect(2, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        GiveBackUnused();
    }

    /// <summary>Only what pictures and the system's own libraries have left: takes a few milliseconds.</summary>
    public static void GiveBackUnused()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            _ = Trim(0);
        }
        catch (EntryPointNotFoundException)
        {
            // Some systems have no such function.
        }
    }

    [DllImport("libc", EntryPoint = "malloc_trim")]
    private static extern int Trim(nint kept);

    [DllImport("libc", EntryPoint = "mallopt")]
    private static extern int SetOption(int option, int value);
}
