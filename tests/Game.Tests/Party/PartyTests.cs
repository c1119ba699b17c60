/*
 * Covers the party as a whole: its levels, how experience is divided, how hard a fight is rated,
 * and how a rebuilt character joins. Each test but the difficulty table makes its own TestGame
 * first, because Party.Current, Bag.Current and the library are shared state that the game sets
 * up. Members made through game.Member count at once in the party's sums.
 */
namespace FiveChairs.Game.Tests;

public class PartyTests
{
    [Fact]
    public void Levels_of_the_table_are_averaged_downwards()
    {
        using var game = new TestGame();
        // An empty table counts as level 1, not 0.
        Assert.Equal((1, 1, 1f), (Party.Current.TopLevel, Party.Current.LevelAvg, Party.Current.FloatLevelAvg));
        foreach (var level in new[] { 3, 4, 4 })
            game.Member(level: level);
        // 3 + 4 + 4 = 11 over three members is 3.67, which the whole-number average cuts to 3.
        Assert.Equal((4, 3), (Party.Current.TopLevel, Party.Current.LevelAvg));
        Assert.Equal(11 / 3f, Party.Current.FloatLevelAvg);
    }

    [Fact]
    public void Experience_is_shared_by_those_who_can_use_it()
    {
        using var game = new TestGame();
        var party = Enumerable.Range(0, 4).Select(i => game.Member($"{i}")).ToList();
        party[0].IsDead = true;
        Party.Current.DistributeExp(100);
        // The dead member gets nothing and isn't counted: 100 / 3 gives 33 each, and the odd point
        // is dropped.
        Assert.Equal([0, 33, 33, 33], party.Select(member => member.GainedXP));
        TestGame.Wear(party[1], new ItemAttribute { Type = ItemAttributeType.ExtraXP, FloatValue = 0.3f });
        // One bonus of 0.3 is spread over the three living members.
        Assert.Equal(0.1f, Party.Current.PlayerAverageXPBonus(), 0.001f);
        party[1].IsFeared = true; // two shares for three
        // The feared member wears the bonus, which still counts, while only two share it: 0.3 / 2.
        Assert.Equal(0.15f, Party.Current.PlayerAverageXPBonus(), 0.001f);
        party.ForEach(member => member.IsDead = true);
        Party.Current.DistributeExp(100); // nobody to divide by
        Assert.Equal(0, Party.Current.PlayerAverageXPBonus());
    }

    /// <summary>
    /// Equal sides give 0.5 and the scale ends at 1. A party with no strength also gives 1, so the
    /// division by zero never shows.
    /// </summary>
    [Theory]
    [InlineData(100, 100, 3, 0.5f)]
    [InlineData(10, 100, 3, 0.075f)]
    [InlineData(300, 100, 3, 1f)]
    [InlineData(50000, 20000, 2, 1f)]
    [InlineData(10, 0, 1, 1f)]
    public void Difficulty_compares_the_sides(float monsters, float party, int count, float difficulty) =>
        Assert.Equal(difficulty, BattleDifficulty.GetBattleDifficulty(monsters, party, count));

    [Fact]
    public void Somebody_made_anew_keeps_what_fits()
    {
        using var game = new TestGame().StartCampaign();
        var (session, library) = (GameManager.Instance, GameLibrary.Instance);
        SaveManager.Instance.CampaignSave!.InitialQuestCompleted = true; // started above
        List<Item> things = [TestGame.Thing("Three-Handed Sword", ItemType.Weapon), library.FindItem("Greatsword")!]; // in the content
        var member = Party.Current.CreateResetNewPlayer(
            library.GetPlayerByName("Player-Goth")!, library.FindClass("Class-Knight")!, library.GetRaceByName("Race-Elf")!, things, 7, level: 4, experience: 9);
        Assert.Equal((4, 9, member.MaxHP), (member.Level, member.Experience, member.HpTarget));
        Assert.Equal("Greatsword", Assert.Single(member.EquippedItemsFiltered).Name);
        Assert.Equal("Three-Handed Sword", Assert.Single(Bag.Current.ItemInventory.Keys).Name);
        Assert.Same(member, Assert.Single(Party.Current.TavernPlayers));

        Assert.Equal(5, member.Skills.Count);
        Party.Current.AddCharacterToGroup(-1, 0); // both chairs are taken
        Assert.Single(Party.Current.TavernPlayers);
        // Whoever leaves chair 3 is put first among the waiting, which moves the new member to
        // index 1. The next call therefore asks for 1, and -1 lets it take the chair just freed.
        Party.Current.RemoveCharacterFromGroup(3, 0);
        Party.Current.AddCharacterToGroup(-1, 1);
        Assert.Same(member, Party.Current.Players[3]);
    }
}
