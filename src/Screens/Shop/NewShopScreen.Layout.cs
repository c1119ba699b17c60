using System.Numerics;

namespace FiveChairs.Screens;

// The stash and the look into a chest: goods at the left, the chosen one and the bag, which folds, at the right.
public sealed partial class NewShopScreen
{
    private const float FoldSeconds = 0.15f;
    private const float StatsBottom = 18.5f;
    private const float WhereaboutsRoom = 26;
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
    private readonly Line _whereabouts = new() { Name = "Whereabouts", FontSize = Skin.SmallText, MaxLines = 2, Colour = Skin.SoftInk, Size = new(SideWidth - 16, 22), Depth = 4 }; // of what came out of a chest
    private SceneObject? _bag;
    private WindowFrame? _window;
    private FormButton? _formButton;

    protected override int FirstFocus
    {
        get
        {
            if (Custom?.IsDone(_goods.SelectedItem) == true)
                return -1;
            var wanted = Inventory.SelectedIndex >= 0 ? Inventory.InventorySlots[Inventory.SelectedIndex].Button : _goods.ButtonOf(PurchaseItemIndex);
            return Math.Max(0, FocusButtons().ToList().FindIndex(button => button == wanted));
        }
    }

    public override SimpleButton? WayOut => isEmbedded ? MallScreen.Instance?.WayOut : base.WayOut;

    private GoodsLayout Layout => isEmbedded ? Stall : Chest;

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
        _root.Add(_whereabouts).Position = new(RightSide, Layout.Room.Bottom + 15);
        _buttons = _root.Add(new TradeButtons(this, SideWidth));
        _foldButton = _root.Add(new SimpleButton("", this, nameof(ToggleInventory)) { Name = "Button-Inventory", Look = ButtonLook.Brown, Size = new(SideWidth, 22) });
        KeyTag.AddForPad(_foldButton, InputEvents.Action2);
        _bag = _root.Add(new SceneObject("Bag"));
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
        Inventory.HighlightItem(index);
        if (Inventory.HighlightedItem is { } item)
            Describe(item, ShopCustomization.ItemOrigin.Stash);
    }

    public void HighlightItemLocal(int index)
    {
        if (_goods.GetItem(index) is { } item)
            Describe(item, ShopCustomization.ItemOrigin.ItemView);
    }

    public void RemoveHighlight()
    {
        Inventory.RemoveHighlight();
        Describe();
    }

    protected override IReadOnlyList<SimpleButton> FocusButtons() =>
    [
        .. _goods.Active ? _goods.Buttons : [],
        .. new[] { _wearer?.Button, _buttons?.Main, _buttons?.Bulk, _foldButton, _formButton }.OfType<SimpleButton>().Where(static button => button is { IsActiveInScene: true, IsEnabled: true }),
        .. isEmbedded ? MallScreen.Instance?.TabButtons ?? [] : [],
        .. _bag is { Active: true } ? Inventory.InventorySlots.Take(Math.Max(Inventory.ItemCount, Inventory.SelectedIndex + 1)).Select(static slot => slot.Button) : [],
    ];

    // From the end of each line on to what can be done with the thing; the nearest button may be a tab above.
    private void LeadToButtons()
    {
        var goods = _goods.Buttons.ToList();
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
        if (_window is null)
            return;
        _window.Title.Key = IsChest ? "Gacha_Chest_Title" : "Bubbles_Dm_Menu_Item_Stash";
        _window.Activated(); // the ribbon fits the title
        _formButton?.Active = !IsChest;
    }

    private void Describe()
    {
        _whereabouts.Text = "";
        if (Inventory.SelectedItem is null && _goods.SelectedBuff is { } buff)
            _itemStats?.ShowBuff(buff, showTime: false);
        else
            Describe(Inventory.SelectedItem ?? _goods.SelectedItem, Origin);
        if (Custom is StashSpecialization && _goods.Count == 0 && Inventory.SelectedItem is null)
            _itemStats?.ShowSpecialInfo("chest_icon", Texts.Current.Get("Bubbles_Dm_Menu_Item_Stash"), Texts.Current.Get("Stash_Empty"));
        if (Custom is null)
            return;
        _buttons?.Show(Custom, Inventory.SelectedItem ?? _goods.SelectedItem, Origin);
        if (!isEmbedded)
            return;
        ShowStallTexts();
        foreach (var button in new[] { _buttons?.Main, _foldButton }.OfType<SimpleButton>())
            FocusWay.From(button).Left = _goods.ButtonOf(PurchaseItemIndex); // any other would be chosen instead
    }

    // Only this follows the pointer.
    private void Describe(Item? item, ShopCustomization.ItemOrigin origin)
    {
        _whereabouts.Text = !IsChest || item is null ? ""
            : Bag.Current.NoticeOfStash([item]).Length > 0 ? Texts.Current.Get("Chest_InStash")
            : item.IsEquippable || item.UsableOutsideBattle ? Texts.Current.Get("Chest_InBag")
            : "";
        var member = MasterManager.Instance?.SelectedPlayer;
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

        var hidden = isOpen ? 0 : IsChest ? 162 : 96;
        var below = IsChest ? WhereaboutsRoom : 0;
        _itemStats.Size = new(SideWidth, StatsHeight + hidden - below);
        _itemStats.Position = new(RightSide, StatsBottom + ((StatsHeight - hidden + below) / 2));
        _wearer?.Position = (_itemStats.Size / 2) - new Vector2(41, 18);
        _buttons.Position = new(RightSide, -5 - hidden);
        _foldButton.Position = new(RightSide, -40.5f - hidden);
        _foldButton.Object.Child("Arrow")?.Rotation = isOpen ? 0 : 90;
        _buttons.Active = _foldButton.Active = !IsChest;
        _bag.StopTweens();
        _bag.Active = isOpen;
        if (isOpen)
        {
            _bag.Scale = new(1, 0.05f);
            _bag.ScaleTo(Vector2.One, FoldSeconds, realTime: true);
        }
        else if (Inventory.SelectedItem is not null)
        {
            ShowInfo(0);
        }
    }
}
