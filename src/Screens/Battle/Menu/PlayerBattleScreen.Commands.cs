/*
 * Turns a press on a command into an action of the active member. Most commands go through
 * IsRefused, which remembers the button in _place and has the line tell why it is greyed, and then
 * through CanChoose. What needs a further choice sets _attacking, _usingItem or _running first,
 * and a skill chosen before is dropped. Cover acts at once, while Flee waits for the answer that
 * ConfirmRun receives.
 */
namespace FiveChairs.Screens;

// What the buttons do.
public sealed partial class PlayerBattleScreen
{
    /// <summary>Asks for a monster to hit; a second press gives up.</summary>
    public void Attack()
    {
        // Stands before CanChoose, which could turn away the second press that is meant to cancel.
        // It gives up an item or a flight as well.
        if (_attacking || _running || _usingItem)
        {
            Prompt?.Cancel();
            return;
        }

        if (!CanChoose())
            return;
        // Read before the selector moves to the enemies, so that it tells how things stood at the
        // press.
        var hasFocus = _byKey || ControllerSelector.Instance.Initialized;
        (_attacking, _place) = (true, _attackButton);
        DropSkill();
        ActivePlayer?.StartAttack();
        ShowBar(false);
        ChangeControllerSelectorPosition(SelectorMode.Enemies, initialize: false);
        _wantsFocus = hasFocus;
    }

    /// <summary>The skill of this button.</summary>
    public void UseSkill(int index)
    {
        // An index out of range, a hidden button or one without a skill does nothing.
        if (_skillButtons.ElementAtOrDefault(index) is not { Active: true, Skill: { } skill } button)
            return;
        _place = button;
        // Only rage is refused here; a skill greyed for another reason still goes on to the other
        // UseSkill.
        if (_rage)
            Refuse(button);
        else
            UseSkill(skill);
    }

    public void UseItem()
    {
        // Refusal is checked first, so a greyed command explains itself even when nothing can be
        // chosen.
        if (IsRefused(_useItemsButton) || !CanChoose())
            return;
        _usingItem = true;
        DropSkill();
        ActivePlayer?.StartUseItem();
    }

    public void Cover()
    {
        if (IsRefused(_defendButton) || !CanChoose())
            return;
        DropSkill();
        ActivePlayer?.StartCover(endTurn: true);
        MediaLibrary.PlayCoverSound();
        HideBar();
    }

    /// <summary>Asks before the party runs.</summary>
    public void Flee()
    {
        if (IsRefused(_fleeButton) || !CanChoose())
            return;
        // Stays set until ConfirmRun gets either answer.
        _running = true;
        DropSkill();
        PopupQuestion.Show(new()
        {
            Title = Texts.Current.Get("Character_Run_Title"),
            Message = Texts.Current.Language.Sentences([.. FleeQuestion()]),
            IsCareful = true,
            Answered = ConfirmRun,
        });
    }

    // The line then says why.
    private bool IsRefused(PlayerBattleButton button)
    {
        _place = button;
        if (button.IsUsable)
            return false;
        Refuse(button);
        return true;
    }

    /// <summary>
    /// An open confirmation of a skill counts as well: another command may replace that skill,
    /// which is why the callers drop it.
    /// </summary>
    private bool CanChoose() => !IsBusy && !IsSkillUnderWay && (_bar.Active || IsSkillConfirmWindowActive) && ActivePlayer is not null;

    private void ConfirmRun(bool really)
    {
        _running = false;
        if (!really)
            return;
        ActivePlayer?.StartRun();
        HideBar();
    }

    // An errand fails, too, where those in its way are just whoever lives there; then the fight is lost as well.
    private static IEnumerable<string> FleeQuestion()
    {
        var texts = Texts.Current;
        yield return texts.Get("Character_Run_Roll");
        var runners = Party.Current.Players.Values.Where(static member => !member.IsDead); // the others are carried
        yield return texts.Get("Character_Run_Odds", parameters: Helper.Listed(runners.Select(OddsOf)));
        var quest = QuestBook.Current.CurrentQuest;
        var fails = quest is { IsAtStake: true } && texts.Has("Character_Run_Quest", Texts.DefaultSheet);
        // The general warning is left out only if the quest fails, this is its battle and its kind
        // warns of running. In any other fight with a quest at stake, both warnings appear.
        if (!fails || BattleManager.Instance is not { CurrentBattleIsQuestBattle: true } || quest is not { Kind.WarnsOfRunning: true })
            yield return texts.Get(Journey.Current.CurrentPlace is { IsDungeon: true } ? "Character_Run_Dungeon" : "Character_Run");
        if (fails)
            yield return texts.Get("Character_Run_Quest");
    }

    // Name and number stay on one line.
    private static string OddsOf(PlayerCharacter member)
    {
        // A chance of 0.456 is shown as 46.
        var chance = PartyDie.ChanceOf(member, AttributeRollType.Body, member.BonusToEscapeRoll);
        return $"{member.CharacterName(1)} {Texts.Current.Language.Percent($"{100 * chance:0}")}".Replace(' ', '\u00A0');
    }
}
