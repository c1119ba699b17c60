using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The answers that the party can give: one below the other, or side by side in front of what stands on the table.</summary>
public sealed class ChatBalloonOption(Func<IReadOnlyList<string>> answers, bool doNotUseForQuesting, bool fakeOptions) : GameScreen, IOnLanguageChange
{
    /// <summary>Whoever breaks talk off finds it by this name.</summary>
    public const string ObjectName = ITalk.AnswersPanel;

    // Not above the bar: keys lead up there from here, too.
    private const int Depth = ScreenList.StatusBarDepth;

    // They end above the party's hats.
    private const float Bottom = -61;
    private const float Gap = 5;
    private const float LowRow = 25;
    private const int MostHighRows = 3;
    private const int MostSideBySide = 4;
    private const float SideGap = 6;
    private const float StripHeight = 36;
    private const float StripMiddle = -47;
    private const float SlideSeconds = 0.12f;
    private const float SlideDelay = 0.05f;

    // Whoever still clicks the talk away answers nothing.
    private const float DeafSeconds = 0.5f;

    // Whoever reads on in a hurry pauses so long when he sees that somebody asks, and after a while everybody has seen it.
    private const float CalmSeconds = 1;
    private const float SeenSeconds = 2.5f;

    private readonly List<OptionListItem> _instantiatedHelpers = [];
    private readonly int _count = answers().Count;
    private readonly bool _isSideBySide = PaperStage.Instance is { IsInUse: true } && answers().Count <= MostSideBySide;
    private readonly double _shownSince = Clock.Current.Real;
    private ChatBalloon? _question;
    private double _calmSince = Clock.Current.Real;
    private bool _isRead;
    private int? _focused;
    private Vector2 _early;

    /// <summary>The chosen row; -1 until then.</summary>
    public int Selection { get; private set; } = -1;

    /// <summary>Buttons and keys choose from now on.</summary>
    public bool IsListening => Clock.Current.Real - _shownSince >= DeafSeconds;

    /// <summary>The line that is to be answered; it stays in sight.</summary>
    public Chat? Question { get; init; }

    /// <summary>A line of whoever spoke from the other side; the answer may be about both.</summary>
    public Chat? Other { get; set; }

    /// <summary>The one in focus at first: what can't be taken back isn't chosen by a key too many.</summary>
    public int FirstAnswer { get; init; }

    /// <summary>Whoever waits for the answer; the list then goes by itself.</summary>
    public AsyncValue<int>? Asked { get; set; }

    public IReadOnlyList<OptionListItem> Rows => _instantiatedHelpers;

    /// <summary>Of all rows, also while they still grow.</summary>
    public Rect Bounds => Rect.Around(
        (_instantiatedHelpers[0].Position + _instantiatedHelpers[^1].Position) / 2,
        _isSideBySide ? new((AnswerSize.X + SideGap) * _count, StripHeight) : new(OptionListItem.RowSize.X, (RowHeight * _count) + (RowGap * (_count - 1))));

    private Vector2 AnswerSize => _isSideBySide
        ? new(_count switch { <= 2 => 180, 3 => 136, _ => 132 }, StripHeight)
        : new(OptionListItem.RowSize.X, RowHeight);

    private bool IsLow => _count > MostHighRows;

    private float RowHeight => IsLow ? LowRow : OptionListItem.RowSize.Y;

    private float RowGap => IsLow ? Gap - 2 : Gap;

    // Whoever looked elsewhere finds it where it was: the next press may be an answer.
    protected override int FirstFocus => _focused ?? FirstAnswer;

    /// <param name="DoNotUseForQuesting">Whoever asked reads <see cref="Selection"/> and takes the list away.</param>
    /// <param name="fakeoptions">The quest ends in the same way whatever is chosen.</param>
    public static ChatBalloonOption Create(
        Func<IReadOnlyList<string>> options, bool DoNotUseForQuesting, bool fakeoptions, Chat? question = null, int firstAnswer = 0)
    {
        var list = new ChatBalloonOption(options, DoNotUseForQuesting, fakeoptions) { Question = question, FirstAnswer = firstAnswer };
        Scene.Current.Root.Add(new SceneObject(ObjectName, new Panel { Depth = Depth }, list, new TalkLayer(Depth)));
        return list;
    }

    public override void Wake()
    {
        for (var i = 0; i < _count; i++)
        {
            var row = Add(new OptionListItem(AnswerSize) { Name = $"Option {i + 1}" });
            row.Button.SetClickDelegate(nameof(Answer), this, i);
            _instantiatedHelpers.Add(row);
        }

        OnLanguageChange();
        UpdatePosition();
        for (var i = 0; i < _instantiatedHelpers.Count; i++)
        {
            var row = _instantiatedHelpers[i];
            row.Scale = new(0.9f);
            row.Object.ScaleTo(Vector2.One, SlideSeconds, Ease.BackOut, realTime: true, delay: i * SlideDelay);
        }
    }

    public void OnLanguageChange()
    {
        foreach (var (row, answer) in _instantiatedHelpers.Zip(answers()))
            row.SetOption(answer);
    }

