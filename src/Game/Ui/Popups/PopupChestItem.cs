/*
 * Adds a framed row to the question dialog for each thing in a bundle, furniture before items.
 * ExtraRows reduces both kinds to a picture, a thing's name, a title and a description, so that
 * Row can lay them out alike. An item's count becomes part of its title.
 */
using System.Numerics;

namespace FiveChairs.Game;

/// <summary>Shows what the party got: furniture first, then items.</summary>
public sealed class PopupChestItem : PopupQuestion
{
    private const float RowHeight = 44;
    private const float IconWidth = 48;

    private readonly BundleOptions _options;

    private PopupChestItem(BundleOptions options)
        : base(options) => _options = options;

    public static PopupChestItem Show(BundleOptions options) => Open(new PopupChestItem(options), "Panel-GachaChest_Popup");

    protected override IEnumerable<Widget> ExtraRows(float width) =>
    [
        .. _options.FurnitureList.Select(piece => Row(width, piece.IconName, piece.Name, piece.TranslatedName, piece.TranslatedDescription)),
        .. _options.ItemList.Select(entry => Row(width, entry.Item.SpriteName, entry.Item.Name, $"{entry.Item.ItemName(1)} x {entry.HowMany}", entry.Item.Description ?? "")),
    ];

    private static Sprite Row(float width, string picture, string thing, string name, string description)
    {
        var row = Skin.Frame(Skin.Inset, width, RowHeight);
        // Positions count from the row's middle. At a width of 200 the icon's centre is at -76,
        // and its column reaches from -100 to -52.
        row.Add(new IconWithCount(picture, thing) { Position = new((IconWidth - width) / 2, 0) });
        Line(name, Skin.BodyText, 10, 14);
        Line(description, Skin.SmallText, -7, 22).Colour = Skin.SoftInk;
        return row;

        Label Line(string text, float size, float y, float height)
        {
            // The pivot is at the left, so the text starts where the icon's column ends and leaves
            // 6 free at the right: at a width of 200 it runs from -52 to 94.
            var label = row.Add(Skin.Literal(text, size));
            (label.Pivot, label.Position, label.Fit, label.Size) = (new(0, 0.5f), new(IconWidth - (width / 2), y), TextFit.Shrink, new Vector2(width - IconWidth - 6, height));
            return label;
        }
    }
}
