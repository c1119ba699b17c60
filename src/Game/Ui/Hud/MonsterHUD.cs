/*
 * Hangs a health bar, turn marks and condition icons around a single width that SetWidth supplies.
 * The constructor starts with a width of 0, so SetWidth has to follow before the bar has any
 * length. The row of conditions and the initiative marker share the space above the bar, so the
 * marker moves up when there are conditions.
 */
using System.Numerics;

namespace FiveChairs.Game;

/// <summary>Floats above a monster in battle.</summary>
public sealed class MonsterHUD : CharacterHUD
{
    private const float BarHeight = 6;
    private const float Frame = 14;
    private const float NumberSize = 12;

    public MonsterHUD()
        : base(new Sprite(Sprite.Empty) { Name = "Background" }, 0, BarHeight, Bar.Foe)
    {
        Background.Object.Attach(new HitBox());
        Background.Object.Attach(new Hint(DescribeHealth));
        Initiative.Size = new(NumberSize);
    }

    /// <summary>Bars of big monsters are longer.</summary>
    public void SetWidth(int width)
    {
        Background.Size = new(width, BarHeight);
        Health.Background.Size = Health.Foreground.Size = HealthHighlight.Foreground.Size = Background.Size;
        // A width of 40 puts the number at -26, 6 beyond the left end of the bar.
        Initiative.Position = new Vector2((width * -0.5f) - 6, 0);
        TurnHighlight.Size = new(width + Frame + 4, Frame + 2);
        TurnHighlight.Position = new Vector2(-4, 0);
        InitiativeHighlight.Position = new Vector2(0, Frame - 3);
    }

    /// <summary>Nothing hurts it at the moment.</summary>
    public bool IsImmortal { set => Health.Foreground.Picture = value ? Bar.Immortal : Bar.Foe; }

    protected override void PositionConditionGraphics()
    {
        base.PositionConditionGraphics();
        // Without conditions the marker is at 11, as in SetWidth; a single row lifts it by one
        // icon's height, however many there are.
        InitiativeHighlight.Position = new Vector2(0, Frame - 3 + (ConditionCount > 0 ? ConditionSize : 0));
    }

    // One row over the bar, from the right.
    protected override Vector2 PlaceOf(int n, int count) =>
        new((Background.Size.X / 2) + 1 - (n * (ConditionSize + 1)), (BarHeight / 2) + ConditionSize + 2);
}
