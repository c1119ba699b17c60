/*
 * Builds a tab button from a frame, an icon, a caption and a mark for news, and passes presses on
 * to the mall. A press leaves the button's own look alone: ButtonPressed reports it and calls
 * ChangeTab, while the open look is set only by Highlight. The mark depends on both IsNew and
 * _isOpen, so whichever of the two changes has to work it out again.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>One of the mall's buttons. It opens its tab, and shows whether that is open.</summary>
public sealed class MallTabButton : Component
{
    private const float DisabledAlpha = 0.4f;
    private const float Lift = 2;

    private readonly MallScreen _mall;
    private readonly Sprite _face;
    private readonly Sprite _icon;
    private readonly Line _label;
    private readonly Sprite _new = new("mark-new", new(13, 13)) { Name = "New", Depth = 3, Active = false };
    private readonly float _height;
    private bool _isOpen;

    /// <param name="picture">None leaves all the room to the caption.</param>
    public MallTabButton(MallScreen mall, MallTab buttonType, string captionKey, string picture, Vector2 size)
    {
        (_mall, ButtonType, _height) = (mall, buttonType, size.Y);
        Name = $"Tab-{buttonType}";
        _face = Object.Attach(Skin.Frame("tab_unselected", size.X, size.Y));
        Object.Attach(new HitBox());
        Button = Object.Attach(new SimpleButton { KeepsColours = true, GrayscaleWhenDisabled = true });
        Button.SetClickDelegate(nameof(ButtonPressed), this);
        // With a picture the caption starts 27 from the left edge, past the icon; a width of 100
        // gives x = -23 and 68 of room. Without one it is centred, with 92 of room.
        var (pivot, x, room) = picture.Length > 0 ? (0f, (-size.X / 2) + 27, size.X - 32) : (0.5f, 0f, size.X - 8);
        _icon = Add(new Sprite(picture, new(16, 16)) { Position = new((-size.X / 2) + 16, 0), Depth = 1 });
        _label = Add(new Line(captionKey)
        {
            FontSize = Skin.ButtonText, Pivot = new(pivot, 0.5f), Position = new(x, 0), Size = new(room, size.Y - 4), Depth = 1,
        });
        Add(_new).Position = (size / 2) - new Vector2(5, 3);
    }

    public MallTab ButtonType { get; }

    public SimpleButton Button { get; }

    /// <summary>Something in there hasn't been seen yet. Whoever is there needs no sign.</summary>
    public bool IsNew
    {
        get;
        set
        {
            field = value;
            // The value is kept even while the tab is open, so Highlight can bring the mark back
            // when another tab is chosen.
            _new.Active = value && !_isOpen;
        }
    }

    /// <summary>Without a campaign some have nothing to offer.</summary>
    public bool ButtonEnabled
    {
        get => Button.IsEnabled;
        set
        {
            Button.IsEnabled = value;
            _icon.Alpha = value ? 1 : DisabledAlpha;
        }
    }

    /// <summary>By which statistics know it.</summary>
    public string ButtonAnalyticsName => ButtonType switch
    {
        MallTab.Invalid => "unknown_selected",
        MallTab.UnlockItems => "treasures_category_selected",
        _ => $"{ButtonType.ToString().ToLowerInvariant()}_category_selected",
    };

    public void ButtonPressed()
    {
        StatsCenter.MallStoreEvent(ButtonAnalyticsName, "", "", "");
        _mall.ChangeTab(ButtonType);
    }

    public void Highlight(MallTab selected)
    {
        _isOpen = selected == ButtonType;
        _new.Active = IsNew && !_isOpen;
        _face.Picture = _isOpen ? "tab_selected" : "tab_unselected";
        // Reckoned from the height given at the start, not the present one, so repeated calls
        // don't add up: 30 becomes 34, and 30 again.
        _face.Size = _face.Size with { Y = _height + (_isOpen ? 2 * Lift : 0) };
        _label.Colour = _isOpen ? Skin.Ink : Skin.Paper;
        _label.Outline = _isOpen ? null : Skin.Outline;
    }
}
