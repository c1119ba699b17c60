/*
 * Plays out the aftermath of a hit. ShowHit does what is seen and heard, while ReactToHit sets off
 * skills and wears down a shield; both rely on _hpTarget and LastDamageReceived being up to date
 * already. A shake runs as one routine and hands over to a second, FindHome, which puts a monster
 * back in its slot.
 */
namespace FiveChairs.Game;

public abstract partial class Character
{
    private const float LowShare = 0.2f;

    private Routine? _shake;
    private Routine? _wayHome;

    private void ShowHit()
    {
        if (this is PlayerCharacter { HasSummonedMinion: true, Summon: { } ally } member)
        {
            // A hit that just reaches the threshold is enough: at 10, a loss of 10 sends the
            // minions away and 9 doesn't.
            if (ally.DamageThreshold <= LastDamageReceived)
                member.ClearSummonedMinions();
        }
        else if (!IsPlayer)
        {
            ShakeIfSeen();
        }

        BlinkRed();
        // With a MaxHP of 50 this speaks at 1 to 9, not at 10, and not for the dead.
        if (IsPlayer && _hpTarget >= 1 && _hpTarget < LowShare * MaxHP)
            ITalk.Current?.RandomChat(ChatCategory.HPLow, 0.5f, SeatIndex);
    }

    private void ReactToHit()
    {
        if (_hpTarget == 1)
            UseSkills(PassiveTriggerOnOutOfHealth);
        UseSkills(SkillsTriggerOnDamageReceived);
        // Only the first such buff wears down; others stay whole for this hit.
        if (Buffs.Find(static buff => buff is { EndsOn: Buff.DeactivateCondition.DamageDepletesValue, Skill: not null }) is { Skill: { } skill } shield)
            WearOut(shield, skill);
    }

    private void WearOut(Buff shield, Skill skill)
    {
        foreach (var child in skill.ChildSkills)
        {
            // Each child skill's bonus loses the full damage: 12 after a hit of 5 leaves 7. The
            // first to reach 0 ends the whole shield, and later children are left alone.
            var left = shield.GetBonus(child.Skill, Condition.AttributeRollType.None) - LastDamageReceived;
            shield.SetBonus(child.Skill, left);
            if (left > 0)
            {
                FireEvent(CharacterEvents.Kind.Stats);
                continue;
            }

            shield.Deactivate();
            return;
        }
    }

    private void ShowLoss(int amount, Colour colour)
    {
        if (amount >= 1)
            ShowFloater($"-{amount}", 0, colour, useHalfBold: true, enableColorTween: false);
    }

    private void ShakeIfSeen()
    {
        // One at a time: a second would take the swaying figure's place for its home.
        if (!HasFigure || !IsActiveInScene || _shake is { IsDone: false })
            return;
        // An older FindHome may still be waiting; it would stop the tweens of the new shake
        // halfway.
        _wayHome?.Stop();
        _shake = Run(Shake());
    }

    private void BlinkRed()
    {
        // A monster of card loses its print instead.
        if (BlinkWithDamage && (IsPlayer || IEffects.Current?.GivesWay(this) != true))
            BlinkWithColor(HealthLossColour, 0.1f);
    }

    private IEnumerator<Wait> Shake()
    {
        const float seconds = 0.3f;
        const float reach = 0.02f * Units.World;
        Object.PunchPosition(new(reach, 0), seconds);
        yield return Wait.Seconds(seconds);
        _wayHome = Run(FindHome());
    }

    // On its own, so that the next blow needn't wait for the table to lie still.
    private IEnumerator<Wait> FindHome()
    {
        while (IEffects.Current is { IsTableShaking: true })
            yield return Wait.NextFrame;
        // Tweens end first, or one still running could pull the figure out of its slot again.
        Object.StopTweens();
        if (this is MonsterCharacter monster)
            monster.SnapToSlot();
    }
}
