namespace FiveChairs.Screens;

// Whoever is picked ends the choice.
public sealed partial class PlayerBattleScreen
{
    private MonsterCharacter? _warnedOf; // in this turn

    void IListener<MessageChooseMonster>.Hear(MessageChooseMonster message)
    {
        if (_skillToConfirm is not { TargetsParty: true, TargetsAny: false })
            TargetSelected(message.Index);
    }

    void IListener<MessageChoosePlayer>.Hear(MessageChoosePlayer message)
    {
        // A chair pressed for no reason shows the character sheet; the turn goes on after it.
        if (_skillToConfirm is { IsTargetable: true } && Prompt is { IsShown: true } prompt
            && Party.Current.Players[message.Index] is { } member && !prompt.CanPick(member))
            prompt.Explain(ReasonToSpare(member, _skillToConfirm));
        else if (IsAsking && !IsAnsweredBy(message.Index))
            return; // only looked at
        else if (_skillToConfirm is { TargetsSelf: true } or { TargetsParty: true } or { TargetsAny: true })
            TargetSelected(message.Index);
    }

    private string ReasonToSpare(PlayerCharacter member, Skill skill)
    {
        if (member.IsDead && skill.Resurrect && BattleManager.Instance?.RestOfTheDead is { } terrain)
            return terrain.EffectDescription;
        return Texts.Current.Get(skill.TargetType == SkillTargetType.TargetOthers && (member.IsDead || member == ActivePlayer) ? "Battle_Why_Others"
            : member.IsDead || skill.ExtraAction ? "Battle_Floater_NoEffect"
            : "Battle_Why_Healthy");
    }

    /// <summary>A skill without a choice waits for its button.</summary>
    private bool IsAsking => _skillToConfirm is { IsTargetable: false } && IsSkillConfirmWindowActive;

    /// <summary>Pressing this chair stands for the button: the skill is for whoever sits there.</summary>
    public bool IsAnsweredBy(int chair) => IsAsking && _skillToConfirm is { TargetsEnemies: false } skill && Party.Current.Players[chair] is { } member
        && (skill.TargetsSelf ? member == ActivePlayer : skill.TargetType != SkillTargetType.TargetOthers || member != ActivePlayer);

    public bool HoldsBack(MonsterCharacter monster)
    {
        if (IsActiveInScene && IsMeantForLast())
        {
            MonsterManager.Current.GetSlotForMonster(monster)?.Button?.Hop();
            return true;
        }

        var isInVain = monster.IsImmortalNow && (_skillToConfirm is not { } skill
            || (skill is { IsTargetable: true, TargetsParty: false } && skill.ForecastDamage(null).High > 0 && skill.ForecastDamage(monster).High == 0));
        if (!isInVain || !IsActiveInScene || _usingItem || monster == _warnedOf)
            return false;
        _warnedOf = monster;
        Explain("Battle_Why_Immortal");
        return true;
    }

    private void TargetSelected(int index)
    {
        if (index < 0 || _isClosing)
            return;
        // Pressing anybody stands for the button of a skill that needs no target.
        if (IsAsking && index != MessageChooseMonster.All)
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
