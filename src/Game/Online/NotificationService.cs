/*
 * Losing the focus plans a delayed notice for each reminder that is wanted and still lies ahead.
 * When one falls due, its text goes into the window and its number is remembered. Gaining the
 * focus drops the plans, clears the text and reports that number to the statistics. Bind must come
 * first, as it brings the scheduler and joins both handlers.
 */
namespace FiveChairs.Game;

/// <summary>While the player looks at something else, the window's title tells him what waits in the game.</summary>
public sealed class NotificationService(TimerService timers) : BackendService
{
    private readonly List<ScheduledTask> _planned = [];
    private Scheduler? _scheduler;
    /// <summary>
    /// The latest notice overwrites earlier ones, so a return counts for one reminder at most.
    /// </summary>
    private Reminder? _shown;

    // By the numbers that statistics know.
    private enum Reminder
    {
        DailyDungeon = 1,
        GetBackFirst = 2,
        GetBackSecond = 3,
        FreeChest = 4,
    }

    public override void Bind(BackendManager manager)
    {
        _scheduler = manager.Scheduler;
        manager.AppLostFocus += PlanAll;
        manager.AppGainedFocus += Welcome;
    }

    private void PlanAll()
    {
        var config = GameConfiguration.Current.Notifications;
        Plan(Reminder.FreeChest, config.ShowFreeGachaNotifications, timers.FreeGachaChest.TimeRemaining);
        Plan(Reminder.DailyDungeon, config.ShowDailyDungeonNotifications, timers.DailyDungeon.TimeRemaining);
        Plan(Reminder.GetBackFirst, config.ShowGetBackNotifications, config.FirstGetBackNotification);
        Plan(Reminder.GetBackSecond, config.ShowGetBackNotifications, config.SecondGetBackNotification);
    }

    // What waits already isn't news.
    private void Plan(Reminder reminder, bool isWanted, TimeSpan? left)
    {
        // A missing time fails the comparison as zero does, and plans nothing.
        if (isWanted && left > TimeSpan.Zero && _scheduler?.ScheduleOnce($"Notice {reminder}", left.Value.TotalSeconds, () => Show(reminder)) is { } planned)
            _planned.Add(planned);
    }

    private void Show(Reminder reminder)
    {
        _shown = reminder;
        Devices.Current.Window.Notice = Texts.Current.Get($"Notice_{reminder}");
    }

    private void Welcome()
    {
        // Otherwise old plans would still fire during play.
        _planned.ForEach(static notice => notice.Cancel());
        _planned.Clear();
        Devices.Current.Window.Notice = "";
        if (_shown is { } followed)
            StatsCenter.NotificationClicked((int)followed);
        // Else the next return would report it again.
        _shown = null;
    }
}
