/*
 * Shows two pages in one window, today's tasks in four fixed rows and the achievements in a
 * scrolling list, and lets a reward be claimed or a task exchanged. Wake builds it all once;
 * Activated then picks a page and listens to the service's Changed event until Deactivated. Page
 * changes and that event both lead to Refresh, which reads the tasks afresh and fills the rows by
 * position. A row's index is therefore also the index of its task, and Claim and Reroll look the
 * task up by it.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>What diamonds can be earned for: a few tasks for today, and the achievements.</summary>
public sealed class DailyChallengeScreen : GameScreen
{
    public static ScreenRow Row => new("Panel-DailyChallenge", ScreenList.ScreenDepth, static () => [new DailyChallengeScreen()], PanelStates.DailyChallenge)
    {
        HidesHud = true,
        Holds = HeldTalk.All,
    };

    private const int Places = 4;
    private const float RowStep = 45;

    private static readonly Vector2 WindowSize = new(420, 262);
    private static readonly Vector2 ListSize = new(392, 182);

    private readonly SceneObject _today = new("Today");
    private readonly SceneObject _forEver = new("Achievements");
    private readonly List<DeedRow> _rows = [];
    private readonly SimpleTab _todayTab = new("DailyChallenge_Today") { Name = "Tab-Today" };
    private readonly SimpleTab _achievementsTab = new("Achievement_Title") { Name = "Tab-Achievements" };
    private readonly Line _next = new() { Position = new(0, -112), Size = new(380, 14) };
    private ScrollView? _view;
    private LongList<DeedRow>? _achievements;
    /// <summary>
    /// The minutes last written to the countdown. Activated sets it back to -1, a number that no
    /// time left of zero or more can give, so the next EachFrame writes the text even if the
    /// minutes are the same as at the last visit.
    /// </summary>
    private int _minutesLeft = -1;

    /// <summary>Whoever comes for the achievements sees them first, once.</summary>
    public bool IsForAchievements { get; set; }

    private static DailyChallengeService? Challenges => BackendManager.Current?.DailyChallenge;

    // Those within reach first; what is done stands at the end.
    private static List<Achievement> Listed =>
    [
        .. AchievementTable.All.Where(static achievement => achievement.Diamonds > 0)
            .OrderBy(static achievement => AchievementService.ProgressOf(achievement.Id) >= achievement.Target),
    ];

    // A reward that waits goes first, then the open page.
    protected override int FirstFocus
    {
        get
        {
            var buttons = FocusButtons().ToList();
            // Found by the name that DeedRow gives its button. FindIndex returns -1 when no reward
            // waits, and then the tab of the visible page is taken.
            var reward = buttons.FindIndex(static button => button.Name == "Claim");
            return reward >= 0 ? reward : buttons.IndexOf(_today.Active ? _todayTab : _achievementsTab);
        }
    }

    public override void Wake()
    {
        Add(new Shade());
        var window = Add(new WindowFrame("DailyChallenge_Title", WindowSize.X, WindowSize.Y, this, nameof(Close)) { Position = new(0, -7) });
        AddTab(window, _todayTab, -80, nameof(ShowToday));
        AddTab(window, _achievementsTab, 80, nameof(ShowAchievements));
        window.Object.Add(_today);
        window.Object.Add(_forEver);
        for (var i = 0; i < Places; i++)
        {
            var row = new DeedRow { Name = $"Challenge {i + 1}", Position = new(0, 58 - (i * RowStep)) };
            row.Button.SetClickDelegate(nameof(Claim), this, i);
            row.RerollButton.SetClickDelegate(nameof(Reroll), this, i);
            _today.Add(row.Object);
            _rows.Add(row);
        }

        _today.Add(_next);
        _view = _forEver.Add(new ScrollView(ListSize) { Depth = ScreenList.ScreenDepth + 1, Position = new(0, -18) });
        // Listed sorts the table anew at each call, so a row gets its place by the progress at the
        // moment it is filled. Rows lie 44 apart: their height of 40 and a gap of 4.
        _achievements = new(_view, 1, new(0, DeedRow.Size.Y + 4), static i => new DeedRow { Name = $"Achievement {i + 1}" }, (row, i) => row.Show(Listed[i]));
        _forEver.Add(new Panel { Depth = ScreenList.ScreenDepth + 2 }).Add(new ScrollBar(_view) { Position = new((ListSize.X - 8) / 2, -18) });
    }

    public override void Activated()
    {
        base.Activated();
        // Deactivated takes this handler off again. Without the pair each opening would add one
        // more, and a single change would run Refresh several times.
        Challenges?.Changed += Refresh;
        BackendManager.Current?.Achievements.LookAround();
        _minutesLeft = -1;
        Show(isToday: !IsForAchievements);
        IsForAchievements = false;
    }

    public override void Deactivated()
    {
        base.Deactivated();
        Challenges?.Changed -= Refresh;
    }

    public override void EachFrame()
    {
        var left = Challenges?.TimeUntilNext ?? TimeSpan.Zero;
        // Rounded up, so 61 seconds count as 2 and the last minute as 1 until no time is left. The
        // comparison below spares writing the same text in each frame.
        var minutes = (int)Math.Ceiling(left.TotalMinutes);
        if (minutes == _minutesLeft)
            return;
        _minutesLeft = minutes;
        _next.Text = minutes == 0 && DailyChallengeService.IsAnyDone ? Texts.Current.Get("DailyChallenge_Next_Waits")
            : Texts.Current.Get("DailyChallenge_Next", Texts.DefaultSheet, LockTimerUtility.TimeRemainingSmartString(left));
    }

    public override void LateFrame() => _achievements?.Follow();

    public void ShowToday() => Show(isToday: true);

    public void ShowAchievements() => Show(isToday: false);

    /// <summary>Takes the reward of the row.</summary>
    public void Claim(int index)
    {
        if (DailyChallengeService.Active.ElementAtOrDefault(index) is not { } challenge || Challenges is not { } service)
            return;
        _rows[index].Object.PunchScale(new(0.05f), 0.3f);
        _ = service.Claim(challenge);
        ControllerSelector.Instance.Reset();
    }

    /// <summary>Exchanges the task of the row, after a question: what was done for it is lost.</summary>
    public void Reroll(int index)
    {
        // The task itself is kept for the answer, not its index: should the list change while the
        // question is open, the exchange still concerns the task that was asked about. Only the
        // jump goes by the row's place.
        if (DailyChallengeService.Active.ElementAtOrDefault(index) is not { } challenge)
            return;
        PopupQuestion.Show(new()
        {
            Title = Texts.Current.Get("DailyChallenge_Title"),
            Subtitle = DeedRow.TaskOf(challenge),
            Message = Texts.Current.Get("DailyChallenge_Reroll_Question"),
            IsCareful = true,
            Agreed = () =>
            {
                Challenges?.Reroll(challenge);
                _rows[index].Object.PunchScale(new(0.05f), 0.3f);
                ControllerSelector.Instance.Reset();
            },
        });
    }

    private void Show(bool isToday)
    {
        (_today.Active, _forEver.Active) = (isToday, !isToday);
        (_todayTab.IsSelected, _achievementsTab.IsSelected) = (isToday, !isToday);
        // Has to follow the switch of pages, because Refresh looks at which page is active and
        // which buttons are in the scene.
        Refresh();
        if (ControllerSelector.Instance.CurrentSelection is { IsActiveInScene: false })
            ControllerSelector.Instance.Reset(); // it went with the other page
    }

    private void Refresh()
    {
        // On the achievements page the list counts as empty, which hides the task rows. With two
        // tasks today, rows 0 and 1 are filled and 2 and 3 hidden.
        var active = _today.Active ? DailyChallengeService.Active : [];
        for (var i = 0; i < _rows.Count; i++)
        {
            _rows[i].Active = i < active.Count;
            if (i < active.Count)
                _rows[i].Show(active[i]);
        }

        // The tabs stand too far aside to find what can be pressed in the rows.
        var first = _rows.SelectMany(static row => new[] { row.Button, row.RerollButton }).FirstOrDefault(static button => button.IsActiveInScene);
        // Set anew each time, since the buttons come and go with the state of the tasks. It is
        // null on the achievements page, where the task rows are hidden.
        FocusWay.From(_todayTab).Down = FocusWay.From(_achievementsTab).Down = first;
        if (_forEver.Active)
            _achievements?.Build(Listed.Count);
    }

    private void AddTab(WindowFrame window, SimpleTab tab, float x, string method)
    {
        tab.SetClickDelegate(method, this);
        (tab.SpritePrefix, tab.KeepsColours) = (SimpleTab.Card, true);
        (tab.Size, tab.Position) = (new(150, 24), new(x, 97));
        window.Add(tab);
    }

    /// <summary>Tasks of which one is done.</summary>
    [Setup("challenges")]
    private static void ShowChallenges()
    {
        GameManager.Instance.CreateNewGame(0);
        GameManager.Instance.DelayedAction(
            static () =>
            {
                var active = SaveManager.Instance.SharedSave.ActiveDailyChallenges;
                // Multiplied before dividing, since whole numbers drop the fraction. Four tasks of
                // 10 each get 10, 7, 5 and 2, so only the first is done.
                for (var i = 0; i < active.Count; i++)
                    active[i].CompletedSoFar = active[i].TotalRequired * (active.Count - i) / active.Count;
                ScreenHelper.Instance.Trigger(PanelStates.DailyChallenge);
            },
            1.5f);
    }

    [Setup("achievements")]
    private static void ShowDeeds()
    {
        ShowChallenges();
        // The longer delay, 2 against 1.5, lets ShowChallenges open the screen first. The progress
        // is written before the page is switched, because the switch fills the rows.
        GameManager.Instance.DelayedAction(
            static () =>
            {
                var progress = SaveManager.Instance.SharedSave.Achievements.Progress;
                (progress[AchievementID.Squire], progress[AchievementID.TheBigSpender]) = (1, 4200);
                ScreenHelper.Instance.GetScreen<DailyChallengeScreen>()?.ShowAchievements();
            },
            2f);
    }
}
