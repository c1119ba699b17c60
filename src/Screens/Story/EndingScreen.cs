using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// The end of the story: the table talks a last time under the stars, then everybody who was there is named. Opened from the
/// settings it shows the names alone.
/// </summary>
public sealed partial class EndingScreen : GameScreen
{
    public static ScreenRow Row => new(PanelName, ScreenList.ScreenDepth, static () => [new EndingScreen()], PanelStates.Credits) { HidesTable = true };

    public const string Sheet = "Credits";
    public const string PanelName = "Panel-Credits";

    private const int SkipDepth = ScreenList.ScreenDepth + 3;
    private const float ButtonHeight = 16.5f; // in the lower black bar
    private const float HighlightSeconds = 2.5f;
    private const float HighlightFade = 0.5f;

    private readonly EveningTable _table = new() { Name = "Table from afar" };
    private readonly CreditRollContainer _creditText = new() { Name = "Credits" };
    private readonly Panel _skip = new() { Name = "Skip", Depth = SkipDepth, Alpha = 0 };
    private SimpleButton? _skipButton;
    private SimpleButton? _plusButton;
    private Routine? _highlight;
    private bool _skipChat;
    private bool _isOver;

    /// <summary>Where everybody is while the ending plays; else none.</summary>
    public static EveningTable? Table => ScreenHelper.Current is { CurrentPanelState: PanelStates.Credits } screens
        ? screens.GetScreen<EndingScreen>()?._table
        : null;

    private static GameManager Session => GameManager.Instance;

    public override void Wake()
    {
        Add(new Sprite(Sprite.Plain, new Vector2(4000)) { Name = "Night", Colour = Skin.Outline, Depth = -3 });
        Object.Add(new SceneObject("Ground")).Attach(new HitBox(new Vector2(4000))).Clicked += ReadOn;
        Add(_table);
        Object.Add(new SceneObject("Roll layer", new Panel { Depth = ScreenList.ScreenDepth + 1 })).Add(_creditText);
        Add(_skip);
        _skipButton = AddButton(nameof(Skip), 67, -43.5f);
        _skipButton.Add(new KeyTag()).Show(InputEvents.Close, new(40, 10.5f)); // any other key reads on; beside the caption, which takes the whole width
        _plusButton = AddButton(nameof(NewGameplusPopup), 92, -134.5f); // the golden one, which begins it, is in the menu
    }

    public override void Activated()
    {
        base.Activated();
        MasterManager.Instance?.IsAvailable = false;
        _skipChat = QuestBook.Current.CurrentQuest is not { } quest || quest.Name != Session.CurrentCampaign?.EndQuest;
        _isOver = false;
        if (ChatBalloon.Shown is { } remark)
            remark.Destroy(); // of the last reward
        _skip.Alpha = 0;
        _skipButton?.Text = Texts.Current.Get("Endscreen_Skip");
        _plusButton?.Active = false;
        Run(ShowCredits());
    }

    public override void Deactivated()
    {
        base.Deactivated();
        if (!_skipChat)
            ChatManager.AbortTalk();
        _creditText.Clear();
        CinematicsScreen.Show(false);
        Blackness.Current.FadeTo(0, 0);
        MasterManager.Instance?.IsAvailable = true;
    }

    public override void EachFrame()
    {
        if (Devices.Current.Pointer.HasMoved && _skip.Alpha == 0)
            HighlightExitButton();
        else if (_skip.Alpha == 0)
            Scene.Current.Find<MouseCursor>()?.KeepOff(Rect.Around(default, new(4000))); // nobody points at the stars
    }

    /// <summary>The first press shows the way out, the second takes it.</summary>
    public override void Close()
    {
        if (_skip.Alpha < 1)
            HighlightExitButton();
        else
            Skip();
    }

    protected override bool PerformKey(string evt)
    {
        if (_isOver)
            return base.PerformKey(evt);
        if (evt == InputEvents.Close)
        {
            Close();
            return true;
        }

        ReadOn();
        return false;
    }

    public override void OnAxisMovement(string evt, Vector2 movement)
    {
        if (_isOver)
            base.OnAxisMovement(evt, movement);
        else if (movement != default)
            HighlightExitButton();
    }

    // The lines follow the music, but whoever presses reads on as in any other talk, without a way out in front of it.
    private void ReadOn()
    {
        if (ChatBalloon.Shown is not null)
            ChatManager.Instance?.GoToNextChat();
        else
            HighlightExitButton();
    }

    /// <summary>Shows the way out for a moment; once everything was said, for good.</summary>
    public void HighlightExitButton()
    {
        if (_highlight is not { IsDone: false })
            _highlight = Run(Highlight());
    }

    /// <summary>Leaves the ending. After the whole of it the campaign is over.</summary>
    public void Skip()
    {
        StopAll();
        var reward = _skipChat ? null : SaveManager.Instance.PrepareCurrentSaveForNGPlus();
        // Whoever only looked in here goes on where he was.
        var isAtEnd = !_skipChat || Journey.Current.Place == Journey.EndPlace;
        ScreenHelper.Instance.Trigger(isAtEnd ? PanelStates.Background : PanelStates.Back);
        if (Journey.Current.Place == Journey.EndPlace)
            Journey.Current.ChangePlace(GameLibrary.FallbackPlace, forceChange: true);
        if (Session.IsCampaignLoaded)
            Journey.Current.PlayMusicFromPlace(forceStart: true);
        else
            MediaLibrary.PlayMenuMusic();
        if (!_skipChat)
            Session.Run(QuestScreen.ShowReward(reward, isEnd: true));
        else if (isAtEnd)
            Session.OpenMenuSoon();
    }

    /// <summary>Tells that the story can begin again.</summary>
    public void NewGameplusPopup() => PopupAlert.Show(new()
    {
        Title = Texts.Current.Get("GamePlus_Available_Title", Texts.DefaultSheet, Helper.NewGamePlusString(additional: true, -1)),
        Message = Texts.Current.Get("GamePlus_Available_Message"),
    });

    private IEnumerator<Wait> Highlight()
    {
        yield return _skip.AlphaTo(1, HighlightFade);
        yield return Wait.Seconds(HighlightSeconds);
        if (!_isOver)
            yield return _skip.AlphaTo(0, HighlightFade);
    }

    private SimpleButton AddButton(string method, float width, float fromRight)
    {
        var button = _skip.Add(new SimpleButton("", this, method) { Name = method, Look = ButtonLook.Brown, Size = new(width, 25) });
        button.Object.Attach(new EdgeAnchor(new(1, -1), new(fromRight, ButtonHeight)));
        return button;
    }

    [Setup("credits")]
    private static void ShowRoll()
    {
        BattleSetups.SeatParty("Place_Forest", level: 20);
        Session.AfterFrames(static () => ScreenHelper.Instance.Trigger(PanelStates.Credits), 1);
    }

    /// <summary>The last talk.</summary>
    [Setup("ending")]
    private static void ShowEnding()
    {
        BattleSetups.SeatParty(Journey.EndPlace, level: 20);
        Session.CurrentCampaign = GameLibrary.Instance.Campaigns[0];
        QuestBook.Current.CurrentQuest = GameLibrary.Instance.GetQuest(Session.CurrentCampaign.EndQuest)?.Copy();
        Session.AfterFrames(static () => ScreenHelper.Instance.Trigger(PanelStates.Credits), 1);
    }
}
