namespace FiveChairs.Game;

/// <summary>What a journey costs in gold. The usual price of a seat is one of the numbers that the campaign is balanced with.</summary>
public static class Fare
{
    private const int SeatNearHome = 10;

    /// <summary>For the whole party, to the next place.</summary>
    public static int Of(TravelPath hop)
    {
        if (TimedGlobalBuffs.GetBuffValueInt(GlobalBuffType.FreeTravels, ignoreTime: true) == 1 || hop.From.IsDungeon || hop.To.IsDungeon)
            return 0;
        return Party.Current.Players.Count * (IsNearHome(hop) ? SeatNearHome : GameConfiguration.Current.Balancing.CharacterTravelCost);
    }

    public static int Of(IEnumerable<TravelPath> path) => path.Sum(Of);

    /// <summary>The merchant has paid for the party's way to this place.</summary>
    public static bool IsTreated(TravelRoute route) => route.Path is [.., var last] && SaveManager.Campaign?.FreeJourneys.Contains(last.To.Name) == true;

    /// <summary>Somebody has listened to the merchant: he pays for the whole way, however many evenings it takes.</summary>
    public static void Treat(string goal)
    {
        if (SaveManager.Campaign is { } campaign && AdManager.Settle(SpecialAdRewards.FreeTravel))
            campaign.FreeJourneys.AddOnce(goal);
    }

    /// <summary>There is a way, and the party can pay for it.</summary>
    public static bool CanGo(TravelRoute route) => route.IsWay && (IsTreated(route) || Purse.Current.CanAfford(route.Price));

    private static bool IsNearHome(TravelPath hop) => hop.From.BaseLevel == 1 || hop.To.BaseLevel == 1;
}
