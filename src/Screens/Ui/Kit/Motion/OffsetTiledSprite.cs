using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Lets a sprite drift by its own width and start over, with a copy beside it, so that the band never ends. A negative speed goes left.</summary>
public sealed class OffsetTiledSprite(float widthsPerSecond = 0.01f) : Component
{
    private Vector2 _home;
    private Sprite? _other;
    private float _share;

    public override void Start()
    {
        var sprite = Get<Sprite>();
        _home = Position;
        _other = Object.Parent?.Add(new Sprite(sprite.Picture, sprite.Size)
        {
            Fill = sprite.Fill, Colour = sprite.Colour, Depth = sprite.Depth, Pivot = sprite.Pivot, Scale = Scale,
        });
    }

    public override void EachFrame()
    {
        if (_other is null)
            return;
        _share = (_share + (Math.Abs(widthsPerSecond) * Clock.Current.GameDelta)) % 1;
        var width = new Vector2(Get<Sprite>().Size.X * Scale.X * Math.Sign(widthsPerSecond), 0);
        Position = _home + (width * _share);
        _other.Position = Position - width;
    }
}
