/*
 * Draws a column of leaves into the figure's mouth at each beat; SetUp plays the first Beat
 * itself, so the draught need not wait for BeatSeconds.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Air, dust and confetti rush into somebody's mouth, again and again: what comes next comes out of there.</summary>
public sealed class BreathInCustomAnimationEffect : StayingEffect
{
    private const float DraughtSeconds = 0.55f;

    private static readonly Vector2 Mouth = new(-88, -74);
    private static readonly Vector2 Farthest = new(-120, 60);

    protected override float BeatSeconds => 1.1f;

    protected override void SetUp() => Beat();

    protected override void Beat()
    {
        var mouth = Spot.Head + (Spot.Figure is MonsterCharacter { IsDragon: true } ? Mouth : new(0, -18));
        for (var i = 0; i < Settings.HowMany; i++)
        {
            // Spreads the heights evenly: five leaves start at -60, -30, 0, 30 and 60 from the
            // mouth. Max keeps a single leaf from dividing by zero; it starts at -60.
            var from = mouth + new Vector2(Farthest.X + Dice.Looks.Range(-25, 25), Farthest.Y * ((i / Math.Max(1, Settings.HowMany - 1f)) - 0.5f) * 2);
            Spot.Put("fx-puff-leaf-1", from, size: 0.9f).Pop(0.12f)
                .After(i * 0.06f).MoveTo(mouth, DraughtSeconds, Ease.CubicIn).TurnTo(260, DraughtSeconds).GrowTo(0.25f, DraughtSeconds, Ease.CubicIn)
                .After(DraughtSeconds).Leave();
        }
    }
}
