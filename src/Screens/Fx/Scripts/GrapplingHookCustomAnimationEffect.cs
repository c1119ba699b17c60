/*
 * Flies a hook to the target, holds the string tight until the throw is decided, then pulls the
 * hook back if it failed or drops it if not. During flight and pull, Stretch sets hook and string
 * anew in each frame. The Cancel handler is taken off through Finally.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A hook on a string holds its target, tight while the die decides. Then it pulls, or the string goes slack.</summary>
public sealed class GrapplingHookCustomAnimationEffect : ThrowEffect
{
    private const float PullSeconds = 0.25f;
    private const float StringWidth = 1;

    protected override IEnumerator<Wait> PlayAt(Spot spot, Character? caster)
    {
        Listen(spot.Figure);
        Skill.Events.CancelCustomAnimationEffects += Cancel;
        Finally(() => Skill.Events.CancelCustomAnimationEffects -= Cancel);
        // Without a caster the string comes from 80 units below the foot.
        var hand = caster is null ? spot.Foot - new Vector2(0, 80) : spot.Seen(caster.Object.ToScene(new(0, 24)));
        var hold = spot.Middle - new Vector2(0, 14 * spot.Size); // its barbs stand up: the face stays free
        var cord = spot.Put("fx-string", default);
        var hook = spot.Put("fx-hook", hand, turn: 0);
        for (var passed = 0f; passed < Effect.FlightSeconds; passed += spot.Delta)
        {
            Stretch(Vector2.Lerp(hand, hold, Ease.CubicIn.At(passed / Effect.FlightSeconds)));
            yield return Wait.NextFrame;
        }

        // The loop stops short of the goal, so this sets the hook exactly there, even for a flight
        // of zero seconds.
        Stretch(hold);
        yield return Wait.For(AwaitThrow());
        if (HasFailed)
        {
            spot.Burst(hold, "steel", 6, 90);
            for (var passed = 0f; passed < PullSeconds; passed += spot.Delta)
            {
                // BackIn first moves a little the other way: the hook digs in before it returns.
                Stretch(Vector2.Lerp(hold, hand, Ease.BackIn.At(passed / PullSeconds)));
                yield return Wait.NextFrame;
            }
        }
        else
        {
            // Slack, and down.
            cord.Fade(0.1f);
            // The hook now moves without Stretch, and the string would not follow; hence it fades
            // first.
            hook.MoveTo(spot.Foot, 0.12f, Ease.CubicIn).TurnTo(80, 0.12f).After(0.12f).Shrink();
            yield return Pause(0.25f);
        }

        End();

        void Stretch(Vector2 place)
        {
            hook.Position = place;
            cord.Span(place, hand, StringWidth);
        }
    }
}
