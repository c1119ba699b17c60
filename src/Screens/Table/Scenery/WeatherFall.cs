/*
 * Moves a fixed number of paper scraps through the view and uses them again instead of making new
 * ones. Wake scatters them; then each frame moves every scrap along, lets Return bring it back in
 * at the other end, and lets Show place its sprite.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The paper scraps of a weather. They keep to what can be seen over and beside the table.</summary>
public sealed class WeatherFall(Weather weather, Colour light) : Component
{
    /// <summary>
    /// Both lie a little outside the canvas, which ends at 171 and 304.
    /// </summary>
    private const float Top = 180;
    private const float Side = 330;

    // The table hides the middle of the picture, the floor its lower half.
    private const float TableEdge = 80;
    private const float FloorEdge = -12;
    /// <summary>
    /// Floor slopes between these two: 80 up to 150 from the middle, 34 at 179, and -12 from 208
    /// on.
    /// </summary>
    private const float TableHalf = 150;
    private const float TableFoot = 208;

    private readonly Flake[] _flakes = new Flake[weather.Count];

    /// <summary>
    /// Each scrap gets its own slice of the width: with ten, the first starts between -330 and
    /// -264.
    /// </summary>
    public override void Wake()
    {
        for (var i = 0; i < _flakes.Length; i++)
        {
            var sprite = Add(new Sprite(Dice.Looks.Pick(weather.Pictures))
            {
                Depth = Scenery.ThingDepth, Colour = light,
                Scale = new(Dice.Looks.Range(weather.Size.X, weather.Size.Y)),
            });
            // Flake is a struct, so without ref the changes would land in a copy.
            ref var flake = ref _flakes[i];
            flake = new() { Sprite = sprite, Phase = Dice.Looks.Range(0, MathF.Tau), Haste = Dice.Looks.Range(0.8f, 1.25f) };
            // Spread evenly, so that each picture of it looks like weather.
            flake.At = new(Side * ((2 * (i + Dice.Looks.Share()) / _flakes.Length) - 1), 0);
            // Needs X first, because the floor depends on it.
            flake.At.Y = Dice.Looks.Range(Floor(flake.At.X), Top);
            Show(in flake);
        }
    }

    public override void EachFrame()
    {
        var way = weather.Speed * Clock.Current.GameDelta;
        for (var i = 0; i < _flakes.Length; i++)
        {
            ref var flake = ref _flakes[i];
            flake.At += way * flake.Haste;
            Return(ref flake);
            Show(in flake);
        }
    }

    /// <summary>Where the view of the place ends.</summary>
    private static float Floor(float x) =>
        float.Lerp(TableEdge, FloorEdge, Math.Clamp((MathF.Abs(x) - TableHalf) / (TableFoot - TableHalf), 0, 1));

    private void Return(ref Flake flake)
    {
        // Only a scrap on its way out changes sides; without sideways speed none does. This comes
        // before the height is checked, as a new X can mean another floor.
        if (MathF.Abs(flake.At.X) > Side && flake.At.X * weather.Speed.X > 0)
            flake.At.X = -Side * Math.Sign(flake.At.X);
        if (weather.Speed.Y < 0 && flake.At.Y < Floor(flake.At.X))
            flake.At.Y = Top;
        else if (weather.Speed.Y > 0 && flake.At.Y > Top)
            flake.At.Y = Floor(flake.At.X);
    }

    /// <summary>
    /// Stray is added to the sprite only, never to At, so the swaying doesn't pile up or upset
    /// Return.
    /// </summary>
    private void Show(in Flake flake)
    {
        var time = (float)Clock.Current.Game + flake.Phase;
        flake.Sprite.Position = flake.At + new Vector2(weather.Stray * MathF.Sin(time), 0);
        flake.Sprite.Object.Rotation = weather.Spin * time % 360;
    }

    private struct Flake
    {
        public Sprite Sprite;
        public Vector2 At;
        public float Phase;
        public float Haste;
    }
}
