/*
 * Shows items and after them buffs under one running index, with empty places behind. Show
 * collects the goods and has the LongList build its places; the list makes rows with MakeRow and
 * fills them with Fill. Clicks go to the screen by index, and Select marks a place and lays the
 * draggable picture over its icon. A pull sideways goes through PickUp, which hands that picture
 * to the pointer.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>How the goods of a screen stand.</summary>
public sealed record GoodsLayout(Rect Room, int PerLine, Vector2 RowSize, Vector2 Step, bool HasPrices);

/// <summary>The goods of a shop, a stash or a chest: many, in rows, and one of them selected.</summary>
public sealed class GoodsList : Component
{
    private const int BarDepth = 64; // over the list

    private readonly GoodsLayout _layout;
    private readonly IShopScreen _screen;
    private readonly ScrollView _view;
    private readonly LongList<ItemEnchanterList> _rows;
    private readonly List<Item> _items = [];
    private readonly List<TimedGlobalBuff> _buffs = [];

    // What can be dragged lies on the selected one.
    private readonly SceneObject _dragPlace = new("Drag") { Active = false };
    private readonly Sprite _dragged = new("") { Name = "Icon", Depth = 4 };
    /// <summary>
    /// The amounts as Show got them, for all items of the shop, also those its filter leaves out.
    /// </summary>
    private Dictionary<Item, int> _counts = [];
    private ShopCustomization? _custom;

    public GoodsList(IShopScreen screen, GoodsLayout layout)
    {
        (_screen, _layout) = (screen, layout);
        Name = "ItemList";
        Position = layout.Room.Centre;
        Object.Attach(Skin.Frame(Skin.Page, layout.Room.Width, layout.Room.Height));
        Object.Attach(new HitBox());
        // Leaves 6 free on each side, within the frame.
        _view = Add(new ScrollView(new(layout.Room.Width - 12, layout.Room.Height - 12)));
        _rows = new(_view, layout.PerLine, layout.Step, MakeRow, Fill);
        Add(new Panel { Depth = BarDepth }).Add(new ScrollBar(_view));
        _view.Content.Add(_dragPlace);
        _dragPlace.Add(_dragged);
        // The picture covers the icon of the selected row and would swallow its clicks, so it
        // passes them on to that row's button.
        _dragged.Object.Attach(new HitBox()).Clicked += () => _rows.At(SelectedIndex)?.Slot.Button.Click();
        _dragged.Object.Attach(new ShopItemDrag(screen, this));
    }

    public IShopScreen Screen => _screen;

    public int Count => _items.Count + _buffs.Count;

    /// <summary>-1 for none.</summary>
    public int SelectedIndex { get; private set; } = -1;

    public Item? SelectedItem => _items.ElementAtOrDefault(SelectedIndex);

    /// <summary>
    /// Buffs count on from the items: with 5 items, index 6 is the second buff. No selection, -1,
    /// is below any number of items and gives null.
    /// </summary>
    public TimedGlobalBuff? SelectedBuff => SelectedIndex < _items.Count ? null : _buffs.ElementAtOrDefault(SelectedIndex - _items.Count);

    /// <summary>How far it is scrolled, 0 to 1.</summary>
    public float Share { get => _view.Share.Y; set => _view.Share = new(0, value); }

    /// <summary>All, also those out of sight: the list follows the focus.</summary>
    public IEnumerable<SimpleButton> Buttons => Enumerable.Range(0, Count).Select(_rows.At).OfType<ItemEnchanterList>().Select(static row => row.Slot.Button);

    /// <summary>
    /// Runs late in each frame, so that the rows match how far the view is scrolled by then.
    /// </summary>
    public override void LateFrame() => _rows.Follow();

    public IReadOnlyCollection<Item> Items => _items;

    /// <summary>The first that the quest asks for; -1 for none.</summary>
    public int WantedIndex => _items.FindIndex(item => _custom?.CountWanted(item) > 0);

    /// <summary>
    /// Null for a buff, an empty place or -1, so callers can pass any index.
    /// </summary>
    public Item? GetItem(int index) => _items.ElementAtOrDefault(index);

    public int IndexOf(Item item) => _items.IndexOf(item);

    public SimpleButton? ButtonOf(int index) => _rows.At(index)?.Slot.Button;

    /// <summary>Shows goods, then buffs, then empty places.</summary>
    public void Show(ShopCustomization custom, Func<Item, bool> which, List<TimedGlobalBuff> buffs)
    {
        (_custom, _counts) = (custom, custom.Items);
        _items.Clear();
        _items.AddRange(_counts.Keys.Where(which));
        _buffs.Clear();
        _buffs.AddRange(buffs);
        var perLine = _layout.PerLine;
        // A begun line counts as a whole one: 7 goods at 3 per line need 3 lines, and the extra
        // ones come on top.
        var lines = ((Count + perLine - 1) / perLine) + custom.ExtraItemLines;
        // Without a minimum only the lines themselves are built. Otherwise empty places fill up
        // the view: 9 places, a minimum of 16 and 6 lines of 3 in sight give 18.
        _rows.Build(Math.Max(lines * perLine, custom.MinItemSlots == 0 ? 0 : Math.Max(custom.MinItemSlots, _rows.LinesInSight * perLine)));
    }

    /// <summary>Selects one and scrolls to it; any other index selects none.</summary>
    public void Select(int index)
    {
        // The old row has to lose its mark before SelectedIndex changes, for afterwards nothing
        // leads to it.
        _rows.At(SelectedIndex)?.IsSelected = false;
        SelectedIndex = index >= 0 && index < Count ? index : -1;
        // Only items can be dragged; a selected buff leaves the picture hidden.
        _dragPlace.Active = SelectedItem is not null;
        if (_rows.At(SelectedIndex) is not { } row)
            return;
        row.IsSelected = true;
        _view.ScrollBy(default); // it may still be on its way to what was chosen before
        _view.Reveal(row.Slot.Button.Get<HitBox>());
        if (SelectedItem is not { } item)
            return;
        // The picture lies in the scrolled content, as the rows do, so the offsets of row, slot
        // and icon add up to its place there, and it scrolls along.
        _dragPlace.Position = row.Position + row.Slot.Position + row.Slot.Foreground.Position;
        (_dragged.Picture, _dragged.Thing, _dragged.Size) = (item.SpriteName, item.Name, row.Slot.Foreground.Size);
    }

    private ItemEnchanterList MakeRow(int index)
    {
        var row = new ItemEnchanterList(_layout.RowSize, _layout.HasPrices) { Name = $"Good {index + 1}" };
        // The delegates need a Component, so a screen that is none fails here with an
        // InvalidCastException.
        var screen = (Component)_screen;
        row.Slot.Foreground.Get<HitBox>().Size = _layout.Step; // without gaps, over which the page would flicker
        // The index of the place goes along, not the good, so the call stays right when Fill puts
        // something else there.
        row.Slot.Button.SetClickDelegate(nameof(IShopScreen.ShowInfoButton), screen, index);
        row.Slot.Button.SetDoubleClickDelegate(nameof(IShopScreen.BuyButtonPressed), screen);
        row.Slot.Button.HoverAsClick = true;
        if (row.Slot.Button.Find<HitBox>() is { } box)
            box.Pulled += () => PickUp(index);
        row.Slot.Button.Object.Attach(new Hovers(screen, nameof(IShopScreen.HighlightItemLocal), nameof(IShopScreen.RemoveHighlight), index));
        return row;
    }

    // Up and down moves a long list.
    private void PickUp(int index)
    {
        var pointer = Devices.Current.Pointer;
        // In a list that can scroll, a pull of 3 across and 8 down is left to scrolling, while 8
        // across and 3 down picks up. Buffs and empty places are never picked up.
        if (GetItem(index) is null || (_view.CanMove && MathF.Abs(pointer.Pull.Y) > MathF.Abs(pointer.Pull.X)))
            return;
        // Selects by way of the screen. Only if that brought out the draggable picture is there
        // something for the pointer to take.
        _screen.ShowInfoButton(index);
        if (_dragPlace.Active)
            pointer.Take(_dragged.Object.Get<HitBox>());
    }

    private void Fill(ItemEnchanterList row, int index)
    {
        // With 5 items and 2 buffs, index 4 is an item, 6 a buff and 7 an empty place.
        if (GetItem(index) is { } item)
            row.Show(item, _counts.GetValueOrDefault(item, 1));
        else if (index < Count)
            row.Show(_buffs[index - _items.Count]);
        else
            row.ShowEmpty();
        row.Wanted = GetItem(index) is { } good ? _custom?.CountWanted(good) ?? 0 : 0;
        // Set at each filling, because the row may have shown another state before.
        row.IsSelected = index == SelectedIndex;
        row.Slot.Button.IsEnabled = index < Count;
    }
}
