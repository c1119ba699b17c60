/*
 * Makes one page of equal height for each thing and gives the pages to the question's layout as
 * extra rows. ExtraRows chooses the form: few pages become rows of their own, more go together
 * into one scrolling row of fixed height, so the window stops growing with the list.
 */
namespace FiveChairs.Screens;

/// <summary>Shows what the party got, with all that it does: furniture first, then items, then what helps for a while. Much of it scrolls.</summary>
public sealed class PopupChestItem : PopupQuestion
{
    private const float PageHeight = 72;
    private const float PageStep = PageHeight + 5;
    private const int MostPages = 2;

    // The page that is cut tells that there is more.
    private const float ListHeight = (MostPages + 0.4f) * PageStep;

    private readonly BundleOptions _options;

    private PopupChestItem(BundleOptions options)
        : base(options) => _options = options;

    public static PopupChestItem Show(BundleOptions options) => Open(new PopupChestItem(options), "Panel-GachaChest_Popup");

    protected override IEnumerable<Widget> ExtraRows(float width)
    {
        // All three lists count together: one piece of furniture and two items make 3, which is
        // more than 2 and scrolls.
        var isLong = _options.FurnitureList.Count + _options.ItemList.Count + _options.Buffs.Count > MostPages;
        // A long list gives up 14 of its width to the scroll bar.
        var pages = Pages(isLong ? width - 14 : width).ToList();
        return isLong ? [ScrollingList(pages, width)] : pages;
    }

    private IEnumerable<Sprite> Pages(float width) =>
    [
        .. _options.FurnitureList.Select(piece => Page(width, page => page.ShowFurniture(piece))),
        .. _options.ItemList.Select(entry => Page(width, page => page.ShowItem(entry.Item, howMany: entry.HowMany))),
        .. _options.Buffs.Select(buff => Page(width, page => page.ShowBuff(buff, showTime: true))),
    ];

    private static Sprite ScrollingList(List<Sprite> pages, float width)
    {
        var frame = new Sprite("", new(width, ListHeight)) { Name = "List" };
        var view = frame.Add(new ScrollView(new(width, ListHeight)));
        // Half of those 14 to the left, which frees the right edge for the bar. Pages go down by
        // 77 each, so the third lies at -154, and of the list's height of 184.8 about 31 are left
        // to show its top.
        for (var i = 0; i < pages.Count; i++)
            view.Content.Add(pages[i]).Position = new(-7, -i * PageStep);
        view.Reset();
        view.Add(new ScrollBar(view));
        return frame;
    }

    private static Sprite Page(float width, Action<ItemStatsDisplay> show)
    {
        var place = new Sprite(Sprite.Empty, new(width, PageHeight)) { Name = "Page" };
        show(place.Add(new ItemStatsDisplay(place.Size)));
        return place;
    }
}
