using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>What the table shows of one character: its health, its place in the order of turns, and what it suffers from.</summary>
public abstract partial class CharacterHUD : Component
{
    // What is lost stays pale for a moment, then runs out.
    private const float PaleSeconds = 0.25f;
    private const float RunOutSeconds = 0.25f;

    private const float LeastHealthWidth = 3;

    private const string Pale = "ui-bar-plain";

    private Routine? _following;
    private int _number;

    protected CharacterHUD(Sprite background, float barWidth, float barHeight, string fill)
    {
        Background = background;
        Add(background);
        Health = AddBar(fill, barWidth, barHeight, depth: 2);
        HealthHighlight = AddHighlight(Health);
        Initiative = Add(new Sprite { Name = "Initiative", Depth = 6 });
        Initiative.Object.Attach(new HitBox());
        Initiative.Object.Attach(new Hint(static () => (Texts.Current.Get("Sheet_Initiative"), Texts.Current.Get("Battle_ToolTip_TurnOrder"))));
        TurnHighlight = Add(new Sprite("battle_turn") { Name = "Turn", Fill = SpriteFill.Sliced, Depth = -1, Active = false });
    }

    public Sprite Background { get; }

    /// <summary>The number in the order of turns.</summary>
    public Sprite Initiative { get; }

    /// <summary>Frames the portrait during its turn, and is golden.</summary>
    public Sprite TurnHighlight { get; }

    public ProgressBar Health { get; }

    /// <summary>The stretch that is being lost.</summary>
    public ProgressBar HealthHighlight { get; }

    public Character? CharacterRef { get; private set; }

    public void UpdateInitiativeNumber(int number, bool isPlayer, bool enableHighlight)
    {
        _number = number;
        Initiative.Active = number > 0;
        EnableInitiativeHighlight(enableHighlight);
    }

    public void EnableInitiativeHighlight(bool enabled)
    {
        TurnHighlight.Active = enabled;
        if (_number > 0)
            Initiative.Picture = $"battle_initiative_{(enabled ? "now_" : "")}{_number:D2}";
    }

    /// <summary>Shows the character's health; the bar then follows every change until it rests.</summary>
    /// <param name="width">Of the bar; negative keeps it.</param>
    public void UpdateHealth(Character c, int width)
    {
        CharacterRef = c;
        Bind(c);
        if (!IsActiveInScene)
            return;
        if (width >= 0)
            Health.ForegroundWidth = HealthHighlight.ForegroundWidth = width - 1;
        if (c.HpTarget < c.ShownHp)
            FlashLoss(c);
        Health.Value = ShareInSight(c);
        ShowNumbers(c);
        if (_following is not { IsDone: false })
            _following = Run(FollowHealth());
    }

    /// <summary>Health in numbers.</summary>
    protected (string Title, string Text) DescribeHealth() => CharacterRef is { } c ? HealthOf(c) : ("", "");

    /// <summary>A hint: who it is, its bars in numbers, what works on it, and where the latest number over it came from.</summary>
    public static (string Title, string Text) HealthOf(Character character)
    {
        var text = $"[icon_health] {NumberText.Of(character.ShownHp)}/{NumberText.Of(character.MaxHP)}";
        if (character is PlayerCharacter { MaxMP: > 0 })
            text += $"\n[icon_energy] {NumberText.Of(character.ShownMp)}/{NumberText.Of(character.MaxMP)}";
        foreach (var buff in character.Buffs.Select(static buff => buff.Description).Where(static words => words.Length > 0).Distinct())
            text += $"\n{buff}";
        if (character is MonsterCharacter { SecondHalfNews: { Length: > 0 } news } changing)
            text += $"\n[FBB060]{news}[-]{string.Concat(changing.SecondHalf.Select(static skill => $"\n{skill.Description}"))}";
        if (character is MonsterCharacter monster && BattleManager.Instance is { InBattle: true }
            && WarningOf(BattleDifficulty.EndangeredBy(monster)) is { Length: > 0 } warning)
            text += $"\n[FBB060]{warning}[-]";
        if (character.LatestBlow is { } blow && BattleManager.Instance is { InBattle: true })
            text += $"\n{Texts.Current.Get("Battle_Blow", Texts.DefaultSheet, NumberText.Of(blow.Damage))}\n{blow.Explanation}";
        return (character.CharacterName(1), text);
    }

    /// <summary>Whom a single blow could fell.</summary>
    public static string WarningOf(IReadOnlyCollection<PlayerCharacter> endangered) => endangered.Count == 0 ? ""
        : Texts.Current.Get("CreateBattle_Danger", Texts.DefaultSheet, Helper.Listed(endangered.Select(static member => member.CharacterName(1))));

    protected static float Share(float part, float whole) => whole > 0 ? Math.Clamp(part / whole, 0, 1) : 0;

    /// <summary>A bar whose loss stays visible in the trail.</summary>
    protected ProgressBar AddBar(string fill, float width, float height, int depth) =>
        Add(new ProgressBar(new Vector2(width, height), Skin.BarBack, fill) { Depth = depth });

    /// <summary>Lies over a part of another bar.</summary>
    protected ProgressBar AddHighlight(ProgressBar over)
    {
        var size = over.Foreground.Size;
        return Add(new ProgressBar(size, Sprite.Empty, Pale) { Depth = over.Depth + 1, Active = false });
    }

    /// <summary>Whoever has more than a bar of health to show.</summary>
    protected virtual void ShowNumbers(Character c)
    {
    }

    protected virtual void Bind(Character c)
    {
    }

    /// <summary>Makes the last stretch of a bar pale and lets it run out.</summary>
    protected static void Flash(ProgressBar bar, ProgressBar highlight, float from, float to)
    {
        highlight.Value = from - to;
        highlight.Position = bar.Position + new Vector2(to * bar.ForegroundWidth, 0);
        highlight.Active = true;
        Scene.Current.Tweens.StopAll(highlight);
        Scene.Current.Tweens.Start(highlight, PaleSeconds + RunOutSeconds, share =>
        {
            var gone = (share * (PaleSeconds + RunOutSeconds) - PaleSeconds) / RunOutSeconds;
            highlight.Value = (from - to) * (1 - Math.Max(0, gone));
        }).Landed = () => highlight.Active = false;
    }

    private void FlashLoss(Character c) => Flash(Health, HealthHighlight, Share(c.ShownHp, c.MaxHP), Share(Math.Max(0, c.HpTarget), c.MaxHP));

    // An empty bar would say that it's dead.
    private float ShareInSight(Character c) => c.ShownHp > 0 ? Math.Max(Share(c.ShownHp, c.MaxHP), LeastHealthWidth / Health.ForegroundWidth) : 0;

    // Death is the rules' business: the bar only shows it.
    private IEnumerator<Wait> FollowHealth()
    {
        while (CharacterRef is { } c && c.IsAlive())
        {
            Health.Value = ShareInSight(c);
            ShowNumbers(c);
            if (c.ShownHp == c.HpTarget)
                break;
            yield return Wait.NextFrame;
        }

        if (CharacterRef is PlayerCharacter member)
            HUD.Instance?.UpdateSpecificPlayerIndicators(member);
    }
}
