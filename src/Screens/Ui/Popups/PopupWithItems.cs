/*
 * Adds up to ten slots and a page about the selected thing to a question. ExtraRows has Row make
 * the slots, which are gathered in _itemSlots in the order shown. One running index serves
 * everything: it picks the slot, then an item, or a piece of furniture once the items are used up.
 * ItemSlotClicked moves the selection and fills the page by that index.
 */
namespace FiveChairs.Screens;

/// <summary>A question with things that can be looked at: slots in one row or two, and a page for the chosen one.</summary>
public abstract class PopupWithItems : PopupQuestion
{
    private const int LongestRow = 5;
    private const float SlotGap = 5;
    private const float PageHeight = 80;

    private readonly IReadOnlyList<(Item Item, int HowMany)> _items;
    private readonly IReadOnlyList<Goodie> _furniture;
    private readonly List<SlotRefHelper> _itemSlots = [];
    /// <summary>
    /// Null until ExtraRows has made the page, and for good when there is nothing to show.
    /// </summary>
    private ItemStatsDisplay? _itemStats;

    /// <param name="furniture">Lies after the items.</param>
    protected PopupWithItems(QuestionOptions options, IReadOnlyList<(Item Item, int HowMany)> items, IReadOnlyList<Goodie> furniture)
        : base(options) => (_items, _furniture) = (items, furniture);

    protected virtual float SlotSide => 34;

    /// <summary>Describes one of the things.</summary>
    public void ItemSlotClicked(int index)
    {
        for (var i = 0; i < _itemSlots.Count; i++)
            _itemSlots[i].IsSelected = i == index;
        // With 3 items, index 2 is the last item and index 4 is furniture 1. A single piece is
        // passed as null rather than as a count of 1.
        if (index < _items.Count)
            _itemStats?.ShowItem(_items[index].Item, howMany: _items[index].HowMany > 1 ? _items[index].HowMany : null);
        else
            _itemStats?.ShowFurniture(_furniture[index - _items.Count]);
    }

    protected override IReadOnlyList<SimpleButton> FocusButtons() => [.. base.FocusButtons(), .. _itemSlots.Select(static slot => slot.Button)];

    protected override IEnumerable<Widget> ExtraRows(float width)
    {
        // Whatever lies beyond the tenth thing gets no slot.
        var count = Math.Min(_items.Count + _furniture.Count, 2 * LongestRow);
        if (count == 0)
            yield break;
        // Of two rows the upper one may be shorter.
        var upper = count > LongestRow ? count / 2 : count;
        // Five things stay in one row; seven are split into 3 above and 4 below.
        yield return Row(0, upper, width);
        if (upper < count)
            yield return Row(upper, count - upper, width);
        var page = new Sprite(Sprite.Empty, new(width, PageHeight)) { Name = "Page" };
        _itemStats = page.Add(new ItemStatsDisplay(page.Size));
        // Must follow the rows and the page: it selects the first slot and writes its description,
        // and without _itemStats that would be lost.
        ItemSlotClicked(0);
        yield return page;
    }

    /// <summary>
    /// Here from is the index of the row's first slot among items and furniture together, so the
    /// second row of seven things starts at 3.
    /// </summary>
    protected virtual Sprite Row(int from, int count, float width)
    {
        var row = new Sprite(Sprite.Empty, new(width, SlotSide)) { Name = "Items" };
        for (var i = 0; i < count; i++)
        {
            var slot = row.Add(new SlotRefHelper(SlotSide) { Name = $"Item {from + i + 1}" });
            if (from + i < _items.Count)
                slot.Show(_items[from + i].Item, _items[from + i].HowMany);
            else
                slot.ShowFurniture(_furniture[from + i - _items.Count]);
            slot.IsNew = false;
            slot.Button.HoverAsClick = true;
            slot.Button.SetClickDelegate(nameof(ItemSlotClicked), this, from + i);
            _itemSlots.Add(slot);
        }

        row.Object.Attach(new CenteringLayoutGroup(SlotSide + SlotGap)).UpdateLayout();
        return row;
    }
}
