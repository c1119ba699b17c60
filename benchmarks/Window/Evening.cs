using System.Globalization;
using FiveChairs.Window;
using Microsoft.Xna.Framework;

namespace FiveChairs.Benchmarks;

/// <summary>The game's own window, in which a player made of code plays, as fast as the machine can. It tells what memory that takes.</summary>
internal sealed class Evening : PlayWindow
{
    /// <summary>Begins each line that tells megabytes.</summary>
    public const string MemoryLine = "memory-mb";

    private const double SecondsBetweenLines = 300;

    private readonly float _seconds;
    private double _nextLine;

    private Evening(Launch launch, Settings settings, string content, string data)
        : base(launch, settings, new(content), content, data) => _seconds = launch.Seconds;

    /// <param name="content">The game's, as it is played.</param>
    public static void Play(string content, int minutes)
    {
        // An hour of blows would fill the terminal.
        Log.Written += static (level, line) =>
        {
            if (level == LogLevel.Error)
                Console.Error.WriteLine(line);
        };
        var settings = new Settings().AddArguments(["--scene", "menu", "--seconds", $"{(minutes * 60) + 1}"]);
        var data = Directory.CreateTempSubdirectory("five-chairs-").FullName;
        try
        {
            Memory.KeepLargeThingsApart();
            Memory.LeaveForLater();
            using var window = new Evening(Launch.Read(settings), settings, content, data);
            window.Run();
        }
        finally
        {
            Directory.Delete(data, recursive: true);
        }
    }

    protected override void Update(GameTime gameTime)
    {
        var scene = Scene.Current;
        scene.FrameEnded += Look;
        new Robot(scene, new(["Knight", "Cleric", "Mage", "Hunter", "Warrior"])).PlayUntil(() => scene.Clock.Real >= _seconds);
        scene.FrameEnded -= Look;
        Exit();

        void Look()
        {
            ShowFrame();
            if (scene.Clock.Real < _nextLine)
                return;
            _nextLine += SecondsBetweenLines;
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{MemoryLine} {Environment.WorkingSet / 1e6:0}"));
        }
    }
}
