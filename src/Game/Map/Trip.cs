namespace FiveChairs.Game;

/// <summary>A journey, hop by hop. <see cref="Ride"/> settles what the next one costs and brings; at its end <see cref="Arrive"/> begins what awaits the party there.</summary>
/// <param name="isWalkChosen">The party could pay, and would rather not.</param>
/// <param name="last">The journey before. When that was held up on the way to the same goal, this one goes on with it.</param>
public sealed class Trip(TravelRoute route, bool isWalkChosen = false, Trip? last = null)
{
    /// <summary>Somebody lay in wait.</summary>
    public const string Attack = "attack";

    private readonly SaveData.Campaign? _campaign = SaveManager.Campaign;
    private readonly bool _isHardWalk = isWalkChosen || Fare.IsHardWalk(route);
    private (Quest? Quest, QuestState? State) _errand;
    private string _heldUpAt = "";
    private int _ambushes = last is { IsHeldUp: true } && last.Goal == route.Path[^1].To.Name ? last._ambushes : 0;
    private int _hop;

    public string Goal => route.Path[^1].To.Name;

    /// <summary>Without gold, and without a mount.</summary>
    public bool IsOnFoot { get; } = isWalkChosen || Fare.HasToWalk(route);

    /// <summary>The merchant has paid, and seen to it that nothing happens on the way.</summary>
    public bool IsTreated { get; } = Fare.IsTreated(route);

    /// <summary>For the whole way.</summary>
    public int Price => IsOnFoot || IsTreated ? 0 : route.Price;

    /// <summary>The next one.</summary>
    public TravelPath Hop => route.Path[_hop];

    public bool IsLastHop => _hop == route.Path.Count - 1;

    public bool IsOver => _hop == route.Path.Count;

    /// <summary>The party had never been where the last hop led.</summary>
    public bool IsPlaceNew { get; private set; }

    /// <summary>A die decides about the next hop. Whoever was ambushed often enough on his way is left alone.</summary>
    public bool NeedsDie => !IsTreated && _ambushes < GameConfiguration.Current.Balancing.MostAmbushes && TravelRoll.ShouldRoll(QuestBook.Current.CurrentQuest, Hop.To);

    /// <summary>The highest number with which the party is ambushed.</summary>
    public int AmbushUpTo => TravelRoll.AmbushUpTo(Hop.To, _isHardWalk);

    /// <summary>The party has won an ambush, and is not where it wanted to go.</summary>
    public event Action? WonHalfway;

    /// <summary>Something came between, and nothing has changed since: the party may still want to get there.</summary>
    public bool IsHeldUp => _heldUpAt.Length > 0 && _heldUpAt == Journey.Current.Place && _heldUpAt != Goal && _campaign == SaveManager.Campaign && _errand == Errand;

    private static (Quest?, QuestState?) Errand => (QuestBook.Current.CurrentQuest, QuestBook.Current.CurrentQuest?.QuestState);

    /// <summary>What a number of the die leads to.</summary>
    public TravelResult ResultOf(int number) => TravelRoll.GetTravelResultFromDieNumber(number, AmbushUpTo, Hop.TravelMethod, out _);

    /// <summary>Gold, finds, deeds, time and place change in one moment, before anything of the hop is seen: a game that ends on the road loses nothing.</summary>
    /// <param name="die">What it shows, with the party's bonus; none where nobody rolled.</param>
    public Incident Ride(int? die)
    {
        var hop = Hop;
        var quest = QuestBook.Current.CurrentQuest;
        var incident = TravelRoll.IsHunted(quest) ? new(TravelResult.Ambush) { IsHunted = true } : die is { } number ? Meet(number) : new Incident(TravelResult.Null);
        var price = IsOnFoot || IsTreated || incident.IsFree ? 0 : Fare.Of(hop);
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
        _campaign?.AheadOnRoad = incident.Result == TravelResult.Ambush ? Attack : incident.Encounter.Length > 0 ? incident.Encounter : null;
        StatsCenter.TravelledRoute();
        Log.Info($"Way to {hop.To.Name} for {price} gold: {incident.Result}{(incident.Encounter.Length > 0 ? $", {incident.Encounter}" : incident.Item is { } item ? $", {item.Name}" : "")}", "travel");
        return incident;
    }

    /// <summary>Begins the encounter or the fight that the hop led to, or what the quest wants there.</summary>
    /// <returns>Whether the journey goes on.</returns>
    public bool Arrive(Incident incident)
    {
        var place = Hop.To.Name;
        if (incident.Encounter.Length > 0 || incident.IsAmbush)
        {
            (_heldUpAt, _errand) = (Journey.Current.Place, Errand);
            _ambushes += incident.IsAmbush ? 1 : 0;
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
        var (ahead, place, book) = (SaveManager.Campaign?.AheadOnRoad, Journey.Current.Place, QuestBook.Current);
        if (ahead is null)
            return false;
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
        if (Party.Current.PlayersAlive() == 0 || BattleManager.Instance is not { } battle)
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
