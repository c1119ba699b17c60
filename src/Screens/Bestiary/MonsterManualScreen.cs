/*
 * Runs the bestiary as a book with two faces, the index and a monster's page, of which ShowFace
 * shows one at a time. Wake builds both once; Activated reads the beaten monsters anew, prepares
 * the index and goes straight to the last killed monster if there is one. Arrows and tab keys go
 * through Turn, which moves _monsterIndex on a page and _levelCap in the index. Both have to be up
 * to date before ShowFace is called, since it sets the arrows by them and then refreshes the index
 * button and the focus.
 */
namespace FiveChairs.Screens;

/// <summary>The bestiary, a book over whatever was open: an index of the monsters that the party has beaten, and a page for each.</summary>
public sealed partial class MonsterManualScreen : GameScreen
{
    public static ScreenRow Row => new("Panel-MonsterManual", Depth, static () => [new MonsterManualScreen()], PanelStates.Bestiary)
    {
        KeepsOthers = true,
        Holds = HeldTalk.All,
    };

    public const int Depth = Book.Depth;

    private const string Sheet = "Handbook";

    private readonly SceneObject _index = new("Index");
    private readonly SceneObject _content = new("Page") { Active = false };
    private readonly List<MonsterCharacter> _monsters = [];
    private Book? _book;
    private SimpleButton? _indexButton;
    private SimpleButton? _pressed; // by keys: whoever leafs on with an arrow finds the focus there
    /// <summary>
    /// Whether Close leads back to the index; otherwise it is left to the base screen.
    /// </summary>
    private bool _isFromIndex;

    private static MonsterManual? Manual => MonsterManual.Current;

    private bool IsPageShown => _content.Active;

    protected override int FirstFocus
    {
        get
        {
            // An arrow that was confirmed keeps the focus while it is still there. On the last
            // page it is hidden, and the focus goes to the chosen button.
            var leafsOn = _pressed is { IsActiveInScene: true } && (_pressed == _book?.Previous || _pressed == _book?.Next);
            var first = leafsOn ? _pressed : ChosenButton;
            // A button that isn't found gives -1, which becomes the first one.
            return Math.Max(0, FocusButtons().ToList().FindIndex(button => button == first));
        }
    }

    // What the page explains; in the index the monster whose page was open.
    private SimpleButton? ChosenButton
    {
        get
        {
            if (IsPageShown)
                return _selected?.Button ?? _indexButton;
            var monster = _monsters.ElementAtOrDefault(_monsterIndex);
            // If that monster is outside the levels shown, the first row is taken.
            return _rows?.At(Math.Max(0, _listed.FindIndex(listed => listed == monster)))?.Button;
        }
    }

    public override void Wake()
    {
        Add(new Shade());
        _book = Add(new Book(this, nameof(PreviousPage), nameof(NextPage)));
        _book.Object.Add(_index);
        _book.Object.Add(_content);
        BuildIndex();
        BuildPage();
        _indexButton = _book.Top.Add(new SimpleButton("", this, nameof(OpenIndex))
        {
            Name = "IndexButton", Look = ButtonLook.Blue, Size = new(79, 25), Position = new(-212, -111),
        });
        KeyTag.AddForPad(_indexButton, InputEvents.Action2);
        _indexButton.Object.Attach(new FocusWay { Left = _book.Previous, Right = _book.Next });
    }

    public override void Activated()
    {
        base.Activated();
        StatsCenter.BestiaryAccessed();
        // The order counts: the index page is cut from this list, and Init looks up the monster's
        // place in it.
        ReadMonsters();
        BuildIndexPage();
        ShowFace(isPage: false);
        if (Manual?.LastKilled is { } last)
            Init(last);
        // Init has just set this, because the index was showing for a moment. Cleared again, Close
        // leaves the book when it opened on the last kill.
        _isFromIndex = false;
    }

    public override void Deactivated()
    {
        base.Deactivated();
        ShowFace(isPage: false);
        (_levelCap, _monsterIndex, _pressed) = (0, 0, null);
        ControllerSelector.Instance.Close(exit: false);
    }

    protected override bool PerformKey(string evt)
    {
        switch (evt)
        {
            case InputEvents.TabLeft:
                PreviousPage();
                break;
            case InputEvents.TabRight:
                NextPage();
                break;
            case InputEvents.Action2:
            // The condition belongs to Close alone; Action2 switches faces in either case. A Close
            // that doesn't meet it falls to the default branch.
            case InputEvents.Close when IsPageShown && _isFromIndex:
                OpenIndex();
                break;
            default:
                // Noted before the base handles the key, because the press may turn the page and
                // FirstFocus then asks for it.
                if (evt == InputEvents.Confirm)
                    _pressed = ControllerSelector.Instance.CurrentSelection;
                return base.PerformKey(evt);
        }

        return true;
    }

    public override void OnControllerChange()
    {
        // ShowFace calls this as well, so the label changes with the face and not only with the
        // controller.
        _indexButton?.Text = Texts.Current.Get(IsPageShown ? "Handbook_IndexButton" : "Handbook_BackButton", Sheet);
        _indexButton?.Active = _monsters.Count > 0;
        ControllerSelector.Instance.Reset();
    }

    /// <summary>The next monster, or the next levels of the index.</summary>
    public void NextPage() => Turn(1);

    public void PreviousPage() => Turn(-1);

    /// <summary>From a monster to the index and back.</summary>
    public void OpenIndex()
    {
        if (IsPageShown)
            ShowFace(isPage: false);
        else if (_monsters.ElementAtOrDefault(_monsterIndex) is { } monster)
            Init(monster.Name);
    }

    private void Turn(int way)
    {
        if (IsPageShown)
        {
            // The inner Max is for an empty list, where an upper limit of -1 would make Clamp
            // throw. With three monsters, going on from index 2 gives 2 again, and nothing turns.
            var next = Math.Clamp(_monsterIndex + way, 0, Math.Max(0, _monsters.Count - 1));
            if (next == _monsterIndex || _monsters.ElementAtOrDefault(next) is not { } monster)
                return; // a page can be looked up in a fight before anything was beaten
            Init(monster.Name);
        }
        else
        {
            // Moves by whole spans and stops at both ends: from 20 with a maximum of 20 it stays
            // at 20. Spans without monsters are not skipped.
            var next = Math.Clamp(_levelCap + (way * LevelsAPage), 0, _monsterMaxLevel);
            if (next == _levelCap)
                return;
            _levelCap = next;
            BuildIndexPage();
            ShowFace(isPage: false);
        }

        // Reached only when something really changed; the returns above leave the book still.
        _book?.Turn(way);
    }

    private void ShowFace(bool isPage)
    {
        (_content.Active, _index.Active) = (isPage, !isPage);
        _book?.Previous.Active = isPage ? _monsterIndex > 0 : _levelCap != 0;
        // An index of -1 has no next page, though adding one to it would give a valid place.
        _book?.Next.Active = isPage ? _monsterIndex >= 0 && _monsterIndex < _monsters.Count - 1 : _levelCap != _monsterMaxLevel;
        OnControllerChange();
    }
}
