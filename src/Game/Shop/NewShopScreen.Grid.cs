/*
 * Turns the goods of the current Custom into a scrolling grid of cells. Wake sets the list up
 * through AddList; after that UpdateScreen refreshes the bag, has BuildGrid collect the goods, and
 * selects something again. Items and buffs share one run of indexes, items first, and
 * PurchaseItemIndex, MakeRow and Fill count in it. MakeRow ties a cell's button to its index, not
 * to a thing, so Fill can put something else into it.
 */
using System.Numerics;

namespace FiveChairs.Game;

// The goods.
public sealed partial class NewShopScreen
{
    private readonly List<Item> _currentItems = [];
    private readonly List<TimedGlobalBuff> _currentBuffs = [];
    /// <summary>
    /// One entry for each tab, 0 to 2. ChangeTab lets no other number through, so Tab can be the
    /// index.
    /// </summary>
    private readonly float[] _scrollPositions = new float[3];
    private readonly int[] _selectedIndexes = new int[3];
    private ScrollView? _scrollView;
    private LongList<ItemEnchanterList>? _rows;
    private Dictionary<Item, int> _counts = [];

    private int StashSlotsPerLine => isEmbedded ? 5 : 6;

    private Vector2 RowSize => isEmbedded ? new(49, 56) : new(43, 43);

    /// <summary>
    /// The step from cell to cell, larger than RowSize to leave a gap: 55.5 - 49 = 6.5 across. Five
    /// such steps take 277.5 of the view's 302 - 12 = 290.
    /// </summary>
    private Vector2 SlotOffset => isEmbedded ? new(55.5f, 63) : new(46.5f, 46.5f);

    private Rect ListRoom => isEmbedded ? new(-268, -143.5f, 302, 217) : new(-268, -143.5f, 302, 250);

    private int GoodsCount => _currentItems.Count + _currentBuffs.Count;

    /// <summary>Looks at the bag and the goods again; the selection stays as near as it can.</summary>
    public void UpdateScreen()
    {
        if (Custom is null)
            return;
        Inventory.UpdateInventory();
        BuildGrid(Custom);
        // A selection in the bag goes first. Otherwise the index is clamped: -1 becomes 0, and 9
        // becomes 6 when seven goods are left. Without goods, ShowInfo(0) selects none.
        if (Inventory.SelectedItem is not null)
            ShowStashInfo(Inventory.SelectedIndex);
        else
            ShowInfo(Math.Clamp(PurchaseItemIndex, 0, Math.Max(0, GoodsCount - 1)));
        ControllerSelector.Instance.Reset();
    }

    public override void LateFrame() => _rows?.Follow();

    private void AddList()
    {
        var room = ListRoom;
        var list = _root.Add(new SceneObject("ItemList") { Position = room.Centre });
        list.Attach(Skin.Frame(Skin.Page, room.Width, room.Height));
        list.Attach(new HitBox());
        _scrollView = list.Add(new ScrollView(new(room.Width - 12, room.Height - 12)));
        _rows = new(_scrollView, StashSlotsPerLine, SlotOffset, MakeRow, Fill);
        list.Add(new Panel { Depth = ListBarDepth }).Add(new ScrollBar(_scrollView));
        _drag = _scrollView.Content.Add(new SceneObject("Drag") { Active = false });
        _dragged = _drag.Add(new Sprite("") { Name = "Icon", Depth = 4 });
        // The icon lies over the selected cell, so it hands its click on to that cell's button.
        _dragged.Object.Attach(new HitBox()).Clicked += () => _rows.At(PurchaseItemIndex)?.Slot.Button.Click();
        _dragged.Object.Attach(new ShopItemDrag(this));
    }

    private void BuildGrid(ShopCustomization custom)
    {
        if (_scrollView is not { } view || _rows is not { } rows)
            return;
        _counts = custom.Items;
        _currentItems.Clear();
        _currentItems.AddRange(isEmbedded ? _counts.Keys.Where(ItemMatchesTab) : _counts.Keys);
        _currentBuffs.Clear();
        if (IsChest)
            _currentBuffs.AddRange(GachaChest.Current?.RolledBuffs.Keys.ToList() ?? []);

        var perLine = StashSlotsPerLine;
        // Rounds up to whole lines: 7 goods at 5 per line give (7 + 4) / 5 = 2, which is 10 cells
        // before extra lines. A MinItemSlots other than 0 also fills at least the lines in sight.
        var lines = ((GoodsCount + perLine - 1) / perLine) + custom.ExtraItemLines;
        rows.Build(Math.Max(lines * perLine, custom.MinItemSlots == 0 ? 0 : Math.Max(custom.MinItemSlots, rows.LinesInSight * perLine)));
        if (isEmbedded)
            view.Share = new(0, _scrollPositions[Tab]);
    }

    private ItemEnchanterList MakeRow(int index)
    {
        var row = new ItemEnchanterList(RowSize, isEmbedded) { Name = $"Good {index + 1}" };
        row.Slot.Button.SetClickDelegate(nameof(ShowInfoButton), this, index);
        row.Slot.Button.SetDoubleClickDelegate(nameof(BuyButtonPressed), this);
        row.Slot.Button.HoverAsClick = true;
        Hovers.Bind(row.Slot.Button, this, nameof(HighlightItemLocal), nameof(RemoveHighlight), index);
        return row;
    }

    private void Fill(ItemEnchanterList row, int index)
    {
        if (index < _currentItems.Count)
            row.Show(_currentItems[index], _counts.GetValueOrDefault(_currentItems[index], 1));
        else if (index < GoodsCount)
            row.Show(_currentBuffs[index - _currentItems.Count]);
        else
            row.ShowEmpty();
        row.IsSelected = index == PurchaseItemIndex;
        row.Slot.Button.IsEnabled = index < GoodsCount;
    }

    /// <summary>
    /// Call it before Tab changes, as it writes under the tab being left. While the bag has the
    /// selection the index is -1, kept as 0.
    /// </summary>
    private void RememberTab() => (_scrollPositions[Tab], _selectedIndexes[Tab]) = (_scrollView?.Share.Y ?? 0, Math.Max(0, PurchaseItemIndex));
}
