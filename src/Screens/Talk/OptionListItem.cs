using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>One answer to choose from, with a small sign of what it leads to.</summary>
public sealed class OptionListItem : Component
{
    public static readonly Vector2 RowSize = new(256, 30);

    private const float IconSize = 24;
    private const float Margin = 8;
    private const float TextAfterIcon = 40;

    private static readonly string[] Icons =
    [
        "choice_thumbup", "choice_thumbdown", "choice_read", "choice_drink", "choice_reach", "choice_stop", "choice_pay", "choice_fight", "choice_eat",
    ];

    private readonly Label _optionText = Skin.Literal("", Skin.ButtonText);

    public OptionListItem(float height)
    {
        BgSprite = Object.Attach(Skin.Frame(Skin.Balloon, RowSize.X, height));
        Object.Attach(new HitBox());
        Button = Object.Attach(new SimpleButton { DefaultLabelColor = Skin.Ink });
        OptionSprite = Add(new Sprite(Helper.EmptySprite, new(IconSize)) { Name = "Icon", Depth = 1, Position = new((-RowSize.X / 2) + Margin + (IconSize / 2), 1) });
        (_optionText.Name, _optionText.Depth, _optionText.Pivot, _optionText.Fit) = ("Label", 1, new(0, 0.5f), TextFit.Shrink);
        Add(_optionText);
    }

    public Sprite OptionSprite { get; }

    public Sprite BgSprite { get; }

    public SimpleButton Button { get; }

    /// <summary>Whether a tag stands for a sign.</summary>
    public static bool IsIcon(string tag) => Array.Exists(Icons, name => tag == $"[{name}]");

    public void SetOption(string text)
    {
        var icon = Array.Find(Icons, name => text.Contains($"[{name}]", StringComparison.Ordinal));
        OptionSprite.Picture = icon ?? Helper.EmptySprite;
        _optionText.Text = icon is null ? text : text.Replace($"[{icon}]", "", StringComparison.Ordinal).Trim();
        var left = icon is null ? Margin : TextAfterIcon;
        _optionText.Position = new((-RowSize.X / 2) + left, 1);
        _optionText.Size = new(RowSize.X - left - Margin, BgSprite.Size.Y - 10);
    }
}
