/*
 * Ties the game's devices to the window and keeps the window, the back buffer and the game's own
 * idea of the size in step. LoadContent calls ConnectDevices once the renderer and painter exist.
 * A size the game wishes for goes through Resize; FollowSize then takes over what the system
 * really gave, and Update repeats that before each frame.
 */
using Microsoft.Xna.Framework.Graphics;

namespace FiveChairs.Window;

internal partial class PlayWindow
{
    private WindowEvents? _events;
    private Gamepads? _gamepads;
    private Cursors? _cursors;

    private void ConnectDevices()
    {
        var window = _devices.Window;
        _events = new(_devices);
        // While _staleFrames is above 0, BeginDraw doesn't skip a scene that hasn't changed.
        _events.Exposed += () => _staleFrames = FramesToSettle;
        _gamepads = new(_devices);
        _devices.Clipboard = new SystemClipboard();
        window.Modes = FindModes();
        window.SizeWished += Resize;
        window.Resized += () => _staleFrames = FramesToSettle;
        window.NoticeChanged += () => Window.Title = window.Notice.Length == 0 ? GameName : $"{window.Notice} - {GameName}";
        FollowSize();
        Activated += (_, _) => window.Focus(true);
        Deactivated += (_, _) =>
        {
            window.Focus(false);
            // A key let go while another window has the focus isn't reported here, and would
            // otherwise stay held.
            _devices.ReleaseAll();
        };
    }

    private static List<(int Width, int Height)> FindModes()
    {
        var modes = new List<(int Width, int Height)>();
        foreach (var mode in GraphicsAdapter.DefaultAdapter.SupportedDisplayModes.OrderBy(static mode => mode.Width).ThenBy(static mode => mode.Height))
        {
            // An adapter can list one size several times. Sorting makes equals neighbours, so a
            // look at the last is enough: 1280x720 twice, then 1920x1080, gives two entries.
            if (modes is not [.., var last] || last != (mode.Width, mode.Height))
                modes.Add((mode.Width, mode.Height));
        }

        return modes;
    }

    private void Resize(int width, int height, bool fullScreen)
    {
        // A change of mode leaves width and height unused; they count only for a window that stays
        // a window.
        if (fullScreen != Sdl.IsFullScreen(Window.Handle))
        {
            Sdl.SetFullScreen(Window.Handle, fullScreen);
        }
        else if (!fullScreen && (width, height) != (_devices.Window.Width, _devices.Window.Height))
        {
            (_graphics.PreferredBackBufferWidth, _graphics.PreferredBackBufferHeight) = (width, height);
            _graphics.ApplyChanges();
        }

        FollowSize();
    }

    /// <summary>The system has the last word on the window's size, and may need some frames for it.</summary>
    private void FollowSize()
    {
        Sdl.GetSize(Window.Handle, out var width, out var height);
        // Without an area there is nothing to draw on, so the last size stays.
        if (width <= 0 || height <= 0)
            return;
        var drawn = GraphicsDevice.PresentationParameters;
        if (drawn.BackBufferWidth != width || drawn.BackBufferHeight != height)
        {
            (drawn.BackBufferWidth, drawn.BackBufferHeight) = (width, height);
            GraphicsDevice.Viewport = new(0, 0, width, height);
        }

        _devices.Window.Resize(width, height, Sdl.IsFullScreen(Window.Handle));
    }
}
