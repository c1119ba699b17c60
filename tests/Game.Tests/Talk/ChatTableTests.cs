/*
 * Holds the spoken lines of the table to their rules. ChatCheck runs over the real texts folder
 * and must find nothing, then over a temporary folder whose small Chat.csv is wrong on purpose.
 * The last test loads the real texts into a ChatManager and counts the lines of each speaker.
 */
namespace FiveChairs.Game.Tests;

public class ChatTableTests
{
    private static readonly string Folder = Path.Combine(TestGame.ContentFolder, "texts");

    [Fact]
    public void Everything_said_at_the_table_keeps_its_rules() =>
        Assert.Empty(new ChatCheck(Folder, TestGame.ContentTexts, DrawnPictures.Has).Problems());

    /// <summary>
    /// The first value is what stands below the header, the second a part of the message it must
    /// cause. Further problems may be reported beside it.
    /// </summary>
    [Theory]
    [InlineData("Chat_HPLow_1,Ouch,jock", "is said by \"jock\"")]
    [InlineData("Chat_HPLow_1,[shake],", "has \"[shake]\" for en, which is no tag")]
    [InlineData("Chat_HPLow_2,Ouch,", "HPLow has 0 lines")]
    [InlineData("Chat_HPLow_2,Ouch,", "\"Chat_HPLow_2\" is never said")]
    [InlineData("Chat_HPLow_1,Ouch,\nChat_HPLow_2,Ouch,", "repeats another line")]
    [InlineData("Chat_GameOver_1,Ouch,Goth", "must be said by the game master or a Player")]
    public void Mistakes_are_found(string rows, string problem)
    {
        using var game = new TestGame();
        var folder = game.NewFolder();
        File.WriteAllText(Path.Combine(folder, "Chat.csv"), "key,en,speaker\n" + rows);
        Assert.Contains(new ChatCheck(folder, new TextFolder(folder), DrawnPictures.Has).Problems(), found => found.Message.Contains(problem, StringComparison.Ordinal));
    }

    [Fact]
    public void Each_of_the_ten_has_a_voice()
    {
        using var game = new TestGame();
        game.Scene.Provide(new Texts(TestGame.ContentTexts));
        var lines = game.Scene.Root.Add(new ChatManager()).ChatMap.Values.SelectMany(list => list).ToLookup(line => line.Speaker);
        // Relies on the ten standing side by side in Speaker. A speaker without lines yields an
        // empty group, so the count is 0 and nothing throws.
        for (var person = Speaker.Bookworm; person <= Speaker.Surfer; person++)
            Assert.True(lines[person].Count() >= 15, $"{person} has {lines[person].Count()} lines");
    }
}
