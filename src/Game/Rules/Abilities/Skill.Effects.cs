/*
 * Shows a skill's effect and holds the newest one in LatestEffect, which the timed effects of
 * PlayEffectAt and the looping permanent one share. PlayEffectAt is a coroutine that returns
 * control only at its pause, and _effectPlayed carries over from one call to the next.
 */
namespace FiveChairs.Game;

public sealed partial class Skill
{
    private bool _effectPlayed;

    /// <summary>What happens to any skill.</summary>
    public static SkillEvents Events => Scene.Current.Find<SkillEvents>() ?? Scene.Current.Provide(new SkillEvents());

    public IEnumerator<Wait> PlayEffectAt(Character target, bool showOnlyAfterSaveThrow)
    {
        // A caller names its phase, and only a skill set for that phase goes on: DealDamage passes
        // true after a failed saving throw, so ShowAfterSuccessfulRoll must be true there.
        if (!HasEffect
            || ShowAfterSuccessfulRoll != showOnlyAfterSaveThrow
            || (PerformAttack && !ShowWhenAttacking)
            || (Resurrect && !target.IsDead)
            || (PlayEffectOnlyOnce && _effectPlayed))
            yield break;

        LatestEffect = (ForceEffectOnCaster ? User : target).CreateEffect(EffectName, caster: Caster);
        if (IsShownForAllAtOnce)
            LatestEffect?.Centre();
        LatestEffect?.Skill = this;
        // Must be read before the flag is set below, or the first effect would skip its wind-up
        // too.
        if (_effectPlayed && !StrikesTogether)
            LatestEffect?.SkipWindUp();
        _effectPlayed = true;
        // The longer wait counts, not the sum: 0.2 and 0.5 seconds give 0.5.
        yield return Pause(Math.Max(TimeBeforeDamage, SecondsToContact));
        Events.RaiseEffectCreated(this);
    }

    private bool IsShownForAllAtOnce => TargetsAll && !ShowEffectOnEveryTarget;

    private float SecondsToContact => DelayManager.Instance.SecondsTo(LatestEffect);

    /// <summary>Shows one effect for all targets together.</summary>
    public ShownEffect? CreateEffect(string name, string audioEffect)
    {
        if (IEffects.Current is { } effects)
            return effects.ShowForAll(name, User, new(Sound: audioEffect, OnlyOnce: true));
        MediaLibrary.PlayAudio(audioEffect);
        return null;
    }

    public void CreatePermanentVisualEffect()
    {
        // A living effect is kept, so repeated calls don't stack loops.
        if (!LatestEffect.IsAlive())
            LatestEffect = Caster?.CreateEffect(EffectName, loop: true);
    }

    public void RemovePermanentVisualEffect()
    {
        LatestEffect?.Destroy();
        LatestEffect = null;
    }

    /// <summary>Its owner is gone, or has it no longer.</summary>
    public void Discard()
    {
        if (PermanentEffect)
            RemovePermanentVisualEffect();
    }
}
