namespace FiveChairs.Screens;

/// <summary>An effect that holds on to a figure until its saving throw has decided, or until its skill is over without one.</summary>
public abstract class ThrowEffect : ScriptedEffect
{
    private Character? _target;
    private bool? _saved;
    private bool _throwsAgain;
    private bool _isCancelled;

    protected bool HasFailed => _saved == false;

    /// <summary>From now on the throw counts.</summary>
    protected void Listen(Character target)
    {
        _target = target;
        target.SavingThrowResult += HandleSavingThrowResult;
        Skill.Events.SkillEnded += CancelWithSkill;
        Finally(() =>
        {
            target.SavingThrowResult -= HandleSavingThrowResult;
            Skill.Events.SkillEnded -= CancelWithSkill;
        });
    }

    /// <summary>Until the player has seen the result.</summary>
    protected IEnumerator<Wait> AwaitThrow()
    {
        while (_saved is null && !_isCancelled && _target is { IsDead: false })
            yield return Wait.NextFrame;
        yield return Wait.Seconds(DelayManager.Instance.SavingThrowDelay);
    }

    protected void Cancel() => _isCancelled = true;

    private void HandleSavingThrowResult(bool saved)
    {
        if (!saved && !_throwsAgain && _target is { HasReroll: true })
            _throwsAgain = true;
        else
            _saved ??= saved;
    }

    private void CancelWithSkill(Skill skill) => _isCancelled |= skill == Effect.Skill;
}
