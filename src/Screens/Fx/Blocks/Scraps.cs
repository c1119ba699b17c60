/*
 * Throws a ring of paper scraps outward and lets them fall under a simple gravity until their
 * shared life runs out. Wake gives each scrap its direction, speed and spin; EachFrame then moves
 * them all by the Spot's time, or the game's without one, and finally destroys the component.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Confetti out of a hole punch: flies up, tumbles, lies on the table for a moment and is gone.</summary>
public sealed class Scraps(string colour, int count, float speed, float ground) : Component
{
    public const float LifeSeconds = 0.75f;

    private const int Shapes = 5;
    private const float Gravity = 420;
    private const float HeadStartSeconds = 0.22f; // seen around the figure while everything is held
    private const float ShrinkSeconds = 0.15f;

    private readonly Scrap[] _scraps = new Scrap[count];
    private float _age;

    public Spot? Spot { get; init; }

    public int Depth { get; init; }

    /// <summary>Which way most of them go; all around when not said.</summary>
    public Vector2 Wind { get; init; }

    public override void Wake()
    {
        for (var i = 0; i < _scraps.Length; i++)
        {
            var sprite = Add(new Sprite($"fx-scrap-{colour}-{(i % Shapes) + 1}") { Depth = Depth });
            // Each scrap has an equal slice of the circle and strays up to 0.3 of a slice, so the
            // ring looks uneven but has no large gaps.
            var (sin, cos) = MathF.SinCos(((i + Dice.Looks.Range(-0.3f, 0.3f)) / _scraps.Length * MathF.Tau) + 0.4f);
            var way = (new Vector2(cos, sin) * speed * Dice.Looks.Range(0.55f, 1f)) + Wind + new Vector2(0, speed * 0.5f);
            // Starts already spread out, since a held Spot gives no time to move.
            sprite.Position = way * HeadStartSeconds;
            _scraps[i] = new(sprite.Object, way, Dice.Looks.Range(-500, 500));
        }
    }

    public override void EachFrame()
    {
        var seconds = Spot?.Delta ?? Clock.Current.GameDelta;
        _age += seconds;
        if (_age >= LifeSeconds)
        {
            Active = false;
            Destroy();
            return;
        }

        // Full size until 0.6 seconds, then down to nothing; at an age of 0.69 it is 0.4.
        var size = new Vector2(Math.Min(1, (LifeSeconds - _age) / ShrinkSeconds));
        for (var i = 0; i < _scraps.Length; i++)
        {
            // By reference, so that the changed Way stays in the array.
            ref var scrap = ref _scraps[i];
            scrap.Thing.Scale = size;
            // Ground is measured from this component's own position. A scrap that starts below it
            // but still rises flies on.
            if (scrap.Thing.Position.Y <= ground && scrap.Way.Y < 0)
                continue; // it lies there
            scrap.Way.Y -= Gravity * seconds;
            scrap.Thing.Position += scrap.Way * seconds;
            scrap.Thing.Rotation += scrap.Spin * seconds;
        }
    }

    private struct Scrap(SceneObject thing, Vector2 way, float spin)
    {
        public readonly SceneObject Thing = thing;
        public readonly float Spin = spin;
        public Vector2 Way = way;
    }
}
