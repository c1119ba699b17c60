using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A crumpled white ball. The splash sticks to its target and slides down.</summary>
public class SnowballCustomAnimationEffect : ScriptedEffect
{
    private const float PeakHeight = 35;
    private const float LowerOnMembers = 12;

    protected virtual string Ball => "item-snowball";

    protected virtual EffectFamily Family => EffectFamily.Ice;

    protected override IEnumerator<Wait> PlayBetween(Spot spot, Character caster)
    {
        var from = spot.Seen(caster.Object.ToScene(caster.LocalFXPos - new Vector2(0, 12)));
        var to = spot.Middle - new Vector2(0, spot.IsMember ? LowerOnMembers : 0);
        // The way between the two ends is straight, so the peak counts from the higher one.
        var height = PeakHeight + (Math.Abs(from.Y - to.Y) / 2);
        var ball = spot.Put(Ball, from, size: 0.35f);
        var seconds = Effect.FlightSeconds;
        ball.Leap(to, height, seconds).GrowTo(0.7f, seconds).TurnTo(-540, seconds, Ease.Linear).After(seconds).Leave();
        yield return Pause(seconds);

        Hit(spot, Family);
        Burst(spot, to);
        yield return Pause(1);
        End();
    }

    protected virtual void Burst(Spot spot, Vector2 place)
    {
        spot.Put("fx-splat", place, size: 0.8f * spot.Size).Pop(0.08f).After(0.3f).MoveTo(place - new Vector2(0, 22 * spot.Size), 0.45f, Ease.CubicIn)
            .GrowTo(new Vector2(0.55f, 0.9f) * spot.Size, 0.45f).After(0.45f).Fold();
        spot.Burst(place, "cream", 9, 110);
    }
}
