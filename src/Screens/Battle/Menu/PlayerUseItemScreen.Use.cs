/*
 * Runs the use of an item as a coroutine: UseItem opens the panel, waits for a confirmed choice,
 * has ChooseTarget find the target, and then lets Apply carry out the effect. The steps talk
 * through fields: SelectItem sets _selectedItem and _confirmedUseItem, and the two Hear methods
 * set _target while ChooseTarget waits. A null _target means that aiming was given up, and the
 * list is shown again.
 */
namespace FiveChairs.Screens;

// From the choice to its effect.
public sealed partial class PlayerUseItemScreen
{
    private const float ReopenSeconds = 0.1f;
    private const float SlowClickSeconds = 0.2f;

    // It leaves its user's turn open.
    private const string KeepsTurn = "CupoBrew";

    /// <summary>Ends when an item was used or the screen was left; <see cref="PlayerCharacter.UsedItem"/> tells which.</summary>
    public IEnumerator<Wait> UseItem(PlayerCharacter user)
    {
        (_user, _selectedItem, _target, _aim, _confirmedUseItem) = (user, null, null, null, false);
        // The fields are set before this, because Activated builds the rows from _user.
        Screens.Trigger(PanelStates.UseItem);
        while (Active || Screens.HistoryStackIncludes(PanelStates.UseItem)) // it comes back after a look at a sheet
        {
            if (!_confirmedUseItem)
            {
                yield return Wait.NextFrame;
                continue;
            }

            // Cleared at once, so that a return to the list waits for a fresh choice and does not
            // take the old one again.
            _confirmedUseItem = false;
            // Leave clears the item, so a question answered after that finds nothing to use.
            if (_selectedItem is not { } item)
                continue;
            yield return Wait.For(ChooseTarget(item, user));
            if (_target is not { } target)
            {
                // Back to the list, as soon as no book lies over it.
                MonsterManager.Current.SetMonsterGraphicsDarkening(user.CanAttackBackRow);
                // The darkening that ChooseTarget may have set is already back to what the user's
                // own reach asks for; the list follows after a short pause.
                yield return Wait.Seconds(ReopenSeconds);
                yield return Wait.Until(static () => !Screens.HistoryStackIncludes(PanelStates.UseItem));
                ShowList(true);
                continue;
            }

            yield return Wait.For(Apply(item, user, target));
            yield break;
        }
    }

    void IListener<MessageChoosePlayer>.Hear(MessageChoosePlayer message)
    {
        // Without an item the comparison with null is false, so it counts as not raising.
        var raises = _selectedItem?.GetIntAttribute(ItemAttributeType.Resurrect) > 0;
        _target = Party.Current.Players[message.Index] is { IsFeared: false } member && member.IsDead == raises ? member : null;
        // On such ground even a dead member may be refused, and the ground's own text is given as
        // the reason.
        if (raises && BattleManager.Instance?.RestOfTheDead is { } terrain)
        {
            KeepFromWaste(terrain.EffectDescription);
            return;
        }

        KeepFromWaste(Texts.Current.Get(_selectedItem switch
        {
            { } item when PlayerChooseTarget.LosesFight(item) => "Battle_Shield_Alone",
            { } item when item.GetIntAttribute(ItemAttributeType.Heal) > 0 => "Battle_Why_Healthy",
            _ => "Battle_Floater_NoEffect", // who lacks no mana may be wounded
        }));
    }

    void IListener<MessageChooseMonster>.Hear(MessageChooseMonster message)
    {
        _target = MonsterManager.Current.GetMonster(message.Index);
        KeepFromWaste(Texts.Current.Get("Battle_Floater_NoEffect"));
    }

    /// <summary>
    /// Takes a pick back when the prompt does not allow it, and says why. ChooseTarget then goes on
    /// waiting, since _target is null again. A pick that was null from the start is passed over
    /// without a word.
    /// </summary>
    private void KeepFromWaste(string reason)
    {
        if (_target is null || Prompt is not { IsShown: true } prompt || prompt.CanPick(_target))
            return;
        _target = null;
        prompt.Explain(reason);
    }

    private void ShowList(bool shown)
    {
        // A hidden window with an item chosen is what IsAiming goes by, so this also switches the
        // focus between rows and targets.
        _window?.Active = shown;
        // The second half of a double click, however slow, picks nobody who stood behind it.
        Devices.Current.SeenSince = Clock.Current.Real + (ControllerSelector.Instance.Initialized ? 0 : SlowClickSeconds);
        ControllerSelector.Instance.Reset();
    }

    /// <summary>
    /// Leaves its result in _target. Outside a fight, or with an item that needs no aim, that is
    /// the user at once, and no prompt is shown.
    /// </summary>
    private IEnumerator<Wait> ChooseTarget(Item item, PlayerCharacter user)
    {
        _target = null;
        if (item.TargetType == ItemTargetType.None)
            yield break;
        if (!IsInBattle || !NeedsAim(item))
        {
            _target = user;
            yield break;
        }

        var atEnemies = item.TargetType == ItemTargetType.TargetEnemies;
        if (atEnemies)
        {
            Messenger.Listen<MessageChooseMonster>(this);
            MonsterManager.Current.SetMonsterGraphicsDarkening(true);
        }
        else
        {
            Messenger.Listen<MessageChoosePlayer>(this);
        }

        MasterManager.Instance?.ShowPlayerSheet = false;
        Prompt?.SetupForItem(item);
        ShowList(false);
        // Ends with a pick that KeepFromWaste let stand, or with the prompt gone, which leaves
        // _target null.
        yield return Wait.Until(() => _target is not null || Prompt is not { IsShown: true });
        Prompt?.Hide();
        // Both are stopped, whichever was begun, so that a later click on a portrait or monster
        // does not change _target.
        Messenger.StopListen<MessageChooseMonster>(this);
        Messenger.StopListen<MessageChoosePlayer>(this);
        MasterManager.Instance?.ShowPlayerSheet = true;
    }

    /// <summary>
    /// With a lead time the effects are shown first and the item works after the wait, with showFX
    /// off so that they do not play twice. Otherwise both happen together.
    /// </summary>
    private IEnumerator<Wait> Apply(Item item, PlayerCharacter user, Character target)
    {
        _window?.Active = false;
        if (item.PlayVFXInAdvance > 0)
        {
            item.ShowFx(user, target);
            yield return Wait.Seconds(item.PlayVFXInAdvance);
            item.UseItem(user, target, showFX: false);
        }
        else
        {
            GreatMoment.NewLevelBy(() => item.UseItem(user, target, showFX: true));
        }

        if (item.WaitVFXAfterUse > 0)
            yield return Wait.Seconds(item.WaitVFXAfterUse);
        user.UsedItem = item.ItemId != KeepsTurn;
        PlayerSheet.UpdateScreen();
        // The panel is left before camping opens the rest panel, as Leave steps back only while
        // this panel is the current one.
        Leave();
        if (item.GetBoolAttribute(ItemAttributeType.DungeonCamping))
            Screens.Trigger(PanelStates.Rest);
    }
}
