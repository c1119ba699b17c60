using System.Runtime.InteropServices;

namespace FiveChairs.Window;

/// <summary>How much larger the player wants everything, as chosen in the settings of Windows. Other systems enlarge windows by themselves.</summary>
internal static class Enlargement
{
    private const float UsualDots = 96;

    public static float Find() => OperatingSystem.IsWindows() ? GetDpiForSystem() / UsualDots : 1;

    [DllImport("user32")]
    private static extern uint GetDpiForSystem();
}
