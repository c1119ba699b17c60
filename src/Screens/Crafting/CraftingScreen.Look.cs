/*
 * Builds what the screen shows and decides what is described, previewed and hinted at. Wake
 * creates the fixed parts once: recipe list, bench, button, description and bag. After that, a
 * choice in the bag or on the bench clears the other choices and ends in RemoveHighlight, which
 * picks the description from the current tab and selection. Pointing at a bag item changes the
 * description until RemoveHighlight restores it. ShowResult, ShowHint and DescribeResult read the
 * bench state that UpdateCraftTab has worked out, so they have to run after it.
 */
using System.Numerics;

namespace FiveChairs.Screens;

public sealed partial class CraftingScreen
{
    private const float Preview = 0.5f;

    private static readonly Vector2 ResultPlace = new(206, 68.5f);
    private static readonly Rect ListRoom = new(-266, -140, 210, 232);

    // What stands around the workshop, for windows that are wider or higher than it.
    private static readonly BackgroundDecorations.Settings Surroundings = new()
    {
        Left = "scenery-barrels", LeftStart = new(-520, -140), LeftEnd = new(-334, -140),
        Right = "scenery-cart", RightStart = new(520, -140), RightEnd = new(338, -140),
        Top = "scenery-laundry", TopStart = new(0, 420), TopEnd = new(0, 182),
    };

    private readonly BackgroundDecorations _decorations = new();
    private readonly SceneObject _root = new("Workshop");
    /// <summary>
    /// Filled by AddBench; place i here shows what lies in _slots[i], so both are read with the
    /// same index.
    /// </summary>
    private readonly List<SlotRefHelper> _craftSlots = [];
    private readonly KeyTag _returnKey = new(isForPadOnly: true);
    private readonly SlotRefHelper _resultSlot = new(58) { Name = "Result", Position = ResultPlace };
    private readonly Sprite _hammer = new("item-hammer", new(34, 34)) { Name = "Hammer", Position = new(246, 38), Depth = 6 };
    private PartyInventory _inventory = null!; // made when the screen wakes

    // Between the mat and the edge, as far as the hammer.
    private readonly Label _howToAdd = new Line { MaxLines = 2, Position = new(93, 26), Size = new(262, 21), Depth = 1 }.OnPicture();
    /// <summary>
    /// The devices that the hint was last written for; EachFrame compares them with Hand and
    /// rewrites the text when they differ.
    /// </summary>
    private (bool Keys, bool Pad) _hintedFor;
    private ItemStatsDisplay? _itemStats;
    private SimpleButton? _craftButton;

    // What the player holds: keys, a pad, or else the mouse.
    private static (bool Keys, bool Pad) Hand => (ControllerSelector.Instance.Initialized, InputManager.UsesPad);

    protected override int FirstFocus
    {
        get
        {
            // Who lays one thing after the other stays in the bag, and isn't put on the button that costs gold.
            var wanted = CurrentTab == Tab.Recipes ? _rows?.At(_recipes.FindIndex(recipe => recipe == _chosenRecipe))?.Button
                : _inventory.SelectedItem is not null ? _inventory.InventorySlots[_inventory.SelectedIndex].Button
                : _crafted is null && _craftedGoodie is null ? _craftButton
                : _resultSlot.Button;
            // The position counts through FocusButtons, so it is valid only for the list as it is
            // now. A disabled craft button, for example, isn't listed: IndexOf gives -1, and the
            // focus falls back to 0, the first sort tab.
            return Math.Max(0, FocusButtons().ToList().IndexOf(wanted!)); // none is in no list
        }
    }

    /// <summary>
    /// Has to run before Activated, which already uses the bag, the rows and the bench slots made
    /// here. Handlers are passed by name, so renaming one of these methods must keep the nameof in
    /// step.
    /// </summary>
    public override void Wake()
    {
        Add(new Shade(isDark: false));
        Add(_decorations).Init(Surroundings);
        Object.Add(_root);
        _root.Add(new WindowFrame("Bubbles_Dm_Menu_Item_Crafting", 564, 294, this, nameof(Close)) { Position = new(0, -10) });
        AddRecipeList();
        AddBench();
        _craftButton = _root.Add(new SimpleButton("", this, nameof(CraftButtonPress))
        {
            Name = "Button-Craft", Size = new(190, 34), Position = new(110, -8.5f),
        });
        _craftButton.Label?.FontSize = Skin.HeadingText;
        _itemStats = _root.Add(new ItemStatsDisplay(new(310, 42), isFlat: true) { Position = new(110.5f, -54.5f) });
        var bag = _root.Add(new SceneObject("Bag") { Position = new(-28.5f, -96) });
        _inventory = new PartyInventory(9, new(32, 32), new(34.8f, 34.8f));
        bag.Add(_inventory);
        // Each bag slot gets a CraftingDragItem with its index; PerformKey looks for that
        // component to tell that the focus is in the bag.
        _inventory.Init(nameof(ShowInventoryInfo), nameof(HandleInventoryDoubleTap), nameof(HighlightItem), nameof(RemoveHighlight), this,
            (slot, index) => slot.Foreground.Object.Attach(new CraftingDragItem(this, index)));
        _inventory.KeepFocusFromBelow();
    }

