/*
 * Rolls the party's dice on their screen with scripted faces and compares what the screen tells
 * its callback. MakeTarget sets a member's Senses so that a wanted face is the lowest that
 * succeeds; Roll then queues the faces, runs the routine to its end and returns the answers. Tests
 * of a single member mark chair 3 dead, so that chair 1 alone rolls. Faces left over fail the test
 * when the game is disposed, so the scripts also prove how many dice fell.
 */
namespace FiveChairs.Game.Tests;

public class RollPartyDicesScreenTests
{
    private static GameManager Session => GameManager.Instance;

    private static RollPartyDicesScreen Screen => ScreenHelper.Instance.GetScreen<RollPartyDicesScreen>()!;

    [Theory]
    [InlineData(11, 1, true)] // the bonus lifts it over the edge
    [InlineData(11, 0, false)]
    [InlineData(12, 0, true)]
    [InlineData(1, 19, false)] // nothing helps a one
    [InlineData(2, 25, true)]
    [InlineData(12, -5, true)] // a first try can't be spoilt
    public void A_die_succeeds_from_its_target_up(int face, int bonus, bool success)
    {
        using var game = new TestGame().StartCampaign();
        MakeTarget(1, 12);
        Party.Current.Players[3]!.IsDead = true;
        // Bonuses are indexed by chair, so the second number goes to the member in chair 1. With
        // -5 a face of 12 would come to 7, yet it succeeds: a first try ignores what would lower
        // it.
        Assert.Equal([success], Roll(game, [face], [0, bonus, 0, 0, 0]));
    }

    [Fact]
    public void All_living_members_answer_in_the_order_of_their_chairs()
    {
        using var game = new TestGame().StartCampaign();
        MakeTarget(1, 1);
        MakeTarget(3, 20);
        // Faces are dealt in the order of the chairs: chair 1 meets its target of 1 even with a 1,
        // while chair 3 needs 20 and misses with 19.
        Assert.Equal([true, false], Roll(game, [1, 19]));
        Party.Current.Players[1]!.IsDead = true;
        Assert.Equal([true], Roll(game, [20]));
        Party.Current.Players[3]!.IsDead = true;
        // With nobody alive the callback still has to come, with an empty list; without it Roll
        // would return null and this would fail.
        Assert.Empty(Roll(game, []));
    }

    [Theory]
    [InlineData(true, 12, -3, false)] // here it counts against him
    [InlineData(true, 15, -3, true)]
    [InlineData(true, 1, 11, true)] // a second one may be lifted
    [InlineData(false, 0, 0, false)] // outside of traps nobody tries again
    public void The_second_try_at_a_trap_counts_every_bonus(bool isTrap, int second, int bonus, bool success)
    {
        using var game = new TestGame().StartCampaign();
        MakeTarget(1, 12);
        Party.Current.Players[3]!.IsDead = true;
        TestGame.Wear(Party.Current.Players[1]!, new ItemAttribute { Type = ItemAttributeType.Reroll, BoolValue = true });
        // The first 1 fails and the worn item grants another die in a trap. Against 12, the second
        // try gives 12 - 3 = 9, 15 - 3 = 12 or 1 + 11 = 12. Outside a trap only one face is
        // scripted.
        Assert.Equal([success], Roll(game, isTrap ? [1, second] : [1], [0, bonus, 0, 0, 0], isTrap));
    }

    [Fact]
    public void Whoever_stumbles_in_flight_is_struck()
    {
        using var game = new TestGame().StartCampaign();
        var (quick, slow) = (Party.Current.Players[1]!, Party.Current.Players[3]!);
        // By the reckoning of MakeTarget, Body 19 needs a 1 and Body 5 needs a 15, so the same
        // face of 5 saves one and fails the other.
        quick.Body += 19 - quick.BodyTotal;
        slow.Body += 5 - slow.BodyTotal;
        quick.FullHeal();
        slow.FullHeal();
        MonsterManager.Current.AddMonster(GameLibrary.Instance.GetMonster("Bandit")!);
        game.Dice.Add(5, 5);
        game.Finish(Screen.RollPartyDicesDamageWhenFailed(AttributeRollType.Body, new int[5], 0.4f, useLabelEffects: true), 15);
        Assert.Equal(quick.MaxHP, quick.HpTarget);
        Assert.True(slow.HpTarget < slow.MaxHP);
        Assert.True(InputManager.InputEnabled);
    }

