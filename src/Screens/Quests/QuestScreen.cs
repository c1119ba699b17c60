/*
 * Builds the panel of the current quest and carries out what its buttons ask for. Activated hands
 * a running quest to Look, which either fills the panel or leaves it; without a quest, or in the
 * tutorial, the panel is left at once. The action button gets its target in Show, depending on the
 * state of the quest, and the targets either lead to the map or read the current quest afresh when
 * pressed. Deactivated clears away the balloon and its speaker.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The quest that the party follows: its story so far, and what there is to do about it now.</summary>
public sealed partial class QuestScreen : GameScreen
{
    public static ScreenRow Row => new("Panel-Quest", ScreenList.ScreenDepth, static () => [new QuestScreen()], PanelStates.QuestMenu)
    {
        HidesHud = true,
        IsMeant = static () => QuestBook.Current.CurrentQuest is not null,
        Holds = HeldTalk.Remarks,
    };

    private const float Width = 272;
    private const float Height = 137;

    private static readonly Vector2 Place = new(18, -45);
    private static readonly Vector2 ActionPlace = new(46, -34);
    private static readonly Vector2 AbandonPlace = new(-80, -34);

    private readonly ProgressStrip _progress = new() { Position = new(Place.X, -139) };
    private WindowFrame? _window;
    private QuestSign? _typeIcon;
    private readonly Line _descriptionLabel = new()
    {
        Name = "Description", FontSize = Skin.ButtonText, MaxLines = 0,
        Pivot = new(0, 0.5f), Position = new(-72, 0), Size = new(186, 48),
    };
    private SimpleButton? _acceptButton;
    private SimpleButton? _abandonButton;
    private ChatBalloon? _chatBalloon;
    private (string Quest, int Left) _lastSeen;

    /// <summary>
    /// The closer steps in while the action button is hidden, so that there is still something to
    /// focus. OfType drops buttons that do not exist yet.
    /// </summary>
    protected override IReadOnlyList<SimpleButton> FocusButtons() =>
    [
        .. new[] { _acceptButton, _acceptButton is { Active: true } ? null : _window?.Closer, _abandonButton }
            .OfType<SimpleButton>().Where(static button => button.Active),
    ];

    private static GameManager Session => GameManager.Instance;

    private static ScreenHelper Screens => ScreenHelper.Instance;

    public override void Wake()
    {
        Add(new Shade());
        Add(_progress);
        // Comes first, as the inset and both buttons hang on it and take their positions from it.
        _window = Add(new WindowFrame("", Width, Height, this, nameof(Close)) { Position = Place });
        _window.Closer?.NeedsCalm = true; // where there is nothing to do but to read
        // 236 wide, so 118 to each side; the description runs from -72 to 114 and stays inside.
        var inset = _window.Object.Add(Skin.Frame(Skin.Inset, Width - 36, 53));
        inset.Position = new(0, 16.5f);
        _typeIcon = inset.Add(new QuestSign(32) { Name = "Type", Position = new(-96, 0) });
        inset.Add(_descriptionLabel);
        // Has no target yet: Show sets it together with the caption, each time it offers an
        // action.
        _acceptButton = _window.Add(new SimpleButton("Quest_Continue_Button")
        {
            Name = "Action", Position = ActionPlace, Size = new(138, 31), NeedsCalm = true,
        });
        _abandonButton = _window.Add(new SimpleButton("Quest_Abandon_Button", this, nameof(Abandon))
        {
            Name = "Abandon", Look = ButtonLook.Brown, Position = AbandonPlace,
        });
        _abandonButton.Size = new(84, 27);
        // PerformKey answers the same key.
        KeyTag.AddForPad(_abandonButton, InputEvents.Action2);
    }

    public override void Activated()
    {
        base.Activated();
        if (QuestBook.Current.CurrentQuest is { QuestState: not QuestState.None } quest && !QuestBook.Current.IsInTutorial)
            Look(quest);
        else
            Leave();
    }

    public override void Deactivated()
    {
        base.Deactivated();
        // Without a balloon this panel has no speaker to send away, so the guests and the game
        // master's mood are left alone.
        if (!_chatBalloon.IsAlive())
            return;
        _chatBalloon.Destroy();
        NPCScreen.Instance?.Close();
        DungeonMasterAnimationController.Instance?.ChangeMoodToDefault();
    }

    /// <summary>Back to the table, where the game master has his menu open again.</summary>
    public override void Close()
    {
        Leave();
        Session.OpenMenuSoon();
    }

    // Something else goes on.
    private static void Leave() => Screens.Trigger(PanelStates.Background);

    /// <summary>Gives the quest up, after a question.</summary>
    public void Abandon()
    {
        // The key comes here too, even while the button is hidden. This check keeps a quest that
        // CanBeAbandoned refuses from being given up.
        if (_abandonButton is not { Active: true } || QuestBook.Current.CurrentQuest is not { } quest)
            return;
        // Nothing happens to the quest until the question is agreed to.
        PopupQuestion.Show(new()
        {
            Title = Texts.Current.Get("QuestDone_Abandon_Confirm_Title"),
            Message = Texts.Current.Get("QuestDone_Abandon_Confirm", parameters: Marked(quest.QuestName)),
            IsCareful = true,
            Agreed = static () => MasterManager.Instance?.AbandonQuest(),
        });
    }

    protected override bool PerformKey(string evt)
    {
        if (evt != InputEvents.Action2)
            return base.PerformKey(evt);
        Abandon();
        return true;
    }

    public void Travel()
    {
        // The map is opened before its screen is asked to select the place; without that screen
        // the map just stays open.
        Screens.Trigger(PanelStates.Map);
        Screens.GetScreen<MapScreen>()?.SelectQuestPlace();
    }

    /// <summary>To the screen where the party does what the quest wants here.</summary>
    public void BeginTask()
    {
        // The task is asked for again at the click, not kept from Show. One that leads nowhere
        // ends here.
        if (QuestBook.Current.CurrentQuest is not { } quest || quest.Kind.TaskOf(quest) is not { Leads: { } screen })
            return;
        Screens.Trigger(PanelStates.DungeonMasterMenu); // whoever comes back from there sees what leads on
        // The mall is entered through the MasterManager; any other screen is triggered by its
        // state.
        if (screen == PanelStates.MallScreen)
            MasterManager.Instance?.Enchanter();
        else
            Screens.Trigger(screen);
    }

    /// <summary>Tries again.</summary>
    public void Restart()
    {
        // Leaves first, so the quest starts up with the panel's state already left.
        Leave();
        QuestBook.Current.CurrentQuest?.Startup();
    }

    public void ReChooseFollowUp()
    {
        Leave();
        QuestBook.Current.CurrentQuest?.ReChooseFollowUp();
    }

    // Numbers and names stand out of the sentence.
    private static string Marked(string text) => $"[3D6F5C]{text}[-]";
}
