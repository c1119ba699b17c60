using Microsoft.Xna.Framework.Graphics;

namespace FiveChairs.Window;

internal sealed partial class PlayWindow
{
    private WindowEvents? _events;
    private Gamepads? _gamepads;
    private Cursors? _cursors;

    private void ConnectDevices()
    {
        var window = _devices.Window;
        _events = new(_devices);
        _events.Exposed += () => _staleFrames = FramesToSettle;
        _gamepads = new(_devices);
        _devices.Clipboard = new SystemClipboard();
        window.Modes = [.. GraphicsAdapter.DefaultAdapter.SupportedDisplayModes.Select(m => (m.Width, m.Height)).Distinct().Order()];
        window.SizeWished += Resize;
        window.Resize(GraphicsDevice.PresentationParameters.BackBufferWidth, GraphicsDevice.PresentationParameters.BackBufferHeight);
        Window.ClientSizeChanged += (_, _) =>
        {
            _staleFrames = FramesToSettle;
            window.Resize(Window.ClientBounds.Width, Window.ClientBounds.Height, _graphics.IsFullScreen);
        };
        Activated += (_, _) => window.Focus(true);
        Deactivated += (_, _) =>
        {
            window.Focus(false);
            _devices.ReleaseAll();
        };
    }

    private void Resize(int width, int height, bool fullScreen)
    {
        (_graphics.PreferredBackBufferWidth, _graphics.PreferredBackBufferHeight, _graphics.IsFullScreen) = (width, height, fullScreen);
        _graphics.ApplyChanges();
        _staleFrames = FramesToSettle;
        _devices.Window.Resize(width, height, fullScreen);
    }
}
