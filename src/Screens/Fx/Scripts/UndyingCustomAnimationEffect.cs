/*
 * Brings a fallen monster back through a flap in the mat. Listen ties the effect to the battle's
 * ResurrectCharacter event, and PlayFor plays the scene for the monster called. A cropped idle
 * picture rises frame by frame between the back and front of the flap; only when it has left does
 * the monster itself come back to life.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The mat has a flap: a fallen monster is pushed up through it by jerks, and fights on.</summary>
public sealed class UndyingCustomAnimationEffect : AnnouncedEffect
{
    private const float OpenSeconds = 0.1f;
    private const float RiseSeconds = 1;
    private const int Jerks = 4;
    private const float FullHealth = 100;

    protected override void Listen(BattleManager battle, Action<Character?> call)
    {
        battle.ResurrectCharacter += call;
        // The same delegate is taken off again, so the battle doesn't go on calling an effect that
        // is over.
        Finally(() => battle.ResurrectCharacter -= call);
    }

    protected override IEnumerator<Wait> PlayFor(MonsterCharacter called)
    {
        var spot = At(called);
        var size = 0.85f * spot.Size;
        spot.Put("fx-flap-1", spot.Foot, Spot.Layer.Mat, size).After(OpenSeconds).Leave();
        spot.Burst(spot.Foot, "leaf", 7, 80);
        yield return Pause(OpenSeconds);

        var back = spot.Put("fx-flap-2", spot.Foot + new Vector2(0, 4), Spot.Layer.Mat, size);
        var front = spot.Put("fx-flap-3", spot.Foot - new Vector2(0, 7 * size), size: size);
        var figure = spot.Put($"{called.SpriteName}-idle-1", spot.Foot, Spot.Layer.Behind).OnFoot();
        var height = figure.NaturalSize.Y;
        spot.Puff(spot.Foot + new Vector2(-30 * size, 6), new(-12, 14), 0.7f);
        for (var passed = 0f; passed < RiseSeconds; passed += Clock.Current.GameDelta)
        {
            // One push after the other, each with a stop at its end.
            var pushes = passed / RiseSeconds * Jerks;
            // Whole pushes done, plus the eased part of the current one. At 0.3 s pushes is 1.2:
            // one quarter is done and the second is eased at 0.2 * 1.6 = 0.32. The ease gets to 1
            // at 0.625 of a push, and the rest is the stop.
            var share = (MathF.Floor(pushes) + Ease.BackOut.At(pushes % 1 * 1.6f)) / Jerks;
            // BackOut overshoots, which in the last push would show more than the whole picture;
            // the lower bound keeps the crop from having no height.
            share = Math.Clamp(share, 0.01f, 1);
            figure.Shown = new(0, 1 - share, 1, share);
            // Lowered by just the part that isn't shown, so the cut edge stays at the flap: with a
            // share of 0.25 it sits three quarters of its height down. The sine shakes it 1.5
            // units to each side.
            figure.Position = spot.Foot + new Vector2(1.5f * MathF.Sin(passed * 50), -height * (1 - share));
            yield return Wait.NextFrame;
        }

        figure.Leave();
        back.Leave();
        front.Leave();
        // It may have been revived during the rise, and then its health is left alone.
        if (called.IsDead)
        {
            called.Resurrect(FullHealth);
            MonsterManager.Current.ResizeColliders();
        }

        FigureMotion.Of(called)?.Struck(EffectFamily.Help);
        spot.Put("fx-ring", spot.Foot, Spot.Layer.Mat, 0.3f * size).GrowTo(size, 0.25f).After(0.2f).Fade(0.1f);
        foreach (var side in (int[])[-1, 1])
            spot.Puff(spot.Foot + new Vector2(side * 24 * size, 8), new(side * 14, 8), size);
        spot.Hold(0.12f);
        yield return Pause(0.7f);
        End();
    }
}