    public override void EachFrame()
    {
        if (_hintedFor != Hand)
            ShowHint();
    }

    /// <summary>Shows a thing of the bag.</summary>
    public void ShowInventoryInfo(int index)
    {
        // The tab comes first, because RemoveHighlight below would otherwise describe the chosen
        // recipe instead of the thing.
        SetTab(Tab.Crafting);
        MarkSlots(null);
        (_inventory.SelectedIndex, _isRefused) = (index, false);
        RemoveHighlight();
    }

    /// <summary>Shows what lies in a place of the bench; -1 is the result.</summary>
    public void SetSelectedSlot(int slotIndex)
    {
        // Takes ResultSlot or the index of a bench place; another number would fail in
        // _craftSlots. Setting the bag's index to -1 keeps a bag item from winning in
        // RemoveHighlight.
        SetTab(Tab.Crafting);
        _inventory.SelectedIndex = -1;
        MarkSlots(slotIndex == ResultSlot ? _resultSlot : _craftSlots[slotIndex]);
        RemoveHighlight();
    }

    public void HighlightItem(int index)
    {
        _inventory.HighlightItem(index);
        if (_inventory.HighlightedItem is { } item)
            _itemStats?.ShowItem(item);
    }

    /// <summary>Describes what is chosen again.</summary>
    public void RemoveHighlight()
    {
        _inventory.RemoveHighlight();
        // The first case that fits wins: a recipe, a refused thing, a thing in the bag, a part on
        // the bench. An empty place or the marked result slot fits none of them, since the search
        // covers just the bench places and needs a part there, and so leads to DescribeResult.
        if (CurrentTab == Tab.Recipes)
            DescribeRecipe();
        else if (_inventory.SelectedItem is { } unfit && _isRefused)
            _itemStats?.ShowSpecialInfo(unfit, Texts.Current.Get("Crafting_TooGood"));
        else if (_inventory.SelectedItem is { } item)
            _itemStats?.ShowItem(item);
        else if (_craftSlots.FindIndex(static slot => slot.IsSelected) is >= 0 and var index && _slots[index] is { } part)
            _itemStats?.ShowItem(part);
        else
            DescribeResult();
    }

    /// <summary>
    /// Built anew for each call, because the entries depend on the state: bench places count only
    /// when filled, the result only when it is real, and bag slots only up to ItemCount. Rows that
    /// the list doesn't have come back as null and are dropped by OfType.
    /// </summary>
    protected override IReadOnlyList<SimpleButton> FocusButtons() =>
    [
        .. _sortButtons.Select(static tab => tab.Button),
        .. Enumerable.Range(0, _recipes.Count).Select(index => _rows?.At(index)?.Button).OfType<SimpleButton>(),
        .. _craftSlots.Where((_, index) => _slots[index] is not null).Select(static slot => slot.Button),
        .. _crafted is not null || _craftedGoodie is not null ? [_resultSlot.Button] : Array.Empty<SimpleButton>(),
        // Nobody leaves while the hammer falls.
        .. _craftButton is { } button && (button.IsEnabled || _craftingAnimation is not null) ? [button] : Array.Empty<SimpleButton>(),
        .. _inventory.InventorySlots.Take(_inventory.ItemCount).Select(static slot => slot.Button),
    ];

    private void AddBench()
    {
        _root.Add(new Sprite("workbench", new(310, 100)) { Position = new(110.5f, 62) });
        _root.Add(new Sprite("ui-arrow-right", new(24, 24)) { Position = new(142.5f, 68.5f), Colour = Skin.Gold, Depth = 1 });
        // The places stand 50.3 apart, at x = -7, 43.3, 93.6 and so on, level with the arrow and
        // the result.
        for (var i = 0; i < Workshop.MostParts; i++)
        {
            var slot = _root.Add(new SlotRefHelper(45) { Name = $"Place {i + 1}", Position = new(-7 + (i * 50.3f), 68.5f) });
            _craftSlots.Add(slot);
            Bind(slot, i);
        }

        // Needs the loop above, since the tag hangs on the last place; UpdateCraftTab shows it
        // while any part lies on the bench.
        _craftSlots[^1].Add(_returnKey);

        _root.Add(_howToAdd);
        _root.Add(_resultSlot);
        Bind(_resultSlot, ResultSlot);
        _root.Add(_hammer);

        // The result is bound like a place, with ResultSlot as its index, so SetSelectedSlot,
        // ReturnToInventory and the drag component must all expect -1.
        void Bind(SlotRefHelper slot, int index)
        {
            slot.Button.SetClickDelegate(nameof(SetSelectedSlot), this, index);
            slot.Button.SetDoubleClickDelegate(nameof(ReturnToInventory), this, index);
            slot.Button.HoverAsClick = true;
            slot.Foreground.Object.Attach(new CraftingDragItemAway(this, index));
            slot.Show(null);
        }
    }

