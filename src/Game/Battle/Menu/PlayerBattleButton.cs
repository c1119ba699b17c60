using System.Numerics;

namespace FiveChairs.Game;

/// <summary>One command of a party member: a sign on a wooden slot, with its key in the corner.</summary>
public sealed class PlayerBattleButton : SimpleButton
{
    public const float Side = 32;

    private const float IconSide = 27;

    private readonly Sprite _glow;

    public PlayerBattleButton(string name, string picture = "")
    {
        Name = name;
        Background = Object.Attach(Skin.Frame(Skin.Slot, Side, Side));
        Object.Attach(new HitBox());
        _glow = Add(Skin.Frame("battle_turn", Side + 5, Side + 5));
        (_glow.Depth, _glow.Active) = (-1, false);
        Icon = Add(new Sprite(picture, new Vector2(IconSide)) { Name = "Icon", Depth = 1 });
        HotkeyLabel = Add(Label.Of("").OnPicture());
        (HotkeyLabel.Name, HotkeyLabel.FontSize, HotkeyLabel.Depth) = ("Key", Skin.SmallText, 3);
        HotkeyLabel.Position = new((Side / 2) - 3, (-Side / 2) + 4);
    }

    public Sprite Background { get; }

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
            Icon.Alpha = Background.Alpha = value ? 1 : 0.5f;
        }
    }

    = true;

    /// <summary>It is the one being carried out or thought about.</summary>
    public bool IsChosen { set => _glow.Active = value; }
}
