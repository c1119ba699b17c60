/*
 * Plants three vine props at a figure's feet and keeps them there while the hold lasts. SetUp
 * first ends older effects of this type on the same figure, then grows the vines and stores them
 * in _vines. Beat and Leave re-pose those same props, so SetUp must have filled the array before
 * either runs.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Strips of green paper curl up a figure and hold it; when it gets free they let go. Only the newest hold.</summary>
public sealed class GrapplingVinesCustomAnimationEffect : StayingEffect
{
    private static readonly Vector2[] Roots = [new(-21, 0), new(20, -2), new(-7, -4)];

    private readonly Prop[] _vines = new Prop[Roots.Length];

    protected override float BeatSeconds => 2.2f;

    protected override bool IsKeptOtherwise => Figure.HasCondition(Condition.ConditionType.Stun);

    protected override void SetUp()
    {
        // ToList takes a copy of the matches first, so End can't disturb the walk through the
        // layer.
        foreach (var older in Effect.Layer.AllBelow<GrapplingVinesCustomAnimationEffect>().Where(other => other != this && other.Figure == Figure).ToList())
            older.End();
        for (var i = 0; i < Roots.Length; i++)
        {
            var isShort = i == 2;
            var vine = Spot.Put("fx-vine", Spot.Foot + (Roots[i] * Spot.Size), size: (isShort ? 0.45f : 0.72f) * Spot.Size).OnFoot();
            vine.FlipX = i == 1;
            _vines[i] = vine;
            var size = vine.Scale;
            // The height starts at zero while the width stays, so a vine rises from the ground,
            // overshoots to 115 % and settles at the size kept above.
            vine.Scale = size with { Y = 0 };
            vine.After(i * 0.06f).GrowTo(size * new Vector2(1, 1.15f), 0.14f).After(0.14f).GrowTo(size, 0.1f).TurnTo(i == 1 ? 14 : -14, 0.12f);
        }

        Spot.Burst(Spot.Foot, "leaf", 7, 90);
    }

    // They pull tighter.
    protected override void Beat()
    {
        for (var i = 0; i < _vines.Length; i++)
            _vines[i].TurnTo(i == 1 ? 20 : -20, 0.1f).After(0.15f).TurnTo(i == 1 ? 14 : -14, 0.25f);
    }

    protected override float Leave()
    {
        // The vines lean the opposite way first, as if opening, then fold: 0.1 + 0.18 = 0.28 s,
        // within the 0.35 s returned.
        for (var i = 0; i < _vines.Length; i++)
            _vines[i].TurnTo(i == 1 ? -18 : 18, 0.15f).After(0.1f).Fold(0.18f);
        return 0.35f;
    }
}
