/*
 * Plays a whole game under test and checks what earns diamonds, gold and things: battles, the
 * daily dungeon, daily challenges, achievements and winter gifts. The constructor starts it on a
 * disk in memory, begins a campaign, waits for its menu and empties the purse. From there a test
 * moves the date with Calendar.Pass or Calendar.Start, lets the game run on with Advance or Frame,
 * and works either through the services or through keys and buttons. Where new homework is due,
 * moving the date is followed by Advance(61) or by a fetch, since the game has to run before it
 * can notice the day. The saves and services are reached through singletons, so whatever a test
 * changes there is what the running game sees.
 */
using static FiveChairs.Game.SaveData.DailyChallenge;

namespace FiveChairs.Game.Tests;

/// <summary>What the party does brings diamonds, and nothing brings them twice.</summary>
public sealed class DeedsTests : IDisposable
{
    /// <summary>
    /// Kept in a field so that a test can read back the files the game has written, as OnDisk does
    /// further down.
    /// </summary>
    private readonly MemoryDisk _disk = new();
    private readonly TestGame _game;

    /// <summary>
    /// The order counts: a campaign can only begin in a started game, and the menu must be open
    /// before a test presses anything. The purse is emptied last, so that later checks can expect
    /// plain sums, such as exactly 2 diamonds after one achievement.
    /// </summary>
    public DeedsTests()
    {
        _game = new TestGame().RollFreely().StartGame(_disk);
        GameManager.Instance.CreateNewGame(0);
        _game.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.DungeonMasterMenu, "the menu");
        Purse.Current.SpendHardCurrency(Shared.HardCurrency);
    }

    /// <summary>
    /// Read anew at each use and not kept in a field, because ReplaceSaves puts other saves in
    /// place and a test may start a second game. A reference taken earlier would then show old
    /// numbers.
    /// </summary>
    private static SaveData.General Shared => SaveManager.Instance.SharedSave;

    /// <summary>
    /// Looked up on each call for the same reason: a game started inside a test brings its own
    /// services.
    /// </summary>
    private static BackendManager Backend => BackendManager.Current!; // the whole game has one

    /// <summary>
    /// The cases mark the edges: 3.99 still pays nothing, 4 pays the first diamond, and 1000 shows
    /// the upper limit of 5. What GetDiamondsForBattle promises must be what ClaimDiamondsAsync
    /// then pays.
    /// </summary>
    [Theory]
    [InlineData(-3, 0)]
    [InlineData(3.99f, 0)]
    [InlineData(4, 1)]
    [InlineData(7, 2)]
    [InlineData(1000, 5)]
    public void A_hard_battle_pays_and_the_next_ones_do_not_for_a_while(float difficulty, int diamonds)
    {
        var service = IBattleDiamonds.Current!;
        Assert.Equal(diamonds, service.GetDiamondsForBattle(difficulty));
        Assert.Equal(diamonds, _game.Finish(service.ClaimDiamondsAsync(difficulty)));
        // Only a payment starts the wait. After difficulty 3.99 nothing was paid, so a battle of
        // 100 still offers its 5; after difficulty 4 it offers 0.
        Assert.Equal(diamonds == 0 ? 5 : 0, service.GetDiamondsForBattle(100));
        Assert.Equal(diamonds == 0 ? 5 : 0, _game.Finish(service.ClaimDiamondsAsync(100)));
        // A quarter of an hour opens it again. In the cases that paid nothing at first, the wait
        // that ends here is the one begun by the claim of 100.
        _game.Calendar.Pass(TimeSpan.FromMinutes(15));
        Assert.Equal(5, service.GetDiamondsForBattle(100));
    }

    /// <summary>
    /// The same result, (4, 3), is handed in twice and pays 15, then 0, so the lock and not the
    /// result decides. The test calendar stands about noon, which is why some 12 hours are left and
    /// why passing 12 hours reaches the next day, where (4, 9) brings 20.
    /// </summary>
    [Fact]
    public void The_daily_dungeon_pays_once_a_day_and_is_closed_until_midnight()
    {
        var service = IDailyDungeonService.Current!;
        Assert.Equal(TimeSpan.Zero, IDailyDungeonService.TimeUntilOpen);
        Assert.Equal(15, _game.Finish(service.OnDungeonCompleted(4, 3)));
        Assert.Equal(0, _game.Finish(service.OnDungeonCompleted(4, 3)));
        Assert.InRange(IDailyDungeonService.TimeUntilOpen.TotalHours, 11.9, 12);
        _game.Calendar.Pass(TimeSpan.FromHours(12));
        Assert.Equal(20, _game.Finish(service.OnDungeonCompleted(4, 9)));
    }

    /// <summary>
    /// Someone plays with a clock 200 days ahead, locks everything there and sets the clock right.
    /// The locks must not last 200 days, but each must still run for its usual time, counted from
    /// the corrected clock.
    /// </summary>
    [Fact]
    public void What_a_clock_that_was_ahead_has_locked_opens_after_its_own_time()
    {
        ILockTimer[] timers = [Backend.Timers.BattleDiamonds, Backend.Timers.FreeGachaChest, Backend.Timers.DailyDungeon, Backend.Timers.DailyChallenge];
        _game.Calendar.Pass(TimeSpan.FromDays(200));
        _game.Advance(61); // there is homework for that day, too
        _game.Finish(IBattleDiamonds.Current!.ClaimDiamondsAsync(100));
        _game.Finish(IDailyDungeonService.Current!.OnDungeonCompleted(4, 3));
        Assert.True(_game.Finish(Backend.Chests.OpenFreeChestAsync()));

        _game.Calendar.Pass(TimeSpan.FromDays(-200));
        _game.Advance(61);
        // Rounded up to whole hours, so the short wait for battle diamonds shows as 1. A timer
        // with no time remaining counts as 0.
        Assert.Equal([1, 8, 12, 12], timers.Select(static timer => Math.Ceiling(timer.TimeRemaining?.TotalHours ?? 0)));
        _game.Calendar.Pass(TimeSpan.FromHours(5));
        // The update in the middle must not begin the waits afresh. The chest had 8 hours to go: 5
        // pass, the update runs, 3 more pass and it is open. Had the update started it again, 5
        // hours would still be left.
        _game.Finish(Wait(Backend.Timers.FetchOrUpdate())); // as each start of the game does
        _game.Calendar.Pass(TimeSpan.FromHours(3));
        Assert.Equal([true, true, false, false], timers.Select(static timer => timer.IsUnlocked));
        Assert.True(_game.Finish(Backend.Chests.OpenFreeChestAsync()));
        // 5, 3 and 4 hours make the 12 that both daily timers had left.
        _game.Calendar.Pass(TimeSpan.FromHours(4));
        Assert.True(Backend.Timers is { DailyDungeon.IsUnlocked: true, DailyChallenge.IsUnlocked: true });
    }

    /// <summary>
    /// Removing one of the four does not bring another on the same day: after a minute there are
    /// still 3. The next day fills only the free place, and the three old ones keep their order at
    /// the front of the list.
    /// </summary>
    [Fact]
    public void Four_challenges_come_each_day_as_far_as_there_is_room()
    {
        // Copied, because the list itself is changed below and first[1..] is compared with it
        // later.
        var first = Shared.ActiveDailyChallenges.ToList();
        Assert.Equal(4, first.Select(static challenge => challenge.Type).Distinct().Count());
        Assert.All(first, static challenge => Assert.InRange(challenge.RewardGems, 3, 8));
        Shared.ActiveDailyChallenges.RemoveAt(0);
        _game.Advance(61);
        Assert.Equal(3, Shared.ActiveDailyChallenges.Count);
        _game.Calendar.Pass(TimeSpan.FromDays(1));
        _game.Advance(61);
        Assert.Equal(4, Shared.ActiveDailyChallenges.Count);
        Assert.Equal(first[1..], Shared.ActiveDailyChallenges[..3]);
    }

    /// <summary>
    /// All four are finished but not claimed when the day changes. Their places must not be lost
    /// for it: once they are claimed, four unfinished ones have to be there.
    /// </summary>
    [Fact]
    public void Whoever_takes_his_rewards_late_finds_new_homework_all_the_same()
    {
        Shared.ActiveDailyChallenges.ForEach(static task => task.CompletedSoFar = task.TotalRequired);
        _game.Calendar.Pass(TimeSpan.FromDays(1));
        _game.Advance(61);
        // Claiming takes a task out of the list, so the loop needs a copy. New tasks may already
        // be among them; claiming an unfinished one changes nothing.
        foreach (var task in Shared.ActiveDailyChallenges.ToList())
            _game.Finish(Wait(Backend.DailyChallenge.Claim(task)));
        Assert.Equal(4, Shared.ActiveDailyChallenges.Count(static task => !DailyChallengeService.IsDone(task)));
    }

    /// <summary>
    /// A thing can only go into the bag of a running campaign. Within one the row offers the claim
    /// button; without one the button is hidden and a text says that the thing waits.
    /// </summary>
    [Fact]
    public void A_reward_that_needs_a_bag_says_so_in_the_main_menu()
    {
        // No amount is required here, so the task counts as finished from the start and only the
        // missing bag can hold the reward back.
        Shared.ActiveDailyChallenges = [new() { Id = "craft#1", Type = ChallengeType.Craft, RewardItem = SaveManager.ItemToString(TestGame.Thing("Carrot"), 1) }];
        // The order of the two rounds matters: the first runs in the campaign and ends by leaving
        // it, and so the second finds the main menu.
        foreach (var isInCampaign in (bool[])[true, false])
        {
            ScreenHelper.Instance.Trigger(PanelStates.DailyChallenge);
            _game.Advance(0.5f);
            var row = _game.Scene.Root.FindNamed("Challenge 1")!;
            Assert.Equal(isInCampaign, row.FindNamed("Claim", hiddenToo: false) is not null);
            Assert.Equal(!isInCampaign, row.AllBelow<Label>().Any(static label => label.Text == Texts.Current.Get("DailyChallenge_Item_Waits")));
            _game.Strike(Key.Escape);
            GameManager.Instance.ExitGame(save: true);
            _game.Advance(1);
        }
    }

    /// <summary>
    /// Spending is counted in the shared save and in the campaign's own. With the campaign's
    /// counter replaced in between, the shared one goes on to 300 + 40 = 340, while the new one
    /// knows only the 40.
    /// </summary>
    [Fact]
    public void Each_campaign_counts_its_own_achievements()
    {
        StatsCenter.SpentGold(300);
        SaveManager.Instance.CampaignSave!.Achievements = new(); // as in a second one
        StatsCenter.SpentGold(40);
        Assert.Equal((340, 40), (Shared.Achievements.Progress[AchievementID.TheBigSpender], SaveManager.Instance.CampaignSave.Achievements.Progress[AchievementID.TheBigSpender]));
    }

    /// <summary>
    /// All chairs but the last get a dwarf, and the last gets the race under test. One elf among
    /// them is enough to keep the progress at 0.
    /// </summary>
    [Theory]
    [InlineData("Race-Dwarf", 1)]
    [InlineData("Race-Elf", 0)]
    public void Five_of_a_kind_are_five_of_one_people(string last, int reached)
    {
        var library = GameLibrary.Instance;
        for (var chair = 0; chair < Constants.MaxPlayerCharacters; chair++)
        {
            var race = library.GetRaceByName(chair < Constants.MaxPlayerCharacters - 1 ? "Race-Dwarf" : last)!;
            // The old player leaves the chair before the new one is created for the same number.
            Party.Current.Players.Remove(chair);
            Party.Current.CreateNewPlayer(library.PlayerTypes[chair], library.PlayerClasses[chair], race, chair, brannoc: false);
        }

        // The party is looked over on this call, so the test need not wait for the game to do it
        // by itself.
        Backend.Achievements.LookAround();
        // An achievement without progress may have no entry at all, hence the default of 0.
        Assert.Equal(reached, Shared.Achievements.Progress.GetValueOrDefault(AchievementID.Specialist));
    }

    /// <summary>
    /// Both forms of the shop must count a visit that ends without buying. The progress is compared
    /// before each visit, so a visit that counted twice or not at all fails in the next round and
    /// not only in the final sum.
    /// </summary>
    [Theory]
    [InlineData(PanelStates.MallScreen)]
    [InlineData(PanelStates.ShopWide)]
    public void Whoever_only_looks_at_the_merchants_is_counted_in_the_wide_window_too(PanelStates shop)
    {
        for (var i = 0; i < 5; i++)
        {
            Assert.Equal(i, AchievementService.ProgressOf(AchievementID.ImJustLooking));
            ScreenHelper.Instance.Trigger(shop);
            _game.Frame();
            _game.Strike(Key.Escape);
            Assert.Equal(PanelStates.DungeonMasterMenu, ScreenHelper.Instance.CurrentPanelState);
        }

        Assert.Equal(5, AchievementService.ProgressOf(AchievementID.ImJustLooking));
    }

    /// <summary>
    /// The achievement must come with the very piece that fills the last slot. Each round first
    /// checks that it is still 0, then puts on one thing more.
    /// </summary>
    [Fact]
    public void Whoever_has_no_empty_slot_left_is_overdressed_at_once()
    {
        var member = Party.Current.Players.Values[0];
        member.RemoveEquippedItems(forced: true);
        // One armor, one weapon that takes two slots by itself, and as many trinkets as this
        // member has room for: together they leave nothing empty.
        Item[] things = [Thing(ItemType.Armor), Thing(ItemType.Weapon, slots: 2), .. Enumerable.Range(0, member.Equipment.TrinketSlotCount).Select(static _ => Thing(ItemType.Trinket))];
        foreach (var thing in things)
        {
            Assert.Equal(0, Shared.Achievements.Progress.GetValueOrDefault(AchievementID.DressUp));
            member.Equipment.EquipItem(thing, -1, load: false, fromInventory: false);
        }

        // Everything is taken off again before the result is read. No frame runs in between, so
        // the achievement must have been noted while equipping and not by a later look at the
        // member.
        member.RemoveEquippedItems(forced: true);
        Assert.Equal(1, Shared.Achievements.Progress[AchievementID.DressUp]);

        static Item Thing(ItemType type, int slots = 1) => new() { Name = $"{type}", ItemType = type, SlotRequirement = slots };
    }

    /// <summary>
    /// An unfinished task of the season cannot be done once the season is over and is taken away,
    /// while a finished one stays because its reward is still owed.
    /// </summary>
    [Fact]
    public void Homework_for_the_winter_ends_with_it_unless_it_is_done()
    {
        // The season depends on the date, and the fetch makes the game take note of the new one
        // before the winter tasks are put in.
        _game.Calendar.Start = new(2026, 12, 24, 12, 0, 0, TimeSpan.Zero);
        _game.Finish(Wait(Backend.SeasonalEvents.FetchOrUpdate()));
        SaveData.DailyChallenge done = new() { Id = "snowballs#1", SeasonalEvent = ISeasonalEvents.Christmas, CompletedSoFar = 2, TotalRequired = 2 };
        SaveData.DailyChallenge open = new() { Id = "snowballs#2", SeasonalEvent = ISeasonalEvents.Christmas, TotalRequired = 2 };
        Shared.ActiveDailyChallenges = [done, open];
        _game.Finish(Wait(Backend.DailyChallenge.FetchDailyChallenges()));
        // While it is winter, fetching must leave the open task alone. Without this check, the
        // test would also pass if such tasks were dropped at once.
        Assert.Contains(open, Shared.ActiveDailyChallenges);

        // From the end of December, 100 days lead into spring.
        _game.Calendar.Pass(TimeSpan.FromDays(100));
        _game.Advance(61);
        Assert.Contains(done, Shared.ActiveDailyChallenges);
        Assert.DoesNotContain(open, Shared.ActiveDailyChallenges);
    }

    /// <summary>
    /// The sentence is put together from the type, the target and the number. A target can stand in
    /// front as a plural, as with Boars, can have a sentence of its own, as with Snowball, or can
    /// be worked into the sentence, as with Mage; an empty one is left out.
    /// </summary>
    [Theory]
    [InlineData(ChallengeType.KillMonster, "", "Beat 10 monsters.")]
    [InlineData(ChallengeType.KillMonster, "Boar", "Boars: Beat 10 monsters.")]
    [InlineData(ChallengeType.UseConsumable, "Snowball", "Throw 10 snowballs.")]
    [InlineData(ChallengeType.UseConsumable, "Carrot", "Carrots: Eat or throw 10 things from the bag.")]
    [InlineData(ChallengeType.KillingClass, "Mage", "Beat 10 monsters. A Mage has to finish them off.")]
    public void A_task_says_what_it_is_about_even_without_a_text_of_its_own(ChallengeType type, string target, string task) =>
        Assert.Equal(task, DeedRow.TaskOf(new() { Type = type, ChallengeTarget = target, TotalRequired = 10 }));

    /// <summary>
    /// A task that asks for the last blow of a class is only fair if somebody of that class plays.
    /// With a table of one, the class asked for can only be that one's.
    /// </summary>
    [Fact]
    public void Only_people_at_the_table_are_asked_for_their_last_blow()
    {
        var campaign = SaveManager.Instance.CampaignSave!; // one was begun above
        var asked = new HashSet<string?>();
        foreach (var member in new[] { "Class-Mage", "Class-Cleric" })
        {
            campaign.TableCharacters = [new() { ClassName = member }];
            // Which types come up differs from day to day, so twenty days give this one the chance
            // to appear. The list is emptied each time because a full one would take no new tasks.
            for (var day = 0; day < 20; day++)
            {
                Shared.ActiveDailyChallenges.Clear();
                _game.Calendar.Pass(TimeSpan.FromDays(1));
                _game.Finish(Wait(Backend.DailyChallenge.FetchDailyChallenges()));
                // The pair of member and target is kept. A Mage asked for while only the Cleric
                // sat there would show up as a third entry. Targets are written without the Class-
                // in front.
                asked.UnionWith(Shared.ActiveDailyChallenges.Where(static challenge => challenge.Type == ChallengeType.KillingClass).Select(challenge => $"{member} {challenge.ChallengeTarget}"));
            }
        }

        Assert.Equal(["Class-Cleric Cleric", "Class-Mage Mage"], asked.Order());
    }

    /// <summary>
    /// Two tasks of the same type differ only in their target: the bread counts for the one that
    /// takes anything and not for the one that wants snowballs.
    /// </summary>
    [Fact]
    public void A_challenge_counts_what_it_asks_for_and_pays_once()
    {
        var challenge = new SaveData.DailyChallenge { Id = "snacks#1", Type = ChallengeType.UseConsumable, TotalRequired = 3, RewardGems = 7, RewardGold = 100 };
        Shared.ActiveDailyChallenges = [challenge, new() { Id = "snowballs#1", Type = ChallengeType.UseConsumable, ChallengeTarget = "Snowball", TotalRequired = 3 }];
        var (gold, bread) = (Shared.Gold, GameLibrary.Instance.FindItem("Bread Roll")!);
        StatsCenter.UsedConsumable(bread);
        // Crafting is another kind of deed and must not move a task about using things, even with
        // the same bread.
        StatsCenter.CraftedItem(bread, null, true, 5);
        // Claimed at 1 of 3, it must pay nothing: the gold stays as it was and the task stays
        // where it is.
        _game.Finish(Wait(Backend.DailyChallenge.Claim(challenge)));
        Assert.Equal((1, 0, gold), (challenge.CompletedSoFar, Shared.ActiveDailyChallenges[1].CompletedSoFar, Shared.Gold));

        // One use before and five now would make 6, but the count stops at the 3 that are
        // required.
        for (var i = 0; i < 5; i++)
            StatsCenter.UsedConsumable(bread);
        Assert.Equal(3, challenge.CompletedSoFar);
        var before = Shared.HardCurrency;
        _game.Finish(Wait(Backend.DailyChallenge.Claim(challenge)));
        // The finished task is put back as if an old save had returned it. The second claim must
        // find that it was paid already, so the purse grows by 7 and not by 14.
        Shared.ActiveDailyChallenges.Add(challenge); // a save from before
        _game.Finish(Wait(Backend.DailyChallenge.Claim(challenge)));
        Assert.Equal(before + 7, Shared.HardCurrency); // as it has promised, whatever such tasks bring by now
    }

    /// <summary>
    /// Gold from a reward is earned gold, so claiming one task moves another that collects it: 100
    /// of 500. The thing given along with it is marked as new in the bag.
    /// </summary>
    [Fact]
    public void A_reward_is_gold_that_was_earned_and_a_thing_to_look_at()
    {
        var bread = GameLibrary.Instance.FindItem("Bread Roll")!;
        // With nothing required the task is finished at once and can be claimed without playing.
        var done = new SaveData.DailyChallenge { Id = "snacks#1", TotalRequired = 0, RewardGold = 100, RewardItem = SaveManager.ItemToString(bread, 2) };
        var earning = new SaveData.DailyChallenge { Id = "gold#1", Type = ChallengeType.CollectGold, TotalRequired = 500 };
        Shared.ActiveDailyChallenges = [done, earning];
        _game.Finish(Wait(Backend.DailyChallenge.Claim(done)));
        Assert.Equal(100, earning.CompletedSoFar);
        Assert.True(NewItems.Current!.Contains(bread));
    }

    /// <summary>
    /// Gold from an exchange of diamonds and gold that comes in a bundle both go past the task,
    /// which stays at 0. The diamonds are handed out first because the exchange has to be paid for.
    /// </summary>
    [Fact]
    public void Gold_that_was_bought_is_not_earned()
    {
        var earning = new SaveData.DailyChallenge { Id = "gold#1", Type = ChallengeType.CollectGold, TotalRequired = 5000 };
        Shared.ActiveDailyChallenges = [earning];
        Purse.Current.GainHardCurrency(100);
        Assert.True(_game.Finish(GoldExchange.Buy(GoldExchange.Offers.First())));
        Assert.True(_game.Finish(Backend.Bundles.PurchaseBundle(MenuLibrary.Instance.Offers.Find(static offer => offer.Name == "starter_kit")!)));
        Assert.Equal(0, earning.CompletedSoFar);
    }

    /// <summary>
    /// The limit is the cheapest active skill the mage has learned. With exactly its cost left the
    /// mage can still use it, and nothing is counted; with one point less nothing can be used, and
    /// the count goes up.
    /// </summary>
    [Fact]
    public void Mana_is_used_up_as_soon_as_it_pays_for_nothing_any_more()
    {
        var emptied = new SaveData.DailyChallenge { Id = "empty#1", Type = ChallengeType.OutOfMana, TotalRequired = 9 };
        Shared.ActiveDailyChallenges = [emptied];
        var mage = _game.Member(GameLibrary.Instance.FindClass("Class-Mage")!, 8);
        var cheapest = mage.Skills.Where(static skill => skill is { IsPassive: false, Level: > 0 }).MinBy(static skill => skill.ManaCostWithCb)!; // mages know some
        _game.Battle.InBattle = false; // at once, not only when a fight is won
        // The mana is set before the skill is reported, so it stands for what is left after
        // paying.
        mage.SetMana(cheapest.ManaCostWithCb, instant: true);
        StatsCenter.UsedSkill(cheapest);
        Assert.Equal(0, emptied.CompletedSoFar);
        mage.SetMana(cheapest.ManaCostWithCb - 1, instant: true);
        StatsCenter.UsedSkill(cheapest);
        Assert.Equal(1, emptied.CompletedSoFar);
    }

    /// <summary>
    /// A single use of the cloth can count more than once. Three monsters stand there and 2 are
    /// expected, which is the number of boars, so monsters are counted and not uses.
    /// </summary>
    [Fact]
    public void What_the_homework_names_makes_monsters_angry_and_counts_each_of_them()
    {
        SaveData.DailyChallenge taunt = new() { Id = "taunt#1", Type = ChallengeType.Special, ChallengeTarget = SpecialDailyChallengeTargetIds.TauntMonsters, TotalRequired = 9 };
        Shared.ActiveDailyChallenges = [taunt];
        var cloth = GameLibrary.Instance.FindItem("Red Tablecloth")!; // content has it
        // The task has to name the thing that is needed, or the player could not know what to use.
        Assert.Contains(cloth.ItemName(1), DeedRow.TaskOf(taunt), StringComparison.Ordinal);
        foreach (var name in new[] { "Boar", "Bat", "Boar" })
            MonsterManager.Current.AddMonster(GameLibrary.Instance.GetMonster(name)!);
        ScreenHelper.Instance.Trigger(PanelStates.BattleMode);
        cloth.ApplyItemEffects(Party.Current.Players.Values[0], null, 1);
        Assert.Equal(2, taunt.CompletedSoFar);
    }

    /// <summary>Some monsters are special, and so is the homework about them.</summary>
    [Fact]
    public void Monsters_that_split_rise_or_blow_up_are_counted_by_whoever_has_met_them()
    {
        // One beaten Ooze in the manual is what makes the homework about splitting possible. The
        // frame after it lets the game run once before tasks are drawn.
        MonsterManual.Current!.GetMonsterInfo("Ooze")!.KillCount = 1;
        _game.Frame();
        var asked = new HashSet<string?>();
        // Sixty days of four fresh tasks give each special one that is allowed a good chance to
        // come up, and any that is not allowed as well.
        for (var day = 0; day < 60; day++)
        {
            Shared.ActiveDailyChallenges.Clear();
            _game.Calendar.Pass(TimeSpan.FromDays(1));
            _game.Finish(Wait(Backend.DailyChallenge.FetchDailyChallenges()));
            asked.UnionWith(Shared.ActiveDailyChallenges.Where(static challenge => challenge.Type == ChallengeType.Special).Select(static challenge => challenge.ChallengeTarget));
        }

        // Surviving a blast and beating the cookies early must not be asked for, since this party
        // has met no monster for either. Taunting is asked for without an entry being made here.
        Assert.Equal([SpecialDailyChallengeTargetIds.SplitMonster, SpecialDailyChallengeTargetIds.TauntMonsters], asked.Order());

        // From here on the three are set by hand, so that counting is tested apart from drawing.
        Shared.ActiveDailyChallenges = [.. new[] { SpecialDailyChallengeTargetIds.SplitMonster, SpecialDailyChallengeTargetIds.SurviveVolatileSkill, SpecialDailyChallengeTargetIds.KillCookiesBeforeRegeneration }
            .Select(static target => new SaveData.DailyChallenge { Id = target, Type = ChallengeType.Special, ChallengeTarget = target, TotalRequired = 9 })];
        StatsCenter.UsedSkill(GameLibrary.Instance.FindSkill("SplitUpHalf")!);
        // The robot dies in both rounds, but only the won battle counts as survived. The lost one
        // comes first and must leave the count at 0, so the sum is 1.
        foreach (var isWon in (bool[])[false, true])
        {
            MonsterManager.Current.AddMonster((MonsterCharacter)GameLibrary.Instance.FindMonster("Rust Robot")!);
            _game.Finish(MonsterManager.Current.LastAddedMonster!.DieRoutine()); // just added
            StatsCenter.BattleOver(3, isWon);
        }

        // The cookie stands at 5. In the first round its passive skills run and lift it to 11, so
        // it is beaten too late and does not count; in the second it falls at 5 and does.
        foreach (var hasRisen in (bool[])[true, false])
        {
            MonsterManager.Current.AddMonster((MonsterCharacter)GameLibrary.Instance.FindMonster("Gingerbread")!);
            var cookie = MonsterManager.Current.LastAddedMonster!; // just added
            cookie.SetHealth(5, instant: true);
            if (hasRisen)
                _game.Finish(cookie.UseSkillsCoroutine(cookie.PassiveTriggerEveryTurn));
            Assert.Equal(hasRisen ? 11 : 5, cookie.HpTarget);
            StatsCenter.KilledMonster(cookie);
        }

        Assert.Equal([1, 1, 1], Shared.ActiveDailyChallenges.Select(static challenge => challenge.CompletedSoFar));
    }

    /// <summary>
    /// Leaving a fight must not give back what was thrown in it, nor forget that it counted. Bag
    /// and homework lie in different files, so both are read from the disk and not from memory.
    /// </summary>
    [Fact]
    public void What_was_thrown_in_a_fight_that_is_left_is_gone_and_counts()
    {
        var (session, snowball) = (GameManager.Instance, GameLibrary.Instance.FindItem("Snowball")!);
        Bag.Current.AddItemToInventory(snowball, 9);
        Shared.ActiveDailyChallenges = [new() { Id = "snowballs#1", Type = ChallengeType.UseConsumable, ChallengeTarget = "Snowball", TotalRequired = 9 }];
        // Somebody has to choose the turns in the second fight, which is played to its end with
        // nobody at the keys.
        _game.Scene.Provide<IBattleMenu>(new AutoPlayer());
        BeginFight();
        session.ExitGame(save: true);
        _game.Advance(1);
        // Of 9 snowballs one was thrown: 8 are left, 1 is counted and nothing was beaten.
        Assert.Equal((8, 1, 0), OnDisk());
        session.ContinueGame(0, SaveManager.Instance.GetCampaignSave(0)!); // just left
        _game.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.DungeonMasterMenu, "the menu");
        BeginFight();
        // The limit is far higher than elsewhere, since a whole battle is played here.
        _game.Until(static () => BattleManager.Instance is { Outcome: not BattleOutcome.None }, "the end", 300);
        _game.Frame();
        // The saved numbers go on from the first fight: 8 less one is 7, the task stands at 2, and
        // the single monster is beaten.
        Assert.Equal((7, 2, 1), OnDisk());

        // Sets up a fight against one monster and stops at the first turn. The wait is needed
        // because a throw before anybody's turn would not belong to the battle; the time
        // afterwards lets the throw play out.
        void BeginFight()
        {
            _game.Press("Button-Battle");
            _game.Advance(0.5f);
            _game.Press("Add");
            _game.Press("Start");
            _game.Until(static () => BattleManager.Instance is { InBattle: true, ActiveCharacter: not null }, "the first turn");
            snowball.ShowFx(Party.Current.Players.Values[0], MonsterManager.Current.GetAllMonsters(includingDead: false).First());
            _game.Advance(1);
        }

        (int Snowballs, int Thrown, int Killed) OnDisk()
        {
            // The cipher is made from the same disk that holds the saves. Decrypting comes first,
            // then decoding into the two kinds of save.
            var cipher = SaveCipher.Of(_disk);
            var campaign = RecordFormat.Decode<SaveData.Campaign>(cipher.Decrypt(_disk.Files["slot-0.sav"]));
            var shared = RecordFormat.Decode<SaveData.General>(cipher.Decrypt(_disk.Files["shared.sav"]));
            return (campaign.Inventory.Where(static item => item.Name == "Snowball").Sum(static item => item.Quantity),
                shared.ActiveDailyChallenges[0].CompletedSoFar, shared.Achievements.Progress.GetValueOrDefault(AchievementID.MonstersKilled));
        }
    }

    /// <summary>
    /// The clock goes five days ahead, back, and ahead again. The first visit must not use up the
    /// real day: its homework comes again and pays the same sum. Back on the earlier day nothing
    /// new is due, and as the list was emptied, nothing is earned.
    /// </summary>
    [Fact]
    public void Homework_of_a_day_that_the_clock_has_shown_too_early_is_paid_on_that_day_too()
    {
        var rewards = new List<int>();
        foreach (var days in new[] { 5, -5, 5 })
        {
            Shared.ActiveDailyChallenges.Clear();
            _game.Calendar.Pass(TimeSpan.FromDays(days));
            _game.Advance(61);
            var before = Shared.HardCurrency;
            foreach (var homework in Shared.ActiveDailyChallenges.ToList())
            {
                homework.CompletedSoFar = homework.TotalRequired;
                _game.Finish(Wait(Backend.DailyChallenge.Claim(homework)));
            }

            // Only the difference is noted, because the purse keeps what earlier rounds brought.
            rewards.Add(Shared.HardCurrency - before);
        }

        Assert.True(rewards[0] > 0);
        Assert.Equal([rewards[0], 0, rewards[0]], rewards); // in between no new homework was due
    }

    /// <summary>
    /// Down and up again must end on the same row, and Enter then claims it. The purse was empty,
    /// so it holds exactly this reward afterwards, and 3 of 4 tasks remain.
    /// </summary>
    [Fact]
    public void The_reward_can_be_taken_with_the_keys_alone()
    {
        Shared.ActiveDailyChallenges[0].CompletedSoFar = Shared.ActiveDailyChallenges[0].TotalRequired;
        // Read beforehand, because after the claim another task stands at index 0.
        var reward = Shared.ActiveDailyChallenges[0].RewardGems;
        ScreenHelper.Instance.Trigger(PanelStates.DailyChallenge);
        _game.Advance(0.5f);
        _game.Strike(Key.Down);
        _game.Strike(Key.Up);
        _game.Strike(Key.Enter);
        _game.Advance(0.5f);
        Assert.Equal((3, reward), (Shared.ActiveDailyChallenges.Count, Shared.HardCurrency));
        _game.Strike(Key.Escape);
        Assert.NotEqual(PanelStates.DailyChallenge, ScreenHelper.Instance.CurrentPanelState);
    }

    /// <summary>
    /// The list has no buttons to walk through here, so the keys scroll it while the focus stays on
    /// the tab. Left then leads over to the tab of today's tasks.
    /// </summary>
    [Fact]
    public void Keys_read_the_hall_of_fame_and_lead_out_of_it()
    {
        var screen = ScreenHelper.Instance.GetScreen<DailyChallengeScreen>()!; // every game has it
        // The screen serves both lists, and the choice is made before it is opened.
        screen.IsForAchievements = true;
        ScreenHelper.Instance.Trigger(PanelStates.DailyChallenge);
        _game.Advance(0.5f);
        Assert.Equal("Tab-Achievements", ControllerSelector.Instance.CurrentSelection?.Name);
        Assert.InRange(Scrolled(Key.Down), 0.8f, 2);
        Assert.InRange(Scrolled(Key.PageDown), 3, 4.5f);
        _game.Strike(Key.Left);
        Assert.Equal("Tab-Today", ControllerSelector.Instance.CurrentSelection?.Name);

        // Gives the way scrolled in rows, one row being its height plus 4, so the limits hold
        // whatever size the rows have. The second of running time lets the movement come to rest
        // before it is measured.
        float Scrolled(Key key)
        {
            var view = screen.Object.FindBelow<ScrollView>()!;
            var before = view.Content.Position.Y;
            _game.Strike(key);
            _game.Advance(1);
            return (view.Content.Position.Y - before) / (DeedRow.Size.Y + 4);
        }
    }

    /// <summary>
    /// When the finished first task goes, the next one takes over its row. The bar was full a
    /// moment before and must be empty straight away, not shrink or keep the old width.
    /// </summary>
    [Fact]
    public void The_task_that_moves_up_after_a_reward_shows_its_own_progress_at_once()
    {
        Shared.ActiveDailyChallenges[0].CompletedSoFar = Shared.ActiveDailyChallenges[0].TotalRequired;
        ScreenHelper.Instance.Trigger(PanelStates.DailyChallenge);
        _game.Advance(0.5f);
        _game.Press("Claim");
        // The wait ends as soon as the task is gone, so the bar is looked at before an animation
        // would have had time to finish.
        _game.Until(static () => Shared.ActiveDailyChallenges.Count == 3, "the reward", 1);
        var bar = _game.Scene.Root.FindNamed("Challenge 1")!.AllBelow<ProgressBar>().Single();
        Assert.All(bar.Object.Children.SelectMany(static part => part.AllBelow<Sprite>()), static part => Assert.Equal(0, part.Shown.Size.X));
    }

    /// <summary>
    /// One exchange belongs to a set of tasks. The new task takes the place of the old one, is of a
    /// type that none of the four had, and cannot be exchanged again, neither by button nor by
    /// calling the service. The next day brings another exchange.
    /// </summary>
    [Fact]
    public void One_task_of_each_fresh_set_can_be_exchanged_with_a_pad_too()
    {
        // Both are copied now, since the exchange changes the list they come from.
        var (first, types) = (Shared.ActiveDailyChallenges.ToList(), Shared.ActiveDailyChallenges.Select(static task => task.Type).ToList());
        ScreenHelper.Instance.Trigger(PanelStates.DailyChallenge);
        _game.Advance(0.5f);
        // Steps down until the focus lies within the second row. The limit of nine keeps a focus
        // that never gets there from looping forever; the checks below fail then.
        for (var i = 0; i < 9 && ControllerSelector.Instance.CurrentSelection?.Object.FindAbove<DeedRow>()?.Name != "Challenge 2"; i++)
            Push(PadControl.Down);
        // The question opens with Cancel in focus, so pressing on by mistake changes nothing. It
        // also names the task in question, and only Left and a second press confirm.
        Push(PadControl.Action1);
        Assert.Equal("Button-Cancel", ControllerSelector.Instance.CurrentSelection?.Name);
        Assert.Contains(ScreenHelper.Instance.Object.FindBelow<PopupQuestion>()!.Object.AllBelow<Label>(), label => label.PlainText == DeedRow.TaskOf(first[1]));
        Push(PadControl.Left);
        Push(PadControl.Action1);
        // The three others are untouched and in order; only first[1] is missing.
        Assert.Equal([first[0], first[2], first[3]], Shared.ActiveDailyChallenges.Intersect(first));
        var other = Shared.ActiveDailyChallenges[1];
        Assert.DoesNotContain(other.Type, types);
        Assert.Null(_game.Scene.Root.FindNamed("Reroll", hiddenToo: false));
        Backend.DailyChallenge.Reroll(other);
        Assert.Same(other, Shared.ActiveDailyChallenges[1]);

        (other.CompletedSoFar, var before) = (other.TotalRequired, Shared.HardCurrency);
        _game.Finish(Wait(Backend.DailyChallenge.Claim(other)));
        Assert.Equal(before + other.RewardGems, Shared.HardCurrency);
        _game.Calendar.Pass(TimeSpan.FromDays(1));
        _game.Advance(61);
        // A finished task is not offered for exchange, since only its reward is left to take. The
        // other three are.
        Shared.ActiveDailyChallenges[0].CompletedSoFar = Shared.ActiveDailyChallenges[0].TotalRequired;
        Assert.Equal([false, true, true, true], Shared.ActiveDailyChallenges.Select(DailyChallengeService.CanReroll));

        // Press and release need a frame between them, or the game would never see the control
        // held down.
        void Push(PadControl control)
        {
            Devices.Current.PushPad(0, control, true);
            _game.Frame();
            Devices.Current.PushPad(0, control, false);
            _game.Advance(0.5f);
        }
    }

    /// <summary>
    /// What has been paid is remembered with the saves, not in the running service. After they are
    /// replaced by empty ones, the same roll reaches the achievement anew and pays its 2 diamonds
    /// again.
    /// </summary>
    [Fact]
    public void An_achievement_reached_again_with_other_saves_is_paid_at_once()
    {
        StatsCenter.RolledDice(1);
        _game.Frame();
        Assert.Equal(2, Shared.HardCurrency);
        SaveManager.Instance.ReplaceSaves(new(new(), [], new() { FileName = LedgerState.LedgerFileName }));
        _game.Advance(1);
        var before = Shared.HardCurrency;
        StatsCenter.RolledDice(1);
        _game.Frame();
        Assert.Equal(before + 2, Shared.HardCurrency);
    }

    /// <summary>
    /// Two games run one after the other on the same disk. The rolls pay 2 in the first and nothing
    /// in the second. 9000 gold is not enough alone, but 18000 over both runs is, and brings 50: so
    /// 52 and not 54.
    /// </summary>
    [Fact]
    public void An_achievement_pays_once_in_a_players_life()
    {
        // A disk of its own, since the game from the constructor is already using the other.
        var disk = new MemoryDisk();
        var paid = new List<AchievementID>();
        for (var run = 0; run < 2; run++)
        {
            using var game = new TestGame().RollFreely().StartGame(disk);
            Backend.Achievements.Paid += achievement => paid.Add(achievement.Id);
            StatsCenter.RolledDice(1);
            StatsCenter.RolledDice(1);
            StatsCenter.SpentGold(9000);
            game.Frame();
            Assert.Equal(run == 0 ? 2 : 52, Shared.HardCurrency);
        }

        Assert.Equal([AchievementID.Unlucky, AchievementID.TheBigSpender], paid);
    }

    /// <summary>
    /// The notice must not cover anything that has to be read. It waits for the end of a talk,
    /// gives way when a new one begins, and is not repeated after it has been seen once.
    /// </summary>
    [Fact]
    public void Word_of_an_achievement_waits_while_anything_else_is_to_be_read_and_comes_once()
    {
        var card = Scene.Current.Root.FindBelow<AchievementNotice>()!.Object.FindBelow<Sprite>()!; // every game has one
        Talk();
        StatsCenter.RolledDice(1);
        _game.Advance(5);
        Assert.False(IsShown());

        EndTalk();
        _game.Until(IsShown, "word of it");
        Talk();
        // Including the half second inside Talk, it stays for about a second after the talk has
        // begun and is gone a second later.
        _game.Advance(0.5f);
        Assert.True(IsShown()); // it can be read
        _game.Advance(1);
        Assert.False(IsShown());

        EndTalk();
        // Looked at in small steps over four seconds, because a single check at the end would miss
        // a notice that came and went.
        for (var i = 0; i < 40; i++)
        {
            _game.Advance(0.1f);
            Assert.False(IsShown());
        }

        // The next achievement is held back on the search and crafting screens, and time spent
        // there does not use it up. The shop lets it through.
        ScreenHelper.Instance.Trigger(PanelStates.Search);
        StatsCenter.SpentGold(9001);
        _game.Advance(5);
        Assert.False(IsShown());
        ScreenHelper.Instance.Trigger(PanelStates.Crafting);
        _game.Advance(5);
        Assert.False(IsShown());
        ScreenHelper.Instance.Trigger(PanelStates.MallScreen);
        _game.Until(IsShown, "word of it in the shop, where most gold is spent", 3);
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        // The celebration of new levels sends the notice away as well.
        GameManager.Instance.Run(GreatMoment.NewLevels([.. Party.Current.Players.Values]));
        _game.Advance(1.5f);
        Assert.False(IsShown());

        void Talk()
        {
            TestGame.Chat.AddChat([Script.Line("SE05_Duel_Initial_2", "SecretEncounters")!]);
            _game.Advance(0.5f);
        }

        static void EndTalk()
        {
            TestGame.Chat.GoToNextChat();
            TestGame.Chat.GoToNextChat();
            ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        }

        // Being active is not enough, as the card can lie outside the picture. Places are counted
        // from the middle, so the left edge is at minus half the width: with a canvas of 1000,
        // anything beyond -500 counts as shown.
        bool IsShown() => card.IsActiveInScene && card.Object.ScenePosition.X > -Devices.Current.Window.CanvasSize.X / 2;
    }

    /// <summary>
    /// Outside the season the knight can be used nowhere and says so. In the season it works, and
    /// claiming twice gives 4 + 6 = 10 snowballs, not 20.
    /// </summary>
    [Fact]
    public void In_winter_each_campaign_gets_its_gifts_once()
    {
        var knight = GameLibrary.Instance.FindItem("Gingerbread Knight")!;
        Assert.Equal((false, false, false), (ISeasonalEvents.ChristmasActive, knight.UsableInsideBattle, knight.UsableOutsideBattle));
        Assert.Contains(ItemStatsDisplay.AllLinesOf(knight, comparison: null), static line => line.LabelText == "Rests until winter");
        var numbers = GameConfiguration.Current;
        // The configuration is copied with other gifts, so the sum does not hang on the real
        // numbers. The same item is listed twice to show that both entries are given.
        _game.Scene.Provide(numbers with { SeasonalEvents = numbers.SeasonalEvents with { FreeItems = [new() { ItemId = "Snowball", Amount = 4 }, new() { ItemId = "Snowball", Amount = 6 }] } });
        _game.Calendar.Start = new(2027, 1, 2, 12, 0, 0, TimeSpan.Zero);
        _game.Advance(61);
        Assert.Equal((true, true, true), (ISeasonalEvents.ChristmasActive, knight.UsableInsideBattle, knight.UsableOutsideBattle));
        for (var i = 0; i < 2; i++)
            Backend.SeasonalEvents.TryClaimChristmasItems();
        var snowball = GameLibrary.Instance.FindItem("Snowball")!;
        Assert.Equal((10, true), (Bag.Current.ItemInventory[snowball], NewItems.Current!.Contains(snowball)));

        // The board tells what the king will be, whenever he is taken on.
        var king = GameLibrary.Instance.GetQuest("HEC1MQ01")!;
        // The quest's level follows the party, within two levels either way. It is read before the
        // quest is taken and must be the same afterwards, for a weak party and for a strong one.
        foreach (var level in new[] { 7, 21 })
        {
            foreach (var member in Party.Current.Players.Values)
                member.Level = level;
            var told = king.Level;
            QuestBook.Current.TakeQuest(king);
            Assert.Equal((told, true), (QuestBook.Current.CurrentQuest!.Level, Math.Abs(told - level) < 3));
            // Cleared so that the quest can be taken anew in the next round.
            QuestBook.Current.CurrentQuest = null;
        }

        // Five days after 2 January the season is over.
        _game.Calendar.Pass(TimeSpan.FromDays(5));
        Assert.False(ISeasonalEvents.ChristmasActive);
    }

    /// <summary>
    /// The bag is filled with one each of as many different items as it has slots, so the gift
    /// cannot go in. It must land in the stash, and the player must be told.
    /// </summary>
    [Fact]
    public void A_winter_gift_that_finds_no_room_is_said_to_be_in_the_stash()
    {
        foreach (var item in GameLibrary.Instance.Items.Where(static item => item.AvailableInGachaChest).Take(Bag.InventorySlots))
            Bag.Current.AddItemToInventory(item, 1, ignoreNotice: true);
        _game.Calendar.Start = new(2027, 1, 2, 12, 0, 0, TimeSpan.Zero);
        _game.Advance(61);
        Assert.True(Backend.SeasonalEvents.TryClaimChristmasItems());
        Assert.Equal(10, Bag.Current.ItemStash[GameLibrary.Instance.FindItem("Snowball")!]);
        // The menu is left and entered again, and the news is expected after that.
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        _game.Until(() => _game.Scene.Root.AllBelow<Label>(hiddenToo: false).Any(static label => label.PlainText.Contains("sent to the stash.", StringComparison.Ordinal)), "the news", 5);
    }

    /// <summary>
    /// The level is settled when the quest is taken and must survive both the end of the season and
    /// the next winter. From 2 January, 6 days lead out of it, and 354 more reach 28 December.
    /// </summary>
    [Fact]
    public void The_king_of_the_winter_stays_as_strong_as_he_was_when_his_season_ends()
    {
        _game.Calendar.Start = new(2027, 1, 2, 12, 0, 0, TimeSpan.Zero);
        _game.Advance(61);
        QuestBook.Current.TakeQuest(GameLibrary.Instance.GetQuest("HEC1MQ01")!);
        var level = QuestBook.Current.CurrentQuest!.Level;
        // If the level were 12 anyway, the checks below could not tell a kept level from one that
        // fell back.
        Assert.NotEqual(12, level); // the usual one
        foreach (var (days, isWinter) in new[] { (6, false), (354, true) })
        {
            _game.Calendar.Pass(TimeSpan.FromDays(days));
            _game.Advance(61);
            Assert.Equal((isWinter, level), (ISeasonalEvents.ChristmasActive, QuestBook.Current.CurrentQuest.Level));
        }
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Finish is used with tasks that give a result, so a plain one gets a result here. A failure
    /// still comes out, because the task is awaited.
    /// </summary>
    private static async Task<bool> Wait(Task task)
    {
        await task;
        return true;
    }
}
