/*
 * Builds a member's card from bars, labels, markers and a grave, and keeps it in step with the
 * character. The constructor makes the parts and their places; Bind then ties chair and star to
 * the member's seat. EachFrame polls what can change without a call: cover, level notice and the
 * frame below the mouse. The setters are for screens that pick targets or show the party outside
 * of a fight. Places are counted from Plate, so the card moves as a whole with it.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A party member's card on its chair: turn, health, energy, level, and what a skill would cost.</summary>
public sealed partial class PlayerHUD : CharacterHUD
{
    private const float BarWidth = 48;
    private const float NumberSize = 17;
    private const float TokenSize = 14;
    private const float TokenStep = 15.7f;
    private const int TokensInRow = 3;

    // From the portrait's place down to the chair, whose back the card covers.
    internal static readonly Vector2 Plate = new(0, -83.3f);
    internal static readonly Vector2 PlateSize = new(98, 28);
    private static readonly Rect WithFigure = new(-49, -11, 98, 89);
    private static readonly Vector2 HealthPlace = Plate + new Vector2(0, 4.4f);
    private const float WideBar = 70;
    private const float WideBarLeft = 9;
    private const float PaleAlpha = 0.45f;

    private static readonly Vector2 EnergyPlace = Plate + new Vector2(0, -7);
    private static readonly Vector2 NumberPlace = Plate + new Vector2(-36.5f, 0);
    private static readonly Vector2 LevelPlace = Plate + new Vector2(37, 0);
    /// <summary>
    /// Where PlaceOf puts token 0. Each further one goes a step to the left, and after three a row
    /// up: token 4 stands at (-15.7, 15.7) from here.
    /// </summary>
    private static readonly Vector2 FirstToken = Plate + new Vector2(41.5f, 20);

    private static readonly Colour Tan = Colour.Hex("DCC193");

    private readonly Line _levelWord;
    private readonly Sprite _cover;
    private readonly Sprite _friend;
    private readonly Sprite _heart;
    private readonly SimpleButton _star;
    private bool _isPointedAt;
    private bool _isFramed;

    public PlayerHUD()
        : base(Skin.Frame(Skin.DarkPanel, PlateSize.X, PlateSize.Y), BarWidth, 10, Bar.Health)
    {
        Background.Position = Plate;
        // Just noted here. Whether a frame is due depends on keys and pad too, and those can
        // change without a hover, so FramePointedAt decides in each frame.
        Background.Object.Attach(new HitBox()).Hovered += over => _isPointedAt = over;
        Background.Object.Attach(new Hint(DescribeHealth));
        Background.Object.Attach(new FocusShape(static () => WithFigure));
        Button = Background.Object.Attach(new SimpleButton());
        Health.Position = HealthHighlight.Position = HealthPlace;
        HealthText = Add(new Line { FontSize = Skin.SmallText, Position = HealthPlace, Depth = 5 }.OnPicture());
        Energy = AddBar(Bar.Energy, BarWidth, 5.5f, depth: 2);
        EnergyHighlight = AddHighlight(Energy);
        Energy.Position = EnergyHighlight.Position = EnergyPlace;
        // Both get no place here: UpdateValueLossIndicator moves them to the end of the filled
        // stretch whenever there is a cost to show.
        _energyLossHighlight = AddHighlight(Energy);
        _healthLossHighlight = AddHighlight(Health);
        XpSlider = AddBar(Bar.Experience, BarWidth, 5, depth: 9);
        XpSliderHighlight = AddHighlight(XpSlider);
        XpSlider.Position = XpSliderHighlight.Position = Plate + new Vector2(0, 18);
        LevelText = Add(new Line { FontSize = Skin.ButtonText, Position = LevelPlace - new Vector2(0, 5.5f), Depth = 5 }.OnPicture());
        _levelWord = Add(new Line { FontSize = Skin.SmallText, Colour = Tan, Position = LevelPlace + new Vector2(0, 5), Depth = 5 });
        // Four wider than the card on each side, and behind it, so that a rim looks out.
        _friend = Add(Skin.Frame("battle_friend_frame", PlateSize.X + 8, PlateSize.Y + 8));
        (_friend.Position, _friend.Depth, _friend.Active) = (Plate, -2, false);
        // A child of the frame, so it comes and goes with it; IsSecondChoice can hide it alone.
        _heart = _friend.Add(new Sprite("battle_friend") { Depth = 22, Position = new(-17, 20) });
        _cover = Add(new Sprite(Token, new(TokenSize)) { Name = "Cover", Depth = 20, Position = Plate + new Vector2(-41.5f, 20), Active = false });
        _cover.Add(new Sprite("battle_actions_shield", new(TokenSize - 2)) { Depth = 21 });
        _cover.Object.Attach(new HitBox());
        // The text is put together when it is asked for, as the character and its cover change
        // after this.
        _cover.Object.Attach(new Hint(() => (Texts.Current.Get("Battle_ToolTip_Shield"), FightWords.OfCover(CharacterRef, "Battle_Cover_Explained"))));
        LevelUp = Add(new TurnMarker("icon_special") { Name = "LevelUp", Active = false, Position = Plate + new Vector2(43, 12) });
        LevelUp.Object.Attach(new HitBox(new(20)) { Centre = new(0, 9), Depth = 30 });
        _star = LevelUp.Object.Attach(new SimpleButton());
        BuildPain();
        Dead = AddGrave();
        Initiative.Position = NumberPlace;
        Initiative.Size = new(NumberSize);
        TurnHighlight.Position = Plate;
        TurnHighlight.Size = PlateSize + new Vector2(5);
        // The bars have to exist by now; it hides them until experience comes in.
        ClearXPBar();
    }

    /// <summary>Presses the chair.</summary>
    public SimpleButton Button { get; }

    /// <summary>Chair and star.</summary>
    public bool CanBePressed { set => Button.IsEnabled = _star.IsEnabled = value; }

    public Label LevelText { get; }

    /// <summary>Its word stands over the number, where the language has one before it.</summary>
    public int Level
    {
        set
        {
            // "Lv 12" is cut at its last space into "Lv" and "12". A text without a space gives
            // -1, so the word stays empty and the number begins at 0 with the whole text.
            var text = Texts.Current.Get("Character_Level_Short", Texts.DefaultSheet, value);
            var gap = text.LastIndexOf(' ');
            (_levelWord.Text, LevelText.Text) = (gap < 0 ? "" : text[..gap], text[(gap + 1)..]);
        }
    }

    public Label HealthText { get; }

    public ProgressBar Energy { get; }

    public ProgressBar EnergyHighlight { get; }

    /// <summary>The stone that rises on the chair of a dead member.</summary>
    public SceneObject Dead { get; }

    /// <summary>There are points to spend.</summary>
    public TurnMarker LevelUp { get; }

    /// <summary>Outside of a fight there is no turn to number, and the bars take its room.</summary>
    public bool HasNumber
    {
        get;
        set
        {
            // The initial true goes straight to the field and not through here, so the constructor
            // has to lay the card out for a card with a number.
            if (field == value)
                return;
            field = value;
            // With the number the bars reach from -24 to 24. Without it they are 70 wide and 9
            // further left, from -44 to 26, and so cover the number's place at -36.5.
            var (width, shift) = value ? (BarWidth, Vector2.Zero) : (WideBar, new(-WideBarLeft, 0));
            // The highlights need the same width as their bars, or a share of one would not be as
            // long as the same share of the other.
            foreach (var bar in (ProgressBar[])[Health, HealthHighlight, _healthLossHighlight, Energy, EnergyHighlight, _energyLossHighlight])
                (bar.Background.Size, bar.ForegroundWidth) = (bar.Background.Size with { X = width }, width);
            Health.Position = HealthText.Position = HealthPlace + shift;
            Energy.Position = EnergyPlace + shift;
        }
    } = true;

    /// <summary>By the mouse.</summary>
    public bool IsPointedAt => _isPointedAt;

    /// <summary>Can be picked as a friend.</summary>
    public bool IsAimedAt
    {
        set
        {
            if (_friend.Active != value)
                _friend.Active = value;
        }
    }

    /// <summary>Can be picked, though somebody else needs it more, or would get it as things stand.</summary>
    public bool IsSecondChoice
    {
        set
        {
            // Frame and heart start out as for false, so the first false has nothing to do.
            if (field == value)
                return;
            field = value;
            _friend.Alpha = value ? PaleAlpha : 1;
            _heart.Active = !value;
        }
    }

    /// <summary>
    /// True raises the stone from its first picture and greys the bars; false hides it, puts the
    /// first picture back and gives the bars their colour.
    /// </summary>
    public void EnableDeadAnimation(bool enabled)
    {
        Dead.Active = enabled;
        var animation = Dead.Get<SpriteAnimation>();
        if (enabled)
            animation.Restart();
        else
            Dead.Get<Sprite>().Picture = "tabletop_playerdeath_01";
        // Can switch the number off but not on: after false it stays as it was, and whoever
        // revives a member has to show it.
        Initiative.Active &= !enabled;
        foreach (var bar in (ProgressBar[])[Health, Energy])
            bar.Foreground.IsGrey = enabled;
    }

    public void EnableLevelUpAnimation(bool enabled) => LevelUp.Active = enabled;

    protected override float ConditionSize => TokenSize;

    public override void EachFrame()
    {
        // A dead member shows no shield, even if UnderCover is still set.
        var isCovered = CharacterRef is { UnderCover: true, IsDead: false };
        if (_cover.Active != isCovered)
            _cover.Active = isCovered;
        // Without a character the pattern fails, and the marker moves.
        LevelUp.IsStill = CharacterRef is { LevelUpNotice: false };
        FramePointedAt();
    }

    // One frame on the screen is enough: with keys or pad it stands where their focus is.
    private void FramePointedAt()
    {
        var focus = ControllerSelector.Instance;
        var isFramed = _isPointedAt && !focus.Initialized;
        // FocusFrame is told of changes alone, so a resting mouse doesn't ask for the frame again
        // and again.
        if (isFramed == _isFramed)
            return;
        _isFramed = isFramed;
        // When the mouse leaves or keys take over, the frame stays if their focus is on this very
        // button.
        FocusFrame.Show(Button, isFramed || focus.CurrentSelection == Button);
    }

    protected override void ShowNumbers(Character c)
    {
        // The number comes from the character, the picture from Health.Value, so the bar has to be
        // up to date before this is called.
        HealthText.Text = NumberText.Of(c.ShownHp);
        Health.Foreground.Picture = Bar.OfHealth(Health.Value);
    }

    protected override void Bind(Character c)
    {
        // Without a MasterManager neither button gets anything to call.
        if (MasterManager.Instance is not { } master)
            return;
        Button.SetClickDelegate(nameof(MasterManager.Chair), master, c.SeatIndex);
        _star.SetClickDelegate(nameof(MasterManager.Chair), master, c.SeatIndex);
    }

    // On the card's upper edge from the right, further rows over it.
    protected override Vector2 PlaceOf(int n, int count) =>
        FirstToken + (new Vector2(-(n % TokensInRow), n / TokensInRow) * TokenStep);

    private SceneObject AddGrave()
    {
        // Has the same first picture that EnableDeadAnimation goes back to; change both together.
        var grave = Add(new Sprite("tabletop_playerdeath_01") { Name = "Dead", Depth = 1, Position = new(0, -42), Active = false });
        grave.Object.Attach(new SpriteAnimation("tabletop_playerdeath_", 10, loop: false));
        return grave.Object;
    }
}
