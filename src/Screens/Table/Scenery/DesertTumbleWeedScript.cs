using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A dry bush that the wind rolls through the scene, in either direction and on one of several lanes.</summary>
public sealed class DesertTumbleWeedScript : Crossing
{
    private const float TurnSeconds = 1.4f;

    private readonly Sprite _widget = new("scenery-tumbleweed") { Depth = 1 };

    /// <summary>Shortest and longest time of a crossing.</summary>
    public Vector2 RollTime { get; set; }

    /// <summary>Heights of the lanes; at least one.</summary>
    public int[] YPositions { get; set; } = [0];

    /// <summary>Shortest and longest pause.</summary>
    public Vector2 RollDelay { get; set; }

    public int StartX { get; set; } = 330;

    public override void Wake() => Add(_widget);

    public override void EachFrame()
    {
        var way = _widget.FlipX ? -1 : 1;
        _widget.Object.Rotation = way * (float)(Clock.Current.Game / TurnSeconds % 1) * 360;
    }

    protected override (Vector2 Start, float Delay, float Seconds) Next()
    {
        var delay = Dice.Looks.Range(RollDelay.X, RollDelay.Y);
        _widget.FlipX = Dice.Looks.Share() <= 0.5f;
        var lane = Dice.Looks.Pick(YPositions);
        return (new(_widget.FlipX ? -StartX : StartX, lane), delay, Dice.Looks.Range(RollTime.X, RollTime.Y));
    }
}
