/*
 * Plays a campaign, ends the game and opens another on the same disk, to check what comes back and
 * what must not. Most tests use Begin for a campaign in slot 0 with two jugglers, close the window
 * to have it saved, then call Open and Continue and compare. Describe turns the session into a
 * text for that comparison. Open has to add the invented people, races and class to the library
 * anew, since only the disk outlives a game. Some tests change the save itself between two games
 * instead, to imitate old records or content that has been renamed.
 */
namespace FiveChairs.Game.Tests;

public class ContinuedCampaignTests
{
    /// <summary>
    /// The test runner creates a new instance for each test case, so no case sees the saves of
    /// another, while the games within one case share them.
    /// </summary>
    private readonly MemoryDisk _disk = new();

    [Fact]
    public void Closing_the_window_keeps_everything_as_it_was()
    {
        string before;
        using (var game = Begin())
        {
            var session = GameManager.Instance;
            var hero = Party.Current.Players.Values[0];
            var sword = Item("Greatsword").GetCopyWithModifiers("", 2);
            hero.Equipment.EquipItem(sword, -1, load: false, fromInventory: false);
            hero.Level = 4;
            hero.Experience = 17;
            hero.Skills[1].LearntLevel = 3;
            hero.SetHealth(hero.MaxHP - 5, instant: true);
            Party.Current.Players.Values[1].IsDead = true;
            Bag.Current.AddItemToInventory(Item("Carrot"), 12);
            Bag.Current.AddItemToStash(Item("Lettuce"), 3);
            // The second member, who is also dead, goes to the tavern, so the save has to bring
            // back somebody in both places.
            Party.Current.RemoveCharacterFromGroup(Party.Current.Players.Values[1].SeatIndex, 0);
            SaveManager.Instance.SharedSave.Gold = 777;
            // Taken while this game still runs, because Describe reads the current session, party
            // and bag.
            before = Describe(session);
            Devices.Current.Window.Close();
        }

        using var next = Open();
        Continue(next);
        Assert.Equal(before, Describe(GameManager.Instance));
    }

    /// <summary>
    /// Closes the window every half second from a new campaign through a battle to its end, and
    /// keeps the disk as it was each time. Every one of those disks must then open in a state from
    /// the safe list, never in something halfway between.
    /// </summary>
    [Fact]
    public void The_window_can_be_closed_at_any_moment()
    {
        // The first list holds the states that may come back, the second what was on the disk at
        // each closing.
        List<string> safe = [];
        List<(string Moment, MemoryDisk Disk)> saves = [];
        using (var game = new TestGame().RollFreely())
        {
            game.Scene.Provide<IBattleMenu>(new AutoPlayer());
            game.StartGame(_disk);
            GameManager.Instance.CreateNewGame(0);
            Bag.Current.AddItemToInventory(Item("Carrot"), 4);
            safe.Add(Describe(GameManager.Instance));
            Play(() => ScreenHelper.Instance.CurrentPanelState == PanelStates.DungeonMasterMenu);
            game.Press("Button-Battle");
            game.Advance(0.5f);
            game.Press("Add");
            game.Press("Start");
            Play(() => ScreenHelper.Instance.CurrentPanelState == PanelStates.Victory);
            game.Advance(2);
            ScreenHelper.Instance.GetScreen<VictoryScreen>()?.Close();
            game.Until(() => BattleManager.Instance is { InBattle: false }, "the end of the battle");
            safe.Add(Describe(GameManager.Instance));
            Play(() => !DrawBackground.ChangingBackground);

            // Runs at least once, and so also tries the moment at which the condition already
            // holds.
            void Play(Func<bool> isOver)
            {
                do
                {
                    game.Advance(0.5f);
                    // While the fight is undecided, its present state is one that may come back,
                    // so it joins the list.
                    if (BattleManager.Instance is { IsUndecided: true })
                        safe.Add(Describe(GameManager.Instance));
                    Devices.Current.Window.Close();
                    var copy = new MemoryDisk();
                    // The files are copied entry by entry, because the next closing writes to the
                    // same disk again.
                    foreach (var (name, bytes) in _disk.Files)
                        copy.Files.Add(name, bytes);
                    saves.Add(($"{ScreenHelper.Instance.CurrentPanelState} {Clock.Current.Game:0.0}", copy));
                }
                while (!isOver());
            }
        }

        // Makes sure that the battle changed something; otherwise the comparisons below would
        // prove nothing.
        Assert.NotEqual(safe[0], safe[^1]);
        foreach (var (moment, disk) in saves)
        {
            using var game = new TestGame().RollFreely().StartGame(disk);
            Continue(game);
            // Any safe state will do, not just the one nearest to the moment; the message names
            // screen and time.
            Assert.True(safe.Contains(Describe(GameManager.Instance)), $"{moment}: {Describe(GameManager.Instance)}");
        }
    }

