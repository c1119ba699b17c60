/*
 * Plays the game through its screen in a loop: PlayUntil lets Act take one step, waits a glance,
 * books the time in the Diary and checks that something has come forward. Act answers open
 * questions first and otherwise picks the step by the current panel. Two watches end a run that
 * leads nowhere, one for time without a successful step and one for steps that change nothing, and
 * both throw what Stuck builds. The habits decide whether fidgeting and interruptions come before
 * a step.
 */
namespace FiveChairs.Players;

/// <summary>
/// A player made of code: it looks at the screen, presses what a person could press, and plays the campaign like that. Nothing of the
/// game knows it. Tests play with it, and simulations that balance the game.
/// </summary>
public sealed partial class Robot
{
    // No animation hides what happens for longer than a frame of this.
    private const float FrameSeconds = 0.05f;
    private const float GlanceSeconds = 0.3f;

    // Nothing in the game keeps a player waiting as long as this.
    private const float MostSecondsIdle = 60;
    /// <summary>
    /// Counted in rounds of PlayUntil. With 0.3 s asked for in each wait, 2000 rounds come to about
    /// ten minutes of waiting.
    /// </summary>
    private const int MostGlancesWithoutProgress = 2000;
    private const int GlancesAfterProgress = 20;

    private readonly Scene _scene;
    private readonly RobotHabits _habits;
    private readonly Queue<string> _lastSteps = [];
    private double _lastPress;
    private int _glances;
    /// <summary>
    /// The last round's tuple from WatchProgress, boxed. It is null before the first round, which
    /// therefore counts as progress.
    /// </summary>
    private object? _progress;
    private string[] _stepsThen = [];

    public Robot(Scene scene, RobotHabits habits)
    {
        (_scene, _habits) = (scene, habits);
        Diary = new(scene);
    }

    /// <summary>What the evening was like.</summary>
    public Diary Diary { get; }

    private static ScreenHelper Screens => ScreenHelper.Instance;

    private static MasterManager? Master => MasterManager.Instance;

    private static Place? Here => Journey.Current.CurrentPlace;

    /// <summary>
    /// False too when there is no current place.
    /// </summary>
    private static bool HasWorkshop => Here is { Elements.HaveCrafting: true };

    /// <summary>
    /// The keys alone: a thing held several times shows up once here.
    /// </summary>
    private static IReadOnlyCollection<Item> Carried => Bag.Current.ItemInventory.Keys;

    private static int FreeSlots => Bag.Current.FreeInventorySlots;

    /// <summary>Plays until something holds.</summary>
    /// <exception cref="RobotStuckException">Nothing that a player could do leads on.</exception>
    public void PlayUntil(Func<bool> isDone)
    {
        (_lastPress, _glances) = (_scene.Clock.Real, 0);
        // Asked only between whole rounds, so nothing is pressed if it holds from the start.
        while (!isDone())
        {
            // Both are taken before the step, because the step may change the panel: its minutes
            // belong to the screen on which it began.
            var (screen, before) = ($"{Screens.CurrentPanelState}", Diary.Minutes);
            if (_habits.IsRestless)
                Fidget();
            if (_habits.Interrupts)
                Interrupt();
            // A false step is allowed while the game is busy. Only a true one renews the time from
            // which the 60 s run.
            if (Act())
                _lastPress = _scene.Clock.Real;
            else if (_scene.Clock.Real > _lastPress + MostSecondsIdle)
                throw Stuck($"found nothing to press for {MostSecondsIdle} s");
            Wait(GlanceSeconds);
            Diary.Screens[screen] = Diary.Screens.GetValueOrDefault(screen) + Diary.Minutes - before;
            Diary.Look();
            WatchProgress();
        }
    }

