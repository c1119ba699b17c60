namespace FiveChairs.Game.Tests;

public class RobotTests
{
    /// <summary>From the main menu to the last delivery, with nothing but what a player can see and press.</summary>
    [Theory]
    [InlineData(1, true, "Knight", "Cleric", "Mage")]
    [InlineData(2, true, "Monk", "Druid", "Warlock")]
    [InlineData(3, false, "Thief", "Hunter", "Ninja")]
    public void The_first_chapter_can_be_played_by_hand(int seed, bool isCareful, params string[] classes)
    {
        using var game = new TestGame().RollFreely(seed).StartGame();
        var robot = new Robot(game.Scene, new(classes, isCareful));
        robot.PlayUntil(static () => QuestBook.Current.IsQuestCompleted("C1MQ06_Deliver"));
        Assert.Equal("C1MQ06_Deliver", robot.Diary.Entries[^1].Quest);
    }

    /// <summary>Books opened in the middle of a blow, sheets over a chosen skill, keys that mean nothing: the evening goes on.</summary>
    [Fact]
    public void Nothing_gets_stuck_by_whatever_else_a_player_presses()
    {
        using var game = new TestGame().RollFreely(5).StartGame();
        new Robot(game.Scene, new(["Knight", "Cleric", "Mage"], IsRestless: true)).PlayUntil(static () => QuestBook.Current.IsQuestCompleted("C1MQ06_Deliver"));
    }
}
