/*
 * Keeps a lower left corner and a size, and works out the other edges, the middle and overlaps
 * from them on each call.
 */
using System.Numerics;

namespace FiveChairs.Stage;

/// <summary>A rectangle, y up.</summary>
public readonly record struct Rect(float Left, float Bottom, float Width, float Height)
{
    public float Right => Left + Width;

    public float Top => Bottom + Height;

    public Vector2 Centre => new(Left + (Width / 2), Bottom + (Height / 2));

    public Vector2 Size => new(Width, Height);

    public static Rect Around(Vector2 centre, Vector2 size) => new(centre.X - (size.X / 2), centre.Y - (size.Y / 2), size.X, size.Y);

    /// <summary>
    /// Points on any of the four edges count as inside.
    /// </summary>
    public bool Contains(Vector2 point) => point.X >= Left && point.X <= Right && point.Y >= Bottom && point.Y <= Top;

    /// <summary>They share some room; a common edge is none.</summary>
    public bool Overlaps(Rect other) => Overlap(other) is { Width: > 0, Height: > 0 };

    public Rect Overlap(Rect other)
    {
        var left = Math.Max(Left, other.Left);
        var bottom = Math.Max(Bottom, other.Bottom);
        // Rectangles that lie apart would get a negative size, so it stops at 0: spans 0 to 10 and
        // 15 to 20 give left 15, width 0.
        return new(left, bottom, Math.Max(0, Math.Min(Right, other.Right) - left), Math.Max(0, Math.Min(Top, other.Top) - bottom));
    }
}
