/*
 * Checks what a fight pays: experience, gold and things. The first two tests call the calculations
 * directly with made-up levels. The others let monsters fall, in a short battle, in a campaign or
 * by reporting the kill, and look at the bag, the stash or ItemsDropped afterwards. In the short
 * battles the first command given to a party member fells all monsters at once, so the outcome
 * does not hang on the course of the fight.
 */
namespace FiveChairs.Game.Tests;

public sealed class RewardTests
{
    /// <summary>
    /// At equal levels a monster of level 5 brings 71.25 experience and 3 gold. Nine levels below
    /// the party only 6.75 are left and no gold, and 22 levels below it is still a little more than
    /// nothing.
    /// </summary>
    [Theory]
    [InlineData(5, 5, 71.25, 3)]
    [InlineData(10, 1, 6.75, 0)]
    [InlineData(30, 8, 0.75, 0)]
    public void A_monster_far_below_the_party_teaches_it_little(int party, int monster, float experience, float gold)
    {
        using var game = new TestGame();
        game.Member(level: party);
        BattleManager.GetRewards(game.Monster(level: monster), out var exp, out var found);
        // Compared without a tolerance, which works because quarters such as 71.25 and 0.75 are
        // exact in binary.
        Assert.Equal((experience, gold), (exp, found));
    }

    [Theory]
    [InlineData(5, false, 219.55, 5, 5, 6)]
    [InlineData(6, true, 478.93, 10, 4, 4)]
    public void Gold_follows_from_levels_numbers_and_kinds(float party, bool isBoss, double gold, params int[] levels)
    {
        using var game = new TestGame();
        // The first level goes to an ogre and the rest to rats, so both rows have three monsters
        // of two kinds. The ogre is also the one passed as the boss.
        var monsters = levels.Select((level, i) => game.Monster(i == 0 ? "Ogre" : "Rat", level)).ToList();
        Assert.Equal(gold, new BattleGold().Of(monsters, party, isBoss ? monsters[0] : null), 2);
    }

    [Fact]
    public void A_victory_pays_more_for_several_monsters_and_hands_over_what_they_carried()
    {
        using var game = new TestGame().RollFreely();
        game.UseContent();
        game.Battle.InBattle = false;
        var member = game.Member(level: 5);
        var treasure = game.Library.Items.Find(static item => item.IsUnique)!; // in the content
        // Replaces all that the ogre would drop by the one treasure, so the bag can be compared
        // with exactly that.
        game.Monster("Ogre", level: 5, more: ogre => ogre.ItemDrops = [treasure]);
        game.Monster("Rat", level: 5);
        game.Command(static _ => MonsterManager.Current.GetAllMonsters(includingDead: false).ForEach(static monster => monster.ApplyDamage(9999, armorPiercing: true)));
        game.Fight(30, "the end");
        Assert.Equal(BattleOutcome.Won, game.Battle.Outcome);
        // Two monsters of level 5 at 71.25 each make 142.5, of which 142 count, and two additions
        // of a tenth bring 14 each: 170 in all. Both fields are added up, so it does not matter
        // how much of the gain has been credited yet.
        Assert.Equal(142 + 14 + 14, member.Experience + member.GainedXP);
        Assert.Equal([treasure], Bag.Current.ItemInventory.Keys);
    }

    [Fact]
    public void What_an_errand_wants_comes_back_from_the_stash()
    {
        using var game = new TestGame().RollFreely();
        game.UseContent();
        game.Battle.InBattle = false;
        game.Member(level: 5);
        var lettuce = TestGame.Thing("Lettuce");
        // Nine are wanted, more than the stash and three ogres can bring together, so the errand
        // stays open throughout.
        QuestBook.Current.CurrentQuest = new() { QuestType = QuestType.Collect, What = "Lettuce", HowMany = 9, MonstersThatDrop = ["Ogre"], QuestState = QuestState.Started, WherePlace = QuestPlaces.Place_Meadows };
        Journey.Current.ChangePlace("Place_Meadows", changeMusic: false);
        Bag.Current.AddItemToStash(lettuce, 3);
        for (var i = 0; i < 3; i++)
            game.Monster("Ogre", level: 5);
        game.Command(static _ => MonsterManager.Current.GetAllMonsters(includingDead: false).ForEach(static monster => monster.ApplyDamage(9999, armorPiercing: true)));
        game.Fight(30, "the end");
        // The 3 from the stash and at least 1, at most 3, from the ogres.
        Assert.InRange(Bag.Current.ItemInventory.GetValueOrDefault(lettuce), 4, 6); // one a monster, if it has one
        Assert.Empty(Bag.Current.ItemStash);
    }

