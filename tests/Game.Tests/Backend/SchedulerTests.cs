/*
 * Checks when the Scheduler runs its jobs, by moving the time of a TestGame and reading the names
 * that the jobs leave in _done. The order in that list shows the order in which they ran. xUnit
 * makes a new instance for each test, so game, scheduler and list are fresh, and Dispose ends the
 * game.
 */
namespace FiveChairs.Game.Tests;

public sealed class SchedulerTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly Scheduler _scheduler;
    private readonly List<string> _done = [];

    public SchedulerTests() => _scheduler = _game.Open<Scheduler>();

    [Fact]
    public void Jobs_are_done_once_or_again_and_again_while_the_game_is_paused_too()
    {
        _game.Scene.Clock.Scale = 0;
        _scheduler.ScheduleOnce("now", 0, () => _done.Add("now"));
        Assert.Equal(["now"], _done);
        _scheduler.ScheduleOnce("once", 1.5, () => _done.Add("once"));
        _scheduler.ScheduleRepeating("often", 1, () => _done.Add("often"));
        _game.Frame();
        // "now" is missing here, as a delay of 0 runs the job within the call.
        Assert.Equal(["once", "often"], _scheduler.Tasks.Select(static task => task.Id));
        _game.Advance(3.2f);
        // In 3.2 seconds "often" is due at 1, 2 and 3, and "once" at 1.5.
        Assert.Equal(["now", "often", "once", "often", "often"], _done);
        Assert.Single(_scheduler.Tasks);
    }

    [Fact]
    public void A_job_can_be_shifted_left_out_and_cancelled()
    {
        var once = _scheduler.ScheduleOnce("once", 1, () => _done.Add("once"));
        var often = _scheduler.ScheduleRepeating("often", 10, () => _done.Add("often"));
        // The job is now due at 2, so nothing has happened at 1.5.
        once.PostponeBy(1);
        _game.Advance(1.5f);
        Assert.Empty(_done);
        once.RescheduleNext(0);
        _game.Advance(0.1f);
        Assert.Equal(["once"], _done);
        _game.Advance(7);
        // At 8.6 seconds the run due at 10 is dropped, and the next would be at 20. So 17.6 passes
        // quietly, and after Cancel so does 26.6.
        often.CancelNext();
        _game.Advance(9);
        Assert.Equal(["once"], _done);
        often.Cancel();
        _game.Advance(9);
        Assert.Equal(["once"], _done);
        Assert.Empty(_scheduler.Tasks);
    }

    [Fact]
    public void A_job_that_goes_wrong_is_tried_again_at_its_next_time()
    {
        _game.Expected.Add("The job odd went wrong");
        _scheduler.ScheduleRepeating("odd", 1, () =>
        {
            _done.Add("odd");
            throw new InvalidOperationException("today");
        });
        _game.Advance(2.2f);
        Assert.Equal(["odd", "odd"], _done);
    }

    public void Dispose() => _game.Dispose();
}
