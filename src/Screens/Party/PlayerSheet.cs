/*
 * Shows the selected member in a window: values and skills through PlayerStats, and a column of
 * buttons that gives way to the conditions in a fight. Wake builds the parts, Activated subscribes
 * to the character events and fills them, and Deactivated unsubscribes. The member isn't stored
 * but read from MasterManager whenever it is needed, so stepping to a neighbour means changing the
 * chair and refreshing. UpdateStats sets which buttons are shown and then has LeadDown lay the
 * ways of the focus between them.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// The sheet of the member whose seat was chosen. One steps to the neighbours, improves skills, and goes on to the equipment; in a
/// fight it shows what somebody suffers from.
/// </summary>
public sealed partial class PlayerSheet : GameScreen
{
    public static ScreenRow Row => new("Panel-PlayerSheet", ScreenList.SheetDepth, static () => [new PlayerSheet()], PanelStates.CharacterSheet)
    {
        KeepsTavern = true,
        Holds = HeldTalk.All,
    };

    private const float Width = 488;
    private const float Height = 294;

    private static readonly Vector2 LowButton = new(128, 27);

    private readonly SceneObject _root = new("Sheet");
    private readonly SimpleButton _inventoryButton = new("PlayerSheet_Stash");
    private readonly SimpleButton _useItemButton = new("PlayerSheet_UseItem");
    private readonly SimpleButton _editCharButton = new("PlayerSheet_Edit");
    private CharacterTitlebar? _title;
    private FormButton? _formButton;

    public PlayerStats Stats => field ??= new(isSheet: true); // hundreds of parts: not before they are needed

    private static MasterManager? Master => MasterManager.Instance;

    /// <summary>
    /// Null without a manager or a chosen member; the refreshing methods then leave the sheet as it
    /// was.
    /// </summary>
    private static PlayerCharacter? SelectedPlayer => Master?.SelectedPlayer;

    private static bool IsInBattle => Master is { IsInBattleMode: true };

    /// <summary>
    /// Uses the skill's index as an index into FocusButtons, which works only while Stats.Buttons
    /// stands first there. With no skill chosen, -1 becomes 0.
    /// </summary>
    protected override int FirstFocus => Math.Max(0, Stats.SelectedSkill);

    /// <summary>Shows it anew when something changed that it can't notice.</summary>
    public static void UpdateScreen()
    {
        // A closed sheet needs nothing, as Activated fills it anew. The conditions aren't rebuilt
        // here.
        if (ScreenHelper.Current?.GetScreen<PlayerSheet>() is { IsActiveInScene: true } sheet)
            sheet.UpdateStats();
    }

    public override void Wake()
    {
        Add(new Shade());
        Object.Add(_root);
        var window = _root.Add(new WindowFrame("", Width, Height, this, nameof(Close)) { Position = new(0, -10) });
        _formButton = window.AddForms(this, nameof(ChangeForm), isWide: false);
        _root.Add(Stats);
        // Another page can show or hide the button for improving, so both the list of buttons that
        // take the focus and the ways between them must be renewed.
        Stats.PageChanged += () =>
        {
            ControllerSelector.Instance.Renew(FocusButtons());
            LeadIn();
        };
        _title = _root.Add(new CharacterTitlebar(window, this, nameof(PreviousPlayer), nameof(NextPlayer)));
        Stats.LeadUpTo(_title.Arrows);
        AddButton(_inventoryButton, "chest_icon", -99, nameof(Inventory));
        // This button and the next share one place and one pad key, which works because
        // UpdateStats never shows both.
        AddButton(_useItemButton, "item-potion", -127, nameof(UseItem));
        AddButton(_editCharButton, "ui-arrow-right", -127, nameof(EditCharacter));
        KeyTag.AddForPad(_useItemButton, InputEvents.Action2);
        KeyTag.AddForPad(_editCharButton, InputEvents.Action2);
        _root.Add(new Sprite("pencil") { Position = new(192, -152), Depth = 2 }).Object.Rotation = 7;
        _root.Add(_conditions);
    }

    public override void Activated()
    {
        base.Activated();
        // Must be paired with the removal in Deactivated. The events belong to all characters and
        // not to this sheet, so a handler left behind would go on updating a closed one.
        Character.Events.ConditionsChanged += UpdateConditions;
        Character.Events.StatsChanged += UpdateStats;
        UpdateStats();
        // Needs the member that UpdateStats has just handed to Stats.
        Stats.SelectImprovable();
        UpdateConditions();
        WindowOpening.Open(_root);
    }

    public override void Deactivated()
    {
        base.Deactivated();
        Character.Events.ConditionsChanged -= UpdateConditions;
        Character.Events.StatsChanged -= UpdateStats;
    }

    public void UpdateStats()
    {
        if (SelectedPlayer is not { } member)
            return;
        Stats.SetCharacter(member, visualFX: false);
        _title?.UpdateTitlebar(member);
        _formButton?.Active = !IsInBattle;
        _inventoryButton.Active = !IsInBattle && !QuestBook.Current.FormingInitialParty;
        // Outside a fight either this button or the one for using items is shown, depending on
        // whether the member can be edited; in a fight neither is.
        _editCharButton.Active = !IsInBattle && MasterManager.CanEditSelected;
        _useItemButton.Active = !IsInBattle && !MasterManager.CanEditSelected;
        // With nothing usable in the bag the button stays in sight but can't be pressed.
        _useItemButton.IsEnabled = Bag.Current.NumberOfUsableItemsOutsideBattle() > 0;
        // Comes last, because it picks its target by which buttons are active now.
        LeadDown();
    }

    public void NextPlayer() => Cycle(isNext: true);

    public void PreviousPlayer() => Cycle(isNext: false);

    public void Inventory() => ScreenHelper.Instance.Trigger(PanelStates.Inventory);

    /// <summary>Sheet, equipment and bag in one window.</summary>
    public void ChangeForm()
    {
        // Read before the change, which brings up the other form. A choice of -1 isn't handed on,
        // and the wide sheet keeps the skill it picks itself.
        var skill = Stats.SelectedSkill;
        WindowForm.Change();
        if (skill >= 0)
            ScreenHelper.Instance.GetScreen<PlayerSheetWide>()?.Stats.SelectSkill(skill);
    }

    public void EditCharacter() => ScreenHelper.Instance.Trigger(PanelStates.ResetPlayer);

    public void UseItem()
    {
        // Asked again here, since the key reaches this method whenever the button is shown, even
        // if it is disabled.
        if (Bag.Current.NumberOfUsableItemsOutsideBattle() > 0)
            SelectedPlayer?.StartUseItem();
    }

    public override void Close()
    {
        HUD.UpdatePlayerHudVisibility();
        if (ScreenHelper.Instance.CurrentPanelState == PanelStates.Victory)
            Active = false; // the spoils stay in sight
        else
            GoBack();
    }

    protected override bool PerformKey(string evt)
    {
        switch (evt)
        {
            // The guard does the work itself: SelectSkillByKey chooses the skill and tells whether
            // the key was meant for it. Standing first, it goes before all other uses of the key.
            case var _ when Stats.SelectSkillByKey(evt):
                break;
            // On a skill the key improves it; elsewhere it presses what has the focus.
            case InputEvents.Confirm when Stats.UpgradeSkillButton is { IsActiveInScene: true, IsEnabled: true } && IsOnSkill:
                Stats.UpgradeSkill();
                break;
            // One key for two buttons, of which at most one is active. In a fight neither is, and
            // the key goes on to the base class.
            case InputEvents.Action2 when _editCharButton.Active:
                EditCharacter();
                break;
            case InputEvents.Action2 when _useItemButton.Active:
                UseItem();
                break;
            case InputEvents.TabRight:
                NextPlayer();
                break;
            case InputEvents.TabLeft:
                PreviousPlayer();
                break;
            case InputEvents.CharacterSheet:
                Close();
                break;
            default:
                return base.PerformKey(evt);
        }

        return true;
    }

    /// <summary>
    /// The skills must stay first, for FirstFocus counts on it. Buttons that are hidden or disabled
    /// are left out, as are those Wake hasn't made yet. The conditions come last and are there only
    /// in a fight.
    /// </summary>
    protected override IReadOnlyList<SimpleButton> FocusButtons() =>
    [
        .. Stats.Buttons,
        .. new[] { Stats.UpgradeSkillButton, _inventoryButton, _useItemButton, _editCharButton, _formButton }
            .Concat(_title?.Arrows ?? []).OfType<SimpleButton>().Where(static button => button is { IsActiveInScene: true, IsEnabled: true }),
        .. ConditionButtons,
    ];

    /// <summary>
    /// With nothing focused this is true as well, so the confirm key then improves the chosen
    /// skill.
    /// </summary>
    private bool IsOnSkill => ControllerSelector.Instance.CurrentSelection is not { } focused || focused.Find<SkillSlot>() is not null;

    private void Cycle(bool isNext)
    {
        if (Master is not { } master)
            return;
        // Changing the chair changes SelectedPlayer, but the icons belong to the old member until
        // UpdateConditions replaces them.
        master.LastSelectedChair = Helper.GetNextPlayer(master.LastSelectedChair, isNext);
        UpdateStats();
        UpdateConditions();
    }

    // In a fight the conditions stand where the buttons are otherwise.
    private void LeadDown()
    {
        if (IsInBattle && Icons.FirstOrDefault() is { } condition)
        {
            Stats.LeadDownTo(condition.Button);
            condition.Button.Find<FocusWay>()?.Right = null; // to the next condition
            return;
        }

        // The button for the bag is hidden while the first party is formed; the way down then
        // leads to the one for editing.
        Stats.LeadDownTo(_inventoryButton.Active ? _inventoryButton : _editCharButton);
        LeadIn();
    }

    private void LeadIn() => Stats.LeadInFrom([_inventoryButton, _useItemButton, _editCharButton]);

    /// <summary>
    /// The buttons form one column and differ in picture, height and the method they call, which is
    /// found on this screen by its name.
    /// </summary>
    private void AddButton(SimpleButton button, string picture, float y, string method)
    {
        (button.Look, button.Size, button.Position) = (ButtonLook.Brown, LowButton, new(-163, y));
        button.SetClickDelegate(method, this);
        _root.Add(button);
        button.Add(new Sprite(picture, new(18, 18)) { Position = new(-46, 1.5f), Depth = 1 });
        button.Label?.Size = new(84, 20);
        button.Label?.Position = new(10, 1);
    }
}
