/*
 * Holds the state of the workshop and turns clicks, drags and keys into changes of it. Every
 * change of the bench in use goes through _slots and the two result fields and is then followed by
 * UpdateCraftTab, which refreshes the bag, finds the matching recipe and redraws slots, result,
 * marks and button. CurrentTab decides whether the big button crafts or lays out a recipe.
 * Activated resets all this when the screen opens, and Deactivated clears the bench.
 */
namespace FiveChairs.Screens;

/// <summary>
/// The workshop: known recipes at the left, the workbench at the right, the bag below it. What lies on the bench is still the party's;
/// the bag only doesn't show it twice.
/// </summary>
public sealed partial class CraftingScreen : GameScreen
{
    public static ScreenRow Row => new("Panel-Crafting", ScreenList.SheetDepth, static () => [new CraftingScreen()], PanelStates.Crafting)
    {
        Holds = HeldTalk.Remarks,
    };

    private const int ResultSlot = -1;

    /// <summary>
    /// Null is a free place, and gaps between parts are allowed.
    /// </summary>
    private readonly Item?[] _slots = new Item?[Workshop.MostParts];
    /// <summary>
    /// While this or _craftedGoodie is set, the places are empty: laying down a part clears both,
    /// and the animation sets them after emptying the bench.
    /// </summary>
    private Item? _crafted;
    private Goodie? _craftedGoodie;
    /// <summary>
    /// Worked out from the parts by UpdateCraftTab. It may be a recipe the campaign doesn't know
    /// yet, so check KnownRecipeSelected before giving away its result.
    /// </summary>
    private ICraftRecipe? _selectedRecipe;
    private bool _isRefused; // what is chosen in the bag: it was laid on the bench in vain

    /// <summary>What the one button does: craft what lies on the bench, or put the chosen recipe's parts there.</summary>
    private enum Tab
    {
        Crafting = 0,
        Recipes = 1,
    }

    private Tab CurrentTab { get; set; }

    /// <summary>
    /// A new list on each call, with the gaps left out: callers may add to it without changing the
    /// bench, but an index in it isn't a place.
    /// </summary>
    private List<Item> Ingredients => [.. _slots.OfType<Item>()];

    /// <summary>The campaign knows what comes of what lies there.</summary>
    private bool KnownRecipeSelected => Workshop.Knows(_selectedRecipe);

    private Item? CurrentResultingItem => _selectedRecipe is { MultiResult: true } ? Item.RandomCharm : _selectedRecipe?.ResultingItem;

    public override void Activated()
    {
        base.Activated();
        CurrentTab = Tab.Crafting;
        // Cleared before UpdateCraftTab, or the button would stay off after an animation that was
        // interrupted. The recipes are built before it too, because its ShowMark goes through
        // them.
        _craftingAnimation = null;
        _chosenRecipe = null;
        RestoreSlotPositions();
        EmptySlots();
        BuildRecipes();
        UpdateCraftTab();
        ShowInventoryInfo(0);
        WindowOpening.Open(_root);
        _decorations.Reveal(ResolutionChange.IsLandscape(), dontChangeDarkening: false);
    }

    public override void Deactivated()
    {
        base.Deactivated();
        EmptySlots();
    }

    /// <summary>Puts a thing from the bag on the bench; unique things and instruments stay out of it.</summary>
    public bool SetIngredientSlotItem(int inventoryIndex, int slotIndex)
    {
        // Returns whether the thing was laid down. ResultSlot is refused by the range check, so
        // nothing can be put in the place of the result.
        if (_craftingAnimation is not null || slotIndex is < 0 or >= Workshop.MostParts)
            return false;
        if (_inventory.GetItem(inventoryIndex) is not { } item)
            return false;
        if (!Workshop.Takes(item))
        {
            // Selecting the thing clears _isRefused, so the flag is set after it, and the
            // description is then written a second time.
            ShowInventoryInfo(inventoryIndex);
            _isRefused = true;
            RemoveHighlight(); // it says why
            return false;
        }

        // A part already lying there is simply replaced; it shows in the bag again, as it is no
        // longer among the things UpdateCraftTab withholds.
        PutDown(item, slotIndex);
        SetSelectedSlot(slotIndex);
        return true;
    }

