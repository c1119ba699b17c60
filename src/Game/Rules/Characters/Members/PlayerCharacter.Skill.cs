/*
 * Carries a party member's skill from the choice in the menu to its effect. StartUseSkill runs
 * UseSkillCoroutine, which lets AimAtOnce set Target where nothing is left to choose and otherwise
 * waits for TargetAndUseSkill; both ways lead to UseSelectedSkill. The shared Target field decides
 * which way is taken. Once a skill was used, EndTurn is set, and that lets the wait in Action end.
 */
namespace FiveChairs.Game;

public sealed partial class PlayerCharacter
{
    /// <summary>Begins with a skill; with none, cancels the one being aimed.</summary>
    public void StartUseSkill(Skill? skill)
    {
        // While a skill is running, another one is ignored; only null gets through, to cancel it.
        if (_useSkill is not { IsDone: false })
        {
            if (skill is not null)
                _useSkill = Run(UseSkillCoroutine(skill));
            return;
        }

        if (skill is not null)
            return;
        MarkTargets();
        _useSkill.Stop();
        _aiming?.Stop();
        // The stopped routine has to be forgotten, or HasFailed would take it for a broken command
        // and end the turn.
        _useSkill = _aiming = null;
        TableState.Current?.ShowPlayerSheet = true;
        SelectedSkill = null;
        Messenger.StopListen<MessageChoosePlayer>(this);
        AllowAttacking(true); // the menu is open again
    }

    /// <summary>
    /// UseTriggered returns this too, for triggered skills that are neither passive nor activated
    /// by callback.
    /// </summary>
    private IEnumerator<Wait> UseSkillCoroutine(Skill skill)
    {
        SelectedSkill = skill;
        _canAttack = false;
        Target = null;
        TableState.Current?.ShowPlayerSheet = false;
        AimAtOnce(skill);

        // Chained skills may clear the target; that doesn't undo the use.
        var used = false;
        if (Target is not null)
        {
            used = true;
            yield return Wait.For(UseSelectedSkill(skill));
        }
        else
        {
            _aiming = Run(TargetAndUseSkill(skill, () => used = true));
            yield return _aiming;
        }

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
        TableState.Current?.ShowPlayerSheet = true;
    }

    /// <summary>Some skills leave nothing to choose.</summary>
    private void AimAtOnce(Skill skill)
    {
        if (skill.TargetsSelf)
        {
            Target = this;
            Messenger.Send(new MessageChoosePlayer(SeatIndex));
        }
        else if (skill.TargetsParty)
        {
            // One ally is still to be chosen here: Target stays null, so the caller goes on to
            // aim, but monsters are no longer listened for.
            Messenger.StopListen<MessageChooseMonster>(this);
            if (!skill.TargetsAll)
                return;
            var first = Helper.GetNextPlayer(-1, isNext: true);
            // One member stands for the whole party; a Target that isn't null is what skips the
            // aiming.
            Target = Party.Current.Players[first];
            Messenger.Send(new MessageChoosePlayer(first));
        }
        else if (skill.TargetsAll)
        {
            Target = Formation.GetFirstTargetableMonster();
            Messenger.Send(new MessageChooseMonster(MessageChooseMonster.All));
            Formation.SetMonsterGraphicsDarkening(true);
        }
    }

    private IEnumerator<Wait> TargetAndUseSkill(Skill skill, Action used)
    {
        var prompt = ITargetPrompt.Current;
        prompt?.SetupForSkill(skill);
        Target = null;
        // A spell needs its own leave to reach the back row; another skill also gets there when
        // its user's attack does.
        var reachesBack = skill.CanTargetBackRow || (!skill.IsSpell && CanAttackBackRow);
        if (skill.TargetRandomEnemy)
        {
            Target = Formation.GetFirstTargetableMonster();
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

            // Hiding the prompt gives up with Target still null, so the skill counts as unused and
            // the turn goes on. Without a prompt, only a target ends this wait.
            yield return Wait.Until(() => Target is not null || prompt is { IsShown: false });
            Messenger.StopListen<MessageChoosePlayer>(this);
            Messenger.StopListen<MessageChooseMonster>(this);
        }

        prompt?.Hide();
        IBattleMenu.Current?.Disable();
        if (Target is not null && HasCondition(Condition.ConditionType.Confusion))
        {
            var aimedAt = Target;
            // The random pick replaces the choice; if it yields null, the skill counts as unused.
            Target = Party.Current.GetRandomTarget(reachesBack);
            // What may strike anybody on a side strays only to the other side.
            var strays = skill.TargetRandomEnemy ? Target is MonsterCharacter != aimedAt is MonsterCharacter : Target != aimedAt;
            if (strays && Target is not null)
                ShowConfusion();
        }

        if (Target is not null)
        {
            used();
            if (Target is PlayerCharacter)
                Messenger.Send(new MessageChoosePlayer(Target.SeatIndex));
            else
                Messenger.Send(new MessageChooseMonster(Target.SeatIndex));
            yield return Wait.For(UseSelectedSkill(skill));
        }

        MarkTargets();
    }

    private IEnumerator<Wait> UseSelectedSkill(Skill skill)
    {
        // Mana is paid only here, once a target is set, so breaking off the aiming costs nothing.
        SpendMana(skill.ManaCost);
        yield return Wait.For(skill.UseSkill());
    }
}
