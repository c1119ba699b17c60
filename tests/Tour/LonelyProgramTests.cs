using System.Diagnostics;

namespace FiveChairs.Tour;

/// <summary>Of what players download for Windows: only ./test Windows has it, and builds this.</summary>
public sealed class LonelyProgramTests
{
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(1);

    private static readonly TimeSpan BetweenKeys = TimeSpan.FromSeconds(0.5);

    [Fact]
    public void Started_inside_the_ZIP_or_dragged_to_the_desktop_it_says_what_to_do()
    {
        var starter = Environment.GetEnvironmentVariable("FIVE_CHAIRS_PLAYED")!; // see the project
        using var screen = HiddenScreen.Desktop(800, 600);
        var desktop = Directory.CreateTempSubdirectory("five-chairs-desktop-").FullName;
        var program = Path.Combine(desktop, "Five Chairs.exe");
        File.Copy(Path.Combine(Path.GetDirectoryName(starter)!, "../artifacts/packages/windows/Five Chairs/Five Chairs.exe"), program); // a file is in a folder
        using var game = Start(starter);
        var hasSpoken = false;
        for (var time = Stopwatch.StartNew(); !game.WaitForExit(BetweenKeys) && time.Elapsed < Patience;)
        {
            // The search breaks off where another window closes, a message takes no key while it opens, and none is left to let a key go.
            using var reader = Start("xdotool", "search", "--onlyvisible", "--name", "^Five Chairs$", "keydown", "Return");
            reader.WaitForExit();
            hasSpoken |= reader.ExitCode == 0;
        }

        Assert.True(hasSpoken, "It says nothing.");
        Assert.True(game.HasExited, "It doesn't end.");
        Assert.Equal(2, game.ExitCode);
        Directory.Delete(desktop, recursive: true);

        Process Start(string file, params string[] arguments) => Process.Start(new ProcessStartInfo(file, arguments)
        {
            Environment = { ["DISPLAY"] = screen.Display, ["FIVE_CHAIRS_PROGRAM"] = program },
        })!; // a program of its own
    }
}
