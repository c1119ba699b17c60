using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// Makes a monster's slot answer: the figure is framed below the mouse and says who it is. The whole figure can be pressed,
/// and one that is out of reach says so.
/// </summary>
public sealed class MonsterSlotHover(int slot) : Component
{
    // Eyes on stalks and the tips of wings reach over the edge of a picture.
    private static readonly Vector2 Limbs = new(12, 4);

    private readonly HitBox _figure = new(default(Vector2)) { Depth = -1 };
    private bool _isFramed; // by the mouse

    /// <summary>The mouse rests on it.</summary>
    public bool IsOver { get; private set; }

    private MonsterCharacter? Monster => MonsterManager.Current.GetMonster(slot);

    private static bool IsPlayersChoice => ITargetPrompt.Current is { IsShown: true } || IsPartysTurn;

    private static bool IsPartysTurn => IBattleMenu.Current is not PlayerBattleScreen { IsActiveInScene: false };

    private SimpleButton Button => field ??= Get<SimpleButton>();

    public override void Wake()
    {
        // Where a monster is touched reaches beside it; the frame of the focus hugs the figure.
        Object.Attach(new FocusShape(() => Figure(top: Monster?.AttackEffectOffset.Y ?? 0)));
        Object.Attach(new Hint(Describe, () => _figure.SceneBounds));
        Get<HitBox>().Hovered += Frame;
        Object.Add(new SceneObject("Figure", _figure, new Hint(Describe, () => _figure.SceneBounds)));
        _figure.Hovered += Frame;
        _figure.Clicked += Press;
    }

    public override void EachFrame()
    {
        if (Figure(top: 0) is { } figure)
            (_figure.Size, _figure.Centre) = (figure.Size + Limbs, figure.Centre);
        Frame();
    }

    private void Press()
    {
        if (Button.IsEnabled)
            Button.Click();
        else if (Monster is { IsDead: false } && ITargetPrompt.Current is not PlayerChooseTarget { IsShown: true, AimsAtMonsters: false }
            && Scene.Current.Find<PlayerBattleScreen>() is { IsActiveInScene: true } menu)
            menu.Explain("Battle_Why_Shielded");
    }

    private void Frame(bool over)
    {
        IsOver = over;
        Frame();
    }

    // Keys and pad have a frame of their own; while they are used, a resting mouse has none.
    private void Frame()
    {
        var keys = ControllerSelector.Instance;
        var isFramed = IsOver && Button.IsEnabled && !keys.Initialized && IsPlayersChoice;
        if (isFramed == _isFramed)
            return;
        _isFramed = isFramed;
        if (isFramed || keys.CurrentSelection != Button)
            FocusFrame.Show(Button, isFramed);
    }

    // While somebody is aimed at, nothing may lie over those who can be picked; in the enemies' turns not over whoever acts.
    private (string Title, string Text) Describe() =>
        IsPartysTurn && Monster is { IsDead: false } monster && ITargetPrompt.Current is not { IsShown: true }
            ? CharacterHUD.HealthOf(monster)
            : ("", "");

    // The frame goes to the top of the head, whatever grows there.
    private Rect? Figure(float top)
    {
        if (Monster is not { Sprite: { } figure } monster)
            return null;
        var size = (figure.Size + new Vector2(0, Math.Min(0, top))) * monster.Scale;
        var feet = monster.Position - Button.Position + (figure.Position * monster.Scale);
        return new(feet.X - (size.X / 2), feet.Y, size.X, size.Y);
    }
}
