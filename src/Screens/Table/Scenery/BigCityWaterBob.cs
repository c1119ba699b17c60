/*
 * Swings its object between the height it woke at and Height above that, from a random point of
 * the wave.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Rocks its object on the waves.</summary>
public sealed class BigCityWaterBob : Component
{
    private const float Height = 0.05f * Units.World;
    private const float Seconds = 2;

    private readonly float _offset = Dice.Looks.Range(0, 2 * Seconds);
    private Vector2 _home;

    public override void Wake() => _home = Position;

    public override void EachFrame()
    {
        var time = ((float)Clock.Current.Game + _offset) / Seconds;
        // Time 0.5 gives 0.5, 1 the top, 1.5 again 0.5.
        Position = _home + new Vector2(0, Height * Ease.SineInOut.At(1 - MathF.Abs((time % 2) - 1)));
    }
}
