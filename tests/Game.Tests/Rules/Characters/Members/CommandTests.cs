/*
 * Plays the turn of a party member through the commands a player can give: skill, attack, cover
 * and flight. Tests that answer in the middle of a turn start it with Run, call a Start method or
 * send a MessageChooseMonster, and let Finish take it to its end. The others register a command
 * for the moment the menu opens and play the turn in one go with Turn. The frames between two
 * inputs let the running turn take up the first.
 */
namespace FiveChairs.Game.Tests;

public sealed class CommandTests
{
    [Fact]
    public void A_skill_waits_for_its_target_and_is_paid()
    {
        using var game = new TestGame().RollFreely();
        var member = game.Member();
        game.Monster("A", level: 5, body: 3);
        // Two monsters leave a real choice, so the skill has to wait until the message names a
        // seat.
        var other = game.Monster("B", level: 5, body: 3);
        var bolt = TestGame.Skill(member, "Bolt", effects: [(SkillsEnum.Damage, 20)]);
        bolt.BaseManaCost = 10;
        var turn = game.Run(member.PlayCharacterTurn());
        member.StartUseSkill(bolt);
        game.Advance(0.1f);
        Assert.False(turn.IsDone);
        Messenger.Send(new MessageChooseMonster(other.SeatIndex));
        game.Finish(turn);
        Assert.True(other.HpTarget < other.MaxHP);
        // The member was seated with full mana, so exactly one payment of 10 is missing.
        Assert.Equal(member.MaxMP - 10, member.MpTarget);
    }

    [Theory]
    [InlineData(1, false, true)] // a friend
    [InlineData(2, false, false)] // the one it was aimed at
    [InlineData(3, false, true)]
    [InlineData(1, true, true)]
    [InlineData(3, true, false)] // any enemy will do
    public void A_skill_that_confusion_leads_astray_says_so(int struck, bool atAnybody, bool says)
    {
        using var game = new TestGame().RollFreely();
        var member = game.Member();
        game.Member("Oswin", level: 5);
        game.Monster("A", level: 5, body: 3);
        var aimedAt = game.Monster("B", level: 5, body: 3); // in front, so first
        var bolt = TestGame.Skill(member, "Bolt", effects: [(SkillsEnum.Damage, 5)]);
        (bolt.CanTargetBackRow, bolt.TargetRandomEnemy) = (true, atAnybody);
        var turn = game.Run(member.PlayCharacterTurn());
        game.Inflict(member, Condition.ConditionType.Confusion);
        game.Advance(0.1f);
        // Only floaters from here on count, so text that rose when the condition was inflicted
        // can't pass for the label.
        var before = game.Floaters.Count;
        // The die is laid down just before the skill starts, so that it decides the victim and
        // isn't spent on an earlier roll.
        game.Dice.Add(struck);
        member.StartUseSkill(bolt);
        game.Frame();
        // A skill that strikes at random asks for no target; only the aimed one needs the message.
        if (!atAnybody)
            Messenger.Send(new MessageChooseMonster(aimedAt.SeatIndex));
        game.Finish(turn);
        Assert.Equal(says, game.Floaters.Skip(before).Contains("CONFUSION"));
    }

    [Fact]
    public void A_cancelled_skill_returns_to_the_menu_and_costs_nothing()
    {
        using var game = new TestGame().RollFreely();
        var member = game.Member();
        // The first monster seated stands behind the second, so the tap further down aims at one
        // that a plain attack can reach.
        game.Monster("Back", level: 5, body: 3);
        var monster = game.Monster(level: 5, body: 3);
        var bolt = TestGame.Skill(member, "Bolt", effects: [(SkillsEnum.Damage, 20)]);
        bolt.BaseManaCost = 10;
        var turn = game.Run(member.PlayCharacterTurn());
        member.StartUseSkill(bolt);
        game.Advance(0.1f);
        // Null takes the selected skill back. The turn stays open, and since mana is paid on use
        // and not on selection, none is missing.
        member.StartUseSkill(null);
        game.Advance(0.1f);
        Assert.False(turn.IsDone);
        Assert.Equal((null, member.MaxMP), (member.SelectedSkill, member.MpTarget));

        Messenger.Send(new MessageChooseMonster(monster.SeatIndex)); // a tap attacks again
        game.Finish(turn);
        Assert.True(monster.HpTarget < monster.MaxHP);
    }

