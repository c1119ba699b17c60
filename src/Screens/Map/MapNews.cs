using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>What happened on the way, on a plate that can be read over any land; it stays for a moment.</summary>
public sealed class MapNews : Component
{
    private const float LifeSeconds = 2;
    private const float FadeSeconds = 0.3f;
    private const int NewsDepth = 20;

    // How far from the middle of the way it looks for a free place.
    private const float Reach = 100;
    private const float Step = 10;
    private const float CostOfCover = 10;

    private readonly Sprite _plate;
    private readonly Line _label;
    private float _age;

    public MapNews(string text, Colour colour)
    {
        Name = "News";
        _label = new() { Text = text, FontSize = Skin.HeadingText, Colour = colour, Outline = Skin.Outline, Depth = NewsDepth + 1 };
        _plate = Add(Skin.Frame(Skin.DarkPanel, _label.PrintedSize.X + 22, _label.PrintedSize.Y + 10));
        _plate.Depth = NewsDepth;
        Add(_label);
    }

    public Vector2 Size => _plate.Size;

    /// <summary>Near a point, inside the view, where it hides as little as can be.</summary>
    public void PlaceNear(Vector2 point, Rect view, IReadOnlyCollection<Rect> taken)
    {
        var (best, least) = (point, float.MaxValue);
        for (var x = -Reach; x <= Reach; x += Step)
        {
            for (var y = -Reach; y <= Reach; y += Step)
            {
                var place = point + new Vector2(x, y);
                var room = Rect.Around(place, Size);
                var outside = Area(room) - Area(room.Overlap(view));
                var cost = new Vector2(x, y).Length() + (CostOfCover * (outside + taken.Sum(thing => Area(room.Overlap(thing)))));
                if (cost < least)
                    (best, least) = (place, cost);
            }
        }

        Position = best;
    }

    public override void EachFrame()
    {
        _age += Clock.Current.GameDelta;
        _plate.Alpha = _label.Alpha = Math.Min(1, (LifeSeconds - _age) / FadeSeconds);
        if (_age >= LifeSeconds)
            Destroy();
    }

    private static float Area(Rect rect) => rect.Width * rect.Height;
}
