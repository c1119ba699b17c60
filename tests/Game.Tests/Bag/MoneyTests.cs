/*
 * Checks how the party's gold is kept, shown and increased by worn things. Purse.Current and the
 * save belong to the running game, so a TestGame is made before either is touched and disposed
 * with the test. Gold is moved through the purse and the result is then read from its event, the
 * save or the labels in the scene.
 */
namespace FiveChairs.Game.Tests;

public class MoneyTests
{
    [Fact]
    public void Gold_is_spent_only_when_there_is_enough()
    {
        using var game = new TestGame();
        game.AddSaves();
        var session = game.Table;
        List<int> changes = [];
        Purse.Current.GoldChanged += changes.Add;
        Purse.Current.GainGold(100);
        Assert.False(Purse.Current.SpendGold(101));
        Assert.True(Purse.Current.SpendGold(0));
        Assert.True(Purse.Current.SpendGold(80));
        // Only 20 are left here, so the balance stops at 0, yet GoldChanged still reports the full
        // -30. The refused 101 and the payment of 0 raise no event.
        Purse.Current.GainGold(-30);
        Assert.Equal(0, SaveManager.Instance.SharedSave.Gold);
        Assert.Equal([100, -80, -30], changes);
        Purse.Current.GainGold(int.MaxValue);
        Purse.Current.GainGold(1);
        Assert.True(Purse.Current.CanAfford(int.MaxValue));
    }

    [Fact]
    public void Money_is_seen_to_come_and_go_beside_its_counter()
    {
        using var game = new TestGame().StartGame();
        Purse.Current.GainGold(40);
        Purse.Current.SpendGold(15);
        Purse.Current.SpendGold(99); // too much
        Assert.Equal(["+[icon_gold]40", "-[icon_gold]15"], game.Scene.Root.AllBelow<EffectLabel>().Select(label => label.Object.FindBelow<Label>()?.Text));
    }

    [Fact]
    public void Party_finds_more_gold_with_the_right_things()
    {
        using var game = new TestGame();
        game.Wear(game.Member(), TestGame.Thing("Clover", ItemType.Trinket, (ItemAttributeType.ExtraGold, 0.15f)));
        Helper.CalculateCharacterGoldBonuses(59, out var bonus);
        // 15 % of 59 is 8.85, of which 8 whole pieces count.
        Assert.Equal((8, 1), (bonus, Helper.GoldPct));
    }
}
