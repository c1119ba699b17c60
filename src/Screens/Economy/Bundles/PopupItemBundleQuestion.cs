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
        if (MenuLibrary.Instance.Offers.Find(offer => offer.Name == _options.BundleId) is not { } bundle)
            yield break;
        var isSold = bundle is { Store: StoreIds.Bundles, Hidden: false };
        var card = Skin.Frame(Skin.Inset, width, PictureHeight + 8);
        card.Name = "Product";
        var good = BundleGood.Of(bundle);
        var picture = MallRow.Portrait(good, PictureHeight);
        picture.Position = new(isSold ? (PictureHeight + 16 - width) / 2 : 0, 0);
        WidgetTools.RaiseDepths(picture.Object, 1);
        card.Add(picture);
        if (isSold)
        {
            Line(card, "Contents", good.Effect, Skin.BodyText, 14, width, 40);
            Line(card, "Price", good.Price, Skin.HeadingText, -22, width, 18);
        }

        yield return card;
    }

    private static void Line(Sprite card, string name, string text, float size, float y, float width, float height)
    {
        var line = card.Add(Skin.Literal(text, size));
        (line.Name, line.Pivot, line.Depth, line.Fit) = (name, new(0, 0.5f), 2, TextFit.Shrink);
        (line.Position, line.Size) = (new(PictureHeight + 16 - (width / 2), y), new(width - PictureHeight - 24, height));
    }
}