    [Theory]
    [InlineData(14, 0)]
    [InlineData(18, 4)]
    [InlineData(1, 0)]
    public void A_chance_told_before_counts_the_faces_that_succeed(int target, int bonus)
    {
        using var game = new TestGame().StartCampaign();
        Party.Current.Players[3]!.IsDead = true;
        MakeTarget(1, target);
        // Tries each face once. Target 18 with bonus 4 succeeds from 14 up, which is 7 faces of
        // 20, or 0.35, the same as target 14 without a bonus.
        var successes = Enumerable.Range(1, 20).Count(face => Roll(game, [face], [0, bonus, 0, 0, 0])[0]);
        Assert.Equal(successes / 20f, PartyDie.ChanceOf(Party.Current.Players[1]!, AttributeRollType.Senses, bonus));
    }

    [Fact]
    public void Nobody_can_press_anything_while_the_party_rolls()
    {
        using var game = new TestGame().StartCampaign();
        // Run plays the first stretch at once, so input must be locked before any frame has
        // passed.
        var roll = game.Run(Screen.RollPartyDices(AttributeRollType.Mind, null, 0.2f, false, static _ => { }));
        Assert.False(InputManager.InputEnabled);
        game.Finish(roll, 5);
        Assert.True(InputManager.InputEnabled);
        Assert.False(Screen.IsActiveInScene);

        game.Run(Screen.RollPartyDices(AttributeRollType.Mind, null, 0.2f, false, static _ => { }));
        // Leaving in the middle of a roll has to give the input back and take the screen away too.
        Session.ExitGame(save: false);
        Assert.True(InputManager.InputEnabled);
        Assert.False(Screen.IsActiveInScene);
    }

    [Fact]
    public void The_single_die_tells_its_number_and_stays_a_moment()
    {
        using var game = new TestGame().StartCampaign();
        var told = 0;
        game.Dice.Add(7);
        // The routine ends with 7 + 2 = 9 told, while the screen stays on and goes later by
        // itself.
        game.Finish(Screen.RollSingleDie(12, 2, 0.9f, 1.9f, value => told = value), 2);
        Assert.Equal(9, told);
        Assert.True(Screen.IsActiveInScene);
        Assert.True(InputManager.InputEnabled);
        game.Until(static () => !Screen.IsActiveInScene, "the die to go", 1.1f);
    }

    [Fact]
    public void The_next_die_may_fall_while_the_last_one_lies_there()
    {
        using var game = new TestGame().StartCampaign();
        // Keeps each call, so a number told twice or out of order would show.
        List<int> told = [];
        game.Dice.Add(7, 8);
        game.Finish(Screen.RollSingleDie(12, 0, 0.9f, 1.9f, told.Add), 2);
        game.Advance(0.5f);
        game.Finish(Screen.RollSingleDie(12, 0, 0.9f, 1.9f, told.Add), 2);
        Assert.Equal([7, 8], told);
    }

    private static void MakeTarget(int chair, int target)
    {
        // Shifts the base by what the total lacks, since the total may hold more than the base.
        // For target 12 and a total of 10, Senses changes by -2 and the total becomes 8.
        var member = Party.Current.Players[chair]!;
        member.Senses += 20 - target - member.SensesTotal;
        Assert.Equal(20 - target, member.SensesTotal);
    }

    private static IReadOnlyList<bool> Roll(TestGame game, float[] faces, int[]? bonuses = null, bool isTrap = false)
    {
        IReadOnlyList<bool>? told = null;
        game.Dice.Add(faces);
        // Copies the successes when they are told, so that later changes to the screen's list
        // can't reach the result.
        game.Finish(Screen.RollPartyDices(AttributeRollType.Senses, bonuses, 0.2f, useLabelEffects: true, successes => told = [.. successes], isTrap), 8);
        return told!;
    }
}
