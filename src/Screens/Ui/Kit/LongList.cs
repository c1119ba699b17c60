using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// Places of one size in a scroll view, of which only those in sight are in play, with a line above and below for the keys to go to.
/// They are filled when they are first needed, so hundreds open as quickly as ten.
/// </summary>
/// <param name="make">Makes the place of an index, once.</param>
/// <param name="fill">Shows there what the list holds now.</param>
public sealed class LongList<T>(ScrollView view, int perLine, Vector2 step, Func<int, T> make, Action<T, int> fill)
    where T : Component
{
    private const float Margin = 3;

    private readonly List<(T Place, bool IsFilled)> _places = [];
    private readonly Sprite _extent = view.Content.Add(new Sprite(Sprite.Empty));
    private (float Now, float Soon) _shownFrom = (float.NaN, float.NaN);
    private int _count;

    // Keys may be quicker than the view: where it is going the next rows stand ready.
    private (float Now, float Soon) ViewFrom => (view.Content.Position.Y, view.Goal.Y);

    public int LinesInSight => (int)(view.ViewSize.Y / step.Y);

    public T? At(int index) => index >= 0 && index < _count ? _places[index].Place : null;

    /// <summary>Starts anew with this many places, scrolled as far as before.</summary>
    public void Build(int count)
    {
        var share = view.Share;
        _count = count;
        while (_places.Count < count)
            _places.Add((Make(_places.Count), false));
        for (var i = 0; i < _places.Count; i++)
            _places[i] = (_places[i].Place, false);
        var height = ((count + perLine - 1) / perLine * step.Y) + (2 * Margin);
        _extent.Size = new(view.ViewSize.X, height);
        _extent.Position = new(0, -height / 2);
        view.Share = share;
        Show();
    }

    /// <summary>In each frame: the view may have moved.</summary>
    public void Follow()
    {
        if (ViewFrom != _shownFrom)
            Show();
    }

    private T Make(int index)
    {
        var place = make(index);
        place.Active = false;
        // Left of the bar, and with room for the corners of the focus.
        place.Position = new((((index % perLine) - ((perLine - 1) / 2f)) * step.X) - 5, (-((index / perLine) + 0.5f) * step.Y) - Margin);
        view.Content.Add(place.Object);
        return place;
    }

    private void Show()
    {
        _shownFrom = ViewFrom;
        for (var i = 0; i < _places.Count; i++)
        {
            var (place, isFilled) = _places[i];
            var isNeeded = i < _count && (IsNear(i, _shownFrom.Now) || IsNear(i, _shownFrom.Soon));
            if (isNeeded && !isFilled)
            {
                fill(place, i);
                _places[i] = (place, true);
            }

            place.Active = isNeeded;
        }
    }

    // In sight from there, or the next line.
    private bool IsNear(int index, float from)
    {
        var above = Math.Max(0, from - (view.ViewSize.Y / 2) - Margin);
        var line = index / perLine;
        return line >= (int)(above / step.Y) - 1 && line < (int)((above + view.ViewSize.Y) / step.Y) + 2;
    }
}
