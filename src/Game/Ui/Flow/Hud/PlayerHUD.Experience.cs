/*
 * Shows the experience bar while a member's gainedXP is being used up, then hides it. UpdateXP
 * starts one routine, which reads the member anew each frame, so further calls during its run have
 * nothing to do. ClearXPBar ends it at any moment.
 */
namespace FiveChairs.Game;

// Experience, seen only while it comes in.
public sealed partial class PlayerHUD
{
    private const float AppearSeconds = 0.2f;
    private const float StaySeconds = 2;

    private Routine? _followingXP;

    public ProgressBar xpSlider { get; }

    public ProgressBar xpSliderHighlight { get; }

    public bool UpdatingXP => _followingXP is { IsDone: false };

    public void UpdateXP(Character player)
    {
        if (!UpdatingXP && player.gainedXP > 0 && IsActiveInScene)
            _followingXP = Run(FollowExperience(player));
    }

    public void ClearXPBar()
    {
        // Null until the first gain, and the constructor calls this too.
        _followingXP?.Stop();
        xpSlider.Active = xpSliderHighlight.Active = false;
    }

    // A member that ran away while it learned comes back without the bar.
    public override void Deactivated() => ClearXPBar();

    private IEnumerator<Wait> FollowExperience(Character player)
    {
        xpSlider.Active = true;
        // Both start at the same value, but only xpSlider follows afterwards; the highlight marks
        // the old level while it fades.
        xpSlider.Value = xpSliderHighlight.Value = Progress(player);
        yield return Wait.Seconds(AppearSeconds);
        xpSliderHighlight.Active = true;
        xpSliderHighlight.Foreground.Alpha = 1;
        xpSliderHighlight.Foreground.AlphaTo(0, StaySeconds);
        player.CreateEffect("restorationXP", ignoreIfExists: true);
        // Nothing here lowers gainedXP, so the loop lasts until it is used up elsewhere or the
        // member is gone.
        while (player.IsAlive() && player.gainedXP > 0)
        {
            xpSlider.Value = Progress(player);
            yield return Wait.NextFrame;
        }

        yield return Wait.Seconds(StaySeconds);
        ClearXPBar();
    }

    private static float Progress(Character player) => Share(player.experience, Helper.ExpToNextLevel(player.level));
}
