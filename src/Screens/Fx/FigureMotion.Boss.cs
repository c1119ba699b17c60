/*
 * Plays a boss's jump, its rage and the hop of its helpers from timers in seconds. MakeItselfSeen
 * starts the jump or the stillness, StepBoss moves the timers on and sets off what follows, and
 * PoseBoss turns them into place, turn and size, on top of the values it is handed.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// A boss makes itself seen: it comes down with a thud, it rages when half of it is gone.
public sealed partial class FigureMotion
{
    private const float CrouchSeconds = 0.12f;
    private const float UpSeconds = 0.24f;
    private const float DownSeconds = 0.1f;
    private const float FlatSeconds = 0.1f;
    private const float RiseSeconds = 0.16f;
    private const float RageSeconds = 0.7f;

    /// <summary>Everything holds its breath before another phase begins.</summary>
    public const float StillSeconds = 0.4f;
    private const float JumpHeight = 34;
    private const float HopSeconds = 0.35f;
    private const float HopHeight = 12;

    /// <summary>
    /// Counts up from zero once started; MaxValue means at rest. A frame's seconds added to that
    /// are lost in rounding, so it doesn't overflow.
    /// </summary>
    private float _jump = float.MaxValue;
    private float _rage = float.MaxValue;
    private float _hop = float.MaxValue;
    private float _still;
    private bool _hasLanded = true;

    private void MakeItselfSeen(Character boss, BossMoment moment)
    {
        // Set before the boss is told apart, because its helpers wait too and hop afterwards.
        if (moment == BossMoment.Half)
            _still = StillSeconds;
        if (boss != Figure)
            return;
        if (moment == BossMoment.Enter)
            (_jump, _hasLanded) = (0, false);
        if (moment != BossMoment.Half)
            Figure.CreateEffect(moment == BossMoment.Fall ? "boss-fall" : "boss-enter");
    }

    // Then the boss rages, and its helpers jump.
    private void BeginPhase()
    {
        if (Figure == BattleManager.Boss)
        {
            _rage = 0;
            Figure.CreateEffect("boss-half");
        }
        else if (!IsMember && !Figure.IsDead)
        {
            _hop = 0;
        }
    }

    private void StepBoss(float seconds)
    {
        // Fires once: the step that brings it to zero or below also bars the next.
        if (_still > 0 && (_still -= seconds) <= 0)
            BeginPhase();
        if (_hop <= HopSeconds)
            _hop += seconds;
        if (_rage <= RageSeconds)
            _rage += seconds;
        _jump += seconds; // on after the landing: it stands up again
        // The landing comes at 0.12 + 0.24 + 0.1 = 0.46 seconds, and _hasLanded keeps it to one
        // effect a jump.
        if (_hasLanded || _jump < CrouchSeconds + UpSeconds + DownSeconds)
            return;
        _hasLanded = true;
        Figure.CreateEffect("boss-landing");
    }

    private void PoseBoss(ref Vector2 place, ref float turn, ref Vector2 size)
    {
        if (_rage < RageSeconds)
        {
            // Half a sine wave: nothing at either end, full at 0.35 seconds, where the size is
            // 1.14 times as large.
            var strength = MathF.Sin(_rage / RageSeconds * MathF.PI);
            turn += 5 * strength * MathF.Sin(_rage * 60);
            size *= 1 + (0.14f * strength);
        }

        if (_hop < HopSeconds)
            place += new Vector2(0, HopHeight * MathF.Sin(_hop / HopSeconds * MathF.PI));

        // Each phase takes its length off, so the next counts from zero.
        var time = _jump;
        if (time < CrouchSeconds)
        {
            size *= new Vector2(1 + (0.1f * time / CrouchSeconds), 1 - (0.16f * time / CrouchSeconds));
            return;
        }

        time -= CrouchSeconds;
        if (time < UpSeconds)
        {
            place += new Vector2(0, JumpHeight * Ease.CubicOut.At(time / UpSeconds));
            size *= new Vector2(0.95f, 1.08f);
            return;
        }

        time -= UpSeconds;
        if (time < DownSeconds)
        {
            place += new Vector2(0, JumpHeight * (1 - Ease.CubicIn.At(time / DownSeconds)));
            size *= new Vector2(0.9f, 1.15f);
            return;
        }

        time -= DownSeconds;
        // The ease is asked for -0.625 at first and for 0 after the flat time, which gives 1.14 by
        // 0.8; at 1 the size is normal again.
        if (time < FlatSeconds + RiseSeconds)
            size *= Vector2.One + (new Vector2(0.14f, -0.2f) * (1 - Ease.BackOut.At((time - FlatSeconds) / RiseSeconds)));
    }
}
