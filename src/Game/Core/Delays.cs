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
        public Routine AfterFrames(Action action, int frames)
        {
            return owner.Run(Later());

            IEnumerator<Wait> Later()
            {
                for (var left = frames; left > 0; left--)
                    yield return Wait.EndOfFrame;
                action();
            }
        }
    }
}
