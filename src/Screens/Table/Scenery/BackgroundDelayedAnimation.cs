using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Hides the animation beside it, shows it once after a while, and perhaps plays it back later.</summary>
public sealed class BackgroundDelayedAnimation : Component
{
    /// <summary>Shortest and longest wait.</summary>
    public Vector2 DelayRange { get; set; }

    public bool ReverseWhenDone { get; set; }

    private float Delay => Dice.Looks.Range(DelayRange.X, DelayRange.Y);

    public override void Activated() => Run(AnimateWithDelay());

    private IEnumerator<Wait> AnimateWithDelay()
    {
        var (sprite, animation) = (Get<Sprite>(), Get<SpriteAnimation>());
        (animation.Loop, animation.Reverse, sprite.Alpha) = (false, false, 0);
        animation.Pause();
        yield return Wait.Seconds(Delay);
        sprite.Alpha = 1;
        animation.Restart();
        yield return Wait.Until(() => !animation.IsPlaying);
        if (!ReverseWhenDone)
            yield break;
        yield return Wait.Seconds(Delay / 2);
        animation.Reverse = true;
        animation.Restart();
    }
}
