using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// The first screen: the game master holds the game's name over the table. The large button goes on with what was played last,
/// or begins the first game; the others stand in a row below.
/// </summary>
public sealed partial class MainMenu : GameScreen
{
    public static ScreenRow Row => new("Panel-Menu", ScreenList.ScreenDepth, static () => [new MainMenu()], PanelStates.MainMenu) { HidesHud = true };

    private const string GameName = "Five Chairs";
    private const float ButtonGap = 4;
    private const float RowHeight = -54.5f;
    private const float RiseSeconds = 0.4f;
    private const float RiseWay = 34;

    private static readonly Vector2 BoardPlace = new(0, 43);
    private static readonly Vector2 MainPlace = new(0, -18);
    private static readonly Vector2 MainSize = new(204, 36);
    private static readonly Vector2 RowSize = new(84, 22);
    private static readonly Vector2 FullRowSize = new(94, 22); // with the longest caption, from edge to edge

    private readonly SceneObject _board = new("Board");
    private readonly List<SimpleButton> _buttons = [];
    private SimpleButton? _continue;
    private SimpleButton? _gamePlus;
    private SimpleButton? _loadGame;
    private SimpleButton? _room;
    private SimpleButton? _exitButton;
    private SimpleButton? _achievements;
    private SimpleButton? _leaderboards;
    private Label? _lastPlayed;
    private bool _isNews; // whoever has just played, or got other saves, wants to go on with that
    private Label? _version;

    protected override bool KeepsPlace(SimpleButton left) => !_isNews;

    public override void Wake()
    {
        Object.Add(_board);
        _board.Add(new Sprite("ui-logo")).Add(new Label
        {
            Text = GameName, Name = "Title", FontSize = 34,
            Position = new(0, 0.5f), OutlineWidth = 1.6f, Depth = 1,
        }.OnPicture());
        // His hands lie over it; they are drawn where his figure has them.
        _board.Add(new Sprite("master-hands") { Pivot = new(0.5f, 0), Position = new Vector2(0, 46) - BoardPlace, Depth = 2 });
        AddSticker();
        _continue = AddButton("Menu_Continue_Button", nameof(Continue));
        _lastPlayed = _continue.Add(new Line { Name = "LastPlayed", Position = new(0, -7.5f), Size = new(MainSize.X - 16, 12), Depth = 1 }.OnPicture());
        _gamePlus = AddButton("GamePlus_Available_Title", nameof(GamePlus));
        AddButton("Menu_NewGame_Button", nameof(NewGame));
        _loadGame = AddButton("Menu_LoadGame_Button", nameof(LoadGame));
        _room = AddButton("Menu_Room_Button", nameof(GoodieShop));
        AddButton("Menu_Settings_Button", nameof(Settings));
        _exitButton = AddButton("Menu_Quit_Button", nameof(Exit));
        _achievements = AddSign("Achievements", "ngtrophy", nameof(ShowAchievements), -1, "Achievement_Title");
        _leaderboards = AddSign("Leaderboards", "status_friends", nameof(ShowLeaderboards), 1, "Friends_ToolTip");

        _version = Add(new Line { Text = VersionInfo.Short, FontSize = Skin.SmallText, Pivot = default }.OnPicture());
        _version.Object.Attach(new EdgeAnchor(new(-1, -1), new(4, 5)));
        _version.Object.Attach(new HitBox());
        _version.Object.Attach(new Hint(static () => ("", BackendManager.Current is { Mistakes: { Length: > 0 } mistakes }
            ? $"{Texts.Current.Get("Menu_RulesMistake_Explained")}\n{mistakes}"
            : "")));
        _aboutDiamonds = Add(new SimpleButton("", this, nameof(ShowDiamondPop))
        {
            Name = "Button-Diamonds", Text = "?", Look = ButtonLook.Blue, Size = new(18, 18),
        });
        _aboutDiamonds.Object.Attach(new EdgeAnchor(new(-1, 1), new(170, -11)));
        _aboutDiamonds.Object.Attach(_wayBack);
        _sticker?.Object.Attach(new FocusWay { Left = _aboutDiamonds, Up = _aboutDiamonds });
        SaveManager.Current?.SavesReplaced += TakeOtherSaves;
        SessionEvents.Current.CampaignClosed += () => _isNews = true;
        Add(new SyncSign()).Object.Attach(new EdgeAnchor(new(-1, 1), new(6, -28))); // below the purse: chairs stand at the lower edge
    }

