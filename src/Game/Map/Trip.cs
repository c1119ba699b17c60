namespace FiveChairs.Game;

/// <summary>
/// A journey, hop by hop. <see cref="Ride"/> settles what the next one costs and brings; at its end <see cref="Arrive"/> begins
/// what awaits the party there.
/// </summary>
public sealed class Trip(TravelRoute route)
{
    /// <summary>Somebody lay in wait.</summary>
    public const string Attack = "attack";

    private readonly SaveData.Campaign? _campaign = SaveManager.Campaign;
    private int _hop;

    /// <summary>The merchant has paid, and seen to it that nothing happens on the way.</summary>
    public bool IsTreated { get; } = Fare.IsTreated(route);

    /// <summary>For the whole way.</summary>
    public int Price => IsTreated ? 0 : route.Price;

    /// <summary>The next one.</summary>
    public TravelPath Hop => route.Path[_hop];

    public bool IsLastHop => _hop == route.Path.Count - 1;

    public bool IsOver => _hop == route.Path.Count;

    /// <summary>The party had never been where the last hop led.</summary>
    public bool IsPlaceNew { get; private set; }

    /// <summary>A die decides about the next hop.</summary>
    public bool NeedsDie => !IsTreated && TravelRoll.ShouldRoll(QuestBook.Current.CurrentQuest, Hop.To);

    /// <summary>The highest number with which the party is ambushed.</summary>
    public int AmbushUpTo => TravelRoll.AmbushUpTo(Hop.To);

    /// <summary>The party has won an ambush, and is not where it wanted to go.</summary>
    public event Action? WonHalfway;

    /// <summary>What a number of the die leads to.</summary>
    public TravelResult ResultOf(int number) => TravelRoll.GetTravelResultFromDieNumber(number, AmbushUpTo, Hop.TravelMethod, out _);

    /// <summary>Settles the whole hop before anything of it is seen: a game that ends on the road loses nothing.</summary>
    /// <param name="die">What it shows, with the party's bonus; none where nobody rolled.</param>
    public Incident Ride(int? die)
    {
        var hop = Hop;
        var quest = QuestBook.Current.CurrentQuest;
        var incident = TravelRoll.IsHunted(quest) ? new(TravelResult.Ambush) { IsHunted = true }
            : die is { } number ? Meet(number)
            : new Incident(TravelResult.Null);
        var price = IsTreated || incident.IsFree ? 0 : Fare.Of(hop);
        if (price > 0 && Purse.Current.SpendGold(price))
            StatsCenter.PartyUsedGold(new(price, "travel", $"{hop.From.Name} - {hop.To.Name}".Replace("Place_", "", StringComparison.Ordinal), 1));
        if (quest?.Name == "C1MQ02_Slay" && hop.To.Name == "Place_Meadows")
            StatsCenter.StartProcess("travelled_meadows");
        IsPlaceNew = Journey.Current.IsPlaceNew(hop.To.Name);
        if (incident.Result != TravelResult.SpecialFail)
            Journey.Current.ChangePlace(hop.To.Name, incident.Result != TravelResult.Ambush);
        if (IsTreated && IsLastHop)
            _campaign?.FreeJourneys.Remove(hop.To.Name);
        if (incident.Encounter.Length == 0)
            Journey.Current.IncreaseCampaignDuration(1);
        _campaign?.AheadOnRoad = incident switch
        {
            { Result: TravelResult.Ambush } => Attack,
            { Encounter.Length: > 0 } => incident.Encounter,
            _ => null,
        };
        StatsCenter.TravelledRoute();
        Log.Info($"Way to {hop.To.Name} for {price} gold: {incident.Result} {incident.Encounter}{incident.Item?.Name}", "travel");
        return incident;
    }

    /// <summary>Begins the encounter or the fight that the hop led to, or what the quest wants there.</summary>
    /// <returns>Whether the journey goes on.</returns>
    public bool Arrive(Incident incident)
    {
        var place = Hop.To.Name;
        if (incident.Encounter.Length > 0 || incident.IsAmbush)
        {
            if (incident.Encounter.Length > 0)
                BeginEncounter(incident.Encounter);
            else if (BattleManager.Instance is { } battle)
                battle.Run(Fight(battle, place));
            return false;
        }

        if (QuestBook.Current.CurrentQuest is { } quest && (IsLastHop ? quest.ArrivingAt(place) : quest.PlaceHasBattle(place)))
            return false;
        _hop++;
        return true;
    }

    /// <summary>A saved campaign was left before that was over: nobody escapes what the die said by closing the game.</summary>
    /// <returns>Whether it goes on by itself.</returns>
    public static bool GoOn()
    {
        if (SaveManager.Campaign is not { AheadOnRoad: { } ahead } campaign)
            return false;
        if (Party.Current.PlayersAlive() == 0)
        {
            (campaign.AheadOnRoad, campaign.Attackers) = (null, []); // that fight was lost
            return false;
        }

        var (place, book) = (Journey.Current.Place, QuestBook.Current);
        if (ahead is not (Attack or Night.Attack))
        {
            BeginEncounter(ahead);
            book.CreateSecretEncounter(); // and shows it
            return book.CurrentSecretEncounter is not null;
        }

        if (ahead == Night.Attack)
            place = ""; // nobody was on his way
        else if (TravelRoll.IsHunted(book.CurrentQuest))
            return book.CurrentQuest?.PlaceHasBattle(place) == true;
        if (BattleManager.Instance is not { } battle)
            return false;
        battle.Run(battle.ChanceEncounter(place));
        return true;
    }

    private static void BeginEncounter(string name)
    {
        SaveManager.Campaign?.AheadOnRoad = null;
        QuestBook.Current.CreateSecretEncounter(name);
    }

    private IEnumerator<Wait> Fight(BattleManager battle, string place)
    {
        yield return Wait.For(battle.ChanceEncounter(place));
        if (!IsLastHop && battle.Outcome == BattleOutcome.Won && Journey.Current.Place == place)
            WonHalfway?.Invoke();
    }

    private Incident Meet(int number)
    {
        var result = TravelRoll.GetTravelResultFromDieNumber(number, AmbushUpTo, Hop.TravelMethod, out var encounter);
        return result == TravelResult.SpecialSuccess ? BeLucky() : new(result) { Encounter = encounter };
    }

    private static Incident BeLucky()
    {
        const int item = 3;
        var lucky = new Incident(TravelResult.SpecialSuccess);
        var luck = Dice.Rules.Next(2, Party.Current.GetIncreasedSecretEncounterChance() + 5);
        if (luck == item)
            return Find(lucky);
        var encounter = luck > item ? QuestBook.Current.GetRandomSecretEncounter(SecretEncounterTriggerType.TriggerFromRoll20) : "";
        return lucky with { Encounter = encounter, IsFree = encounter.Length == 0 };
    }

    private static Incident Find(Incident lucky)
    {
        if (Drops.Current.GetRandomRewardItem(DropType.All, Party.Current.LevelAvg, includeUnique: false) is not { } item)
            return lucky;
        var isInStash = !Bag.Current.CanAddItemToInventory(item);
        Bag.Current.AddItemToInventory(item, 1, ignoreNotice: true);
        StatsCenter.PartyGainedNewItem(item, 1);
        StatsCenter.PartyGainedItem(item, "travel", 1);
        return lucky with { Item = item, IsInStash = isInStash };
    }
}