    /// <summary>
    /// The dice are thrown before the window is closed, and their outcome has to stand afterwards.
    /// The game is opened three times more: to meet the attackers, to meet them again and win, and
    /// to see that they are gone. Whoever got lost finds the encounter with the horse instead of a
    /// fight.
    /// </summary>
    [Theory]
    [InlineData(2)] // ambushed
    [InlineData(1)] // lost
    [InlineData(null)] // in tents, where nobody kept watch
    public void Whoever_closes_the_window_over_the_dice_of_a_journey_or_a_night_meets_what_they_said(int? die)
    {
        (string Place, int Gold) paid;
        using (var game = Begin())
        {
            SaveManager.Instance.SharedSave.Gold = 500;
            Journey.Current.ChangePlace("Place_SpawnPointVillage");
            // The only encounter to choose from, so getting lost has a known outcome.
            GameManager.Instance.CurrentCampaign?.EncounterNames = ["SE01_GotLost_Horse"];
            var trip = new Trip(new([new(Journey.Current.CurrentPlace!, GameLibrary.Instance.GetPlace("Place_Meadows", returnDefaultIfNull: false)!, TravelMethod.ByRoad)])); // both are in the content
            trip.Ride(die);
            if (die is null)
                Night.Begin().Watch([false, false]);
            // Place and gold after the journey. They must be the same in each later game, so the
            // trip is neither undone nor paid for twice.
            paid = (Journey.Current.Place, SaveManager.Instance.SharedSave.Gold);
            Devices.Current.Window.Close();
        }

        // Not even by closing it again in the middle of the fight: the same ones are there again.
        string? attackers = null;
        foreach (var isOver in new[] { false, true })
        {
            // The second time other dice are used, so equal attackers can only come from the save
            // and not from equal luck.
            using var game = Open(seed: isOver ? 2 : 1);
            game.Scene.Provide<IBattleMenu>(new AutoPlayer());
            Continue(game);
            if (die == 1)
                Assert.Equal("SE01_GotLost_Horse", QuestBook.Current.CurrentSecretEncounter?.Name);
            else
            {
                game.Until(static () => BattleManager.Instance is { InBattle: true }, "the ambush", 10);
                var now = string.Join(' ', MonsterManager.Current.GetAllMonsters(includingDead: false).Select(static monster => monster.Name));
                // The first round notes the names, the second compares its own with them.
                Assert.Equal(attackers ??= now, now);
            }

            Assert.Equal(paid, (Journey.Current.Place, SaveManager.Instance.SharedSave.Gold));
            // Only the second round fights to the end; the first closes the window in the middle.
            if (isOver && die != 1)
                game.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.Victory, "the victory", 200);
            Devices.Current.Window.Close();
        }

