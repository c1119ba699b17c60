/*
 * Tilts the room layers through a fixed list of swings, turning and enlarging them together each
 * frame, and restores them before ending. The same restore is handed to Finally up front.
 */
namespace FiveChairs.Game;

/// <summary>The table tilts as if one leg were short, and comes to rest.</summary>
public sealed class BrokenBalanceCustomAnimationEffect : ScriptedEffect
{
    private const float SwingSeconds = 0.3f;

    // A tilted picture must still fill the window.
    private const float GrowthForDegree = 0.022f;

    private static readonly (float Degrees, Ease Ease)[] Swings =
        [(4, Ease.CircularIn), (0, Ease.CircularOut), (-6, Ease.CircularIn), (1, Ease.Linear), (-0.4f, Ease.BackOut), (0, Ease.Linear)];

    protected override IEnumerator<Wait> Play(Character? target, Character? caster)
    {
        var room = new RoomLayers();
        Finally(room.Restore);
        var from = 0f;
        foreach (var (degrees, ease) in Swings)
        {
            for (var passed = 0f; passed < SwingSeconds; passed += Clock.Current.GameDelta)
            {
                var now = from + ((degrees - from) * ease.At(passed / SwingSeconds));
                room.Turn(now);
                // At the widest tilt, 6 degrees, the size is 1 + 6 * 0.022 = 1.132.
                room.Resize(1 + (Math.Abs(now) * GrowthForDegree));
                yield return Wait.NextFrame;
            }

            // The loop may stop just short of the target; the next swing starts from the exact
            // angle.
            from = degrees;
        }

        room.Restore();
        End();
    }
}
