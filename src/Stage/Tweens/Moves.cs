using System.Numerics;

namespace FiveChairs.Stage;

/// <summary>The usual movements of scene objects, in game time; give <c>realTime</c> for what moves while the game is paused.</summary>
public static class Moves
{
    extension(SceneObject thing)
    {
        public Tween MoveTo(Vector2 place, float seconds, Ease ease = Ease.CubicOut, bool realTime = false, float delay = 0) =>
            Scene.Current.Tweens.To(thing, place, () => thing.Position, now => thing.Position = now, Vector2.Lerp, seconds, ease, realTime, delay);

        public Tween MoveBy(Vector2 way, float seconds, Ease ease = Ease.CubicOut, bool realTime = false, float delay = 0) =>
            thing.MoveTo(thing.Position + way, seconds, ease, realTime, delay);

        public Tween ScaleTo(Vector2 scale, float seconds, Ease ease = Ease.CubicOut, bool realTime = false, float delay = 0) =>
            Scene.Current.Tweens.To(thing, scale, () => thing.Scale, now => thing.Scale = now, Vector2.Lerp, seconds, ease, realTime, delay);

        public Tween RotateTo(float degrees, float seconds, Ease ease = Ease.CubicOut, bool realTime = false, float delay = 0) =>
            Scene.Current.Tweens.To(thing, degrees, () => thing.Rotation, now => thing.Rotation = now, float.Lerp, seconds, ease, realTime, delay);

        /// <summary>Swings out by this way and back, ever less.</summary>
        public Tween PunchPosition(Vector2 way, float seconds, bool realTime = false)
        {
            Scene.Current.Tweens.FinishPunch(thing, nameof(SceneObject.Position)); // else the next one would begin, and end, beside its place
            var home = thing.Position;
            var punch = Scene.Current.Tweens.Start(thing, seconds, share => thing.Position = home + (way * Swing(share)), realTime: realTime);
            punch.Swings = nameof(SceneObject.Position);
            return punch;
        }

        /// <summary>Swells by this much and back, ever less.</summary>
        public Tween PunchScale(Vector2 amount, float seconds, bool realTime = false)
        {
            Scene.Current.Tweens.FinishPunch(thing, nameof(SceneObject.Scale));
            var home = thing.Scale;
            var punch = Scene.Current.Tweens.Start(thing, seconds, share => thing.Scale = home + (amount * Swing(share)), realTime: realTime);
            punch.Swings = nameof(SceneObject.Scale);
            return punch;
        }

        /// <summary>Trembles within this reach, ever less, and comes to rest where it was.</summary>
        public Tween Shake(Vector2 reach, float seconds, bool realTime = false)
        {
            var home = thing.Position;
            return Scene.Current.Tweens.Start(thing, seconds, Step, realTime: realTime);

            void Step(float share)
            {
                var dice = Dice.Looks;
                thing.Position = home + (reach * new Vector2(dice.Range(-1, 1), dice.Range(-1, 1)) * (1 - share));
            }
        }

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

        public void StopTweens() => Scene.Current.Tweens.StopAll(thing);
    }

    private static float Swing(float share) => share >= 1 ? 0 : MathF.Sin(share * MathF.PI * 3) * (1 - share);
}
