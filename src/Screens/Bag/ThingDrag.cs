using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A thing that flies home when nobody takes it.</summary>
public abstract class ThingDrag : DraggableItem
{
    private const float HomeSeconds = 0.15f;
    private const float SideInHand = 32; // also of what lay in a small place

    private bool _isTaken;

    public override void Deactivated() => Land();

    protected override void OnDragDropStart()
    {
        Land(); // its home is where it rests, not where it was caught
        base.OnDragDropStart();
        if (Find<Sprite>() is { Size.X: > 0 and < SideInHand } picture)
            Scale = new(SideInHand / picture.Size.X);
    }

    protected override void OnDragDropRelease(HitBox? surface)
    {
        var from = Object.ScenePosition;
        _isTaken = false;
        Scale = Vector2.One;
        base.OnDragDropRelease(surface);
        if (_isTaken || IsDestroyed || !IsActiveInScene || Object.Parent is not { } home)
            return;
        Position = home.FromScene(from);
        Object.MoveTo(InitialPos, HomeSeconds, realTime: true);
    }

    protected sealed override void DroppedOn(SceneObject surface) => _isTaken = Give(surface);

    /// <returns>Whether something became of it.</returns>
    protected abstract bool Give(SceneObject surface);

    private void Land() => Scene.Current.Tweens.FinishAll(Object);
}
