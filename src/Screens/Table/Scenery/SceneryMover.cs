using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Lets a thing of the scenery swing, turn or look out of its hiding place.</summary>
public sealed class SceneryMover(SceneryMotion motion) : Component
{
    private const float SwayDegrees = 5;
    private const float SwaySeconds = 3;
    private const float TurnSeconds = 16;

    // Hidden for most of the time, then up, a look around, and down.
    private const float PeekSeconds = 11;
    private const float UpFrom = 7;
    private const float MoveSeconds = 0.35f;

    // Neighbours don't move in step.
    private readonly float _offset = Dice.Looks.Range(0, PeekSeconds);
    private Vector2 _home;

    public override void Wake() => _home = Position;

    public override void EachFrame()
    {
        var time = (float)Clock.Current.Game + _offset;
        if (motion == SceneryMotion.Sway)
            Object.Rotation = SwayDegrees * MathF.Sin(time / SwaySeconds * MathF.Tau);
        else if (motion == SceneryMotion.Turn)
            Object.Rotation = -time / TurnSeconds % 1 * 360;
        else if (motion == SceneryMotion.Peek)
            Rise(time % PeekSeconds);
    }

    private void Rise(float time)
    {
        var share = Math.Clamp(Math.Min(time - UpFrom, PeekSeconds - time) / MoveSeconds, 0, 1);
        var sprite = Get<Sprite>();
        sprite.Alpha = share > 0 ? 1 : 0;
        sprite.Shown = new(0, 1 - share, 1, share);
        Position = _home - new Vector2(0, sprite.Size.Y * Scale.Y * (1 - share));
    }
}
