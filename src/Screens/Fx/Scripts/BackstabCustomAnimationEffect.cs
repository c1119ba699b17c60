/*
 * Plays one stab: the blade draws back, drives in, and Hit follows only after the pause that
 * covers both moves. A tear and the tip come afterwards, except on dragons. All of the blade's
 * places lie on one line through the wound, so it slides along its own length.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A blade pierces the card from behind; only its tip comes out. A dragon is too thick for that.</summary>
public sealed class BackstabCustomAnimationEffect : ScriptedEffect
{
    private const float WindUpSeconds = 0.1f;
    private const float StrikeSeconds = 0.06f;
    private const float Slant = 40;
    private const float HigherOnDragons = 40;

    protected override IEnumerator<Wait> PlayAt(Spot spot, Character? caster)
    {
        var target = spot.Figure;
        var isThick = target.IsDragon;
        var size = isThick ? 1.3f : spot.Size;
        var wound = spot.Middle + new Vector2(-2, isThick ? HigherOnDragons : -6);
        // Sine and cosine of Slant, so it has to change with it. Its length is about 1 before
        // size, which makes the factors distances from the wound: 62 at first, 72 drawn back, 34
        // driven in.
        var way = new Vector2(0.64f, 0.77f) * size; // the blade's own direction, hilt up
        var blade = spot.Put("fx-blade", wound + (way * 62), isThick ? Spot.Layer.Before : Spot.Layer.Behind, size, 180 - Slant).Pop(0.08f);
        blade.After(0.04f).MoveTo(wound + (way * 72), WindUpSeconds - 0.04f);
        blade.After(WindUpSeconds - 0.04f).MoveTo(wound + (way * 34), StrikeSeconds, Ease.CubicIn);
        yield return Pause(WindUpSeconds + StrikeSeconds);

        Hit(spot, EffectFamily.Blade, 0.1f);
        spot.Burst(wound, "violet", 8);
        if (!isThick)
        {
            spot.Put("fx-tear", wound, size: size).After(0.1f).GrowTo(1.25f * size, 0.08f).After(0.2f).Shrink(0.2f);
            spot.Put("fx-tip", wound - (way * 12), size: size, turn: 180 - Slant).After(0.12f).MoveTo(wound, 0.06f, Ease.CubicIn).After(0.05f).Leave();
        }

        blade.After(0.12f).MoveTo(wound + (way * 76), 0.1f, Ease.BackIn).After(0.12f).Shrink();
        yield return Pause(0.85f);
        End();
    }
}
