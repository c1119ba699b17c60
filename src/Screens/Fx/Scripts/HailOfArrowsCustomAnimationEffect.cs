using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Arrows rain down, stick in the mat and tremble; the first finds its target.</summary>
public sealed class HailOfArrowsCustomAnimationEffect : ScriptedEffect
{
    private const float FallSeconds = 0.12f;
    private const float LandedSeconds = 0.03f; // whatever the length of a frame, the arrow is there when its blow counts
    private const float BetweenSeconds = 0.05f;

    private static readonly Vector2[] Places = [new(2, 22), new(-26, 4), new(24, -2), new(-14, -8), new(34, 10)];

    protected override IEnumerator<Wait> PlayAt(Spot spot, Character? caster)
    {
        yield return Wait.NextFrame; // until then it isn't known whether the volley goes on from another target, which is hit at once
        var isSudden = Effect.Contact <= 0;
        for (var i = 0; i < Places.Length; i++)
            Shoot(spot, spot.Foot + (Places[i] * spot.Size), i * BetweenSeconds, isSudden && i == 0 ? 0 : FallSeconds, Dice.Looks.Range(-14, 14));
        if (!isSudden)
            yield return Pause(FallSeconds + LandedSeconds);
        Hit(spot, EffectFamily.Blade, 0.05f);
        yield return Pause(0.15f);
        spot.Burst(spot.Middle, "red", 7);
        yield return Pause(0.75f);
        End();
    }

    private static void Shoot(Spot spot, Vector2 place, float delay, float fall, float slant)
    {
        var start = fall > 0 ? place + new Vector2(slant * -4, 130) : place;
        var arrow = spot.Put("fx-arrow-down", start, turn: slant).OnFoot();
        arrow.Alpha = fall > 0 ? 0 : 1;
        arrow.After(delay).Appear().MoveTo(place, fall, Ease.CubicIn).After(fall);
        for (var i = 0; i < 3; i++)
            arrow.TurnTo(slant + (i % 2 == 0 ? 7 - (2 * i) : -5), 0.05f).After(0.05f);
        arrow.TurnTo(slant, 0.05f).After(0.35f).Fold();
    }
}
