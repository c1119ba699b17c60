/*
 * Builds both sides of the screen once in Wake, then keeps the page, the trade buttons and the
 * ways of the focus in step with what is chosen. The parameterless Describe is the centre: it
 * takes the chosen thing, the bag's before the goods', and fills page, wearer and buttons from it.
 * Pointing at another thing goes through PointAt, which describes that one and hides the trade
 * buttons until Describe runs again. Inventory exists only from Wake on, and Custom only once the
 * screen is activated, so Describe does nothing before that.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// The stash and the look into a chest: goods at the left, the chosen one and the bag, which folds, at the right.
public sealed partial class NewShopScreen
{
    private const float FoldSeconds = 0.15f;
    private const float StatsBottom = 18.5f;
    private const float RightSide = 156;
    private const float SideWidth = 224;
    private const float HeadRoom = 33;

    private static readonly GoodsLayout Chest = new(new(-268, -143.5f, 302, 250), 6, new(43), new(46.2f), HasPrices: false);

    private readonly SceneObject _root = new("Goods");
    private GoodsList _goods = null!; // made when the screen wakes
    private TradeButtons? _buttons;
    private SimpleButton? _foldButton;
    private ItemStatsDisplay? _itemStats;
    private WearerButton? _wearer;
    private SceneObject? _bag;
    private WindowFrame? _window;
    private FormButton? _formButton;

    protected override int FirstFocus
    {
        get
        {
            var wanted = Inventory.SelectedIndex >= 0 ? Inventory.InventorySlots[Inventory.SelectedIndex].Button : _goods.ButtonOf(PurchaseItemIndex);
            // A button that can't take the focus now is missing from the list. FindIndex then
            // gives -1, and the first button is taken instead.
            return Math.Max(0, FocusButtons().ToList().FindIndex(button => button == wanted));
        }
    }

    public override SimpleButton? WayOut => isEmbedded ? MallScreen.Instance?.WayOut : base.WayOut;

    private GoodsLayout Layout => isEmbedded ? Stall : Chest;

    /// <summary>
    /// From the page's foot up to the top of the goods: 106.5 - 18.5 = 88 beside the stash.
    /// </summary>
    private float StatsHeight => Layout.Room.Top - StatsBottom;

    // The focus of keys stands on a thing rather than on a real button.
    private static bool IsOnThing => ControllerSelector.Instance.CurrentSelection is not { } focused
        || focused.Object.FindAbove<GoodsList>() is not null || focused.Object.FindAbove<PartyInventory>() is not null;

    public override void Wake()
    {
        if (!isEmbedded)
        {
            Add(new Shade());
            _window = _root.Add(new WindowFrame("", 564, 294, this, nameof(Close)) { Position = new(0, -10) });
            _formButton = _window.AddForms(this, nameof(ChangeForm), isWide: false);
        }

        Object.Add(_root);
        _goods = _root.Add(new GoodsList(this, Layout));
        _itemStats = _root.Add(new ItemStatsDisplay(isEmbedded ? StallPage.Size : new(SideWidth, StatsHeight)));
        _wearer = _itemStats.Add(new WearerButton(this, nameof(NextWearer)));
        _buttons = _root.Add(new TradeButtons(this, SideWidth));
        _foldButton = _root.Add(new SimpleButton("", this, nameof(ToggleInventory))
        {
            Name = "Button-Inventory", Look = ButtonLook.Brown, Size = new(SideWidth, 22),
        });
        KeyTag.AddForPad(_foldButton, InputEvents.Action2);
        _bag = _root.Add(new SceneObject("Bag"));
        // Both ways place the bag and assign Inventory, so they have to run after _bag is made and
        // before Inventory is added and set up below.
        if (isEmbedded)
            AddStall();
        else
            AddFoldingBag();
        _bag.Add(Inventory);
        Inventory.Init(nameof(ShowStashInfo), nameof(BuyButtonPressed), nameof(HighlightItem), nameof(RemoveHighlight), this,
            (slot, index) => slot.Foreground.Object.Attach(new ShopInventoryDrag(this, index)));
        Inventory.KeepFocusFromBelow();
    }

    /// <summary>Compares with what somebody else wears.</summary>
    public void NextWearer()
    {
        if (MasterManager.Instance is { } master)
            master.LastSelectedChair = Helper.GetNextPlayer(master.LastSelectedChair, isNext: true);
        Describe();
    }

    public void ToggleInventory() => ShowBag(_bag is { Active: false });

    /// <summary>The party's things beside one member's equipment, with the same thing chosen.</summary>
    public void ChangeForm() => WindowForm.Change(Inventory.SelectedItem ?? _goods.SelectedItem, isHeld: Inventory.SelectedItem is not null);

    public void HighlightItem(int index)
    {
        // Has to come first, since the next line reads the item that is highlighted by it.
        Inventory.HighlightItem(index);
        PointAt(Inventory.HighlightedItem, ShopCustomization.ItemOrigin.Stash, isChosen: index == Inventory.SelectedIndex);
    }

    public void HighlightItemLocal(int index) => PointAt(_goods.GetItem(index), ShopCustomization.ItemOrigin.ItemView, isChosen: index == PurchaseItemIndex);

    public void RemoveHighlight()
    {
        Inventory.RemoveHighlight();
        // Goes back to the chosen thing and, outside a chest, brings back the buttons that PointAt
        // has hidden.
        Describe();
    }

    /// <summary>
    /// The order counts, because FirstFocus is a place in this list. Goods that are turned away and
    /// a folded bag add nothing, and an open bag adds only its first ItemCount slots.
    /// </summary>
    protected override IReadOnlyList<SimpleButton> FocusButtons() =>
    [
        .. _goods.Active ? _goods.Buttons : [],
        .. new[] { _wearer?.Button, _buttons?.Main, _buttons?.Bulk, _foldButton, _formButton }
            .OfType<SimpleButton>().Where(static button => button is { IsActiveInScene: true, IsEnabled: true }),
        .. isEmbedded ? MallScreen.Instance?.TabButtons ?? [] : [],
        .. _bag is { Active: true } ? Inventory.InventorySlots.Take(Inventory.ItemCount).Select(static slot => slot.Button) : [],
    ];

    // From the end of each line on to what can be done with the thing; the nearest button may be a tab above.
    private void LeadToButtons()
    {
        var goods = _goods.Buttons.ToList();
        // With 6 in a line and 14 goods, numbers 5, 11 and 13 lead to the main button. The others
        // get null, which also takes back a way that was set while the list was shorter. In a
        // chest it is null for all of them.
        for (var i = 0; i < goods.Count; i++)
            FocusWay.From(goods[i]).Right = !IsChest && (i == goods.Count - 1 || (i + 1) % Layout.PerLine == 0) ? _buttons?.Main : null;
    }

    private void AddFoldingBag()
    {
        _foldButton?.Label?.Key = "Shop_Bag";
        _foldButton?.Label?.Pivot = new(0, 0.5f);
        _foldButton?.Label?.Position = new(-82, 1);
        _foldButton?.Add(new Sprite("chest_icon", new(20, 20)) { Position = new(-97, 2), Depth = 2 });
        _foldButton?.Add(new Sprite("ui-arrow-down", new(10, 10)) { Name = "Arrow", Position = new(98, 1), Depth = 2 });
        _bag?.Position = new(61.5f, -70);
        Inventory = new PartyInventory(6, new(35.6f, 29), new(37.6f, 31));
    }

    private void ShowTitle()
    {
        // Inside the mall Wake makes no window, so there is no title to set.
        if (_window is null)
            return;
        _window.Title.Key = IsChest ? "Gacha_Chest_Title" : "Bubbles_Dm_Menu_Item_Stash";
        _window.Activated(); // the ribbon fits the title
        _formButton?.Active = !IsChest;
    }

    // What is chosen, and what can be done with it.
    private void Describe()
    {
        if (Custom is null)
            return;
        var chosen = Inventory.SelectedItem ?? _goods.SelectedItem;
        Describe(chosen, Origin);
        // The page has just been filled for no item. A chosen buff, or the hint that the stash is
        // empty, now replaces that, so this can't move above the call.
        if (chosen is null && _goods.SelectedBuff is { } buff)
            _itemStats?.ShowBuff(buff, showTime: false);
        else if (chosen is null && Custom is StashSpecialization && _goods.Count == 0)
            _itemStats?.ShowSpecialInfo("chest_icon", Texts.Current.Get("Bubbles_Dm_Menu_Item_Stash"), Texts.Current.Get("Stash_Empty"));
        _buttons?.Show(Custom, chosen, Origin);
        // Undoes what PointAt did. In a chest the buttons stay away even for a chosen thing.
        _buttons?.Active = !IsChest;
        if (!isEmbedded)
            return;
        ShowStallTexts();
        var thing = Inventory.SelectedIndex >= 0 ? Inventory.InventorySlots[Inventory.SelectedIndex].Button : _goods.ButtonOf(PurchaseItemIndex);
        foreach (var button in new[] { _buttons?.Main, _foldButton }.OfType<SimpleButton>())
            FocusWay.From(button).Left = thing; // any other would be chosen instead
        // From the bag the focus goes to the main button, or to the one that turns the stall over
        // while the main one is disabled.
        Inventory.LeadOnTo(_buttons is { Main.IsEnabled: true } ? _buttons.Main : _foldButton);
    }

    // The buttons would do something with another thing than the one that is described.
    private void PointAt(Item? item, ShopCustomization.ItemOrigin origin, bool isChosen)
    {
        if (item is null || isChosen)
            return;
        Describe(item, origin);
        _buttons?.Active = false;
    }

    private void Describe(Item? item, ShopCustomization.ItemOrigin origin)
    {
        var member = MasterManager.Instance?.SelectedPlayer;
        // A refusal goes before the comparison: if there is one, nothing is compared, the wearer's
        // button gets no member and the name no margin. ShowItem then prints the refusal as its
        // remark.
        var refusal = item is null ? "" : Custom?.Refusal(origin, item) ?? "";
        var comparison = refusal.Length > 0 ? null : ItemComparison.Of(item, member); // there is room for one of them
        _wearer?.Show(comparison is null ? null : member);
        _itemStats?.NameMargin = comparison is null ? 0 : HeadRoom;
        if (item is not null && member is not null && comparison is not null)
            _itemStats?.ShowFitting(item, member, comparison);
        else
            _itemStats?.ShowItem(item, remark: refusal);
    }

    // The folded bag leaves its room to the thing's page.
    private void ShowBag(bool isOpen)
    {
        if (_bag is null || _itemStats is null || _foldButton is null || _buttons is null)
            return;
        if (isEmbedded)
        {
            TurnOver(isOpen);
            return;
        }

        // The height that the bag gives up to the page; a chest gives more, as its buttons are
        // away too. Folded in the stash, the page grows from 88 to 184 and its centre sinks from
        // 62.5 to 14.5, so its top stays at 106.5 while the buttons below move down by the same
        // 96.
        var hidden = isOpen ? 0 : IsChest ? 162 : 96;
        _itemStats.Size = new(SideWidth, StatsHeight + hidden);
        _itemStats.Position = new(RightSide, StatsBottom + ((StatsHeight - hidden) / 2));
        // Measured from the page's top right corner, so it has to follow each change of size: at
        // 224 by 88 it is (71, 26).
        _wearer?.Position = (_itemStats.Size / 2) - new Vector2(41, 18);
        _buttons.Position = new(RightSide, -5 - hidden);
        _foldButton.Position = new(RightSide, -40.5f - hidden);
        _foldButton.Object.Child("Arrow")?.Rotation = isOpen ? 0 : 90;
        _foldButton.Active = !IsChest;
        // An opening that still runs would go on changing the scale that is set below.
        _bag.StopTweens();
        _bag.Active = isOpen;
        if (isOpen)
        {
            _bag.Scale = new(1, 0.05f);
            _bag.ScaleTo(Vector2.One, FoldSeconds, realTime: true);
        }
        else if (Inventory.SelectedItem is not null)
        {
            // A thing in a folded bag can't stay chosen, so the choice passes to the first of the
            // goods.
            ShowInfo(0);
        }
    }
}
