using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The figure turns its narrow edge to everybody: only that and its stand can be seen.</summary>
public sealed class VanishCustomAnimationEffect : StayingEffect
{
    private const float Edge = 0.05f;

    private Prop? _edge;

    protected override void SetUp()
    {
        _edge = Spot.PutCopy(Figure, default);
        Hide(Figure);
        _edge.GrowTo(new Vector2(Edge, 1), 0.16f, Ease.CubicIn);
        Spot.Puff(Spot.Foot + new Vector2(0, 14), new(-18, 12), 0.8f);
        Spot.Puff(Spot.Foot + new Vector2(6, 12), new(20, 16), 0.7f);
    }

    // It peeps out.
    protected override void Beat() => _edge?.GrowTo(new Vector2(0.22f, 1), 0.12f).After(0.3f).GrowTo(new Vector2(Edge, 1), 0.1f);

    protected override float Leave()
    {
        _edge?.GrowTo(1, 0.16f, Ease.BackOut);
        return 0.16f;
    }
}
