/*
 * Draws a secret in one of two states, and Show is what switches all its parts between them. The
 * constructor ties the button and the hit box to the SearchScreen by index and then shows the
 * state the secret is already in. Later the screen sets Chance, IsPointedAt and IsSelected from
 * outside. Reveal marks the secret as revealed at once, lets the ring open, and only then calls
 * Show for the new look.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>One secret at its spot: a lens over a dark shape, with the chance to find it, or what it was, in daylight.</summary>
public sealed class SecretSlot : Component
{
    public const float Size = 54;

    private const string Steel = "search-lens-steel";
    private const string Gold = "search-lens";
    private const float IconSide = 32;
    private const float TagWidth = 78;
    private const float TagTop = -17;
    private const float PointedSize = 1.08f;
    private const float PointSeconds = 0.1f;
    private const float OpenSeconds = 0.25f;
    private const float JumpSeconds = 0.35f;

    private static readonly Colour GlowColour = Colour.Hex("D8E6F2");
    private static readonly Colour Shape = Colour.Hex("3A3046");
    private static readonly Vector2 PlateSize = new(41, 19);

    private readonly Sprite _glow = new("hint-glow", new Vector2(Size + 6)) { Name = "Glow", Brightness = 1, Colour = GlowColour.WithAlpha(0.85f), Depth = 1 };
    private readonly Sprite _icon = new() { Name = "Icon", Depth = 2 };
    private readonly Sprite _recipe = new("search_icon_recipe", new Vector2(17)) { Name = "Recipe", Depth = 3 };
    /// <summary>
    /// Starts in steel; Reveal changes it to gold just before it opens.
    /// </summary>
    private readonly Sprite _ring = new(Steel, new Vector2(Size)) { Name = "Lens", Depth = 4 };
    private readonly Sprite _plate = Skin.Frame(Skin.DarkPanel, PlateSize.X, PlateSize.Y);
    private readonly Label _chance = new Line { FontSize = Skin.ButtonText, Depth = 6 }.OnPicture();
    private readonly Sprite _tick = new("icon_symbol_tick", new Vector2(16)) { Name = "Tick", Depth = 5, Position = new(19, 15) };
    private readonly Sprite _tag = Skin.Frame("ui-tag", TagWidth, 15);
    private readonly Line _name = new() { FontSize = Skin.SmallText, MaxLines = 2, Size = new(TagWidth, 20), Depth = 6 };
    private readonly HitBox _box = new();
    private readonly Secret _secret;

    public SecretSlot(Secret secret, SearchScreen search, int index)
    {
        _secret = secret;
        Name = $"Secret {index + 1}";
        Object.Attach(new Sprite(Sprite.Empty, new Vector2(Size)));
        Object.Attach(_box);
        Button = Object.Attach(new SimpleButton { KeepsColours = true });
        // The index goes along with each call, so the screen knows which secret is meant without
        // looking for the slot.
        Button.SetClickDelegate(nameof(SearchScreen.UpdateInfo), search, index);
        Button.SetMouseOverEnterDelegate(nameof(SearchScreen.Highlight), search, index);
        Button.SetMouseOverLeftDelegate(nameof(SearchScreen.RemoveHighlight), search);
        // The box reports the pointer to the same two methods as the button. Highlight sets a
        // state and does not toggle it, so being called by both for one slot ends in the same
        // picture.
        _box.Hovered += isOver =>
        {
            if (isOver)
                search.Highlight(index);
            else
                search.RemoveHighlight();
        };

        (_plate.Position, _plate.Depth) = (new(0, -26), 5);
        _plate.Add(_chance);
        _tag.Depth = 5;
        _tag.Add(_name);
        foreach (var part in (Widget[])[_glow, _icon, _recipe, _ring, _tick, _plate, _tag])
            Add(part);
        // Comes after all parts are added, so that they are raised together and keep their order
        // among themselves. The evening has depth 3.
        WidgetTools.RaiseDepths(Object, 4); // over the evening
        // Comes last because the hit area is measured from the plate's position, which has to be
        // set by then.
        Show(secret.Found);
    }

    public SimpleButton Button { get; }

    /// <summary>The player has seen what it was.</summary>
    public bool Revealed { get; private set; }

    public bool IsSelected { set => _tag.Picture = value ? "ui-tag-gold" : "ui-tag"; }

    /// <summary>That the next search finds it; none while nobody can tell.</summary>
    public float? Chance
    {
        set
        {
            // The plate needs both a chance and a hidden secret, so a chance set after the reveal
            // does not bring it back.
            _plate.Active = value is not null && !Revealed;
            // A chance of 0.5 is written as 50 percent; null leaves the text empty.
            _chance.Text = value is { } chance ? SearcherRow.Percent(chance) : "";
        }
    }

    /// <summary>The pointer or the focus is on it.</summary>
    public bool IsPointedAt { set => Object.ScaleTo(new(value ? PointedSize : 1), PointSeconds, realTime: true); }

    /// <summary>The ring turns gold and opens, and the thing jumps out.</summary>
    public void Reveal()
    {
        // Set before the ring moves, not after: during that quarter of a second the screen can
        // already show the name, and a new Chance leaves the plate hidden.
        Revealed = true;
        _ring.Picture = Gold;
        _plate.Active = false;
        // Growing and fading take equally long, so the ring is gone just when Landed runs.
        _ring.Object.ScaleTo(new(1.5f), OpenSeconds, realTime: true);
        _ring.AlphaTo(0, OpenSeconds).Landed = () =>
        {
            // Only now do the colours, the tag and the tick appear; the jump follows, so that it
            // is the uncovered thing that leaps.
            Show(true);
            _icon.Object.PunchPosition(new(0, 10), JumpSeconds, realTime: true);
        };
    }

    /// <summary>Not yet: it only trembles.</summary>
    public void Tremble() => _icon.Object.PunchPosition(new(2, 0), 0.3f, realTime: true);

    /// <summary>
    /// Sets every part for the given state, whatever was shown before. The hit area changes, too: a
    /// hidden secret reaches from 27 at the top of the lens to -35.5 below the plate, a found one
    /// from 16 above the middle to the end of its tag.
    /// </summary>
    private void Show(bool found)
    {
        Revealed = found;
        var isRecipe = _secret.Type == Secret.SecretType.recipe;
        _icon.Picture = _secret.Picture;
        _icon.FitInto(new(IconSide));
        // A hidden thing is tinted dark and shows as a mere shape; white gives the picture its own
        // colours.
        _icon.Colour = found ? Colour.White : Shape;
        _name.Text = _secret.SecretName;
        // Measured from the printed name, so the text has to be set first. A name 50 wide and 10
        // high gives a tag of 60 by 15, and a wider one ends at 88.
        _tag.Size = new(Math.Min(TagWidth, _name.PrintedSize.X) + 10, _name.PrintedSize.Y + 5);
        // Holds the upper edge at -17 and lets the tag grow downwards: a height of 15 puts the
        // middle at -24.5.
        _tag.Position = new(0, TagTop - (_tag.Size.Y / 2));
        // From the thing down to the end of its tag, or the lens with its plate.
        var (top, bottom, width) = found
            ? (IconSide / 2, TagTop - _tag.Size.Y, Math.Max(IconSide, _tag.Size.X))
            : (Size / 2, _plate.Position.Y - (PlateSize.Y / 2), Size);
        (_box.Size, _box.Centre) = (new(width, top - bottom), new(0, (top + bottom) / 2));
        (_tick.Active, _tag.Active, _recipe.Active) = (found, found, isRecipe);
        (_recipe.Position, _recipe.Colour) = (found ? new(-19, 10) : new(-11, 8), _icon.Colour); // within the lens
        (_glow.Active, _ring.Active, _plate.Active) = (!found, !found, !found);
    }
}
