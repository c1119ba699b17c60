using System.Numerics;

namespace FiveChairs.Players;

// From the notice board over the map to the fight, and back.
public sealed partial class Robot
{
    // A fair fight has a half.
    private const float ComfortableFight = 0.45f;
    private const float TrainingFight = 0.3f;
    private const float RecklessFight = 0.7f;

    // Whoever was beaten has learnt that other people's errands make strong too.
    private const int ErrandsAfterDefeat = 2;
    private const int MostKinds = 7;

    // The notice board warns of what is far above the party.
    private const int LevelsTooHigh = 2;

    private readonly HashSet<string> _seen = [];
    private string _goal = "";
    private readonly HashSet<string> _kept = [];
    private readonly Dictionary<string, int> _putOffAt = [];
    private bool _putsOff;
    private bool _isTraining;
    private bool _isFinished;
    private int _fare;
    private int _looked;
    private int _trained;
    private int _errands;

    private static Quest? Quest => QuestBook.Current.CurrentQuest;

    /// <summary>Nobody has to ask the game master twice, but he may be hidden.</summary>
    private bool LookAtTable() => Master is { IsAvailable: true } && Strike(Key.Enter, "ask the game master");

    private bool ChooseFromMenu()
    {
        if (CareForParty())
            return true;
        if (_habits.Listens && AdManager.Current?.IsAvailable(AdPlacementIds.Carousel) == true && Press("Button-Wheel"))
            return true;
        if (Press("Button-SecretEncounter"))
            return true;
        if (_isFinished)
            return Strike(Key.Escape, "end the evening: everything is done");

        if (Quest is { NumPartyDeaths: > 1 } hard && !_kept.Contains(hard.Name)
            && (!hard.IsCampaignQuest || (_errands == ErrandsAfterDefeat && HasErrand)) && Press("Button-Quests"))
        {
            return _putsOff = true;
        }

        if (NeedsTraining && Journey.Current.CurrentPlace is not { IsDungeon: true })
            return Train();
        if (AskedRecipe() is not null && GoWhere(Missing().Any() ? SellsParts : static place => place.Elements.HaveCrafting))
            return true;
        if (Press("Button-Dungeon"))
            return true;
        if (Quest is not null || !QuestBook.Current.IsInitialQuestCompleted() || WantedQuest(Journey.Current.CurrentPlace) is not null)
            return Press("Button-Quests");
        return Press("Button-Map");
    }

    /// <summary>Fights where the monsters are worth it; whoever can't pay the way takes those at hand.</summary>
    private bool Train()
    {
        if (CanUseSalts && Purse.Current.CanAfford(_fare) && GoWhere(BuysSalts))
            return true;

        // Whoever is left of a party alone is no match for what lives here.
        var able = Math.Max(1, Party.Current.GetAlivePlayers().Sum(static member => member.Level) / (float)Math.Max(1, Party.Current.Players.Count));
        if (Journey.Current.CurrentPlace?.Level > able && Journey.Current.Place != Journey.Current.DefaultPlace)
        {
            _goal = Journey.Current.DefaultPlace; // the way home is free for the poor, and there are always rats
            return Press("Button-Map");
        }

        var best = KnownPlaces.Where(place => place is { Elements.CanBattle: true, IsDungeon: false, Monsters.Count: > 0 } && place.Level <= able)
            .MaxBy(static place => place.Level);
        if (best is not null && best.Level > (Here?.Level ?? 0)
            && RouteFinder.FindOptimalPath(Journey.Current.Place, best.Name) is { IsWay: true } way && Purse.Current.CanAfford(way.Price * 2))
        {
            _goal = best.Name;
            return Press("Button-Map");
        }

        _isTraining = true;
        if (Press("Button-Battle"))
        {
            _trained++;
            return true;
        }

        _goal = Journey.Current.DefaultPlace;
        return Press("Button-Map");
    }

