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

    /// <summary>Numbers all widgets on and below an object from a depth up, in their present order.</summary>
    public static void NormalizeDepths(SceneObject thing, int startingDepth)
    {
        foreach (var widget in thing.AllBelow<Widget>().OrderBy(widget => widget.Depth).ToList())
            widget.Depth = startingDepth++;
    }

    /// <summary>Raises all widgets on and below an object.</summary>
    public static void RaiseDepths(SceneObject thing, int by)
    {
        foreach (var widget in thing.AllBelow<Widget>())
            widget.Depth += by;
    }

    public static void CenterScrollViewOnChildObject(ScrollView scrollView, SceneObject child) =>
        CenterScrollViewOnLocalPos(scrollView, child.Position);

    /// <summary>The position is one of the content.</summary>
    public static void CenterScrollViewOnLocalPos(ScrollView scrollView, Vector2 localPosition)
    {
        if (scrollView.CanMove)
            scrollView.CentreOn(localPosition);
    }

    public static void CenterScrollViewOnLocalPosAnimated(ScrollView scrollView, Vector2 localPosition, float strength) =>
        scrollView.SpringTo(localPosition, strength);
}
