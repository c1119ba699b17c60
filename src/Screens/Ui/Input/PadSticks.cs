using System.Numerics;

namespace FiveChairs.Screens;

// Here: the sticks of gamepads.
public static class PadSticks
{
    // Half of the cone that counts as one direction of a stick.
    private const float DirectionDegrees = 40;

    extension(Helper)
    {
        /// <summary>Whether both point the same way, roughly. No movement matches every direction.</summary>
        public static bool AxisCompareTo(Vector2 direction, Vector2 axis)
        {
            var lengths = direction.Length() * axis.Length();
            if (lengths < 1e-15f)
                return true;
            var angle = MathF.Acos(Math.Clamp(Vector2.Dot(direction, axis) / lengths, -1, 1));
            return angle * 180 / MathF.PI < DirectionDegrees;
        }

        /// <summary>Scrolls a list by the stick of a pad.</summary>
        public static void ControllerScroll(ScrollView view, float x, float y)
        {
            const float speed = 8;
            var way = speed * new Vector2(view.MovesX ? x : 0, view.MovesY ? y : 0);
            if (view.CanMove && way.LengthSquared() > 1e-10f)
                view.ScrollBy(way);
        }
    }
}
