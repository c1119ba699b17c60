/*
 * Shows experience as it comes in, with one routine per card. UpdateXP starts it if there is
 * something gained and the card is in the scene; calls during its run start nothing, since it
 * reads the member anew each frame. ClearXPBar ends it and hides both bars.
 */
namespace FiveChairs.Screens;

// Experience, seen only while it comes in.
public sealed partial class PlayerHUD
{
    private const float AppearSeconds = 0.2f;
    private const float StaySeconds = 2;

    private Routine? _followingXP;

    public ProgressBar XpSlider { get; }

    public ProgressBar XpSliderHighlight { get; }

    public bool UpdatingXP => _followingXP is { IsDone: false };

    public void UpdateXP(Character player)
    {
        if (!UpdatingXP && player.GainedXP > 0 && IsActiveInScene)
            _followingXP = Run(FollowExperience(player));
    }

    public void ClearXPBar()
    {
        // The routine calls this itself at its end, and the constructor before there is any.
        _followingXP?.Stop();
        XpSlider.Active = XpSliderHighlight.Active = false;
    }

    // A member that ran away while it learned comes back without the bar.
    public override void Deactivated() => ClearXPBar();

    private IEnumerator<Wait> FollowExperience(Character player)
    {
        XpSlider.Active = true;
        XpSlider.Value = XpSliderHighlight.Value = Progress(player);
        yield return Wait.Seconds(AppearSeconds);
        XpSliderHighlight.Active = true;
        XpSliderHighlight.Foreground.Alpha = 1;
        XpSliderHighlight.Foreground.AlphaTo(0, StaySeconds);
        player.CreateEffect("restorationXP", ignoreIfExists: true);
        // GainedXP is read here and not lowered, so the loop relies on others to use it up.
        while (player.IsAlive() && player.GainedXP > 0)
        {
            XpSlider.Value = Progress(player);
            yield return Wait.NextFrame;
        }

        yield return Wait.Seconds(StaySeconds);
        ClearXPBar();
    }

    private static float Progress(Character player) => Share(player.Experience, Helper.ExpToNextLevel(player.BaseLevel));
}
