using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A double of cardboard with a drawn smile stands in for somebody: behind a member, before a monster.</summary>
public sealed class DecoyCustomAnimationEffect : StayingEffect
{
    private Prop? _double;

    protected override void SetUp()
    {
        var place = Spot.Foot + (Spot.IsMember ? new Vector2(30, 22) : new Vector2(31, -4) * Spot.Size);
        _double = Spot.Put("fx-double", place, Spot.IsMember ? Spot.Layer.Behind : Spot.Layer.Before, 0.72f * Spot.Size).OnFoot().Pop();
        Spot.Puff(place, new(10, 14), 0.6f);
    }

    // A draught.
    protected override void Beat() => _double?.TurnTo(4, 0.15f).After(0.15f).TurnTo(-3, 0.2f).After(0.2f).TurnTo(0, 0.2f);

    protected override float Leave()
    {
        _double?.TurnTo(-85, 0.3f, Ease.CubicIn).After(0.35f).Shrink();
        return 0.5f;
    }
}
