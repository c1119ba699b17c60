using FiveChairs.Game;
using FiveChairs.Screens;
using FiveChairs.Stage;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace FiveChairs.Window;

internal partial class PlayWindow
{
    /// <summary>Why there is no window; no driver would help.</summary>
    public const string NoDisplay = "There is no display.";

    // An unfocused window gets fewer frames.
    private static readonly TimeSpan SleepWithoutFocus = TimeSpan.FromMilliseconds(100);

    // The code that writes saves is ready by then.
    private const double QuietSeconds = 1.5;

    // The logo has grown to its size, and stands still.
    private const double LogoSeconds = 0.2;
    private const string GameName = "Five Chairs";
    private const double MenuLookSeconds = 0.25;

    private static readonly string[] MenuSounds = ["button-press", "navigate", "page"];

    // Large, and first asked for when the party sits down or in the middle of a fight.
    private static readonly string[] PartyTexts = ["Monsters", "Skills", "Items", "Chat"];

    private readonly GraphicsDeviceManager _graphics;
    private readonly Launch _launch;
    private readonly string _content;
    private readonly string _data;
    private readonly Loading _loading;
    private readonly Task<Dictionary<AtlasPage, byte[]>> _game;

    // On the page that all further screens share; what the menu itself needs is there.
    private string? _pictureToCome = "ui-bar";

    private Renderer? _renderer;
    private Painter? _painter;
    private SoundCard? _sound;
    private Queue<IEnumerable<string>> _soundsToCome = [];
    private Task? _contentToCome;
    private Language? _preparedLanguage;
    private Stage.Speaker? _speaker;

    /// <param name="content">The folder of the game's own files.</param>
    /// <param name="data">The folder of the player's files.</param>
    public PlayWindow(Launch launch, Settings settings, Loading loading, string content, string data)
    {
        (_launch, _loading, _content, _data) = (launch, loading, content, data);
        _meter = launch.Measures ? new(launch.Seconds) : null;
        _probe = launch.IsProbed ? new() : null;
        var display = GraphicsAdapter.DefaultAdapter.CurrentDisplayMode;
        var (width, height) = launch.HasFixedChance || settings.Has("size")
            ? (launch.Width, launch.Height)
            : WindowMemory.Fit(launch.Width, launch.Height, display.Width, display.Height, Enlargement.Find());
        _graphics = new GraphicsDeviceManager(this)
        {
            PreferredBackBufferWidth = width,
            PreferredBackBufferHeight = height,
            GraphicsProfile = GraphicsProfile.HiDef,
            PreferredDepthStencilFormat = DepthFormat.None,
            HardwareModeSwitch = false,
            SynchronizeWithVerticalRetrace = launch.Picture is null,
        };
        _graphics.PreparingDeviceSettings += static (_, args) =>
            args.GraphicsDeviceInformation.PresentationParameters.RenderTargetUsage = RenderTargetUsage.PreserveContents;
        IsMouseVisible = true;
        InactiveSleepTime = launch.Picture is null ? SleepWithoutFocus : TimeSpan.Zero;
        IsFixedTimeStep = false; // it would spin until the next frame
        Window.Title = GameName;
        Window.AllowUserResizing = true;
        _scene = launch.HasFixedChance ? new Scene(new Dice(1)) : new Scene { Looks = new() }; // else each evening brings the same remarks
        _scene.Provide(settings);
        _devices = Devices.Current;
        _devices.Window.Resize(width, height);
        _game = Task.Run(BuildGame);
    }

    protected override void LoadContent()
    {
        if (!Sdl.HasDisplay && _launch.Picture is null)
            throw new NoSuitableGraphicsDeviceException(NoDisplay);
        var atlas = _loading.Atlas.GetAwaiter().GetResult();
        var font = _loading.Font.GetAwaiter().GetResult();
        _renderer = new(GraphicsDevice);
        _painter = new(GraphicsDevice, font, atlas);
        _painter.Load(atlas.QuickPages); // the game may still be on its way
        _painter.Take(_game.GetAwaiter().GetResult());
        _cursors = new(GraphicsDevice, atlas);
        ConnectDevices();
        if (_launch.Scene is { } name)
            Setups.Open(name);
        _time.Start();
    }

