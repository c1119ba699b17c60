/*
 * Flies a star with a tail along a fixed line by tweens started in Wake, and removes itself at the
 * end.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Crosses the sky once.</summary>
public sealed class ShootingStar : Component
{
    /// <summary>When one hears it.</summary>
    public const float SoundSeconds = 0.25f;

    private const float FlySeconds = 1.6f;
    private const float TailLength = 62;

    private static readonly Vector2 From = new(-290, 160);
    private static readonly Vector2 To = new(120, 30);

    private readonly Sprite _tail = new(Sprite.Plain, new Vector2(TailLength, 1.8f))
    {
        Name = "Tail", Pivot = new(1, 0.5f), Colour = Skin.Gold.WithAlpha(0.5f),
    };

    public override void Wake()
    {
        // The slope falls by 130 over 410, about -17.6 degrees; the pivot at the right end makes
        // the tail trail behind the star.
        Add(_tail).Object.Rotation = MathF.Atan2(To.Y - From.Y, To.X - From.X) * 180 / MathF.PI;
        Add(new Sprite("fx-star", new Vector2(14)) { Name = "Star", Depth = 1 });
        Position = From;
        Object.MoveTo(To, FlySeconds, Ease.SineOut);
        // Starts after two thirds of the flight, so fade and flight end together.
        Object.FadeTo(0, FlySeconds / 3, realTime: false, delay: FlySeconds * 2 / 3).Landed = Destroy;
    }
}
