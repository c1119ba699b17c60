using System.Diagnostics;

namespace FiveChairs.Tour;

/// <summary>Of what players download for Windows: only ./test Windows has it, and builds this.</summary>
public sealed class LonelyProgramTests
{
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(1);

    [Fact]
    public void Started_inside_the_ZIP_or_dragged_to_the_desktop_it_says_what_to_do()
    {
        var starter = Environment.GetEnvironmentVariable("FIVE_CHAIRS_PLAYED")!; // see the project
        using var screen = HiddenScreen.Desktop(800, 600);
        var desktop = Directory.CreateTempSubdirectory("five-chairs-desktop-").FullName;
        var program = Path.Combine(desktop, "Five Chairs.exe");
        File.Copy(Path.Combine(Path.GetDirectoryName(starter)!, "../artifacts/packages/windows/Five Chairs/Five Chairs.exe"), program); // a file is in a folder
        using var game = Start(starter);
        using var reader = Start("xdotool", "search", "--sync", "--onlyvisible", "--name", "^Five Chairs$", "key", "Return");
        Assert.True(reader.WaitForExit(Patience), "It says nothing.");
        Assert.True(game.WaitForExit(Patience), "It doesn't end.");
        Assert.Equal(2, game.ExitCode);
        Directory.Delete(desktop, recursive: true);

        Process Start(string file, params string[] arguments) => Process.Start(new ProcessStartInfo(file, arguments)
        {
            Environment = { ["DISPLAY"] = screen.Display, ["FIVE_CHAIRS_PROGRAM"] = program },
        })!; // a program of its own
    }
}
