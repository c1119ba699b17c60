namespace FiveChairs.Screens;

/// <summary>Darkens widgets while they are pressed; labels twice as much as pictures.</summary>
public static class SpriteHighlighter
{
    private const float hlAmount = 0.1f;
    private const float FadeSeconds = 0.5f;

    public static void Highlight(IEnumerable<SceneObject> objects, bool highlight)
    {
        foreach (var widget in Widgets(objects))
            widget.Colour = GetHighlightColor(highlight, widget);
    }

    /// <summary>Lets the colours come back slowly; the end handler runs once for each widget.</summary>
    public static void TweenOut(IEnumerable<SceneObject> objects, Action ended)
    {
        foreach (var widget in Widgets(objects))
            widget.ColourTo(GetHighlightColor(false, widget), FadeSeconds).Landed = ended;
    }

    /// <summary>Lets fading colours arrive at once.</summary>
    public static void ClearTweens(IEnumerable<SceneObject> objects)
    {
        foreach (var widget in Widgets(objects))
            Scene.Current.Tweens.FinishAll(widget);
    }

    public static Colour GetHighlightColor(bool highlight, Widget widget)
    {
        var colour = widget.Colour;
        var factor = 1 - (hlAmount / colour.A);
        if (widget is Label)
            factor += factor - 1;
        // All but transparent: darkening would leave nothing to bring back.
        if (!(factor > 0) || float.IsInfinity(factor))
            return colour;
        if (!highlight)
            factor = 1 / factor;
        return new(colour.R * factor, colour.G * factor, colour.B * factor, colour.A);
    }

    private static IEnumerable<Widget> Widgets(IEnumerable<SceneObject> objects) =>
        objects.Where(thing => thing.IsAlive()).Select(thing => thing.Find<Widget>()).OfType<Widget>();
}
