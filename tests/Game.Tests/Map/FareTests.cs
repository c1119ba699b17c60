/*
 * Checks what a route costs a party of two and whether it can set out. The price grows with seats
 * and hops, and a free ride or a journey already paid for lifts it. Both tests start with no gold.
 */
namespace FiveChairs.Game.Tests;

public class FareTests
{
    private static readonly Place Home = new() { Name = "Home", BaseLevel = 1, Monsters = ["Boar"] };
    private static readonly Place Near = new() { Name = "Near", BaseLevel = 2, Monsters = ["Boar"] };
    private static readonly Place Far = new() { Name = "Far", BaseLevel = 3, Monsters = ["Boar"] };

    [Fact]
    public void A_hop_costs_each_seat_less_near_home_and_nothing_with_a_free_ride()
    {
        using var game = SeatTwo();
        // The hop to or from home costs each of the two 10, the one farther out 50, so 2 * 60 =
        // 120.
        Assert.Equal(2 * (10 + 50), Way(Home, Near, Far).Price);
        Assert.Equal(0, TravelRoute.None.Price);
        TimedGlobalBuffs.AddBuff(new TimedGlobalBuff { BuffType = GlobalBuffType.FreeTravels, Value = 1 });
        Assert.Equal(0, Way(Home, Near, Far).Price);
    }

    [Fact]
    public void All_pay_or_stay_unless_the_merchant_has_paid()
    {
        using var game = SeatTwo();
        Assert.False(Fare.CanGo(Way(Near, Home)));
        // Just enough for two seats at 10 each.
        Purse.Current.GainGold(20);
        Assert.True(Fare.CanGo(Way(Near, Home)));
        // The way to Far would cost 100, and a route without hops can't be travelled although it
        // costs nothing.
        Assert.False(Fare.CanGo(Way(Near, Far)) || Fare.CanGo(TravelRoute.None));
        SaveManager.Instance.CampaignSave!.FreeJourneys.Add("Far");
        Assert.True(Fare.CanGo(Way(Near, Far)));
    }

    /// <summary>
    /// Pairs each place with the next: three places make two hops, a single one none.
    /// </summary>
    private static TravelRoute Way(params Place[] places) => new([.. places.Zip(places.Skip(1), static (from, to) => new TravelPath(from, to, TravelMethod.ByRoad))]);

    private static TestGame SeatTwo()
    {
        var game = new TestGame();
        game.PlayThrough(0);
        game.Member();
        game.Member("Oswin");
        SaveManager.Instance.SharedSave.Gold = 0;
        return game;
    }
}
