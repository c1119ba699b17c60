using System.Diagnostics;
using System.Globalization;

namespace FiveChairs.Benchmarks;

/// <param name="game">The built game's FiveChairs.dll.</param>
internal sealed class Measured(string game)
{
    private const int HeadlessFrames = 20_000;

    /// <summary>Runs the real program with one scene and reads what it tells about itself.</summary>
    public Dictionary<string, double> Program(string scene)
    {
        Console.Error.WriteLine($"Measuring {scene} ...");
        var start = new ProcessStartInfo("dotnet", [game, "--scene", scene, "--measure", "--seconds", "5"]) { RedirectStandardOutput = true };
        using var program = Process.Start(start) ?? throw new InvalidOperationException("The game doesn't start.");
        var lines = program.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries);
        program.WaitForExit();
        if (program.ExitCode != 0)
            throw new InvalidOperationException($"The game ended with {program.ExitCode}.");
        return lines.Select(line => line.Split(' ')).ToDictionary(words => words[0], words => double.Parse(words[1], CultureInfo.InvariantCulture));
    }

    /// <summary>The whole game, paused in its menu, as a test or a simulation runs it.</summary>
    public (double Microseconds, double Bytes) HeadlessFrame()
    {
        var content = Path.Combine(Path.GetDirectoryName(Path.GetFullPath(game))!, "content");
        var data = Directory.CreateTempSubdirectory("five-chairs-").FullName;
        try
        {
            var scene = new Scene(new Dice(1));
            GameStart.Build(scene, new GameFiles(content, data, new Atlas([]), new TextFolder(Path.Combine(content, "texts"))));
            Run(scene, HeadlessFrames); // until all code is compiled
            Helper.PauseGame(true);
            var (time, bytes) = (Stopwatch.StartNew(), GC.GetAllocatedBytesForCurrentThread());
            Run(scene, HeadlessFrames);
            return (time.Elapsed.TotalMicroseconds / HeadlessFrames, (GC.GetAllocatedBytesForCurrentThread() - bytes) / (double)HeadlessFrames);
        }
        finally
        {
            Directory.Delete(data, recursive: true);
        }
    }

    private static void Run(Scene scene, int frames)
    {
        for (var i = 0; i < frames; i++)
            scene.Frame(1 / 60f);
    }
}
