/*
 * Waits, pauses the animation below it, optionally swaps and darkens the picture, waits again and
 * fades it out. The three times add up, and the object itself is not removed here.
 */
namespace FiveChairs.Game;

/// <summary>Freezes an effect on one picture, which then fades.</summary>
public sealed class StopAnimationSetSpriteAndFade_CustomAnimationEffect : Component
{
    private static readonly Colour Dark = new(0.5f, 0.5f, 0.5f);

    /// <summary>Seconds.</summary>
    public float stopAnimationTime { get; set; }

    /// <summary>The picture to freeze on; empty keeps the current one.</summary>
    public string spriteToSet { get; set; } = "";

    public float delayBeforeFade { get; set; }

    public float fadeTime { get; set; }

    public bool fadeSpriteToBlack { get; set; }

    public override void Start() => Run(CustomEffect());

    private IEnumerator<Wait> CustomEffect()
    {
        yield return Wait.Seconds(stopAnimationTime);
        // Looked up only after the wait; without a sprite nothing is paused or faded.
        if (Object.FindBelow<Sprite>() is not { } sprite)
            yield break;
        // Paused before the picture is set, since a running animation could replace it.
        Object.FindBelow<SpriteAnimation>()?.Pause();
        if (spriteToSet.Length > 0)
            sprite.Picture = spriteToSet;
        if (fadeSpriteToBlack)
            sprite.Colour = Dark;
        yield return Wait.Seconds(delayBeforeFade);
        // Goes from the half-dark tint to transparent black, so it darkens while it vanishes.
        if (fadeSpriteToBlack)
            sprite.ColourTo(Colour.Black.WithAlpha(0), fadeTime);
        else
            sprite.AlphaTo(0, fadeTime);
    }
}
