using System.Numerics;

namespace FiveChairs.Stage;

/// <summary>What the game knows of its window, and what it wishes. The program fills it in; tests set it as they need.</summary>
public sealed class WindowState
{
    /// <summary>In pixels.</summary>
    public int Width { get; private set; } = 1280;

    public int Height { get; private set; } = 720;

    public bool IsFullScreen { get; private set; }

    public bool HasFocus { get; private set; } = true;

    /// <summary>Sizes the display offers for full screen, the largest last.</summary>
    public IReadOnlyList<(int Width, int Height)> Modes { get; set; } = [];

    public bool IsLandscape => Width > Height;

    /// <summary>What the window's title says before the game's name; empty for nothing.</summary>
    public string Notice
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            NoticeChanged?.Invoke();
        }
    }

    = "";

    /// <summary>Pixels a canvas unit takes: as many as let the whole canvas be seen.</summary>
    public float PixelsPerUnit => Math.Min(Width / Units.Width, Height / Units.Height);

    /// <summary>What can be seen, in canvas units: the canvas and, in a window of another shape, more at two sides.</summary>
    public Vector2 CanvasSize => new Vector2(Width, Height) / PixelsPerUnit;

    /// <summary>The size or full screen changed.</summary>
    public event Action? Resized;

    public event Action? FocusChanged;

    /// <summary>The program listens.</summary>
    public event Action? NoticeChanged;

    /// <summary>The player closed the window; the game ends after this.</summary>
    public event Action? Closing;

    /// <summary>The game wishes another size; the program listens.</summary>
    public event Action<int, int, bool>? SizeWished;

    /// <summary>From pixels right and down of the window's upper left corner.</summary>
    public Vector2 ToCanvas(Vector2 pixels) =>
        new Vector2(pixels.X - (Width / 2f), (Height / 2f) - pixels.Y) / PixelsPerUnit;

    public void RequestSize(int width, int height, bool fullScreen) => SizeWished?.Invoke(width, height, fullScreen);

    public void Resize(int width, int height, bool fullScreen = false)
    {
        // A minimised window has no size; the game keeps the last one.
        if (width <= 0 || height <= 0 || (width == Width && height == Height && fullScreen == IsFullScreen))
            return;
        (Width, Height, IsFullScreen) = (width, height, fullScreen);
        Scene.Current.RequestRedraw();
        Resized?.Invoke();
    }

    public void Focus(bool hasFocus)
    {
        if (hasFocus == HasFocus)
            return;
        HasFocus = hasFocus;
        FocusChanged?.Invoke();
    }

    public void Close() => Closing?.Invoke();
}
