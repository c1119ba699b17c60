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
        Assert.Equal(["999,999", "1.00M", "1.23M", "20.00M"], new[] { 999_999, 1_000_000, 1_234_567, 20_000_000 }.Select(Helper.GoldToHuman));
        Texts.Current.Language = Language.German;
        Assert.Equal(["1.000", "1,23M"], new[] { 1000, 1_234_567 }.Select(Helper.GoldToHuman));
    }
}
