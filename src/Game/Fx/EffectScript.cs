namespace FiveChairs.Game;

/// <summary>What an effect does besides being seen, and the settings of those scripts that have some.</summary>
public sealed class EffectScript
{
    public enum Script
    {
        PlayAtCaster = 0,
        NaPalm = 1,
        SpeechBubble = 2,
        AlphaFadeInOut = 3,
        StopAnimationAndFade = 4,
    }

    [Authored]
    public Script Does { get; set; }

    /// <summary>A speech bubble says one of these lines.</summary>
    [Authored]
    public ChatCategory Category { get; set; } = ChatCategory.Critical;

    /// <summary>Or one of these, where there are none.</summary>
    [Authored]
    public List<string> Lines { get; set; } = [];

    /// <summary>Seconds until the animation stops.</summary>
    [Authored]
    public float StopsAfter { get; set; }

    /// <summary>It stops on this one.</summary>
    [Authored, Refers("sprites")]
    public string Picture { get; set; } = "";

    [Authored]
    public float FadesAfter { get; set; }

    [Authored]
    public float FadeSeconds { get; set; }

    [Authored]
    public bool FadesToBlack { get; set; }

    public Component Make() => Does switch
    {
        Script.PlayAtCaster => new PlayAtCasterCustomAnimationEffect(),
        Script.NaPalm => new NapalmCustomAnimationEffect(),
        Script.SpeechBubble => new SpeechBubbleCustomAnimationEffect { Category = Category, FallbackLines = Lines },
        Script.AlphaFadeInOut => new AlphaFadeInOutCustomAnimationEffect(),
        _ => new StopAnimationSetSpriteAndFadeCustomAnimationEffect
        {
            StopAnimationTime = StopsAfter, SpriteToSet = Picture, DelayBeforeFade = FadesAfter, FadeTime = FadeSeconds, FadeSpriteToBlack = FadesToBlack,
        },
    };
}
