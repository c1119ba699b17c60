/*
 * Points the player to one object of the scene and finds a clear spot for the note by itself.
 * Stick builds the panel, Wake lays out the text, and LateFrame watches the thing: when it comes
 * into sight, PutBeside lights it and sets note and arrow. For that, Places proposes spots for
 * each direction, Cost prices what each would hide or push out of the window, and the cheapest
 * wins. The spot is chosen once per appearance and doesn't follow a thing that moves. Peel ends
 * it, and the panel destroys itself after the animation.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// A note from the game master beside the thing it speaks of, with an arrow and a glow. Nothing is locked. While the thing is
/// out of sight, so is the note; it stays until whoever put it there peels it off.
/// </summary>
/// <param name="find">The thing. Menus are built anew, so it is looked for again.</param>
/// <param name="text">Empty for the arrow alone.</param>
public sealed class MasterNote(Func<SceneObject?> find, string text) : Component
{
    public const string ObjectName = "Panel-Note";

    // Over the rows of a window that it explains.
    private const int Depth = ScreenList.StatusBarDepth + 1;
    private const float WidestText = 116;
    private const float Tilt = 1.5f;
    private const float SlapSeconds = 0.12f;
    private const float ArrowSeconds = 0.2f;
    private const float BreathSeconds = 1.2f;
    private const float PeelSeconds = 0.25f;
    private const float Gap = 4;
    private const float Margin = 6;
    private const float HatRoom = 18;
    private const float FoldedCorner = 7;
    private const float Nearness = 20;

    private static readonly Vector2 ArrowSize = new(34, 26);

    // Of the drawn arrow, which points to the right, seen from its middle.
    private static readonly Vector2 ArrowTip = new(12, -5);
    private static readonly Vector2 ArrowTail = new(-14, 9);

    private readonly Sprite _note = Skin.Frame("hint-note", 0, 0);
    private readonly Sprite _arrow = new("hint-arrow", ArrowSize) { Depth = 3 };
    /// <summary>
    /// Kept from frame to frame, so that LateFrame calls find only while the thing is missing,
    /// destroyed or hidden.
    /// </summary>
    private SceneObject? _thing;
    private Sprite? _glow;
    /// <summary>
    /// Set by PutBeside before it asks Places, which reads it; null unless the thing lies in a
    /// StripCard.
    /// </summary>
    private Rect? _throwCard;
    /// <summary>
    /// Never goes back to false: it keeps LateFrame from setting the note again while it falls off.
    /// </summary>
    private bool _isPeeled;

    /// <summary>
    /// Where the arrow points, so the note lies on the opposite side: with Right, both are to the
    /// left of the thing.
    /// </summary>
    private enum Way
    {
        Right,
        Left,
        Up,
        Down,
    }

    /// <summary>Sticks a note beside a thing, as soon as that is in sight.</summary>
    /// <param name="textKey">Empty for the arrow alone.</param>
    public static MasterNote Stick(Func<SceneObject?> find, string textKey)
    {
        var note = new MasterNote(find, textKey.Length > 0 ? Texts.Current.Get(textKey) : "");
        Scene.Current.Root.Add(new SceneObject(ObjectName, new Panel { Depth = Depth }, note, new TalkLayer(Depth)));
        return note;
    }

    public override void Wake()
    {
        Add(_note);
        Add(_arrow);
        _note.Object.Rotation = Tilt;
        // LateFrame takes both being inactive as the sign that nothing has been placed yet. With
        // an empty text the note stays inactive for good.
        _note.Active = _arrow.Active = false;
        if (text.Length == 0)
            return;
        var words = new Line { Text = text, FontSize = Skin.ButtonText, MaxLines = 0, Align = TextAlign.Left, Size = new(WidestText, 0), Depth = 1 };
        // Measured at the widest width first, then the box shrinks to what was printed. A print of
        // 80.3 by 30.2 gives words 82 wide and a note of 121 by 43, with 25 free on the left for
        // the hat and 14 on the right for the folded corner.
        var printed = words.PrintedSize;
        words.Size = new(MathF.Ceiling(printed.X) + 1, 0);
        _note.Size = new(words.Size.X + HatRoom + 14 + FoldedCorner, MathF.Ceiling(printed.Y) + 12);
        _note.Add(words).Position = new((HatRoom - FoldedCorner) / 2, 0);
        _note.Add(new Sprite("mark-master") { Depth = 2, Position = new((-_note.Size.X / 2) + 8, (_note.Size.Y / 2) - 6) }).Object.Rotation = 8;
    }

    public override void LateFrame()
    {
        if (_isPeeled)
            return;
        if (_thing is { IsDestroyed: false, IsActiveInScene: true })
        {
            // True when the thing was found while still hidden and has now appeared. Otherwise one
            // of the two is active, and the chosen spot stays.
            if (!_note.Active && !_arrow.Active)
                PutBeside(_thing);
            return;
        }

        _note.Active = _arrow.Active = false;
        _thing = find();
        if (_thing is { IsActiveInScene: true })
            PutBeside(_thing);
    }

    /// <summary>
    /// The glow is a child of the thing, not of this panel, so it wouldn't go with the panel.
    /// </summary>
    public override void Destroyed() => _glow?.Destroy();

    /// <summary>Whether it speaks of this thing.</summary>
    public bool IsAbout(SceneObject thing) => !_isPeeled && find() == thing;

    /// <summary>It was understood: off it comes.</summary>
    public void Peel()
    {
        if (_isPeeled || IsDestroyed)
            return;
        _isPeeled = true;
        _glow?.Destroy();
        _arrow.Active = false;
        // A slap that is still running would go on scaling the note while it falls.
        _note.Object.StopTweens();
        _note.Object.RotateTo(12, PeelSeconds, Ease.CubicIn, realTime: true);
        _note.Object.MoveBy(new(0, 40), PeelSeconds, Ease.CubicIn, realTime: true);
        foreach (var part in _note.Object.AllBelow<Widget>())
            part.AlphaTo(0, PeelSeconds);
        // Moves nothing; it only serves as a timer that removes the whole panel once the note has
        // faded.
        Scene.Current.Tweens.Start(this, PeelSeconds, static _ => { }).Landed = Object.Destroy;
    }

    private static Rect BoundsOf(SceneObject thing)
    {
        // Only the first sprite counts. Without one, the result is an empty rectangle at the
        // thing's own origin.
        var bounds = thing.FindBelow<Sprite>()?.Bounds ?? default;
        var (low, high) = (thing.ToScene(new(bounds.Left, bounds.Bottom)), thing.ToScene(new(bounds.Right, bounds.Top)));
        return new(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }

    private void PutBeside(SceneObject thing)
    {
        // The same thing may come into sight again, and a second glow would lie over the first.
        _glow?.Destroy();
        var bounds = BoundsOf(thing);
        var depth = thing.FindBelow<Sprite>()?.Depth ?? 0;
        _glow = new Sprite("hint-glow", (bounds.Size * 1.8f) + new Vector2(4)) { Name = "Glow", Depth = depth - 1 };
        thing.Add(_glow);
        // The tween holds this very sprite, since the field may point to a newer glow later. Its
        // alpha swings between 0.55 and 1.
        var glow = _glow;
        Scene.Current.Tweens.Start(glow, BreathSeconds / 2, share => glow.Alpha = 0.55f + (0.45f * share), Ease.SineInOut, realTime: true).PingPong = true;

        // Beside a die stands what it decides.
        _throwCard = thing.FindAbove<StripCard>() is { } card ? FigureBounds.OfPictures(card.Object) : null;
        // Four directions with eleven leans each make 44 candidates. On equal cost the first one
        // stays, so Right and a centred note are preferred.
        var best = Enum.GetValues<Way>().SelectMany(way => Places(way, bounds)).MinBy(place => Cost(place.Note, place.Arrow, bounds));
        (_arrow.Position, _arrow.Object.Rotation, _arrow.FlipX) = (best.Arrow.Centre, TurnOf(best.Way), best.Way == Way.Left);
        _note.Position = best.Note.Centre;
        _note.Active = text.Length > 0;
        _arrow.Active = true;
        _note.Scale = new(1.25f);
        _note.Object.ScaleTo(Vector2.One, SlapSeconds, Ease.CubicIn, realTime: true);
        _arrow.Scale = new(0.3f);
        // Waits until the note has landed, so that the arrow springs out of it.
        _arrow.Object.ScaleTo(Vector2.One, ArrowSeconds, Ease.BackOut, realTime: true, delay: SlapSeconds);
    }

    private static float TurnOf(Way way) => way switch { Way.Up => 90, Way.Down => -90, _ => 0 };

    /// <summary>
    /// Must match TurnOf and the FlipX in PutBeside, or the computed tip and tail leave the drawn
    /// ones. The tip (12, -5) becomes (-12, -5) for Left, (5, 12) for Up and (-5, -12) for Down.
    /// </summary>
    private static Vector2 Turned(Vector2 point, Way way) => way switch
    {
        Way.Left => new(-point.X, point.Y),
        Way.Up => new(-point.Y, point.X),
        Way.Down => new(point.Y, -point.X),
        _ => point,
    };

    // The arrow ends right before the thing, or the card that it lies on; the note hangs on its other end, by one corner or another.
    private IEnumerable<(Way Way, Rect Note, Rect Arrow)> Places(Way way, Rect thing)
    {
        // A thing inside the battle menu is pointed at from outside the menu, one on a card from
        // outside the card. Up alone measures from the thing's own bottom.
        var edge = BattleMenu is { } menu && menu.Contains(thing.Centre) ? menu : _throwCard ?? thing;
        var tip = way switch
        {
            Way.Right => new Vector2(edge.Left - Gap, thing.Centre.Y),
            Way.Left => new Vector2(edge.Right + Gap, thing.Centre.Y),
            Way.Up => new Vector2(thing.Centre.X, thing.Bottom - Gap),
            _ => new Vector2(thing.Centre.X, edge.Top + Gap),
        };
        // Worked back from the tip: for Right, with an edge at x 100 and the thing's centre at y
        // 0, the tip is (96, 0), the middle (84, 5) and the tail (70, 14), so the note ends at x
        // 69.
        var middle = tip - Turned(ArrowTip, way);
        var arrow = Rect.Around(middle, way is Way.Up or Way.Down ? new(ArrowSize.Y, ArrowSize.X) : ArrowSize);
        var tail = middle + Turned(ArrowTail, way);
        var half = _note.Size / 2;
        // In halves of the note's side: at 0 the tail meets the middle of that side, at -1 or 1 a
        // corner. Smaller leans come first.
        foreach (var lean in (float[])[0, -0.2f, 0.2f, -0.4f, 0.4f, -0.6f, 0.6f, -0.8f, 0.8f, -1, 1])
        {
            var centre = way switch
            {
                Way.Right => tail + new Vector2(-half.X - 1, lean * half.Y),
                Way.Left => tail + new Vector2(half.X + 1, lean * half.Y),
                Way.Up => tail + new Vector2(lean * half.X, -half.Y - 1),
                _ => tail + new Vector2(lean * half.X, half.Y + 1),
            };
            yield return (way, Rect.Around(centre, _note.Size), arrow);
        }
    }

    // What lies beyond the window can't be read; what it covers can't be seen.
    private float Cost(Rect note, Rect arrow, Rect thing)
    {
        var window = Rect.Around(default, Devices.Current.Window.CanvasSize - new Vector2(2 * Margin));
        var cost = (Area(note) - Area(window.Overlap(note)) + Area(arrow) - Area(window.Overlap(arrow))) * 10;
        cost += Area(note.Overlap(thing)) * 10;
        // Ten units further away cost 200, as much as 50 square units covered at weight 4, or 20
        // outside the window.
        cost += Vector2.Distance(arrow.Centre, thing.Centre) * Nearness; // others may lie between
        var noteWithEdge = Rect.Around(note.Centre, note.Size + new Vector2(2 * Gap)); // it hangs askew
        foreach (var (other, weight) in Others().Concat(Rows().Select(static row => (row, 4f))))
            cost += weight * (Area(noteWithEdge.Overlap(other)) + Area(arrow.Overlap(other)));
        return cost;
    }

    // Of the list in which the thing is.
    private IEnumerable<Rect> Rows() =>
        _thing?.FindAbove<ScrollView>()?.Object.AllBelow<SimpleButton>(hiddenToo: false).Select(static row => FigureBounds.OfPictures(row.Object)) ?? [];

    private static Rect? BattleMenu => Scene.Current.Root.Child("Panel-PlayerBattle") is { IsActiveInScene: true } menu ? FigureBounds.OfPictures(menu) : null;

    /// <summary>
    /// Each side is held at zero before multiplying, because two negative sides, such as -3 and -4,
    /// would yield a positive area.
    /// </summary>
    private static float Area(Rect rect) => Math.Max(0, rect.Width) * Math.Max(0, rect.Height);

    /// <summary>
    /// Panels and bars that are hidden are left out, as covering them costs the player nothing.
    /// </summary>
    private static IEnumerable<(Rect Other, float Weight)> Others()
    {
        var root = Scene.Current.Root;
        if (BattleMenu is { } menu)
            yield return (menu, 4);
        if (root.Child(ChatBalloon.ObjectName) is { IsActiveInScene: true } balloon)
            yield return (FigureBounds.OfPictures(balloon), 4);
        foreach (var member in Party.Current.Players.Values)
            yield return (FigureBounds.OfBody(member.Object), 4);
        foreach (var bar in HUD.Instance is { } hud ? [.. hud.PlayerHUDs, .. hud.MonsterHUDs] : Array.Empty<CharacterHUD>())
        {
            if (bar.IsActiveInScene)
                yield return (FigureBounds.OfPictures(bar.Object), 4);
        }

        foreach (var monster in MonsterManager.Current.GetAllMonsters(includingDead: false))
            yield return (FigureBounds.OfPictures(monster.Object), 4);
    }
}
