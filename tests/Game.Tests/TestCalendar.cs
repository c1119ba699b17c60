namespace FiveChairs.Game.Tests;

/// <summary>Goes on with the scene's clock, from a day that never changes; a test may leap ahead.</summary>
public sealed class TestCalendar(Clock clock) : TimeProvider
{
    public DateTimeOffset Start { get; set; } = new(2026, 5, 4, 12, 0, 0, TimeSpan.Zero);

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    public override DateTimeOffset GetUtcNow() => Start.AddSeconds(clock.Real);

    public void Pass(TimeSpan time) => Start += time;
}