    [Fact]
    public void The_back_row_is_out_of_reach_while_somebody_stands_in_front()
    {
        using var game = new TestGame().RollFreely();
        var member = game.Member();
        var back = game.Monster("Back", level: 5, body: 3); // slot 3
        game.Monster("Front", level: 5, body: 3); // slot 2
        var turn = game.Run(member.PlayCharacterTurn());
        Messenger.Send(new MessageChooseMonster(back.SeatIndex));
        // Half a second gives a blow time to land if the tap were accepted after all.
        game.Advance(0.5f);
        Assert.False(turn.IsDone);
        Assert.Equal(back.MaxHP, back.HpTarget);
        // The refused tap left the turn waiting, so another command has to end it.
        member.StartCover(endTurn: true);
        game.Finish(turn);
    }

    [Fact]
    public void The_last_kill_by_a_skill_ends_the_turn()
    {
        using var game = new TestGame().RollFreely();
        var member = game.Member();
        game.Monster();
        var bolt = TestGame.Skill(member, "Bolt", effects: [(SkillsEnum.Damage, 500)]);
        // With a random target no choice is needed, and the turn can run to its end without a
        // message.
        bolt.TargetRandomEnemy = true;
        game.Command(m => m.StartUseSkill(bolt));
        game.Turn(member);
        Assert.Equal(0, MonsterManager.Current.MonstersAlive);
    }

    [Fact]
    public void Running_away_ends_the_battle()
    {
        using var game = new TestGame().RollFreely();
        var member = game.Member();
        game.Monster();
        game.Command(m => m.StartRun());
        game.Turn(member);
        Assert.True(MasterManager.Instance!.RunFromBattle);
    }

    [Fact]
    public void Nobody_runs_from_the_fight_of_the_story()
    {
        using var game = new TestGame().RollFreely();
        var member = game.Member();
        game.Monster();
        game.Command(m => m.StartRun());
        QuestBook.Current.CurrentQuest = new Quest { What = "brfight" };
        game.Scene.Root.Add(game.Table).StartCutScene(Endless());
        game.Table.Active = false; // the scene stands still, and the main menu doesn't open
        game.Turn(member);
        // The attempt must be dropped altogether: neither escaped nor still on the way. The same
        // member runs again below.
        Assert.Equal((false, false), (MasterManager.Instance!.RunFromBattle, MasterManager.Instance.IsFleeing));

        game.Table.StopCutScene(); // the same quest outside of the scene
        game.Turn(member);
        Assert.True(MasterManager.Instance.RunFromBattle);

        // Waits for something that can't happen, so the scene lasts until StopCutScene ends it.
        static IEnumerator<Wait> Endless()
        {
            yield return Wait.Until(static () => false);
        }
    }

    [Fact]
    public void One_who_falls_on_the_run_still_leads_the_party_out()
    {
        using var game = new TestGame().RollFreely();
        var member = game.Member();
        // Oswin stays on his feet, so the death of the runner isn't the defeat of the party.
        game.Member("Oswin");
        game.Monster();
        game.Scene.Provide<IPartyDice>(new DeadlyDice(member));
        game.Command(m => m.StartRun());
        game.Turn(member);
        Assert.True(member.IsDead);
        Assert.True(MasterManager.Instance!.RunFromBattle);
    }

    /// <summary>
    /// Stands in for the party's dice and kills the victim in the middle of the flight, at the
    /// moment the run rolls for damage.
    /// </summary>
    private sealed class DeadlyDice(Character victim) : IPartyDice
    {
        public IEnumerator<Wait> RollPartyDicesDamageWhenFailed(AttributeRollType rollType, int[] rollBonuses, float singleDieDuration, bool useLabelEffects)
        {
            victim.TakeDamage(10_000, armorPiercing: true, null);
            // The pause keeps the run waiting after the death, so it has to go on with a leader
            // who is already down.
            yield return Wait.Seconds(1);
        }

        /// <summary>
        /// Throws, so a run that asked for this roll would fail the test instead of passing
        /// unnoticed.
        /// </summary>
        public IEnumerator<Wait> RollPartyDices(
            AttributeRollType rollType, int[]? rollBonuses, float singleDieDuration, bool useLabelEffects, Action<IReadOnlyList<bool>> rolled, bool isDungeonTrap = false) =>
            throw new NotSupportedException("Nobody rests on the run.");
    }
}
