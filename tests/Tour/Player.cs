using System.Diagnostics;
using System.Reflection;
using System.Text;

namespace FiveChairs.Tour;

/// <summary>Plays the real program as a person does: looks at the screen, moves the mouse, presses keys.</summary>
public sealed class Player : IDisposable
{
    // Long, since several play at once, maybe on a busy machine.
    private const double PatienceSeconds = 60;

    // The focus of the screens takes a step at a time.
    private static readonly TimeSpan BetweenKeys = TimeSpan.FromSeconds(0.35);

    private static readonly TimeSpan ToRead = TimeSpan.FromSeconds(1.5);

    private readonly HiddenScreen _screen;
    private readonly string[] _arguments;
    private readonly StringBuilder _log = new();
    private readonly string _data = Directory.CreateTempSubdirectory("five-chairs-tour-").FullName;
    private Process _game;

    /// <param name="arguments">As on the command line of the game.</param>
    public Player(HiddenScreen screen, params string[] arguments)
    {
        (_screen, _arguments) = (screen, arguments);
        _game = Open();
    }

    /// <summary>Where the pictures go.</summary>
    public static string Pictures { get; } = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "pictures")).FullName;

    public static string ProgramPath { get; } =
        typeof(Player).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().Single(a => a.Key == "Game").Value!;

    /// <summary>What the game complained about.</summary>
    public IReadOnlyList<string> Errors =>
        [.. Log.Split('\n').Where(line => line.StartsWith("Error", StringComparison.Ordinal))];

    // The game may still be writing while it is read.
    private string Log
    {
        get
        {
            lock (_log)
                return _log.ToString();
        }
    }

    /// <summary>Waits until this screen is open.</summary>
    public Player Reach(string screen)
    {
        Until(() => Ask("screen") == screen, () => $"the screen {screen}; it is {Ask("screen")}");
        return this;
    }

    /// <summary>Waits until this screen is open, and takes its picture.</summary>
    public Player See(string screen)
    {
        Reach(screen);
        var picture = Path.Combine(_data, "picture.png");
        Assert.Equal("saved", Ask($"picture {picture}"));
        File.Move(picture, Path.Combine(Pictures, screen + ".png"), overwrite: true); // another player may see the same screen
        return this;
    }

    /// <summary>The game takes no answer that comes before the question can have been read.</summary>
    public Player Read()
    {
        Task.Delay(ToRead).Wait();
        return this;
    }

    /// <summary>Clicks on the highest thing of this name.</summary>
    public Player Click(string name)
    {
        var place = "";
        Until(() => (place = Ask($"where {name}")) != "nowhere", () => $"\"{name}\" to be in sight on {Ask("screen")}");
        Run("xdotool", ["search", "--sync", "--onlyvisible", "--name", "^Five Chairs$", "mousemove", "--window", "%1", .. place.Split(' '), "click", "1"]);
        return this;
    }

    public Player Press(string key)
    {
        Run("xdotool", ["key", key]);
        Task.Delay(BetweenKeys).Wait();
        return this;
    }

    public Player Type(string text)
    {
        Task.Delay(BetweenKeys).Wait(); // the field was clicked just now
        Run("xdotool", ["type", "--delay", "30", text]);
        return this;
    }

    /// <summary>Presses the key now and then until one of these screens is open.</summary>
    public Player PressUntil(string key, params string[] screens)
    {
        Until(() => screens.Contains(Press(key).Ask("screen")), () => $"the screen {screens[0]}; it is {Ask("screen")}");
        return this;
    }

    /// <summary>Waits until the whole display is filled, or no longer is.</summary>
    public Player SeeFullScreen(bool isFull = true)
    {
        Until(() => _screen.IsFilled == isFull, () => isFull ? "the game to fill the display" : "the game to be in a window");
        return this;
    }

    /// <summary>Once the program has ended: starts it again, with all that was saved.</summary>
    public Player Return()
    {
        End();
        _game.Dispose();
        _game = Open();
        return this;
    }

    /// <summary>Waits for the program to end by itself, and well.</summary>
    public void End()
    {
        Assert.True(_game.WaitForExit(TimeSpan.FromSeconds(PatienceSeconds)), $"The game doesn't end.\n{Log}");
        Assert.True(_game.ExitCode == 0, $"The game ended with {_game.ExitCode}.\n{Log}");
    }

    public void Dispose()
    {
        if (!_game.HasExited)
            _game.Kill();
        _game.WaitForExit();
        _game.Dispose();
        Directory.Delete(_data, recursive: true);
    }

    private Process Open()
    {
        // Or another build of the game, such as that for Windows.
        var game = Environment.GetEnvironmentVariable("FIVE_CHAIRS_PLAYED") is { Length: > 0 } other
            ? Start(other, _arguments)
            : Start("dotnet", [ProgramPath, .. _arguments]);
        game.ErrorDataReceived += (_, line) =>
        {
            lock (_log)
                _log.AppendLine(line.Data);
        };
        game.BeginErrorReadLine();
        return game;
    }

    private string Ask(string question)
    {
        _game.StandardInput.WriteLine(question);
        _game.StandardInput.Flush();
        var answer = _game.StandardOutput.ReadLineAsync();
        Assert.True(answer.Wait(TimeSpan.FromSeconds(PatienceSeconds)), $"The game doesn't answer \"{question}\".\n{Log}");
        return answer.Result ?? throw new InvalidOperationException($"The game has ended.\n{Log}");
    }

    private void Until(Func<bool> condition, Func<string> what)
    {
        var time = Stopwatch.StartNew();
        while (!condition())
        {
            if (time.Elapsed.TotalSeconds > PatienceSeconds)
                Assert.Fail($"Waited {PatienceSeconds} s for {what()}.\n{Log}");
            Task.Delay(20).Wait();
        }
    }

    private void Run(string tool, string[] arguments)
    {
        using var process = Start(tool, arguments);
        process.WaitForExit();
        Assert.True(process.ExitCode == 0, $"{tool} failed: {process.StandardError.ReadToEnd()}");
    }

    private Process Start(string program, string[] arguments)
    {
        var start = new ProcessStartInfo(program, arguments) { RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true };
        start.Environment["DISPLAY"] = _screen.Display;
        start.Environment["FIVE_CHAIRS_DATA"] = _data;
        start.Environment["SDL_MOUSE_FOCUS_CLICKTHROUGH"] = "1"; // the click that gives a window the focus counts, too
        start.Environment.Remove("WAYLAND_DISPLAY");
        start.Environment["LP_NUM_THREADS"] = "1"; // several draw at once: more threads would only hinder each other
        return Process.Start(start) ?? throw new InvalidOperationException($"{program} doesn't start.");
    }
}
