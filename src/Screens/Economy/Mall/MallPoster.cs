/*
 * Draws the chosen good large: a stage with its picture above, a page with its effect or text
 * below, and a ribbon with its name across the seam. Show rebuilds everything on _paper and
 * unrolls it, while the frame around it stays. Pictures whose name starts with "place-" fill the
 * stage as a cut-out; others stand as a portrait on a dark ground with rays, and with snowflakes
 * for a winter good. Cheer makes that portrait jump.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Shows the chosen thing of a stall large, with its name and what it does.</summary>
public sealed class MallPoster : Component
{
    private const float UnrollSeconds = 0.15f;
    private const float ThingSide = 96;
    private const float TextHeight = 44;
    private const float BonusWidth = 46;
    private const float Border = 6;
    private const int MostLarge = 5; // letters, as "+100%" has

    private static readonly Colour Night = Colour.Hex("573A76");

    // Where snowflakes are, in shares of the stage, and how large.
    private static readonly (Vector2 Place, float Side)[] Snow =
        [(new(-0.42f, 0.38f), 15), (new(-0.3f, 0.12f), 9), (new(-0.4f, -0.14f), 12), (new(0.3f, 0.08f), 10), (new(0.41f, -0.06f), 15), (new(0.3f, -0.2f), 8)];

    private readonly Vector2 _size;
    private readonly SceneObject _paper = new("Paper");
    private Component? _thing;
    /// <summary>
    /// What is drawn now, null before the first Show. The same four values again leave the paper
    /// alone, so a refresh doesn't unroll it a second time.
    /// </summary>
    private (string Id, string Price, string Effect, string Bonus)? _shown;

    public MallPoster(Vector2 size)
    {
        _size = size;
        Object.Attach(Skin.Frame(Skin.Slot, size.X, size.Y));
        Object.Add(_paper);
    }

    public void Show(MallGood good)
    {
        var shown = (good.Id, good.Price, good.Effect, good.Bonus);
        if (_shown == shown)
            return;
        _shown = shown;
        // An unrolling still under way is stopped first, or it would go on scaling the paper
        // beside the new one.
        _paper.StopTweens();
        _paper.DestroyAllChildren();
        // At a height of 200 the stage is 200 - 44 - 6 = 150 high and its middle lies at 25 - 6 =
        // 19. It then reaches from -56, which is 44 above the lower edge, up to 94, which is 6
        // below the upper one.
        var stage = new Vector2(_size.X - (2 * Border), _size.Y - TextHeight - Border);
        var middle = new Vector2(0, (_size.Y - stage.Y) / 2 - Border);
        if (good.Picture.StartsWith("place-", StringComparison.Ordinal))
            AddPlace(good.Picture, stage, middle);
        else
            AddThing(good, stage, middle);
        AddText(good, middle.Y - (stage.Y / 2));
        // Starts at a tenth of its height and grows to the full one.
        _paper.Scale = new(1, 0.1f);
        _paper.ScaleTo(Vector2.One, UnrollSeconds, realTime: true);
    }

    /// <summary>It was bought.</summary>
    public void Cheer() => _thing?.Object.PunchPosition(new(0, 12), 0.5f, realTime: true);

    // Only as much of the wide picture as there is room for.
    private void AddPlace(string picture, Vector2 stage, Vector2 middle)
    {
        // At a stage of 200 by 150 the whole picture would be about 331 wide, so share is about
        // 0.6 and the window starts at about 0.2, which cuts both sides alike. A stage wider than
        // the picture shows all of it.
        var whole = new Vector2(stage.Y * 800 / 362, stage.Y);
        var share = Math.Min(1, stage.X / whole.X);
        _paper.Add(new Sprite(picture, whole) { Position = middle, Depth = 1, Shown = new((1 - share) / 2, 0, share, 1) });
    }

    private void AddThing(MallGood good, Vector2 stage, Vector2 middle)
    {
        _paper.Add(new Sprite(Sprite.Plain, stage) { Position = middle, Depth = 1, Colour = Night });
        _paper.Add(new Sprite("rays", stage) { Position = middle, Depth = 2, Alpha = 0.8f });
        // Shares are taken from the middle: -0.42 on a stage 200 wide is 84 to the left.
        foreach (var (place, side) in good.IsForWinter ? Snow : [])
            _paper.Add(new Sprite("fx-flake", new(side)) { Position = middle + (place * stage), Depth = 3 });
        // A stage 150 high allows 122, so the limit of 96 holds; one 110 high gives 82.
        _thing = MallRow.Portrait(good, Math.Min(ThingSide, stage.Y - 28));
        WidgetTools.RaiseDepths(_thing.Object, 3);
        _thing.Position = middle + new Vector2(0, 11); // clear of the ribbon
        _paper.Add(_thing.Object);
        if (good.Bonus.Length == 0)
            return;
        // Beside the picture, not over it.
        var letters = good.Bonus.Length > MostLarge ? Skin.BodyText : Skin.TitleText;
        // Hangs from the stage's upper right corner, and breaks into more lines since its width is
        // fixed.
        _paper.Add(new Line
        {
            Text = good.Bonus, FontSize = letters, MaxLines = 0, Colour = Skin.Gold, Outline = Skin.Outline,
            Pivot = new(1, 1), Position = middle + (stage / 2) - new Vector2(6, 5), Size = new(BonusWidth, 0), Depth = 8,
        });
    }

    /// <summary>
    /// The top is the lower edge of the stage. The page reaches 4 above it and the ribbon from 6
    /// below to 18 above, so the two cover the seam.
    /// </summary>
    private void AddText(MallGood good, float top)
    {
        var page = Skin.Frame(Skin.Page, _size.X - Border, TextHeight);
        (page.Position, page.Depth) = (new(0, top - (TextHeight / 2) + 4), 8);
        _paper.Add(page);
        // The effect goes before the text, which shows only when there is no effect.
        var (text, colour) = good.Effect.Length > 0 ? (good.Effect, Skin.Good) : (good.Text, Skin.SoftInk);
        page.Add(new Line
        {
            Text = text, MaxLines = 0, Colour = colour,
            Position = new(0, -4.5f), Size = new(page.Size.X - 18, TextHeight - 15.5f), Depth = 9,
        });
        var ribbon = Skin.Frame(Skin.Ribbon, 184, 24);
        (ribbon.Position, ribbon.Depth) = (new(0, top + 6), 10);
        _paper.Add(ribbon);
        ribbon.Add(new Line { Text = good.Name, FontSize = Skin.HeadingText, Position = new(0, 2), Size = new(140, 16), Depth = 11 }.OnPicture());
    }
}
