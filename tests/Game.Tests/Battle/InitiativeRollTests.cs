/*
 * Checks the order of turns: throws and ties, passing over, the beginning of rounds and the delay
 * through frost. The numbers given to TestGame are the throws, used up in order, and a higher one
 * acts earlier. Characters are added before Roll, and NextTurn then moves through the order round
 * by round.
 */
namespace FiveChairs.Game.Tests;

public sealed class InitiativeRollTests
{
    [Fact]
    public void Ties_are_thrown_again()
    {
        using var game = new TestGame(4, 4, 9);
        var (first, second) = (game.Member("First"), game.Member("Second"));
        var order = new InitiativeRoll();
        order.Reset();
        order.AddCharacters([first, second]);
        // The two fours tie, and the 9 thrown after them puts Second in front.
        order.Roll();
        Assert.Equal([second, first], order.Characters);
        // -1 is the answer for a number that belongs to nobody.
        Assert.Equal((1, 0, -1), (order.GetInitiativePosition(0), order.GetInitiativePosition(1), order.GetInitiativePosition(2)));
    }

    [Fact]
    public void The_dead_and_the_frightened_are_passed_over_and_a_round_begins_at_the_top()
    {
        using var game = new TestGame();
        var order = new InitiativeRoll();
        order.Reset();
        order.AddCharacters([game.Member(), game.Member(), game.Member(), game.Member()]);
        order.Characters[2].IsDead = true;
        order.Characters[3].IsFeared = true;
        List<(int Turn, int Round)> turns = [];
        for (var i = 0; i < 5; i++)
            turns.Add((order.NextTurn(), order.RoundNumber));
        Assert.Equal([(0, 1), (1, 1), (0, 2), (1, 2), (0, 3)], turns);
        order.Characters[3].IsFeared = false;
        // The loop ended at 0, so this goes to 1; the next turn passes over the dead 2 and reaches
        // 3, who is no longer afraid.
        order.NextTurn();
        Assert.Equal(3, order.NextTurn());
    }

    [Fact]
    public void Whoever_froze_acts_later_from_the_next_round_on_and_catches_up_again()
    {
        using var game = new TestGame(9, 8, 2);
        var (first, second, third) = (game.Member("First"), game.Member("Second"), game.Member("Third"));
        var order = new InitiativeRoll();
        order.Reset();
        order.AddCharacters([first, second, third]);
        order.Roll();
        var late = game.Monster("Late", senses: 50);
        order.AddCharacter(late); // without a throw: behind the others, however quick
        order.NextTurn();
        // The round already running keeps its order; only from the next one on does First act
        // behind Second.
        game.Inflict(first, Condition.ConditionType.Freeze, level: 3);
        Assert.Equal([first, second, third, late], Round());
        Assert.Equal([second, first, third, late], Round());
        Assert.Equal([second, first, third, late], Round()); // once, not more each round
        first.RemoveCondition(Condition.ConditionType.Freeze);
        // The round in which the frost ends is played out unchecked, because First gets the old
        // place back only with the following one.
        Round();
        Assert.Equal([first, second, third, late], Round());

        // Notes who acts until the round is over. By then the first turn of the next round has
        // begun, so calls can follow each other directly, but NextTurn must have been called once
        // before the first of them.
        List<Character?> Round()
        {
            List<Character?> acted = [];
            do
            {
                acted.Add(order.CharWithTurn);
                order.NextTurn();
            }
            while (!order.RoundOver);
            return acted;
        }
    }
}
