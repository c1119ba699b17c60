/*
 * Runs a book with two faces, the index and a monster's page, of which ShowFace activates one and
 * hides the other. Wake builds both, with the controls above them; Activated reads the monsters
 * anew, shows the index and then hands the last monster beaten, if any, to Init. Arrows and tab
 * keys meet in Turn, which moves by monster on a page and by levels in the index. _monsterIndex
 * and _levelCap hold the place in each, and ShowFace sets the arrows from them, so it has to run
 * after they change.
 */
using System.Numerics;

namespace FiveChairs.Game;

/// <summary>The bestiary, a book over whatever was open: an index of the monsters that the party has beaten, and a page for each.</summary>
public sealed partial class MonsterManualScreen : GameScreen
{
    /// <summary>Over the party's cards, under the status bar.</summary>
    public const int Depth = ScreenList.HudDepth + 1;

    private const string Sheet = "Handbook";
    private const float TurnSeconds = 0.25f;

    private static readonly Vector2 BookPlace = new(0, -15);
    private static readonly Vector2 BookSize = new(552, 294);
    private static readonly Vector2 LeafSize = new(262, 272);

    private readonly SceneObject _index = new("Index");
    /// <summary>
    /// Starts hidden, so IsPageShown is false until a page is opened.
    /// </summary>
    private readonly SceneObject _content = new("Page") { Active = false };
    private readonly Sprite _leaf = Skin.Frame(Skin.Page, LeafSize.X, LeafSize.Y);
    private readonly List<MonsterCharacter> _monsters = [];
    private SimpleButton? _leftArrow;
    private SimpleButton? _rightArrow;
    private SimpleButton? _indexButton;

    private static MonsterManual? Manual => MonsterManual.Current;

    /// <summary>
    /// The scene object itself is the record of which face is shown; there is no second flag to
    /// keep in step.
    /// </summary>
    private bool IsPageShown => _content.Active;

    /// <summary>
    /// A position in FocusButtons, which leaves out the arrows. FindIndex gives -1 when the
    /// selected button isn't there, and the focus then falls on the first.
    /// </summary>
    protected override int FirstFocus => Math.Max(0, FocusButtons().ToList().FindIndex(button => button == _selected?.Button));

    public override void Wake()
    {
        Add(new Shade());
        var book = Add(new Sprite("book-open", BookSize) { Name = "Book", Position = BookPlace }).Object;
        book.Attach(new HitBox());
        book.Add(_index);
        book.Add(_content);
        BuildIndex();
        BuildPage();
        // Over both faces, parts of which are layers of their own.
        var top = Object.Add(new SceneObject("Top", new Panel { Depth = Depth + 3 }) { Position = BookPlace });
        (_leaf.Name, _leaf.Pivot, _leaf.Active) = ("Leaf", new(0, 0.5f), false);
        // Its pivot is the middle of its left edge and it lies at the book's centre, so scaling it
        // in TurnLeaf swings it about the spine.
        top.Add(_leaf);
        _leftArrow = AddArrow(top, "Previous", "ui-arrow", -1, nameof(PreviousPage));
        _rightArrow = AddArrow(top, "Next", "ui-arrow-right", 1, nameof(NextPage));
        // Has no text yet; OnControllerChange sets it for the face shown.
        _indexButton = top.Add(new SimpleButton("", this, nameof(OpenIndex)) { Name = "IndexButton", Look = ButtonLook.Blue, Size = new(79, 25), Position = new(-212, -111), KeepsColours = true });
        top.Add(new CloseButton(this, nameof(Close)) { Position = new(274, 146) });
    }

    public override void Activated()
    {
        base.Activated();
        StatsCenter.BestiaryAccessed();
        ReadMonsters();
        BuildIndexPage();
        // After ReadMonsters, because the arrows and the index button depend on how many monsters
        // there are.
        ShowFace(isPage: false);
        // Null when nothing fit for the book was beaten since the campaign was opened; the index
        // then stays.
        if (Manual?.LastKilled is { } last)
            Init(last);
    }

