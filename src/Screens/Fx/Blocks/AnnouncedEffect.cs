namespace FiveChairs.Screens;

/// <summary>An effect that the battle goes on without, and calls when it knows whom it is about. It plays once; without anybody it goes.</summary>
public abstract class AnnouncedEffect : ScriptedEffect
{
    private bool _isCalled;

    protected sealed override IEnumerator<Wait> Play(Character? target, Character? caster)
    {
        if (BattleManager.Instance is not { } battle)
        {
            End();
            yield break;
        }

        Listen(battle, Call);
    }

    /// <summary>Whoever listens also stops in the end.</summary>
    protected abstract void Listen(BattleManager battle, Action<Character?> call);

    protected abstract IEnumerator<Wait> PlayFor(MonsterCharacter called);

    private void Call(Character? called)
    {
        if (_isCalled)
            return;
        if (called is not MonsterCharacter monster)
        {
            End();
            return;
        }

        _isCalled = true;
        Run(PlayFor(monster));
    }
}
