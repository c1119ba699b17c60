namespace FiveChairs.Game;

/// <summary>What an effect does besides being seen.</summary>
public enum EffectScript
{
    PlayAtCaster = 0,
    NaPalm = 1,
    SpeechBubble = 2,
    AlphaFadeInOut = 3,
    StopAnimationAndFade = 4,
}

public static class EffectScripts
{
    public static Component Make(this EffectScript script) => script switch
    {
        EffectScript.PlayAtCaster => new PlayAtCaster_CustomAnimationEffect(),
        EffectScript.NaPalm => new NaPalm_CustomAnimationEffect(),
        EffectScript.SpeechBubble => new SpeechBubble_CustomAnimationEffect(),
        EffectScript.AlphaFadeInOut => new AlphaFadeInOut_CustomAnimationEffect(),
        _ => new StopAnimationSetSpriteAndFade_CustomAnimationEffect(),
    };
}
