using static FiveChairs.Game.ItemAttributeType;

namespace FiveChairs.Game.Tests;

public class PriceTests
{
    [Theory]
    [InlineData(1, 0, 10)]
    [InlineData(40, 0, 20)]
    [InlineData(250, 0, 60)]
    [InlineData(1000, 0, 180)]
    [InlineData(250, 0.5f, 100)] // 63 + 32, in tens
    [InlineData(100, 5f, 100)] // never more than it costs
    public void Shop_pays_less_for_dear_things(int price, float bonus, int paid)
    {
        using var game = new TestGame();
        game.Wear(game.Member(), TestGame.Thing("Smile", ItemType.Trinket, (IncreaseSellingPrice, bonus)));
        Assert.Equal(paid, new Item { BasePrice = price }.SellPrice);
    }

    [Theory]
    [InlineData(0.2f, 70)]
    [InlineData(0.9f, 1)]
    public void Hagglers_help_each_other_but_nothing_is_free(float second, int paid)
    {
        using var game = new TestGame();
        Haggler(game.Member(), 0.1f);
        var guest = game.Member("Oswin");
        Haggler(guest, second);
        Party.Current.Players.Remove(1);
        Party.Current.TavernPlayers.Add(guest);
        Assert.Equal(paid, new Item { BasePrice = 100 }.PriceWithDiscounts);

        static void Haggler(Character member, float share) =>
            member.Skills.Add(new() { Name = "Haggle", LearntLevel = 1, TriggerType = SkillTriggerType.PassiveAlwaysOn, PassiveBonuses = new() { LessShopCost = share } });
    }

    [Theory]
    [InlineData(5, false, false)]
    [InlineData(6, false, true)]
    [InlineData(6, true, false)]
    public void Shop_keeps_the_best_for_better_customers(int level, bool always, bool hidden)
    {
        using var game = new TestGame();
        game.Member(level: 5);
        Assert.Equal(hidden, new Item { ItemLevel = level, IgnoreLevelLimitStore = always }.HideOnStore);
    }
}
