using System.Numerics;

namespace FiveChairs.Screens;

public static class WidgetTools
{
    /// <summary>Makes a picture as large as a room for it allows, in its own shape.</summary>
    public static void FitInto(this Sprite sprite, Vector2 room)
    {
        var natural = Vector2.Max(sprite.NaturalSize, Vector2.One);
        sprite.Size = natural * Math.Min(room.X / natural.X, room.Y / natural.Y);
    }

    /// <summary>Raises all widgets on and below an object.</summary>
    public static void RaiseDepths(SceneObject thing, int by)
    {
        foreach (var widget in thing.AllBelow<Widget>())
            widget.Depth += by;
    }
}
