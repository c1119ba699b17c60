using System.Runtime.InteropServices;

namespace FiveChairs.Window;

/// <summary>Windows gives a program with a window no terminal, not even the one that it was started from.</summary>
internal static class Terminal
{
    private const int Parent = -1;

    /// <summary>Call it before the first line is written. Without such a terminal it does nothing.</summary>
    public static void Attach()
    {
        if (OperatingSystem.IsWindows())
            _ = AttachConsole(Parent);
    }

    [DllImport("kernel32")]
    private static extern bool AttachConsole(int process);
}