        using var last = Open();
        Continue(last);
        last.Advance(5);
        // A fight that has been won must not start again from the save.
        Assert.False(BattleManager.Instance is { InBattle: true });
    }

    [Fact]
    public void Whoever_left_an_encounter_at_its_question_reads_it_again()
    {
        // The first round creates the encounter and leaves at its question; the second finds it in
        // the save and has to arrive at the same question.
        foreach (var isFirst in new[] { true, false })
        {
            using var game = isFirst ? Begin() : Open();
            if (isFirst)
                QuestBook.Current.CreateSecretEncounter("SE04_Genie");
            else
                Continue(game);
            new Robot(game.Scene, new([])).PlayUntil(static () => ChatManager.Instance is { IsChoosing: true });
            game.Advance(1);
            Assert.StartsWith("One left", ChatBalloon.Shown?.ShownOptions.Text, StringComparison.Ordinal);
            Devices.Current.Window.Close();
        }
    }

    /// <summary>
    /// With everybody dead GoOn returns false, and with the party in another place than the attack
    /// it returns true. The boar must be forgotten in both cases.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Attackers_wait_neither_for_the_fallen_nor_for_whoever_has_gone_elsewhere(bool isLost)
    {
        using var game = Begin();
        Journey.Current.ChangePlace("Place_Meadows");
        // The attack is written into the campaign by hand, as if it had happened on the road
        // through the meadows.
        var campaign = SaveManager.Instance.CampaignSave!; // begun above
        (campaign.AheadOnRoad, campaign.Attackers) = (Trip.Attack, ["Boar"]);
        if (isLost)
            Party.Current.GetAlivePlayers().ForEach(static member => member.IsDead = true);
        else
            Journey.Current.ChangePlace("Place_SpawnPointVillage");

        Assert.Equal(!isLost, Trip.GoOn());
        Assert.DoesNotContain("Boar", campaign.Attackers);
    }

    [Fact]
    public void An_attack_is_over_when_the_player_leaves_before_he_has_seen_who_it_is()
    {
        using var game = Begin();
        Journey.Current.ChangePlace("Place_Meadows");
        var battle = BattleManager.Instance!; // part of every game
        battle.StartRandomEncounter("", 0.1f);
        Assert.True(battle.IsAmbushing);
        // Leaves while the ambush is still being prepared, before any fight has begun.
        GameManager.Instance.ExitGame(save: true);
        Assert.False(battle.IsAmbushing);
    }

    [Fact]
    public void Experience_that_is_still_being_counted_is_kept_and_may_bring_a_level()
    {
        using (Begin())
        {
            // The window closes without any time passing, so the points are still in GainedXP when
            // they are saved.
            Party.Current.Players.Values[0].GainExp(70);
            Devices.Current.Window.Close();
        }

        using var game = Open();
        Continue(game);
        var hero = Party.Current.Players.Values[0];
        // The 70 points bring the second level and leave 10, so 60 went into the rise, and nothing
        // remains to be counted.
        Assert.Equal((2, 10, 0), (hero.Level, hero.Experience, hero.GainedXP));
    }

    [Fact]
    public void Skills_that_only_New_Game_Plus_can_teach_keep_their_owner_healthy()
    {
        string before;
        using (Begin())
        {
            SaveManager.Instance.CampaignSave!.NewGamePlus = 2; // begun above
            var hero = Party.Current.Players.Values[0];
            // Gives 39 levels worth 100 to 3,900 health, of which level 30 is learnt below.
            hero.Skills[0] = Toughness(hero, SkillsEnum.Hp, [.. Enumerable.Range(1, 39).Select(static level => level * 100f)]);
            hero.Skills[0].LearntLevel = 30;
            // The stats come first, because healing fills up to a maximum that must already
            // include the skill.
            hero.UpdateStats();
            hero.FullHeal();
            before = Describe(GameManager.Instance);
            Devices.Current.Window.Close();
        }

        using var game = Open();
        // Has to happen before continuing: the new library knows only a plain Catch, with which
        // the maximum health would fall short of what was noted.
        TeachJugglers(SkillsEnum.Hp, [.. Enumerable.Range(1, 39).Select(static level => level * 100f)]);
        Continue(game);
        Assert.Equal(before, Describe(GameManager.Instance));
    }

    [Fact]
    public void A_ring_for_which_the_game_no_longer_has_a_pocket_is_not_lost()
    {
        using (Begin())
        {
            var hero = Party.Current.Players.Values[0];
            // One pocket more than usual, which makes room for the fourth ring.
            hero.Skills[0] = Toughness(hero, SkillsEnum.ExtraTrinketSlots, [1]);
            hero.Skills[0].LearntLevel = 1;
            foreach (var ring in Rings())
                hero.Equipment.EquipItem(ring, -1, load: false, fromInventory: false);
            // Makes sure that all four are really worn before the game is saved.
            Assert.Equal(4, hero.EquippedItemsCount);
            Devices.Current.Window.Close();
        }

        using var game = Open();
        Continue(game); // jugglers have only the usual pockets here
        Assert.All(Rings(), static ring => Assert.True(Bag.Current.PlayerHasItem(ring), ring.Name));

        // Looks into the library of whichever game is open, so the rings compared later are the
        // new game's own and not objects of the old one.
        static IEnumerable<Item> Rings() => GameLibrary.Instance.Items.Where(static item => item.ItemType == ItemType.Trinket).Take(4);
    }

    [Fact]
    public void The_quest_in_progress_goes_on()
    {
        using (Begin())
        {
            // A copy, so that the progress isn't written into the library's template.
            var quest = GameLibrary.Instance.GetQuest("C1MQ01_Slay")!.Copy(); // in the content
            QuestBook.Current.CurrentQuest = quest;
            (quest.QuestState, quest.NumPartyDeaths, quest.CurrentHowMany, quest.HalfwayOver) = (QuestState.Started, 1, 2, true);
            Devices.Current.Window.Close();
        }

        using (var game = Open())
        {
            Continue(game);
            var quest = QuestBook.Current.CurrentQuest;
            Assert.Equal(("C1MQ01_Slay", QuestState.Started, 1, 2, true), (quest?.Name, quest?.QuestState, quest?.NumPartyDeaths, quest?.CurrentHowMany, quest?.HalfwayOver));
            // The window isn't closed after this, so the test itself asks for no further saving;
            // the quest must be gone from the disk all the same.
            MasterManager.Instance?.AbandonQuest();
            game.Frame();
        }

        using var last = Open();
        Continue(last);
        Assert.Null(QuestBook.Current.CurrentQuest);
    }

    /// <summary>
    /// The save says in each case that the master is away. For the follow-up it depends on whether
    /// its opening talk is over: untold, it brings him back, told, it leaves him away. In an
    /// ordinary quest he is there whatever was saved.
    /// </summary>
    [Theory]
    [InlineData("C6MQ01_Battle_FollowUp", false, true)] // it begins anew, and he leaves in it
    [InlineData("C6MQ01_Battle_FollowUp", true, false)]
    [InlineData("C6MQ01_Battle_Aloud", false, false)]
    [InlineData("C6MQ01_Battle_Wait", true, false)]
    [InlineData("C1MQ01_Slay", true, true)] // whatever an older save says
    public void The_game_master_stays_away_until_the_story_brings_him_back(string quest, bool isTold, bool isThere)
    {
        using (Begin())
        {
            var current = QuestBook.Current.CurrentQuest = GameLibrary.Instance.GetQuest(quest)!.Copy(); // in the content
            current.QuestState = QuestState.Started;
            (current.InitialChatOver, GameManager.Instance.IsMasterEnabled) = (isTold, false);
            Devices.Current.Window.Close();
        }

        using var game = Open();
        Continue(game);
        Assert.Equal(isThere, GameManager.Instance.IsMasterEnabled);
    }

    [Fact]
    public void A_campaign_that_fails_to_open_leaves_the_table_free_for_the_next_try()
    {
        string before;
        using (Begin())
        {
            before = Describe(GameManager.Instance);
            Devices.Current.Window.Close();
        }

        using var game = Open();
        game.Expected.Add("Failed to continue campaign");
        var oswin = GameLibrary.Instance.PlayerTypes.Find(static person => person.Name == "Oswin")!; // one of our own
        var library = GameLibrary.Instance.PlayerTypes;
        // The entry is emptied in place instead of removed, so that loading fails outright. A name
        // that is merely missing is something the game copes with, as another test here shows.
        library[library.IndexOf(oswin)] = null!; // Mira sits already when this is noticed
        Choose();
        // Nobody may be left at the table, not even Mira, or the next try would find her chair
        // taken.
        Assert.Equal((PanelStates.Popup, 0, false), (ScreenHelper.Instance.CurrentPanelState, Party.Current.AllPlayers.Count, GameManager.Instance.IsCampaignLoaded));
        game.CloseDialogs(); // the player has read why
        Assert.Equal(PanelStates.MainMenu, ScreenHelper.Instance.CurrentPanelState);

        // Looks for the empty entry and puts Oswin back in the same place.
        library[library.IndexOf(null!)] = oswin;
        Choose();
        // The second try, in the same running game, must give the campaign exactly as it was
        // saved.
        Assert.Equal(before, Describe(GameManager.Instance));

        // Takes the way through the screen instead of Continue, so that the popup and the return
        // to the main menu are tested too.
        void Choose()
        {
            ScreenHelper.Instance.Trigger(PanelStates.LoadGame);
            game.Frame();
            ScreenHelper.Instance.GetScreen<LoadGameScreen>()?.ChooseButton(0);
            game.Advance(2);
        }
    }

    [Fact]
    public void What_nobody_has_looked_at_stays_marked()
    {
        using (Begin())
        {
            StatsCenter.PartyGainedNewItem(Item("Greatsword"), 1);
            StatsCenter.PartyGainedNewItem(Item("Carrot"), 1);
            // Only the carrot is looked at, so the sword alone must still be marked in the next
            // game.
            NewItems.Current?.See(Item("Carrot"));
            Devices.Current.Window.Close();
        }

        using var game = Open();
        Continue(game);
        Assert.Equal((true, false), (NewItems.Current?.Contains(Item("Greatsword")), NewItems.Current?.Contains(Item("Carrot"))));
    }

    [Fact]
    public void A_party_that_waits_in_the_tavern_gets_no_strangers()
    {
        using (Begin())
        {
            // Chairs 1 and 3 are those that Begin fills, so the table is now empty.
            Party.Current.RemoveCharacterFromGroup(1, 0);
            Party.Current.RemoveCharacterFromGroup(3, 0);
            Devices.Current.Window.Close();
        }

        using var game = Open();
        Continue(game);
        // The empty table must stay empty, with both members still in the tavern.
        Assert.Equal((0, 2), (Party.Current.Players.Count, Party.Current.TavernPlayers.Count));
    }

    [Fact]
    public void A_reward_reaches_each_campaign_once()
    {
        using (Begin())
        {
            SaveManager.Instance.SharedSave.RewardedItems.Add(new() { Name = "Carrot", Quantity = 2 });
            // The game is left by losing the focus here, and the reward has to be on the disk
            // after that.
            Devices.Current.Window.Focus(false);
        }

        for (var i = 0; i < 2; i++)
        {
            using var game = Open();
            Continue(game);
            // Two carrots in both rounds: the second opening must not add another two, and slot 0
            // stands just once among those served.
            Assert.Equal(2, Bag.Current.ItemInventory[Item("Carrot")]);
            Assert.Equal([0], SaveManager.Instance.SharedSave.RewardedItems[0].GivenToSave);
        }
    }

    [Fact]
    public void A_treasure_that_was_bought_elsewhere_and_finds_no_room_is_said_to_be_in_the_stash()
    {
        using (Begin())
        {
            // Fills the bag with as many different things as it has slots, so that the treasure
            // finds no place.
            foreach (var item in GameLibrary.Instance.Items.Where(static item => item.AvailableInGachaChest).Take(Bag.InventorySlots))
                Bag.Current.AddItemToInventory(item, 1, ignoreNotice: true);
            MagazineInfo.AddMagazineContentUnlocked("Mag1_Article1");
            Devices.Current.Window.Focus(false);
        }

        using var game = Open();
        Continue(game);
        Assert.Equal(1, Bag.Current.ItemStash[Item("Ladybird of Life")]);
        // Searches the visible labels only, since the player has to be able to read the news.
        game.Until(static () => Scene.Current.Root.AllBelow<Label>(hiddenToo: false).Any(static label => label.PlainText.Contains("sent to the stash.", StringComparison.Ordinal)), "the news", 5);
    }

    [Fact]
    public void Odd_old_records_lose_nobody()
    {
        using (var game = Begin())
        {
            var campaign = SaveManager.Instance.CampaignSave!; // begun above
            // Three people of one unknown name, two of them on the same chair and the third on
            // chair 9, with some levels and points below zero.
            campaign.TableCharacters =
            [
                new() { CharacterName = "x", ClassName = "Juggler", Position = 1, Level = 4 },
                new() { CharacterName = "x", Position = 1, Level = -1, XP = -50, RaceName = "Race-Elf", SkillLevels = [2, 3] },
                new() { CharacterName = "x", Position = 9, Level = -1, RaceName = "Race-Human" },
            ];
            campaign.Inventory = [.. GameLibrary.Instance.Items.Take(20).Select(item => new SaveData.Item { Name = item.Name, Quantity = 1 })];
            campaign.Inventory.Add(new() { Name = "No such thing", Quantity = 1 });
            campaign.UnlockedRecipes = ["Kimono", "Kimono"];
            // Written directly and without closing the window, so that the running game doesn't
            // put its own party in place of these records.
            SaveManager.Instance.WriteSlot(campaign);
        }

        using var next = Open();
        next.Expected.AddRange(["No such thing", "Somebody in the party is \"x\""]);
        Continue(next);
        // One person gets a chair and the other two wait in the tavern, so nobody is dropped.
        Assert.Equal((1, 2), (Party.Current.Players.Count, Party.Current.TavernPlayers.Count));
        Assert.Equal([4, 6, 4], Party.Current.AllPlayers.Select(member => member.Level));
        // The 20 known things are split into 18 in the bag and 2 in the stash; the unknown one is
        // in neither.
        Assert.Equal((18, 2), (Bag.Current.ItemInventory.Count, Bag.Current.ItemStash.Count));
        Assert.Single(SaveManager.Instance.CampaignSave!.UnlockedRecipes, "Kimono"); // continued
    }

    /// <summary>
    /// Renames things in the save so that the library doesn't know them, plays and saves once in
    /// that state, then gives them their names back. What was unknown in between must not have been
    /// lost by the saving.
    /// </summary>
    [Fact]
    public void What_the_game_does_not_know_at_the_moment_comes_back_with_its_template()
    {
        using (Begin())
        {
            Bag.Current.AddItemToInventory(Item("Carrot"), 5);
            Bag.Current.AddItemToInventory(Item("Rusty Rapier").GetCopyWithModifiers("Thunderstruck Stone", 2), 1);
            Party.Current.Players.Values[0].Equipment.EquipItem(Item("Greatsword"), -1, load: false, fromInventory: false);
            QuestBook.Current.CurrentQuest = GameLibrary.Instance.GetQuest("C1MQ01_Slay")!.Copy(); // in the content
            QuestBook.Current.CurrentQuest.QuestState = QuestState.Started;
            Devices.Current.Window.Close();
        }

        Rename("Carrot", "Carrrot", "Greatsword", "Gratesword", "Thunderstruck Stone", "Thunderstuck Stone", "C1MQ01_Slay", "C1MQ01_Sly");
        using (var game = Open())
        {
            game.Expected.Add("which the game doesn't know");
            Continue(game);
            // Only the rapier is left in the bag: it keeps its enchantment of 2 but shows no
            // charm, as that is unknown too.
            Assert.Equal((2, ""), (Assert.Single(Bag.Current.ItemInventory).Key.RawEnchantmentLevel, Bag.Current.ItemInventory.Keys.First().CharmItemPrefix));
            Assert.Null(QuestBook.Current.CurrentQuest);
            // Something new from the game in between, which has to be kept together with what is
            // unknown.
            Bag.Current.AddItemToInventory(Item("Lettuce"), 1);
            game.Advance(1);
            Devices.Current.Window.Close();
        }

        // The same pairs the other way round, so that the save again names what the library has.
        Rename("Carrrot", "Carrot", "Gratesword", "Greatsword", "Thunderstuck Stone", "Thunderstruck Stone", "C1MQ01_Sly", "C1MQ01_Slay");
        using var last = Open();
        Continue(last);
        Assert.Equal((5, 1), (Bag.Current.ItemInventory[Item("Carrot")], Bag.Current.ItemInventory[Item("Lettuce")]));
        Assert.Contains(Item("Rusty Rapier").GetCopyWithModifiers("Thunderstruck Stone", 2), Bag.Current.ItemInventory);
        // The sword was in a hand when it became unknown, and comes back to the stash.
        Assert.Equal((1, "C1MQ01_Slay"), (Bag.Current.ItemStash[Item("Greatsword")], QuestBook.Current.CurrentQuest?.Name));

        void Rename(params string[] names)
        {
            // No game is open now, so the save is decrypted and decoded here, changed, and put
            // back in the same form.
            var cipher = SaveCipher.Of(_disk);
            var save = RecordFormat.Decode<SaveData.Campaign>(cipher.Decrypt(_disk.Files["slot-0.sav"]));
            foreach (var item in save.Inventory.Concat(save.Stash).Concat(save.TableCharacters.SelectMany(member => member.Weapons)))
                (item.Name, item.Charm) = (New(item.Name), New(item.Charm));
            save.CurrentQuest!.Name = New(save.CurrentQuest.Name); // given above
            _disk.Files["slot-0.sav"] = cipher.Encrypt(RecordFormat.Encode(save));

            // Names come in pairs of old and new, so only a hit at an even index counts: "Carrot"
            // at 0 becomes names[1]. A new name, one that isn't listed, or null is returned as it
            // is.
            string? New(string? name) => Array.IndexOf(names, name) is >= 0 and var at && at % 2 == 0 ? names[at + 1] : name;
        }
    }

    [Theory]
    [InlineData("Mira")]
    [InlineData("Juggler")]
    [InlineData("Race-Elf")]
    public void Somebody_whose_name_is_mistyped_in_the_content_comes_back_once_it_is_mended(string name)
    {
        string before;
        using (Begin())
        {
            var hero = Party.Current.Players.Values[0];
            (hero.Level, hero.Skills[0].LearntLevel, hero.Skills[2].LearntLevel) = (5, 1, 2);
            before = Describe();
            Devices.Current.Window.Close();
        }

        // Two evenings, because the second opens a save that was written while the name was
        // unknown, which is where it could get lost.
        for (var evening = 0; evening < 2; evening++)
        {
            using var game = Open();
            game.Expected.Add($"Somebody in the party is \"{name}\", which the game doesn't know");
            var library = GameLibrary.Instance;
            // The name belongs to a person, a class or a race; the two calls that don't fit remove
            // nothing.
            library.PlayerTypes.RemoveAll(person => person.Name == name);
            library.PlayerClasses.RemoveAll(type => type.Name == name);
            library.PlayerRaces.RemoveAll(race => race.Name == name);
            Continue(game);
            Assert.DoesNotContain(name, Describe());
            // Levels learnt in another class in the meantime must not end up among the juggler's
            // own, which are compared at the end.
            if (name == "Juggler")
                Party.Current.Players.Values[0].Skills[0].LearntLevel++; // one that no juggler has
            game.Frame();
            Devices.Current.Window.Close();
        }

        using var last = Open();
        Continue(last);
        Assert.Equal(before, Describe());

        static string Describe()
        {
            var hero = Party.Current.Players.Values[0];
            // The levels are left out for any other class, since its skills aren't those of the
            // juggler.
            var skills = hero.CharacterClass.Name == "Juggler" ? string.Join(' ', hero.Skills.Select(static skill => skill.LearntLevel)) : "";
            return $"{hero.Name} {hero.CharacterRace?.Name} {hero.CharacterClass.Name} {hero.Level} {skills}";
        }
    }

    /// <summary>
    /// Such a quest is taken off the completed ones when the campaign is continued, so it can be
    /// played again. With the chosen follow-up beside it in the list, it stays.
    /// </summary>
    [Theory]
    [InlineData("C1MQ10_Slay", "")]
    [InlineData("C1MQ10_Slay C1MQ10_Slay_FollowUpOption2", "C1MQ10_Slay C1MQ10_Slay_FollowUpOption2")]
    [InlineData("E2C5MQ01 Other", "Other")]
    public void A_quest_whose_choice_was_never_made_is_offered_again(string completed, string left)
    {
        using (Begin())
        {
            var campaign = SaveManager.Instance.CampaignSave!; // begun above
            campaign.CompletedQuests = [.. completed.Split(' ')];
            SaveManager.Instance.WriteSlot(campaign);
        }

        using var game = Open();
        Continue(game);
        Assert.Equal(left, string.Join(' ', SaveManager.Instance.CampaignSave!.CompletedQuests)); // continued
    }

    /// <summary>
    /// Three clues for the place are enough to know the pattern on continuing, two are not.
    /// </summary>
    [Theory]
    [InlineData(2, false)]
    [InlineData(3, true)]
    public void Who_once_found_a_pattern_without_learning_it_knows_it_now(int clues, bool isKnown)
    {
        using (Begin())
        {
            var campaign = SaveManager.Instance.CampaignSave!; // begun above
            campaign.CluesFound["Place_OrientingVillage"] = clues;
            SaveManager.Instance.WriteSlot(campaign);
        }

        using var game = Open();
        Continue(game);
        Assert.Equal(isKnown, SaveManager.Instance.CampaignSave!.UnlockedRecipes.Contains("Kimono")); // continued
    }

    /// <summary>
    /// What is left out of the text gets a default, so a bare name counts as one unenchanted item.
    /// For an unknown name the count is still read, but there is no item, and so nothing to write.
    /// </summary>
    [Theory]
    [InlineData("Carrot", 1, "Carrot:1::0")]
    [InlineData("Carrot:4", 4, "Carrot:4::0")]
    [InlineData("Greatsword:5::2", 5, "Greatsword:5::2")]
    [InlineData("Unheard of:3::0", 3, null)]
    [InlineData("", 0, null)]
    public void An_item_can_be_written_as_a_short_text(string text, int count, string? written)
    {
        using var game = new TestGame().StartGame();
        var item = SaveManager.StringToItem(text, out var read);
        Assert.Equal((count, written), (read, SaveManager.ItemToString(item, read)));
    }

    /// <summary>
    /// Needs an open game and gives the template of that game's library, so it is looked up anew
    /// after each opening.
    /// </summary>
    private static Item Item(string name) => GameLibrary.Instance.FindItem(name)!; // in the content

    /// <summary>What a juggler knows first, always at work.</summary>
    private static Skill Toughness(Character? owner, SkillsEnum kind, float[] levels) => new()
    {
        Name = "Catch",
        Caster = owner,
        TriggerType = SkillTriggerType.PassiveAlwaysOn,
        ChildSkills = [new() { Skill = kind, SkillLevelValues = levels }],
    };

    /// <summary>
    /// Changes the class in the open game's library, so it belongs after Open and before Continue.
    /// A template has no caster, hence the null.
    /// </summary>
    private static void TeachJugglers(SkillsEnum kind, float[] levels) =>
        GameLibrary.Instance.FindClass("Juggler")!.Skills[0] = Toughness(null, kind, levels); // one of our own

    /// <summary>
    /// Reads slot 0, where Begin puts its campaign, and lets some time pass before the tests look
    /// at the result.
    /// </summary>
    private static void Continue(TestGame game)
    {
        GameManager.Instance.ContinueGame(0, SaveManager.Instance.GetCampaignSave(0)!); // begun before
        game.Advance(2);
    }

    /// <summary>
    /// The caller has to dispose of the game. The party that comes with a new campaign is replaced
    /// by Mira on chair 1 and Oswin on chair 3, so that the tests know who sits where and which
    /// skills they have.
    /// </summary>
    private TestGame Begin()
    {
        var game = Open();
        GameManager.Instance.CreateNewGame(0);
        game.Advance(2);
        var party = Party.Current;
        party.Players.Clear();
        var library = GameLibrary.Instance;
        foreach (var (name, chair) in new[] { ("Mira", 1), ("Oswin", 3) })
            party.CreateNewPlayer(library.GetPlayerByName(name)!, library.FindClass("Juggler")!, library.GetRaceByName("Race-Elf")!, chair, false);
        return game;
    }

    /// <summary>The game on this test's disk, with some people of our own.</summary>
    private TestGame Open(int seed = 1)
    {
        // The game is started first, because only then is there a library to add to.
        var game = new TestGame().RollFreely(seed).StartGame(_disk);
        var library = GameLibrary.Instance;
        library.PlayerTypes.AddRange([new PlayerCharacter { Name = "Mira" }, new PlayerCharacter { Name = "Oswin" }]);
        library.PlayerRaces.AddRange([new() { Name = "Race-Elf" }, new() { Name = "Race-Human" }]);
        // Three skills, as the tests reach for them by the indexes 0 to 2.
        library.Add([new CharacterClass { Name = "Juggler", Skills = [new() { Name = "Catch" }, new() { Name = "Throw" }, new() { Name = "Drop" }] }]);
        return game;
    }

    /// <summary>
    /// Uses the targets of health and mana and the sum of both kinds of experience, so values that
    /// are still moving on the screen make no difference. The chair is named only for those at the
    /// table; the others are "tavern".
    /// </summary>
    private static string Describe(GameManager session) => string.Join(
        '\n',
        [
            $"{Journey.Current.Place} {SaveManager.Instance.SharedSave.Gold}",
            .. Bag.Current.ItemInventory.Concat(Bag.Current.ItemStash).Select(pair => SaveManager.ItemToString(pair.Key, pair.Value)),
            .. Party.Current.AllPlayers.Select(member =>
                $"{(Party.Current.Players.Values.Contains(member) ? member.SeatIndex : "tavern")} {member.Name} {member.CharacterRace?.Name} {member.CharacterClass.Name} {member.Level} {member.Experience + member.GainedXP}"
                + $" {member.HpTarget}/{member.MaxHP} {member.MpTarget}/{member.MaxMP} {member.IsDead}"
                + $" [{string.Join(' ', member.Skills.Select(skill => skill.LearntLevel))}]"
                + $" [{string.Join(' ', member.EquippedItemsFiltered.Select(item => SaveManager.ItemToString(item, 1)))}]"),
        ]);
}
