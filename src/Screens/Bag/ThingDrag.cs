using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A thing that flies home when nobody takes it.</summary>
public abstract class ThingDrag : DraggableItem
{
    private const float HomeSeconds = 0.15f;
    private const float SideInHand = 32; // also of what lay in a small place

    private bool _isTaken;
    private object? _held;

    /// <summary>What lies in the place from which this is taken.</summary>
    protected abstract object? Thing { get; }

    /// <summary>Whether it is still what was caught: the bag may change meanwhile, and another thing moves up into its place.</summary>
    protected bool IsInHand => Thing is { } thing && thing == _held;

    public override void Deactivated() => Land();

    protected override void OnDragDropStart()
    {
        Land(); // its home is where it rests, not where it was caught
        _held = Thing;
        base.OnDragDropStart();
        if (Find<Sprite>() is { Size.X: > 0 and < SideInHand } picture)
            Scale = new(SideInHand / picture.Size.X);
    }

    protected override void OnDragDropRelease(HitBox? surface)
    {
        if (!IsDragging)
            return;
        var from = Object.ScenePosition;
        _isTaken = false;
        Scale = Vector2.One;
        base.OnDragDropRelease(surface);
        _held = null;
        if (_isTaken || IsDestroyed || !IsActiveInScene || Object.Parent is not { } home)
            return;
        Position = home.FromScene(from);
        Object.MoveTo(InitialPos, HomeSeconds, realTime: true);
    }

    protected sealed override void DroppedOn(SceneObject surface) => _isTaken = IsInHand && Give(surface);

    /// <returns>Whether something became of it.</returns>
    protected abstract bool Give(SceneObject surface);

    private void Land() => Scene.Current.Tweens.FinishAll(Object);
}
