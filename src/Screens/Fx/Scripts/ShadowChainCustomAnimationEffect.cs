/*
 * Opens two ink holes and whips a chain across the target at each DamageDealt of the skill.
 * PlayBetween finds the skill, sets its callback delay, subscribes PlayAttack and waits until the
 * expected strikes are dealt or the target has no health left. PlayAttack counts in _dealt, which
 * that loop reads, and runs AttackAnimation beside it.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Party garland in mourning: links rise out of two ink holes and are pulled tight at each hit of the skill.</summary>
public sealed class ShadowChainCustomAnimationEffect : ScriptedEffect
{
    private const float HitSeconds = 0.2f;
    private const float Width = 30;
    private const float LashSeconds = 0.14f;
    private const int MostLinks = 12;

    private static readonly string[] Links = ["fx-link-1", "fx-link-2"];

    private Skill? _skill;
    private Spot? _spot;
    private Garland[] _chains = [];
    private int _dealt;

    protected override IEnumerator<Wait> PlayBetween(Spot spot, Character caster)
    {
        var target = spot.Figure;
        _spot = spot;
        foreach (var side in (int[])[-1, 1])
            _spot.Put("fx-blot", _spot.Foot + new Vector2(side * Width * _spot.Size, 2), Spot.Layer.Mat, 0.6f * _spot.Size).Pop(0.1f);
        _chains = [_spot.PutGarland(Links, MostLinks, 12), _spot.PutGarland(Links, MostLinks, 12)];
        yield return Wait.NextFrame;

        // The effect's own skill goes first, then the caster's selected one; with neither there is
        // nothing to follow.
        _skill = Effect.Skill ?? caster.SelectedSkill;
        if (_skill is null)
        {
            End();
            yield break;
        }

        // Leaves 0.2 s between hits, so a lash of 0.14 s is over before the next.
        _skill.CallbackDamageDelay = HitSeconds;
        _skill.DamageDealt += PlayAttack;
        Finally(() => _skill.DamageDealt -= PlayAttack);
        // The basic attack counts too: ExtraAttack 2 makes 3 strikes.
        var strikes = _skill.ExtraAttack + 1;
        while (_dealt < strikes && target.HpTarget > 0)
            yield return Pause(HitSeconds);

        yield return Pause(0.3f);
        _spot.Burst(_spot.Middle, "violet", 12);
        foreach (var chain in _chains)
            chain.Active = false;
        yield return Pause(0.7f);
        End();
    }

    /// <summary>
    /// Hands over the number before counting up, so the first strike is 0.
    /// </summary>
    private void PlayAttack() => Run(AttackAnimation(_dealt++));

    private IEnumerator<Wait> AttackAnimation(int strike)
    {
        if (_spot is null)
            yield break;
        // Even strikes pull the first chain from left to right, odd ones the second from right to
        // left and higher, so the two cross.
        var side = strike % 2 == 0 ? -1 : 1;
        var chain = _chains[strike % 2];
        var size = _spot.Size;
        var from = _spot.Foot + new Vector2(side * Width * size, 4);
        var to = _spot.Foot + new Vector2(-side * Width * size, strike % 2 == 0 ? 10 : 34);
        for (var passed = 0f; passed < LashSeconds; passed += _spot.Delta)
        {
            var share = Ease.CubicIn.At(passed / LashSeconds);
            // The free end starts 60 above its hole and speeds up towards the far side.
            chain.Hang(from, Vector2.Lerp(from + new Vector2(0, 60), to, share), -16 * (1 - share), 0.3f + (0.7f * share));
            yield return Wait.NextFrame;
        }

        // The loop stops short of a full share, so this puts the end exactly in place.
        chain.Hang(from, to, -10 * size);
    }
}
