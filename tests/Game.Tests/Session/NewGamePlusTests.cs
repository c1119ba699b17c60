/*
 * Checks what changes when a finished campaign is played again: stronger monsters and dungeons,
 * better goods, and the start of the new round itself. The first tests set NewGamePlus by hand and
 * compare numbers. The later ones finish a campaign, call Helper.NewGamePlus on its slot and
 * continue it, to see what is kept, what is cleared and when the reward is shown. The numbers for
 * monster levels and dungeons rest on the configuration in the content folder, so a change there
 * can call for new ones here.
 */
namespace FiveChairs.Game.Tests;

public class NewGamePlusTests
{
    /// <summary>
    /// Round 0 changes nothing. Level isn't raised by a fixed amount: in round 1 level 1 gains 30
    /// and level 10 gains 29. The spell level goes up by 4 a round, from 3 to 7 to 11.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 1, 5, 3)]
    [InlineData(1, 1, 31, 8, 7)]
    [InlineData(1, 10, 39, 8, 7)]
    [InlineData(2, 10, 78, 15, 11)]
    public void Monsters_grow_with_each_round(int round, int level, int newLevel, int conditionDamage, int spellLevel)
    {
        using var game = new TestGame();
        game.Scene.Provide(GameConfiguration.Load(TestGame.ContentFolder));
        game.AddSaves().CreateNewSave(0);
        SaveManager.Instance.CampaignSave!.NewGamePlus = round; // just made
        var table = game.Table;
        Assert.Equal(
            (newLevel, conditionDamage, spellLevel),
            (table.NewGamePlusLevelIncrease(level), table.NewGameMonsterConditionDamage(5), table.NewGameMonsterSpellLevel(3)));
    }

    [Theory]
    [InlineData(0, 4)]
    [InlineData(2, 64)]
    public void Dungeons_rise_by_the_same_setting(int round, int level)
    {
        using var game = new TestGame();
        game.Scene.Provide(GameConfiguration.Load(TestGame.ContentFolder));
        game.PlayThrough(round);
        // The dungeon is told just its base; Level adds what the round of the open campaign
        // brings, here 60 for round 2. So the configuration and the round have to be in place
        // before it is read.
        Assert.Equal(level, new Dungeon { BaseLevel = 4 }.Level);
    }

    [Theory]
    [InlineData(0, 12)] // counts as 1
    [InlineData(1, 12)]
    [InlineData(20, 15)]
    [InlineData(100, 20)]
    public void Their_low_stats_gain_the_most(int stat, int newStat)
    {
        using var game = new TestGame();
        // The result grows much more slowly than the stat: 1 gives 12, and a hundred times as much
        // gives 20.
        Assert.Equal(newStat, game.Table.NewGamePlusStatIncrease(stat));
    }

    /// <summary>
    /// Each row pairs a round with the level a party has at its end. Both are set before the
    /// monster is initialized and the goods are read, so that blows and armor belong to the same
    /// stage of the game.
    /// </summary>
    [Theory]
    [InlineData(0, 17)]
    [InlineData(1, 32)]
    [InlineData(2, 42)]
    [InlineData(3, 53)]
    public void What_shops_sell_keeps_up_with_the_blows_at_the_end_of_each_round(int round, int level)
    {
        using var game = new TestGame().StartCampaign();
        SaveManager.Instance.CampaignSave!.NewGamePlus = round; // a campaign is open
        foreach (var member in Party.Current.Players.Values)
            member.Level = level;
        // A copy is initialized, so that the library's own monster stays as it was.
        var marshal = (MonsterCharacter)GameLibrary.Instance.GetMonster("Grave Marshal")!.Copy(); // waits below the Throne Room
        marshal.InitializeMonster();
        // The best armor and shield together must resist a quarter to three fifths of the hardest
        // blow: for a blow of 200 that is 50 to 120. Below that the shop is of no use, above it
        // the fight is too easy.
        Assert.InRange(Best(ItemType.Armor) + Best(ItemType.Shield), 0.25f * marshal.AttackMax, 0.6f * marshal.AttackMax);

        // Max throws when the shop has nothing of that type, so missing goods fail the test as
        // well.
        static int Best(ItemType type) => Shop.Goods.Keys.Where(item => item.ItemType == type).Max(static item => item.GetIntAttribute(ItemAttributeType.ResistDamage));
    }

