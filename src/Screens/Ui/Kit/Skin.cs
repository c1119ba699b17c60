using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The one look of all screens: cut card on wood, lit warmly. Colours, letters, frames and sizes stand here only.</summary>
public static class Skin
{
    // Letters. 7.5 is the smallest whose capitals reach 11 pixels in a 1280 x 720 window.
    public const float SmallText = 8;
    public const float BodyText = 9.5f;
    public const float ButtonText = 10;
    public const float HeadingText = 12;
    public const float TitleText = 14;

    // Frames, all of which stretch.
    public const string Window = "ui-window";
    public const string Page = "ui-page";
    public const string DarkPanel = "ui-panel";
    public const string Inset = "ui-inset";
    public const string Row = "quest_unselected";
    public const string RowSelected = "quest_selected";
    public const string Slot = "inventory_slot";
    public const string SlotSelected = "inventory_slot_selected";
    public const string Ribbon = "ui-ribbon";
    public const string Focus = "ui-focus";
    public const string Tooltip = "ui-tooltip";
    public const string Balloon = "ui-balloon";

    // Controls.
    public const string BarBack = "ui-bar";
    public const string SliderBack = "ui-slider";
    public const string SliderFill = "ui-bar-mana";
    public const string SliderThumb = "ui-slider-thumb";
    public const string ScrollBack = "ui-scroll";
    public const string ScrollThumb = "ui-scroll-thumb";
    public const string CheckOff = "settings_checkbox_off";
    public const string CheckOn = "settings_checkbox_on";
    public const string RadioOff = "settings_radiobox_off";
    public const string RadioOn = "settings_radiobox_on";
    public const string Cross = "icon_symbol_x";

    // Text on card, and text on wood, buttons and pictures, which has an outline.
    public static readonly Colour Ink = Colour.Hex("2B2038");
    public static readonly Colour SoftInk = Colour.Hex("5B3430");
    public static readonly Colour Paper = Colour.Hex("FFF7E2");
    public static readonly Colour Outline = Colour.Hex("2B2038");
    public static readonly Colour Gold = Colour.Hex("FFE384");
    public static readonly Colour Good = Colour.Hex("3D6F5C");
    public static readonly Colour Bad = Colour.Hex("8D2A3B");

    /// <summary>Lies over everything below a dialog.</summary>
    public static readonly Colour Shade = Colour.Hex("1D1528").WithAlpha(0.55f);

    public static readonly Vector2 SmallButton = new(62, 24);
    public static readonly Vector2 Button = new(92, 26);
    public static readonly Vector2 WideButton = new(136, 28);
    public static readonly Vector2 SquareButton = new(26, 26);

    /// <summary>Makes a label readable on wood, buttons and pictures.</summary>
    public static Label OnPicture(this Label label)
    {
        (label.Colour, label.Outline) = (Paper, Outline);
        return label;
    }

    /// <summary>The same on a yellow button, where nothing white can be read.</summary>
    public static Label OnYellow(this Label label)
    {
        (label.Colour, label.Outline) = (Ink, Gold);
        return label;
    }

    /// <summary>A stretching frame of a size.</summary>
    public static Sprite Frame(string picture, float width, float height) =>
        new(picture, new(width, height)) { Fill = SpriteFill.Sliced };
}
