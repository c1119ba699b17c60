namespace FiveChairs.Screens;

/// <summary>Gives its object an elastic start.</summary>
public sealed class PunchScale(float scale = 0.6f) : Component
{
    private const float Seconds = 0.6f;

    public override void Start() => Object.PunchScale(Object.Scale * scale, Seconds);
}