    /// <summary>One thing that a player would do now; false while there is only something to watch.</summary>
    private bool Act()
    {
        // These go before the panel's own step, and the first that succeeds ends the turn.
        if (AnswerQuestion() || ChooseAnswer() || ReadOn())
            return true;
        // Order matters, and some guards press: if "Listen" can't be pressed, the next arm leaves
        // the spoils, and if "Wheel_Spin" can't, the last one strikes Escape.
        return Screens.CurrentPanelState switch
        {
            PanelStates.MainMenu when _scene.Root.Child("Parade") is not null => Strike(Key.Escape, "leave the parade"),
            PanelStates.MainMenu when _left is not null => ComeAgain(),
            PanelStates.MainMenu => Press("Menu_NewGame_Button"),
            PanelStates.LoadGame or PanelStates.NewGame => ChooseSlot(),
            PanelStates.Background when _isFinished => Strike(Key.Escape, "end the evening: everything is done"),
            PanelStates.Background => Press("CampaignComplete_Parade") || LookAtTable(),
            PanelStates.DungeonMasterMenu => ChooseFromMenu(),
            PanelStates.BattleMode or PanelStates.UseItem => Fight(),
            PanelStates.Victory when _habits.Listens && Press("Listen") => true,
            PanelStates.Victory => Strike(Key.Enter, "leave the spoils"),
            PanelStates.Defeat => LeaveField("GameOver_Continue_Button"),
            PanelStates.GameOver => LeaveField("GameOver_Continue_Button"),
            PanelStates.QuestMenu => FollowQuest(),
            PanelStates.CreateBattleMenu => Hunt(),
            PanelStates.Map => Travel(),
            PanelStates.Dungeon => Explore(),
            PanelStates.CreateCharacter => InviteFriend(),
            PanelStates.CharacterSheet => ReadSheet(),
            PanelStates.Inventory => Dress(),
            PanelStates.MallScreen => Shop(),
            PanelStates.Stash => Tidy(),
            PanelStates.Tavern => ChooseParty(),
            PanelStates.Crafting => Craft(),
            PanelStates.Search => Search(),
            PanelStates.AdRoulette when Press("Wheel_Spin") => true,
            PanelStates.TravelMode or PanelStates.Rest or PanelStates.MerchantTalk => false,
            _ => Strike(Key.Escape, "leave"),
        };
    }

    private bool ChooseSlot()
    {
        const string nextRound = "NewGamePlusButton";
        // The button for the next round wins whenever it is visible.
        return Press(_scene.Root.FindNamed(nextRound, hiddenToo: false) is null ? "Button" : nextRound);
    }

    private bool LeaveField(string button)
    {
        (_trained, _errands) = (0, ErrandsAfterDefeat);
        return Press(button);
    }

    // Nothing done and nothing learnt for so long: something turns in a circle.
    private void WatchProgress()
    {
        // Quest, experience and visited rooms together: a change in one is enough. Outside a
        // dungeon the last is null, so going in or out counts as well.
        var now = (
            Quest?.Name, Quest?.QuestState, Quest?.CurrentHowMany, SaveManager.Current?.CampaignSave?.CompletedQuests.Count,
            Party.Current.AllPlayers.Sum(static member => member.Level + member.Experience),
            (Here as Dungeon)?.Floors.Sum(static floor => floor.VisitedRooms.Count));
        _glances = now.Equals(_progress) ? _glances + 1 : 0;
        _progress = now;
        // Equality, not "at least": the steps are copied once per standstill, at the 20th
        // unchanged round, before later circling pushes itself into the report.
        if (_glances == GlancesAfterProgress)
            _stepsThen = [.. _lastSteps];
        // The 2001st unchanged round throws, even if each press succeeded.
        if (_glances > MostGlancesWithoutProgress)
            throw Stuck("does the same things over and over");
    }

    /// <summary>
    /// Only builds the exception; the callers throw it.
    /// </summary>
    private RobotStuckException Stuck(string how)
    {
        var quest = $"quest {Quest?.Name ?? "none"} {Quest?.QuestState} {Quest?.CurrentHowMany}/{Quest?.HowMany}";
        var inReach = _scene.Root.AllBelow<HitBox>(hiddenToo: false).Where(static box => Devices.Reach(box) is not null);
        return new($"""
            The player {how}: {Screens.CurrentPanelState} at {Journey.Current.Place}, {quest}, {SaveManager.Shared?.Gold} gold,
            {string.Join(", ", Party.Current.Players.Values)}.
            To be pressed are: {string.Join(", ", inReach.Select(static box => box.Object.Name).Distinct())}
            The steps after which nothing came forward:
            {string.Join('\n', _stepsThen)}
            The last steps:
            {string.Join('\n', _lastSteps)}
            """);
    }
}
