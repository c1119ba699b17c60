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

    internal void RaiseUsed(Skill skill) => Raise(SkillUsed, skill);

    internal void RaiseEffectCreated(Skill skill) => Raise(EffectCreated, skill);

    internal void RaiseEnded(Skill skill) => Raise(SkillEnded, skill);

    internal void RaiseCancel()
    {
        foreach (var listener in Delegate.EnumerateInvocationList(CancelCustomAnimationEffects))
            Guard(listener);
    }

    private static void Raise(Action<Skill>? listeners, Skill skill)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            Guard(() => listener(skill));
    }

    private static void Guard(Action call)
    {
        try
        {
            call();
        }
        catch (Exception error)
        {
            Log.Error("A listener to the skills failed", error);
        }
    }
}
