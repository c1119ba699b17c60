/*
 * Builds a party member's plate and the things that hang on it, all placed from the one point
 * Plate. The constructor makes the bars, texts, star and gravestone once; later calls only switch
 * or fill them. Bind ties the button to the member's seat, and hovering over the plate lights the
 * figure of the member shown.
 */
using System.Numerics;

namespace FiveChairs.Game;

/// <summary>A party member's plate on the back of its chair: health, energy, level, and what a skill would cost.</summary>
public sealed partial class PlayerHUD : CharacterHUD
{
    private const float BarWidth = 56;

    // From the portrait's place down to the back of the chair.
    private static readonly Vector2 Plate = new(0, -88);
    private static readonly Vector2 PlateSize = new(66, 23);
    private static readonly Rect WithFigure = new(-38, -12, 76, 92);
    /// <summary>
    /// Static fields are set in the order they are written, so Plate has to stay above these; below
    /// them it would still be zero. Here the result is (0, -84).
    /// </summary>
    private static readonly Vector2 HealthPlace = Plate + new Vector2(0, 4);
    private static readonly Vector2 EnergyPlace = Plate + new Vector2(0, -5.5f);
    private static readonly Vector2 NumberPlace = Plate + new Vector2(-33, 15);
    private static readonly Vector2 MarkerPlace = new(0, 12);
    private static readonly Vector2 ConditionCorner = Plate + new Vector2(58, 22);

    public PlayerHUD()
        : base(Skin.Frame(Skin.DarkPanel, PlateSize.X, PlateSize.Y), BarWidth, 8, Bar.Health)
    {
        background.Position = Plate;
        background.Object.Attach(new HitBox()).Hovered += LightUp;
        background.Object.Attach(new Hint(DescribeHealth));
        background.Object.Attach(new FocusShape(static () => WithFigure));
        Button = background.Object.Attach(new VovSimpleButton());
        health.Position = healthHighlight.Position = HealthPlace;
        healthText = Add(Label.Of("").OnPicture());
        (healthText.FontSize, healthText.Depth, healthText.Position) = (Skin.SmallText, 5, HealthPlace);
        // A highlight or loss is made from its bar, so the bar has to come first.
        energy = AddBar(Bar.Energy, BarWidth, 5, depth: 2);
        energyHighlight = AddHighlight(energy, Bar.Energy);
        energy.Position = energyHighlight.Position = EnergyPlace;
        _energyLossHighlight = AddLoss(energy);
        _healthLossHighlight = AddLoss(health);
        xpSlider = AddBar(Bar.Experience, BarWidth, 5, depth: 9);
        xpSliderHighlight = AddHighlight(xpSlider, Bar.Experience);
        xpSlider.Position = xpSliderHighlight.Position = Plate + new Vector2(0, 15);
        levelText = Add(Label.Of("").OnPicture());
        (levelText.FontSize, levelText.Depth, levelText.Position) = (Skin.SmallText, 5, Plate + new Vector2(-14, 16));
        levelUp = Add(new TurnMarker("icon_special") { Name = "LevelUp", Active = false, Position = Plate + new Vector2(33, 8) });
        dead = AddGrave();
        initiative.Position = NumberPlace;
        turnHighlight.Position = Plate;
        turnHighlight.Size = PlateSize + new Vector2(8);
        initiativeHighlight.Position = MarkerPlace;
        // Last, because it hides the two experience bars, which must exist by then.
        ClearXPBar();
    }

    /// <summary>Presses the chair.</summary>
    public VovSimpleButton Button { get; }

    public Label levelText { get; }

    public Label healthText { get; }

    public ProgressBar energy { get; }

    public ProgressBar energyHighlight { get; }

    /// <summary>The stone that rises on the chair of a dead member.</summary>
    public SceneObject dead { get; }

    /// <summary>There are points to spend.</summary>
    public TurnMarker levelUp { get; }

    /// <summary>
    /// Both ways are handled here, but the number is only ever hidden: a revived member gets it
    /// back from UpdateInitiativeNumber. Going back to the first picture keeps the finished stone
    /// from flashing up when it next appears.
    /// </summary>
    public void EnableDeadAnimation(bool enabled)
    {
        dead.Active = enabled;
        var animation = dead.Get<SpriteAnimation>();
        if (enabled)
            animation.Restart();
        else
            dead.Get<Sprite>().Picture = "tabletop_playerdeath_01";
        initiative.Active &= !enabled;
        // The experience bar keeps its colour; only health and energy turn grey.
        foreach (var bar in (ProgressBar[])[health, energy])
            bar.Foreground.IsGrey = enabled;
    }

    public void EnableLevelUpAnimation(bool enabled) => levelUp.Active = enabled;

    protected override void ShowNumbers(Character c) => healthText.Text = NumberText.Of(c.hp);

    protected override void Bind(Character c)
    {
        if (MasterManager.Instance is not { } master)
            return;
        // The position is handed over as it is now, so a member who changes seats has to be bound
        // again for the press to reach the right chair.
        Button.SetClickDelegate(nameof(MasterManager.Chair), master, c.position);
    }

    // Rows of three beside the chair, filled from the right.
    protected override Vector2 PlaceOf(int n, int count)
    {
        // One condition gives 0.5, two give 0, three or more about -0.17, which moves a short row
        // further left. The count must be at least 1, as zero would give infinity.
        var shift = (1f / Math.Min(count, 3)) - 0.5f;
        // The remainder picks the column and the quotient the row: n = 4 is the second from the
        // right in the second row.
        return ConditionCorner + new Vector2((-ConditionSize * (n % 3)) + (shift < 0 ? 2 : -2) - (shift * ConditionSize), 3 - (ConditionSize * (n / 3)));
    }

    // The plate belongs to whoever sits before it.
    private void LightUp(bool over)
    {
        // Without a member there is nothing to light. Leaving sets the brightness to 0, not to an
        // earlier value.
        foreach (var part in characterRef?.Object.AllBelow<Sprite>() ?? [])
            part.Brightness = over ? SlotCare.Glow : 0;
    }

    /// <summary>
    /// Hidden until EnableDeadAnimation, which looks for both the sprite and the animation on this
    /// object, so they must stay together.
    /// </summary>
    private SceneObject AddGrave()
    {
        var grave = Add(new Sprite("tabletop_playerdeath_01") { Name = "Dead", Depth = 1, Position = new(0, -42), Active = false });
        grave.Object.Attach(new SpriteAnimation("tabletop_playerdeath_", 10, loop: false));
        return grave.Object;
    }
}
