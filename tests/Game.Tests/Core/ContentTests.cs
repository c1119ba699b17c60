namespace FiveChairs.Game.Tests;

public class ContentTests
{
    [Fact]
    public void All_content_keeps_its_rules()
    {
        using var game = new TestGame();
        Assert.Empty(GameCheck.Run(TestGame.ContentFolder, DrawnPictures.Has));
        Assert.Contains("content/skills", GameCheck.Run(TestGame.ContentFolder, static _ => false)[0].ToString(), StringComparison.Ordinal);
    }
}
