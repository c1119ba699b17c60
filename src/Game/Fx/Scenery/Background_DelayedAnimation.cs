using System.Numerics;

namespace FiveChairs.Game;

/// <summary>Hides the animation beside it, shows it once after a while, and perhaps plays it back later.</summary>
public sealed class Background_DelayedAnimation : Component
{
    /// <summary>Shortest and longest wait.</summary>
    public Vector2 _delay { get; set; }

    public bool _reverseWhenDone { get; set; }

    private float Delay => Dice.Looks.Range(_delay.X, _delay.Y);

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
        if (!_reverseWhenDone)
            yield break;
        yield return Wait.Seconds(Delay / 2);
        animation.Reverse = true;
        animation.Restart();
    }
}
