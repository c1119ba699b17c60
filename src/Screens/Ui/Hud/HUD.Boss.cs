/*
 * Fills a boss's plate at a fixed place and renews it at the boss's great moments. FollowBoss
 * doesn't place it: it starts the battle refresh, which leads back to PlaceBoss.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// The boss's plate, and what happens to it in its great moments.
public sealed partial class HUD
{
    private const float BelowStatusBar = 13.5f;

    private static readonly float[] HalfToCome = [0.5f];

    private readonly KingBar _kingBar = new() { Name = "King", Active = false };

    private static Vector2 BossPlace => new(3, StatusBar.LowerEdge - BelowStatusBar);

    private static void PlaceBoss(MonsterHUD portrait, MonsterCharacter boss)
    {
        // The 0.5 is passed only while a battle runs and this boss has a phase to come; otherwise
        // the list is empty.
        portrait.SetBoss(boss, BattleManager.Instance is { } battle && battle.HasPhaseToCome(boss) ? HalfToCome : []);
        portrait.IsImmortal = boss.Immortal;
        portrait.UpdateHealth(boss, (int)BossFrame.Width);
        portrait.Position = BossPlace;
    }

    private void FollowBoss(Character boss, BossMoment moment)
    {
        if (moment == BossMoment.Fall)
            return;
        if (moment == BossMoment.Half)
        {
            GameManager.Instance.DelayedAction(UpdateFighters, FigureMotion.StillSeconds);
            return;
        }

        // This comes first, so that FillUp works on a plate already set up.
        UpdateFighters();
        GetHUD<MonsterHUD>(boss)?.FillUp();
    }
}
