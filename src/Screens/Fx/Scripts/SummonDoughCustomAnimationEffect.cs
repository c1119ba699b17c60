/*
 * Carries a lump of dough from the caster's mouth to the target's spot, where the hidden target
 * takes its place. The coroutine waits out each group of tweens before the next begins: the cheeks
 * fill, the lump flies and lands, the figure appears with a burst.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Somebody spits a lump of dough. It lands flat, and rises as a figure.</summary>
public sealed class SummonDoughCustomAnimationEffect : ScriptedEffect
{
    private const float SpitSeconds = 0.25f;
    private const float LeapSeconds = 0.5f;
    private const float LandSeconds = 0.3f;
    private const float PeakHeight = 30;

    protected override IEnumerator<Wait> PlayBetween(Spot spot, Character caster)
    {
        var target = spot.Figure;
        Hide(target);
        var source = At(caster);
        var mouth = source.Middle + new Vector2(0, 6 * source.Size);
        var cheeks = source.Put("fx-dough", mouth, size: 0.2f).GrowTo(0.75f * source.Size, SpitSeconds);
        cheeks.After(SpitSeconds).Leave();
        yield return Pause(SpitSeconds);

        source.Puff(mouth, new(0, 18), 0.6f);
        // The mouth is reckoned in the caster's spot, so it goes through the scene into the
        // target's spot; the lump then starts where the cheeks were.
        var lump = spot.Put("fx-dough", spot.Seen(source.Object.ToScene(mouth)), size: 0.75f);
        lump.Leap(spot.Foot + new Vector2(0, 10), PeakHeight, LeapSeconds).TurnTo(360, LeapSeconds, Ease.Linear);
        // Flat after 0.06 s, it lies still until 0.12 s and then stretches for 0.18 s. With the
        // flight that is 0.5 + 0.12 + 0.18 = 0.8 s, the same as the pause below.
        lump.After(LeapSeconds).GrowTo(new Vector2(1.5f, 0.4f) * spot.Size, 0.06f)
            .After(0.12f).GrowTo(new Vector2(0.7f, 1.3f) * spot.Size, LandSeconds - 0.12f)
            .After(LandSeconds - 0.12f).Leave();
        yield return Pause(LeapSeconds + LandSeconds);

        Show(target);
        FigureMotion.Of(target)?.Struck(EffectFamily.Help);
        spot.Burst(spot.Foot + new Vector2(0, 8), "cream", 9, 90);
        yield return Pause(0.8f);
        End();
    }
}
