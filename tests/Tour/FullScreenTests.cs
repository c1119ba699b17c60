/*
 * Plays through the settings to switch to full screen, quits, starts again and expects the display
 * still to be filled. Return works only after the game has ended by itself, so the popup must be
 * confirmed first; the data folder stays the same for both runs.
 */
namespace FiveChairs.Tour;

public sealed class FullScreenTests
{
    [Fact]
    public void Full_screen_fills_the_display_and_does_so_next_time()
    {
        using var screen = HiddenScreen.Desktop(1920, 1080);
        using var player = new Player(screen, "--probe");
        player.Reach("MainMenu").SeeFullScreen(false)
            .Click("Menu_Settings_Button").Reach("Settings")
            .Click("System_Fullscreen").SeeFullScreen()
            .Click("Close button").Reach("MainMenu")
            .Press("Escape").Reach("Popup").Read().Click("Button-Ok")
            .Return().Reach("MainMenu").SeeFullScreen()
            .Click("Menu_Settings_Button").Reach("Settings")
            .Click("System_Fullscreen").SeeFullScreen(false);
        Assert.Empty(player.Errors);
    }
}
