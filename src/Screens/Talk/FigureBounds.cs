using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Where the pictures of somebody are in the scene.</summary>
public static class FigureBounds
{
    // Pictures leave some room at the sides of a figure.
    private const float EmptySideShare = 0.16f;

    /// <summary>Around all visible pictures of a thing; empty at its place when it has none.</summary>
    public static Rect OfPictures(SceneObject thing)
    {
        Rect? all = null;
        foreach (var sprite in thing.AllBelow<Sprite>(hiddenToo: false))
        {
            var bounds = sprite.Bounds;
            var (a, b) = (sprite.Object.ToScene(new(bounds.Left, bounds.Bottom)), sprite.Object.ToScene(new(bounds.Right, bounds.Top)));
            var (low, high) = (Vector2.Min(a, b), Vector2.Max(a, b));
            if (all is { } known)
                (low, high) = (Vector2.Min(low, new(known.Left, known.Bottom)), Vector2.Max(high, new(known.Right, known.Top)));
            all = new(low.X, low.Y, high.X - low.X, high.Y - low.Y);
        }

        return all ?? Rect.Around(thing.ScenePosition, default);
    }

    /// <summary>The part that must stay in sight.</summary>
    public static Rect OfBody(SceneObject thing)
    {
        var bounds = OfPictures(thing);
        return bounds with { Left = bounds.Left + (bounds.Width * EmptySideShare), Width = bounds.Width * (1 - (2 * EmptySideShare)) };
    }
}
