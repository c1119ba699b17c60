/*
 * Checks how versions are compared and announced, when the start asks for an update, and what a
 * crash report contains. The comparison needs no game. The others start or create a TestGame,
 * because the configuration, the browser and the folder for the report come from there.
 */
namespace FiveChairs.Game.Tests;

public sealed class VersionCheckTests
{
    /// <summary>
    /// Parts are compared as numbers, so 1.9 comes before 1.10. With equal beginnings the version
    /// with more parts is the newer one, an empty part at the end doesn't count, and a part that is
    /// no number gives null.
    /// </summary>
    [Theory]
    [InlineData("1.9", "1.10", -1)]
    [InlineData("1.9", "1.9", 0)]
    [InlineData("1.9", "1.9.0", -1)]
    [InlineData("1.2.1", "1.2", 1)]
    [InlineData("1.2.", "1.2", 0)]
    [InlineData("2", "1.99", 1)]
    [InlineData("1.x", "1.2", null)]
    public void Versions_are_compared_part_by_part(string first, string second, int? expected) => Assert.Equal(expected, MainMenu.CompareVersions(first, second));

    /// <summary>
    /// An empty or older live version asks nothing. A newer one asks, and if the least version is
    /// also above the running one, the question can't be got rid of.
    /// </summary>
    [Theory]
    [InlineData("", "", false, false)]
    [InlineData("0.1", "", false, false)]
    [InlineData("99.0", "", true, false)]
    [InlineData("99.0", "98.0", true, true)]
    public void Whoever_plays_an_old_game_is_asked_to_get_the_new_one(string live, string least, bool isAsked, bool isForced)
    {
        using var game = new TestGame().RollFreely();
        var opened = new List<Uri>();
        game.Scene.Provide(new WebPages { Browser = opened.Add });
        game.Scene.Provide(GameConfiguration.Load(TestGame.ContentFolder) with { LiveVersions = new() { Android = live, AndroidMinRunnable = least, AndroidUpdateLink = "https://example.org/new" } });
        game.StartGame().Advance(0.5f);
        Assert.Equal(isAsked ? PanelStates.Popup : PanelStates.MainMenu, ScreenHelper.Instance.CurrentPanelState);
        if (!isAsked)
            return;
        // Enter agrees and opens the page once. The popup then closes, unless the update is
        // forced: there it stays in front of the menu.
        game.Strike(Key.Enter);
        game.Advance(0.5f);
        Assert.Single(opened);
        Assert.Equal(isForced ? PanelStates.Popup : PanelStates.MainMenu, ScreenHelper.Instance.CurrentPanelState);
    }

    [Fact]
    public void The_source_stands_apart_from_the_number() => Assert.Matches("^ v[0-9.]+( [0-9a-f]{8})?$", VersionInfo.Full);

    // All games of a program write into one journal: alone, none pushes out what this one tells.
    [Fact(DisableParallelization = true)]
    public void A_crash_report_tells_what_happened_before()
    {
        using var game = new TestGame { Expected = { "odd" } };
        var folder = game.NewFolder();
        Log.Warning("something odd");
        Log.Note("the party went north");
        Log.Error("odd, too", new FormatException("no such way"));
        // These notes push the earliest note out of the journal, while the error written just
        // before them must still be in the report.
        for (var i = 0; i < 400; i++)
            Log.Note("and on");
        Log.Note("the party went south");
        CrashReport.SetCustomKey("Weather", null);
        Assert.Contains(CrashReport.FileName, CrashReport.Write(folder, new InvalidOperationException("broken")), StringComparison.Ordinal);
        var report = File.ReadAllText(Path.Combine(folder, CrashReport.FileName));
        Assert.All(["broken", "odd, too: System.FormatException: no such way", "the party went south", VersionInfo.Number, "Weather: <null>"], part => Assert.Contains(part, report, StringComparison.Ordinal));
        Assert.DoesNotContain("the party went north", report, StringComparison.Ordinal); // they aren't kept for ever
        // The folder doesn't exist, and a report that can't be written gives an empty text rather
        // than a second exception.
        Assert.Equal("", CrashReport.Write(Path.Combine(folder, "gone"), new InvalidOperationException()));
    }
}
