/*
 * Stops whatever plays below its object and fades it out. Start runs one coroutine that waits,
 * pauses and repaints the sprites, waits again and then starts the fades, which run on after the
 * coroutine has ended.
 */
namespace FiveChairs.Screens;

/// <summary>Freezes an effect: all of it becomes one picture, which then fades.</summary>
public sealed class StopAnimationSetSpriteAndFadeCustomAnimationEffect : Component
{
    private static readonly Colour Dark = new(0.5f, 0.5f, 0.5f);

    /// <summary>Seconds.</summary>
    public float StopAnimationTime { get; set; }

    /// <summary>The picture to freeze on; empty keeps the current one.</summary>
    public string SpriteToSet { get; set; } = "";

    public float DelayBeforeFade { get; set; }

    public float FadeTime { get; set; }

    public bool FadeSpriteToBlack { get; set; }

    public override void Start() => Run(CustomEffect());

    private IEnumerator<Wait> CustomEffect()
    {
        yield return Wait.Seconds(StopAnimationTime);
        // Collected once, so the fade reaches the same sprites that were frozen; one added during
        // the delay is left as it is.
        List<Sprite> sprites = [.. Object.AllBelow<Sprite>()];
        foreach (var sprite in sprites)
        {
            sprite.Find<SpriteAnimation>()?.Pause();
            if (SpriteToSet.Length > 0)
                sprite.Picture = SpriteToSet;
            if (FadeSpriteToBlack)
                sprite.Colour = Dark;
        }

        yield return Wait.Seconds(DelayBeforeFade);
        foreach (var sprite in sprites)
        {
            // The colour fade brings alpha down too, so both branches end transparent; this one
            // passes from the half grey set above to black on its way.
            if (FadeSpriteToBlack)
                sprite.ColourTo(Colour.Black.WithAlpha(0), FadeTime);
            else
                sprite.AlphaTo(0, FadeTime);
        }
    }
}
