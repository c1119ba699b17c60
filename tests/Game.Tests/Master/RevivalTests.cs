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
        Assert.False(game.Finish(revival.Take(Toll.Gold)));
        Assert.Equal((true, 149), (fallen.IsDead, Gold));

        Gold = 400;
        Assert.True(game.Finish(revival.Take(Toll.Gold)));
        Assert.False(game.Finish(revival.Take(Toll.Gold))); // somebody pressed twice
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
    [InlineData(199, false)]
    [InlineData(200, true)]
    public void The_cheapest_come_first_and_their_prices_add_up(int gold, bool isForAll)
    {
        using var game = new TestGame();
        game.AddSaves();
        PlayerCharacter[] fallen = [game.Member(level: 4), game.Member("Oswin", level: 1), game.Member("Ada", level: 3)]; // 150, 0, 50
        foreach (var member in fallen)
            member.Die();
        Gold = gold;
        Assert.Equal([fallen[1], fallen[2], fallen[0]], Revival.OfTheDead.Select(static way => way.Member));
        Assert.Equal(isForAll, Revival.CanPayForAll());
    }

    /// <summary>Of five, where the merchant has something against death for 450 gold.</summary>
    [Theory]
    [InlineData(2, 5000, 5, 0.5f, null)] // the others go on
    [InlineData(3, 0, 0, 0.5f, null)] // the others can earn it
    [InlineData(3, 0, 1, 0.5f, Toll.Thing)]
    [InlineData(3, 1349, 0, 0.99f, Toll.Bargain)] // it isn't enough for all
    [InlineData(3, 2600, 0, 0.5f, Toll.GoldForAll)]
    [InlineData(5, 0, 0, 0.5f, Toll.Experience)]
    [InlineData(5, 2249, 0, 0.5f, Toll.Experience)]
    [InlineData(5, 2250, 0, 0.5f, Toll.GoldForAll)]
    [InlineData(5, 50_000, 5, 0, Toll.Experience)] // there is none to lose
    public void Whoever_just_presses_on_waits_and_then_gives_what_he_misses_least(int fallen, int gold, int pancakes, float level, Toll? least)
    {
        using var game = new TestGame().StartWithParty(guests: 0, gold).SilenceMerchant();
        if (pancakes > 0)
            Bag.Current.AddItemToInventory(TestGame.Thing("Wake-Up Pancake"), pancakes);
        Journey.Current.ChangePlace("Place_Forest", changeMusic: false);
        foreach (var (index, member) in Party.Current.Players.Values.Index())
            (member.Level, member.Experience, member.GainedXP, member.IsDead) = (10, (int)(level * Helper.ExpToNextLevel(10)), 0, index < fallen);
        var first = Party.Current.Players.Values[0];
        Assert.Null(new Revival(first).Focused);
        first.IsLeftBehind = true;
        Assert.Equal(least, new Revival(first).Focused);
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
        Assert.True(game.Finish(way.Take(Toll.Bargain)));
        Assert.Equal((false, 1000 - price, carried), (fallen.IsDead, Gold, Bag.Current.ItemInventory.Count));
        Assert.False(game.Finish(way.Take(Toll.Bargain)));
    }
}
