/*
 * Lays out a monster's bar, turn number, highlights and conditions around a width that is set from
 * outside. The constructor starts with width 0, so SetWidth has to run before the portrait is of
 * use, and HUD.Place does so at each refresh.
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
        background.Object.Attach(new HitBox());
        background.Object.Attach(new Hint(DescribeHealth));
        initiative.Size = new(NumberSize);
    }

    /// <summary>Bars of big monsters are longer.</summary>
    public void SetWidth(int width)
    {
        background.Size = new(width, BarHeight);
        health.Background.Size = health.Foreground.Size = healthHighlight.Foreground.Size = background.Size;
        // With a width of 42 the number stands at -27, left of the bar, and the highlight is 60 by
        // 16, shifted left to enclose both.
        initiative.Position = new Vector2((width * -0.5f) - 6, 0);
        turnHighlight.Size = new(width + Frame + 4, Frame + 2);
        turnHighlight.Position = new Vector2(-4, 0);
        initiativeHighlight.Position = new Vector2(0, Frame - 3);
    }

    /// <summary>Nothing hurts it at the moment.</summary>
    public bool IsImmortal { set => health.Foreground.Picture = value ? Bar.Immortal : Bar.Foe; }

    protected override void PositionConditionGraphics()
    {
        base.PositionConditionGraphics();
        // The marker stands at 11 over a bare bar and moves up by one icon when there are
        // conditions, so the two don't overlap.
        initiativeHighlight.Position = new Vector2(0, Frame - 3 + (ConditionCount > 0 ? ConditionSize : 0));
    }

    // One row over the bar, from the right.
    protected override Vector2 PlaceOf(int n, int count) =>
        new((background.Size.X / 2) + 1 - (n * (ConditionSize + 1)), (BarHeight / 2) + ConditionSize + 2);
}
