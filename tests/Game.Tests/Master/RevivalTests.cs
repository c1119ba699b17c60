/*
 * Checks what it costs to bring a dead member back, and when the party can pay for it. CostOf
 * gives the price, Pay takes it from the shared gold, and CanPayForOne looks at who is dead and
 * who is left.
 */
namespace FiveChairs.Game.Tests;

public class RevivalTests
{
    private static int Gold
    {
        get => SaveManager.Instance.SharedSave.Gold;
        set => SaveManager.Instance.SharedSave.Gold = value;
    }

    /// <summary>
    /// The last case has a discount above the whole price: the result stops at 0 and doesn't turn
    /// negative.
    /// </summary>
    [Theory]
    [InlineData(2, 0, 0)]
    [InlineData(3, 0, 50)]
    [InlineData(5, 0.25f, 188)]
    [InlineData(10, 1.5f, 0)]
    public void Coming_back_from_the_dead_costs_more_with_each_level(int level, float discount, int price) =>
        Assert.Equal(price, Revival.CostOf(level, discount));

    [Fact]
    public void Gold_raises_the_dead_once()
    {
        using var game = new TestGame();
        game.AddSaves();
        var fallen = game.Member(level: 4); // 150 gold
        fallen.Die();
        Gold = 149;
        Assert.False(Revival.Pay(fallen));
        // One gold short: a refused payment changes neither the purse nor the dead.
        Assert.Equal((true, 149), (fallen.IsDead, Gold));

        Gold = 400;
        Assert.True(Revival.Pay(fallen));
        Assert.False(Revival.Pay(fallen)); // somebody pressed twice
        // 400 - 150 = 250. Had the second call been charged as well, only 100 would be left.
        Assert.Equal((false, fallen.MaxHP, 250), (fallen.IsDead, fallen.HpTarget, Gold));
    }

    [Fact]
    public void Only_the_dead_count_when_the_party_can_no_longer_pay()
    {
        using var game = new TestGame();
        game.AddSaves();
        var (cheap, dear) = (game.Member(level: 1), game.Member("Oswin", level: 9));
        Assert.False(Revival.CanPayForOne()); // nobody is dead
        dear.IsDead = true;
        Assert.False(Revival.CanPayForOne());
        cheap.IsDead = true;
        Assert.False(Revival.CanPayForOne()); // a beginner alone can't earn the other's price
        dear.IsDead = false;
        Assert.True(Revival.CanPayForOne());
    }
}