    public override void Activated()
    {
        base.Activated();
        OrganizeButtons();
        Purse.Current.HardCurrencyChanged += MarkDiamonds;
        MarkDiamonds();
        SceneSubPanels.Instance?.HasRoomForMaster = true; // whoever left a fight left its monsters, too
        Rise();
        ControllerSelector.Instance.WaitingReset = true;
        Run(ShowSticker());
        Run(LookForOtherThings());
        Run(TellOfRules());
        BackendManager.Current?.CloudSave.MenuOpened();
        if (!_isVersionChecked)
            Run(VersionCheck());
    }

    public override void Deactivated()
    {
        base.Deactivated();
        _isNews = false;
        Purse.Current.HardCurrencyChanged -= MarkDiamonds;
    }

    /// <summary>The game master lifts the board. The menu can be used meanwhile.</summary>
    public void Rise()
    {
        _board.StopTweens();
        _board.Position = BoardPlace - new Vector2(0, RiseWay);
        _board.MoveTo(BoardPlace, RiseSeconds, Ease.BackOut, realTime: true);
    }

    /// <summary>Goes on with what was played last.</summary>
    public void Continue()
    {
        if (LastEvening.Current?.Campaign is { } last)
            LoadGameScreen.Continue(last.SlotNumber, last);
    }

    /// <summary>The first campaign begins at once: three empty slots are no choice.</summary>
    public void NewGame()
    {
        if (SaveManager.Instance is { IsReady: true } saves && saves.GetCampaignSaves().TrueForAll(static save => save.State == FileState.Missing))
            GameManager.Instance.CreateNewGame(0, withOpening: true);
        else
            ScreenHelper.Instance.Trigger(PanelStates.NewGame);
    }

    /// <summary>Begins a finished campaign again, after a question.</summary>
    public void GamePlus()
    {
        if (LastEvening.Current?.Finished is not { } finished)
            return;
        LoadGame();
        ScreenHelper.Instance.GetScreen<LoadGameScreen>()?.GamePlus(finished.SlotNumber);
    }

    public void LoadGame() => ScreenHelper.Instance.Trigger(PanelStates.LoadGame);

    /// <summary>The furniture of the game room.</summary>
    public void GoodieShop() => ScreenHelper.Instance.Trigger(PanelStates.GoodieShop);

    public void Settings() => ScreenHelper.Instance.Trigger(PanelStates.Settings);

    /// <summary>The hall of fame.</summary>
    public void ShowAchievements()
    {
        ScreenHelper.Instance.GetScreen<DailyChallengeScreen>()?.IsForAchievements = true;
        ScreenHelper.Instance.Trigger(PanelStates.DailyChallenge);
    }

    /// <summary>The friends, in the order of how far they have come.</summary>
    public void ShowLeaderboards() => ScreenHelper.Instance.Trigger(PanelStates.FriendCodePanel);

    public void Exit() => ScreenHelper.Instance.ShowQuitConfirmation(quitGame: true);

    public override void Close()
    {
        if (GameManager.CanQuit)
            Exit();
    }

    private void TakeOtherSaves()
    {
        MediaLibrary.SetMusicVolume(SaveManager.Instance.SharedSave.MusicVolume); // they have their own
        if (!IsActiveInScene)
            return;
        _isNews = true;
        OrganizeButtons();
        ControllerSelector.Instance.Reset();
    }

