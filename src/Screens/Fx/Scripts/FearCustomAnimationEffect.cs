/*
 * Holds a face over the target until the throw is decided, and sends a chicken running only if it
 * failed. Listen comes before the wait, and HasFailed is read only after it. The face folds in
 * either case.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A face pops up and says boo. Whoever can't bear it runs off, as a paper chicken on a stick.</summary>
public sealed class FearCustomAnimationEffect : ThrowEffect
{
    private const float ChickenWaits = 0.3f;
    private const float RunSeconds = 0.8f;

    private static readonly Vector2 WayOut = new(-260, 70);

    protected override IEnumerator<Wait> PlayBetween(Spot spot, Character caster)
    {
        var target = spot.Figure;
        caster.ShowFloater(Texts.Current.Get("Battle_Floater_Fear"));
        Listen(target);
        var picture = Settings.Picture.Length > 0 ? Settings.Picture : "fx-boo";
        var face = spot.Put(picture, spot.Head - new Vector2(0, 18), Spot.Layer.Behind, 1.1f * spot.Size).OnFoot().Pop(0.2f);
        yield return Wait.For(AwaitThrow());
        if (HasFailed)
        {
            FigureMotion.Of(target)?.Struck(EffectFamily.Shadow);
            var chicken = spot.Put("battle_actions_chicken", spot.Middle + new Vector2(-20, 10), size: 0.8f).Pop();
            chicken.After(ChickenWaits).MoveTo(spot.Middle + WayOut, RunSeconds, Ease.CubicIn);
            // Eight turns of 0.1 s fill the run of 0.8 s. Their waits add up on the chicken, after
            // the 0.3 s above, so Leave comes when the run is over.
            for (var i = 0; i < 8; i++)
                chicken.TurnTo(i % 2 == 0 ? 12 : -12, RunSeconds / 8).After(RunSeconds / 8);
            chicken.Leave();
            yield return Pause(ChickenWaits);
            MediaLibrary.PlayChickenSound();
            yield return Pause(RunSeconds);
        }

        face.Fold(0.15f);
        yield return Pause(0.2f);
        End();
    }
}
