/*
 * Checks how numbers, gold and ages are put into words for the player. Numbers need a Texts in the
 * scene, whose language decides the separators; ages are measured back from the game's clock.
 */
namespace FiveChairs.Game.Tests;

public sealed class HelperTests
{
    [Fact]
    public void Big_numbers_are_short_and_grouped()
    {
        using var game = new TestGame();
        game.Scene.Provide(new Texts(TestGame.ContentTexts));
        Assert.Equal(["999", "1,000"], new[] { 999, 1000 }.Select(Helper.NumberToHuman));
        Assert.Equal(["999.50", "1,000.00"], new[] { 999.5f, 1000 }.Select(Helper.NumberToHuman));
        // Gold is written out below a million and in millions with two decimals from there on:
        // 1,234,567 becomes 1.23M.
        Assert.Equal(["999,999", "1.00M", "1.23M", "20.00M"], new[] { 999_999, 1_000_000, 1_234_567, 20_000_000 }.Select(Helper.GoldToHuman));
        Texts.Current.Language = Language.German;
        Assert.Equal(["1.000", "1,23M"], new[] { 1000, 1_234_567 }.Select(Helper.GoldToHuman));
    }

    /// <summary>
    /// A negative age lies in the future: half a day is forgiven, two days are not. From 14 days
    /// on, whole days are rounded up to weeks, so 14 make 2 weeks and 15 already make 3.
    /// </summary>
    [Theory]
    [InlineData(-2, "Unknown")]
    [InlineData(-0.5, "just now")]
    [InlineData(59 / 86400.0, "just now")]
    [InlineData(61 / 86400.0, "a minute ago")]
    [InlineData(0.25 / 24, "15 minutes ago")]
    [InlineData(1.5 / 24, "an hour ago")]
    [InlineData(2.01 / 24, "2 hours ago")]
    [InlineData(1.5, "yesterday")]
    [InlineData(13.5, "13 days ago")]
    [InlineData(14.5, "2 weeks ago")]
    [InlineData(15.5, "3 weeks ago")]
    [InlineData(31.5, "Unknown")]
    public void Age_of_a_date_is_told_in_words(double days, string words)
    {
        using var game = new TestGame();
        Assert.Equal(words, Helper.GetHowLongAgo(Clock.Current.Now - TimeSpan.FromDays(days)));
    }
}