    [Fact]
    public void A_finished_campaign_begins_again_also_while_it_is_played()
    {
        using var game = new TestGame();
        _ = game.Table;
        var saves = game.AddSaves();
        saves.CreateNewSave(0);
        var played = saves.CampaignSave!; // just made
        // Without NewGamePlusAvailable the call is refused and the campaign stays as it is.
        Assert.False(Helper.NewGamePlus(0));
        played.NewGamePlusAvailable = true;
        played.CompletedQuests.Add("First");
        played.SecretsFound.Add("Under the bridge");
        Assert.True(Helper.NewGamePlus(0));
        Assert.Empty(played.SecretsFound);
        // The new round is begun in the loaded campaign itself. One plus stands for round 1, and
        // "additional" puts one more behind it.
        Assert.Equal((1, "++"), (played.NewGamePlus, Helper.NewGamePlusString(additional: true, 0)));
        Assert.Empty(played.CompletedQuests);
        saves.UnloadSave();
        // No campaign is loaded now, so the answers come from what the slot holds: round 1 was
        // kept, and as it isn't finished, another can't begin.
        Assert.Equal((false, "+"), (Helper.NewGamePlus(0), Helper.NewGamePlusString(additional: false, 0)));
    }

    [Fact]
    public void The_next_round_begins_in_the_village_with_the_first_quest_and_is_rewarded_once()
    {
        using var game = new TestGame().StartCampaign();
        var played = SaveManager.Instance.CampaignSave!; // a campaign is open
        Party.Current.Players.Values[0].Level = 30;
        (played.NewGamePlusAvailable, played.InitialQuestCompleted) = (true, true);
        // Finished in the first round, so that the end of the test can show this quest on offer
        // again.
        QuestBook.Current.AddQuestCompleted("C1MQ01_Slay");
        game.Frame();
        GameManager.Instance.ExitGame(save: true);
        Assert.True(Helper.NewGamePlus(0));

        Continue(game);
        Assert.Equal((GameManager.FirstPlace, 30), (Journey.Current.Place, Party.Current.Players.Values[0].Level));
        game.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.VIP, "the reward", 5);
        ScreenHelper.Instance.Trigger(PanelStates.Back);
        var heroes = Party.Current.Players.Values;
        Assert.Equal([true, false], heroes.Select(static member => HUD.Instance!.PlayerHUDs[member.SeatIndex].LevelUp.Active)); // only one has learnt to fight and has points left

        // Leaves and continues once more in the same round. The reward was seen the first time, so
        // the game master's menu has to be open now and not the VIP screen.
        GameManager.Instance.ExitGame(save: true);
        Continue(game);
        game.Advance(3);
        Assert.Equal(PanelStates.DungeonMasterMenu, ScreenHelper.Instance.CurrentPanelState);
        ScreenHelper.Instance.Trigger(PanelStates.QuestMenu);
        game.PlayUntil(static () => QuestBook.Current is { CurrentQuest: null } book && book.IsInitialQuestCompleted(), "the end of the first lesson",
            watch: static () => CutsceneManager.Instance?.Skip()); // they know it
        Assert.Contains("C1MQ01_Slay", Journey.Current.CurrentPlace!.GetMainQuests().Select(static quest => quest.Name)); // the party is somewhere

        static void Continue(TestGame game)
        {
            // The save is fetched anew on each call, since the campaign was left and saved in
            // between.
            GameManager.Instance.ContinueGame(0, SaveManager.Instance.GetCampaignSave(0)!); // played before
            game.Advance(0.1f);
        }
    }

    [Fact]
    public void Whoever_was_attacked_on_the_road_fights_before_the_next_round_is_rewarded()
    {
        using var game = new TestGame().StartAdventure();
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        Journey.Current.ChangePlace("Place_Meadows");
        var played = SaveManager.Instance.CampaignSave!; // a campaign is open
        (played.NewGamePlus, played.AheadOnRoad, played.Attackers) = (1, Trip.Attack, ["Boar"]);
        // Saved with the attack still ahead, so the fight is waiting when the campaign goes on.
        GameManager.Instance.ExitGame(save: true);
        List<PanelStates> shown = [];
        // Listens before the campaign continues, so that no state is missed.
        ScreenHelper.Instance.StateChanged += shown.Add;
        GameManager.Instance.ContinueGame(0, SaveManager.Instance.GetCampaignSave(0)!); // just left
        game.PlayUntil(() => shown.Contains(PanelStates.VIP), "the reward");
        // Playing stopped when the reward came up, so a victory in the list must have come before
        // it.
        Assert.Contains(PanelStates.Victory, shown);
    }

    [Fact]
    public void What_was_finished_bears_the_names_that_the_adventures_have_everywhere()
    {
        using var game = new TestGame().StartGame();
        foreach (var language in Language.All)
        {
            Texts.Current.Language = language;
            foreach (var (line, adventure) in ((int, int)[])[(2, 1), (4, 2), (5, 3)])
                Assert.Equal($"{Texts.Current.Get($"Expansion{adventure}_Title", "MagazineContent")} +", Texts.Current.Get($"GamePlus_Upgrade_Message_New_List{line}", parameters: "+"));
        }
    }
}
