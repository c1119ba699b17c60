namespace FiveChairs.Screens;

// Whoever is picked ends the choice.
public sealed partial class PlayerBattleScreen
{
    void IListener<MessageChooseMonster>.Hear(MessageChooseMonster message)
    {
        if (_skillToConfirm is not { TargetsParty: true, TargetsAny: false })
            TargetSelected(message.Index);
    }

    void IListener<MessageChoosePlayer>.Hear(MessageChoosePlayer message)
    {
        // A chair pressed for no reason shows the character sheet; the turn goes on after it.
        if (_skillToConfirm is { IsTargetable: true } && Prompt is { IsShown: true } prompt && Party.Current.Players[message.Index] is { } member && !prompt.CanPick(member))
            Explain(_skillToConfirm.TargetType == SkillTargetType.TargetOthers && (member.IsDead || member == ActivePlayer) ? "Battle_Why_Others" : member.IsDead ? "Battle_Floater_NoEffect" : "Battle_Why_Healthy");
        else if (_skillToConfirm is { TargetsSelf: true } or { TargetsParty: true } or { TargetsAny: true })
            TargetSelected(message.Index);
    }

    private void TargetSelected(int index)
    {
        if (index < 0 || _isClosing)
            return;
        // Pressing anybody stands for the button of a skill that needs no target.
        if (_skillToConfirm is { IsTargetable: false } && IsSkillConfirmWindowActive && index != MessageChooseMonster.All)
            ConfirmUseSkill();
        CloseAtEndOfFrame();
    }

    private void CloseAtEndOfFrame()
    {
        if (_isClosing || !IsActiveInScene)
            return;
        _isClosing = true;
        Run(CloseWhenAllHaveHeard());
    }

    private IEnumerator<Wait> CloseWhenAllHaveHeard()
    {
        yield return Wait.EndOfFrame;
        if (!_isClosing) // opened again meanwhile
            yield break;
        Prompt?.Hide();
        HideBar();
    }
}
