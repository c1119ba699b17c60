namespace FiveChairs.Screens;

/// <summary>Keeps a figure out of sight while effects show something in its stead. Its stand stays.</summary>
public sealed class HiddenFigure : Component
{
    private static readonly Rect All = new(0, 0, 1, 1);
    private static readonly Rect Nothing = new(2, 2, 0, 0);

    private readonly List<object> _owners = [];

    /// <summary>Until the same owner calls <see cref="Show"/>.</summary>
    public static void Hide(Character figure, object owner)
    {
        var hidden = figure.Find<HiddenFigure>() ?? figure.Object.Attach(new HiddenFigure());
        hidden._owners.Add(owner);
        hidden.Apply();
    }

    public static void Show(Character figure, object owner)
    {
        if (figure.Find<HiddenFigure>() is not { } hidden || !hidden._owners.Remove(owner))
            return;
        hidden.Apply();
    }

    private void Apply()
    {
        foreach (var part in FigureParts.Of(Get<Character>()))
            part.Shown = _owners.Count > 0 ? Nothing : All;
    }
}
