namespace FiveChairs.Game;

/// <summary>What happens to any skill; scripted effects and daily challenges listen.</summary>
public sealed class SkillEvents
{
    public event Action<Skill>? SkillUsed;

    /// <summary>Its effect was shown on a target, and does now what it does.</summary>
    public event Action<Skill>? EffectCreated;

    public event Action<Skill>? SkillEnded;

    /// <summary>A pull can't happen: the effect that shows it gives up.</summary>
    public event Action? CancelCustomAnimationEffects;

    internal void RaiseUsed(Skill skill) => SkillUsed.Tell(listener => listener(skill));

    internal void RaiseEffectCreated(Skill skill) => EffectCreated.Tell(listener => listener(skill));

    internal void RaiseEnded(Skill skill) => SkillEnded.Tell(listener => listener(skill));

    internal void RaiseCancel() => CancelCustomAnimationEffects.Tell(static listener => listener());
}
