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
}
