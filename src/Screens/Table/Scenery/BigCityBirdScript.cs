/*
 * Gives Crossing a flight at the object's own height, after a random pause and at a random pace.
 */
namespace FiveChairs.Screens;

/// <summary>A bird that now and then flies by.</summary>
public sealed class BigCityBirdScript : Crossing
{
    /// <summary>
    /// Crossing runs to the mirrored X, here 500.
    /// </summary>
    private const float StartX = -500;

    public override void Wake() => Add(new Sprite("scenery-bird-1") { Depth = 1 }).Object.Attach(new SpriteAnimation("scenery-bird", 5));

    protected override (System.Numerics.Vector2 Start, float Delay, float Seconds) Next() =>
        (Position with { X = StartX }, Dice.Looks.Range(0, 5), Dice.Looks.Range(15, 25));
}
