/*
 * Works out one pose from the timers that EachFrame has just moved on, and writes it to the
 * sprites. PoseNow starts from breath and lean and lets each movement change place, turn and size
 * in sequence; Yield and PoseBoss do so by ref. The pose is built anew each time and set, not
 * added, so nothing piles up between frames. Apply gives it to a monster's one sprite or to a
 * member's child sprites.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// How the figure stands at this moment.
public sealed partial class FigureMotion
{
    private const float Reach = 15;
    private const float LeanOfBlow = 9;
    private const float ArmSwing = 40;
    private const float FallenAfter = 0.75f;

    private static readonly Vector2 Ducked = new(0.07f, -0.09f);

    private Pose PoseNow()
    {
        // The remainder is the share of one breath: at 0.25 the sine is 1 and a member stands
        // 1.014 high. _phase keeps figures from breathing in step.
        var breath = MathF.Sin((float)((Clock.Current.Game + _phase) / BreathSeconds % 1) * MathF.Tau);
        var size = new Vector2(1, 1 + (IsMember ? BreathDepth * breath : 0)) * (1 + (0.05f * _lean));
        var place = Vector2.Zero;
        var turn = 0f;

        if (!_swing.IsOver)
        {
            var reach = _swing.Reach;
            place += _reach * reach;
            // The turn follows the sideways part of the blow: none for a victim straight ahead, 9
            // at full reach for one directly beside. Winding up has a negative reach and so turns
            // the other way.
            turn -= LeanOfBlow * reach * Math.Clamp(_reach.X / Reach, -1, 1);
            size *= _swing.IsFast ? new Vector2(0.92f, 1.15f) : new Vector2(1 - (0.04f * reach), 1 + (0.05f * reach));
        }

        // The duck goes down in 0.06 seconds, stays, and comes up in the last 0.06: at 0.03 and at
        // 0.32 it is half done.
        if (_duck < LongestDuckSeconds)
            size += Ducked * Math.Min(_duck / DuckSeconds, (LongestDuckSeconds - _duck) / DuckSeconds is var end and < 1 ? end : 1);
        Yield(ref place, ref turn, ref size);
        PoseBoss(ref place, ref turn, ref size);
        if (_sidestep < SidestepSeconds)
            place += new Vector2(14 * MathF.Sin(_sidestep / SidestepSeconds * MathF.PI), 0);

        var lift = Figure is MonsterCharacter ? Figure.Find<MonsterStand>()?.Lift ?? 0 : 0;
        if (_fall > 0)
        {
            // Over the edge of its stand, and once more up from the mat.
            var fallen = _fall < FallenAfter
                ? Ease.SineIn.At(_fall / FallenAfter)
                : 1 - (0.1f * MathF.Sin((_fall - FallenAfter) / (1 - FallenAfter) * MathF.PI));
            // The rebound takes a monster's turn from 80 back to 72 at _fall 0.875, then to 80
            // again.
            turn += (IsMember ? 24 : 80) * fallen;
            place += IsMember ? new Vector2(0, -45 * fallen) : default;
            lift *= 1 - fallen;
        }

        size.X *= 1 - Ease.CubicIn.At(_fold);
        return new(place + new Vector2(0, lift), turn, size);
    }

    private void Yield(ref Vector2 place, ref float turn, ref Vector2 size)
    {
        if (_hurt >= Hold + SwingSeconds)
            return;
        var (held, lean) = HeldPose(_family);
        var isGood = _family is EffectFamily.Healing or EffectFamily.Help;
        // Members give way downwards and monsters upwards, against the direction in which each
        // side strikes by default.
        var away = isGood ? default : new Vector2(0, IsMember ? -5 : 4);
        if (_hurt < Hold)
        {
            (place, turn, size) = (place + away, turn + lean, size * held);
            return;
        }

        // Away from the blow, and back in swings that die down.
        var share = (_hurt - Hold) / SwingSeconds;
        // Starts at 1, is -0.6 at share 0.4, 0.2 at share 0.8, and ends at 0, so the pose meets
        // the resting one without a jump. The turn adds 4 to the held lean: a blade's 13 swings
        // out from 17.
        var swing = MathF.Cos(share * MathF.PI * 2.5f) * (1 - share);
        place += away * (1 - share);
        turn += (isGood ? 0 : lean + (lean < 0 ? -4 : 4)) * swing;
        size *= Vector2.One + ((held - Vector2.One) * swing);
    }

    private void Apply(Pose pose)
    {
        if (Figure is not PlayerCharacter member)
        {
            Apply(pose, Figure.Sprite);
            return;
        }

        var striking = _swing.IsOver ? pose : pose with { Turn = pose.Turn + (ArmSwing * _swing.Reach) };
        var children = member.Object.Children;
        for (var i = 0; i < children.Count; i++)
        {
            var part = children[i].Find<Sprite>();
            Apply(part == member.Arm ? striking : pose, part);
        }
    }

    private static void Apply(Pose pose, Sprite? part)
    {
        if (part is null)
            return;
        part.Position = pose.Place;
        part.Object.Rotation = pose.Turn;
        part.Scale = pose.Size;
    }

    /// <summary>
    /// Compared by value in EachFrame, which leaves the sprites alone while the pose stays the
    /// same.
    /// </summary>
    private readonly record struct Pose(Vector2 Place, float Turn, Vector2 Size)
    {
        public static readonly Pose Still = new(default, 0, Vector2.One);
    }
}
