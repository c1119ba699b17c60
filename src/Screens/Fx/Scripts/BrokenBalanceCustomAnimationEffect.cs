/*
 * Tilts the room through a fixed row of swings while three loose things slide with it. Each frame
 * works out the angle first, then the growth and the slide that follow from it. Restore is handed
 * to Finally before the first turn and also called after the last swing, so the room stands
 * straight while the things shrink.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The table tilts as if one leg were short, and comes to rest. Whatever lies loose slides along.</summary>
public sealed class BrokenBalanceCustomAnimationEffect : ScriptedEffect
{
    private const float SwingSeconds = 0.3f;

    // A tilted picture must still fill the window.
    private const float GrowthForDegree = 0.022f;

    /// <summary>
    /// At a tilt of 4 degrees, a thing of speed 1 slides 280 units a second.
    /// </summary>
    private const float UnitsADegreeSecond = 70;
    private const int PropDepth = 90;

    private static readonly (string Picture, Vector2 Place, float Speed)[] Loose =
        [("die-d20", new(30, -46), 1), ("pencil", new(-60, -52), 0.6f), ("die-d20", new(110, -58), 1.3f)];

    private static readonly (float Degrees, Ease Ease)[] Swings =
        [(4, Ease.CircularIn), (0, Ease.CircularOut), (-6, Ease.CircularIn), (1, Ease.Linear), (-0.4f, Ease.BackOut), (0, Ease.Linear)];

    protected override IEnumerator<Wait> Play(Character? target, Character? caster)
    {
        var room = new RoomLayers();
        Finally(room.Restore);
        var things = Array.ConvertAll(Loose, thing =>
            Add(new Prop(thing.Picture) { Position = Object.FromScene(thing.Place), Depth = PropDepth, Scale = new(0.5f) }).Pop());
        var slid = 0f;
        var from = 0f;
        foreach (var (degrees, ease) in Swings)
        {
            for (var passed = 0f; passed < SwingSeconds; passed += Clock.Current.GameDelta)
            {
                var now = from + ((degrees - from) * ease.At(passed / SwingSeconds));
                room.Turn(now);
                // At the widest tilt, 6 degrees, the scale is 1 + 6 * 0.022 = 1.132.
                room.Resize(1 + (Math.Abs(now) * GrowthForDegree));
                // Adds up over all swings, so the things turn back only when the tilt changes its
                // sign.
                slid -= now * UnitsADegreeSecond * Clock.Current.GameDelta;
                for (var i = 0; i < things.Length; i++)
                {
                    things[i].Position = Object.FromScene(Loose[i].Place + new Vector2(slid * Loose[i].Speed, 0));
                    things[i].Object.Rotation = slid * Loose[i].Speed * -3;
                }

                yield return Wait.NextFrame;
            }

            // Takes the exact target, not the last angle shown, so frame lengths cause no drift.
            from = degrees;
        }

        room.Restore();
        foreach (var thing in things)
            thing.Shrink();
        yield return Pause(0.15f);
        End();
    }
}
