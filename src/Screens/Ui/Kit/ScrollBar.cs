/*
 * Keeps the thumb and the view's Share in step, both ways. Pressing or dragging the well only
 * writes Share, through Follow. The thumb moves when LateFrame next finds a new scene version and
 * calls Place.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Shows at the right edge of a scroll view how far it is, and moves it. Hidden while all can be seen.</summary>
public sealed class ScrollBar : Component
{
    private const float Width = 8;
    private const float ShortestThumb = 18;

    private readonly ScrollView _view;
    private readonly Sprite _well;
    private readonly Sprite _thumb;
    private int _seen = -1;

    public ScrollBar(ScrollView view)
    {
        _view = view;
        _well = Add(Skin.Frame(Skin.ScrollBack, Width, view.ViewSize.Y));
        _thumb = Add(Skin.Frame(Skin.ScrollThumb, Width, ShortestThumb));
        Position = new((view.ViewSize.X - Width) / 2, 0);
        var box = _well.Object.Attach(new HitBox());
        box.Pressed += down =>
        {
            if (down)
                Follow();
        };
        box.Dragged += _ => Follow();
    }

    private float Room => _view.ViewSize.Y - _thumb.Size.Y;

    public override void LateFrame()
    {
        if (_seen == Scene.Current.Version)
            return;
        Place();
        // Read again after Place, so that a version raised by the placing itself causes no second
        // round.
        _seen = Scene.Current.Version;
    }

    private void Place()
    {
        var (seen, all) = (_view.ViewSize.Y, _view.ContentBounds.Height);
        _well.Active = _thumb.Active = all > seen;
        if (all <= seen)
            return;
        // A view 100 high over content of 400 gets a thumb of 25, which leaves Room 75: y is 37.5
        // at share 0 and -37.5 at share 1.
        _thumb.Size = new(Width, Math.Max(ShortestThumb, seen * seen / all));
        _thumb.Position = new(0, (Room / 2) - (Room * _view.Share.Y));
    }

    private void Follow()
    {
        var y = Object.FromScene(Devices.Current.Pointer.Position).Y;
        // Place's sum turned round; the divisor stays at least 1 even when the thumb fills the
        // well.
        _view.Share = new Vector2(_view.Share.X, Math.Clamp(((Room / 2) - y) / Math.Max(1, Room), 0, 1));
    }
}