    public override void Deactivated()
    {
        base.Deactivated();
        // Together with the reset below, this makes the next opening start from the beginning of
        // the index.
        ShowFace(isPage: false);
        (_levelCap, _monsterIndex) = (0, 0);
        ControllerSelector.Instance.Close(false);
    }

    public override void OnKeyPress(string evt, bool pressed)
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
                OpenIndex();
                break;
            default:
                base.OnKeyPress(evt, pressed);
                // Returns so that keys handled by the base class don't get the tap sound below.
                return;
        }

        MediaLibrary.PlayTapSound();
    }

    /// <summary>
    /// ShowFace calls this too, since the button's text names the face it leads to, not the one
    /// shown.
    /// </summary>
    public override void OnControllerChange()
    {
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
        // In the index this goes back to the monster at _monsterIndex. With an empty list
        // ElementAtOrDefault gives null and nothing happens.
        if (IsPageShown)
            ShowFace(isPage: false);
        else if (_monsters.ElementAtOrDefault(_monsterIndex) is { } monster)
            Init(monster.Name);
    }

    protected override IReadOnlyList<SimpleButton> FocusButtons() =>
        [.. base.FocusButtons().Where(button => button != _leftArrow && button != _rightArrow)]; // there are keys for them

    private void Turn(int way)
    {
        if (IsPageShown)
        {
            // The inner Max is for an empty list: Clamp throws when its upper bound is below the
            // lower, as -1 would be. On the last of five, 4 + 1 is clamped to 4, so nothing turns.
            var next = Math.Clamp(_monsterIndex + way, 0, Math.Max(0, _monsters.Count - 1));
            if (next == _monsterIndex)
                return;
            Init(_monsters[next].Name);
        }
        else
        {
            // The last step may be shorter than LevelsAPage, as the cap stops at _monsterMaxLevel.
            var next = Math.Clamp(_levelCap + (way * LevelsAPage), 0, _monsterMaxLevel);
            if (next == _levelCap)
                return;
            _levelCap = next;
            BuildIndexPage();
            ShowFace(isPage: false);
        }

        // Reached only when the place has changed; at either end there is neither sound nor leaf.
        TurnLeaf(way);
    }

    private void ShowFace(bool isPage)
    {
        (_content.Active, _index.Active) = (isPage, !isPage);
        _leftArrow?.Active = isPage ? _monsterIndex > 0 : _levelCap != 0;
        // With five monsters the right arrow shows for indexes 0 to 3. An index below 0 hides it.
        _rightArrow?.Active = isPage ? _monsterIndex >= 0 && _monsterIndex < _monsters.Count - 1 : _levelCap != _monsterMaxLevel;
        OnControllerChange();
    }

    // The leaf bends over the middle of the book.
    private void TurnLeaf(int way)
    {
        MediaLibrary.PlayAudio("page");
        // A turn still under way would write to the same scale and transparency as the new one.
        _leaf.Object.StopTweens();
        _leaf.Active = true;
        Scene.Current.Tweens.Start(_leaf.Object, TurnSeconds, share =>
        {
            // The cosine runs from 1 through 0 to -1: going forward, the leaf starts at full width
            // on the right, is edge-on at half time and ends mirrored on the left. Going back, way
            // = -1 reverses this.
            _leaf.Scale = new(way * MathF.Cos(share * MathF.PI), 1);
            // Opaque for the first half, then fading: a share of 0.75 gives 0.5, and 1 gives 0.
            _leaf.Alpha = MathF.Min(1, 2 - (2 * share));
        }, realTime: true).Landed = () => _leaf.Active = false;
    }

    private SimpleButton AddArrow(SceneObject parent, string name, string picture, int side, string method)
    {
        // The side is -1 for left and 1 for right. 286 lies 10 beyond half the book's width, 276,
        // so the arrows sit on its edges.
        var arrow = parent.Add(new SimpleButton("", this, method) { Name = name, Look = ButtonLook.Yellow, Size = new(31, 37), Position = new(side * 286, 0) });
        arrow.Add(new Sprite(picture, new Vector2(17)) { Name = "Arrow", Depth = 1, Position = new(0, 1.5f), Colour = Skin.SoftInk });
        return arrow;
    }
}