    [Fact]
    public void A_trophy_finds_room_in_a_full_bag()
    {
        using var game = new TestGame().RollFreely();
        game.UseContent();
        game.Battle.InBattle = false;
        game.Member(level: 5);
        List<Item> trophies = [.. game.Library.Items.Where(static item => item.IsUnique).Take(2)]; // in the content
        QuestBook.Current.CurrentQuest = new() { QuestType = QuestType.Collect, What = "Lettuce", HowMany = 9 };
        // Leaves three slots for the trophy, the lettuce and the eyebrow added below, which fill
        // the bag exactly. Lettuce is left out here because adding it twice would take only one
        // slot.
        var supplies = game.Library.Items.Where(static item => item is { ItemType: ItemType.Usable, IsUnique: false, Name: not "Lettuce" }).Take(Bag.InventorySlots - 3);
        foreach (var thing in supplies.Append(trophies[0]).Append(TestGame.Thing("Lettuce")).Append(TestGame.Thing("Disapproving Eyebrow")))
            Bag.Current.AddItemToInventory(thing, 1);
        game.Monster("Ogre", level: 5, more: ogre => ogre.ItemDrops = [trophies[1]]);
        game.Command(static _ => MonsterManager.Current.GetAllMonsters(includingDead: false).ForEach(static monster => monster.ApplyDamage(9999, armorPiercing: true)));
        game.Fight(30, "the end");
        Assert.Contains(trophies[1], Bag.Current.ItemInventory.Keys);
        // One thing had to give way, and it is neither the first trophy nor the lettuce that the
        // quest asks for.
        Assert.Equal(["Disapproving Eyebrow"], Bag.Current.ItemStash.Keys.Select(static thing => thing.Name));

        // What the next one takes the place of is neither a trophy nor wanted.
        Assert.Equal(ItemType.Usable, Bag.Current.MakeRoomFor(TestGame.Thing("Greatsword"))?.ItemType);
        Assert.True(Bag.Current.ItemInventory.ContainsKey(TestGame.Thing("Lettuce")));
    }

    [Fact]
    public void A_chest_that_bites_was_worth_opening()
    {
        using var game = new TestGame().RollFreely().StartCampaign();
        QuestBook.Current.CurrentQuest = new() { Name = "Vault", QuestType = QuestType.Dungeon, QuestState = QuestState.Started };
        MonsterManager.Current.AddMonster(GameLibrary.Instance.GetMonster("Mimic")!); // in the content
        BattleManager.Instance!.StartBattle(0); // there is one
        game.AwaitMenu();
        // The mimic falls while the menu is open, outside any action. Taking cover then ends the
        // turn, and the battle can go on to its victory.
        MonsterManager.Current.GetAllMonsters(includingDead: false)[0].ApplyDamage(99999, armorPiercing: true);
        game.Strike(Key.Digit6);
        game.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.Victory, "victory");
        Assert.NotEmpty(BattleManager.Instance!.ItemsDropped);
    }

    /// <summary>Their boss always has it with him in the story, and never where he returns each day.</summary>
    [Theory]
    [InlineData("Long-Distance Plunger", "Master Plumber")]
    [InlineData("Pocket Campfire", "Caveman Leader")]
    [InlineData("Bottomless Bin Bag", "Toxic scavenger")]
    [InlineData("Balanced Die", "Deno Fevil")]
    [InlineData("Spare Contact Lens", "Eye Lord")]
    [InlineData("Unlimited Plan", "Last Line")]
    [InlineData("Long Echo", "The Last Bit of Rock")]
    public void Who_ends_a_chapter_leaves_a_trophy(string trophy, string boss)
    {
        using var game = new TestGame().StartParty();
        // This is the monster from the library and it never stands on the table. The kill is only
        // reported, so no fight is needed.
        var (battle, fallen) = (BattleManager.Instance!, (MonsterCharacter)GameLibrary.Instance.FindMonster(boss)!); // both are there from the start
        // The daily dungeon comes first, while ItemsDropped is still empty. Whatever is in the
        // list later can then only come from the second report.
        game.GoDown(DungeonDaily.PlaceKey);
        battle.MonsterKilled(fallen);
        Assert.Empty(battle.ItemsDropped);
        // A copy, so that starting the quest does not change the one in the library. It is the
        // same quest for all bosses, so the trophy has to follow from who fell.
        var quest = GameLibrary.Instance.GetQuest("C2MQ02_Slay")!.Copy();
        quest.QuestState = QuestState.Started;
        Journey.Current.ChangePlace(quest.WherePlaceName, changeMusic: false);
        QuestBook.Current.CurrentQuest = quest;
        battle.MonsterKilled(fallen);
        Assert.Equal([trophy], battle.ItemsDropped.Select(static item => item.Name));
        Assert.False(battle.ItemsDropped[0].CanBeSold);
    }
}
