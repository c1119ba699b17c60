namespace FiveChairs.Game;

/// <summary>Other fights make a party fit for its quest, when it would lose it or can't pay its work, and bring the gold for friends on the floor.</summary>
public static class Training
{
    // Rounds that it takes to put somebody on the table and to count the spoils.
    private const float Between = 0.4f;

    // Nobody travels for a little more.
    private const float WorthStaying = 1.5f;

    private const int PlacesCompared = 4;

    /// <summary>Where they are; none where nothing is lacking, or where nobody is safe to fight.</summary>
    public static string? Place => PartyCare.QuestAhead switch
    {
        _ when PartyCare.IsBeaten => Best(),
        { } quest when IsTooMuch(quest) => Best(),
        { ItemToMake: not null, NeedsMore: true, IsAtDestination: true } quest when TableState.Current is { CanOfferBattle: true }
            && !Purse.Current.CanSpare(quest.MissingForSale?.PriceWithDiscounts ?? Workshop.Cost) => Journey.Current.Place,
        _ => null,
    };

    /// <summary>What a fight against this one teaches for the time that it takes; 0 where somebody may fall.</summary>
    public static float WorthOf(MonsterCharacter monster)
    {
        var prospect = new BattleProspect([monster]);
        if (BattleProspect.OutlookAt(prospect.Danger) > BattleOutlook.NobodyFalls)
            return 0;
        BattleManager.GetRewards(monster, out var experience, out _);
        return experience / (prospect.Rounds + Between);
    }

    // Whoever has the quest's level tries it, after each second defeat with one more; but not without friends whose return he could earn.
    private static bool IsTooMuch(Quest quest) =>
        (Party.Current.LevelAvg < quest.Level + (quest.NumPartyDeaths / 2) || Party.Current.DeadPlayers() > 0)
        && BattleProspect.OutlookAt(quest.Danger ?? (GameLibrary.Instance.GetPlace(quest.WherePlaceName, returnDefaultIfNull: false) as Dungeon)?.DangerAhead ?? quest.DangerOfHunt)
        >= BattleOutlook.SomeWillFall;

    // Monsters far below the party teach it little, and those above it fell somebody.
    private static string? Best()
    {
        using var foes = new FoesAhead();
        var here = Journey.Current;
        return GameLibrary.Instance.Places
            .Where(place => place is { IsDungeon: false, Elements.CanBattle: true } && place.Level <= Party.Current.LevelAvg + 1 && here.IsPlaceVisited(place.Name) && here.IsPlaceVisible(place.Name))
            .OrderByDescending(static place => place.Level).Take(PlacesCompared)
            .Select(place => (place.Name, Worth: place.GetMonsters().SelectMany(monster => foes.Seat([monster])).Select(WorthOf).DefaultIfEmpty().Max() * (place.Name == here.Place ? WorthStaying : 1)))
            .Where(static place => place.Worth > 0).OrderByDescending(static place => place.Worth)
            .FirstOrDefault(place => place.Name == here.Place || Fare.CanGo(RouteFinder.FindOptimalPath(here.Place, place.Name))).Name;
    }
}
