using System.Numerics;

namespace FiveChairs.Stage;

// Here: how the content moves and comes to rest.
public sealed partial class ScrollView
{
    // Where the content stands when its upper left and its lower right corner show.
    private Vector2 StartPlace => Limit(new(float.MaxValue, float.MinValue));

    private Vector2 EndPlace => Limit(new(float.MinValue, float.MaxValue));

    /// <summary>Where the content stands or is on its way to.</summary>
    public Vector2 Goal => _goal ?? Content.Position;

    /// <summary>Shows the content's upper left corner.</summary>
    public void Reset() => JumpTo(StartPlace);

    /// <summary>Brings a point of the content to the middle, as near as its bounds allow.</summary>
    public void CentreOn(Vector2 contentPoint) => JumpTo(-contentPoint);

    /// <summary>The same with a spring: the stronger, the quicker.</summary>
    public void SpringTo(Vector2 contentPoint, float strength = 8) => Pull(Limit(-contentPoint), strength);

    /// <summary>Moves by this much, at once, within the bounds.</summary>
    public void ScrollBy(Vector2 way) => JumpTo(Content.Position + way);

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
        if (Vector2.Distance(next, goal) < RestSpeed)
        {
            next = goal;
            _goal = null;
        }
        Content.Position = next;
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
        var nearest = Content.Position;
        if (MovesX)
            nearest.X = bounds.Width <= ViewSize.X ? left : Math.Min(left, Math.Max(half.X - bounds.Right, place.X));
        if (MovesY)
            nearest.Y = bounds.Height <= ViewSize.Y ? top : Math.Max(top, Math.Min(-half.Y - bounds.Bottom, place.Y));
        return nearest;
    }
}
