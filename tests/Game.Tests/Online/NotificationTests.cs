/*
 * Checks the notices that are planned when the window loses the focus. Coming back removes them,
 * clears the title and reports the notice that was followed, once.
 */
namespace FiveChairs.Game.Tests;

public sealed class NotificationTests : IDisposable
{
    private readonly TestGame _game = new TestGame().RollFreely().StartGame();
    private readonly List<string> _followed = [];

    private static WindowState Window => Devices.Current.Window;

    private static IEnumerable<ScheduledTask> Planned => BackendManager.Current!.Scheduler.Tasks.Where(static task => task.Id.StartsWith("Notice", StringComparison.Ordinal));

    [Fact]
    public void The_title_tells_of_a_chest_while_nobody_looks()
    {
        StatsCenter.Events.NotificationClickEvent += _followed.Add;
        Assert.True(_game.Finish(BackendManager.Current!.Chests.OpenFreeChestAsync()));
        Window.Focus(false);
        // Eight hours are 28800 seconds; the lower bound, 28792, leaves room for the moments since
        // the chest was opened.
        Assert.InRange(Planned.Single(static task => task.Id.EndsWith("FreeChest", StringComparison.Ordinal)).RemainingDelay, 8 * 3599, 8 * 3600);
        Assert.DoesNotContain(Planned, static task => task.Id.EndsWith("DailyDungeon", StringComparison.Ordinal)); // it is open already
        // Makes the notice due at once, so one frame is enough instead of eight hours.
        Planned.First().RescheduleNext(0);
        _game.Frame();
        Assert.Equal(Texts.Current.Get("Notice_FreeChest"), Window.Notice);

        Window.Focus(true);
        Assert.Equal(("", 0), (Window.Notice, Planned.Count()));
        Assert.Equal(["gachachest_notification"], _followed);
        // Away and back without a notice shown: this must not count as following one.
        Window.Focus(false);
        Window.Focus(true);
        Assert.Single(_followed);
    }

    public void Dispose() => _game.Dispose();
}
