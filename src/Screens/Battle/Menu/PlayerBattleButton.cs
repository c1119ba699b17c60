using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>One command of a party member: its sign, with its key in the corner.</summary>
public sealed class PlayerBattleButton : SimpleButton
{
    public const float Side = 29.5f;

    private const float UnusableAlpha = 0.5f;
    private const float KeyHeight = 12;
    private const float KeyMargin = 6;

    // A bare number would seem to be an amount.
    private readonly Sprite _keyCap = Skin.Frame("keycap-small", KeyHeight, KeyHeight);

    public PlayerBattleButton(string name, string picture = "")
    {
        Name = name;
        Object.Attach(new Sprite(Sprite.Empty, new Vector2(Side)));
        Object.Attach(new HitBox());
        Object.Attach(new FocusShape(static () => Rect.Around(default, new(Side - 5)))); // the line over it stays readable
        Icon = Add(new Sprite(picture, new Vector2(Side)) { Name = "Icon", Depth = 1 });
        _keyCap.Depth = FocusFrame.Depth + 1;
        HotkeyLabel = _keyCap.Add(new Label { Name = "Key", IsStandIn = true, FontSize = Skin.SmallText, Colour = Skin.Ink, Depth = _keyCap.Depth + 1, Position = new(0, 1.2f) });
        Add(_keyCap).Active = false;
    }

    public Sprite Icon { get; }

    public Label HotkeyLabel { get; }

    /// <summary>Of a skill's button.</summary>
    public Skill? Skill { get; set; }

    /// <summary>What can't be used now has lost its colours, but still explains itself.</summary>
    public bool IsUsable
    {
        get;
        set
        {
            field = value;
            Icon.IsGrey = !value;
            Icon.Alpha = _keyCap.Alpha = HotkeyLabel.Alpha = value ? 1 : UnusableAlpha;
        }
    }

    = true;

    /// <summary>Shows which key does the same; none for an empty name.</summary>
    public void ShowKey(string name)
    {
        HotkeyLabel.Text = name;
        _keyCap.Active = name.Length > 0;
        _keyCap.Size = new(Math.Max(KeyHeight - 1, HotkeyLabel.PrintedSize.X + KeyMargin), KeyHeight);
        _keyCap.Position = new((Side - _keyCap.Size.X) / 2 + 1, (KeyHeight - Side) / 2 - 1.5f);
    }
}
