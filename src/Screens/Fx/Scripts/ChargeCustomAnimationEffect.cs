/*
 * Sends a red copy of the caster at the target and strikes when it arrives; the caster itself is
 * not moved. Places are counted from the target, so default is where it stands. Copy, dust and the
 * pause before Hit share the same two durations and stay in step through them.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A red paper copy of the attacker runs ahead of it, with a trail of dust.</summary>
public sealed class ChargeCustomAnimationEffect : ScriptedEffect
{
    private const float GatherSeconds = 0.08f;
    private const float RunSeconds = 0.12f;

    private static readonly Colour Red = Colour.Hex("F0685A");

    protected override IEnumerator<Wait> PlayBetween(Spot spot, Character caster)
    {
        // Nobody can run at itself, but End must still close the effect.
        if (caster == spot.Figure)
        {
            End();
            yield break;
        }

        var from = spot.Seen(caster.Object.ScenePosition);
        // Stops short of the target: from x = 100 the copy first backs to 106.56, then runs to 18.
        var near = Vector2.Lerp(from, default, 0.82f);
        var runner = spot.PutCopy(caster, from);
        runner.Colour = Red;
        runner.MoveTo(from - ((near - from) * 0.08f), GatherSeconds)
            .After(GatherSeconds).MoveTo(near, RunSeconds, Ease.CubicIn)
            .After(RunSeconds + 0.12f).Fade(0.12f);
        for (var i = 1; i <= 3; i++)
        {
            var dust = spot.Put("fx-puff-1", Vector2.Lerp(from, near, i * 0.25f), size: 0.6f);
            dust.Scale = Vector2.Zero;
            // The puffs appear in turn, at 0.11, 0.14 and 0.17 s.
            dust.After(GatherSeconds + (i * RunSeconds / 4)).GrowTo(0.6f, 0.08f)
                .After(0.1f).Swap("fx-puff-2")
                .After(0.1f).Swap("fx-puff-3")
                .After(0.08f).Shrink();
        }

        yield return Pause(GatherSeconds + RunSeconds);
        Hit(spot, EffectFamily.Blow);
        spot.Put("fx-burst-cream", spot.Middle, Spot.Layer.Behind, 1.15f * spot.Size).After(0.08f).Shrink();
        spot.Put("fx-ring", spot.Foot, Spot.Layer.Mat, 0.5f * spot.Size).GrowTo(1.1f * spot.Size, 0.25f).After(0.2f).Fade(0.1f);
        spot.Burst(spot.Middle, "red", 8);
        yield return Pause(0.8f);
        End();
    }
}
