using System.Diagnostics;

namespace FiveChairs.Evenings;

/// <summary>One party's way through the game.</summary>
internal sealed class Evening
{
    private const float FrameSeconds = 0.05f;

    private readonly Scene _scene;
    private readonly Robot _robot;
    private readonly string _name;
    private readonly string? _saves;
    private readonly MemoryDisk _disk = new();
    private readonly string _data = Directory.CreateTempSubdirectory("five-chairs-").FullName; // others may play beside it, also in other programs
    private readonly TableWatch? _watch;
    private List<KeyValuePair<string, byte[]>> _betweenQuests = [];
    private int _told;
    private int _kept;

    /// <param name="saves">
    /// Where to leave a player's data folder for each quest, from just before it was chosen, or from its first moment when it follows another.
    /// </param>
    /// <param name="from">Such a folder, to play on from.</param>
    public Evening(RobotHabits habits, int seed, string? saves = null, string? from = null)
    {
        foreach (var file in from is null ? [] : Directory.GetFiles(from))
            _disk.Files[Path.GetFileName(file)] = File.ReadAllBytes(file);
        _saves = saves;
        _watch = habits.IsRestless || habits.Interrupts ? new() : null;
        var content = Path.Combine(AppContext.BaseDirectory, "content");
        _name = string.Join(", ", [.. habits.Classes, .. WordsFor(habits)]);
        _scene = new Scene(new Dice(seed));
        var time = new PlayedTime();
        _scene.Clock.Calendar = time;
        Log.Written -= Complain;
        Log.Written += Complain;
        GameStart.Build(_scene, new(content, _data, Atlas.Read(Path.Combine(content, "art")), new TextFolder(Path.Combine(content, "texts")))
        {
            Saves = _disk,
        });
        _robot = new Robot(_scene, habits);
        time.Diary = _robot.Diary;
    }

    private static IEnumerable<string> WordsFor(RobotHabits habits) =>
        from word in ((bool IsSo, string Word)[])
        [
            (!habits.IsCareful, "careless"), (habits.IsAbsentMinded, "ordinary"), (habits.Listens, "listening"), (habits.IsRestless, "restless"),
            (habits.Interrupts, "interrupting"), (habits.SkipsErrands, "busy"),
        ]
        where word.IsSo
        select word.Word;

    /// <summary>What the evening was like, so far.</summary>
    public Diary Diary => _robot.Diary;

    /// <summary>Plays to the credits without a word unless it gets stuck, and answers whether it got there.</summary>
    /// <param name="look">Runs before the table is cleared.</param>
    public bool PlaySilently(Action look)
    {
        try
        {
            _robot.PlayUntil(static () => GameManager.NewGamePlusRound > 0);
            return true;
        }
        catch (RobotStuckException stuck)
        {
            Console.WriteLine(stuck.Message);
            return false;
        }
        finally
        {
            look();
            Close();
        }
    }

    /// <param name="goal">The last quest, with a plus in the next round; none goes on until that has begun.</param>
    public void Play(string goal)
    {
        var round = goal.Count(static letter => letter == '+');
        goal = goal.TrimStart('+');
        if (goal.Length > 0 && !GameLibrary.Instance.GetAllQuests().Exists(quest => quest.Name == goal))
            throw new ArgumentException($"There is no quest \"{goal}\" to end with.");
        var time = Stopwatch.StartNew();
        Console.WriteLine($"\n# {_name}\nstart  min. levels   won/fights   gold  quest");
        try
        {
            if (_disk.Files.Count > 0)
                Continue();
            _robot.PlayUntil(() =>
            {
                _watch?.Look();
                Tell();
                Keep();
                return goal.Length > 0
                    ? GameManager.NewGamePlusRound >= round && QuestBook.Current.IsQuestCompleted(goal)
                    : GameManager.NewGamePlusRound > 0 && QuestBook.Current.IsInitialQuestCompleted();
            });
        }
        catch (RobotStuckException stuck)
        {
            Console.WriteLine(stuck.Message);
        }

        Console.WriteLine(_robot.Diary.Entries.LastOrDefault());
        new Report(_robot.Diary).Write();
        Console.WriteLine($"{SaveManager.Shared?.HardCurrency ?? 0} diamonds left");
        Console.WriteLine($"{_robot.Diary.Minutes / 60:0.0} hours in {time.Elapsed.TotalSeconds:0} s");
        Close();
    }

    private void Close()
    {
        _scene.Close();
        Directory.Delete(_data, recursive: true);
    }

    private void Continue()
    {
        while (ScreenHelper.Current is not { CurrentPanelState: PanelStates.MainMenu or PanelStates.WinterEventInfo } || !SaveManager.Instance.IsReady)
            _scene.Frame(FrameSeconds);
        if (LastEvening.Current?.Campaign is { } last)
            GameManager.Instance.ContinueGame(last.SlotNumber, last);
    }

    // It takes a while: each quest is told of when the next one begins.
    private void Tell()
    {
        for (; _told < _robot.Diary.Entries.Count - 1; _told++)
            Console.WriteLine(_robot.Diary.Entries[_told]);
    }

    private void Keep()
    {
        if (_saves is null)
            return;
        for (; _kept < _robot.Diary.Entries.Count; _kept++)
        {
            var quest = _robot.Diary.Entries[_kept].Quest;
            var folder = Directory.CreateDirectory(Path.Combine(_saves, quest)).FullName;
            // What follows another quest begins by itself, without a moment to save before: its own first one is the nearest.
            foreach (var (name, bytes) in GameLibrary.Instance.GetQuest(quest) is { PreviousQuestName.Length: > 0 } ? [.. _disk.Files] : _betweenQuests)
                File.WriteAllBytes(Path.Combine(folder, name), bytes);
        }

        if (QuestBook.Current.CurrentQuest is null && ScreenHelper.Instance.CurrentPanelState == PanelStates.DungeonMasterMenu)
            _betweenQuests = [.. _disk.Files];
    }

    /// <summary>What runs by the calendar, such as timed buffs and the merchants' stock, lasts as long as for a person.</summary>
    private sealed class PlayedTime : TimeProvider
    {
        private const int MinutesAnEvening = 120;

        // Seasons and daily tasks are part of the evening: the same dice play the same one on any day.
        private readonly DateTimeOffset _start = new(2026, 3, 2, 18, 0, 0, TimeSpan.Zero);

        public Diary? Diary { get; set; }

        // Two hours an evening.
        public override DateTimeOffset GetUtcNow()
        {
            var minutes = Diary?.Minutes ?? 0;
            return _start.AddMinutes(minutes % MinutesAnEvening).AddDays((int)(minutes / MinutesAnEvening));
        }
    }

    private static void Complain(LogLevel level, string line)
    {
        if (level != LogLevel.Info)
            Console.WriteLine($"{level}: {line}");
    }
}
