/*
 * Opens the handbook from various screens and checks which page it shows, how keys turn the pages
 * and what closing it brings back. Title reads the heading of the visible page and is the measure
 * in each test.
 */
namespace FiveChairs.Game.Tests;

public class PlayersHandbookTests
{
    private static PlayersHandbook Handbook => ScreenHelper.Instance.GetScreen<PlayersHandbook>()!;

    /// <summary>
    /// The first label below the visible page is taken for its title, so a label put before it
    /// would break these tests.
    /// </summary>
    private static string Title => Handbook.Object.FindNamed("Page", hiddenToo: false)!.AllBelow<Label>().First().PlainText;

    [Theory]
    [InlineData(PanelStates.MainMenu, "Sit down")]
    [InlineData(PanelStates.BattleMode, "Your turn")]
    [InlineData(PanelStates.Map, "Journeys")]
    [InlineData(PanelStates.Tavern, "The tavern")]
    [InlineData(PanelStates.WinterEventInfo, "Sit down")] // has no page
    public void Opens_at_the_page_for_the_screen_and_goes_back_to_it(PanelStates screen, string page)
    {
        using var game = new TestGame().RollFreely().StartGame();
        // The other screens get a campaign first; the main menu is tested without one.
        if (screen != PanelStates.MainMenu)
        {
            GameManager.Instance.CreateNewGame(0);
            game.Advance(2);
        }

        ScreenHelper.Instance.Trigger(screen);
        GameManager.Instance.TogglePlayersHandbook();
        game.Advance(0.5f);
        // The clock stands still behind the handbook, except on the map.
        Assert.Equal((page, screen == PanelStates.Map ? 1f : 0f), (Title, Clock.Current.Scale)); // who travels goes on
        GameManager.Instance.TogglePlayersHandbook();
        game.Frame();
        Assert.Equal((screen, false), (ScreenHelper.Instance.CurrentPanelState, Handbook.IsActiveInScene));
    }

    [Fact]
    public void Keys_alone_read_it_from_the_first_page_to_the_last()
    {
        using var game = new TestGame().StartGame();
        GameManager.Instance.TogglePlayersHandbook();
        game.Advance(0.5f);
        game.Strike(Key.S);
        Assert.Equal("What’s on offer", Title);
        HashSet<string> read = [];
        // More strokes than there are pages. The surplus ones stay on the last page, and the set
        // drops the repeats.
        for (var i = 0; i < 60; i++)
        {
            Assert.DoesNotContain(Texts.Missing, Title, StringComparison.Ordinal);
            read.Add(Title);
            game.Strike(Key.E);
        }

        // The S above had already moved on to the second page before the first title was noted.
        Assert.Equal(("The bestiary", HandbookPage.ReadAll().Count - 1), (Title, read.Count)); // all but the first
        game.Strike(Key.Escape);
        Assert.Equal(PanelStates.MainMenu, ScreenHelper.Instance.CurrentPanelState);
    }

    [Fact]
    public void Question_about_diamonds_opens_their_page_once()
    {
        using var game = new TestGame().StartGame();
        // Good for one opening: the next one starts at the usual page again.
        Handbook.OverrideWithPopup = 1;
        ScreenHelper.Instance.Trigger(PanelStates.Handbook);
        Assert.Equal("Diamonds", Title);
        Handbook.Close();
        ScreenHelper.Instance.Trigger(PanelStates.Handbook);
        Assert.Equal("Sit down", Title);
    }
}
