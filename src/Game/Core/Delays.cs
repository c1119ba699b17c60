using System.Numerics;

namespace FiveChairs.Game;

/// <summary>Things that happen a little later.</summary>
public static class Delays
{
    extension(RoutineOwner owner)
    {
        /// <summary>Runs the action after this much game time; without a delay in the next frame. It never runs once its owner is gone.</summary>
        public Routine DelayedAction(Action action, float delayInSec)
        {
            return owner.Run(Later());

            IEnumerator<Wait> Later()
            {
                yield return Wait.Seconds(delayInSec);
                action();
            }
        }

        /// <summary>Runs the action at the end of the n-th frame; with 0 at once.</summary>
        public Routine DelayedAction(Action action, int delayInFrames)
        {
            return owner.Run(Later());

            IEnumerator<Wait> Later()
            {
                for (var left = delayInFrames; left > 0; left--)
                    yield return Wait.EndOfFrame;
                action();
            }
        }
    }

    extension(SceneObject thing)
    {
        /// <summary>Jumps up to the peak and down to the end.</summary>
        public IEnumerator<Wait> JumpToPosition(Vector2 startPos, Vector2 peakPos, Vector2 endPos, float jumpTime, float fallTime)
        {
            thing.Position = startPos;
            yield return Leg(startPos, peakPos, jumpTime, Ease.CubicOut);
            yield return Leg(peakPos, endPos, fallTime, Ease.CircularIn);

            // Only the height is eased: sideways it flies evenly.
            Tween Leg(Vector2 from, Vector2 to, float seconds, Ease ease) => Scene.Current.Tweens.Start(thing, seconds, share =>
                thing.Position = share >= 1 ? to : new(from.X + ((to.X - from.X) * share), from.Y + ((to.Y - from.Y) * ease.At(share))));
        }

        public void DestroyAllChildren()
        {
            while (thing.Children is [.., var last])
            {
                last.SetParent(null);
                last.Destroy();
            }
        }
    }
}