    private void MarkSlots(SlotRefHelper? chosen)
    {
        // At most one slot stays selected; null clears them all, the result included.
        foreach (var slot in _craftSlots.Append(_resultSlot))
            slot.IsSelected = slot == chosen;
    }

    // What is real stands there in full strength, what would be at half; what nobody knows yet isn't seen.
    private void ShowResult()
    {
        var isReal = _crafted is not null || _craftedGoodie is not null;
        // A finished piece comes first. The recipe's piece is considered only while nothing real
        // lies there, so a preview can't cover a crafted item.
        var piece = _craftedGoodie ?? (isReal ? null : _selectedRecipe?.ResultingGoodie);
        var isKnown = KnownRecipeSelected || _selectedRecipe is { MultiResult: true };
        // A piece of furniture is no Item, so the slot is shown without one and gets the piece's
        // picture and name afterwards. A recipe with several results appears as a random charm
        // even before it is known.
        _resultSlot.Show(_crafted ?? (isKnown && piece is null ? CurrentResultingItem : null));
        _resultSlot.IsNew = false;
        if (piece is not null)
            (_resultSlot.Foreground.Picture, _resultSlot.Foreground.Thing) = (piece.IconName, piece.Name);
        _resultSlot.Foreground.Alpha = isReal ? 1 : Preview;
        // Only what is real can be taken away.
        _resultSlot.Foreground.Get<HitBox>().IsEnabled = isReal;
    }

    // The names of what has to be bought or found, or how to begin.
    private void ShowHint()
    {
        // Noted before any return, or EachFrame would rewrite the hint in every frame.
        _hintedFor = Hand;
        if (CurrentTab == Tab.Recipes && _chosenRecipe is CraftRecipe chosen)
        {
            // A cheaper price takes the second line; only without one does the key for looking at
            // parts go there. If both lines don't fit, the second is given up.
            var more = CheaperOffer(chosen);
            if (more.Length == 0 && ItemStatsDisplay.KeyFor(InputEvents.Action2) is { Length: > 0 } key)
                more = Texts.Current.Get("Crafting_LookAtParts", parameters: key);
            _howToAdd.Active = true;
            _howToAdd.Text = more.Length > 0 ? $"{chosen.Needs}\n{more}" : chosen.Needs;
            if (!_howToAdd.Fits)
                _howToAdd.Text = chosen.Needs; // these count
            return;
        }

        var about = CurrentTab == Tab.Crafting && KnownRecipeSelected ? AboutResult() : "";
        // With enough parts and nothing to say about the result, the label is hidden.
        _howToAdd.Active = about.Length > 0 || Ingredients.Count < Workshop.FewestParts;
        _howToAdd.Text = about.Length > 0 ? about : ItemStatsDisplay.HowTo("Crafting_HowToAdd");
    }

    private string AboutResult()
    {
        // A recipe with several results lists their names; any other can only point out that its
        // result is sold for less.
        if (_selectedRecipe is not CraftRecipe { MultiResult: true } surprise)
            return CheaperOffer(_selectedRecipe);
        return Texts.Current.Get("Crafting_OneOf", parameters: Helper.Listed(surprise.Results.Select(static item => item.ItemName(1))));
    }

    private static string CheaperOffer(ICraftRecipe? recipe) =>
        Workshop.CheaperPriceOf(recipe) is { } price ? Texts.Current.Get("Crafting_SoldForLess", parameters: price) : "";

    private void DescribeResult()
    {
        // Chooses as ShowResult does, so that text and picture agree; change both together. With
        // nothing known, ShowItem receives null.
        var piece = _craftedGoodie ?? (_crafted is null ? _selectedRecipe?.ResultingGoodie : null);
        if (piece is not null)
            _itemStats?.ShowFurniture(piece);
        else
            _itemStats?.ShowItem(_crafted ?? (KnownRecipeSelected || _selectedRecipe is { MultiResult: true } ? CurrentResultingItem : null));
    }

    private void SetTab(Tab tab)
    {
        // Leaving the recipes also drops the chosen one, so _chosenRecipe is set just while the
        // recipe tab is current. UpdateButton runs last because it reads both.
        if (CurrentTab == tab)
            return;
        CurrentTab = tab;
        if (tab == Tab.Crafting)
            MarkRecipe(null);
        UpdateButton();
    }
}
