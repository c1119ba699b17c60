/*
 * Gives a monster's plate the look of a boss. SetBoss shows a BossFrame, made on the first call
 * and kept, and lays bar, number and highlight out around it. While that frame is active, IsBoss
 * holds and ShowNumbers writes into the frame instead of the small label; SetWidth switches it off
 * again.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// A boss has its plate at the upper edge, with its name.
public sealed partial class MonsterHUD
{
    private const float BossNumberSize = 19;
    private const float FillSeconds = 0.6f;

    private static readonly Vector2 BossBar = new(BossFrame.Width, BossFrame.Height);

    private BossFrame? _frame;

    private bool IsBoss => _frame is { Active: true };

    /// <param name="phases">Where marks stand: shares of its health.</param>
    public void SetBoss(Character boss, IReadOnlyList<float> phases)
    {
        (_frame ??= Add(new BossFrame())).Active = true;
        _frame.Describe(boss, phases);
        SetBar(BossBar, default);
        Initiative.Size = new(BossNumberSize);
        // Half the bar plus half the number: the number ends where the bar begins.
        Initiative.Position = new(-(BossFrame.Width + BossNumberSize) / 2, 0);
        TurnHighlight.Size = new(BossFrame.Width + (2 * BossNumberSize), BossNumberSize + (2 * Frame));
    }

    /// <summary>Its bar fills as it arrives.</summary>
    public void FillUp()
    {
        // Taken before the zero, as each step scales it: for 0.8, a share of 0.5 shows 0.4.
        var full = Health.Value;
        Health.Value = 0;
        Scene.Current.Tweens.Start(Health, FillSeconds, share =>
        {
            Health.Value = full * share;
            if (CharacterRef is { } boss)
                ShowNumbers(boss);
        });
    }

    protected override void ShowNumbers(Character c)
    {
        if (IsBoss)
            _frame?.Show(Health.Value, c.ShownHp);
        else if (TellsHealth)
            _left?.Text = NumberText.Of(c.ShownHp);
    }
}
