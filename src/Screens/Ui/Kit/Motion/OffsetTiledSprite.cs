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
        _other = Add(new Sprite(sprite.Picture, sprite.Size)
        {
            Fill = sprite.Fill, FlipX = sprite.FlipX, Depth = sprite.Depth, Pivot = sprite.Pivot,
            Position = new(-sprite.Size.X * Math.Sign(widthsPerSecond), 0),
        });
    }

    public override void EachFrame()
    {
        var sprite = Get<Sprite>();
        _share = (_share + (Math.Abs(widthsPerSecond) * Clock.Current.GameDelta)) % 1;
        Position = _home + new Vector2(sprite.Size.X * Scale.X * Math.Sign(widthsPerSecond) * _share, 0);
        _other?.Colour = sprite.Colour; // both lie in the same light
    }
}
