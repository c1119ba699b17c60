/*
 * Shows the quests that NoticeBoard gives for the current place as pinned notes, with the chosen
 * one written out on a sheet beside them. Wake builds the lasting parts; each activation then
 * either takes the campaign's first quest at once or has ShowQuests fill _quests and _notes, two
 * lists with the same order and indexes. Clicks and the axis both end in UpdateSelectedIndex,
 * which brings the sheet, the button and the thread in line with the selection. The button and a
 * double click call Create, which hands the quest to Take.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The notice board: what the people of a place want done. One quest can be looked at and taken.</summary>
public sealed class QuestCreateScreen : GameScreen
{
    /// <summary>
    /// PanelStates.QuestMenu is shared with QuestScreen. IsMeant tells them apart: this one while
    /// no quest runs, the other while there is one.
    /// </summary>
    public static ScreenRow Row => new("Panel-QuestCreate", ScreenList.ScreenDepth, static () => [new QuestCreateScreen()], PanelStates.QuestMenu)
    {
        HidesHud = true,
        IsMeant = static () => QuestBook.Current.CurrentQuest is null,
        Holds = HeldTalk.Remarks,
    };

    /// <summary>
    /// A note is 41 high, so 8 stay free between two of them.
    /// </summary>
    private const float NoteDistance = 49;
    private const float ThreadSeconds = 0.2f;
    /// <summary>
    /// Reached by a thread of 96, as its slack is a quarter of its length.
    /// </summary>
    private const float MostSlack = 24;
    private const float LeafSeconds = 0.25f;

    private static readonly Vector2 BoardSize = new(440, 248);
    private static readonly Vector2 FirstNote = new(-109, 68);
    private static readonly Vector2 SheetSize = new(192, 194);
    /// <summary>
    /// Seen from the middle of the sheet, this is (-89, 90). It has to stay below SheetSize, as
    /// static fields get their values in the order of the text.
    /// </summary>
    private static readonly Vector2 SheetCorner = new((-SheetSize.X / 2) + 7, (SheetSize.Y / 2) - 7); // a thread to here crosses no text

    private readonly ProgressStrip _progress = new() { Position = new(0, -139) };
    private readonly List<QuestNote> _notes = [];
    private readonly Label _more = new Line { Name = "More", FontSize = Skin.SmallText, Position = new(-149, 98), Size = new(108, 11) }.OnPicture();
    private List<Quest> _quests = [];
    private SceneObject? _notesParent;
    private Sprite? _sheet;
    private QuestSign? _typeIcon;
    private Sprite? _sheetPin;
    private Sprite? _thread;
    private readonly Line _descriptionLabel = new() { FontSize = Skin.ButtonText, MaxLines = 0, Position = new(0, -11), Size = new(170, 58) };
    private SimpleButton? _createButton;
    private double _leafNotBefore;

    public int SelectedIndex { get; private set; } = -1;

    public IReadOnlyList<QuestNote> Notes => _notes;

    public override void Wake()
    {
        Add(new Shade());
        var board = Add(new Sprite("quest-board", BoardSize) { Name = "Board", Position = new(0, 3), Depth = -10 });
        board.Object.Attach(new HitBox());
        _notesParent = Object.Add(new SceneObject("Notes"));
        _sheet = Add(Skin.Frame("quest_note", SheetSize.X, SheetSize.Y));
        _sheet.Position = new(104, -4);
        _sheet.Add(new Sprite("quest-glow") { Position = new(0, 50) });
        _typeIcon = _sheet.Add(new QuestSign(44) { Name = "Type", Position = new(0, 50) });
        _sheet.Add(_descriptionLabel);
        _createButton = _sheet.Add(new SimpleButton("CreateQuest_Start_Button", this, nameof(Create))
        {
            Position = new(0, -67), Size = new(132, 32), NeedsCalm = true,
        });
        _thread = Add(new Sprite("quest-thread") { Name = "Thread", Depth = 4, Pivot = new(0, 1) });
        // A child of the screen, not of the sheet, so it stays at (15, 86) while the sheet swings,
        // and SwingThread can use its Position as it is.
        _sheetPin = Add(new Sprite("pin") { Name = "Sheet pin", Depth = 5, Position = _sheet.Position + SheetCorner });
        Add(_progress);
        Add(_more);
        AddFrame();
    }

    public override void Activated()
    {
        base.Activated();
        var session = GameManager.Instance;
        // If the library has no such quest, the board is shown even before the first one is done.
        if (!QuestBook.Current.IsInitialQuestCompleted() && GameLibrary.Instance.GetQuest(session.CurrentCampaign?.InitialQuest ?? "") is { } first)
        {
            Take(first); // beginners have no choice yet
            return;
        }

        ShowQuests();
        _progress.Renew();
        ControllerSelector.Instance.WaitingReset = true;
    }

    public override void Close() => ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);

    /// <summary>Takes the selected quest, unless another one runs.</summary>
    public void Create()
    {
        // A double click comes here without the button, so the conditions are checked here as
        // well.
        if (QuestBook.Current.CurrentQuest is null && SelectedIndex >= 0 && SelectedIndex < _quests.Count)
            Take(_quests[SelectedIndex]);
    }

    /// <summary>
    /// An index without a quest behind it shows the text for an empty board and hides the button
    /// and the thread.
    /// </summary>
    public void UpdateSelectedIndex(int questIndex)
    {
        // Has to be read before the index changes. Selecting the same note again refreshes the
        // sheet but swings nothing.
        var isNew = SelectedIndex != questIndex;
        SelectedIndex = questIndex;
        for (var i = 0; i < _notes.Count; i++)
            _notes[i].IsSelected = i == questIndex;
        var quest = questIndex >= 0 && questIndex < _quests.Count ? _quests[questIndex] : null;
        _createButton?.Active = quest is not null;
        _thread?.Active = quest is not null;
        _typeIcon?.Show(quest?.TypeIcon ?? "", isMoving: true);
        _descriptionLabel.Text = quest is null
            ? Texts.Current.Get("Quest_NoQuests")
            : Helper.Labelled($"[8D2A3B]{quest.TypeName}", $"[-]{quest.QuestDescription}{PriceOf(quest)}{WarningOf(quest)}") + AdventureOf(quest);
        if (quest is null || !isNew)
            return;
        Devices.Current.SeenSince = Clock.Current.Real; // a double click takes only what could be read
        SwingThread(_notes[questIndex]);
    }

    // Nobody takes on a bill without having seen the sum.
    private static string PriceOf(Quest quest) => quest.Kind.PriceOf(quest) is > 0 and var price ? $"\n[icon_gold] -{price}" : "";

    // No way lies before it on which one could think of it.
    private static string WarningOf(Quest quest)
    {
        if (quest is not { IsAtDestination: true, HasFightAhead: true })
            return "";
        var hasBoss = quest.BattleNames.Select(GameLibrary.Instance.FindMonster).OfType<Character>().Any(BattleManager.IsBoss);
        return $"\n[icon_threat] {Texts.Current.Get(hasBoss ? "Quest_Battle_BossAtOnce" : "Quest_Battle_AtOnce")}";
    }

    // Which story goes on with it, if it isn't the campaign's own.
    private static string AdventureOf(Quest quest) => GameLibrary.Instance.DLCs.Find(part => part.QuestNames.Contains(quest.Name)) is { } part
        ? "\n" + Helper.Labelled($"[8D2A3B]{Texts.Current.Get("Quest_Adventure")}", $"[-]{Texts.Current.Get($"{part.Name}_Title", "MagazineContent")}")
        : "";

    protected override bool PerformKey(string evt)
    {
        if (evt != InputEvents.Confirm)
            return base.PerformKey(evt);
        _createButton?.ControllerClick();
        return true;
    }

    /// <summary>Up and down (which is positive) leaf through the notes; what would be pressed stays the same.</summary>
    public override void OnAxisMovement(string evt, Vector2 movement)
    {
        // Only a movement that is more vertical than horizontal leafs: (0.2, -0.7) does, (0.5,
        // 0.5) goes to the base. Without notes, Math.Clamp below would get -1 as its upper end and
        // throw.
        if (MathF.Abs(movement.Y) <= MathF.Abs(movement.X) || _notes.Count == 0)
        {
            base.OnAxisMovement(evt, movement);
            return;
        }

        // One that is held leafs on slowly; each press of its own counts.
        if (InputManager.Instance.LastAxisMovement != default && Clock.Current.Real < _leafNotBefore)
            return;
        _leafNotBefore = Clock.Current.Real + LeafSeconds;
        // From -1 either direction leads to the first note; at both ends of the list the selection
        // stays.
        UpdateSelectedIndex(Math.Clamp(SelectedIndex + Math.Sign(movement.Y), 0, _notes.Count - 1));
        MediaLibrary.PlayAudio("navigate");
    }

    protected override IReadOnlyList<SimpleButton> FocusButtons() => _createButton is { IsActiveInScene: true } button ? [button] : [];

    private static void Take(Quest quest)
    {
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        QuestBook.Current.TakeQuest(quest);
    }

    private void AddFrame()
    {
        var ribbon = Add(Skin.Frame(Skin.Ribbon, 192, 32));
        (ribbon.Position, ribbon.Depth) = (new(0, 120), 6);
        Add(new Line("Quest_AvailableQuests") { FontSize = Skin.TitleText, Position = new(0, 122.5f), Size = new(140, 22), Depth = 7 }.OnPicture());
        Add(new CloseButton(this, nameof(Close)) { Position = new(215, 117) });
    }

    private void ShowQuests()
    {
        _quests = NoticeBoard.NotesAt(Journey.Current.CurrentPlace);
        // With five quests at the place and three on the board, two are hidden. Without a place
        // nothing counts as hidden.
        var hidden = (Journey.Current.CurrentPlace?.GetQuests().Count() ?? 0) - _quests.Count;
        _more.Text = hidden > 0 ? Texts.Current.Get("Quest_MoreLater", parameters: hidden)
            : _quests.Count > 1 ? Texts.Current.Get("Quest_OneAtATime")
            : "";
        // The screen can be activated again, so the notes of the last time go first.
        _notesParent?.DestroyAllChildren();
        _notes.Clear();
        foreach (var quest in _quests)
        {
            var note = new QuestNote(quest) { Name = $"Quest {_notes.Count + 1}", Position = FirstNote - new Vector2(0, NoteDistance * _notes.Count) };
            // The note is not in the list yet, so the count is its own index. Adding it earlier
            // would make its click select the next note.
            note.Button.SetClickDelegate(nameof(UpdateSelectedIndex), this, _notes.Count);
            note.Button.SetDoubleClickDelegate(nameof(Create), this);
            _notes.Add(note);
            _notesParent?.Add(note);
        }

        // Makes a selection below count as new, even if it has the index of the last time, so that
        // the thread swings again.
        SelectedIndex = -1;
        UpdateSelectedIndex(NoticeBoard.First is { } first ? _quests.IndexOf(first) : -1);
    }

    // The thread leads from the note to its sheet, which the pull moves a little.
    private void SwingThread(QuestNote note)
    {
        if (_thread is not { } thread || _sheetPin is not { } pin || _sheet is not { } sheet)
            return;
        // A thread still on its way goes on from where it is. At (0, 0) it counts as not placed
        // yet, so it starts at the pin of the note and only the sheet swings.
        var from = thread.Position;
        var to = note.Position + note.Pin.Position;
        if (from == default)
            from = to;
        Scene.Current.Tweens.Start(
            thread,
            ThreadSeconds,
            share =>
            {
                // For the third note the thread ends up at (-26, -13.5), 107.6 from the sheet pin:
                // a quarter would be 26.9, so the slack stays at 24, and it rises at about 68
                // degrees.
                var start = Vector2.Lerp(from, to, share);
                var way = pin.Position - start;
                thread.Position = start;
                thread.Size = new(way.Length(), MathF.Min(MostSlack, way.Length() / 4));
                thread.Object.Rotation = MathF.Atan2(way.Y, way.X) * 180 / MathF.PI;
                // 0 at both ends and 2 degrees halfway, so the sheet comes to rest straight.
                sheet.Object.Rotation = 2 * MathF.Sin(share * MathF.PI);
            },
            Ease.CubicOut,
            realTime: true);
    }
}
