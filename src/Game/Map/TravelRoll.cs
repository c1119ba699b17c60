namespace FiveChairs.Game;

/// <summary>The twenty-sided die that decides a hop of a journey.</summary>
public static class TravelRoll
{
    private const string LostOnHorse = "SE01_GotLost_Horse";
    private const string LostInFlight = "SE02_GotLost_Flying";

    /// <summary>Whether anything can happen on the way there. Some quests decide that themselves; a party that has to be carried meets nobody.</summary>
    public static bool ShouldRoll(Quest? quest, Place place)
    {
        if (place.IsDungeon || place.Monsters.Count == 0 || Party.Current.PlayersAlive() == 0)
            return false;
        return quest switch
        {
            null => true,
            { DoNotMakeTravelRolls: true } => false,
            { QuestState: not QuestState.Started } => true,
            _ => quest.Kind.AllowsTravelRoll(quest, place.Name),
        };
    }

    /// <summary>What the party escorts or delivers is wanted by others, too: each hop is an ambush, and the quest tells whose.</summary>
    public static bool IsHunted(Quest? quest) => quest is { QuestState: QuestState.Started, Kind.IsHunted: true } && Party.Current.PlayersAlive() > 0;

    /// <summary>The highest number with which the party is ambushed. The lowest is 2: a one is worse.</summary>
    public static int AmbushUpTo(Place place) => Math.Clamp(place.Level - Party.Current.LevelAvg + 7, 2, 10);

    /// <summary>
    /// The lowest face of the die with which nobody is ambushed on the most dangerous part of a way; none where no die is thrown.
    /// The party's bonus counts, but nothing helps a one.
    /// </summary>
    public static int? SafeFrom(TravelRoute route)
    {
        var quest = QuestBook.Current.CurrentQuest;
        var bonus = Math.Max(0, Party.Current.GetBonusToTravelRoll());
        return route.Path.Where(hop => ShouldRoll(quest, hop.To)).Max(hop => (int?)Math.Max(2, AmbushUpTo(hop.To) + 1 - bonus));
    }

    /// <param name="dieRoll">With the party's bonus.</param>
    /// <param name="encounter">The one that begins when the party gets lost; else empty.</param>
    public static TravelResult GetTravelResultFromDieNumber(int dieRoll, int ambushUpTo, TravelMethod travelMethod, out string encounter)
    {
        encounter = "";
        if (dieRoll > 1)
            return dieRoll <= ambushUpTo ? TravelResult.Ambush
                : dieRoll >= 20 ? TravelResult.SpecialSuccess
                : TravelResult.Success;
        var lost = travelMethod switch
        {
            TravelMethod.ByRoad => LostOnHorse,
            TravelMethod.ByAir => LostInFlight,
            _ => "",
        };
        // It happens once in a campaign.
        if (lost.Length == 0 || !QuestBook.Current.CanSecretEncounterBeCompleted(lost))
            return TravelResult.Ambush;
        encounter = lost;
        return TravelResult.SpecialFail;
    }
}
