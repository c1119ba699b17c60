using System.Numerics;

namespace FiveChairs.Game;

public sealed partial class Skill
{
    private bool _effectPlayed;

    /// <summary>What happens to any skill.</summary>
    public static SkillEvents Events => Scene.Current.Find<SkillEvents>() ?? Scene.Current.Provide(new SkillEvents());

    public IEnumerator<Wait> PlayEffectAt(Character target, bool showOnlyAfterSaveThrow)
    {
        if (!HasEffect
            || ShowAfterSuccessfulRoll != showOnlyAfterSaveThrow
            || (PerformAttack && !ShowWhenAttacking)
            || (Resurrect && !target.IsDead)
            || (PlayEffectOnlyOnce && _effectPlayed))
            yield break;

        LatestEffect = (ForceEffectOnCaster ? User : target).CreateEffect(EffectName, caster: Caster);
        if (LatestEffect is { } shown && TargetsAll && !ShowEffectOnEveryTarget)
            shown.Position = shown.Position with { X = shown.Offset.X };
        LatestEffect?.Skill = this;
        if (_effectPlayed && !StrikesTogether)
            LatestEffect?.SkipWindUp();
        _effectPlayed = true;
        yield return Pause(Math.Max(TimeBeforeDamage, SecondsToContact));
        Events.RaiseEffectCreated(this);
    }

    private float SecondsToContact => SecondsTo(LatestEffect);

    private static float SecondsTo(Effect? effect) => effect is { Contact: > 0 and var seconds } && DelayManager.Instance is { AwaitsEffects: true, Haste: var haste } ? seconds / haste : 0;

    /// <summary>Shows one effect for all targets together.</summary>
    public Effect? CreateEffect(string name, bool loop, string audioEffect, bool ignoreIfExists, bool dontSetDelay)
    {
        if (MediaLibrary.GetEffectByName(name) is not { } template)
        {
            MediaLibrary.PlayAudio(audioEffect);
            return null;
        }

        var layer = Effect.Layer;
        var effectName = name + "-fx-";
        if (ignoreIfExists && layer.Child(effectName) is not null)
            return null;

        var shown = template.Copy();
        shown.Name = effectName;
        shown.Position = shown.Offset;
        User.Add(shown);
        shown.Object.SetParent(layer, keepPlace: true);
        MediaLibrary.PlayAudioWithDelay(audioEffect, Math.Max(shown.AudioDelay, SecondsTo(shown))); // heard with the blow
        if (shown.HasPath)
            shown.Fly(Vector2.One);
        if (loop)
            shown.Lifetime = null;
        return shown;
    }

    public void CreatePermanentVisualEffect()
    {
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
