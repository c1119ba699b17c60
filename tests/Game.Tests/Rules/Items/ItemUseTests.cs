/*
 * Checks what happens when somebody uses a thing: whom it reaches, what it does to them and what
 * the player is told. A test starts a TestGame, adds members and monsters, and mostly goes through
 * Use, which always takes the first member as the user and a chosen character as the target.
 * Results are read from the characters' health and conditions and from game.Floaters, the words
 * that appear over them. Where chance matters, the number given to TestGame is the roll.
 */
using static FiveChairs.Game.ItemAttributeType;

namespace FiveChairs.Game.Tests;

public sealed class ItemUseTests
{
    [Fact]
    public void Potion_heals_more_in_skilled_hands()
    {
        using var game = new TestGame();
        var member = game.Member();
        game.Wear(member, TestGame.Thing("Spoon", ItemType.Trinket, (ExtraPotionEffect, 0.25f)));
        member.SetHealth(100, instant: true);
        Use(game, TestGame.Potion(ItemTargetType.TargetSelf, (Heal, 10)), member);
        // 10 * 1.25 = 12.5, and a half is rounded to the even number.
        Assert.Equal(112, member.HpTarget); // 12.5 goes to the even 12
        Use(game, TestGame.Potion(ItemTargetType.TargetSelf, (Heal, -10)), member);
        // The bonus also strengthens harm: -12.5 becomes -12, which leads from 112 back to 100.
        Assert.Equal(100, member.HpTarget);
    }

    /// <summary>
    /// From seat 3 a range of 1 reaches two seats to each side, 1 to 5, and spares 0 and 6. The
    /// narrow terrain leaves only the chosen seat.
    /// </summary>
    [Theory]
    [InlineData(false, "1 2 3 4 5")]
    [InlineData(true, "3")]
    public void Bomb_reaches_both_neighbours_in_each_row_unless_the_terrain_forbids(bool narrow, string reached)
    {
        using var game = new TestGame();
        game.Member();
        for (var i = 0; i < 7; i++)
            game.Monster($"Rat {i}", level: 3);
        game.Battle.UseTerrainEffects = true;
        game.Battle.TerrainEffects.Add(new TerrainEffect { Name = "Fog", LimitAttackRange = narrow });
        var bomb = TestGame.Potion(ItemTargetType.TargetEnemies, (DealDamage, 10), (ItemAttributeType.Range, 1));
        Use(game, bomb, MonsterManager.Current.GetMonster(3)!);
        // The dead are included, because a rat that the bomb kills was hit too.
        var hit = MonsterManager.Current.GetAllMonsters(includingDead: true).Where(static monster => monster.HpTarget < monster.MaxHP).Select(static monster => monster.SeatIndex);
        Assert.Equal(reached, string.Join(' ', hit));
    }

    /// <summary>
    /// The chance includes its limit: a roll of 0.5 still reaches all seven and 0.51 doesn't. Then
    /// seat 0 is left with its neighbours on one side, seats 0, 1 and 2.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 7)]
    [InlineData(0.51f, 3)]
    public void Good_throwers_hit_everyone_half_of_the_time(float roll, int hit)
    {
        using var game = new TestGame(roll);
        game.Wear(game.Member(), TestGame.Thing("Sling", ItemType.Trinket, (AdjancentEnemiesToAllEnemies, 1)));
        for (var i = 0; i < 7; i++)
            game.Monster();
        Assert.Equal(hit, TestGame.Potion(ItemTargetType.TargetEnemies).GetTargets(0, 1).Count);
    }

    [Fact]
    public void Two_alone_at_the_table_are_neighbours_until_it_has_a_chair_between_them()
    {
        using var game = new TestGame().StartCampaignWith(0, ("Picnic Basket", 1));
        var (first, second) = (Party.Current.Players.Values[0], Party.Current.Players.Values[1]);
        // The two sit two seats apart, and yet the basket reaches both while no chair is in use
        // between them.
        Assert.Equal(2, second.SeatIndex - first.SeatIndex);
        Assert.Equal([first, second], TestGame.Thing("Picnic Basket").SureTargets(second));
        // Completing this quest gives the table its chair between them, so the same two are no
        // longer neighbours.
        QuestBook.Current.AddQuestCompleted(GameManager.Instance.CurrentCampaign!.PartyUnlockQuest); // a campaign runs
        Assert.Equal([second], TestGame.Thing("Picnic Basket").SureTargets(second));
    }