    /// <summary>Builds the game up to its main menu, while the system opens the window.</summary>
    /// <returns>What the menu shows of packed pages.</returns>
    private async Task<Dictionary<AtlasPage, byte[]>> BuildGame()
    {
        var pages = new Dictionary<AtlasPage, byte[]>();
        var (atlas, font, texts) = (await _loading.Atlas, await _loading.Font, await _loading.Texts);
        var (menu, configuration) = (await _loading.Menu, await _loading.Configuration);
        _scene.RunHere(() =>
        {
            _scene.Provide<IFont>(font);
            if (_launch.HasFixedChance)
                _scene.Clock.Calendar = new FixedCalendar(_scene.Clock);
            AddSound();
            // Who plays for the first time is spoken to as the system does; pictures and tests are the same everywhere.
            var isForPlayer = _launch is { HasFixedChance: false, IsProbed: false };
            _scene.Provide(new Texts(texts) { Language = isForPlayer ? Language.FirstSpoken(Sdl.PreferredLanguages()) : Language.English });
            _scene.Provide(menu);
            _scene.Provide(configuration);
            _scene.ProvideLater(_loading.Library);
            _scene.ProvideLater(_loading.Effects);
            GameStart.Build(_scene, new GameFiles(_content, _data, atlas, texts));
            if (LanguageSupport.Instance is { } support)
            {
                support.FontsChanged += () => font.Prefer(support.Fonts);
                font.Prefer(support.Fonts);
            }
            if (_launch.Language is { } language)
                Texts.Current.Language = language;
            GameManager.Instance.Quit = Exit;
            (SaveManager.Instance.QuietUntil, SaveManager.Instance.MenuLookSeconds) = (QuietSeconds, MenuLookSeconds);
            if (_launch.Scene is null)
                BackendManager.Current?.QuietUntil = LogoSeconds;
            if (isForPlayer)
                SplashScreen.Show();
            _scene.Frame(_launch.Scene is null ? 0 : PictureFrameSeconds); // opens the main menu
            pages = Pages.ReadAhead(Panels.Current.All);
        });
        return pages;
    }

    // Before this the window library sets the size back.
    protected override void BeginRun()
    {
        if (!_launch.HasFixedChance)
            WindowMemory.Restore();
        GraphicsDevice.Present(); // nobody sees it yet: Linux draws on the window as large as it was when it was shown last
        base.BeginRun();
    }

    private void AddSound()
    {
        if (_launch.Picture is not null)
            return;
        var sounds = new SoundLibrary(Path.Combine(_content, "audio"));
        _sound = new(sounds);
        _speaker = _scene.Provide(new Stage.Speaker(sounds, () => _scene.Clock.Real, _sound));
        _soundsToCome = new([MenuSounds, sounds.Names]);
    }

    // The menu's first picture needs none of it.
    private void PrepareWhatComes()
    {
        _cursors?.Show(_devices.CursorPicture);
        ExpectPicture();
        PrepareSounds();
        PrepareContent();
        PrepareTexts();
    }

    // Most only when somebody sits down to play.
    private void PrepareSounds()
    {
        if (_soundsToCome.TryPeek(out var next) && (next == MenuSounds || GameManager.Instance.IsCampaignLoaded))
            _sound?.Prepare(_soundsToCome.Dequeue());
    }

    private void PrepareContent()
    {
        _contentToCome ??= Task.Run(() => (_loading.Library.Value, _loading.Effects.Value));
        if (_contentToCome.IsFaulted)
            _contentToCome.GetAwaiter().GetResult(); // without it nobody can play
    }

    // For whoever plays, or can go on where he stopped; again when he chooses another language.
    private void PrepareTexts()
    {
        var language = Texts.Current.Language;
        if (_preparedLanguage == language || _contentToCome is not { IsCompleted: true })
            return;
        if (!GameManager.Instance.IsCampaignLoaded && LastEvening.Current is not { Campaign: not null })
            return;
        _preparedLanguage = language;
        PrepareTexts(language);
    }

    // Apart, since what a task needs is put aside as soon as its method begins, which would be in every frame.
    private void PrepareTexts(Language language) =>
        Task.Run(() => Array.ForEach(PartyTexts, name => _loading.Texts.Result.Sheet(name)?.Prepare(language)));

    // Little by little, while the menu is read: all at once would halt the game.
    private void ExpectPicture()
    {
        if (_pictureToCome is { } next && (_loading.Atlas.Result.Find(next) is not { } coming || _painter?.Expect(coming.Page) != false))
            _pictureToCome = null;
    }
}