    private static IEnumerable<Place> KnownPlaces =>
        GameLibrary.Instance.Places.Where(static place => Journey.Current.IsPlaceVisited(place.Name) && Journey.Current.IsPlaceVisible(place.Name));

    /// <summary>Sets out for the nearest place that offers something; false when the party is there.</summary>
    private bool GoWhere(Predicate<Place> offers)
    {
        if (Here is not { } here || offers(here))
            return false;
        _goal = KnownPlaces.Where(place => offers(place))
            .MinBy(place => RouteFinder.FindOptimalPath(here.Name, place.Name) is { IsWay: true } way ? way.Path.Count : int.MaxValue)?.Name ?? "";
        return _goal.Length > 0 && Press("Button-Map");
    }

    /// <summary>The next thing to do here that isn't too hard; whoever is in a hurry keeps to the main road.</summary>
    private Quest? WantedQuest(Place? place) => place is null ? null : WantedQuests(place).FirstOrDefault();

    private IEnumerable<Quest> WantedQuests(Place place) =>
        OffersAt(place).Where(static quest => Purse.Current.CanAfford(PriceOf(quest))).OrderBy(static quest => (quest.Level, !quest.IsCampaignQuest));

    private bool Dares(Quest quest) =>
        quest.Level <= Party.Current.LevelAvg + LevelsTooHigh && Party.Current.LevelAvg > _putOffAt.GetValueOrDefault(quest.Name);

    /// <summary>Somebody on the map has an easier errand.</summary>
    private static bool HasErrand => GameLibrary.Instance.Places.Where(static place => Journey.Current.IsPlaceVisible(place.Name))
        .SelectMany(static place => place.GetQuests()).Any(static quest => IsErrand(quest) && Purse.Current.CanAfford(PriceOf(quest)));

    private static bool IsErrand(Quest quest) => !quest.IsCampaignQuest && quest.Level <= Party.Current.LevelAvg + 1;

    /// <summary>The careless do what hangs under their noses, and go nowhere for it.</summary>
    private IEnumerable<Quest> OffersAt(Place place)
    {
        return place.GetQuests().Where(quest => quest.IsCampaignQuest || (!IsSkipped(quest) && IsMeant(quest)));

        bool IsMeant(Quest quest) => _habits.IsCareful || _errands > 0 ? Dares(quest) : place == Here && quest.Level <= Party.Current.LevelAvg;
    }

    // Always the same ones, so that two evenings can be compared.
    private bool IsSkipped(Quest quest) => _habits.SkipsErrands && _errands <= 0 && quest.Name.Sum(static letter => letter) % 2 == 0;

    private bool FollowQuest()
    {
        if (Seen<QuestCreateScreen>() is { } board)
        {
            foreach (var note in board.Notes)
                Diary.Read(note.Object.FindBelow<Label>()?.PlainText ?? "");
            // A full board hasn't room for all of them.
            var wanted = Journey.Current.CurrentPlace is { } here ? WantedQuests(here).FirstOrDefault(quest => NoteOf(quest) >= 0) : null;
            var index = wanted is null ? -1 : NoteOf(wanted);
            if (index < 0)
            {
                // What has no room on the board now may have some later.
                foreach (var hidden in Journey.Current.CurrentPlace is { } place ? WantedQuests(place).ToList() : [])
                    _putOffAt[hidden.Name] = Party.Current.LevelAvg;
                return Strike(Key.Escape, "leave the notice board");
            }

            if (board.SelectedIndex != index)
                return Press(board.Notes[index].Button);
            if (!Press("CreateQuest_Start_Button"))
                return false;
            if (wanted is { IsCampaignQuest: false })
                _errands--;
            return true;

            int NoteOf(Quest quest) => board.Notes.ToList().FindIndex(note => note.Object.AllBelow<Label>().Any(line => line.Text == quest.QuestName));
        }

        if (_putsOff)
        {
            _putsOff = false;
            if (Press("Abandon"))
            {
                _putOffAt[Quest?.Name ?? ""] = Party.Current.LevelAvg; // not before the party has grown
                return true;
            }

            _kept.Add(Quest?.Name ?? "");
            return Strike(Key.Escape, "keep the quest");
        }

        var canGoOn = !Missing().Any() && (Quest is not { } quest || Purse.Current.CanAfford(PriceOf(quest)));
        return (canGoOn && Press("Action")) || Strike(Key.Escape, "leave the quest");
    }

