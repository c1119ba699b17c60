using System.Numerics;

namespace FiveChairs.Game;

/// <summary>A dry bush that the wind rolls through the scene, in either direction and on one of several lanes.</summary>
public sealed class Desert_TumbleWeedScript : Crossing
{
    private const float TurnSeconds = 1.4f;

    private readonly Sprite _widget = new("scenery-tumbleweed") { Depth = 1 };

    /// <summary>Shortest and longest time of a crossing.</summary>
    public Vector2 _rollTime { get; set; }

    /// <summary>Heights of the lanes; at least one.</summary>
    public int[] _yPositions { get; set; } = [0];

    /// <summary>Shortest and longest pause.</summary>
    public Vector2 _rollDelay { get; set; }

    public int _startX { get; set; } = 330;

    public override void Wake() => Add(_widget);

    public override void EachFrame()
    {
        var way = _widget.FlipX ? -1 : 1;
        _widget.Object.Rotation = way * (float)(Math.Floor(Clock.Current.Game * 12) / 12 / TurnSeconds % 1) * 360;
    }

    protected override (Vector2 Start, float Delay, float Seconds) Next()
    {
        var delay = Dice.Looks.Range(_rollDelay.X, _rollDelay.Y);
        _widget.FlipX = Dice.Looks.Share() <= 0.5f;
        var lane = Dice.Looks.Pick(_yPositions);
        return (new(_widget.FlipX ? -_startX : _startX, lane), delay, Dice.Looks.Range(_rollTime.X, _rollTime.Y));
    }
}
