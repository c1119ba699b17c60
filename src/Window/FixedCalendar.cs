using FiveChairs.Stage;

namespace FiveChairs.Window;

/// <summary>Starts at the same noon each time and goes on with the scene, so that set-ups always look the same.</summary>
internal sealed class FixedCalendar(Clock clock) : TimeProvider
{
    private static readonly DateTimeOffset Start = new(2026, 3, 14, 12, 0, 0, TimeSpan.Zero);

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    public override DateTimeOffset GetUtcNow() => Start.AddSeconds(clock.Real);
}
