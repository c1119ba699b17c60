/*
 * Drops a ball on the target, strikes, and lets flames and smoke rise. The pause before Hit is the
 * sum of the ball's two moves, so the blow falls as it lands. What follows runs on waits of its
 * own, and the last pauses keep the effect going meanwhile.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A crumpled ball drops onto its target and springs open as flames.</summary>
public sealed class FireballCustomAnimationEffect : ScriptedEffect
{
    private const float DrawBackSeconds = 0.12f;
    private const float DropSeconds = 0.1f;

    protected override IEnumerator<Wait> PlayAt(Spot spot, Character? caster)
    {
        var (above, size) = (spot.Head + new Vector2(24, 62), spot.Size);
        var ball = spot.Put("fx-fireball", above, size: 0.55f * size, turn: -20);
        ball.MoveTo(above + new Vector2(10, 14), DrawBackSeconds).GrowTo(0.85f * size, DrawBackSeconds);
        // Falls narrow and tall, 0.75 by 1.25, which makes it look fast.
        ball.After(DrawBackSeconds).MoveTo(spot.Middle, DropSeconds, Ease.CubicIn).GrowTo(new Vector2(0.75f, 1.25f) * size, DropSeconds)
            .After(DropSeconds).Leave();
        yield return Pause(DrawBackSeconds + DropSeconds);

        Hit(spot, EffectFamily.Fire);
        spot.Put("fx-burst", spot.Middle, Spot.Layer.Behind, 1.25f * size).After(0.05f).Shrink();
        spot.Burst(spot.Middle, "ember", 12);
        // The side mirrors place and lean. Each spark stands further in than its flame, 15 against
        // 22, and changes its picture at another moment, so the two do not flicker in step.
        foreach (var side in (int[])[-1, 1])
        {
            var flame = spot.Put("fx-flame-1", spot.Foot + new Vector2(side * 22 * size, 0), Spot.Layer.Behind, 1.5f * size, side * -10).OnFoot();
            flame.Pop().After(0.2f).Swap("fx-flame-2").After(0.12f).Swap("fx-flame-3").After(0.1f).Fold();
            var spark = spot.Put("fx-flame-2", spot.Foot + new Vector2(side * 15 * size, -2), size: 0.6f * size).OnFoot();
            spark.Pop().After(0.3f).Swap("fx-flame-3").After(0.12f).Fold();
        }

        yield return Pause(0.35f);
        spot.Puff(spot.Middle + new Vector2(-20 * size, 0), new(-12, 22), 0.7f * size);
        spot.Puff(spot.Middle + new Vector2(20 * size, 6), new(14, 20), 0.8f * size);
        yield return Pause(0.6f);
        End();
    }
}
