/*
 * PoseNow computes the whole pose afresh from the clock and the timers that EachFrame keeps,
 * adding up every movement under way, so a strike and a flinch can overlap. Apply then writes it
 * to the pictures: a monster's one sprite, or the sprite of each child of a member.
 */
using System.Numerics;

namespace FiveChairs.Game;

// How the figure stands at this moment.
public sealed partial class FigureMotion
{
    private Pose PoseNow()
    {
        // Rounded down to eighths of a second, so the breath, and with it a resting pose, stays
        // equal between steps.
        var step = Math.Floor(Clock.Current.Game * StepsASecond) / StepsASecond;
        var breath = MathF.Sin((float)((step + _phase) / BreathSeconds % 1) * MathF.Tau);
        var size = new Vector2(1, 1 + (IsMember ? BreathDepth * breath : 0)) * (1 + (0.05f * _lean));
        var place = Vector2.Zero;
        var turn = 0f;

        // A timer at its full length means no strike. The lunge is farthest at 0.3 of the time,
        // about 0.1 seconds in.
        if (_strike < StrikeSeconds)
            place += (IsMember ? LungeOfMembers : LungeOfMonsters) * Lunge(_strike / StrikeSeconds);
        if (_flinch < FlinchSeconds)
        {
            // Back at once, then a swing that dies down.
            var share = _flinch / FlinchSeconds;
            // Starts at 1, passes 0 at a share of 0.2 and is -0.6 at 0.4; turn and squash follow
            // it.
            var swing = MathF.Cos(share * MathF.PI * 2.5f) * (1 - share);
            place += new Vector2(0, IsMember ? -6 : 5) * (1 - share);
            turn += 8 * swing;
            size *= new Vector2(1 + (0.08f * swing), 1 - (0.08f * swing));
        }

        if (_sidestep < SidestepSeconds)
            place += new Vector2(14 * MathF.Sin(_sidestep / SidestepSeconds * MathF.PI), 0);
        if (_fall > 0)
        {
            var fallen = Ease.CubicIn.At(_fall);
            turn += (IsMember ? 24 : 80) * fallen;
            place += IsMember ? new Vector2(0, -45 * fallen) : default;
        }

        if (Figure is MonsterCharacter)
            place += new Vector2(0, Figure.Find<MonsterStand>()?.Lift ?? 0);
        return new(place, turn, size);
    }

    // Fast there, slower back.
    private static float Lunge(float share) => share < 0.3f ? Ease.CubicOut.At(share / 0.3f) : 1 - Ease.SineInOut.At((share - 0.3f) / 0.7f);

    private void Apply(Pose pose)
    {
        if (!IsMember)
        {
            Apply(pose, Figure.Sprite);
            return;
        }

        var children = Figure.Object.Children;
        for (var i = 0; i < children.Count; i++)
            Apply(pose, children[i].Find<Sprite>());
    }

    private static void Apply(Pose pose, Sprite? part)
    {
        if (part is null)
            return;
        // Overwrites instead of adding, so whatever shall shift the picture has to be part of the
        // pose.
        part.Position = pose.Place;
        part.Object.Rotation = pose.Turn;
        part.Scale = pose.Size;
    }

    private readonly record struct Pose(Vector2 Place, float Turn, Vector2 Size)
    {
        public static readonly Pose Still = new(default, 0, Vector2.One);
    }
}
