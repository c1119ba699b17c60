using System.Numerics;

namespace FiveChairs.Screens;

public sealed partial class NewShopScreen
{
    private const float FoldSeconds = 0.15f;
    private const float StatsBottom = 18.5f;
    private const float RightSide = 156;
    private const float SideWidth = 224;
    private const float HeadRoom = 33;

    private static readonly GoodsLayout Stall = new(new(-268, -143.5f, 302, 217), 5, new(49, 56), new(55.5f, 63), HasPrices: true);
    private static readonly GoodsLayout Chest = new(new(-268, -143.5f, 302, 250), 6, new(43), new(46.2f), HasPrices: false);

    private readonly SceneObject _root = new("Goods");
    private GoodsList _goods = null!; // made when the screen wakes
    private TradeButtons? _buttons;
    private SimpleButton? _foldButton;
    private ItemStatsDisplay? _itemStats;
    private WearerButton? _wearer;
    private SceneObject? _bag;
    private WindowFrame? _window;

    protected override int FirstFocus
    {
        get
        {
            var wanted = Inventory.SelectedIndex >= 0 ? Inventory.InventorySlots[Inventory.SelectedIndex].Button : _goods.ButtonOf(PurchaseItemIndex);
            return Math.Max(0, FocusButtons().ToList().FindIndex(button => button == wanted));
        }
    }

    private GoodsLayout Layout => isEmbedded ? Stall : Chest;

    private float StatsHeight => Layout.Room.Top + (isEmbedded ? 24 : 0) - StatsBottom;

    // The focus of keys stands on a real button rather than on a thing.
    private bool IsOnButton =>
        ControllerSelector.Instance.CurrentSelection is { } focused && (focused == _buttons?.Main || focused == _buttons?.Bulk || focused == _foldButton || focused == _wearer?.Button || focused.Find<MallTabButton>() is not null);

    public override void Wake()
    {
        if (!isEmbedded)
        {
            Add(new Shade());
            _window = _root.Add(new WindowFrame("", 564, 294, this, nameof(Close)) { Position = new(0, -10) });
        }

        Object.Add(_root);
        _goods = _root.Add(new GoodsList(this, Layout));
        _itemStats = _root.Add(new ItemStatsDisplay(new(SideWidth, StatsHeight)));
        _wearer = _itemStats.Add(new WearerButton(this, nameof(NextWearer)));
        _buttons = _root.Add(new TradeButtons(this, SideWidth));
        AddBag();
    }

    /// <summary>Compares with what somebody else wears.</summary>
    public void NextWearer()
    {
        if (MasterManager.Instance is { } master)
            master.LastSelectedChair = Helper.GetNextPlayer(master.LastSelectedChair, true);
        Describe();
    }

    public void ToggleInventory() => ShowBag(_bag is { Active: false });

    public void HighlightItem(int index)
    {
        Inventory.HighlightItem(index);
        if (Inventory.HighlightedItem is { } item)
            PointAt(item, ShopCustomization.ItemOrigin.Stash);
    }

    public void HighlightItemLocal(int index)
    {
        if (_goods.GetItem(index) is { } item)
            PointAt(item, ShopCustomization.ItemOrigin.ItemView);
    }

    public void RemoveHighlight()
    {
        Inventory.RemoveHighlight();
        Describe();
    }

    protected override IReadOnlyList<SimpleButton> FocusButtons() =>
    [
        .. _goods.Buttons,
        .. new[] { _wearer?.Button, _buttons?.Main, _buttons?.Bulk, _foldButton }.OfType<SimpleButton>().Where(static button => button is { IsActiveInScene: true, IsEnabled: true }),
        .. isEmbedded ? MallScreen.Instance?.TabButtons ?? [] : [],
        .. _bag is { Active: true } ? Inventory.InventorySlots.Take(Inventory.ItemCount).Select(static slot => slot.Button) : [],
    ];

    private void AddBag()
    {
        _foldButton = _root.Add(new SimpleButton("", this, nameof(ToggleInventory)) { Name = "Button-Inventory", Look = ButtonLook.Brown, Size = new(SideWidth, 22) });
        _foldButton.Label?.Key = "Shop_Bag";
        _foldButton.Label?.Pivot = new(0, 0.5f);
        _foldButton.Label?.Position = new(-82, 1);
        _foldButton.Add(new Sprite("chest_icon", new(20, 20)) { Position = new(-97, 2), Depth = 2 });
        _foldButton.Add(new Sprite("ui-arrow-down", new(10, 10)) { Name = "Arrow", Position = new(98, 1), Depth = 2 });
        _bag = _root.Add(new SceneObject("Bag") { Position = new(61.5f, -70) });
        Inventory = new PartyInventory(6, new(35.6f, 29), new(37.6f, 31));
        _bag.Add(Inventory);
        Inventory.Init(nameof(ShowStashInfo), nameof(BuyButtonPressed), nameof(HighlightItem), nameof(RemoveHighlight), this,
            (slot, index) => slot.Foreground.Object.Attach(new ShopInventoryDrag(this, index)));
        Inventory.KeepFocusFromBelow();
    }

    private void ShowTitle()
    {
        if (_window is null)
            return;
        _window.Title.Key = IsChest ? "Gacha_Chest_Title" : "Bubbles_Dm_Menu_Item_Stash";
        _window.Activated(); // the ribbon fits the title
    }

    private void Describe()
    {
        if (Inventory.SelectedItem is null && _goods.SelectedBuff is { } buff)
            _itemStats?.ShowBuff(buff, showTime: false);
        else
            Describe(Inventory.SelectedItem ?? _goods.SelectedItem, Origin);
        if (Custom is StashSpecialization && _goods.Count == 0 && Inventory.SelectedItem is null)
            _itemStats?.ShowSpecialInfo("chest_icon", Texts.Current.Get("Bubbles_Dm_Menu_Item_Stash"), Texts.Current.Get("Stash_Empty"));
        if (Custom is not null)
            _buttons?.Show(Custom, Inventory.SelectedItem ?? _goods.SelectedItem, Origin);
    }

    // The price on the button belongs to the thing above it. Before the pointer gets there, the chosen one is back.
    private void PointAt(Item item, ShopCustomization.ItemOrigin origin)
    {
        Describe(item, origin);
        if (Custom is not null)
            _buttons?.Show(Custom, item, origin);
    }

    private void Describe(Item? item, ShopCustomization.ItemOrigin origin)
    {
        var member = MasterManager.Instance?.SelectedPlayer;
        var refusal = item is null ? "" : Custom?.Refusal(origin, item) ?? "";
        var comparison = refusal.Length > 0 ? null : ItemComparison.Of(item, member); // there is room for one of them
        _wearer?.Show(comparison is null ? null : member);
        _itemStats?.NameMargin = comparison is null ? 0 : HeadRoom;
        _itemStats?.ShowItem(item, comparison, refusal);
    }

    // The folded bag leaves its room to the thing's page.
    private void ShowBag(bool isOpen)
    {
        if (_bag is null || _itemStats is null || _foldButton is null || _buttons is null)
            return;
        var hidden = isOpen ? 0 : IsChest ? 162 : 96;
        _itemStats.Size = new(SideWidth, StatsHeight + hidden);
        _itemStats.Position = new(RightSide, StatsBottom + ((StatsHeight - hidden) / 2));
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
