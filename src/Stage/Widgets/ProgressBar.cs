using System.Numerics;

namespace FiveChairs.Stage;

/// <summary>A bar filled from the left. With a trail, what was lost stays visible for a moment and then follows.</summary>
public class ProgressBar : Component
{
    private const float TrailWaitSeconds = 0.3f;
    private const float TrailSpeed = 1.2f; // shares a second

    private float _trailShare;
    private double _trailStarts;

    public ProgressBar(Vector2 size, string background, string foreground, string trail = "")
    {
        Background = Object.Attach(new Sprite(background, size) { Fill = SpriteFill.Sliced });
        if (trail.Length > 0)
            Trail = Add(new Sprite(trail, size) { Fill = SpriteFill.Sliced, Name = "Trail" });
        Foreground = Add(new Sprite(foreground, size) { Fill = SpriteFill.Sliced, Name = "Foreground" });
        ForceUpdate();
    }

    public Sprite Background { get; }

    public Sprite Foreground { get; }

    /// <summary>What was lost a moment ago.</summary>
    public Sprite? Trail { get; }

    /// <summary>0 to 1; no number counts as 0.</summary>
    public float Value
    {
        get;
        set
        {
            var share = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1);
            if (field == share)
                return;
            if (share < field && IsShown)
                _trailStarts = Scene.Current.Clock.Real + TrailWaitSeconds;
            field = share;
            ForceUpdate();
            Changed?.Invoke(share);
        }
    }

    /// <summary>The length of the full bar.</summary>
    public float ForegroundWidth
    {
        get => Foreground.Size.X;
        set
        {
            Foreground.Size = Foreground.Size with { X = value };
            if (Trail is not null)
                Trail.Size = Trail.Size with { X = value };
        }
    }

    public event Action<float>? Changed;

    public int Depth
    {
        get => Background.Depth;
        set
        {
            Background.Depth = Foreground.Depth = value;
            Trail?.Depth = value;
        }
    }

    /// <summary>Sets the pictures to the value, the trail too when it isn't on its way.</summary>
    public virtual void ForceUpdate()
    {
        Foreground.Shown = new(0, 0, Value, 1);
        if (Trail is null)
            return;
        if (!IsShown || _trailShare < Value)
            _trailShare = Value;
        Trail.Shown = new(0, 0, _trailShare, 1);
    }

    public override void EachFrame()
    {
        if (Trail is null || _trailShare <= Value || Scene.Current.Clock.Real < _trailStarts)
            return;
        _trailShare = Math.Max(Value, _trailShare - (TrailSpeed * Scene.Current.Clock.RealDelta));
        Trail.Shown = new(0, 0, _trailShare, 1);
    }

    public override void Activated() => ForceUpdate();
}