    private bool Hunt()
    {
        var most = _isTraining ? TrainingFight : ComfortableFight;
        var next = Seen<BattleScreen>()?.NextDifficulty ?? 0;
        var isEmpty = MonsterManager.Current.MonstersAlive == 0;
        if (isEmpty && next > most && _isTraining && LookForEasier())
            return true;
        if (isEmpty || next <= (_habits.IsCareful || _isTraining ? most : RecklessFight))
        {
            if (Press("Add"))
                return true;
        }

        if (!Press("Start"))
            return Strike(Key.Escape, "leave the fight alone");
        (_isTraining, _looked) = (false, 0);
        return true;
    }

    /// <summary>Leafs on to a kind that is weak enough, and to the weakest when none is: whoever beats only rats learns nothing.</summary>
    private bool LookForEasier()
    {
        if (_looked >= 2 * MostKinds)
            return false;
        var weakest = Journey.Current.CurrentPlace?.GetMonsters().MinBy(static kind => kind.Level)?.CharacterName(1);
        if (_looked >= MostKinds && _scene.Root.FindNamed("Kind", hiddenToo: false)?.AllBelow<Label>().Any(line => line.Text == weakest) != false)
            return false;
        _looked++;
        return Press("Next");
    }

    private bool Travel()
    {
        if (Seen<MapScreen>() is not { } map)
            return false;
        var markers = _scene.Root.AllBelow<MapMarker>(hiddenToo: false).ToList();
        if (_goal.Length == 0)
            _goal = ChooseGoal(markers);
        _isFinished = _goal.Length == 0 && Quest is null && SaveManager.Current?.CampaignSave is { NewGamePlusAvailable: true };
        if (_goal.Length == 0 && Quest is null)
            _fare = markers.SelectMany(marker => OffersAt(marker.Place)).Select(PriceOf).DefaultIfEmpty(0).Min(); // what is left has its price
        if (_goal.Length == 0 || markers.Find(marker => marker.Place.Name == _goal) is not { IsParty: false } goal)
        {
            _goal = "";
            return Strike(Key.Escape, "leave the map");
        }

        if (map.PlaceSelected != _goal)
            return PressOnMap(goal.Button);
        if (_habits.Listens && Press("Travel for a talk"))
            return true;
        var way = RouteFinder.FindOptimalPath(Journey.Current.Place, _goal);
        var price = Fare.IsTreated(way) ? 0 : way.Price;
        _fare = _goal != Journey.Current.DefaultPlace && !Purse.Current.CanAfford(price) ? price : 0;
        if (_fare > 0)
            return Strike(Key.Escape, "earn the fare first");
        _seen.Add(_goal);
        _goal = "";
        return Press("Map_Travel_Button") || Strike(Key.Escape, "leave the map");
    }

    /// <summary>Where the quest leads, else where there is one, else where nobody has been.</summary>
    private string ChooseGoal(List<MapMarker> markers)
    {
        if (Quest is not null)
            return markers.Find(static marker => marker.Notice is not ("" or MapScreen.TreasureMark))?.Place.Name ?? "";
        var offers = markers.Where(marker => !marker.IsParty && WantedQuest(marker.Place) is not null)
            .MinBy(marker => (WantedQuest(marker.Place)?.Level, Vector2.Distance(marker.Position, Here?.Position ?? default)));
        return (offers ?? markers.Find(marker => !marker.IsParty && !_seen.Contains(marker.Place.Name)))?.Place.Name ?? "";
    }
}
