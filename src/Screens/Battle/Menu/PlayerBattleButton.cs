using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>One command of a party member: its sign, with its key in the corner.</summary>
public sealed class PlayerBattleButton : SimpleButton
{
    public const float Side = 29.5f;

    private const float UnusableAlpha = 0.5f;

    private static readonly Vector2 KeyCorner = new((Side / 2) + 1, (-Side / 2) - 1.5f);

    private readonly KeyTag _key;

    public PlayerBattleButton(string name, string picture = "")
    {
        Name = name;
        Object.Attach(new Sprite(Sprite.Empty, new Vector2(Side)));
        Object.Attach(new HitBox());
        Object.Attach(new FocusShape(static () => Rect.Around(default, new(Side - 5)))); // the line over it stays readable
        Icon = Add(new Sprite(picture, new Vector2(Side)) { Name = "Icon", Depth = 1 });
        _key = Add(new KeyTag(FocusFrame.Depth + 1));
    }

    public Sprite Icon { get; }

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
            Icon.Alpha = _key.Alpha = value ? 1 : UnusableAlpha;
        }
    }

    = true;

    public void ShowKey(string evt) => _key.Show(evt, KeyCorner);
}
