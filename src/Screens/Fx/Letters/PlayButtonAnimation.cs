/*
 * Plays the button's animation forwards and backwards, rests a second and starts over, for as long
 * as the routine runs. The label, if there is one, takes its height from the current frame.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Plays a button's pictures forwards and backwards, while its label bobs along.</summary>
public sealed class PlayButtonAnimation : Component
{
    private const float RestSeconds = 1;

    public override void Activated() => Run(ButtonAnimation());

    private IEnumerator<Wait> ButtonAnimation()
    {
        var animation = Get<SpriteAnimation>();
        var label = Object.FindBelow<Label>();
        // A looping animation would keep IsPlaying true, and the wait below would not end.
        animation.Loop = false;
        while (true)
        {
            foreach (var backwards in (bool[])[false, true])
            {
                animation.Reverse = backwards;
                animation.Restart();
                while (animation.IsPlaying)
                {
                    // Frame 3 puts the label at height 3; the backward run brings it down again.
                    label?.Position = new Vector2(0, animation.FrameIndex);
                    yield return Wait.NextFrame;
                }
            }

            label?.Position = Vector2.Zero;
            yield return Wait.Seconds(RestSeconds);
        }
    }
}
