/*
 * Keeps paper flakes falling in a loop for as long as a battle runs. Play makes them once with
 * random values, stores them in _flakes and is done at once. From then on EachFrame advances
 * _time, and Settle works out each pose from that time alone, so no error builds up between
 * frames. The effect ends itself when battle mode is over or there is no MasterManager.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Snowflakes cut from paper sink over the table until the battle is over.</summary>
public sealed class HolidaySpiritCustomAnimationEffect : ScriptedEffect
{
    // Over the room, below the monsters and all that is read.
    private const int FallDepth = 9;
    private const float Slowest = 16;
    private const float Fastest = 32;
    private const float SwayWidth = 9;
    private const float Top = (Units.Height / 2) + 20;

    // Over the bars of the party: nothing drifts over their numbers.
    private const float Way = 285;
    private const float MeltingWay = 14;

    private Flake[] _flakes = [];
    private float _time;

    public override bool IsLasting => true;

    protected override IEnumerator<Wait> Play(Character? target, Character? caster)
    {
        Object.Attach(new Panel { Depth = FallDepth });
        var flakes = new Flake[Settings.HowMany];
        for (var i = 0; i < flakes.Length; i++)
        {
            var thing = Add(new Prop("fx-flake"));
            thing.Scale = new(Dice.Looks.Range(0.22f, 0.5f));
            // Each flake gets its own strip of the width, which avoids gaps and clumps: of ten
            // flakes, number 3 lands between 31 % and 39 %.
            var x = ((i + Dice.Looks.Range(0.1f, 0.9f)) / flakes.Length * Units.Width) - (Units.Width / 2);
            flakes[i] = new(thing.Object, x, Dice.Looks.Range(Slowest, Fastest), Dice.Looks.Range(0, Way), thing.Scale);
        }

        _flakes = flakes;
        // Poses the flakes straight away, so they needn't wait for the next EachFrame to get their
        // places.
        Settle();
        yield break;
    }

    public override void EachFrame()
    {
        base.EachFrame();
        if (IsDestroyed)
            return;
        if (MasterManager.Instance is not { IsInBattleMode: true })
        {
            End();
            return;
        }

        _time += Clock.Current.GameDelta;
        Settle();
    }

    private void Settle()
    {
        foreach (var (thing, x, speed, start, size) in _flakes)
        {
            // The column serves as phase, so neighbours don't sway in step.
            var sway = MathF.Sin((_time * speed * 0.06f) + x);
            // Past the bottom a flake starts again at the top: start 280 and speed 20 give 300 %
            // 285 = 15 after one second.
            var way = (start + (_time * speed)) % Way;
            thing.Position = new(x + (SwayWidth * sway), Top - way);
            // Shrinks over the last 14 units, to half size at 278, so the jump back to the top
            // isn't seen.
            thing.Scale = size * Math.Min(1, (Way - way) / MeltingWay);
            thing.Rotation = 25 * sway;
        }
    }

    private readonly record struct Flake(SceneObject Thing, float X, float Speed, float Start, Vector2 Size);
}
