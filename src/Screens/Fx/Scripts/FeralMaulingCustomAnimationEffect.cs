/*
 * Keeps two paws and three tears on the figure and moves these same props at every beat. SetUp has
 * to fill both arrays before it calls Beat, which uses them unchecked. Leave sends the paws down
 * and outwards.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A beast holds on to the figure: at every bite the claws close and leave three tears.</summary>
public sealed class FeralMaulingCustomAnimationEffect : StayingEffect
{
    private const float PawSize = 0.58f;

    private readonly Prop[] _claws = new Prop[2];
    private readonly Prop[] _tears = new Prop[3];

    protected override float BeatSeconds => 0.9f;

    protected override void SetUp()
    {
        for (var i = 0; i < _tears.Length; i++)
        {
            // The tears lie in a slanting row and start at scale zero, unseen until the first
            // bite.
            var tear = Spot.Put("fx-tear", Spot.Middle + (new Vector2((i - 1) * 11, (i - 1) * 4) * Spot.Size), turn: 25);
            (_tears[i], tear.Scale) = (tear, Vector2.Zero);
        }

        for (var i = 0; i < 2; i++)
        {
            // -1 for the left paw, 1 for the right; it mirrors place, turn and picture.
            var side = (i * 2) - 1;
            var claw = Spot.Put("fx-paw", Spot.Middle + (new Vector2(side * 26, -6) * Spot.Size), size: PawSize * Spot.Size, turn: side * -12);
            claw.FlipX = side > 0;
            _claws[i] = claw.Pop(0.1f);
        }

        Beat();
    }

    protected override void Beat()
    {
        for (var i = 0; i < 2; i++)
        {
            var side = (i * 2) - 1;
            // Opens to 30, bites to 17 by 0.15 s, and loosens to 20 by 0.5 s, well within the beat
            // of 0.9 s.
            _claws[i].MoveTo(Spot.Middle + (new Vector2(side * 30, 0) * Spot.Size), 0.1f)
                .After(0.1f).MoveTo(Spot.Middle + (new Vector2(side * 17, -9) * Spot.Size), 0.05f, Ease.CubicIn)
                .After(0.2f).MoveTo(Spot.Middle + (new Vector2(side * 20, -7) * Spot.Size), 0.2f);
        }

        // Waits for the claws to close.
        foreach (var tear in _tears)
            tear.After(0.15f).GrowTo(new Vector2(0.35f, 1.1f) * Spot.Size, 0.04f).After(0.3f).GrowTo(0, 0.1f);
    }

    protected override float Leave()
    {
        for (var i = 0; i < 2; i++)
            _claws[i].MoveTo(Spot.Middle + new Vector2(((i * 2) - 1) * 46, 20), 0.2f, Ease.CubicIn).Shrink(0.2f);
        return 0.3f;
    }
}
