/*
 * Shows a book with chapters and sections on the left and the text of one page on the right. Each
 * activation reads the pages anew and opens one that suits the previous screen. Arrows, chapter
 * buttons and section rows all end in Show, which moves _current and then rebuilds either the
 * whole spread through Open or only the right page through ShowPage. The list _pages must stay
 * sorted by chapter, and sections must count from 0 without gaps, since both serve as indices.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The players' handbook: a short page for each thing that one may ask. It opens at the page for the screen below it.</summary>
public sealed class PlayersHandbook : GameScreen
{
    public static ScreenRow Row => new("Panel-PlayersHandbook", Book.Depth, static () => [new PlayersHandbook()], PanelStates.Handbook)
    {
        KeepsOthers = true,
        IsPopUp = true,
        Pauses = true,
        Holds = HeldTalk.All,
    };

    private const float RowStep = 25;
    private const float RowWidth = 238;
    private const float TextWidth = 226;
    private const float TextGap = 9;
    private const float PictureSide = 52;
    private const float ChapterStep = 40;

    // Where whoever asks about diamonds finds them.
    private const int DiamondSection = 3;

    // Where the first evening's lesson can be had again.
    private static readonly HandbookPage LessonPage = new(1, 0);

    private static readonly Vector2 LessonPlace = new(0, -110);
    private static readonly Vector2 ChapterSize = new(36, 34);

    /// <summary>
    /// The two halves of the book, each emptied and filled on its own: Open renews the contents,
    /// ShowPage the page.
    /// </summary>
    private readonly SceneObject _contents = new("Contents") { Position = new(-137, 0) };
    private readonly SceneObject _page = new("Page") { Position = new(137, 0) };
    private readonly List<SimpleButton> _chapters = [];
    private readonly List<ListRow> _sections = [];
    private List<HandbookPage> _pages = [];
    private Book? _book;
    /// <summary>
    /// Set only while the lesson page is up and the lesson can be repeated.
    /// </summary>
    private SimpleButton? _lesson;
    /// <summary>
    /// Index into _pages over all chapters, not within one.
    /// </summary>
    private int _current;

    /// <summary>Anything but -1: it opens next at the page on diamonds, whatever the screen.</summary>
    public int OverrideWithPopup { get; set; } = -1;

    /// <summary>
    /// Usable only after Activated has filled _pages.
    /// </summary>
    private HandbookPage Current => _pages[_current];

    /// <summary>
    /// Follows the order in FocusButtons: with 4 chapters and section 2 open, the focus starts at
    /// 6, the row of that section.
    /// </summary>
    protected override int FirstFocus => _chapters.Count + Current.Section;

    public override void Wake()
    {
        Add(new Shade());
        _book = Add(new Book(this, nameof(PreviousPage), nameof(NextPage)));
        _book.Object.Add(_contents);
        _book.Object.Add(_page);
    }

    public override void Activated()
    {
        base.Activated();
        StatsCenter.OpenedPlayersHandbook();
        _pages = HandbookPage.ReadAll();
        // Calls Open and not Show, because Show does nothing if the index is the same as last
        // time, and the new pages have to be drawn even then. An unknown page gives -1, which Open
        // turns into 0.
        Open(_pages.IndexOf(PageFor(ScreenHelper.Instance.PreviousPanelState)));
        // Cleared only after PageFor has read it, so the wish holds for one opening.
        OverrideWithPopup = -1;
    }

    // A page has a sound of its own.
    protected override bool PerformKey(string evt) => _book?.Press(evt) != true && base.PerformKey(evt);

    /// <summary>The game goes on where it was.</summary>
    public override void Close()
    {
        GoBack();
        Active = false;
    }

    public void NextPage() => Turn(1);

    public void PreviousPage() => Turn(-1);

    /// <summary>
    /// Goes to the first page of the chapter, also from within it. A chapter without pages gives
    /// -1, which Show ignores.
    /// </summary>
    public void OpenChapter(int chapter) => Show(_pages.FindIndex(page => page.Chapter == chapter));

    /// <summary>
    /// Pages are records and compare by value, so a changed copy of the current one finds its equal
    /// in the list.
    /// </summary>
    public void OpenSection(int section) => Show(_pages.IndexOf(Current with { Section = section }));

    public void TakeLesson()
    {
        // Closes first, so that the lesson doesn't begin under a screen that pauses the game.
        Close();
        QuestBook.Current.RepeatLesson();
    }

    /// <summary>
    /// The order is fixed by FirstFocus: chapters, then sections. The lesson button comes last,
    /// where it shifts no index.
    /// </summary>
    protected override IReadOnlyList<SimpleButton> FocusButtons() =>
    [
        .. _chapters,
        .. _sections.Select(static row => row.Button),
        .. _lesson is { IsActiveInScene: true } lesson ? [lesson] : Array.Empty<SimpleButton>(),
    ];

    /// <summary>What one asks there; without a page of its own a screen has the first.</summary>
    private HandbookPage PageFor(PanelStates screen) => OverrideWithPopup != -1
        ? new(0, DiamondSection)
        : _pages.Find(page => page.Screens.Contains($"{screen}")) ?? _pages[0];

    private void Turn(int way)
    {
        // The book doesn't wrap round: with 10 pages, a step on from index 9 is dropped.
        if (_current + way < 0 || _current + way >= _pages.Count)
            return;
        Show(_current + way);
        if (ControllerSelector.Instance.Initialized)
            ControllerSelector.Instance.MoveSelector(FirstFocus, initial: true); // it stands on what is read
    }

    /// <summary>
    /// Jumps of any length turn one leaf: from 5 to 2 the sign of -3 gives -1, a turn back.
    /// </summary>
    private void Show(int index)
    {
        if (index == _current || index < 0)
            return;
        // The chapter has to be read before _current moves, or the comparison below would never
        // find a change.
        var (before, way) = (Current.Chapter, Math.Sign(index - _current));
        _current = index;
        _book?.Turn(way);
        // Only a new chapter needs a new list. Within a chapter the rows stay, and with them the
        // button that has just been pressed or hovered over.
        if (Current.Chapter != before)
        {
            Open(index);
            return;
        }

        ShowPage();
    }

    private void Open(int index)
    {
        // Must be set before the rest, since the title, the chapter marks and the rows all read
        // Current.
        _current = Math.Max(0, index);
        _contents.DestroyAllChildren();
        // The lists go with the destroyed children; otherwise focus would still reach the old
        // buttons.
        _chapters.Clear();
        _sections.Clear();
        AddTitle(_contents, HandbookPage.ChapterTitle(Current.Chapter), RowWidth);
        // The last page has the highest chapter because the pages are in order.
        for (var chapter = 0; chapter <= _pages[^1].Chapter; chapter++)
            AddChapter(chapter);
        foreach (var page in _pages.Where(page => page.Chapter == Current.Chapter))
            AddSection(page);
        ShowPage();
        ControllerSelector.Instance.Reset();
    }

    /// <summary>
    /// The first button stands at -101 and each further one 40 to the right. The sixth ends at 117,
    /// just inside the row width, which reaches to 119.
    /// </summary>
    private void AddChapter(int chapter)
    {
        var button = new SimpleButton("", this, nameof(OpenChapter), chapter)
        {
            Name = $"Chapter {chapter}",
            Look = chapter == Current.Chapter ? Skin.SlotSelected : Skin.Slot,
            Size = ChapterSize,
            Position = new((-RowWidth / 2) + (ChapterSize.X / 2) + (chapter * ChapterStep), 95),
            KeepsColours = true,
        };
        button.Add(new Sprite(HandbookPage.ChapterPicture(chapter), new Vector2(23)) { Depth = 1 });
        button.Object.Attach(new Hint(() => ("", HandbookPage.ChapterTitle(chapter))));
        _contents.Add(button);
        _chapters.Add(button);
    }

    private void AddSection(HandbookPage page)
    {
        var row = new ListRow(RowWidth, page.Picture) { Name = $"Section {page.Section}", Position = new(0, 59 - (page.Section * RowStep)) };
        row.Caption.Text = page.Title;
        (row.Caption.FontSize, row.Caption.Size) = (Skin.ButtonText, new(RowWidth - 40, ListRow.Height - 4));
        (row.Button.KeepsColours, row.Button.HoverAsClick) = (true, true);
        // The row also takes hovering as a click, so passing over it opens its section. Show
        // ignores the one that is open already.
        row.Button.SetClickDelegate(nameof(OpenSection), this, page.Section);
        _contents.Add(row);
        _sections.Add(row);
    }

    private void ShowPage()
    {
        for (var i = 0; i < _sections.Count; i++)
            _sections[i].IsSelected = i == Current.Section;
        _book?.Previous.Active = _current > 0;
        _book?.Next.Active = _current < _pages.Count - 1;
        _page.DestroyAllChildren();
        AddTitle(_page, Current.Title, TextWidth);
        // The picture fills at most 58 to 110, between the title above and the text that starts at
        // 46.
        _page.Add(new Sprite(Current.Picture) { Name = "Picture", Position = new(0, 84), Depth = 1 }).FitInto(new(PictureSide));
        var y = 46f;
        foreach (var paragraph in Current.Paragraphs)
        {
            var text = _page.Add(new Line
            {
                Text = paragraph, FontSize = Skin.ButtonText + 0.5f, MaxLines = 0,
                Pivot = new(0, 1), Position = new(-TextWidth / 2, y), Size = new(TextWidth, 0), Depth = 1,
            });
            // The height is known only once the text is set, so each paragraph places the next:
            // one of 30 at 46 puts its follower at 7.
            y -= text.Size.Y + TextGap;
        }

        // The old button went with the children of _page, so FocusButtons must not find it any
        // more.
        _lesson = null;
        if (Current == LessonPage)
            AddLesson();
        // Comes last, so that the list includes a lesson button that has just been added.
        ControllerSelector.Instance.Renew(FocusButtons());
    }

    /// <summary>
    /// Offers the button if the lesson can be repeated now, and otherwise a line of text in the
    /// same place.
    /// </summary>
    private void AddLesson()
    {
        if (QuestBook.Current.CanRepeatLesson)
        {
            _lesson = new("Handbook_Lesson_Button", this, nameof(TakeLesson)) { Position = LessonPlace, Size = new(136, 27) };
            _page.Add(_lesson);
            var row = _sections[LessonPage.Section].Button; // any other one turns the page
            // Ties the row and the button together: right leads to the lesson, left or up leads
            // back. Without this, a way over another row would open that section and take the
            // button away.
            FocusWay.From(row).Right = _lesson;
            _lesson.Object.Attach(new FocusWay { Left = row, Up = row });
            return;
        }

        _page.Add(new Line("Handbook_Lesson_Later") { MaxLines = 2, Position = LessonPlace, Size = new(TextWidth, 24), Depth = 1 });
    }

    private static void AddTitle(SceneObject parent, string text, float width) =>
        parent.Add(new Line
        {
            Name = "Title", Text = text, FontSize = Skin.TitleText + 3,
            Pivot = new(0, 0.5f), Position = new(-width / 2, 126), Size = new(width, 22), Depth = 1,
        });

    [Setup("handbook")]
    private static void Show() => GameManager.Instance.TogglePlayersHandbook();

    /// <summary>Whoever skipped the lesson finds it here.</summary>
    [Setup("handbook-lesson")]
    private static void ShowLesson()
    {
        BattleSetups.SeatParty(GameLibrary.FallbackPlace, level: 2);
        QuestBook.Current.AddQuestCompleted("C1MQ00_Slay");
        // Chapter 1 opens at its first page, which is the lesson page. The screen must be toggled
        // on before it can be looked up.
        GameManager.Instance.DelayedAction(
            static () =>
            {
                GameManager.Instance.TogglePlayersHandbook();
                ScreenHelper.Instance.GetScreen<PlayersHandbook>()?.OpenChapter(1);
            },
            1.5f);
    }

    [Setup("handbook-fight")]
    private static void ShowInFight()
    {
        Setups.Open("battle-menu");
        GameManager.Instance.DelayedAction(GameManager.Instance.TogglePlayersHandbook, 0.5f);
    }
}
