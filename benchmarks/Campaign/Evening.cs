using System.Diagnostics;

namespace FiveChairs.Evenings;

/// <summary>One party's way through the game.</summary>
internal sealed class Evening
{
    private readonly Scene _scene;
    private readonly Robot _robot;
    private readonly string _name;

    public Evening(string[] party, bool isCareful, int seed)
    {
        var content = Path.Combine(AppContext.BaseDirectory, "content");
        _name = $"{string.Join(", ", party)}{(isCareful ? "" : ", careless")}";
        _scene = new Scene(new Dice(seed));
        Log.Written -= Complain;
        Log.Written += Complain;
        GameStart.Build(_scene, new(content, Path.Combine(AppContext.BaseDirectory, "saves"), Atlas.Read(Path.Combine(content, "art")), new TextFolder(Path.Combine(content, "texts")))
        {
            Saves = new MemoryDisk(),
        });
        _robot = new Robot(_scene, new(party, isCareful));
    }

    /// <param name="goal">The last quest; none goes on until the next round has begun.</param>
    public void Play(string goal)
    {
        var time = Stopwatch.StartNew();
        Console.WriteLine($"\n# {_name}");
        try
        {
            _robot.PlayUntil(() => goal.Length > 0
                ? SaveManager.Current?.CampaignSave is not null && GameManager.Instance.IsQuestCompleted(goal)
                : GameManager.NewGamePlusRound > 0 && GameManager.Instance.IsInitialQuestCompleted());
        }
        catch (RobotStuckException stuck)
        {
            Console.WriteLine(stuck.Message);
        }

        new Report(_robot.Diary).Write();
        Console.WriteLine($"{_robot.Diary.Minutes / 60:0.0} hours in {time.Elapsed.TotalSeconds:0} s");
        _scene.Close();
    }

    private static void Complain(LogLevel level, string line)
    {
        if (level != LogLevel.Info)
            Console.WriteLine($"{level}: {line}");
    }
}
