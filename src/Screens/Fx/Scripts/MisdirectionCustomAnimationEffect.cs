/*
 * Stands a signpost with a separate arm beside a figure, swings the arm over at each beat and
 * clears both away in Leave.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A signpost before the figure, whose arm can't decide where the blows should go.</summary>
public sealed class MisdirectionCustomAnimationEffect : StayingEffect
{
    private Prop? _post;
    private Prop? _arm;
    private bool _isTurned;

    protected override float BeatSeconds => 0.7f;

    protected override void SetUp()
    {
        var place = Spot.Foot + (new Vector2(-27, -4) * Spot.Size);
        _post = Spot.Put("fx-signpost", place, size: 0.75f * Spot.Size).OnFoot().Pop();
        _arm = Spot.Put("fx-signarm", place + new Vector2(0, 42 * Spot.Size), size: 0.62f * Spot.Size).Pop(0.22f);
    }

    protected override void Beat()
    {
        // Has to match the arm's size in SetUp, or the arm would change size at the first beat.
        var size = 0.62f * Spot.Size;
        _isTurned = !_isTurned;
        // A negative width mirrors the picture. Growing from size to -size passes through zero,
        // which looks like a swing around the post.
        _arm?.GrowTo(new Vector2(_isTurned ? -size : size, size), 0.22f, Ease.BackOut).TurnTo(_isTurned ? 6 : -5, 0.22f);
    }

    protected override float Leave()
    {
        _arm?.Shrink();
        _post?.Fold();
        return 0.15f;
    }
}
