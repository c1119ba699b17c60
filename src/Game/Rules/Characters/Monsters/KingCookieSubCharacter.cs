/*
 * Makes one piece of a boss fall into place, idle in step with the others and die. Calls to the
 * idle methods go up to MainBoss, which passes them to the Sub versions of all its current pieces.
 * A death raises the battle's ResolvingSummons until FinishDieRoutine lowers it again, and the
 * last one brings the next phase in between.
 */
namespace FiveChairs.Game;

/// <summary>One piece of the big boss: it fights like any monster.</summary>
public sealed class KingCookieSubCharacter : MonsterCharacter
{
    private const float DropHeight = 200;
    /// <summary>
    /// Fixed, whatever the length of the fall; for a fall of 2 seconds it is close to the first
    /// bounce, at 2 / 2.75 = 0.73.
    /// </summary>
    private const float ShakeDelay = 0.72f;

    public KingCookieBossCharacter? MainBoss { get; set; }

    public override bool DisableSorting => true;

    public override bool UseFirstSkillIfAble => true;

    /// <summary>The last of its phase to fall brings the next one; the battle waits for it.</summary>
    public override IEnumerator<Wait> DieRoutine()
    {
        if (ResolvingDeath)
            yield break;
        ResolvingDeath = true;
        DiedThisTurn = true;
        BattleManager.Instance?.ResolvingSummons += 1;
        Die();
        EndBuffs();
        yield return Wait.For(Blink());
        yield return Wait.For(UseSkillsCoroutine(SkillsTriggerOnDeath));
        // A count of 1 means that only this piece is still dying. If two fall together, the one
        // that finishes first sees 2 and leaves the next phase to the other.
        if (MainBoss is { ResolvingDeaths: 1 } boss && MonsterManager.Current.MonstersAlive == 0)
            yield return Wait.For(boss.NextPhaseTransition());
        FinishDieRoutine();
    }

    public override void Deactivated()
    {
        // Must come before the base call, which clears ResolvingDeath; afterwards this would
        // return early and the battle's count would stay raised.
        FinishDieRoutine();
        base.Deactivated();
    }

    public override void RestoreIdle() => MainBoss?.RestoreIdle();

    public override IEnumerator<Wait> SpeedUpIdle()
    {
        if (MainBoss is not null)
            yield return Wait.For(MainBoss.SpeedUpIdle());
    }

    /// <summary>
    /// Calls the base version, as the override would go back to MainBoss and round again.
    /// </summary>
    public void RestoreSubIdle() => base.RestoreIdle();

    public IEnumerator<Wait> SpeedUpSubIdle()
    {
        yield return Wait.For(base.SpeedUpIdle());
        PauseIdle();
    }

    public void PauseIdle()
    {
        UpdateSprite();
        Animation?.Restart();
        Animation?.Pause();
    }

    public IEnumerator<Wait> DropDownCoroutine(float fallDownTime)
    {
        // The seat has to be final by now, since the fall ends there.
        var seat = Position;
        Position = new(0, DropHeight);
        Object.MoveTo(seat, fallDownTime, Ease.BounceOut);
        Run(ScreenShakeCoroutine());
        yield return Wait.Seconds(fallDownTime);
    }

    private static IEnumerator<Wait> ScreenShakeCoroutine()
    {
        yield return Wait.Seconds(ShakeDelay);
        BattleEvents.Current.TableHit.Tell(static listener => listener());
    }

    private void FinishDieRoutine()
    {
        if (!ResolvingDeath)
            return;
        ResolvingDeath = false;
        BattleManager.Instance?.ResolvingSummons -= 1;
    }
}
