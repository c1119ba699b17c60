/*
 * An instance held by the current scene, made when an event is first subscribed to or unsubscribed
 * from, listens to the window's Resized. Follow compares the window with the remembered
 * full-screen state and orientation, asks for another size if full screen was switched, and then
 * tells the subscribers.
 */
namespace FiveChairs.Screens;

public enum SimpleOrientation
{
    Landscape = 0,
    Portrait = 1,
}

/// <summary>Tells screens when the window's size or shape changes, and sees to it that full screen fills the display.</summary>
public sealed class ResolutionChange
{
    /// <summary>
    /// A window of 1280 by 720 that goes to full screen and back asks for 1280 by 720 again, from
    /// here.
    /// </summary>
    private (int Width, int Height) _beforeFullScreen;
    private bool _isFullScreen;
    private SimpleOrientation _orientation;
    private Action? _resolutionChanged;
    private Action<SimpleOrientation>? _orientationChanged;

    private ResolutionChange()
    {
        var window = Window;
        _beforeFullScreen = (window.Width, window.Height);
        (_isFullScreen, _orientation) = (window.IsFullScreen, Orientation);
        window.Resized += Follow;
    }

    public static event Action ResolutionChanged
    {
        add => Instance._resolutionChanged += value;
        remove => Instance._resolutionChanged -= value;
    }

    /// <summary>After <see cref="ResolutionChanged"/>, when the window was turned from wide to high or back.</summary>
    public static event Action<SimpleOrientation> ScreenOrientationChanged
    {
        add => Instance._orientationChanged += value;
        remove => Instance._orientationChanged -= value;
    }

    /// <summary>A square window counts as portrait.</summary>
    public static SimpleOrientation Orientation => IsLandscape() ? SimpleOrientation.Landscape : SimpleOrientation.Portrait;

    private static ResolutionChange Instance =>
        Scene.Current.Find<ResolutionChange>() ?? Scene.Current.Provide(new ResolutionChange());

    private static WindowState Window => Devices.Current.Window;

    public static bool IsLandscape() => Window.IsLandscape;

    private void Follow()
    {
        var window = Window;
        if (window.IsFullScreen != _isFullScreen)
        {
            // Noted before RequestSize, so that a Resized which that may bring about isn't taken
            // for another switch.
            _isFullScreen = window.IsFullScreen;
            if (!_isFullScreen)
                window.RequestSize(_beforeFullScreen.Width, _beforeFullScreen.Height, fullScreen: false);
            else if (window.Modes is [.., var largest])
                window.RequestSize(largest.Width, largest.Height, fullScreen: true);
        }
        else if (!_isFullScreen)
        {
            // Only when windowed both before and now: the size that comes with leaving full screen
            // must not replace the one to be restored.
            _beforeFullScreen = (window.Width, window.Height);
        }

        _resolutionChanged?.Invoke();
        if (Orientation == _orientation)
            return;
        _orientation = Orientation;
        _orientationChanged?.Invoke(_orientation);
    }
}
