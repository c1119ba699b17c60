namespace FiveChairs.Screens;

/// <summary>Lets whatever stands on its object sail by, from right to left.</summary>
public sealed class BigCityBoatScript : Crossing
{
    private const float StartX = 500;

    protected override (System.Numerics.Vector2 Start, float Delay, float Seconds) Next() =>
        (Position with { X = StartX }, Dice.Looks.Range(0, 5), Dice.Looks.Range(15, 30));
}
