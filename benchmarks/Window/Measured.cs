using System.Diagnostics;
using System.Globalization;

namespace FiveChairs.Benchmarks;

/// <param name="game">The built game's FiveChairs.dll.</param>
internal sealed class Measured(string game)
{
    private const int HeadlessFrames = 20_000;

    private string Folder => Path.GetDirectoryName(Path.GetFullPath(game))!; // a file has one

    /// <summary>Runs the real program and reads what it tells about itself.</summary>
    /// <param name="scene">Without one it opens the menu as for a player, who doesn't wait for the list of scenes.</param>
    /// <param name="cores">On so few processors, where the system can limit them.</param>
    public Dictionary<string, double> Program(string? scene = null, int? cores = null) =>
        Run([.. scene is null ? (string[])[] : ["--scene", scene], "--measure", "--seconds", "5"], cores);

    /// <summary>A window with nothing in it.</summary>
    public Dictionary<string, double> EmptyWindow() => Run(["--empty-window"], null);

    /// <summary>Megabytes in the menu, then every five minutes of an evening that a player made of code plays.</summary>
    public List<double> Evening(int minutes) =>
        [.. Lines("dotnet", "exec", "--runtimeconfig", Path.ChangeExtension(game, "runtimeconfig.json"), typeof(Evening).Assembly.Location, game, "evening", $"{minutes}")
            .Where(static line => line is [Benchmarks.Evening.MemoryLine, _]).Select(static line => Number(line[1]))];

    private Dictionary<string, double> Run(string[] arguments, int? cores) =>
        Lines([.. cores is { } most && OperatingSystem.IsLinux() ? (string[])["taskset", "-c", $"0-{most - 1}"] : [], "dotnet", game, .. arguments])
            .Where(static line => line.Length == 2).ToDictionary(static words => words[0], static words => Number(words[1]));

    private static double Number(string word) => double.Parse(word, CultureInfo.InvariantCulture);

    private static List<string[]> Lines(params string[] command)
    {
        Console.Error.WriteLine($"Measuring {string.Join(' ', command)} ...");
        var start = new ProcessStartInfo(command[0], command[1..]) { RedirectStandardOutput = true };
        using var program = Process.Start(start) ?? throw new InvalidOperationException("The game doesn't start.");
        var lines = program.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries);
        program.WaitForExit();
        if (program.ExitCode != 0)
            throw new InvalidOperationException($"The game ended with {program.ExitCode}.");
        return [.. lines.Select(static line => line.Split(' '))];
    }

    public double MegabytesOnDisk() =>
        new DirectoryInfo(Folder).EnumerateFiles("*", SearchOption.AllDirectories).Sum(static file => file.Length) / 1e6;

    /// <summary>The whole game, paused in its menu, as a test or a simulation runs it.</summary>
    public (double Microseconds, double Bytes) HeadlessFrame()
    {
        var content = Path.Combine(Folder, "content");
        var data = Directory.CreateTempSubdirectory("five-chairs-").FullName;
        try
        {
            var scene = new Scene(new Dice(1));
            GameStart.Build(scene, new GameFiles(content, data, new Atlas([]), new TextFolder(Path.Combine(content, "texts"))));
            Play(scene, HeadlessFrames); // until all code is compiled
            Helper.PauseGame(true);
            var time = Stopwatch.StartNew();
            Play(scene, HeadlessFrames);
            return (time.Elapsed.TotalMicroseconds / HeadlessFrames, UsualBytes(scene));
        }
        finally
        {
            Directory.Delete(data, recursive: true);
        }
    }

    // Of the frame in the middle: once a minute the game looks at the calendar, and may take some room for it.
    private static double UsualBytes(Scene scene)
    {
        var sizes = new long[1001];
        for (var i = 0; i < sizes.Length; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            scene.Frame(1 / 60f);
            sizes[i] = GC.GetAllocatedBytesForCurrentThread() - before;
        }

        Array.Sort(sizes);
        return sizes[sizes.Length / 2];
    }

    private static void Play(Scene scene, int frames)
    {
        for (var i = 0; i < frames; i++)
            scene.Frame(1 / 60f);
    }
}
