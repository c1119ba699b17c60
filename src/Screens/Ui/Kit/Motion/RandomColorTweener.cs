namespace FiveChairs.Screens;

/// <summary>Gives its sprite one colour after the other, whichever.</summary>
public sealed class RandomColorTweener : Component
{
    public override void EachFrame() => Get<Sprite>().Colour = new(Dice.Looks.Share(), Dice.Looks.Share(), Dice.Looks.Share());
}
