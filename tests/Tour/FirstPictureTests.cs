/*
 * Starts the game on a hidden screen and checks its beginning: the first picture must not shift
 * later, and a missing graphics driver must be explained.
 */
using System.Diagnostics;

namespace FiveChairs.Tour;

public sealed class FirstPictureTests
{
    [Fact]
    public void The_first_picture_lies_where_all_others_do()
    {
        using var screen = new HiddenScreen();
        using var player = new Player(screen, "--probe");
        // Taken before waiting for the menu, or it would no longer be the first picture.
        var first = screen.WaitForCorner();
        player.Reach("MainMenu").Read();
        Assert.Equal(screen.WaitForCorner(), first);
    }

    [Fact]
    public void Without_a_graphics_driver_it_says_what_to_install()
    {
        using var screen = new HiddenScreen();
        using var game = Process.Start(new ProcessStartInfo("dotnet", [Player.ProgramPath, "--scene", "menu"])
        {
            RedirectStandardError = true,
            Environment = { ["DISPLAY"] = screen.Display, ["SDL_OPENGL_LIBRARY"] = "/nowhere" },
        })!; // a program of its own
        // Reads until the game closes its error stream, so a full pipe can't block its end.
        Assert.Contains("libgl1-mesa-dri", game.StandardError.ReadToEnd(), StringComparison.Ordinal);
        game.WaitForExit();
        Assert.Equal(3, game.ExitCode);
    }
}
