/*
 * Builds the screen's objects in Wake and moves them later when the bag folds. The list stands at
 * the left; at the right come the chosen thing's page, the buttons and the bag, from top to
 * bottom. ShowBag trades room between page and bag. It sets the buttons' places again, so its
 * numbers and those in Wake and AddBag must agree. FocusButtons gives the order in which keys
 * reach the buttons, and FirstFocus finds the starting point in it.
 */
using System.Numerics;

namespace FiveChairs.Game;

public sealed partial class NewShopScreen
{
    private const int ListBarDepth = 64; // over the list
    private const float FoldSeconds = 0.15f;

    private static readonly Vector2 BagPlace = new(61.5f, -70);

    private const float StatsBottom = 18.5f;

    private readonly SceneObject _root = new("Goods");
    private WindowFrame? _window;

    /// <summary>
    /// The page reaches from StatsBottom to the top of the list; an embedded screen adds 24 to
    /// that.
    /// </summary>
    private float StatsHeight => ListRoom.Top + (isEmbedded ? 24 : 0) - StatsBottom;

    public override void Wake()
    {
        // An embedded screen gets no shade and no frame of its own; _window stays null and
        // ShowTitle does nothing.
        if (!isEmbedded)
        {
            Add(new Shade());
            _window = _root.Add(new WindowFrame("", 564, 294, this, nameof(Close)) { Position = new(0, -10) });
        }

        Object.Add(_root);
        AddList();
        _itemStats = _root.Add(new ItemStatsDisplay(new(224, StatsHeight)));
        _mainButton = _root.Add(new SimpleButton("", this, nameof(BuyButtonPressed)) { Name = "Button-Buy", Size = new(151, 34), Position = new(119.5f, -5) });
        _mainButton.Label?.FontSize = Skin.HeadingText;
        _bulkButton = _root.Add(new SimpleButton("", this, nameof(BuyBulkButtonPressed))
        {
            Name = "Button-Bulk", Look = ButtonLook.Yellow, Size = new(68, 34), Position = new(234, -5),
        });
        _bulkButton.Text = "x 10";
        _bulkButton.Label?.FontSize = Skin.HeadingText;
        // Makes Inventory, which Activated and the selection use without a null check.
        AddBag();
    }

    protected override int FirstFocus
    {
        get
        {
            var wanted = Inventory.SelectedIndex >= 0 ? Inventory.InventorySlots[Inventory.SelectedIndex].Button : RowAt(PurchaseItemIndex)?.Slot.Button;
            // FindIndex gives -1 when the wanted button isn't among them; the first one gets the
            // focus then.
            return Math.Max(0, FocusButtons().ToList().FindIndex(button => button == wanted));
        }
    }

    // Goods out of sight too: the list follows the focus.
    protected override IReadOnlyList<SimpleButton> FocusButtons() =>
    [
        .. Enumerable.Range(0, GoodsCount).Select(RowAt).OfType<ItemEnchanterList>().Select(static row => row.Slot.Button),
        .. new[] { _mainButton, _bulkButton, _foldButton }.OfType<SimpleButton>().Where(static button => button is { IsActiveInScene: true, IsEnabled: true }),
        .. _bag is { Active: true } ? Inventory.InventorySlots.Take(Inventory.ItemCount).Select(static slot => slot.Button) : [],
    ];

    private void AddBag()
    {
        _foldButton = _root.Add(new SimpleButton("", this, nameof(ToggleInventory)) { Name = "Button-Inventory", Look = ButtonLook.Brown, Size = new(224, 22), Position = new(156, -40.5f) });
        _foldButton.Text = Texts.Current.Get("Shop_Bag");
        _foldButton.Label?.Pivot = new(0, 0.5f);
        _foldButton.Label?.Position = new(-82, 1);
        _foldButton.Add(new Sprite("chest_icon", new(20, 20)) { Position = new(-97, 2), Depth = 2 });
        _foldButton.Add(new Sprite("ui-arrow-down", new(10, 10)) { Name = "Arrow", Position = new(98, 1), Depth = 2 });
        _bag = _root.Add(new SceneObject("Bag") { Position = BagPlace });
        Inventory = new PartyInventory(6, new(35.6f, 29), new(37.6f, 31));
        _bag.Add(Inventory);
        Inventory.Init(nameof(ShowStashInfo), nameof(BuyButtonPressed), nameof(HighlightItem), nameof(RemoveHighlight), this,
            (slot, index) => slot.Foreground.Object.Attach(new ShopInventoryDrag(this, index)));
    }

    private void ShowTitle()
    {
        if (_window is null)
            return;
        _window.Title.Key = IsChest ? "Gacha_Chest_Title" : "Bubbles_Dm_Menu_Item_Stash";
        _window.Activated(); // the ribbon fits the title
    }

    // The folded bag leaves its room to the thing's page.
    private void ShowBag(bool isOpen)
    {
        if (_bag is null || _itemStats is null)
            return;
        // The page grows downwards: its height gains all of hidden while its centre sinks by half,
        // so the top edge stays. For a chest the lower edge comes to 18.5 - 162 = -143.5, level
        // with the foot of the list.
        var hidden = isOpen ? 0 : IsChest ? 162 : 96;
        _itemStats.Size = new(224, StatsHeight + hidden);
        _itemStats.Position = new(156, StatsBottom + ((StatsHeight - hidden) / 2));
        // A chest shows none of these buttons, so they can stay where they are.
        var down = new Vector2(0, IsChest ? 0 : -hidden);
        // X is kept because UpdateBuyButton sets it along with the button's width.
        _mainButton?.Position = new Vector2(_mainButton.Position.X, -5) + down;
        _bulkButton?.Position = new Vector2(234, -5) + down;
        _foldButton?.Position = new Vector2(156, -40.5f) + down;
        _foldButton?.Object.Child("Arrow")?.Rotation = isOpen ? 0 : 90;
        _bag.StopTweens();
        _bag.Active = isOpen;
        if (isOpen)
        {
            _bag.Scale = new(1, 0.05f);
            _bag.ScaleTo(Vector2.One, FoldSeconds, realTime: true);
        }
        else if (Inventory.SelectedItem is not null)
        {
            // The selection can't stay in a folded bag, or the button would act on a thing out of
            // sight. ShowStashInfo had set PurchaseItemIndex to -1, so the first of the goods is
            // chosen.
            Inventory.SelectedIndex = -1;
            ShowInfo(Math.Max(0, PurchaseItemIndex));
        }
    }
}
