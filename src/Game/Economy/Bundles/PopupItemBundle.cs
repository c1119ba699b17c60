/*
 * Fills a bundle's popup with one slot for each listed item, up to ten, and a page below them.
 * Building the rows fills the slot list and then sets the page; from then on a click or hover on a
 * slot goes through ItemSlotClicked, which selects that slot and shows its item. One index serves
 * both ItemList and the slot list, so slots must be added in the list's order.
 */
namespace FiveChairs.Game;

/// <summary>Shows what is in a bundle: up to ten slots in two rows, and a page for the chosen thing.</summary>
public sealed class PopupItemBundle : PopupQuestion
{
    private const int LongestRow = 5;
    private const float SlotSide = 32;
    private const float SlotStep = 35;

    private readonly BundleOptions _options;
    private readonly List<SlotRefHelper> _itemSlots = [];
    private ItemStatsDisplay? _itemStats;

    private PopupItemBundle(BundleOptions options)
        : base(options) => _options = options;

    public static PopupItemBundle Show(BundleOptions options) => Open(new PopupItemBundle(options), "Panel-ItemBundle_Popup");

    public void ItemSlotClicked(int index)
    {
        for (var i = 0; i < _itemSlots.Count; i++)
            _itemSlots[i].IsSelected = i == index;
        _itemStats?.ShowItem(_options.ItemList[index].Item);
    }

    protected override IReadOnlyList<SimpleButton> FocusButtons() => [.. base.FocusButtons(), .. _itemSlots.Select(static slot => slot.Button)];

    protected override IEnumerable<Widget> ExtraRows(float width)
    {
        var count = Math.Min(_options.ItemList.Count, 2 * LongestRow);
        if (count == 0)
            yield break;
        // Of two rows the upper one may be shorter.
        var upper = count > LongestRow ? count / 2 : count;
        // With 7 items upper is 3: the rows start at 0 and 3 and hold 3 and 4, then adding count
        // ends the loop. Up to 5 items make one row.
        for (var from = 0; from < count; from += from == 0 ? upper : count)
            yield return Row(from, from == 0 ? upper : count - upper, width);
        var page = new Sprite(Sprite.Empty, new(width, 78)) { Name = "Page" };
        _itemStats = page.Add(new ItemStatsDisplay(page.Size));
        // Comes after the slots and the page exist, so that the first item is selected and shown.
        ItemSlotClicked(0);
        yield return page;
    }

    private Sprite Row(int from, int count, float width)
    {
        var row = new Sprite(Sprite.Empty, new(width, SlotSide)) { Name = "Items" };
        for (var i = 0; i < count; i++)
        {
            var (item, howMany) = _options.ItemList[from + i];
            // Centres the row on 0: three slots stand at -35, 0 and 35.
            var slot = row.Add(new SlotRefHelper(SlotSide) { Name = $"Item {from + i + 1}", Position = new((i - ((count - 1) / 2f)) * SlotStep, 0) });
            slot.Show(item, howMany);
            slot.IsNew = false;
            slot.Button.HoverAsClick = true;
            slot.Button.SetClickDelegate(nameof(ItemSlotClicked), this, from + i);
            _itemSlots.Add(slot);
        }

        return row;
    }
}
