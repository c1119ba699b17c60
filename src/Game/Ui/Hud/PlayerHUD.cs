/*
 * Lays out a party member's plate from fixed offsets around one point, and ties it to the
 * character who sits there. The constructor builds all parts once; later calls only change their
 * text, pictures and visibility. Hovering the plate lights up the seated figure, and pressing it
 * calls the master's Chair method with the seat that Bind stored.
 */
using System.Numerics;

namespace FiveChairs.Game;

/// <summary>A party member's plate on the back of its chair: health, energy, level, and what a skill would cost.</summary>
public sealed partial class PlayerHUD : CharacterHUD
{
    private const float BarWidth = 56;

    // From the portrait's place down to the back of the chair.
    private static readonly Vector2 Plate = new(0, -88);
    /// <summary>
    /// Static fields are set in the order they are written, so Plate must stay above those computed
    /// from it, or they would start from zero.
    /// </summary>
    private static readonly Vector2 PlateSize = new(66, 23);
    private static readonly Rect WithFigure = new(-38, -12, 76, 92);
    private static readonly Vector2 HealthPlace = Plate + new Vector2(0, 4);
    private static readonly Vector2 EnergyPlace = Plate + new Vector2(0, -5.5f);
    private static readonly Vector2 NumberPlace = Plate + new Vector2(-33, 15);
    private static readonly Vector2 MarkerPlace = new(0, 12);
    private static readonly Vector2 ConditionCorner = Plate + new Vector2(58, 22);

    public PlayerHUD()
        : base(Skin.Frame(Skin.DarkPanel, PlateSize.X, PlateSize.Y), BarWidth, 8, Bar.Health)
    {
        Background.Position = Plate;
        // The hint looks for a HitBox on its own object when it starts, so the plate needs this
        // one.
        Background.Object.Attach(new HitBox()).Hovered += LightUp;
        Background.Object.Attach(new Hint(DescribeHealth));
        Background.Object.Attach(new FocusShape(static () => WithFigure));
        Button = Background.Object.Attach(new SimpleButton());
        Health.Position = HealthHighlight.Position = HealthPlace;
        HealthText = Add(Label.Of("").OnPicture());
        (HealthText.FontSize, HealthText.Depth, HealthText.Position) = (Skin.SmallText, 5, HealthPlace);
        Energy = AddBar(Bar.Energy, BarWidth, 5, depth: 2);
        EnergyHighlight = AddHighlight(Energy, Bar.Energy);
        // Each highlight shares the place of its bar; moving one without the other would pull them
        // apart.
        Energy.Position = EnergyHighlight.Position = EnergyPlace;
        _energyLossHighlight = AddLoss(Energy);
        _healthLossHighlight = AddLoss(Health);
        XpSlider = AddBar(Bar.Experience, BarWidth, 5, depth: 9);
        XpSliderHighlight = AddHighlight(XpSlider, Bar.Experience);
        XpSlider.Position = XpSliderHighlight.Position = Plate + new Vector2(0, 15);
        LevelText = Add(Label.Of("").OnPicture());
        (LevelText.FontSize, LevelText.Depth, LevelText.Position) = (Skin.SmallText, 5, Plate + new Vector2(-14, 16));
        LevelUp = Add(new TurnMarker("icon_special") { Name = "LevelUp", Active = false, Position = Plate + new Vector2(33, 8) });
        Dead = AddGrave();
        Initiative.Position = NumberPlace;
        TurnHighlight.Position = Plate;
        TurnHighlight.Size = PlateSize + new Vector2(8);
        InitiativeHighlight.Position = MarkerPlace;
        ClearXPBar();
    }

    /// <summary>Presses the chair.</summary>
    public SimpleButton Button { get; }

    public Label LevelText { get; }

    public Label HealthText { get; }

    public ProgressBar Energy { get; }

    public ProgressBar EnergyHighlight { get; }

    /// <summary>The stone that rises on the chair of a dead member.</summary>
    public SceneObject Dead { get; }

    /// <summary>There are points to spend.</summary>
    public TurnMarker LevelUp { get; }

    public void EnableDeadAnimation(bool enabled)
    {
        // Switches the stone and greys both bars together. Death plays the rise from its start;
        // revival puts back the picture that AddGrave began with, so the stone doesn't keep its
        // last frame.
        Dead.Active = enabled;
        var animation = Dead.Get<SpriteAnimation>();
        if (enabled)
            animation.Restart();
        else
            Dead.Get<Sprite>().Picture = "tabletop_playerdeath_01";
        // Only ever hides the number: revival leaves it as it was, and showing it again is up to
        // other code.
        Initiative.Active &= !enabled;
        foreach (var bar in (ProgressBar[])[Health, Energy])
            bar.Foreground.IsGrey = enabled;
    }

    public void EnableLevelUpAnimation(bool enabled) => LevelUp.Active = enabled;

    protected override void ShowNumbers(Character c) => HealthText.Text = NumberText.Of(c.ShownHp);

    protected override void Bind(Character c)
    {
        // Without a master the button keeps whatever it was bound to before.
        if (MasterManager.Instance is not { } master)
            return;
        // The seat's number is read now, so a member who changes seats needs another Bind.
        Button.SetClickDelegate(nameof(MasterManager.Chair), master, c.SeatIndex);
    }

    // Rows of three beside the chair, filled from the right.
    protected override Vector2 PlaceOf(int n, int count)
    {
        // Centres short rows: the shift is 0.5 for one icon, 0 for two and about -0.17 for three
        // or more. The count must be at least 1, as 0 would give an infinite place.
        var shift = (1f / Math.Min(count, 3)) - 0.5f;
        // The remainder picks the column and the quotient the row, so the fourth icon (n = 3)
        // starts a second row, one icon lower on the right.
        return ConditionCorner + new Vector2((-ConditionSize * (n % 3)) + (shift < 0 ? 2 : -2) - (shift * ConditionSize), 3 - (ConditionSize * (n / 3)));
    }

    // The plate belongs to whoever sits before it.
    private void LightUp(bool over)
    {
        // Sprites are looked up on every hover, so newly added ones light up too; an empty chair
        // has none. Leaving sets the brightness to 0, not to an earlier value.
        foreach (var part in CharacterRef?.Object.AllBelow<Sprite>() ?? [])
            part.Brightness = over ? MonsterSlotHover.Glow : 0;
    }

    private SceneObject AddGrave()
    {
        // Starts inactive; EnableDeadAnimation shows it, and its animation runs once without
        // looping.
        var grave = Add(new Sprite("tabletop_playerdeath_01") { Name = "Dead", Depth = 1, Position = new(0, -42), Active = false });
        grave.Object.Attach(new SpriteAnimation("tabletop_playerdeath_", 10, loop: false));
        return grave.Object;
    }
}
