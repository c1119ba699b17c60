namespace FiveChairs.Screens;

/// <summary>Gives its sprite one colour after the other, whichever.</summary>
public sealed class RandomColorTweener : Component
{
    private float _last;

    public override void EachFrame()
    {
        if (SceneryBeat.Since(ref _last) > 0)
            Get<Sprite>().Colour = new(Dice.Looks.Share(), Dice.Looks.Share(), Dice.Looks.Share());
    }
}
