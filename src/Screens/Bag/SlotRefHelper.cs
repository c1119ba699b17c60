/*
 * Draws one item slot from a frame, an icon, a count, a sign for emptiness, a glow and a mark.
 * Show fills it or, given null, empties it, and can be called again at any time. Selection, glow
 * and mark are switched from outside through properties that redraw only their own part. The
 * button and hit box sit on the icon's object, so they go along when a drag moves it.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A place for a thing: its frame tells how precious it is, its number how many there are, its mark that it is new.</summary>
public sealed class SlotRefHelper : Component
{
    private const float Border = 4.5f;

    private readonly Sprite _mark = new("mark-new", new(12, 12)) { Name = "New", Depth = 3, Active = false };
    private readonly Sprite _glow;
    /// <summary>
    /// Set before any Show, because the constructor already needs a frame picture.
    /// </summary>
    private ItemColours _colours = ColorStorage.Common;

    public SlotRefHelper(float side)
        : this(new Vector2(side))
    {
    }

    public SlotRefHelper(Vector2 size)
    {
        // Icon and sign are square and follow the shorter side, while the hit box takes the full
        // size: 84 by 40 gives an icon of 31 and a sign of 20.
        var side = Math.Min(size.X, size.Y);
        Background = Object.Attach(Skin.Frame(_colours.Slot, size.X, size.Y));
        _glow = Add(new Sprite("shop_slot_highlight", size + new Vector2(5)) { Name = "Glow", Fill = SpriteFill.Sliced, Depth = 1, Active = false });
        EmptySign = Add(new Sprite("", new(side * 0.5f)) { Name = "EmptySign" });
        Foreground = Add(new Sprite("", new(side - (2 * Border))) { Name = "Icon", Depth = 1 });
        Foreground.Object.Attach(new HitBox(size));
        Button = Foreground.Object.Attach(new SimpleButton { HighlightOnPress = false });
        Label = Add(new Label { Name = "Count", FontSize = Skin.SmallText, Pivot = new(1, 0), Depth = 2 }.OnPicture());
        Add(_mark);
        // Comes last, as the setter reaches for the hit box, label and mark made above.
        Size = size;
    }

    /// <summary>The thing itself; drags move it.</summary>
    public Sprite Foreground { get; }

    public Sprite Background { get; }

    public SimpleButton Button { get; }

    public Label Label { get; }

    /// <summary>Tells what an empty slot is for.</summary>
    public Sprite EmptySign { get; }

    public SlotType StashSlotType { get; set; } = SlotType.None;

    /// <summary>Of the frame; a thing for several hands has a large one.</summary>
    public Vector2 Size
    {
        get => Background.Size;
        set
        {
            // The icon keeps its size; only what depends on the frame's edges follows. At 40 by 40
            // the count goes to (18, -19).
            Background.Size = value;
            Foreground.Get<HitBox>().Size = value;
            Label.Position = new((value.X / 2) - 2, (-value.Y / 2) + 1);
            PlaceMark();
        }
    }

    /// <summary>Where something covers the right corner.</summary>
    public bool IsMarkAtLeft
    {
        get;
        set
        {
            field = value;
            PlaceMark();
        }
    }

    public bool IsNew { get => _mark.Active; set => _mark.Active = value; }

    public bool IsSelected
    {
        get;
        set
        {
            field = value;
            ShowFrame();
        }
    }

    /// <summary>Where something would go; it glows.</summary>
    public bool IsWanted
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            _glow.Active = value;
            // Sized anew each time it is switched, since the slot may have grown or shrunk since
            // the last time.
            _glow.Size = Size + new Vector2(5);
        }
    }

    public void Show(Item? item, int count = 1)
    {
        // Has to be set before ShowFrame, which takes the picture's name from it.
        _colours = ColorStorage.Of(item);
        (Foreground.Picture, Foreground.Thing) = (item?.SpriteName ?? Sprite.Empty, item?.Name ?? "");
        EmptySign.Active = item is null;
        Label.Text = item is null || count <= 1 ? "" : $"×{count}";
        IsNew = item is not null && NewItems.Current?.Contains(item) == true;
        ShowFrame();
    }

    public void ShowFurniture(Goodie piece)
    {
        // Clears count, mark and colours left by an item. It also turns the empty sign on, so the
        // sign is switched off afterwards.
        Show(null);
        (Foreground.Picture, Foreground.Thing, EmptySign.Active) = (piece.IconName, piece.Name, false);
    }

    /// <summary>It has just received something.</summary>
    public void Pop()
    {
        // Ends a pop still under way and restores the scale, so quick pops in a row don't add up.
        Object.StopTweens();
        Scale = Vector2.One;
        Object.PunchScale(new(0.15f), 0.2f, realTime: true);
    }

    /// <summary>
    /// Two units in from the upper corner: at 40 by 40 it is (18, 18), or (-18, 18) at the left.
    /// </summary>
    private void PlaceMark() => _mark.Position = ((Size / 2) - new Vector2(2)) * new Vector2(IsMarkAtLeft ? -1 : 1, 1);

    /// <summary>
    /// Each slot picture therefore needs a partner whose name ends in "_selected".
    /// </summary>
    private void ShowFrame() => Background.Picture = IsSelected ? _colours.Slot + "_selected" : _colours.Slot;
}
