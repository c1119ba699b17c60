/*
 * Builds one opened pair of pages from the lines of an issue. The constructor sorts the lines by
 * kind: the article flows down the left page, pictures go into a photo on the right, and
 * advertisements and coupons flow below it. The card at the foot of the right page stays empty
 * until the owner calls ShowMore, and ShowGift later replaces what stands there. Text is placed
 * through MagazineFlow, which picks the letter size for each column on its own.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Two facing pages: an article on the left; pictures, small advertisements and what reading brings on the right.</summary>
public sealed class MagazineSpread : Component
{
    private const float PageWidth = 230;
    /// <summary>
    /// The left page runs from -250 to -20 and the right one from 20 to 250, which leaves 40 for
    /// the fold.
    /// </summary>
    private const float LeftEdge = -250;
    private const float RightEdge = 20;
    private const float Top = 121;
    private const float Bottom = -138;
    private const float AdsTop = 4;
    /// <summary>
    /// With a card 60 high this ends at -138, level with Bottom, so both pages close on the same
    /// line. Change the three together.
    /// </summary>
    private const float CardTop = -78;
    private const float NumberSide = 17;
    private const float StampSeconds = 0.12f;

    private static readonly Vector2 CardSize = new(232, 60);

    // Longer languages take smaller letters.
    private static readonly float[] LetterSizes = [9.4f, 9, 8.6f, 8.2f, 7.8f, 7.4f];

    private readonly MagazineIssue _issue;
    /// <summary>
    /// Holds all that ShowMore and ShowGift add, so that it can be emptied without touching the
    /// rest of the page.
    /// </summary>
    private readonly SceneObject _card = new("Card");

    public MagazineSpread(MagazineIssue issue, int page)
    {
        _issue = issue;
        Name = "Spread";
        var lines = issue.Pages(page);
        AddBand();
        AddArticle(lines);
        AddPhoto([.. lines.Where(static line => line.Kind == MagazineLine.Photo)]);
        // Coupons stay among the advertisements in the order in which the page lists them.
        AddAds([.. lines.Where(static line => line.Kind is MagazineLine.Ad or MagazineLine.Coupon)]);
        _card.Position = new(RightEdge + (PageWidth / 2), CardTop - (CardSize.Y / 2));
        Object.Add(_card);
    }

    /// <summary>There is more to come, and something at its end.</summary>
    public void ShowMore()
    {
        // The frame is faint, at 0.45, and gives way to the full one in ShowGift.
        var frame = _card.Add(Skin.Frame("ui-tag", CardSize.X, CardSize.Y));
        (frame.Alpha, frame.Depth) = (0.45f, 1);
        _card.Add(new Line("Magazine_ReadOn") { FontSize = Skin.ButtonText, MaxLines = 2, Colour = Skin.SoftInk, Size = new(CardSize.X - 30, 27), Depth = 4 });
    }

    /// <param name="isKnown">The player has read it before.</param>
    /// <param name="refund">Diamonds that come back.</param>
    public void ShowGift(bool isKnown, int refund)
    {
        // Takes away the tag and the text from ShowMore, which would otherwise show through.
        _card.DestroyAllChildren();
        _card.Add(Skin.Frame("ui-tag-pine", CardSize.X, CardSize.Y)).Depth = 1;
        // The slot covers -110 to -66 on the card, and the lines from Write start at -60, just
        // right of it.
        var slot = _card.Add(Skin.Frame(Skin.SlotSelected, 44, 44));
        (slot.Position, slot.Depth) = (new(-88, 1), 2);
        var gift = slot.Add(MagazineCover.GiftOf(_issue, 36));
        WidgetTools.RaiseDepths(gift.Object, 3);
        var standsInRoom = _issue.Recipe is { } recipe && CraftRecipeStorage.IsBlocked(recipe);
        // A refund is told first, even if the recipe is blocked as well. Only without either does
        // the usual text of the gift appear.
        var said = refund > 0 ? Texts.Current.Get("Magazine_Refund", Texts.DefaultSheet, refund)
            : standsInRoom ? Texts.Current.Get("Crafting_BuiltInVain", parameters: _issue.GiftName)
            : _issue.Gift;
        Write(new(isKnown ? "Magazine_ByHeart" : "Magazine_End"), 19, 14).Colour = Skin.Gold;
        Write(new() { Text = _issue.GiftName, FontSize = Skin.TitleText }, 3.5f, 19);
        Write(new() { Text = said, FontSize = Skin.SmallText + 0.5f, MaxLines = 2 }, -15, 23);
        // An issue read before shows its card without the sound and the stamp.
        if (isKnown)
            return;
        MediaLibrary.PlayAudio("craft-item");
        slot.Scale = new(1.3f);
        // Runs in real time because the magazine screen pauses the game.
        slot.Object.ScaleTo(Vector2.One, StampSeconds, realTime: true);

        // Sets one line, left-aligned at x -60 with y as its middle, and returns the label so that
        // the caller can still colour it.
        Label Write(Line line, float y, float height)
        {
            (line.Pivot, line.Position, line.Size, line.Depth) = (new(0, 0.5f), new(-60, y), new(170, height), 4);
            return _card.Add(line.OnPicture());
        }
    }

    private void AddBand()
    {
        // The band reaches from 126.5 to 141.5, which keeps it 5.5 above the article's top at 121.
        // Its children are placed from its centre, hence the half widths below.
        var band = Add(new Sprite(Sprite.Plain, new(PageWidth + 2, 15))
        {
            Name = "Band", Colour = Colour.Hex("C9443F"), Position = new(LeftEdge + (PageWidth / 2), 134), Depth = 1,
        });
        band.Add(new Line("Magazine_Name") { Pivot = new(0, 0.5f), Position = new((-PageWidth / 2) + 5, 0), Size = new(150, 14), Depth = 4 }.OnPicture());
        band.Add(new Line("Magazine_Number", _issue.Number)
        {
            Colour = Skin.Gold, Outline = Skin.Outline,
            Pivot = new(1, 0.5f), Position = new((PageWidth / 2) - 5, 0), Size = new(60, 14), Depth = 4,
        });
    }

    /// <summary>
    /// The gaps do more than set distances: MagazineFlow spreads spare room only over gaps above 2.
    /// The gap of 1 thus keeps the byline at its heading and an answer at its question, while those
    /// of 7 and 12 may open up.
    /// </summary>
    private void AddArticle(IReadOnlyList<MagazineLine> lines)
    {
        var flow = new MagazineFlow(Object, LeftEdge, PageWidth);
        // Counts only the points, so other lines between them don't break the numbering. It starts
        // at 1 again on each page, and each number needs a picture of its own.
        var points = 0;
        foreach (var line in lines)
        {
            switch (line.Kind)
            {
                case MagazineLine.Head:
                    flow.AddHeading(line.Text, Skin.TitleText + 4);
                    break;
                case MagazineLine.By:
                    flow.Add(line.Text, Skin.Bad, gap: 1);
                    break;
                case MagazineLine.Paragraph:
                    flow.Add(line.Text, Skin.SoftInk, gap: 7);
                    break;
                case MagazineLine.Point:
                    var number = new Sprite($"magazine-point-{++points}", new Vector2(NumberSide));
                    number.Add(new Line { Text = $"{points}", Depth = 3 }.OnPicture());
                    // The indent of 24 leaves 17 for the number and 7 of space, and 206 of the 230
                    // for the text.
                    flow.Add(line.Text, Skin.Ink, gap: 7, indent: NumberSide + 7, mark: number);
                    break;
                case MagazineLine.Question:
                    flow.Add(line.Text, Skin.Bad, gap: 7);
                    break;
                case MagazineLine.Answer:
                    flow.Add(line.Text, Skin.Ink, gap: 1, indent: 8);
                    break;
                case MagazineLine.Tip:
                    // The paper reaches 4 beyond the text, so 8 of the 12 stay clear above it. The
                    // indent counts on both sides here, leaving 218 for the text.
                    flow.Add(line.Text, Skin.SoftInk, gap: 12, indent: 6, paper: "ui-tag-gold");
                    break;
                default:
                    break; // stands on the other page
            }
        }

        // The sizes must run from large to small, because the first that fits is kept. If none
        // fits, the column stays in the last one, 7.4.
        flow.Lay(Top, Bottom, LetterSizes);
    }

    private void AddPhoto(IReadOnlyList<MagazineLine> pictures)
    {
        // Without pictures the frame is left out too.
        if (pictures.Count == 0)
            return;
        var photo = Add(new Sprite("magazine-photo") { Name = "Photo", Position = new(RightEdge + (PageWidth / 2), 78), Depth = 2 });
        photo.Object.Rotation = -1.2f;
        for (var i = 0; i < pictures.Count; i++)
        {
            var x = CenteringLayoutGroup.PlaceOf(i, pictures.Count, 106);
            var thing = photo.Add(new Sprite(pictures[i].Picture) { Depth = 5 });
            // At most 86 wide in steps of 106, so neighbours keep at least 20 between them. The
            // pivot then moves to the foot, so that tall and low things stand on one line.
            thing.FitInto(new(86, 72));
            (thing.Pivot, thing.Position) = (new(0.5f, 0), new(x, -30));
            photo.Add(new Line { Text = pictures[i].Text, Position = new(x, -45.5f), Size = new(102, 14), Depth = 4 });
        }
    }

    /// <summary>
    /// The heading is printed even if the page has no advertisements.
    /// </summary>
    private void AddAds(IReadOnlyList<MagazineLine> ads)
    {
        var flow = new MagazineFlow(Object, RightEdge, PageWidth);
        flow.AddHeading(Texts.Current.Get("Magazine_SmallAds"), Skin.HeadingText);
        foreach (var ad in ads)
        {
            if (ad.Kind == MagazineLine.Coupon)
                flow.Add(ad.Text, Skin.Ink, gap: 8, indent: 6, paper: "ui-tag");
            else
                flow.Add(ad.Text, Skin.SoftInk, gap: 4);
        }

        // Leaves 84 for the column, from 13 down to -71, which is 7 above the card.
        flow.Lay(AdsTop + 9, CardTop + 7, LetterSizes);
    }
}
