using System.Numerics;

namespace FiveChairs.Game;

/// <summary>What the table shows of one character: its health, its place in the order of turns, and what it suffers from.</summary>
public abstract partial class CharacterHUD : Component
{
    private const float FlashSeconds = 0.6f;

    private Routine? _following;

    protected CharacterHUD(Sprite background, float barWidth, float barHeight, string fill)
    {
        this.background = background;
        Add(background);
        health = AddBar(fill, barWidth, barHeight, depth: 2);
        healthHighlight = AddHighlight(health, fill);
        initiative = Add(new Sprite { Name = "Initiative", Depth = 6 });
        initiative.Object.Attach(new HitBox());
        initiative.Object.Attach(new Hint(static () => (Texts.Current.Get("Sheet_Initiative"), Texts.Current.Get("Battle_ToolTip_TurnOrder"))));
        turnHighlight = Add(new Sprite("battle_turn") { Name = "Turn", Fill = SpriteFill.Sliced, Depth = -1, Active = false });
        initiativeHighlight = Add(new TurnMarker { Active = false });
    }

    public Sprite background { get; }

    /// <summary>The number in the order of turns.</summary>
    public Sprite initiative { get; }

    /// <summary>Points at the one whose turn it is.</summary>
    public TurnMarker initiativeHighlight { get; }

    /// <summary>Frames the portrait during its turn.</summary>
    public Sprite turnHighlight { get; }

    public ProgressBar health { get; }

    /// <summary>The stretch that is being lost.</summary>
    public ProgressBar healthHighlight { get; }

    public Character? characterRef { get; private set; }

    public void UpdateInitiativeNumber(int number, bool isPlayer, bool enableHighlight)
    {
        initiative.Active = number > 0;
        if (number > 0)
            initiative.Picture = $"battle_initiative_{number:D2}";
        EnableInitiativeHighlight(enableHighlight);
    }

    public void EnableInitiativeHighlight(bool enabled) => initiativeHighlight.Active = turnHighlight.Active = enabled;

    /// <summary>Shows the character's health; the bar then follows every change until it rests.</summary>
    /// <param name="width">Of the bar; negative keeps it.</param>
    public void UpdateHealth(Character c, int width)
    {
        characterRef = c;
        Bind(c);
        if (!IsActiveInScene)
            return;
        if (width >= 0)
            health.ForegroundWidth = healthHighlight.ForegroundWidth = width - 1;
        if (c.hpTarget < c.hp)
            FlashLoss(c);
        health.Value = Share(c.hp, c.maxHP);
        ShowNumbers(c);
        if (_following is not { IsDone: false })
            _following = Run(FollowHealth());
    }

    /// <summary>Health in numbers.</summary>
    protected (string Title, string Text) DescribeHealth() => characterRef is { } c
        ? (c.CharacterName(1), $"[icon_health] {c.hp}/{c.maxHP}")
        : ("", "");

    protected static float Share(float part, float whole) => whole > 0 ? Math.Clamp(part / whole, 0, 1) : 0;

    /// <summary>A bar whose loss stays visible in the trail.</summary>
    protected ProgressBar AddBar(string fill, float width, float height, int depth) =>
        Add(new ProgressBar(new Vector2(width, height), Skin.BarBack, fill) { Depth = depth });

    /// <summary>Lies over a part of another bar.</summary>
    protected ProgressBar AddHighlight(ProgressBar over, string fill)
    {
        var size = over.Foreground.Size;
        var highlight = Add(new ProgressBar(size, Sprite.Empty, fill) { Depth = over.Depth + 1, Active = false });
        highlight.Foreground.Brightness = 1;
        return highlight;
    }

    /// <summary>Whoever has more than a bar of health to show.</summary>
    protected virtual void ShowNumbers(Character c)
    {
    }

    protected virtual void Bind(Character c)
    {
    }

    /// <summary>Lights the last stretch of a bar up and lets it go out.</summary>
    protected static void Flash(ProgressBar bar, ProgressBar highlight, float from, float to)
    {
        highlight.Value = from - to;
        highlight.Position = bar.Position + new Vector2(to * bar.ForegroundWidth, 0);
        highlight.Active = true;
        highlight.Foreground.Alpha = 1;
        Scene.Current.Tweens.StopAll(highlight.Foreground);
        highlight.Foreground.AlphaTo(0, FlashSeconds, Ease.CubicIn).Landed = () => highlight.Active = false;
    }

    private void FlashLoss(Character c) => Flash(health, healthHighlight, Share(c.hp, c.maxHP), Share(Math.Max(0, c.hpTarget), c.maxHP));

    // Death is the rules' business: the bar only shows it.
    private IEnumerator<Wait> FollowHealth()
    {
        while (characterRef is { } c && c.IsAlive())
        {
            health.Value = Share(c.hp, c.maxHP);
            ShowNumbers(c);
            if (c.hp == c.hpTarget)
                break;
            yield return Wait.NextFrame;
        }

        if (characterRef is PlayerCharacter member)
            HUD.Instance?.UpdateSpecificPlayerIndicators(member);
    }
}
