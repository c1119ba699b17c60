using System.Numerics;

namespace FiveChairs.Game;

/// <summary>One command of a party member: a sign on a wooden slot, with its key in the corner.</summary>
public sealed class PlayerBattle_Button : VovSimpleButton
{
    public const float Side = 32;

    private const float IconSide = 27;

    private readonly Sprite _glow;

    public PlayerBattle_Button(string name, string picture = "")
    {
        Name = name;
        background = Object.Attach(Skin.Frame(Skin.Slot, Side, Side));
        Object.Attach(new HitBox());
        _glow = Add(Skin.Frame("battle_turn", Side + 5, Side + 5));
        (_glow.Depth, _glow.Active) = (-1, false);
        icon = Add(new Sprite(picture, new Vector2(IconSide)) { Name = "Icon", Depth = 1 });
        hotkeyLabel = Add(Label.Of("").OnPicture());
        (hotkeyLabel.Name, hotkeyLabel.FontSize, hotkeyLabel.Depth) = ("Key", Skin.SmallText, 3);
        hotkeyLabel.Position = new((Side / 2) - 3, (-Side / 2) + 4);
    }

    public Sprite background { get; }

    public Sprite icon { get; }

    public Label hotkeyLabel { get; }

    /// <summary>Of a skill's button.</summary>
    public Skill? skill { get; set; }

    /// <summary>What can't be used now has lost its colours, but still explains itself.</summary>
    public bool IsUsable
    {
        get;
        set
        {
            field = value;
            icon.IsGrey = !value;
            icon.Alpha = background.Alpha = value ? 1 : 0.5f;
        }
    }

    = true;

    /// <summary>It is the one being carried out or thought about.</summary>
    public bool IsChosen { set => _glow.Active = value; }
}
