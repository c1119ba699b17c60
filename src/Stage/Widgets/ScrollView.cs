using System.Numerics;

namespace FiveChairs.Stage;

/// <summary>
/// A window onto content that is larger than itself: pulled, turned by the wheel, or sent to a place. Put things into
/// <see cref="Content"/>. It moves in real time and comes to rest within the content's bounds.
/// </summary>
public sealed class ScrollView : Panel, IDragged
{
    private const float WheelStep = 36;
    private const float WheelStrength = 14;
    private const float Drag = 5; // what a throw loses, shares a second
    private const float ReturnStrength = 12;
    private const float Still = 0.1f;

    private readonly HitBox _ground;
    private Vector2? _goal;
    private float _strength;
    private Vector2 _speed;
    private bool _isHeld;

    public ScrollView(Vector2 size, bool movesX = false, bool movesY = true)
    {
        (MovesX, MovesY) = (movesX, movesY);
        Content = Object.Add(new SceneObject("Content"));
        _ground = Object.Attach(new HitBox(size) { Depth = int.MinValue });
        ViewSize = size;
    }

    public SceneObject Content { get; }

    public bool MovesX { get; set; }

    public bool MovesY { get; set; }

    /// <summary>What is seen of the content; the view's position is its middle.</summary>
    public Vector2 ViewSize
    {
        get;
        set
        {
            field = value;
            Clip = Rect.Around(default, value);
            _ground.Size = value;
        }
    }

    /// <summary>Around all visible widgets of the content, in the content's own coordinates.</summary>
    public Rect ContentBounds
    {
        get
        {
            var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
            foreach (var widget in Content.AllBelow<Widget>(hiddenToo: false))
            {
                var bounds = widget.Bounds;
                Include(widget, new(bounds.Left, bounds.Bottom));
                Include(widget, new(bounds.Right, bounds.Top));
            }
            return low.X > high.X ? default : new(low.X, low.Y, high.X - low.X, high.Y - low.Y);

            void Include(Widget widget, Vector2 corner)
            {
                var point = Content.FromScene(widget.Object.ToScene(corner));
                (low, high) = (Vector2.Min(low, point), Vector2.Max(high, point));
            }
        }
    }

    /// <summary>Whether there is more than can be seen.</summary>
    public bool CanMove
    {
        get
        {
            var size = ContentBounds.Size;
            return (MovesX && size.X > ViewSize.X + Still) || (MovesY && size.Y > ViewSize.Y + Still);
        }
    }

    /// <summary>How far it is scrolled, 0 (left, top) to 1 (right, bottom).</summary>
    public Vector2 Share
    {
        get
        {
            var (at, way) = (Content.Position - StartPlace, EndPlace - StartPlace);
            return new(Part(at.X, way.X), Part(at.Y, way.Y));

            static float Part(float at, float way) => Math.Abs(way) < Still ? 0 : Math.Clamp(at / way, 0, 1);
        }

        set => JumpTo(StartPlace + ((EndPlace - StartPlace) * value));
    }

    // Where the content stands when its upper left and its lower right corner show.
    private Vector2 StartPlace => Limit(new(float.MaxValue, float.MinValue));

    private Vector2 EndPlace => Limit(new(float.MinValue, float.MaxValue));

    /// <summary>Shows the content's upper left corner.</summary>
    public void Reset() => JumpTo(StartPlace);

    /// <summary>Brings a point of the content to the middle, as near as its bounds allow.</summary>
    public void CentreOn(Vector2 contentPoint) => JumpTo(-contentPoint);

    public void CentreOn(SceneObject thing) => CentreOn(Content.FromScene(thing.ScenePosition));

    /// <summary>The same with a spring: the stronger, the quicker.</summary>
    public void SpringTo(Vector2 contentPoint, float strength = 8) => Pull(Limit(-contentPoint), strength);

