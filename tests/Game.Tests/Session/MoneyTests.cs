/*
 * Checks the shared gold: its limits at both ends, the labels that show a change, and the bonus
 * from what the party wears.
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
        GameManager.GoldChanged += changes.Add;
        session.GainGold(100);
        Assert.False(session.SpendGold(101));
        Assert.True(session.SpendGold(0));
        Assert.True(session.SpendGold(80));
        // From 20 gold a loss of 30 stops at 0, but the event still tells the -30 that was asked
        // for. Spending 0 succeeds without an event.
        session.GainGold(-30);
        Assert.Equal(0, SaveManager.Instance.SharedSave.Gold);
        Assert.Equal([100, -80, -30], changes);
        session.GainGold(int.MaxValue);
        // One more than the largest int must not wrap round to a negative amount, or nothing could
        // be afforded.
        session.GainGold(1);
        Assert.True(session.CanAfford(int.MaxValue));
    }

    [Fact]
    public void Money_is_seen_to_come_and_go_beside_its_counter()
    {
        using var game = new TestGame().StartGame();
        GameManager.Instance.GainGold(40);
        GameManager.Instance.SpendGold(15);
        GameManager.Instance.SpendGold(99); // too much
        // The refused 99 leaves no label.
        Assert.Equal(["+[icon_gold]40", "-[icon_gold]15"], game.Scene.Root.AllBelow<EffectLabel>().Select(label => label.Object.FindBelow<Label>()?.Text));
    }

    [Fact]
    public void Party_finds_more_gold_with_the_right_things()
    {
        using var game = new TestGame();
        game.Wear(game.Member(), TestGame.Thing("Clover", ItemType.Trinket, (ItemAttributeType.ExtraGold, 0.15f)));
        // 59 * 0.15 is 8.85, and the fraction is dropped.
        Helper.CalculateCharacterGoldBonuses(59, out var bonus);
        Assert.Equal((8, 1), (bonus, Helper.GoldPct));
    }
}
