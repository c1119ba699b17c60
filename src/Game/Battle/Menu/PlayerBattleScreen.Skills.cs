/*
 * Carries a chosen skill from the first press to its use or withdrawal, with _skillToConfirm
 * holding the pending one. UseSkill opens the card; a skill that needs a target goes to the acting
 * member at once, while one without waits for ConfirmUseSkill. CancelUseSkill takes a pending
 * skill back and gives attacking free again.
 */
namespace FiveChairs.Game;

// Choosing a skill: its card shows what it does and costs before anything is spent.
public sealed partial class PlayerBattleScreen
{
    /// <summary>Choosing the same skill again gives it up.</summary>
    public void UseSkill(Skill skill)
    {
        if (ActivePlayer is not { } member || IsBusy || IsSkillUnderWay || !_bar.Active)
            return;
        // A press on a skill the member can't use ends here too, so it also withdraws whatever
        // other skill was pending.
        if (!member.CanUseSkill(skill) || skill == _skillToConfirm)
        {
            CancelUseSkill();
            return;
        }

        // Has to come before the field is set: CancelUseSkill clears _skillToConfirm and would
        // otherwise withdraw the new skill.
        DropSkill();
        _skillToConfirm = skill;
        ToolTip.HideToolTip(); // the card says it all
        _skillConfirmWindow.Show(skill, canConfirm: !skill.IsTargetable);
        foreach (var button in _skillButtons)
            button.IsChosen = button.Skill == skill;
        HUD.Instance?.UpdateEnergyCostIndicator(member, skill.ManaCost);
        if (skill.IsTargetable)
        {
            ChangeControllerSelectorPosition(skill.TargetsParty ? SelectorMode.Party : SelectorMode.Enemies, initialize: _byKey);
            member.StartUseSkill(skill);
            return;
        }

        // A press on the other side would mean something else.
        if (skill.TargetsEnemies)
            Messenger.StopListen<MessageChoosePlayer>(this);
        else
            Messenger.StopListen<MessageChooseMonster>(this);
        member.AllowAttacking(false);
        ChangeControllerSelectorPosition(SelectorMode.Nothing, initialize: false);
    }

    public void ConfirmUseSkill()
    {
        if (_skillToConfirm is not { } skill || !IsSkillConfirmWindowActive)
            return;
        // Only the window goes; _skillToConfirm stays set, so CancelUseSkill still gets past its
        // null check afterwards.
        HideSkillConfirmWindow();
        ActivePlayer?.StartUseSkill(skill);
    }

    public void CancelUseSkill()
    {
        if (_skillToConfirm is null)
            return;
        ActivePlayer?.StartUseSkill(null);
        HideSkillConfirmWindow();
        _skillToConfirm = null;
        Prompt?.Hide();
        ActivePlayer?.AllowAttacking(true);
        HUD.Instance?.HideEnergyCostIndicators();
        foreach (var button in _skillButtons)
            button.IsChosen = false;
        ChangeControllerSelectorPosition(SelectorMode.Default, initialize: false);
    }

    private void DropSkill()
    {
        if (_skillToConfirm is not null)
            CancelUseSkill();
    }

    /// <summary>
    /// Listens to both messages again without asking which one UseSkill had stopped.
    /// </summary>
    private void HideSkillConfirmWindow()
    {
        Messenger.Listen<MessageChoosePlayer>(this);
        Messenger.Listen<MessageChooseMonster>(this);
        _skillConfirmWindow.Active = false;
    }
}
