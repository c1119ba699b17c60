namespace FiveChairs.Screens;

/// <summary>The window comes back as the player left it: of the size last chosen, or over the whole display.</summary>
public static class WindowMemory
{
    private const string SizePreference = "windowSize";

    // Of the display, if that is more than the usual size: on one with many pixels that would be tiny.
    private const float FirstShare = 2 / 3f;

    // Of the display, for whoever has everything enlarged: the rest is for the window's frame and the taskbar.
    private const float LargestShare = 0.85f;

    private static WindowState Window => Devices.Current.Window;

    /// <summary>For a size that the player has seen and wants to keep.</summary>
    public static void Remember()
    {
        SaveManager.Shared?.UseImmersionMode = Window.IsFullScreen;
        if (!Window.IsFullScreen)
            Preferences.Current.Set(SizePreference, $"{Window.Width}x{Window.Height}");
    }

    public static void Restore()
    {
        var size = Preferences.Current.GetText(SizePreference);
        if (size.Length > 0 && !Settings.Current.Has("size"))
        {
            if (size.Split('x') is [var w, var h] && int.TryParse(w, out var width) && int.TryParse(h, out var height) && IsPossible(width, height))
                Window.RequestSize(width, height, fullScreen: false);
            else
                Log.Warning($"No window of \"{size}\" fits here; it has its usual size");
        }

        if (SaveManager.Shared is { UseImmersionMode: true })
            Window.RequestSize(Window.Width, Window.Height, fullScreen: true);
    }

    /// <summary>The first window: of this size, larger on a large display, or as large a one of its shape as there is room for.</summary>
    /// <param name="enlargement">How much larger than usual the player wants everything on the display.</param>
    public static (int Width, int Height) Fit(int width, int height, int displayWidth, int displayHeight, float enlargement = 1)
    {
        var room = Math.Min((float)displayWidth / width, (float)displayHeight / height);
        var wanted = Math.Max(room * FirstShare, Math.Min(enlargement, room * LargestShare));
        var scale = Math.Min(room, Math.Max(1, wanted));
        return scale > 0 ? ((int)(width * scale), (int)(height * scale)) : (width, height);
    }

    // The display may be another one than last time.
    private static bool IsPossible(int width, int height) =>
        width >= Units.Width && height >= Units.Height && (Window.Modes is not [.., var largest] || (width <= largest.Width && height <= largest.Height));
}
