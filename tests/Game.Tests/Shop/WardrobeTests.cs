/*
 * Checks when Wardrobe.Advice has something to say: the first row meets every condition, and each
 * other row changes one value, the gold, the clothes or the level, which silences it.
 */
namespace FiveChairs.Game.Tests;

public class WardrobeTests
{
    [Theory]
    [InlineData(11, "Itchy Jumper", 1000, true)]
    [InlineData(11, "Itchy Jumper", 10, false)] // nobody is told of what he can't have
    [InlineData(11, "Silk Pyjamas", 1000, false)]
    [InlineData(4, "Itchy Jumper", 1000, false)]
    public void Clothes_from_long_ago_are_spoken_of_when_there_is_gold_for_better_ones(int level, string clothes, int gold, bool isTold)
    {
        using var game = new TestGame().StartParty();
        // The chosen member is among them, so his own level has to be set afterwards.
        foreach (var other in Party.Current.Players.Values)
            other.Level = 1;
        var member = Party.Current.Players.Values[0];
        member.Level = level;
        member.Equipment.EquipItem(TestGame.Thing(clothes), -1, load: false, fromInventory: false);
        SaveManager.Instance.SharedSave.Gold = gold;
        Assert.Equal(isTold, Wardrobe.Advice.Length > 0);
    }
}
