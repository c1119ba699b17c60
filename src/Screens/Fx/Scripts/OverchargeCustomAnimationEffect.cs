/*
 * Sets four bolts on a figure's head that twitch at each beat, and makes a monster rattle and glow
 * as well. SetUp stops after the bolts for anyone who isn't a MonsterCharacter; _tint then stays
 * null, which is how EachFrame knows there is nothing to glow. At the end the tint goes back to 0,
 * but the doubled frame rates stay.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Bolts stand on end like hair, and a monster rattles twice as fast: that stays with it, and doubles each time.</summary>
public sealed class OverchargeCustomAnimationEffect : StayingEffect
{
    // A slow glow: quick flashes hurt the eyes, and this one stays for turns.
    private const float GlowSeconds = 2.4f;
    private const float GlowStepsASecond = 8;
    private const float FaintestGlow = 0.35f;
    private const int RattleFramesPerSecond = 4;

    private static readonly Colour Charged = new(1, 0.92f, 0.35f);

    private readonly Prop[] _hair = new Prop[4];
    private Tint? _tint;
    private float _glow;

    protected override float BeatSeconds => 0.45f;

    protected override void SetUp()
    {
        Figure.ShowFloater(Texts.Current.Get("Battle_Floater_Overcharged"));
        for (var i = 0; i < _hair.Length; i++)
        {
            // Gives 36, 12, -12 and -36 degrees from left to right, a symmetrical fan.
            var lean = (i - 1.5f) * -24;
            var place = Spot.Head + (new Vector2((i - 1.5f) * 11, i is 1 or 2 ? 11 : 5) * Spot.Size);
            _hair[i] = Spot.Put("fx-bolt-1", place, Spot.Layer.Behind, 0.85f * Spot.Size, 180 + lean).Pop(0.1f + (i * 0.03f));
        }

        Spot.Burst(Spot.Head, "gold", 7);
        if (Figure is not MonsterCharacter monster)
            return;
        monster.IdleFramerate *= 2;
        monster.AttackFramerate *= 2;
        // The animation there now gets a fixed rate, whatever the doubled ones come to.
        monster.Sprite?.Find<SpriteAnimation>()?.FramesPerSecond = RattleFramesPerSecond;
        _tint = new(monster, Charged);
        Finally(() => _tint.Set(0));
    }

    protected override void Beat()
    {
        for (var i = 0; i < _hair.Length; i++)
        {
            // The same resting angle as in SetUp; returning to it keeps the twitches from adding
            // up.
            var lean = 180 + ((i - 1.5f) * -24);
            _hair[i].TurnTo(lean + Dice.Looks.Range(-12, 12), 0.05f).After(0.1f).TurnTo(lean, 0.05f);
        }
    }

    public override void EachFrame()
    {
        base.EachFrame();
        if (_tint is null || IsDestroyed)
            return;
        _glow += Clock.Current.GameDelta;
        // Cuts time into eighths of a second, so 0.30 counts as 0.25 and the glow changes in
        // steps, like the paper figures.
        var step = MathF.Floor(_glow * GlowStepsASecond) / GlowStepsASecond;
        // Runs from 0.35 at the start to 1 after 1.2 s and back at 2.4 s.
        _tint.Set(FaintestGlow + ((1 - FaintestGlow) * (0.5f - (0.5f * MathF.Cos(step / GlowSeconds * MathF.Tau)))));
    }
}
