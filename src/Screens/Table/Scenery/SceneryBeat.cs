namespace FiveChairs.Screens;

/// <summary>Small things far away move together, in steps: between two steps the window has nothing to draw.</summary>
public static class SceneryBeat
{
    public const float StepsPerSecond = 12;

    /// <summary>For what moves so little that nobody misses the steps between.</summary>
    public const float SlowStepsPerSecond = 6;

    /// <summary>Game time, in whole steps.</summary>
    public static float Now => InSteps(StepsPerSecond);

    /// <summary>Game time, in whole slow steps.</summary>
    public static float SlowNow => InSteps(SlowStepsPerSecond);

    /// <summary>How much game time has gone by since then, in whole slow steps: mostly none, and there is nothing to draw.</summary>
    public static float Since(ref float last)
    {
        var gone = SlowNow - last;
        last = SlowNow;
        return gone;
    }

    private static float InSteps(float perSecond) => (float)(Math.Floor(Clock.Current.Game * perSecond) / perSecond);
}
