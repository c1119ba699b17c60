/*
 * Builds one row of a stall's list, either a low category header with an arrow or a full row with
 * portrait, name, text and price. The constructor lays out everything once from the MallGood;
 * afterwards only the selection and the sign for new things change. Portrait is shared with
 * MallPoster, which draws the same good larger.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A thing in a stall's list: its picture, its name, a sentence, and what it costs.</summary>
public sealed class MallRow : Component
{
    public const float Width = 282;
    public const float Height = 50;
    public const float CategoryHeight = 24;

    private const float Side = 42;
    private const float PriceWidth = 70;
    /// <summary>
    /// Welcome leaves the sign for four times this, 2 seconds, and then fades it within half a
    /// second.
    /// </summary>
    private const float SignSeconds = 0.5f;

    private readonly Sprite _face;
    /// <summary>
    /// Stays null for a good that isn't new, and then Welcome does nothing.
    /// </summary>
    private Sprite? _new;

    public MallRow(MallGood good, bool isSelected)
    {
        Good = good;
        Name = $"Good-{good.Id}";
        var height = good.IsCategory ? CategoryHeight : Height;
        // Must be set before IsSelected, whose setter changes its picture.
        _face = Object.Attach(Skin.Frame(good.IsCategory ? ButtonLook.Brown : Skin.Row, Width, height));
        Object.Attach(new HitBox());
        Object.Attach(Button);
        if (good.IsCategory)
            AddCategory(good, isSelected);
        else
            AddGood(good);
        // For a category the flag means that it is open. The setter would also replace its brown
        // button look with that of a row.
        if (!good.IsCategory)
            IsSelected = isSelected;
    }

    public MallGood Good { get; }

    public SimpleButton Button { get; } = new() { KeepsColours = true, HighlightOnPress = false };

    public bool IsSelected
    {
        get;
        set
        {
            field = value;
            _face.Picture = value ? Skin.RowSelected : Skin.Row;
        }
    }

    /// <summary>The player has seen it: its sign goes.</summary>
    public void Welcome() => _new?.AlphaTo(0, SignSeconds, delay: SignSeconds * 4);

    // Where up to four things lie that come together, in shares of the room.
    private static readonly Vector2[] Heap = [new(-0.22f, 0.2f), new(0.24f, 0.16f), new(-0.2f, -0.22f), new(0.22f, -0.26f)];

    /// <summary>A picture, a few of them, or a head, as large as a room for it.</summary>
    public static Component Portrait(MallGood good, float side)
    {
        // A head goes before pictures, and several pictures before a single one.
        if (good.Head is { } who)
        {
            var head = new HeadIcon(side);
            head.Setup(who);
            return head;
        }

        if (good.Pictures.Count > 1)
        {
            // At a side of 32 each picture fits into 18.56, and the first lies at (-7.04, 6.4).
            // Heap has four places, so a fifth picture is left out.
            var heap = new Sprite(Sprite.Empty) { Name = "Heap" };
            for (var i = 0; i < Math.Min(good.Pictures.Count, Heap.Length); i++)
                heap.Add(Fitting(good.Pictures[i], side * 0.58f)).Position = Heap[i] * side;
            return heap;
        }

        // A list with just one entry wins over Picture, which counts when the list is empty.
        return Fitting(good.Pictures is [var only] ? only : good.Picture, side);
    }

    private static Sprite Fitting(string name, float side)
    {
        var picture = new Sprite(name) { Thing = name };
        picture.FitInto(new(side));
        return picture;
    }

    private void AddCategory(MallGood good, bool isOpen)
    {
        // The arrow points down while the category is open and is turned by 90 degrees when
        // closed.
        Add(new Sprite("ui-arrow-down", new(11, 11)) { Position = new((-Width / 2) + 14, 1), Depth = 2 }).Object.Rotation = isOpen ? 0 : 90;
        Add(new Line
        {
            Text = good.Name, FontSize = Skin.ButtonText,
            Pivot = new(0, 0.5f), Position = new((-Width / 2) + 26, 1), Size = new(130, 16), Depth = 4,
        }.OnPicture());
        Add(new Line
        {
            Text = good.Text, FontSize = Skin.SmallText,
            Pivot = new(1, 0.5f), Position = new((Width / 2) - 10, 1), Size = new(108, 14), Depth = 4,
        }.OnPicture());
    }

    private void AddGood(MallGood good)
    {
        // Positions count from the row's middle, so the left edge is -141. The slot's centre is
        // then -116, its right edge -95, and the text starts at -90.
        var left = -Width / 2;
        var slot = Add(Skin.Frame(Skin.Slot, Side, Side));
        (slot.Position, slot.Depth) = (new(left + 25, 0), 1);
        // The slot is 42 wide, so a portrait of 32 leaves 5 on each side.
        var portrait = slot.Add(Portrait(good, Side - 10));
        WidgetTools.RaiseDepths(portrait.Object, 2);
        var textLeft = left + 51;
        // An owned good shows the tick and the word for it, whatever its price says.
        var (price, colour) = good.IsOwned ? ($"[icon_symbol_tick] {Texts.Current.Get("GetGold_Purchased")}", Skin.Good) : (good.Price, Skin.Ink);
        // The name gets 282 - 57 - 70 = 155, to leave the price its column. The sentence below has
        // no neighbour and gets 225.
        Add(new Line
        {
            Text = good.Name, FontSize = Skin.BodyText + 1,
            Pivot = new(0, 0.5f), Position = new(textLeft, 13), Size = new(Width - 57 - PriceWidth, 14), Depth = 4,
        });
        Add(new Line
        {
            Text = good.Text, FontSize = Skin.SmallText, MaxLines = 2, Colour = Skin.SoftInk,
            Pivot = new(0, 0.5f), Position = new(textLeft, -8), Size = new(Width - 57, 24), Depth = 4,
        });
        Add(new Line { Text = price, Colour = colour, Pivot = new(1, 0.5f), Position = new((Width / 2) - 7, 13), Size = new(PriceWidth, 14), Depth = 4 });
        // Added to the slot, so it sits at the picture's corner, and kept for Welcome.
        if (good.IsNew)
            _new = slot.Add(new Sprite("mark-new", new(13, 13)) { Name = "New", Position = new(17, 17), Depth = 6 });
    }
}
