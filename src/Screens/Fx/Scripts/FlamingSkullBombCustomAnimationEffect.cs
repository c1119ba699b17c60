/*
 * Throws a burning skull from the caster to the target and blows it up there. Leap, wobble and the
 * pause before Hit are all counted from Effect.FlightSeconds, so another flight time keeps them
 * together. The burst, bones and scraps start from the landing point, the smoke from the foot.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A skull in a collar of flames leaps onto its target, chattering, and goes off.</summary>
public sealed class FlamingSkullBombCustomAnimationEffect : ScriptedEffect
{
    private const float LeapHeight = 35;
    private const float LowerOnMembers = 12;

    protected override IEnumerator<Wait> PlayBetween(Spot spot, Character caster)
    {
        var from = spot.Seen(caster.Object.ToScene(new(0, 24)));
        var to = spot.Middle - new Vector2(0, spot.IsMember ? LowerOnMembers : 0);
        var seconds = Effect.FlightSeconds;
        // Both parts leap and wobble alike and so look like one; the flame is larger, 1.1 against
        // 0.8, and shows round the skull.
        foreach (var picture in (string[])["fx-flame-1", "skull-idle01"])
        {
            var isSkull = picture != "fx-flame-1";
            var part = spot.Put(picture, from, size: isSkull ? 0.8f : 1.1f);
            part.Leap(to, LeapHeight, seconds);
            // Four turns fill the flight: at 0.6 s each takes 0.15 s, and Leave comes on landing.
            for (var i = 0; i < 4; i++)
                part.TurnTo(i % 2 == 0 ? 14 : -14, seconds / 4).After(seconds / 4);
            part.Leave();
        }

        yield return Pause(seconds);
        Hit(spot, EffectFamily.Fire);
        MediaLibrary.PlayAudio("explosion");
        spot.Put("fx-burst", to, Spot.Layer.Behind, 1.5f * spot.Size, 30).After(0.08f).Shrink(0.14f);
        spot.Put("fx-bones-1", to, size: 0.9f).MoveTo(to + new Vector2(0, 34), 0.2f).TurnTo(200, 0.5f, Ease.Linear)
            .After(0.2f).MoveTo(to + new Vector2(16, -20), 0.2f, Ease.CubicIn)
            .After(0.2f).Shrink();
        spot.Burst(to, "cream", 7);
        spot.Burst(to, "ember", 9);
        yield return Pause(0.2f);
        foreach (var side in (int[])[-1, 1])
            spot.Puff(spot.Foot + new Vector2(side * 20 * spot.Size, 8), new(side * 14, 16), 0.8f * spot.Size);
        yield return Pause(0.65f);
        End();
    }
}
