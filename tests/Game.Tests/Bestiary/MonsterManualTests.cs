/*
 * Checks how the monster manual counts kills, turns them into levels and bonuses, and keeps them
 * in the campaign save. Some tests set KillCount on an entry directly to reach a level; others go
 * through Kill, which reports to StatsCenter as a fight would, and so also cover unlocking and the
 * last monster killed. Manual and Save read from the running game, so a campaign must have been
 * started before they are used.
 */
namespace FiveChairs.Game.Tests;

public class MonsterManualTests
{
    private static MonsterManual Manual => MonsterManual.Current!; // the game has one

    private static SaveData.Campaign Save => SaveManager.Instance.CampaignSave!; // a campaign is open

    /// <summary>
    /// Progress is kills divided by 28 and stops at 1, so 40 kills count like 28. Level 7 and the
    /// bonus of 40 come only with the 28th kill: 27 still give level 6 and no bonus.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, 0)]
    [InlineData(1, 1, 1f / 28, 0)]
    [InlineData(27, 6, 27f / 28, 0)]
    [InlineData(28, 7, 1, 40)]
    [InlineData(40, 7, 1, 40)]
    public void Who_has_beaten_enough_of_a_kind_knows_where_it_hurts(int kills, int level, float progress, int bonus)
    {
        using var game = new TestGame().StartCampaign();
        var entry = Manual.GetMonsterInfo("Rat")!; // content has rats
        entry.KillCount = kills;
        Assert.Equal((level, progress, bonus), (entry.EntryLevel, entry.OverAllProgress(), Manual.GetSoftSpotBonus(entry.Monster!)));
    }

    [Fact]
    public void A_kill_is_noted_and_opens_the_book()
    {
        using var game = new TestGame().StartCampaign();
        Assert.False(Manual.Unlocked);
        Kill("Rat");
        Kill("DornelGanster1_Tutorial"); // isn't in the book
        Kill("Loyal Wolf"); // a friend
        // The Rat stays the last killed although two others fell after it.
        Assert.Equal((true, "Rat"), (Manual.Unlocked, Manual.LastKilled));
        TestGame.Wear(Party.Current.Players.Values[0], new ItemAttribute { Type = ItemAttributeType.BestiaryXpBonus, FloatValue = 2 });
        Kill("Rat");
        Assert.Equal("Rat:2:2|", $"{Manual.GetMonsterInfo("Rat")}");
        Assert.Null(Manual.GetMonsterInfo("Loyal Wolf"));
        game.Advance(0.1f);
        // The save does keep a record of the tutorial monster, though it never became the last
        // killed. The friendly wolf has none.
        Assert.Equal(["Rat", "DornelGanster1_Tutorial"], Save.MonsterManualEntries.Select(static record => record.Name).OrderDescending());
    }

    [Fact]
    public void What_is_known_lasts_as_long_as_the_campaign_is_open_and_is_counted_anew_when_it_is_continued()
    {
        var disk = new MemoryDisk();
        using (var game = new TestGame().RollFreely().StartGame(disk))
        {
            GameManager.Instance.CreateNewGame(0);
            var entry = Manual.GetMonsterInfo("Rat")!; // as above
            // The level doesn't fall with the count: ten kills gave level 4, and it stays when the
            // count drops to 5. Only the count outlives the game, so the next one works out level
            // 2 from 5 kills.
            entry.KillCount = 10;
            entry.KillCount = 5;
            Assert.Equal(4, entry.EntryLevel);
            Devices.Current.Window.Close();
            GameManager.Instance.ExitGame(save: true);
            // Leaving the campaign empties the manual, so nothing leaks into the next one.
            Assert.Equal((false, 0), (Manual.Unlocked, Manual.Entries.Count));
        }

        // The first game is disposed at the end of its block before this one starts on the same
        // disk, so what is known here was read from the save.
        using var next = new TestGame().RollFreely().StartGame(disk);
        GameManager.Instance.ContinueGame(0, SaveManager.Instance.GetCampaignSave(0)!);
        Assert.Equal((true, 2, null), (Manual.Unlocked, Manual.GetMonsterInfo("Rat")!.EntryLevel, Manual.LastKilled));
        Assert.Equal(0, Manual.GetMonsterInfo("Boar")!.EntryLevel);
        Manual.ResetRecords();
        Assert.Equal(0, Manual.GetMonsterInfo("Rat")!.KillCount);
    }

    [Fact]
    public void A_fight_that_nobody_finished_taught_something_to_whoever_left_it()
    {
        using var game = new TestGame().StartCampaign();
        MonsterManager.Current.AddMonster(GameLibrary.Instance.GetMonster("Rat")!);
        BattleManager.Instance!.StartBattle(0);
        game.Advance(1);
        // During a battle a kill stays out of the stored campaign; closing the window must write
        // it, or leaving in mid-fight would lose it.
        Kill("Rat");
        game.Advance(0.1f);
        Assert.Empty(SaveManager.Instance.GetCampaignSave(0)!.MonsterManualEntries); // yet
        Devices.Current.Window.Close();
        Assert.Equal(1, Assert.Single(SaveManager.Instance.GetCampaignSave(0)!.MonsterManualEntries).KillCount);
    }

    [Fact]
    public void Each_level_adds_to_what_is_known()
    {
        using var game = new TestGame();
        Assert.Empty(MonsterManual.GetRevealedInformation(-1));
        Assert.Equal(4, MonsterManual.GetRevealedInformation(0).Count);
        var all = MonsterManual.GetRevealedInformation(MonsterManual.TopLevel);
        Assert.Equal(MonsterManual.RevealableInformation.SoftSpot, all[0]);
        // Energy is the one value that no level reveals. A new value that is given no level fails
        // here.
        Assert.Equal([MonsterManual.RevealableInformation.Energy], Enum.GetValues<MonsterManual.RevealableInformation>().Except(all));
    }

    /// <summary>
    /// Works on a copy, so the monster in the library isn't the one that is killed. A name that is
    /// unknown or no MonsterCharacter is passed over silently, and a misspelt one shows only in
    /// later checks.
    /// </summary>
    private static void Kill(string name)
    {
        if (GameLibrary.Instance.GetMonster(name)?.Copy() is MonsterCharacter monster)
            StatsCenter.KilledMonster(monster);
    }
}
