namespace FiveChairs.Stage;

/// <summary>Game time (stands still while a pop-up pauses), real time and the calendar; tests replace all of them.</summary>
public sealed class Clock
{
    /// <summary>A frame that took longer, because the machine was busy, counts as this much.</summary>
    public const float LongestFrameSeconds = 0.25f;

    public static Clock Current => Scene.Current.Clock;

    /// <summary>Speed of game time: 0 while the game is paused, else 1.</summary>
    public float Scale { get; set => field = Math.Max(0, value); } = 1;

    /// <summary>Game seconds since the start.</summary>
    public double Game { get; private set; }

    /// <summary>Real seconds since the start.</summary>
    public double Real { get; private set; }

    /// <summary>Game seconds that this frame lasts.</summary>
    public float GameDelta { get; private set; }

    /// <summary>Real seconds that this frame lasts.</summary>
    public float RealDelta { get; private set; }

    /// <summary>Number of this frame, counted from 1.</summary>
    public int Frame { get; private set; }

    /// <summary>Where the calendar comes from.</summary>
    public TimeProvider Calendar { get; set; } = TimeProvider.System;

    public DateTime UtcNow => Calendar.GetUtcNow().UtcDateTime;

    public DateTime Now => Calendar.GetLocalNow().DateTime;

    internal void Advance(float seconds)
    {
        Frame++;
        RealDelta = Math.Max(0, seconds);
        GameDelta = RealDelta * Scale;
        Real += RealDelta;
        Game += GameDelta;
    }
}
