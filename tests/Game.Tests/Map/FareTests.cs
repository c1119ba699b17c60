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
        Assert.Equal(2 * (10 + 50), Way(Home, Near, Far).Price);
        Assert.Equal(0, TravelRoute.None.Price);
        TimedGlobalBuffs.AddBuff(new TimedGlobalBuff { BuffType = GlobalBuffType.FreeTravels, Value = 1 });
        Assert.Equal(0, Way(Home, Near, Far).Price);
    }

    [Fact]
    public void Who_cannot_pay_walks_home_and_beginners_around_it()
    {
        using var game = SeatTwo();
        game.Table.CurrentCampaign = new() { DefaultPlace = "Home" };
        Assert.True(Fare.HasToWalk(Way(Home, Near)));
        Assert.False(Fare.CanGo(Way(Near, Far)));
        foreach (var member in Party.Current.Players.Values)
            member.Level = 3;
        Assert.False(Fare.CanGo(Way(Home, Near)));
        Assert.True(Fare.HasToWalk(Way(Far, Near, Home)));
        Purse.Current.GainGold(120);
        Assert.False(Fare.HasToWalk(Way(Far, Near, Home)));
        Assert.True(Fare.CanGo(Way(Far, Near, Home)));
        Assert.False(Fare.CanGo(TravelRoute.None));
    }

    [Fact]
    public void The_story_goes_on_on_foot_and_errands_wait_for_gold()
    {
        using var game = SeatTwo();
        game.Table.CurrentCampaign = new() { DefaultPlace = "Home" };
        var forest = new Place { Name = "Place_Forest", BaseLevel = 3 };
        foreach (var (isStory, mayGo) in new[] { (true, true), (false, false) })
        {
            QuestBook.Current.CurrentQuest = new() { Name = "Errand", WherePlace = QuestPlaces.Place_Forest, IsCampaignQuest = isStory, QuestState = QuestState.Started };
            Assert.Equal(mayGo, Fare.CanGo(Way(Near, forest)));
        }
    }

    [Fact]
    public void Whoever_has_grown_and_can_pay_rides_safer_than_on_foot()
    {
        using var game = SeatTwo();
        game.Table.CurrentCampaign = new() { DefaultPlace = "Home" };
        var forest = new Place { Name = "Place_Forest", BaseLevel = 3, Monsters = ["Boar"] };
        QuestBook.Current.CurrentQuest = new() { Name = "Errand", WherePlace = QuestPlaces.Place_Forest, IsCampaignQuest = true, QuestState = QuestState.Started };
        Assert.Equal(0, LostOnFoot()); // beginners
        foreach (var member in Party.Current.Players.Values)
            member.Level = 3;
        Assert.Equal(3, LostOnFoot());
        Assert.True(Fare.CanChooseToWalk(Way(Near, forest)));
        Assert.Equal(3, TravelRoll.SafeFrom(Way(Near, forest), isWalkChosen: true) - TravelRoll.SafeFrom(Way(Near, forest)));
        Assert.True(new Trip(Way(Near, forest), isWalkChosen: true).IsOnFoot);

        int? LostOnFoot()
        {
            SaveManager.Instance.SharedSave.Gold = 0;
            var onFoot = TravelRoll.SafeFrom(Way(Near, forest));
            Purse.Current.GainGold(1000);
            return onFoot - TravelRoll.SafeFrom(Way(Near, forest));
        }
    }

    [Fact]
    public void Nobody_pays_where_one_may_walk_and_no_die_is_thrown()
    {
        using var game = SeatTwo();
        game.Table.CurrentCampaign = new() { DefaultPlace = "Home" };
        Purse.Current.GainGold(1000);
        Assert.False(Fare.IsTreated(Way(Far, Near, Home)));
        QuestBook.Current.CurrentQuest = new() { Name = "Errand", DoNotMakeTravelRolls = true };
        Assert.True(Fare.IsTreated(Way(Far, Near, Home)));
        Assert.False(Fare.IsTreated(Way(Home, Near, Far))); // an errand elsewhere has its price
        Assert.True(new Trip(Way(Far, Home)).IsTreated);
    }

    [Fact]
    public void By_the_plain_rules_all_pay_or_stay()
    {
        using var game = SeatTwo();
        game.Agree(new());
        game.Table.CurrentCampaign = new() { DefaultPlace = "Home" };
        QuestBook.Current.CurrentQuest = new() { Name = "Errand", DoNotMakeTravelRolls = true };
        Assert.False(Fare.CanGo(Way(Near, Home)));
        Purse.Current.GainGold(1000);
        Assert.True(Fare.CanGo(Way(Near, Home)));
        Assert.False(Fare.IsTreated(Way(Near, Home)) || Fare.CanChooseToWalk(Way(Near, Home)));
    }

    private static TravelRoute Way(params Place[] places) => new([.. places.Zip(places.Skip(1), static (from, to) => new TravelPath(from, to, TravelMethod.ByRoad))]);

    private static TestGame SeatTwo()
    {
        var game = new TestGame();
        game.Agree(new() { FreeWalks = true });
        game.PlayThrough(0);
        game.Member();
        game.Member("Oswin");
        SaveManager.Instance.SharedSave.Gold = 0;
        return game;
    }
}
