/*
 * Covers a figure with plates that move in pairs. Places, _plates and the delays share one index,
 * and i / 2 is the pair. SetUp raises the pairs from the bottom up, Beat swells them in the same
 * order, and Leave drops them from the top down.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Plates of paper fold up around a figure like roof tiles, row by row, and click now and then.</summary>
public sealed class RenewingCarapaceCustomAnimationEffect : StayingEffect
{
    // The lowest row comes first; the face stays free.
    private static readonly Vector2[] Places = [new(-20, 4), new(20, 4), new(-7, 1), new(7, 1), new(-25, 20), new(25, 20), new(-22, 36), new(22, 36)];

    private readonly Prop[] _plates = new Prop[Places.Length];

    protected override float BeatSeconds => 1.8f;

    private float PlateSize => 0.62f * Spot.Size;

    protected override void SetUp()
    {
        for (var i = 0; i < Places.Length; i++)
        {
            var place = Spot.Foot + (Places[i] * Spot.Size);
            // Plates lean in mirrored pairs: x = -20 gives 12 degrees, x = 20 gives -12.
            var plate = Spot.Put("fx-plate", place - new Vector2(0, 12), size: PlateSize, turn: -Places[i].X * 0.6f);
            _plates[i] = plate;
            plate.Scale = Vector2.Zero;
            // Whole-number division comes first, so plates 0 and 1 start together, 2 and 3 after
            // 0.07 s, the last two after 0.21 s.
            plate.After(i / 2 * 0.07f).MoveTo(place, 0.12f, Ease.BackOut).GrowTo(PlateSize, 0.12f, Ease.BackOut);
        }
    }

    protected override void Beat()
    {
        for (var i = 0; i < _plates.Length; i++)
            _plates[i].After(i / 2 * 0.06f).GrowTo(PlateSize * 1.15f, 0.05f).After(0.06f).GrowTo(PlateSize, 0.1f);
    }

    protected override float Leave()
    {
        for (var i = 0; i < _plates.Length; i++)
        {
            // The zero drops the height, so plates fall to the foot line and 1.4 times as far out.
            var aside = Spot.Foot + (Places[i] * new Vector2(1.4f, 0));
            _plates[i].After((3 - (i / 2)) * 0.05f).MoveTo(aside, 0.18f, Ease.CubicIn).TurnTo(Places[i].X * 4, 0.18f)
                .After(0.18f).Shrink();
        }

        return 0.5f;
    }
}
