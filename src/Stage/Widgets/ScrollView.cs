using System.Numerics;

namespace FiveChairs.Stage;

/// <summary>
/// A window onto content that is larger than itself: pulled, turned by the wheel, or sent to a place. Put things into
/// <see cref="Content"/>. It moves in real time and comes to rest within the content's bounds.
/// </summary>
public sealed partial class ScrollView : Panel, IDragged
{
    private const float WheelStep = 36;
    private const float WheelStrength = 14;
    private const float Drag = 5; // what a throw loses, shares a second
    private const float ReturnStrength = 12;
    private const float RestSpeed = 0.1f;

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
            IncludeAll(Content);
            return low.X > high.X ? default : new(low.X, low.Y, high.X - low.X, high.Y - low.Y);

            // Asked whenever the picture changes, so it allocates nothing.
            void IncludeAll(SceneObject thing)
            {
                if (!thing.Active)
                    return;
                for (var i = 0; i < thing.Components.Count; i++)
                {
                    if (thing.Components[i] is not Widget widget)
                        continue;
                    var bounds = widget.Bounds;
                    Include(widget, new(bounds.Left, bounds.Bottom));
                    Include(widget, new(bounds.Right, bounds.Top));
                }

                for (var i = 0; i < thing.Children.Count; i++)
                    IncludeAll(thing.Children[i]);
            }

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
            return (MovesX && size.X > ViewSize.X + RestSpeed) || (MovesY && size.Y > ViewSize.Y + RestSpeed);
        }
    }

    /// <summary>How far it is scrolled, 0 (left, top) to 1 (right, bottom).</summary>
    public Vector2 Share
    {
        get
        {
            var (at, way) = (Content.Position - StartPlace, EndPlace - StartPlace);
            return new(Part(at.X, way.X), Part(at.Y, way.Y));

            static float Part(float at, float way) => Math.Abs(way) < RestSpeed ? 0 : Math.Clamp(at / way, 0, 1);
        }

        set => JumpTo(StartPlace + ((EndPlace - StartPlace) * value));
    }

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

    public void Turn(float notches)
    {
        var way = MovesY ? new Vector2(0, -notches * WheelStep) : new Vector2(notches * WheelStep, 0);
        Pull(Limit((_goal ?? Content.Position) + way), WheelStrength);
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
}
