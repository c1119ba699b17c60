/*
 * Shows one member's figure, worn things and bag in a window, where things are put on, taken off,
 * eaten or drunk. Wake builds the parts and hands them to the base class through Doll, Inventory,
 * ItemStats and Title, so it has to run before anything that uses these. Slots report to this
 * screen as their IStash, while keys and pad buttons arrive in PerformKey. AfterConsuming and
 * FirstFocus share the bag slot last eaten from, which keeps the focus in place between bites.
 */
namespace FiveChairs.Screens;

/// <summary>The party's bag beside one member: dresses them and feeds them. It was opened from the character sheet.</summary>
public sealed class PlayerStash : DollScreen
{
    public static ScreenRow Row => new("Panel-PlayerStash", ScreenList.SheetDepth, static () => [new PlayerStash()], PanelStates.Inventory)
    {
        KeepsTavern = true,
        Holds = HeldTalk.All,
    };

    private const float Width = 564;
    private const float Height = 294;

    private readonly SceneObject _root = new("Stash");
    /// <summary>
    /// -1 fits no bag slot, so until something is eaten FirstFocus finds no match and falls back to
    /// the first button.
    /// </summary>
    private int _eatenFrom = -1;

    protected override PortraitStage Figure { get; } = new(isSheet: true) { Position = new(-184, 36), Scale = new(1.15f) };

    public override void Wake()
    {
        Add(new Shade());
        // The shade is added to the screen and the rest to this root, so the opening in Activated
        // is applied to the window without the shade.
        Object.Add(_root);
        var window = _root.Add(new WindowFrame("", Width, Height, this, nameof(Close)) { Position = new(0, -10) });
        _root.Add(Skin.Frame(Skin.Inset, 253, 214)).Position = new(-139, 5);
        _root.Add(Figure);
        AddMouth(Figure);
        Doll = _root.Add(new PaperDoll(this, DollLayout.Block(41, new(-78, -115), 196)) { Position = new(-61, 44) });
        Inventory = _root.Add(new PartyInventory(6, new(39.5f), new(44)) { Position = new(21.5f, 91.5f) });
        // The click names are empty because StashItemDrag.AddTo sets the click itself. Init runs
        // this customization after its own button settings, so AddTo can also turn HoverAsClick
        // off again.
        Inventory.Init("", "", nameof(PartyInventory.HighlightItem), nameof(PartyInventory.RemoveHighlight), Inventory,
            (slot, index) => StashItemDrag.AddTo(slot, this, SlotType.Stash, index));
        ItemStats = _root.Add(new ItemStatsDisplay(new(262, 112)) { IsForWearing = true, Position = new(131.5f, -82.5f) });
        // The tag names the same event that PerformKey answers with ShowSheet; change both
        // together.
        KeyTag.AddForPad(
            _root.Add(new SimpleButton("Stash_Sheet", this, nameof(ShowSheet)) { Look = ButtonLook.Brown, Size = new(253, 28), Position = new(-139, -124) }),
            InputEvents.CharacterSheet);
        window.AddForms(this, nameof(ChangeForm), isWide: false);
        Title = _root.Add(new CharacterTitlebar(window, this, nameof(PreviousPlayer), nameof(NextPlayer)));
    }

    // After a bite the focus stays there for the next one; elsewhere the same key would undress somebody.
    protected override int FirstFocus =>
        Math.Max(0, FocusButtons().ToList().FindIndex(button => button.Find<StashItemDrag>() is { } slot
            && (SelectedType == SlotType.None ? slot.SlotType == SlotType.Stash && slot.Index == _eatenFrom : IsFirstFocus(slot))));

    public override void Activated()
    {
        base.Activated();
        WindowOpening.Open(_root);
    }

    protected override void AfterConsuming()
    {
        // Read before the base class does its part, so nothing it does to the selection can alter
        // the remembered slot. After eating from slot 4 with nothing selected any more, FirstFocus
        // looks for the bag button with index 4.
        _eatenFrom = Inventory.SelectedIndex;
        base.AfterConsuming();
    }

    public void ShowSheet() => ScreenHelper.Instance.Trigger(PanelStates.CharacterSheet);

    /// <summary>Sheet, equipment and bag in one window, with the same thing chosen.</summary>
    public void ChangeForm()
    {
        // Taken before the form changes, so that the choice outlasts whatever the change does to
        // this screen. If the wide sheet isn't there afterwards, the choice is dropped.
        var (type, index) = (SelectedType, HandIndex);
        WindowForm.Change();
        ScreenHelper.Instance.GetScreen<PlayerSheetWide>()?.SetSelected(type, index);
    }

    /// <summary>Leaves the sheet too, from which it was opened.</summary>
    public override void Close()
    {
        HUD.UpdatePlayerHudVisibility();
        var screens = ScreenHelper.Instance;
        GoBack();
        // The state is looked at only after GoBack, as it tells where that led. Back is triggered
        // a second time only from the character sheet; from any other state one step is enough.
        if (screens.CurrentPanelState == PanelStates.CharacterSheet)
            screens.Trigger(PanelStates.Back);
    }

    protected override bool PerformKey(string evt)
    {
        switch (evt)
        {
            case InputEvents.TabLeft:
                PreviousPlayer();
                break;
            case InputEvents.TabRight:
                NextPlayer();
                break;
            case InputEvents.Action2:
            // The condition belongs to Confirm alone; Action2 uses the item wherever the focus is.
            // Confirm on a button that is no item slot goes on to the cases below.
            case InputEvents.Confirm when ControllerSelector.Instance.CurrentSelection?.Find<StashItemDrag>() is not null:
                StashUseItem();
                break;
            case InputEvents.CharacterSheet:
            // Without an initialized controller selector Confirm opens the sheet; with one, and no
            // item slot in focus, it is left to the base class.
            case InputEvents.Confirm when !ControllerSelector.Instance.Initialized:
                ShowSheet();
                break;
            default:
                return base.PerformKey(evt);
        }

        return true;
    }

    /// <summary>
    /// Leaves out the figure, which is a drop target and no stop for the focus. Buttons without a
    /// StashItemDrag stay in. FirstFocus counts its index in this shortened list.
    /// </summary>
    protected override IReadOnlyList<SimpleButton> FocusButtons() =>
        [.. base.FocusButtons().Where(static button => button.Find<StashItemDrag>() is not { SlotType: SlotType.WATC })];

    [Setup("stash-doll")]
    private static void Show() => BagSetups.Show(PanelStates.Inventory);

    /// <summary>Something to eat is chosen.</summary>
    [Setup("stash-food")]
    private static void ShowFood() => BagSetups.Show(PanelStates.Inventory, static () =>
        ScreenHelper.Instance.GetScreen<PlayerStash>()?.SetSelected(SlotType.Stash, 6));

    /// <summary>Three hands hold one thing.</summary>
    [Setup("stash-large")]
    private static void ShowLarge() => BagSetups.Show(PanelStates.Inventory, static () =>
    {
        if (Selected is not { } member || GameLibrary.Instance.FindItem("Three-Handed Sword") is not { } sword)
            return;
        member.Equipment.Weapons.Clear();
        // The same sword fills three entries, one for each hand, so the doll draws it as one large
        // slot once UpdatePlayer has run.
        member.Equipment.Weapons.AddRange([sword, sword, sword]);
        member.Equipment.NotifyOfEquipmentChange(false);
        ScreenHelper.Instance.GetScreen<PlayerStash>()?.UpdatePlayer();
    });
}
