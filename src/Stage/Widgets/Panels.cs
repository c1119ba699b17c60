namespace FiveChairs.Stage;

/// <summary>The visible panels of a scene, the lowest first.</summary>
public sealed class Panels
{
    private readonly List<Panel> _panels = [];
    private bool _sorted = true;
    private int _entries;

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

    internal void Enter(Panel panel)
    {
        panel.Entry = _entries++;
        _panels.Add(panel);
        Resort();
    }

    internal void Leave(Panel panel)
    {
        _panels.Remove(panel);
        Scene.Current.Touch();
    }

    internal void Resort()
    {
        _sorted = false;
        Scene.Current.Touch();
    }
}