    private SimpleButton AddButton(string caption, string method)
    {
        var button = Add(new SimpleButton(caption, this, method));
        button.Object.Attach(new FocusWay());
        _buttons.Add(button);
        return button;
    }

    /// <summary>Stands beside the large button.</summary>
    /// <param name="side">-1 for the left, 1 for the right.</param>
    private SimpleButton AddSign(string name, string picture, string method, int side, string hint)
    {
        var button = Add(new SimpleButton("", this, method)
        {
            Name = name, Look = ButtonLook.Brown,
            Size = new(MainSize.Y), Position = MainPlace + new Vector2(side * ((MainSize.X + MainSize.Y) / 2 + ButtonGap), 0),
        });
        button.Add(new Sprite(picture, new Vector2(22)) { Name = "Sign", Position = new(0, 1.5f), Depth = 1 });
        button.Object.Attach(new Hint(() => ("", Texts.Current.Get(hint)), () => FigureBounds.OfPictures(button.Object))); // below it stand the others
        return button;
    }

    // The first is large. Hidden ones leave no gap in the row.
    private void OrganizeButtons()
    {
        var hasSaves = SaveManager.Instance is { IsReady: true } saves && saves.HasSaves();
        _loadGame?.Active = hasSaves;
        _room?.Active = hasSaves;
        _achievements?.Active = hasSaves;
        _leaderboards?.Active = hasSaves;
        _exitButton?.Active = GameManager.CanQuit;
        var last = LastEvening.Current?.Campaign;
        _continue?.Active = last is not null;
        _lastPlayed?.Text = last is null ? "" : Describe(last);
        var finished = LastEvening.Current?.Finished;
        _gamePlus?.Active = finished is not null;
        if (finished is not null)
            _gamePlus?.Label?.ShowText("GamePlus_Available_Title", new string('+', finished.NewGamePlus + 1));
        var size = finished is null ? RowSize : FullRowSize;
        var shown = _buttons.FindAll(static button => button.Active);
        for (var i = 0; i < shown.Count; i++)
        {
            var isFirst = i == 0;
            shown[i].Look = isFirst ? ButtonLook.Green : shown[i] == _gamePlus ? ButtonLook.Yellow : ButtonLook.Brown;
            shown[i].Size = isFirst ? MainSize : size;
            shown[i].Get<FocusWay>().Up = isFirst ? _sticker : null;
            shown[i].Position = isFirst ? MainPlace : new((i - (shown.Count / 2f)) * (size.X + ButtonGap), RowHeight);
            shown[i].Label?.FontSize = isFirst ? Skin.TitleText : Skin.ButtonText;
        }

        (_wayBack.Left, _wayBack.Down, _wayBack.Right) = (shown[0], shown[0], _sticker);
        if (_continue?.Label is { } caption)
            (caption.Size, caption.Position) = (new(MainSize.X - 16, 16), new(0, 6));
    }

    /// <summary>Where the party is, how far it has come, and on which day.</summary>
    private static string Describe(SaveData.Campaign campaign)
    {
        var texts = Texts.Current;
        return string.Join(
            ", ",
            texts.Get(campaign.NextPlace ?? "", "Places"),
            texts.Get("Character_Level_Short", parameters: LoadGameButton.LevelOf(campaign)),
            texts.Get("LoadGame_Day", parameters: campaign.CampaignDuration));
    }

    [Setup("menu")]
    private static void Show() => ScreenHelper.Instance.Trigger(PanelStates.MainMenu);

    /// <summary>The menu of somebody who has played already, and found his first diamonds.</summary>
    [Setup("menu-again")]
    private static void ShowAgain()
    {
        Setups.Open("slots");
        Purse.Current.GainHardCurrency(12);
        ScreenHelper.Instance.Trigger(PanelStates.MainMenu);
    }

    [Setup("quit")]
    private static void ShowQuitQuestion() => ScreenHelper.Instance.ShowQuitConfirmation(quitGame: true);
}
