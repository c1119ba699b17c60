/*
 * Checks when the player is asked to accept the terms, what is stored then and what happens if he
 * refuses. Whether the question comes up depends on the "termsPage" setting and on a readable
 * "termsAcceptedDate" in the preferences. Start provides both before the game starts, since the
 * question appears during the start; the test of the links calls ConsentScreen.Show itself.
 */
namespace FiveChairs.Game.Tests;

public class ConsentTests
{
    private static ConsentScreen? Question => ScreenHelper.Instance.Object.FindBelow<ConsentScreen>();

    [Fact]
    public void Nobody_is_asked_where_there_is_nothing_to_read()
    {
        using var game = new TestGame().StartGame();
        game.Advance(1);
        Assert.Null(Question);
        Assert.True(Legal.IsAccepted);
    }

    [Fact]
    public void Consent_is_asked_for_once()
    {
        using var game = Start();
        // Taken before anything is pressed and looked at again after more than a minute, so that a
        // call to the backend made while the question is open would show.
        var asked = game.BreakBackend().Calls;
        Assert.False(Legal.IsAccepted);
        game.Strike(Key.Escape); // no way round it
        // Hiding and showing the menu gives it a second occasion to ask; there must still be only
        // one question.
        ScreenHelper.Instance.GetScreen("Panel-Menu")!.Active = false;
        ScreenHelper.Instance.GetScreen("Panel-Menu")!.Active = true;
        game.Advance(0.3f);
        Assert.Single(ScreenHelper.Instance.Object.AllBelow<ConsentScreen>());
        game.Advance(61);
        Assert.Empty(asked); // nobody is told of him
        game.Press("Consent_Accept");
        game.Advance(0.3f);
        // Signing in happens only after consent, even though the game has been running for over a
        // minute.
        Assert.Equal(AuthenticationStatus.Authenticated, BackendManager.Current?.Authentication.Status);
        Assert.Equal($"{Clock.Current.UtcNow:yyyy-MM-dd}", Preferences.Current.GetText("termsAcceptedDate"));
        Assert.Equal((true, null), (Legal.IsAccepted, Question));
    }

    /// <summary>
    /// The second case is a date to a human reader, but lacks the zeros of yyyy-MM-dd, so it counts
    /// as little as "yes" does.
    /// </summary>
    [Theory]
    [InlineData("2026-03-01", false)]
    [InlineData("2026-3-1", true)]
    [InlineData("yes", true)]
    public void Only_a_date_that_can_be_read_counts(string stored, bool asks)
    {
        using var game = Start(stored);
        Assert.Equal((asks, !asks), (Question is not null, Legal.IsAccepted));
    }

    [Fact]
    public void Whoever_refuses_leaves_and_has_accepted_nothing()
    {
        using var game = Start();
        var quits = 0;
        GameManager.Instance.Quit = () => quits++;
        game.Press("Consent_Decline");
        game.Press("Consent_Accept"); // too late
        // Quitting has a delay: nothing may happen within 2.5, and by 3.5 Quit must have run
        // exactly once. The late press on Accept neither stops it nor stores a date.
        game.Advance(2.5f);
        Assert.Equal(0, quits);
        game.Advance(1);
        Assert.Equal((1, false), (quits, Preferences.Current.Has("termsAcceptedDate")));
    }

    private static TestGame Start(string stored = "")
    {
        var game = new TestGame();
        game.Scene.Provide(new Settings()).Set("termsPage", "https://example.org/terms");
        // A new folder for each game keeps the date one test stores from answering the question in
        // another.
        var preferences = game.Scene.Provide(new Preferences(Path.Combine(game.NewFolder(), "preferences.json")));
        if (stored.Length > 0)
            preferences.Set("termsAcceptedDate", stored);
        game.StartGame();
        game.Advance(0.5f);
        return game;
    }

    [Fact]
    public void Links_in_the_text_light_up_and_open_their_pages()
    {
        using var game = new TestGame().StartGame();
        var opened = new List<string>();
        // The scene's own WebPages goes first, so that the one provided next is found; its Browser
        // only writes addresses down and opens nothing.
        game.Scene.Withdraw(WebPages.Current);
        game.Scene.Provide(new WebPages { Browser = address => opened.Add(address.ToString()) });
        Settings.Current.Set(ConsentScreen.TermsPage, "https://example.org/terms");
        Settings.Current.Set(ConsentScreen.PrivacyPage, "https://example.org/privacy");
        ConsentScreen.Show();
        game.Advance(0.5f);
        var text = Question!.Object.AllBelow<Label>().First(static label => label.Text.Contains("[url=", StringComparison.Ordinal));
        // Kept while no link is lit, to compare with when the pointer is on a link and after it
        // has left.
        var plain = text.Text;
        Devices.Current.MovePointer(new(3, 3));
        game.Frame();
        foreach (var page in (string[])["terms", "privacy"])
        {
            var link = text.Pieces.First(piece => piece.Run.Url == $"https://example.org/{page}");
            // The piece's Y counts downwards and the scene's upwards, hence the minus. The extra 1
            // and 2 move the point off the corner into the link: a piece at (40, 10) is met at
            // (41, -12) from the text's origin.
            var place = text.Object.ScenePosition + text.TextOrigin + new System.Numerics.Vector2(link.X + 1, -link.Y - 2);
            Devices.Current.MovePointer(place);
            game.Frame();
            Assert.NotEqual(plain, text.Text);
            Devices.Current.PushPointer(PointerButton.Left, true);
            Devices.Current.PushPointer(PointerButton.Left, false);
            game.Frame();
        }

        Assert.Equal(["https://example.org/terms", "https://example.org/privacy"], opened);
        Devices.Current.MovePointer(new(3, 3));
        game.Frame();
        Assert.Equal(plain, text.Text);
    }
}