    /// <summary>Scrolls just as far as it takes to see a thing whole.</summary>
    public void Reveal(HitBox box)
    {
        var bounds = box.SceneBounds;
        var low = Object.FromScene(new(bounds.Left, bounds.Bottom));
        var high = Object.FromScene(new(bounds.Right, bounds.Top));
        var half = ViewSize / 2;
        var way = Vector2.Max(-half - low, default) + Vector2.Min(half - high, default);
        if (way != default)
            Pull(Limit(Content.Position + way), WheelStrength);
    }

    /// <summary>Moves by this much, at once, within the bounds.</summary>
    public void ScrollBy(Vector2 way) => JumpTo(Content.Position + way);

    /// <summary>Puts the content back within its bounds, after it changed.</summary>
    public void Restrict() => JumpTo(Content.Position);

    public void Turn(float notches)
    {
        var way = MovesY ? new Vector2(0, -notches * WheelStep) : new Vector2(notches * WheelStep, 0);
        Pull(Limit((_goal ?? Content.Position) + way), WheelStrength);
    }

    void IDragged.DragStart()
    {
        _goal = null;
        _speed = default;
        _isHeld = true;
    }

    void IDragged.Drag(Vector2 way)
    {
        way *= new Vector2(MovesX ? 1 : 0, MovesY ? 1 : 0);
        var beyond = Content.Position != Limit(Content.Position);
        Content.Position += beyond ? way / 2 : way;
        var delta = Math.Max(Scene.Current.Clock.RealDelta, 0.001f);
        _speed = Vector2.Lerp(_speed, way / delta, 0.5f);
    }

    void IDragged.DragEnd(HitBox? surface) => _isHeld = false;

    public override void EachFrame()
    {
        var seconds = Scene.Current.Clock.RealDelta;
        if (_isHeld)
        {
            // A pause before letting go takes the throw away.
            _speed *= MathF.Exp(-2 * Drag * seconds);
            return;
        }

        if (_speed != default)
            Glide(seconds);
        if (_goal is not { } goal)
            return;
        var next = Vector2.Lerp(Content.Position, goal, 1 - MathF.Exp(-_strength * seconds));
        if (Vector2.Distance(next, goal) < Still)
        {
            next = goal;
            _goal = null;
        }
        Content.Position = next;
    }

    /// <summary>Without a depth of its own it lies right above the panel it stands in.</summary>
    public override void Activated()
    {
        if (Depth == 0 && Outer is { } outer)
            Depth = outer.Depth + 1;
        base.Activated();
    }

    public override void Deactivated()
    {
        base.Deactivated();
        (_isHeld, _speed) = (false, default);
        if (_goal is { } goal)
            JumpTo(goal);
    }

    private void Glide(float seconds)
    {
        var next = Content.Position + (_speed * seconds);
        _speed *= MathF.Exp(-Drag * seconds);
        Content.Position = next;
        var limit = Limit(next);
        if (limit == next && _speed.Length() > 5)
            return;
        _speed = default;
        if (limit != next)
            Pull(limit, ReturnStrength);
    }

    private void Pull(Vector2 goal, float strength) => (_goal, _strength, _speed) = (goal, strength, default);

    private void JumpTo(Vector2 place)
    {
        (_goal, _speed) = (null, default);
        Content.Position = Limit(place);
    }

    // The nearest place of the content at which the view shows no emptiness; short content hangs at the upper left.
    private Vector2 Limit(Vector2 place)
    {
        var bounds = ContentBounds;
        var half = ViewSize / 2;
        var left = -half.X - bounds.Left;
        var top = half.Y - bounds.Top;
        var x = !MovesX ? Content.Position.X : bounds.Width <= ViewSize.X ? left : Math.Min(left, Math.Max(half.X - bounds.Right, place.X));
        var y = !MovesY ? Content.Position.Y : bounds.Height <= ViewSize.Y ? top : Math.Max(top, Math.Min(-half.Y - bounds.Bottom, place.Y));
        return new(x, y);
    }
}
