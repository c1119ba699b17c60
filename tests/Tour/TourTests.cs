/*
 * Drives the real program through chained steps that name screens and buttons in the order in
 * which they have to turn up, and then expects the list of errors to be empty. xUnit makes a new
 * instance of the class for each test, so each has a hidden screen of its own. The player is
 * disposed when its using ends and the screen after that, in Dispose, so the screen outlives the
 * program shown on it.
 */
namespace FiveChairs.Tour;

/// <summary>Walks the screens of the real program by mouse and keyboard and leaves a picture of each.</summary>
public sealed class TourTests : IDisposable
{
    private readonly HiddenScreen screen = new(); // the tests share no mouse

    public void Dispose() => screen.Dispose();

    [Fact]
    public void Menu_screens_open_and_close_by_mouse()
    {
        using var player = new Player(screen, "--probe");
        player.See("MainMenu")
            .Click("Menu_Settings_Button").See("Settings")
            .Click("Close button").See("MainMenu");
        Assert.Empty(player.Errors);
    }

    [Fact]
    public void Keyboard_opens_screens_and_escape_leads_back_and_out()
    {
        using var player = new Player(screen, "--probe", "--scene", "menu-again");
        player.See("MainMenu")
            .Press("Down").Press("Return").See("LoadGame")
            .Press("Escape").See("MainMenu")
            .Press("Escape").See("Popup")
            .Click("Button-Ok");
        // The errors are read only after End, so what goes wrong up to then counts too.
        player.End();
        Assert.Empty(player.Errors);
    }

    [Fact]
    public void New_game_opens_with_a_scene_that_can_be_skipped_to_seat_the_first_hero()
    {
        using var player = new Player(screen, "--probe");
        // Return is pressed until CreateCharacter shows, so the test doesn't depend on how many
        // steps lie between the skipped story and that screen.
        player.See("MainMenu").Click("Menu_NewGame_Button")
            .See("Background").Click("Story_Skip_Button")
            .PressUntil("Return", "CreateCharacter").See("CreateCharacter");
        Assert.Empty(player.Errors);
    }

    [Fact]
    public void A_folder_is_typed_and_shared()
    {
        var folder = Directory.CreateTempSubdirectory("five-chairs-shared-").FullName;
        using (var player = new Player(screen, "--probe"))
        {
            player.Reach("MainMenu").Click("Menu_Settings_Button")
                .Reach("Settings").Click("System_Folder_Button")
                .Reach("SharedFolder").Click("Path").Type(folder).Press("Return")
                .Click("SharedFolder_Leave") // it is there as soon as something is shared
                .See("Popup").Press("Return") // "No" has the focus
                .See("SharedFolder");
            Assert.Empty(player.Errors);
        }

        // Looked at after the block has disposed of the player. Any subfolder will do, whatever
        // its name.
        Assert.NotEmpty(Directory.GetDirectories(folder));
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_fight_is_put_together_won_and_left()
    {
        using var player = new Player(screen, "--probe", "--scene", "village");
        // PressUntil takes the key first and then the screens that end the pressing. Two are named
        // after the victory because either may follow it.
        player.See("DungeonMasterMenu").Click("Button-Battle")
            .See("CreateBattleMenu").Click("Add").Click("Start")
            .See("BattleMode").PressUntil("1", "Victory") // the lone enemy is aimed at without a question
            .See("Victory").PressUntil("space", "Background", "DungeonMasterMenu");
        Assert.Empty(player.Errors);
    }
}
