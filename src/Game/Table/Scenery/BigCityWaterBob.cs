using System.Numerics;

namespace FiveChairs.Game;

/// <summary>Rocks its object on the waves.</summary>
public sealed class BigCityWaterBob : Component
{
    private const float Height = 0.05f * Units.World;
    private const float Seconds = 2;

    private Vector2? _home;

    public override void Activated()
    {
        // It may have gone in the middle of a wave.
        Position = _home ??= Position;
        Object.MoveBy(new Vector2(0, Height), Seconds, Ease.SineInOut).PingPong = true;
    }

    public override void Deactivated() => Object.StopTweens();
}
