/*
 * Shows the window of consumables and handles its input in and out of fights. Activated rebuilds
 * the rows, a press reaches SelectItem, and the choice is confirmed directly or by a question; the
 * UseItem coroutine polls that confirmation and does the rest. While a target is being aimed at
 * the window is hidden, and FocusButtons and FirstFocus offer portraits or monsters instead of
 * rows. Close first ends the aiming, and leaves the panel when there is none.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The party's consumables: one is picked, aimed where needed, and used by one member.</summary>
public sealed partial class PlayerUseItemScreen : GameScreen, IItemMenu, IListener<MessageChooseMonster>, IListener<MessageChoosePlayer>
{
    public static ScreenRow Row => new(
        "Panel-PlayerUseItem", ScreenList.CommandDepth - 1, static () => [ScreenRow.Provide<IItemMenu, PlayerUseItemScreen>(new())], PanelStates.UseItem)
    {
        KeepsOthers = true,
        Holds = HeldTalk.Remarks,
    };

    private const float Width = 300;
    private const float Height = 216;
    private const float RowHeight = 36;
    private const float RowStep = 38;

    private static readonly Vector2 OverBattle = new(0, 16);

    // Whoever uses something outside a fight stays in sight, with health and mana.
    private static readonly Vector2 OverSheet = new(71, -4);

    /// <summary>
    /// Pressable items by row number; BuildRows fills it anew, and dimmed rows that cannot be
    /// pressed are missing from it.
    /// </summary>
    private readonly Dictionary<int, Item> _items = [];
    private Shade? _cover;
    private WindowFrame? _window;
    private ScrollView? _list;
    private PlayerCharacter? _user;
    private Item? _selectedItem;
    /// <summary>
    /// Null while nobody is picked; ChooseTarget waits on it.
    /// </summary>
    private Character? _target;
    private SimpleButton? _aim; // whoever looks elsewhere meanwhile finds it again
    /// <summary>
    /// Set by SelectItem or by the answer to its question, and taken back by UseItem when it acts
    /// on it.
    /// </summary>
    private bool _confirmedUseItem;

    private static ScreenHelper Screens => ScreenHelper.Instance;

    private static bool IsInBattle => MasterManager.Instance is { IsInBattleMode: true };

    private static PlayerChooseTarget? Prompt => Scene.Current.Find<PlayerChooseTarget>();

    public override void Wake()
    {
        _cover = Add(new Shade(isDark: false));
        // A click beside the window closes it. Activated switches the cover off in a fight.
        _cover.Get<HitBox>().Clicked += Close;
        _window = Add(new WindowFrame("Battle_ToolTip_Consumables", Width, Height, this, nameof(Close)));
        var page = _window.Page;
        _list = _window.Add(new ScrollView(page.Size) { Position = page.Centre });
        _list.Add(new ScrollBar(_list));
    }

    public override void Activated()
    {
        base.Activated();
        _window?.Active = true;
        _window?.Position = IsInBattle ? OverBattle : OverSheet;
        _cover?.Active = !IsInBattle;
        // Built anew at each showing, as counts, the user and what can be used may have changed.
        BuildRows();
    }

    public override void Deactivated()
    {
        base.Deactivated();
        ControllerSelector.Instance.Close(exit: false);
    }

    /// <summary>Leaves without using anything.</summary>
    public override void Close()
    {
        // While aiming, this gives up the target and not the panel: ChooseTarget sees the prompt
        // gone, and UseItem brings the list back.
        if (_selectedItem is not null && Prompt is { IsShown: true } prompt)
        {
            prompt.Cancel();
            return;
        }

        Leave();
    }

    protected override bool PerformKey(string evt)
    {
        switch (evt)
        {
            case InputEvents.Action2:
            // The condition belongs to this key alone; Action2 closes outside fights as well.
            case InputEvents.BattleConsumables when IsInBattle:
                Close();
                return true;
            case InputEvents.BattleAttack or InputEvents.BattleSkill1 or InputEvents.BattleSkill2 or InputEvents.BattleSkill3 or InputEvents.BattleSkill4
                or InputEvents.BattleShield or InputEvents.BattleChicken when IsInBattle:
                // Another command replaces this one, as soon as the menu is back.
                Leave();
                if (Scene.Current.Find<PlayerBattleScreen>() is { } menu)
                    menu.RunCommandWhenShown(evt);
                return false;
            default:
                return base.PerformKey(evt);
        }
    }

    /// <summary>The row with this number was pressed.</summary>
    public void SelectItem(int row)
    {
        // Row numbers without a pressable item find nothing here.
        if (!_items.TryGetValue(row, out var item) || _user is null)
            return;
        _selectedItem = item;
        // In a fight the aiming that follows is itself the confirmation, so no question is asked.
        if (IsInBattle && NeedsAim(item))
        {
            _confirmedUseItem = true;
            return;
        }

        // An item for all friends is asked about with the first friend who gains by it. If it is
        // wasted on everyone, the question is about the user, and so can warn of the waste.
        var needy = item.ReachesAllFriends ? Party.Current.Players.Values.FirstOrDefault(friend => !item.IsWastedOn(friend)) : null;
        LanguageHelper.QuestionUseItem(item, needy ?? _user, out var title, out var question, out var isWasted);
        PopupQuestion.Show(new()
        {
            Title = title,
            Message = question,
            IsCareful = isWasted,
            Answered = yes => _confirmedUseItem = yes,
        });
    }

    /// <summary>
    /// Follows from the chosen item and the window that ShowList hides, so there is no flag of its
    /// own to keep in step.
    /// </summary>
    private bool IsAiming => _selectedItem is not null && _window is { Active: false };

    protected override int FirstFocus
    {
        get
        {
            // A remembered button that is no longer among the choices gives -1, and the search
            // goes on below.
            if (IsAiming && _aim is { } aim && FocusButtons().ToList().IndexOf(aim) is >= 0 and var index)
                return index;
            if (IsAiming && _selectedItem is { TargetType: not ItemTargetType.TargetEnemies } item)
            {
                var raises = item.GetIntAttribute(ItemAttributeType.Resurrect) > 0;
                // Raising looks among the dead and healing among the living; mana decides only for
                // an item that does neither.
                var heals = raises || item.GetIntAttribute(ItemAttributeType.Heal) > 0;
                return heals || item.GetIntAttribute(ItemAttributeType.RecoverMana) > 0
                    ? PlayerBattleScreen.MostInNeed(FocusButtons(), member => member.IsDead == raises && !item.IsWastedOn(member), wantsMana: !heals) : 0;
            }

            // Monsters are judged by the damage left after their resistance: 10 damage against a
            // resistance of 3 counts as 7.
            if (IsAiming && _selectedItem is { } thrown)
                return PlayerBattleScreen.FirstAim(FocusButtons(), monster => thrown.GetIntAttribute(ItemAttributeType.DealDamage) - monster.ResistDamage);
            var rows = FocusButtons().ToList();
            var hinted = rows.FindIndex(static button => button.Find<ListRow>()?.Icon is { } icon && ButtonHints.Current.IsOn(icon.Object));
            if (hinted >= 0)
                return hinted;
            // Back from aiming or a declined question, the focus returns to the row of the item
            // chosen last. Without a match -1 becomes 0, the first row.
            return Math.Max(0, rows.FindIndex(button => button.Find<ListRow>()?.Name == $"Item {_selectedItem?.Name}"));
        }
    }

    public override void OnAxisMovement(string evt, Vector2 movement)
    {
        base.OnAxisMovement(evt, movement);
        // Read after the base has handled the movement. A stick at rest sends zero and leaves the
        // remembered aim alone.
        if (movement != default && IsAiming)
            _aim = ControllerSelector.Instance.CurrentSelection;
    }

    protected override IReadOnlyList<SimpleButton> FocusButtons()
    {
        if (!IsAiming)
            return base.FocusButtons();
        if (_selectedItem?.TargetType != ItemTargetType.TargetEnemies)
            return HUD.Instance?.PlayerButtons.FindAll(static seat => seat.IsActiveInScene) ?? [];
        var places = MonsterManager.Current.GetTargetableMonsterSlots();
        // Empty places drop out, and so do monsters the prompt refuses. Without a prompt the
        // comparison with null lets every monster through.
        return [.. places.Where(static place => place.Monster is { } monster && Prompt?.CanPick(monster) != false).Buttons];
    }

    private static bool NeedsAim(Item item) => item.TargetType != ItemTargetType.TargetSelf && !item.ReachesAllFriends;

    /// <summary>
    /// Steps back only if this panel is the current one, so that another panel is not closed in its
    /// place. Clearing the item also ends IsAiming.
    /// </summary>
    private void Leave()
    {
        _selectedItem = null;
        if (Screens.CurrentPanelState == PanelStates.UseItem)
            Screens.Trigger(PanelStates.Back);
    }
}
