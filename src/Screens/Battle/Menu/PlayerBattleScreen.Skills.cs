namespace FiveChairs.Screens;

// Choosing a skill: its card shows what it does and costs before anything is spent.
public sealed partial class PlayerBattleScreen
{
    /// <summary>Choosing the same skill again gives it up.</summary>
    public void UseSkill(Skill skill)
    {
        if (ActivePlayer is not { } member || !CanChoose())
            return;
        if (!CanUse(member, skill) || skill == _skillToConfirm)
        {
            if (_skillToConfirm is null && _skillButtons.Find(button => button.Skill == skill) is { } button)
                Refuse(button);
            CancelUseSkill();
            return;
        }

        var hasFocus = _byKey || ControllerSelector.Instance.Initialized;
        DropSkill();
        (_skillToConfirm, _isThinking) = (skill, true);
        ToolTip.HideToolTip();
        HUD.Instance?.UpdateEnergyCostIndicator(member, skill.ManaCost);
        ShowBar(false);
        if (skill.IsTargetable)
        {
            ChangeControllerSelectorPosition(skill.TargetsParty ? SelectorMode.Party : SelectorMode.Enemies, initialize: false);
            _wantsFocus = hasFocus;
            member.StartUseSkill(skill);
            return;
        }

        _skillConfirmWindow.Show(skill, member.Object.ScenePosition, member.HealthCostOf(skill.ManaCost));

        // A press on the other side would mean something else. Of those whom it hits anyone will do, also behind others.
        if (skill.TargetsEnemies)
        {
            Messenger.StopListen<MessageChoosePlayer>(this);
            MonsterManager.Current.SetMonsterGraphicsDarkening(true);
        }
        else
        {
            Messenger.StopListen<MessageChooseMonster>(this);
        }

        member.AllowAttacking(false);
        ChangeControllerSelectorPosition(SelectorMode.Nothing, initialize: hasFocus);
    }

    private static bool CanUse(PlayerCharacter member, Skill skill) => member.CanUseSkill(skill) && !skill.HelpsNobody && !skill.LacksFriends;

    /// <summary>In mana and health, with their signs; empty when it is free.</summary>
    /// <param name="health">What it takes where the mana doesn't suffice.</param>
    internal static string PriceOf(Skill skill, int health) =>
        (health > 0 ? $"[icon_health]{NumberText.Of(health)} " : "") + (skill.ManaCost > 0 ? $"[icon_energy]{NumberText.Of(skill.ManaCost)}" : "");

    public void ConfirmUseSkill()
    {
        if (_skillToConfirm is not { } skill || !IsSkillConfirmWindowActive)
            return;
        HideSkillConfirmWindow();
        ActivePlayer?.StartUseSkill(skill);
    }

    public void CancelUseSkill()
    {
        if (_skillToConfirm is null)
            return;
        ActivePlayer?.StartUseSkill(null);
        MonsterManager.Current.SetMonsterGraphicsDarkening(ActivePlayer?.CanAttackBackRow == true);
        HideSkillConfirmWindow();
        _skillToConfirm = null;
        _isClosing = false; // somebody may have been picked in this very frame
        Prompt?.Hide();
        ActivePlayer?.AllowAttacking(true);
        ShowBar(true);
        Describe(null);
        ChangeControllerSelectorPosition(SelectorMode.Default, initialize: false);
    }

    private void DropSkill()
    {
        if (_skillToConfirm is not null)
            CancelUseSkill();
    }

    private void HideSkillConfirmWindow()
    {
        Messenger.Listen<MessageChoosePlayer>(this);
        Messenger.Listen<MessageChooseMonster>(this);
        _skillConfirmWindow.Active = _isThinking = false;
    }
}
