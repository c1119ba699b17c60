/*
 * Takes a party member's skill from aiming to the end of its turn. StartUseSkill runs
 * UseSkillCoroutine, which lets AimAtOnce fill the shared target field first; while that stays
 * null, TargetAndUseSkill waits for a choice. Both ways lead to UseSelectedSkill. The running
 * coroutines are kept in fields, so that a later call with null can stop them.
 */
namespace FiveChairs.Game;

public sealed partial class PlayerCharacter
{
    /// <summary>Begins with a skill; with none, cancels the one being aimed.</summary>
    public void StartUseSkill(Skill? skill)
    {
        // While one use is still running, another skill is ignored and only null gets through to
        // the cancelling below; with none running, null does nothing.
        if (_useSkill is not { IsDone: false })
        {
            if (skill is not null)
                _useSkill = Run(UseSkillCoroutine(skill));
            return;
        }

        if (skill is not null)
            return;
        MarkTargets();
        // A stopped coroutine never reaches its own ending, so the sheet, the selection and the
        // right to attack are restored here. Aiming was started by a Run of its own and is stopped
        // separately.
        _useSkill.Stop();
        _aiming?.Stop();
        _useSkill = _aiming = null;
        MasterManager.Instance?.showPlayerSheet = true;
        SelectedSkill = null;
        Messenger.StopListen<MessageChoosePlayer>(this);
        AllowAttacking(true); // the menu is open again
    }

    private IEnumerator<Wait> UseSkillCoroutine(Skill skill)
    {
        SelectedSkill = skill;
        _canAttack = false;
        target = null;
        MasterManager.Instance?.showPlayerSheet = false;
        AimAtOnce(skill);

        // Chained skills may clear the target; that doesn't undo the use.
        var used = false;
        if (target is not null)
        {
            used = true;
            yield return Wait.For(UseSelectedSkill(skill));
        }
        else
        {
            _aiming = Run(TargetAndUseSkill(skill, () => used = true));
            yield return _aiming;
        }

        // Only a skill that was really used ends the turn; after a cancelled aim the menu returns
        // for another choice.
        if (used)
        {
            EndTurn = true;
        }
        else
        {
            ITargetPrompt.Current?.Hide();
            SelectedSkill = null;
            ShowBattleMenu(true);
            AllowAttacking(true);
        }

        SelectedSkill = null;
        MasterManager.Instance?.showPlayerSheet = true;
    }

    /// <summary>Some skills leave nothing to choose.</summary>
    private void AimAtOnce(Skill skill)
    {
        if (skill.TargetsSelf)
        {
            target = this;
            Messenger.Send(new MessageChoosePlayer(position));
        }
        else if (skill.TargetsParty)
        {
            Messenger.StopListen<MessageChooseMonster>(this);
            // The target stays null here, which sends the caller on to aiming.
            if (!skill.TargetsAll)
                return;
            // Searching from -1 begins at chair 0: with chairs 0 and 1 empty and 2 taken, it gives
            // 2.
            var first = Helper.GetNextPlayer(-1, true);
            target = GameManager.Instance.players[first];
            Messenger.Send(new MessageChoosePlayer(first));
        }
        else if (skill.TargetsAll)
        {
            target = Formation.GetFirstTargetableMonster();
            Messenger.Send(new MessageChooseMonster(MessageChooseMonster.All));
            Formation.SetMonsterGraphicsDarkening(true);
        }
    }

    private IEnumerator<Wait> TargetAndUseSkill(Skill skill, Action used)
    {
        var prompt = ITargetPrompt.Current;
        prompt?.SetupForSkill(skill);
        target = null;
        // A spell reaches the back row only by its own flag; other skills also do if the character
        // can attack there.
        var reachesBack = skill.canTargetBackRow || (!skill.isSpell && CanAttackBackRow);
        if (skill.TargetRandomEnemy)
        {
            target = Formation.GetFirstTargetableMonster();
        }
        else if (skill.IsTargetable)
        {
            var anyone = skill.TargetsAny;
            if (anyone || skill.TargetsParty)
                Messenger.Listen<MessageChoosePlayer>(this);
            if (anyone || !skill.TargetsParty)
            {
                Formation.SetMonsterGraphicsDarkening(anyone || reachesBack);
                Messenger.Listen<MessageChooseMonster>(this);
            }

            // Hiding the prompt counts as cancelling. Where there is no prompt, only a choice ends
            // the wait.
            yield return Wait.Until(() => target is not null || prompt is { IsShown: false });
            Messenger.StopListen<MessageChoosePlayer>(this);
            Messenger.StopListen<MessageChooseMonster>(this);
        }

        prompt?.Hide();
        IBattleMenu.Current?.Disable();
        // Confusion replaces the target only after one was found, so a cancelled aim stays
        // cancelled.
        if (target is not null && HasCondition(Condition.ConditionType.Confusion))
            target = GameManager.Instance.GetRandomTarget(reachesBack);
        if (target is not null)
        {
            used();
            if (target is PlayerCharacter)
                Messenger.Send(new MessageChoosePlayer(target.position));
            else
                Messenger.Send(new MessageChooseMonster(target.position));
            yield return Wait.For(UseSelectedSkill(skill));
        }

        MarkTargets();
    }

    private IEnumerator<Wait> UseSelectedSkill(Skill skill)
    {
        // Paid only once the aim is settled, so cancelling before that costs no mana.
        SpendMana(skill.ManaCost);
        yield return Wait.For(skill.UseSkill());
    }
}
