/*
 * Shows the first frame, or nothing, for some seconds, plays the animation through once and begins
 * again, for as long as the routine runs.
 */
namespace FiveChairs.Screens;

/// <summary>Plays the animation beside it every few seconds.</summary>
public sealed class BackgroundLoopingAnimationWithPause : Component
{
    public bool HideWhenInactive { get; set; }

    public override void Activated() => Run(UpdateLoop());

    private IEnumerator<Wait> UpdateLoop()
    {
        var (sprite, animation) = (Get<Sprite>(), Get<SpriteAnimation>());
        // A looping animation wouldn't stop playing, and the wait below wouldn't end.
        animation.Loop = false;
        while (true)
        {
            animation.Pause();
            animation.FrameIndex = 0;
            sprite.Alpha = HideWhenInactive ? 0 : 1;
            yield return Wait.Seconds(Dice.Looks.Next(3, 7));
            sprite.Alpha = 1;
            animation.Restart();
            yield return Wait.Until(() => !animation.IsPlaying);
        }
    }
}
