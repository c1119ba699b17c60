namespace FiveChairs.Screens;

/// <summary>Turns its object steadily, while the game is paused, too.</summary>
public sealed class Rotate(float degreesPerSecond) : Component
{
    public override void EachFrame() => Object.Rotation += degreesPerSecond * Clock.Current.RealDelta;
}
