/*
 * Checks how the time left on a lock is put into words and numbers, with one table of cases for
 * LockTimer and one for LockTimerUtility. The first test stops the clock, so that no time passes
 * between making the timer and reading it.
 */
namespace FiveChairs.Game.Tests;

public sealed class LockTimerTests
{
    /// <summary>
    /// The text is exact, while the minutes are rounded up: 62 minutes and 5 seconds give 3 beside
    /// the hour. The hours go to the nearest, 90 minutes to 2 and 89 to 1, but 59 minutes stay 0.
    /// Time that is over gives an empty text and zeros.
    /// </summary>
    [Theory]
    [InlineData(3_725, "01:02:05", 1, 3)]
    [InlineData(90 * 60, "01:30:00", 2, 30)]
    [InlineData(89 * 60, "01:29:00", 1, 29)]
    [InlineData(59 * 60, "00:59:00", 0, 59)]
    [InlineData(-5, "", 0, 0)]
    public void Lock_timer_tells_what_is_left(int seconds, string text, int hours, int minutes)
    {
        using var game = new TestGame();
        game.Scene.Clock.Calendar = new StoppedClock();
        var timer = new Helper.LockTimer(false, seconds * 1000L);
        Assert.Equal((text, hours, minutes), (timer.TimerString, timer.TimeLeftH, timer.TimeLeftM));
    }

    /// <summary>
    /// Below an hour 30 seconds count as a minute, but beside 2 hours they vanish. Hours are not
    /// turned into days, and null, an unknown time, is a question mark.
    /// </summary>
    [Theory]
    [InlineData(null, "?", "?", "?")]
    [InlineData(0, "0 min", "0 h 0 min", "0 min")]
    [InlineData(30, "1 min", "0 h 1 min", "1 min")]
    [InlineData(45 * 60, "45 min", "0 h 45 min", "45 min")]
    [InlineData((2 * 3600) + 30, "2 h 0 min", "2 h 0 min", "2 h")]
    [InlineData((48 * 3600) + 30, "48 h 0 min", "48 h 0 min", "48 h")]
    public void What_is_left_is_told_in_three_lengths(int? seconds, string smart, string full, string brief)
    {
        using var game = new TestGame();
        game.Scene.Provide(new Texts(TestGame.ContentTexts));
        TimeSpan? left = seconds is { } some ? TimeSpan.FromSeconds(some) : null;
        Assert.Equal((smart, full, brief), (LockTimerUtility.TimeRemainingSmartString(left), LockTimerUtility.TimeRemainingFullString(left), LockTimerUtility.TimeRemainingShortString(left)));
    }

    private sealed class StoppedClock : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => new(2030, 5, 1, 12, 0, 0, TimeSpan.Zero);
    }
}
