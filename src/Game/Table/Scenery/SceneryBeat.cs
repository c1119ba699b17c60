namespace FiveChairs.Game;

/// <summary>Small things far away move together, in steps: between two steps the window has nothing to draw.</summary>
public static class SceneryBeat
{
    public const float StepsPerSecond = 12;

    /// <summary>Game time, in whole steps.</summary>
    public static float Now => (float)(Math.Floor(Clock.Current.Game * StepsPerSecond) / StepsPerSecond);
}
