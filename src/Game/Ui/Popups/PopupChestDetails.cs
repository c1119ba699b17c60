/*
 * Adds a row of item slots, an optional info button and a describing page to the question dialog.
 * ExtraRows builds them and fills _itemSlots and _itemStats. A slot's click comes back by method
 * name to ItemSlotClicked, which marks that slot and shows its item on the page.
 */
namespace FiveChairs.Game;

/// <summary>Asks before a chest is bought. Three things that it may hold can be looked at.</summary>
public sealed class PopupChestDetails : PopupQuestion
{
    private const float SlotSide = 38;
    private const float SlotStep = 46;

    private readonly ChestDetailsOptions _options;
    private readonly List<SlotRefHelper> _itemSlots = [];
    private ItemStatsDisplay? _itemStats;

    private PopupChestDetails(ChestDetailsOptions options)
        : base(options) => _options = options;

    public static PopupChestDetails Show(ChestDetailsOptions options) => Open(new PopupChestDetails(options), "Panel-ChestDetails");

    /// <summary>Describes one of the things.</summary>
    public void ItemSlotClicked(int index)
    {
        // Goes through all slots, so that the one selected before loses its mark.
        for (var i = 0; i < _itemSlots.Count; i++)
            _itemSlots[i].IsSelected = i == index;
        // An index outside the list, such as 0 when there are no items, leaves the page as it is.
        if (_options.Items.ElementAtOrDefault(index) is { } item)
            _itemStats?.ShowItem(item);
    }

    public void InfoClicked() => _options.InfoClicked?.Invoke();

    /// <summary>
    /// Reads the slots at the time of the call, so they are included only once ExtraRows has made
    /// them.
    /// </summary>
    protected override IReadOnlyList<SimpleButton> FocusButtons() => [.. base.FocusButtons(), .. _itemSlots.Select(static slot => slot.Button)];

    /// <summary>
    /// This is an iterator: nothing is built until the rows are enumerated, and a second pass would
    /// add the slots again.
    /// </summary>
    protected override IEnumerable<Widget> ExtraRows(float width)
    {
        var slots = new Sprite(Sprite.Empty, new(width, SlotSide + 4)) { Name = "Items" };
        for (var i = 0; i < _options.Items.Count; i++)
        {
            // Centres the row around 0: three items stand at -46, 0 and 46, two at -23 and 23.
            var slot = slots.Add(new SlotRefHelper(SlotSide) { Name = $"Item {i + 1}", Position = new((i - ((_options.Items.Count - 1) / 2f)) * SlotStep, 0) });
            slot.Show(_options.Items[i]);
            slot.IsNew = false;
            slot.Button.HoverAsClick = true;
            slot.Button.SetClickDelegate(nameof(ItemSlotClicked), this, i);
            _itemSlots.Add(slot);
        }

        if (_options.InfoClicked is not null)
        {
            var info = slots.Add(new SimpleButton("", this, nameof(InfoClicked)) { Name = "Button-Info", Look = ButtonLook.Brown, Size = Skin.SquareButton });
            // Puts the button's right edge on the right edge of the row.
            info.Position = new((width - Skin.SquareButton.X) / 2, 0);
            info.Text = "?";
        }

        yield return slots;
        var page = new Sprite(Sprite.Empty, new(width, 80)) { Name = "Page" };
        _itemStats = page.Add(new ItemStatsDisplay(page.Size));
        // Selects the first item; this has to follow the making of both the slots and the page.
        ItemSlotClicked(0);
        yield return page;
    }

    [Setup("chest-question")]
    private static void ShowOne() => Show(new()
    {
        Title = Texts.Current.Get("Gacha_Chest_Title"),
        Message = Texts.Current.Get("Gacha_Chest_PopupText"),
        Items = [.. GameManager.Instance.RandomNormalChestItems().OfType<Item>()],
        InfoClicked = static () => { },
    });
}
