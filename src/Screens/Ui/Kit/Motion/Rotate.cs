namespace FiveChairs.Screens;

/// <summary>Turns its object steadily.</summary>
public sealed class Rotate(float degreesPerSecond) : Component
{
    public override void EachFrame() => Object.Rotation += degreesPerSecond * Clock.Current.GameDelta;
}
