/*
 * Draws one answer as a balloon with a hit box, a button, an icon and a line of text. The
 * constructor builds the parts once and sizes them by the given width; SetOption fills them and
 * can be called again with another text. It cuts a tag such as [choice_pay] out of the words,
 * shows it as the icon and gives the line the width that is left.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>One answer to choose from, with a small sign of what it leads to.</summary>
public sealed class OptionListItem : Component
{
    public static readonly Vector2 RowSize = new(256, 30);

    private const float IconSize = 24;
    private const float SmallIconSize = 22;
    private const float Margin = 8;
    private const float SmallMargin = 6;
    private const float TextBesideIcon = 8;

    private readonly Vector2 _size;

    private const float NarrowText = 9.6f;

    private static readonly string[] Icons =
    [
        "choice_thumbup", "choice_thumbdown", "choice_read", "choice_drink", "choice_reach", "choice_stop", "choice_pay", "choice_fight", "choice_eat",
    ];

    private readonly Line _optionText = new() { Pivot = new(0, 0.5f), Depth = 1 };

    /// <param name="size">Narrower than a row, it stands beside others, and its words take two lines.</param>
    public OptionListItem(Vector2 size)
    {
        _size = size;
        BgSprite = Object.Attach(Skin.Frame(Skin.Balloon, size.X, size.Y));
        Object.Attach(new HitBox());
        Button = Object.Attach(new SimpleButton { DefaultLabelColor = Skin.Ink });
        var icon = IsNarrow ? SmallIconSize : IconSize;
        OptionSprite = Add(new Sprite(Helper.EmptySprite, new(icon)) { Name = "Icon", Depth = 1, Position = new((-size.X / 2) + Side + (icon / 2), 1) });
        (_optionText.FontSize, _optionText.MaxLines) = IsNarrow ? (NarrowText, 2) : (Skin.ButtonText, 0);
        Add(_optionText);
    }

    public Sprite OptionSprite { get; }

    public Sprite BgSprite { get; }

    public SimpleButton Button { get; }

    private bool IsNarrow => _size.X < RowSize.X;

    private float Side => IsNarrow ? SmallMargin : Margin;

    /// <summary>Whether a tag stands for a sign.</summary>
    public static bool IsIcon(string tag) => Array.Exists(Icons, name => tag == $"[{name}]");

    public void SetOption(string text)
    {
        // Finds the first match in the order of Icons, not of the text. Only that tag is cut out
        // below; another one would stay among the words.
        var icon = Array.Find(Icons, name => text.Contains($"[{name}]", StringComparison.Ordinal));
        OptionSprite.Picture = icon ?? Helper.EmptySprite;
        _optionText.Text = icon is null ? text : text.Replace($"[{icon}]", "", StringComparison.Ordinal).Trim();
        // Where the words begin, counted from the balloon's left edge. A full row with an icon
        // gives 8 + 24 + 8 = 40, which leaves 256 - 40 - 8 = 208 for the line.
        var left = icon is null ? Side : Side + OptionSprite.Size.X + (IsNarrow ? TextBesideIcon / 2 : TextBesideIcon);
        _optionText.Position = new((-_size.X / 2) + left, 1);
        _optionText.Size = new(_size.X - left - Side, _size.Y - (IsNarrow ? 6 : 10));
    }
}