    public Item? InBag(int index) => _inventory.GetItem(index);

    /// <summary>A part, or what was made.</summary>
    public object? OnBench(int slotIndex) => slotIndex == ResultSlot ? (object?)_crafted ?? _craftedGoodie : _slots[slotIndex];

    /// <summary>Puts it into the next free place.</summary>
    public void HandleInventoryDoubleTap(int index)
    {
        // On a full bench IndexOf gives -1, and Max turns that into 0, so the thing takes the
        // first part's place.
        var free = Array.IndexOf(_slots, null);
        if (!SetIngredientSlotItem(index, Math.Max(0, free)) || !ControllerSelector.Instance.Initialized)
            return;
        // With keys or a pad the selection stays in the bag. If the last of four things was laid
        // down, index 3 is out of range with three left, and Min gives 2.
        ShowInventoryInfo(Math.Min(index, _inventory.ItemCount - 1));
        ControllerSelector.Instance.Reset();
    }

    public void ReturnToInventory(int slotIndex)
    {
        if (_craftingAnimation is not null)
            return;
        // Remembered before the place is cleared, and looked up only after UpdateCraftTab has put
        // it back into the bag. A piece of furniture isn't an Item, so none is selected for it.
        var item = slotIndex == ResultSlot ? _crafted : _slots[slotIndex];
        if (slotIndex == ResultSlot)
            (_crafted, _craftedGoodie) = (null, null);
        else
            _slots[slotIndex] = null;
        UpdateCraftTab();
        if (item is not null)
            ShowInventoryInfo(_inventory.GetItemIndex(item));
    }

    /// <summary>The screen's one big button.</summary>
    public void CraftButtonPress()
    {
        // Laying out checks its own conditions. Crafting needs both routine tests: _attempt blocks
        // a second press while the question is open, _craftingAnimation while the hammer falls.
        if (CurrentTab == Tab.Recipes)
            UseRecipe();
        else if (_craftButton is { IsEnabled: true } && _craftingAnimation is null && _attempt is not { IsDone: false })
            _attempt = Run(StartCrafting());
    }

    protected override bool PerformKey(string evt)
    {
        var focused = ControllerSelector.Instance.CurrentSelection;
        // The order of cases matters. A selected bag item takes Action2 before a recipe row does,
        // and paging through rows is tried before the same tab events sort the list. Keys that no
        // case takes go to the base class.
        switch (evt)
        {
            case InputEvents.Confirm when focused?.Find<CraftingDragItem>() is not null:
            case InputEvents.Action2 when _inventory.SelectedItem is not null:
                HandleInventoryDoubleTap(_inventory.SelectedIndex);
                break;
            case InputEvents.Action2 when focused?.Find<RecipeListItem>() is not null:
                LookAtNextPart();
                break;
            case InputEvents.Confirm when focused?.Find<CraftingDragItemAway>() is { } place:
                ReturnToInventory(place.SlotIndex);
                break;
            case InputEvents.Confirm when focused?.Find<RecipeListItem>() is not null:
                _craftButton?.ControllerClick();
                break;
            case InputEvents.Confirm when focused is null && _craftButton is { IsEnabled: true }: // else the key shows the focus
                _craftButton.ControllerClick();
                // If no attempt is waiting, for instance because the button just laid out a
                // recipe, the focus is shown again; an open question is left alone.
                if (_attempt is not { IsDone: false })
                    ControllerSelector.Instance.ShowAnew();
                break;
            case InputEvents.Action3:
                // Takes back the last part. On an empty bench FindLastIndex gives -1, which would
                // mean ResultSlot; Max turns it into the empty place 0, so the result stays.
                ReturnToInventory(Math.Max(0, Array.FindLastIndex(_slots, static item => item is not null)));
                break;
            case var _ when focused?.Find<RecipeListItem>() is not null && RowsAway(evt) is not 0 and var rows:
                LeafThrough(rows);
                break;
            case InputEvents.TabLeft:
                SortByIngredientsPress();
                break;
            case InputEvents.TabRight:
                SortByResultPress();
                break;
            default:
                return base.PerformKey(evt);
        }

        return true;
    }

