/*
 * Plays whole turns and checks how they begin, what they leave behind and that they end. A member
 * acts through the command registered with Command, which is called when the menu opens; a monster
 * chooses for itself. Turn drives the routine to its end, so a turn that hangs can't pass. The
 * last test strings turns together in order of initiative, as a battle does.
 */
namespace FiveChairs.Game.Tests;

public sealed class TurnTests
{
    [Fact]
    public void The_stunned_lose_their_turn_and_the_stun()
    {
        using var game = new TestGame();
        var member = game.Member();
        game.Monster();
        game.Inflict(member, Condition.ConditionType.Stun);
        // Fails as soon as the menu opens, which proves that the turn was skipped and not just
        // ended early.
        game.Command(_ => Assert.Fail("no command for the stunned"));
        game.Turn(member);
        Assert.False(member.HasCondition(Condition.ConditionType.Stun));
    }

    [Fact]
    public void Whoever_was_stunned_expects_the_next_one_until_it_plays_again_and_a_boss_remembers_it()
    {
        using var game = new TestGame();
        var member = game.Member();
        game.Monster();
        var stun = new Condition { Type = Condition.ConditionType.Stun };
        foreach (var wariness in (int[])[8, 16])
        {
            game.Inflict(member, Condition.ConditionType.Stun);
            game.Turn(member);
            // Two stuns without a played turn between them add up, 8 and then 16, and help against
            // stun only, not against burning.
            Assert.Equal((wariness, 0), (member.BonusToConditionResistRoll(stun), member.BonusToConditionResistRoll(new() { Type = Condition.ConditionType.Burn })));
        }

        // Ends the turn without doing anything. Having had a turn is enough to clear the bonus.
        game.Command(static acting => acting.EndTurn = true);
        game.Turn(member);
        Assert.Equal(0, member.BonusToConditionResistRoll(stun));

        var boss = game.Monster();
        boss.IsEndBoss = true;
        game.Inflict(boss, Condition.ConditionType.Stun);
        game.Turn(boss);
        // A stun is worth 20 to an end boss, and a played turn takes off 8 instead of clearing it:
        // 20 - 8 = 12. Only a new battle brings it back to 0.
        Assert.Equal(20, boss.BonusToConditionResistRoll(stun));
        // The boss really acts this time and needs dice, which the table had none of until now.
        game.RollFreely().Turn(boss);
        Assert.Equal(12, boss.BonusToConditionResistRoll(stun));
        boss.TriggerStartOfBattle();
        Assert.Equal(0, boss.BonusToConditionResistRoll(stun));
    }

    [Fact]
    public void The_attack_button_hits_a_single_monster_at_once()
    {
        using var game = new TestGame(99, 30); // critical?, attack value
        var member = game.Member();
        var monster = game.Monster(level: 5, body: 3);
        game.Command(m => m.StartAttack());
        game.Turn(member);
        // With 99 the blow isn't critical, so the attack value of 30 is taken off as it is.
        Assert.Equal(monster.MaxHP - 30, monster.HpTarget);
    }

    [Fact]
    public void Cover_draws_no_blows()
    {
        using var game = new TestGame().RollFreely();
        var mira = game.Member();
        var oswin = game.Member("Oswin");
        var monster = game.Monster(level: 5, body: 3);
        game.Command(m => m.StartCover(endTurn: true));
        game.Turn(mira);
        Assert.Equal(0, mira.Aggro);
        // Both have the same body. If cover did nothing, 20 picks in a row would miss Mira about
        // once in a million runs.
        for (var i = 0; i < 20; i++)
            Assert.Same(oswin, monster.GetRandomTarget(null));
    }

    [Fact]
    public void A_monster_with_nobody_to_hit_ends_its_turn()
    {
        using var game = new TestGame().RollFreely();
        var member = game.Member();
        var monster = game.Monster();
        // A feared member can't be chosen as a target, which leaves the monster with nobody.
        member.IsFeared = true;
        game.Turn(monster);
        Assert.Equal(member.MaxHP, member.HpTarget);
    }

    [Fact]
    public void Members_and_monsters_fight_to_the_end()
    {
        using var game = new TestGame().RollFreely();
        game.Member(level: 3, body: 6);
        game.Member("Oswin", level: 3, body: 6);
        for (var i = 0; i < 3; i++)
            game.Monster($"Rat {i}", level: 2, body: 1);
        // The target is looked up when the menu opens, not beforehand, because the rats fall one
        // after another.
        game.Command(m => Messenger.Send(new MessageChooseMonster(MonsterManager.Current.GetFirstTargetableMonster()!.SeatIndex)));

        var order = game.Battle.Initiative;
        // The order has to be emptied, filled and rolled before the first NextTurn, and everybody
        // must be seated by then.
        order.Reset();
        order.AddCharacters(Party.Current.GetAllCharacters());
        order.Roll();
        while (Party.Current.PlayersAlive() > 0 && MonsterManager.Current.MonstersAlive > 0)
        {
            order.NextTurn();
            game.Turn(order.CharWithTurn!); // somebody can act on both sides
        }

        // Either side may win; what counts is that it is over within ten rounds.
        Assert.InRange(order.RoundNumber, 1, 10);
    }
}