    [Fact]
    public void While_everybody_enjoys_what_one_uses_the_thing_says_so()
    {
        using var game = new TestGame().StartCampaignWith(0, ("Picnic Basket", 1));
        var member = Party.Current.Players.Values[0];
        Assert.EndsWith("Reaches neighbours", TestGame.Thing("Picnic Basket").EffectFor(member), StringComparison.Ordinal);
        TimedGlobalBuffs.AddBuff(TimedGlobalBuffs.Find("enough-for-all")!); // in the content
        // The line break is part of the check: the new reach must replace the line about
        // neighbours and not follow it.
        Assert.EndsWith("health\nReaches everyone", TestGame.Thing("Picnic Basket").EffectFor(member), StringComparison.Ordinal);
        Assert.Contains("Reaches everyone", TestGame.Thing("Angry Chilli").EffectFor(member), StringComparison.Ordinal);
        Assert.Contains("Reaches every enemy", TestGame.Thing("Bag of Bees").EffectFor(member), StringComparison.Ordinal);
        // A thing that the buff doesn't widen must say nothing about its reach.
        Assert.DoesNotContain("Reaches", TestGame.Thing("Study Plan").EffectFor(member), StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("Large Cardboard Box")]
    [InlineData("Red Tablecloth")]
    [InlineData("Fortune Cookie")]
    public void There_may_be_enough_for_all_but_hiding_baiting_and_gambling_is_for_one(string thing)
    {
        using var game = new TestGame().StartCampaign();
        TimedGlobalBuffs.AddBuff(TimedGlobalBuffs.Find("enough-for-all")!); // in the content
        var member = Party.Current.Players.Values[1];
        Assert.Equal([member], TestGame.Thing(thing).SureTargets(member));
        // The basket shows that the buff is at work, so the single target above is due to the
        // thing itself.
        Assert.Equal(Party.Current.Players.Count, TestGame.Thing("Picnic Basket").SureTargets(member).Count);
    }

    [Fact]
    public void A_boss_who_has_lost_a_turn_is_ready_for_the_next_egg_and_says_so()
    {
        using var game = new TestGame().RollFreely();
        game.UseContent();
        game.Member();
        var boss = game.Monster(body: 3);
        boss.IsEndBoss = true;
        var (egg, bees) = (TestGame.Thing("Glue Egg"), TestGame.Thing("Bag of Bees"));
        // Before the boss has lost a turn there is no save to speak of, and the first egg takes
        // hold.
        Assert.Null(egg.HighestSaveOf(boss));
        Use(game, egg, boss);
        Assert.True(boss.HasCondition(Condition.ConditionType.Stun));
        // The stun has to cost him this turn first; only then is he ready for the next one.
        game.Turn(boss);

        // Only the egg has something he can resist; for the bees the answer remains null.
        Assert.Equal((26, null), (egg.HighestSaveOf(boss), bees.HighestSaveOf(boss)));
        Use(game, egg, boss);
        Assert.False(boss.HasCondition(Condition.ConditionType.Stun));
        // The words appear a little later, so time has to pass before they can be read.
        game.Advance(3);
        Assert.Equal("RESISTED!", game.Floaters[^1]);
    }

    [Fact]
    public void Paint_marks_once()
    {
        using var game = new TestGame();
        game.Member();
        var rat = game.Monster();
        var paint = TestGame.Potion(ItemTargetType.TargetEnemies, (Mark, 1));
        // Asked before and after the use, since the answer depends on whether the rat already
        // bears the mark.
        Assert.False(paint.ChangesNothingFor(rat));
        Use(game, paint, rat);
        Assert.Equal(["MARKED"], game.Floaters);
        Assert.True(paint.ChangesNothingFor(rat));
    }

    /// <summary>
    /// The number is added to a health that lacks 10: with 10 the member is full and the potion has
    /// nothing to do, with 0 it heals all of its 10.
    /// </summary>
    [Theory]
    [InlineData(10, "NO EFFECT!")]
    [InlineData(0, "+10")]
    public void A_potion_that_does_nothing_says_so(int health, string told)
    {
        using var game = new TestGame();
        var member = game.Member();
        member.SetHealth(member.MaxHP - 10 + health, instant: true);
        Use(game, TestGame.Potion(ItemTargetType.TargetSelf, (Heal, 10)), member);
        Assert.Equal([told], game.Floaters);
    }

    [Fact]
    public void Nobody_rises_with_more_than_all_his_health()
    {
        using var game = new TestGame();
        // The druid is added first and is therefore the one who uses the potion, so her Spoon
        // counts.
        var (druid, friend) = (game.Member(), game.Member("Oswin"));
        game.Wear(druid, TestGame.Thing("Spoon", ItemType.Trinket, (ExtraPotionEffect, 0.4f)));
        friend.Die();
        var breakfast = TestGame.Potion(ItemTargetType.TargetParty, (Resurrect, 90));
        // The 90 percent and the bonus of 0.4 would go beyond the whole, so the text stops at 100
        // as the effect does.
        Assert.Contains("+100%", breakfast.EffectFor(druid), StringComparison.Ordinal);
        Use(game, breakfast, friend);
        Assert.Equal(friend.MaxHP, friend.HpTarget);
    }

    [Fact]
    public void Only_a_raising_potion_reaches_the_dead()
    {
        using var game = new TestGame();
        var members = new[] { game.Member(), game.Member("Oswin"), game.Member("Tilda") };
        members[0].Die();
        members[2].SetHealth(10, instant: true);
        Use(game, TestGame.Potion(ItemTargetType.TargetParty, (Heal, 5), (ItemAttributeType.Range, 1)), members[1]);
        // The range reaches both neighbours of Oswin, but the healing passes over the dead one and
        // gives only Tilda her 5.
        Assert.Equal((true, 15), (members[0].IsDead, members[2].HpTarget));
        Use(game, TestGame.Potion(ItemTargetType.TargetParty, (Resurrect, 50), (ItemAttributeType.Range, 1)), members[1]);
        Assert.Equal((false, 105), (members[0].IsDead, members[0].HpTarget)); // half of 210
    }

    [Fact]
    public void Cooked_up_trouble_comes_once_each()
    {
        using var game = new TestGame(0);
        // A roll of 0 lets every chance succeed, so which conditions arrive doesn't depend on
        // luck.
        var member = game.Member();
        game.Ailments(Condition.ConditionType.Poison, Condition.ConditionType.Stun);
        var stew = TestGame.Potion(ItemTargetType.TargetSelf, (CauseCondition, 2));
        stew.PassiveConditions =
        [
            new() { SerializedCondition = Condition.ConditionType.Stun, Level = 1 },
            new() { SerializedCondition = Condition.ConditionType.Poison, Level = 2 },
        ];
        // Turns the condition types named above into the conditions of the library. It must come
        // after both the list and the ailments are set up.
        stew.RestoreReferences(game.Library);
        game.Inflict(member, Condition.ConditionType.Stun);
        Use(game, stew, member);
        // The member already had the Stun, so it stays first and isn't added again; only the
        // Poison is new.
        Assert.Equal([Condition.ConditionType.Stun, Condition.ConditionType.Poison], member.Conditions.Select(static c => c.Type));
        Assert.Equal(2, member.ConditionDamages[member.Conditions[1]]);
    }

    [Fact]
    public void Medicine_cures_what_it_is_for_and_eases_the_rest()
    {
        using var game = new TestGame();
        var member = game.Member();
        var wound = game.Inflict(member, Condition.ConditionType.Wound, damage: 9);
        game.Inflict(member, Condition.ConditionType.Stun);
        var salve = TestGame.Potion(ItemTargetType.TargetSelf, (ReduceConditionValues, 0.5f));
        salve.RemoveConditions = [Condition.ConditionType.Stun];
        Use(game, salve, member);
        // Stun is on the salve's list and goes entirely. The wound isn't, so its damage is halved:
        // 9 * 0.5 = 4.5, rounded to the even 4.
        Assert.Equal((wound, 4), (Assert.Single(member.Conditions), member.ConditionDamages[wound]));
    }

    [Fact]
    public void The_cure_for_everything_leaves_no_ailment_out()
    {
        using var game = new TestGame().RollFreely();
        var ailments = game.UseContent().Conditions;
        var member = game.Member();
        // One ailment at a time, with a new cure for each, so the message names the one that was
        // left out.
        foreach (var ailment in ailments)
        {
            game.Inflict(member, ailment.Type);
            Use(game, TestGame.Thing("Cure for Everything"), member);
            Assert.False(member.HasCondition(ailment.Type), ailment.Name);
        }
    }

    [Fact]
    public void Medicine_is_wasted_on_whoever_has_neither_the_ailment_nor_a_scratch()
    {
        using var game = new TestGame();
        var member = game.Member();
        var chocolate = TestGame.Potion(ItemTargetType.TargetParty, (Heal, 20));
        chocolate.RemoveConditions.Add(Condition.ConditionType.Freeze);
        // The member is in full health and not frozen, so neither the healing nor the cure would
        // do anything. One of the two is enough to make it worthwhile.
        Assert.True(chocolate.IsWastedOn(member));
        game.Inflict(member, Condition.ConditionType.Freeze);
        Assert.False(chocolate.IsWastedOn(member));
    }

    [Fact]
    public void Sickness_spreads_from_the_chosen_one_to_its_neighbours()
    {
        using var game = new TestGame();
        game.Member();
        var rats = new[] { game.Monster(), game.Monster() };
        game.Inflict(rats[0], Condition.ConditionType.Freeze, level: 2);
        // The first rat is the chosen one and the second is the one now affected. It gets the
        // condition at the same level 2.
        TestGame.Potion(ItemTargetType.TargetEnemies, (SpreadCondition, 1)).ApplyItemEffects(rats[1], rats[0], 1);
        Assert.Equal(2, Assert.Single(rats[1].Conditions).Level);
    }

    [Fact]
    public void Red_cloth_draws_all_beasts_to_its_bearer_alone()
    {
        using var game = new TestGame();
        game.Ailments(Condition.ConditionType.Taunt);
        var (mira, oswin) = (game.Member(), game.Member("Oswin"));
        var beast = game.Monster(more: static monster => monster.MonsterType = MonsterType.Beast);
        var ghost = game.Monster(more: static monster => monster.MonsterType = MonsterType.Undead);
        var cloth = TestGame.Potion(ItemTargetType.TargetSelf);
        cloth.OwnAttributes.Add(new() { Type = TauntEnemyType, StringValue = "Beast" });
        Use(game, cloth, mira);
        // The second use moves everything to Oswin: the beast turns to him and Mira loses her
        // Taunt. The ghost is no beast and was never drawn.
        Use(game, cloth, oswin);
        Assert.Equal((oswin, null), (beast.ForcedTarget, ghost.ForcedTarget));
        Assert.False(mira.HasCondition(Condition.ConditionType.Taunt));
        Assert.True(oswin.HasCondition(Condition.ConditionType.Taunt));
    }

    /// <summary>
    /// The chance is 0.3 and includes its limit, so at a roll of 0.3 both potions are still there,
    /// and at 0.4 one is used up.
    /// </summary>
    [Theory]
    [InlineData(0.3f, 2)]
    [InlineData(0.4f, 1)]
    public void Careful_ones_sometimes_have_a_drop_left(float roll, int left)
    {
        using var game = new TestGame(roll);
        var member = game.Member();
        game.Wear(member, TestGame.Thing("Cork", ItemType.Trinket, (ReplenishConsumable, 0.3f)));
        var potion = TestGame.Potion(ItemTargetType.TargetSelf, (Heal, 1));
        Bag.Current.AddItemToInventory(potion, 2);
        potion.UseItem(member, member, showFX: true);
        Assert.Equal(left, Bag.Current.ItemInventory[potion]);
    }

    [Fact]
    public void Worn_things_only_add_to_their_wearers_turn()
    {
        using var game = new TestGame();
        var (mira, oswin) = (game.Member(), game.Member("Oswin"));
        mira.SetHealth(1, instant: true);
        TestGame.Thing("Warm Socks", ItemType.Trinket, (Heal, 3), (DealDamage, 50)).UseItem(mira, mira, showFX: false);
        // The healing is only saved up for the wearer's turn, so her health is still 1. The 50
        // damage doesn't touch her, and Oswin gets nothing.
        Assert.Equal((3, 0, 1), (mira.AccumulatedHeal, oswin.AccumulatedHeal, mira.HpTarget));
    }

    [Fact]
    public void In_the_tavern_everybody_drinks_for_himself()
    {
        using var game = new TestGame();
        var (mira, oswin) = (game.Member(), game.Member("Oswin"));
        Party.Current.RemoveCharacterFromGroup(1, 0);
        // Both now have seat 0, so a target looked up by its seat alone would be Mira.
        oswin.SeatIndex = 0; // the first place there, as Mira has the first chair
        (mira.HpTarget, oswin.HpTarget) = (10, 10);
        Use(game, TestGame.Potion(ItemTargetType.TargetSelf, (Heal, 5)), oswin);
        Assert.Equal((10, 15), (mira.HpTarget, oswin.HpTarget));
    }

    /// <summary>
    /// The user is the first member of the party, whoever the target is, so a member has to be
    /// added before this is called.
    /// </summary>
    private static void Use(TestGame game, Item item, Character on) => item.UseItem(Party.Current.Players.Values[0], on, showFX: false);
}