    private void PutDown(Item item, int slotIndex)
    {
        (_crafted, _craftedGoodie) = (null, null);
        _slots[slotIndex] = item;
        UpdateCraftTab();
    }

    private void EmptySlots()
    {
        // Changes the state and draws nothing; while the screen is in use, UpdateCraftTab has to
        // follow.
        Array.Clear(_slots);
        (_crafted, _craftedGoodie) = (null, null);
        _selectedRecipe = null;
    }

    /// <summary>Shows what lies where, what it would make, and what is left in the bag.</summary>
    private void UpdateCraftTab()
    {
        // What the bag must not show: the parts and a crafted item. A crafted piece isn't an Item
        // and so isn't listed.
        List<Item> elsewhere = Ingredients;
        if (_crafted is not null)
            elsewhere.Add(_crafted);
        _inventory.UpdateInventory(elsewhere);
        // Parts that would be built in vain count as no recipe, so nothing is previewed for them.
        // An enchantment has to be given its parts here, before ShowResult asks for its item.
        _selectedRecipe = Workshop.BuiltInVain(Ingredients) is null ? CraftRecipeStorage.Instance.GetRecipeWithIngredients(Ingredients) : null;
        if (_selectedRecipe is GenericRecipe generic)
            generic.SetIngredients(Ingredients);
        for (var i = 0; i < Workshop.MostParts; i++)
        {
            _craftSlots[i].Show(_slots[i]);
            _craftSlots[i].IsNew = false;
        }

        _returnKey.Show(Array.Exists(_slots, static part => part is not null) ? InputEvents.Action3 : "", new(27, -25));
        ShowResult();
        ShowMark();
        UpdateButton();
    }

    private void UpdateButton()
    {
        ShowHint();
        if (_craftButton is not { } button)
            return;
        var isCrafting = CurrentTab == Tab.Crafting;
        button.Text = isCrafting
            ? Texts.Current.Get("Crafting_CraftButtonLabel_Crafting", Texts.DefaultSheet, Helper.PriceOnButton(Workshop.Cost))
            : Texts.Current.Get("Crafting_CraftButtonLabel_Recipes");
        // Too little gold only changes the colour. The button stays enabled, so that a press
        // reaches StartCrafting, which offers to get more.
        button.Look = !isCrafting || Purse.Current.CanAfford(Workshop.Cost) ? ButtonLook.Green : ButtonLook.Brown;
        button.NeedsCalm = isCrafting;
        button.IsEnabled = _craftingAnimation is null && (isCrafting ? Ingredients.Count >= Workshop.FewestParts : Workshop.CanLayOut(_chosenRecipe));
        LeadAside();
    }

    [Setup("workshop")]
    private static void Show() => BagSetups.Show(PanelStates.Crafting, static () => LayOut());

    /// <summary>A part of a recipe is looked at.</summary>
    [Setup("workshop-part")]
    private static void ShowPart() => BagSetups.Show(PanelStates.Crafting, static () => GameManager.Instance.DelayedAction(
        static () =>
        {
            var screen = ScreenHelper.Instance.GetScreen<CraftingScreen>();
            // Adding 2 picks the third part, by the same counting as in ChoosePart.
            screen?.ChoosePart((screen._recipes.FindIndex(static recipe => recipe.Id == "Bristle Vest") * Workshop.MostParts) + 2);
        },
        0.5f));

    /// <summary>The hammer has fallen.</summary>
    [Setup("workshop-made")]
    private static void ShowMade() => BagSetups.Show(PanelStates.Crafting, static () =>
    {
        // Goes straight to Craft, without StartCrafting's checks and question.
        if (LayOut() is { } screen)
            screen.Craft(screen.Ingredients);
    });

    private static CraftingScreen? LayOut()
    {
        var screen = ScreenHelper.Instance.GetScreen<CraftingScreen>();
        // If the recipe isn't in the list, nothing gets chosen, UseRecipe returns at once, and the
        // screen comes back with its bench unchanged.
        screen?.ChooseRecipe(screen._recipes.FindIndex(static recipe => recipe.Id == "Bristle Vest"));
        screen?.UseRecipe();
        return screen;
    }
}
