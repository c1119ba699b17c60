namespace FiveChairs.Screens;

/// <summary>Plays the frame animation on its object after a while, and again now and then.</summary>
public sealed class AdditionalDelaySpriteAnimation(float startDelay = 5, bool loop = true, float loopDelay = 10) : Component
{
    public bool Loop { get; set; } = loop;

    public override void Activated() => Run(Animate());

    private IEnumerator<Wait> Animate()
    {
        yield return Wait.Seconds(startDelay);
        var animation = Get<SpriteAnimation>();
        animation.Restart();
        while (Loop)
        {
            animation.Restart();
            yield return Wait.Seconds(loopDelay);
        }
    }
}
