/*
 * Draws a cutting line, strikes, and then parts the figure in two. PlayAt waits for the line
 * before Hit, and for SlideApart before its last pause. SlideApart hides the figure behind two
 * cropped copies and shows it again once they have closed.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Cut along the dotted line: the two halves slide apart, and are taped together again.</summary>
public sealed class CleaveCustomAnimationEffect : ScriptedEffect
{
    private const float LineSeconds = 0.2f;
    private const float HoldSeconds = 0.1f;
    private const float ApartSeconds = 0.22f;

    protected override IEnumerator<Wait> PlayAt(Spot spot, Character? caster)
    {
        var target = spot.Figure;
        var size = spot.Size;
        var line = spot.Put("fx-cutline", spot.Middle - new Vector2(14 * size, 0), size: 0.75f * size);
        line.Shown = new(0, 0, 1, 1);
        line.MoveTo(spot.Middle, LineSeconds, Ease.Linear).GrowTo(0.9f * size, LineSeconds).After(LineSeconds).Leave();
        yield return Pause(LineSeconds);

        Hit(spot, EffectFamily.Blade, HoldSeconds);
        spot.Burst(spot.Middle + new Vector2(18 * size, 0), "steel", 9);
        spot.Put("fx-sliver", spot.Middle, size: size, turn: 4)
            .After(0.02f).MoveTo(spot.Middle + new Vector2(26, 6) * size, 0.12f).GrowTo(new Vector2(0.6f, 0) * size, 0.12f, Ease.CubicIn)
            .After(0.12f).Leave();
        yield return Pause(HoldSeconds + 0.03f);

        // SlideApart ends by showing the figure again, so a dead one is left out of it.
        if (!target.IsDead)
            yield return Wait.For(SlideApart(target, spot));
        yield return Pause(0.5f);
        End();
    }

    private IEnumerator<Wait> SlideApart(Character target, Spot spot)
    {
        // Two whole copies lie in the same place, each cropped to one half. Heights count from
        // below, so the upper half begins at 0.5.
        var (upper, lower) = (spot.PutCopy(target, default), spot.PutCopy(target, default));
        (upper.Shown, lower.Shown) = (new(0, 0.5f, 1, 0.5f), new(0, 0, 1, 0.5f));
        Hide(target);
        var way = new Vector2(13 * spot.Size, 0);
        foreach (var (half, side) in new[] { (upper, -1), (lower, 1) })
        {
            // Starts back after 0.14 s, overshoots the middle by 12 % (1.56 units at size 1) at
            // 0.22 s, and rests at 0.27 s.
            half.MoveTo(way * side, 0.1f)
                .After(ApartSeconds - 0.08f).MoveTo(way * side * -0.12f, 0.08f, Ease.CubicIn)
                .After(0.08f).MoveTo(default, 0.05f)
                .After(0.05f).Leave();
        }

        // The same 0.27 s, so the figure returns just as the halves leave.
        yield return Pause(ApartSeconds + 0.05f);
        Show(target);
        spot.Put("fx-tape", spot.Middle, size: 0.85f * spot.Size, turn: 8).Pop(0.1f).After(0.45f).Shrink();
    }
}
