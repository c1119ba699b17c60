/*
 * Checks the odds shown before a search: how many clues a party may expect, and one member's
 * chance on a twenty-sided die.
 */
namespace FiveChairs.Game.Tests;

public class ClueOddsTests
{
    [Fact]
    public void Tells_what_a_search_may_bring()
    {
        var odds = new ClueOdds([0.5f, 0.5f, 0]);
        Assert.Equal([1, 0.75f, 0.25f, 0, 0], Enumerable.Range(0, 5).Select(odds.AtLeast));
        Assert.Equal(1, odds.Likeliest);
        Assert.Equal((0, 0), (new ClueOdds([]).Likeliest, new ClueOdds([]).AtLeast(1)));
        Assert.Equal(2, new ClueOdds([1, 1]).Likeliest);
        // The answer is 1 although none is the likeliest single count: one or more together come
        // to 55 %.
        Assert.Equal(1, new ClueOdds([0.2f, 0.2f, 0.3f]).Likeliest); // none 45 %, one 41 %, more 14 %
        Assert.Equal(0, new ClueOdds([0.2f, 0.2f]).Likeliest);
    }

    /// <summary>
    /// A face succeeds when it and Mind reach 20, so 8 needs a 12. With Mind at -5 a 20 still
    /// succeeds.
    /// </summary>
    [Theory]
    [InlineData(8, 0, 9)] // 12 to 20
    [InlineData(8, 3, 12)]
    [InlineData(8, -3, 9)] // what would hinder doesn't count
    [InlineData(8, 30, 19)] // nothing helps a one
    [InlineData(19, 0, 20)]
    [InlineData(-5, 0, 1)]
    public void Chances_are_those_of_the_dice(int mind, int bonus, int faces)
    {
        using var game = new TestGame();
        var member = game.Member();
        member.Mind += mind - member.MindTotal;
        Assert.Equal(faces / 20f, PartyDie.ChanceOf(member, AttributeRollType.Mind, bonus));
    }
}
