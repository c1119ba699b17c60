namespace FiveChairs.Game;

/// <summary>What a journey costs in gold. The usual price of a seat is one of the numbers that the campaign is balanced with.</summary>
public static class Fare
{
    private const int SeatNearHome = 10;
    private const int BeginnersLevel = 2;

    /// <summary>For the whole party, to the next place.</summary>
    public static int Of(TravelPath hop)
    {
        if (TimedGlobalBuffs.GetBuffValueInt(GlobalBuffType.FreeTravels, ignoreTime: true) == 1 || hop.From.IsDungeon || hop.To.IsDungeon)
            return 0;
        return Party.Current.Players.Count * (IsNearHome(hop) ? SeatNearHome : GameConfiguration.Current.Balancing.CharacterTravelCost);
    }

    public static int Of(IEnumerable<TravelPath> path) => path.Sum(Of);

    /// <summary>The party's way to this place is paid, by the merchant or by a defeat there, or there is nothing to pay for.</summary>
    public static bool IsTreated(TravelRoute route) => route.Path is [.., var last] && (SaveManager.Campaign?.FreeJourneys.Contains(last.To.Name) == true || IsStroll(route));

    /// <summary>Nobody lies in wait where one may walk: whoever paid for it would only lose gold.</summary>
    public static bool IsStroll(TravelRoute route) => IsForEverybody(route) && IsRoad(route)
        && !TravelRoll.IsHunted(QuestBook.Current.CurrentQuest) && !route.Path.Any(static hop => TravelRoll.ShouldRoll(QuestBook.Current.CurrentQuest, hop.To));

    /// <summary>Somebody has listened to the merchant: he pays for the whole way, however many evenings it takes.</summary>
    public static void Treat(string goal)
    {
        if (SaveManager.Campaign is { } campaign && AdManager.Settle(SpecialAdRewards.FreeTravel))
            campaign.FreeJourneys.AddOnce(goal);
    }

    /// <summary>One may walk home, to where the story goes on, and as a beginner also to the places around home: nobody is stranded.</summary>
    public static bool MayWalk(TravelRoute route) => !IsTreated(route) && IsForEverybody(route);

    private static bool IsForEverybody(TravelRoute route) => GameConfiguration.Current.Rules.FreeWalks && route.Price > 0 && route.Path is [.., var last]
        && (last.To.Name == Journey.Current.DefaultPlace || Destination.IsOfStory(last.To.Name) || (Party.Current.LevelAvg <= BeginnersLevel && route.Path.All(IsNearHome)));

    /// <summary>Whoever can't pay.</summary>
    public static bool HasToWalk(TravelRoute route) => MayWalk(route) && !Purse.Current.CanAfford(route.Price);

    /// <summary>Whoever would rather keep the gold. There has to be a road.</summary>
    public static bool CanChooseToWalk(TravelRoute route) => MayWalk(route) && !HasToWalk(route) && IsRoad(route);

    /// <summary>On foot one is met more often, else nobody would pay for the road. The poor on their way home, and poor beginners, are let be.</summary>
    public static bool IsHardWalk(TravelRoute route) => HasToWalk(route) && IsHardRoad(route);

    /// <summary>Whoever went on foot there would be met more often.</summary>
    public static bool IsHardRoad(TravelRoute route) => route.Path is [.., var last] && last.To.Name != Journey.Current.DefaultPlace && Party.Current.LevelAvg > BeginnersLevel;

    /// <summary>There is a way, and the party can pay for it or walk.</summary>
    public static bool CanGo(TravelRoute route) => route.IsWay && (IsTreated(route) || Purse.Current.CanAfford(route.Price) || HasToWalk(route));

    private static bool IsRoad(TravelRoute route) => route.Path.All(static hop => hop.TravelMethod == TravelMethod.ByRoad);

    private static bool IsNearHome(TravelPath hop) => hop.From.BaseLevel == 1 || hop.To.BaseLevel == 1;
}
