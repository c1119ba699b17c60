namespace FiveChairs.Game.Tests;

public class RevivalTests
{
    private static int Gold
    {
        get => SaveManager.Instance.SharedSave.Gold;
        set => SaveManager.Instance.SharedSave.Gold = value;
    }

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
        var revival = new Revival(fallen);
        Assert.False(revival.Pay());
        Assert.Equal((true, 149), (fallen.IsDead, Gold));

        Gold = 400;
        Assert.True(revival.Pay());
        Assert.False(revival.Pay()); // somebody pressed twice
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

    [Theory]
    [InlineData(49, 1)]
    [InlineData(199, 2)]
    [InlineData(200, 3)]
    public void The_cheapest_are_raised_first(int gold, int raised)
    {
        using var game = new TestGame();
        game.AddSaves();
        PlayerCharacter[] fallen = [game.Member(level: 4), game.Member("Oswin", level: 1), game.Member("Ada", level: 3)]; // 150, 0, 50
        foreach (var member in fallen)
            member.Die();
        Gold = gold;
        Assert.Equal(((PlayerCharacter[])[fallen[1], fallen[2], fallen[0]])[..raised], Revival.WithinMeans(fallen).Select(static way => way.Member));
        Assert.Equal(raised == 3, Revival.CanPayForAll());
    }

    [Theory]
    [InlineData(0)]
    [InlineData(Bag.InventorySlots)]
    public void Beside_a_shop_the_price_of_a_pancake_is_enough(int carried)
    {
        using var game = new TestGame().StartParty();
        foreach (var thing in GameLibrary.Instance.Items.Where(static item => !Revival.Wakes(item)).Take(carried))
            Bag.Current.AddItemToInventory(thing, 1);
        Journey.Current.ChangePlace("Place_BigTown", changeMusic: false);
        var fallen = Party.Current.Players.Values[0];
        fallen.Level = 11;
        fallen.Die();
        Gold = 1000;
        var way = new Revival(fallen);
        var price = way.Price;
        Assert.True(price < way.Cost / 3);
        Assert.True(way.PayLeast());
        Assert.Equal((false, 1000 - price, carried), (fallen.IsDead, Gold, Bag.Current.ItemInventory.Count));
        Assert.False(way.PayLeast());
    }
}
