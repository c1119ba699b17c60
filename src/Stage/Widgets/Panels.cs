namespace FiveChairs.Stage;

/// <summary>The visible panels of a scene, the lowest first.</summary>
public sealed class Panels
{
    private readonly List<Panel> _panels = [];
    private bool _sorted = true;
    private readonly HashSet<string> _missed = [];
    private int _entries;
    private Texts? _texts;

    public static Panels Current => Scene.Current.Find<Panels>() ?? Scene.Current.Provide(new Panels());

    public IReadOnlyList<Panel> All
    {
        get
        {
            if (!_sorted)
            {
                _panels.Sort(static (a, b) => a.Depth != b.Depth ? a.Depth.CompareTo(b.Depth) : a.Entry.CompareTo(b.Entry));
                _sorted = true;
            }

            return _panels;
        }
    }

    /// <summary>The layer of widgets that hang below no panel.</summary>
    internal Panel RootPanel => Scene.Current.Root.Find<Panel>() ?? Scene.Current.Root.Attach(new Panel());

    /// <summary>Says once that a picture doesn't exist.</summary>
    internal void MissPicture(string name, Sprite sprite)
    {
        if (_missed.Add(name))
            Log.Warning($"There is no picture \"{name}\" for {sprite}; see content/art");
    }

    internal void Enter(Panel panel)
    {
        if (_texts is null && Scene.Current.Find<Texts>() is { } texts)
        {
            _texts = texts;
            texts.LanguageChanged += Scene.Current.RequestRedraw; // labels read their texts anew when drawn
        }

        panel.Entry = _entries++;
        _panels.Add(panel);
        Resort();
    }

    internal void Leave(Panel panel)
    {
        _panels.Remove(panel);
        Scene.Current.RequestRedraw();
    }

    internal void Resort()
    {
        _sorted = false;
        Scene.Current.RequestRedraw();
    }
}
