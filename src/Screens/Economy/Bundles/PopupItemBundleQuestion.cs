/*
 * Adds one row to the base question: a card with the bundle's portrait and, if the bundle is for
 * sale, its contents and price beside it. Show opens the popup; ExtraRows looks the bundle up by
 * name among the offers and builds the card.
 */
namespace FiveChairs.Screens;

/// <summary>Asks about a bundle, and shows its picture; of one that is for sale also what it costs.</summary>
public sealed class PopupItemBundleQuestion : PopupQuestion
{
    private const float PictureHeight = 72;

    private readonly QuestionItemBundleOptions _options;

    private PopupItemBundleQuestion(QuestionItemBundleOptions options)
        : base(options) => _options = options;

    public static PopupItemBundleQuestion Show(QuestionItemBundleOptions options) => Open(new PopupItemBundleQuestion(options), "Panel-ItemBundleQuestion");

    protected override IEnumerable<Widget> ExtraRows(float width)
    {
        // An unknown id yields no row, so the question stands without a card.
        if (MenuLibrary.Instance.Offers.Find(offer => offer.Name == _options.BundleId) is not { } bundle)
            yield break;
        var isSold = bundle is { Store: StoreIds.Bundles, Hidden: false };
        var card = Skin.Frame(Skin.Inset, width, PictureHeight + 8);
        card.Name = "Product";
        var good = BundleGood.Of(bundle);
        var picture = MallRow.Portrait(good, PictureHeight);
        // In a card 260 wide that also has text, the portrait sits at (88 - 260) / 2 = -86;
        // otherwise it is centred.
        picture.Position = new(isSold ? (PictureHeight + 16 - width) / 2 : 0, 0);
        WidgetTools.RaiseDepths(picture.Object, 1);
        card.Add(picture);
        if (isSold)
        {
            // At 260 wide the text starts at -42 and has 164 of room, which ends 8 before the
            // right edge.
            var (left, room) = (PictureHeight + 16 - (width / 2), width - PictureHeight - 24);
            card.Add(new Line
            {
                Name = "Contents", Text = good.Effect, MaxLines = 0,
                Pivot = new(0, 0.5f), Position = new(left, 14), Size = new(room, 40), Depth = 2,
            });
            card.Add(new Line
            {
                Name = "Price", Text = good.Price, FontSize = Skin.HeadingText,
                Pivot = new(0, 0.5f), Position = new(left, -22), Size = new(room, 18), Depth = 2,
            });
        }

        yield return card;
    }
}