    // By now the talk before it has ended, and its speakers have left.
    public override void Start()
    {
        if (Other is { } other)
            ChatManager.Instance?.GetChatBalloonOptions(other); // steps up again
        if (Question is not { } line || ChatManager.Instance?.GetChatBalloonOptions(line) is not { } said)
            return;
        // What a friend says would lie on the answers.
        if (!Party.Current.Players.Values.Any(member => member.Object == said.Speaker))
            _question = ChatBalloon.Create(said with { ShowNextButton = false, IsQuestion = true });
    }

    public override void Activated()
    {
        base.Activated();
        Scene.Current.Provide(this);
        StatusBar.Instance?.UnregisterListener(); // after the answer the table goes on, not the bar
        ControllerSelector.Instance.WaitingReset = true;
    }

    public void UpdatePosition()
    {
        for (var i = 0; i < _instantiatedHelpers.Count; i++)
        {
            _instantiatedHelpers[i].Position = _isSideBySide
                ? new(CenteringLayoutGroup.PlaceOf(i, _count, AnswerSize.X + SideGap), StripMiddle)
                : new(0, Bottom + (RowHeight / 2) + ((RowHeight + RowGap) * (_count - 1 - i)));
        }
    }

    public void Answer(int optionIndex)
    {
        if (IsHasty)
            DrawEye(IsReadingOn);
        else
            SelectOption(optionIndex);
    }

    /// <summary>Nothing has the focus while somebody still reads on: what shines can be pressed.</summary>
    public override void OnAxisMovement(string evt, Vector2 movement)
    {
        if (IsHasty && (movement == default || !IsListening))
        {
            if (movement == default)
                Run(ShowFocusOnceCalm());
            else if (!IsUnread && InputManager.Instance.LastAxisMovement == default)
                (_isRead, _early) = (true, movement); // whoever chooses has seen them: it counts as soon as they listen
            return;
        }

        _isRead = true;
        var hasWaited = _early != default;
        if (hasWaited)
            movement = _early;
        _early = default;
        var selector = ControllerSelector.Instance;
        if (movement != default && !selector.Initialized)
        {
            // Whoever chooses before anything shines means the answer beside the first.
            base.OnAxisMovement(evt, default);
            selector.GoOn(atOnce: hasWaited);
        }

        base.OnAxisMovement(evt, movement);
        if (selector.CurrentIndex is >= 0 and var index)
            _focused = index;
    }

    private IEnumerator<Wait> ShowFocusOnceCalm()
    {
        yield return Wait.Until(() => !IsHasty);
        InputManager.Instance.SendEmptyAxisMovement();
    }

    protected override bool PerformKey(string evt)
    {
        if (evt != InputEvents.Confirm)
            return base.PerformKey(evt);
        if (!ControllerSelector.Instance.Initialized)
            OnAxisMovement(InputEvents.LeftStick, default); // a lone answer, too, is seen before it is given: it costs something
        if (!IsHasty && !ControllerSelector.Instance.HasJustAppeared)
            return base.PerformKey(evt);
        DrawEye(isReadingOn: true);
        return false;
    }

    public void SelectOption(int optionIndex)
    {
        Selection = optionIndex;
        if (Asked is { } asked)
        {
            asked.Set(optionIndex);
            Destroy();
            return;
        }

        if (!fakeOptions && doNotUseForQuesting)
            return;
        Destroy();
        if (fakeOptions)
            QuestBook.Current.CurrentQuest?.CompleteWithAnyAnswer(optionIndex);
        else
            QuestBook.Current.CurrentQuest?.CompleteWithAnswer(optionIndex);
    }

    // None can be taken back, and some pay.
    private bool IsHasty => !IsListening || (!_isRead && IsReadingOn);

    // By the same key, or by clicks in the same place: whoever does may not have seen that somebody asks.
    private bool IsReadingOn => Clock.Current.Real - Math.Max(_shownSince, Devices.Current.SeenSince) < SeenSeconds
        && Devices.Current.IsBlindTap(_calmSince, CalmSeconds);

    private void DrawEye(bool isReadingOn)
    {
        if (isReadingOn)
            _calmSince = Clock.Current.Real;
        foreach (var row in _instantiatedHelpers)
            row.Button.Hop();
    }

    /// <summary>An answer has to be given; the way out is out of the game.</summary>
    public override void Close() => ScreenHelper.Instance.AskToLeave();

    public override void Deactivated()
    {
        base.Deactivated();
        Scene.Current.Withdraw(this);
        if (_question.IsAlive())
        {
            _question.Destroy();
            if (ChatManager.Instance is not { } talk || !new[] { Question, Other }.OfType<Chat>().Any(talk.HasMoreFrom))
                NPCScreen.Instance?.Close(); // else they stay for what the party asks them in turn
        }

        ControllerSelector.Instance.Close(exit: false);
    }

    public override void Destroyed()
    {
        if (Asked is { IsDone: false } unanswered)
            unanswered.Set(-1);
    }
}
