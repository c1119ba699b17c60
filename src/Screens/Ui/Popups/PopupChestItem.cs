using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Shows what the party got: furniture first, then items, then what helps for a while. Much of it scrolls.</summary>
public sealed class PopupChestItem : PopupQuestion
{
    private const float RowHeight = 44;
    private const float RowStep = RowHeight + 6;
    private const float IconWidth = 48;
    private const int MostRows = 3;

    // The row that is cut tells that there is more.
    private const float ListHeight = (MostRows + 0.4f) * RowStep;

    private readonly BundleOptions _options;

    private PopupChestItem(BundleOptions options)
        : base(options) => _options = options;

    public static PopupChestItem Show(BundleOptions options) => Open(new PopupChestItem(options), "Panel-GachaChest_Popup");

    protected override IEnumerable<Widget> ExtraRows(float width)
    {
        var isLong = _options.FurnitureList.Count + _options.ItemList.Count + _options.Buffs.Count > MostRows;
        var rows = Rows(isLong ? width - 14 : width).ToList();
        return isLong ? [ScrollingList(rows, width)] : rows;
    }

    private IEnumerable<Sprite> Rows(float width) =>
    [
        .. _options.FurnitureList.Select(piece => Row(width, piece.IconName, piece.Name, piece.TranslatedName, piece.TranslatedDescription)),
        .. _options.ItemList.Select(entry => Row(width, entry.Item.SpriteName, entry.Item.Name, $"{entry.Item.ItemName(1)} x {entry.HowMany}", entry.Item.Description ?? "")),
        .. _options.Buffs.Select(buff => Row(width, buff.IconName, buff.Name, buff.GetName, buff.GetDescription)),
    ];

    private static Sprite ScrollingList(List<Sprite> rows, float width)
    {
        var frame = new Sprite("", new(width, ListHeight)) { Name = "List" };
        var view = frame.Add(new ScrollView(new(width, ListHeight)));
        for (var i = 0; i < rows.Count; i++)
            view.Content.Add(rows[i]).Position = new(-7, -i * RowStep);
        view.Reset();
        view.Add(new ScrollBar(view));
        return frame;
    }

    private static Sprite Row(float width, string picture, string thing, string name, string description)
    {
        var row = Skin.Frame(Skin.Inset, width, RowHeight);
        row.Add(new FramedIcon(picture, thing) { Position = new((IconWidth - width) / 2, 0) });
        Line(name, Skin.BodyText, 10, 14);
        Line(description, Skin.SmallText, -7, 22).Colour = Skin.SoftInk;
        return row;

        Label Line(string text, float size, float y, float height)
        {
            var label = row.Add(Skin.Literal(text, size));
            (label.Pivot, label.Position, label.Fit, label.Size) = (new(0, 0.5f), new(IconWidth - (width / 2), y), TextFit.Shrink, new Vector2(width - IconWidth - 6, height));
            return label;
        }
    }
}
