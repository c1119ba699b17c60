/*
 * Drops a number of boulders and shakes the background at each landing. Play plans all the falls
 * in advance and notes their landing times in _landings; EachFrame compares its own clock with
 * them and moves the background. Play is done at the last thud, while RollOff runs on beside it
 * and ends the effect once the boulders have gone.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Boulders of crumpled paper fall, bounce once with a thud, and roll off.</summary>
public sealed class HardSurfacesCustomAnimationEffect : ScriptedEffect
{
    private const float BetweenSeconds = 0.15f;
    private const float ThudSeconds = 0.1f;
    private const float ThudReach = 2.5f;
    private const float BounceSeconds = 0.4f;
    private const float DropWidth = 280;
    private const float Sky = 210;
    private const float Ground = -48;

    // What dice, bars and friends say stays in sight.
    private readonly SceneObject _sky = new("Boulders", new Panel { Depth = ScreenList.HudDepth - 2 });
    /// <summary>
    /// Seconds on the clock of _time. They needn't be in order: a first fall of 0.6 s lands at 0.6,
    /// a second of 0.4 s at 0.55.
    /// </summary>
    private float[] _landings = [];
    private SceneObject? _background;
    private float _time;

    protected override IEnumerator<Wait> Play(Character? target, Character? caster)
    {
        Object.Add(_sky);
        _background = TableLayers.Background;
        Finally(() => _background?.Position = default);
        _landings = new float[Settings.HowMany];
        for (var i = 0; i < _landings.Length; i++)
        {
            var (begin, fall) = (i * BetweenSeconds, Dice.Looks.Range(0.4f, 0.6f));
            _landings[i] = begin + fall;
            var x = Dice.Looks.Range(-DropWidth, DropWidth) / 2;
            var side = Dice.Looks.Next(0, 2) == 0 ? -1 : 1;
            var away = new Vector2(x + (side * Dice.Looks.Range(60, 110)), Ground - 24);
            var boulder = _sky.Add(new Prop("fx-boulder") { Position = new(x, Sky), Scale = new(Dice.Looks.Range(0.7f, 1.1f)) });
            boulder.After(begin).MoveTo(new(x, Ground), fall, Ease.CubicIn).TurnTo(side * -300, fall, Ease.Linear);
            boulder.After(fall).Leap(away, 28, BounceSeconds).TurnTo(side * -620, BounceSeconds + 0.2f, Ease.Linear).After(BounceSeconds).Shrink(0.2f);
        }

        // Max throws on an empty array, so Settings.HowMany has to be at least 1.
        yield return Wait.Seconds(_landings.Max()); // whoever waits for it goes on with the last thud, and it hurts
        Run(RollOff());
    }

    private IEnumerator<Wait> RollOff()
    {
        // Leaves time for the bounce (0.4 s) and the shrinking after it (0.2 s).
        yield return Wait.Seconds(BounceSeconds + 0.3f);
        End();
    }

    public override void EachFrame()
    {
        base.EachFrame();
        // The clock stands still until Play has found the background, and without one there is no
        // shaking.
        if (_background is null || IsDestroyed)
            return;
        _time += Clock.Current.GameDelta;
        var strength = 0f;
        foreach (var landing in _landings)
        {
            // A thud fades from 1 to 0 within 0.1 s. Where two overlap the stronger counts, not
            // the sum: landings at 0.50 and 0.55 give 0.4 and 0.9 at 0.56, so 0.9.
            if (_time >= landing && _time < landing + ThudSeconds)
                strength = Math.Max(strength, 1 - ((_time - landing) / ThudSeconds));
        }

        // Also written at strength 0, which brings the background back to rest between thuds.
        _background.Position = new Vector2(Dice.Looks.Range(-1, 1), Dice.Looks.Range(-1, 1)) * ThudReach * strength;
    }
}
