using System.Diagnostics;
using FiveChairs.Game;
using FiveChairs.Stage;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace FiveChairs.Window;

/// <summary>The window: runs the scene frame by frame and shows it when it has changed.</summary>
internal sealed class PlayWindow : Microsoft.Xna.Framework.Game
{
    private const float PictureFrameSeconds = 1 / 60f;

    // A new or resized window may still have its old size in the first picture.
    private const int FramesToSettle = 2;

    // An unfocused window gets fewer frames.
    private static readonly TimeSpan SleepWithoutFocus = TimeSpan.FromMilliseconds(40);

    private readonly GraphicsDeviceManager _graphics;
    private readonly Launch _launch;
    private readonly string _content;
    private readonly string _data;
    private readonly Task<Atlas> _atlas;
    private readonly Task<ScreenFont> _font;
    private readonly Task<GameLibrary> _library;
    private readonly Scene _scene;
    private readonly Stopwatch _time = new();
    private readonly Devices _devices;
    private Renderer? _renderer;
    private Painter? _painter;
    private WindowEvents? _events;
    private Gamepads? _gamepads;
    private Cursors? _cursors;
    private SoundCard? _sound;
    private Stage.Speaker? _speaker;
    private int _shownVersion = -1;
    private readonly Meter? _meter;
    private readonly Probe? _probe;
    private string? _wantedPicture;
    private int _staleFrames = FramesToSettle;
    private bool _isPlayed;

    /// <param name="content">The folder of the game's own files.</param>
    /// <param name="data">The folder of the player's files.</param>
    public PlayWindow(Launch launch, Settings settings, string content, string data)
    {
        (_launch, _content, _data) = (launch, content, data);
        _meter = launch.Measures ? new(launch.Seconds) : null;
        _probe = launch.IsProbed ? new() : null;
        // Read while the system opens the window.
        _atlas = Task.Run(() => Atlas.Read(Path.Combine(content, "art")));
        _library = Task.Run(() => GameLibrary.Load(new ContentFolder(content)));
        _font = Task.Run(async () => new ScreenFont(await _atlas));
        _graphics = new GraphicsDeviceManager(this)
        {
            PreferredBackBufferWidth = launch.Width,
            PreferredBackBufferHeight = launch.Height,
            GraphicsProfile = GraphicsProfile.HiDef,
            PreferredDepthStencilFormat = DepthFormat.None,
            HardwareModeSwitch = false,
            SynchronizeWithVerticalRetrace = launch.Picture is null,
        };
        IsMouseVisible = true;
        InactiveSleepTime = launch.Picture is null ? SleepWithoutFocus : TimeSpan.Zero;
        IsFixedTimeStep = launch.Picture is null;
        Window.Title = "Five Chairs";
        Window.AllowUserResizing = true;
        _scene = launch.HasFixedChance ? new Scene(new Dice(1)) : new Scene();
        _scene.Provide(settings);
        _devices = Devices.Current;
    }

    protected override void LoadContent()
    {
        var atlas = _atlas.GetAwaiter().GetResult();
        var font = _font.GetAwaiter().GetResult();
        _renderer = new(GraphicsDevice);
        _painter = new(GraphicsDevice, font, atlas);
        _cursors = new(GraphicsDevice, atlas);
        ConnectDevices();
        _scene.Provide<IFont>(font);
        if (_launch.HasFixedChance)
            _scene.Clock.Calendar = new FixedCalendar(_scene.Clock);
        AddSound();
        _scene.Provide(_library.GetAwaiter().GetResult());
        GameStart.Build(_scene, new GameFiles(_content, _data, atlas, new TextFolder(Path.Combine(_content, "texts"))));
        if (LanguageSupport.Instance is { } support)
        {
            support.FontsChanged += () => font.Prefer(support.Fonts);
            font.Prefer(support.Fonts);
        }
        if (_launch.Language is { } language)
            ChooseLanguage(language);
        GameManager.Instance.Quit = Exit;
        if (_launch.Scene is { } name)
        {
            _scene.Frame(PictureFrameSeconds); // the main menu comes first
            Setups.Open(name);
        }
        _time.Start();
    }

    protected override void Update(GameTime gameTime)
    {
        if (_launch.Picture is not null)
        {
            if (_isPlayed)
                return;
            (_isPlayed, _wantedPicture) = (true, _launch.Picture);
            for (var left = _launch.Seconds; left > 0; left -= PictureFrameSeconds)
                _scene.Frame(PictureFrameSeconds);
            return;
        }
        if (_meter is { IsOver: true })
        {
            _meter.Print();
            Exit();
            return;
        }
        _meter?.FrameBegins();
        var seconds = (float)_time.Elapsed.TotalSeconds;
        _time.Restart();
        _gamepads?.Read();
        _scene.Frame(Math.Min(seconds, Clock.LongestFrameSeconds));
        _speaker?.Update();
        _cursors?.Show(_devices.CursorPicture);
        if (IsMouseVisible != _devices.IsCursorVisible)
            IsMouseVisible = _devices.IsCursorVisible;
        if (_wantedPicture is null && _probe?.Answer(_devices.Window) is { } file)
            (_wantedPicture, _staleFrames) = (file, FramesToSettle);
    }

    // A picture that is still the same isn't drawn anew.
    protected override bool BeginDraw()
    {
        if (_renderer is null || _painter is null || (_scene.Version == _shownVersion && _staleFrames <= 0))
            return NothingNew();
        _shownVersion = _scene.Version;
        _painter.Paint(_devices.Window, _renderer.Next);
        if (!_renderer.HasNews && _staleFrames <= 0)
        {
            _renderer.Next.Clear();
            return NothingNew();
        }
        _staleFrames--;
        return base.BeginDraw();

        bool NothingNew()
        {
            _meter?.FrameEnds(drawn: false);
            return false;
        }
    }

    protected override void Draw(GameTime gameTime)
    {
        _renderer?.Draw();
        if (_wantedPicture is null || _staleFrames > 0)
            return;
        Screenshot.Save(GraphicsDevice, _wantedPicture);
        _wantedPicture = null;
        if (_probe is null)
            Exit();
        else
            Probe.Say("saved");
    }

    protected override void EndDraw()
    {
        base.EndDraw();
        _meter?.FrameEnds(drawn: true);
    }

    protected override void OnExiting(object sender, ExitingEventArgs args)
    {
        _devices.Window.Close();
        _scene.Frame(0); // what is still to be saved
        base.OnExiting(sender, args);
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            _events?.Dispose();
            _cursors?.Dispose();
            _sound?.Dispose();
            _painter?.Dispose();
            _renderer?.Dispose();
        }
        base.Dispose(disposing);
    }

    private static void ChooseLanguage(Language language)
    {
        LanguageSupport.ChangeFont(language.Name);
        Texts.Current.Language = language;
    }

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

    private void AddSound()
    {
        if (_launch.Picture is not null)
            return;
        var sounds = new SoundLibrary(Path.Combine(_content, "audio"));
        _sound = new(sounds);
        _speaker = _scene.Provide(new Stage.Speaker(sounds, () => _scene.Clock.Real, _sound));
    }
}
