using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A figure tears in two; the smaller half hops over to its place and stands up.</summary>
public sealed class SplittingCustomAnimationEffect : ScriptedEffect
{
    private const float TearSeconds = 0.25f;
    private const float LeapSeconds = 0.45f;
    private const float LandSeconds = 0.16f;
    private const float PeakHeight = 25;

    protected override IEnumerator<Wait> PlayBetween(Spot spot, Character caster)
    {
        var target = spot.Figure;
        Hide(target);
        Hide(caster);
        var source = At(caster);
        var gap = 9 * source.Size;
        for (var side = -1; side <= 1; side += 2)
        {
            var half = source.PutCopy(caster, default);
            // The left half starts at 0, the right one at 0.5, and each is 0.5 wide, so together
            // they make the whole picture.
            half.Shown = new(side < 0 ? 0 : 0.5f, 0, 0.5f, 1);
            half.MoveTo(new(side * gap, 0), TearSeconds, Ease.BackOut).TurnTo(side * -9, TearSeconds);
            half.After(TearSeconds).MoveTo(default, 0.12f).TurnTo(0, 0.12f);
        }

        source.Burst(source.Middle, "cream", 8);
        yield return Pause(TearSeconds);

        var child = spot.PutCopy(caster, spot.Seen(source.Object.ScenePosition));
        child.Scale = new(0.5f);
        child.Leap(spot.Foot, PeakHeight, LeapSeconds).TurnTo(-360, LeapSeconds, Ease.Linear)
            .After(LeapSeconds).GrowTo(new Vector2(0.8f, 0.35f), 0.05f)
            .After(0.05f).GrowTo(1, LandSeconds - 0.05f, Ease.BackOut);
        // Just longer than the 0.12 s in which the halves close, so the caster replaces a whole
        // figure. The next pause takes these 0.13 s off again: 0.45 + 0.16 - 0.13 = 0.48.
        yield return Pause(0.13f);
        Show(caster);
        foreach (var half in source.Object.AllBelow<Prop>().ToList())
            half.Leave();
        yield return Pause(LeapSeconds + LandSeconds - 0.13f);

        Show(target);
        child.Leave();
        spot.Puff(spot.Foot + new Vector2(-14, 6), new(-12, 10), 0.6f);
        spot.Puff(spot.Foot + new Vector2(14, 6), new(12, 10), 0.6f);
        yield return Pause(0.6f);
        End();
    }
}
