namespace FiveChairs.Game;

/// <summary>What the game master offers here and now, and what he advises: news of the quest first, then what leads on with it, or to the next one.</summary>
public sealed class MasterMenu
{
    // Of its health; a party with less is told to rest first.
    private const float WornOutShare = 1 / 3f;

    private readonly List<(MasterOffer Offer, bool IsAdvised)> _offers = [];
    private readonly bool _graveFirst; // nothing here leads on as long as friends lie on the floor
    private MasterOffer? _wayToRest; // comes before all others

    public MasterMenu()
    {
        if (Journey.Current.CurrentPlace is not { } place)
            return;
        var alive = Party.Current.PlayersAlive() > 0;
        if (TableState.Current is { InSecretEncounter: true })
        {
            Add(MasterOffer.SecretEncounter, alive);
            Add(MasterOffer.Rest, alive);
            return;
        }

        var here = place.Elements;
        var isNew = !QuestBook.Current.IsInitialQuestCompleted();
        var isAgain = GameManager.NewGamePlusRound > 0;
        var quest = QuestBook.Current.CurrentQuest;
        var campaign = GameManager.Current?.CurrentCampaign;
        var hasQuests = place.GetQuests().Any();
        var hasNews = quest is { QuestAlert: true } or { QuestState: QuestState.Completed, IsAtDeliveryPlace: true };
        var lacksFare = LacksFare(quest);
        var canVisitTavern = alive && ((here.HaveTavern && IsPassed(campaign?.TavernBtnQuest)) || (isAgain && place.Name == GameLibrary.FallbackPlace));
        if (!hasNews && Revival.IsWithinReach)
            _graveFirst = true;
        else if (!hasNews && Destination.IsHome)
            (_wayToRest, Advice) = (MasterOffer.Map, "Master_GoHome");
        else if (!hasNews && here is { CanRest: true, HaveInn: true } && IsWornOut) // a camp would bring the next fight
            _wayToRest = MasterOffer.Inn;
        else if (!hasNews && here.HaveInn && alive && Party.Current.PlayersAlive() < Party.Current.Players.Count - 1) // not straight back; whoever lacks the gold can pay with experience
            (_graveFirst, Advice) = (true, "Master_TapOnGrave");
        else if (lacksFare)
            Advice = "Master_NoFare";
        else if (!hasNews && quest is { QuestState: QuestState.Completed, Kind.IsCounted: true })
            Advice = "Master_Report";
        else if (!hasNews && canVisitTavern && Party.Current.TavernPlayers.Count > 0 && Enumerable.Range(0, Constants.MaxPlayerCharacters).Any(Party.Current.IsFreeChair))
            Advice = "Master_FriendWaits";

        Add(MasterOffer.Quests, alive && (isNew || quest is not null || hasQuests), hasNews || quest is null);
        Add(MasterOffer.Dungeon, alive && place is Dungeon { ShowDungeonIcon: true }, place is Dungeon { IsQuestDungeon: true } && !hasNews);
        Add(MasterOffer.Battle, alive && here.CanBattle, lacksFare || (quest is not null && !hasNews && IsHuntedHere(quest, place)));
        // A beaten party can always leave home again.
        var isHome = place.Name == campaign?.InitialPlace && quest is null && !isNew;
        Add(
            MasterOffer.Map,
            isHome || (alive && here.CanTravel && (isAgain || IsPassed(campaign?.MapBtnQuest))),
            quest is null ? !hasQuests : quest.ShouldTravel && !hasNews && !lacksFare);
        Add(MasterOffer.Tavern, canVisitTavern);
        Add(MasterOffer.Crafting, alive && here.HaveCrafting);
        Add(MasterOffer.Enchanter, alive && (here.HaveEnchanter || here.HaveMobileShop));
        Add(MasterOffer.Stash, alive && here.HaveInn && (isAgain || IsPassed(campaign?.StashBtnQuest)));
        Add(MasterOffer.Search, alive && here.CanSearch && (isAgain || IsPassed(campaign?.SearchBtnQuest)));
        Add(here.HaveInn ? MasterOffer.Inn : MasterOffer.Rest, alive && (here.CanRest || (place.IsDungeon && CanCamp())));
        Add(MasterOffer.WinterEvent, alive && !isNew && ISeasonalEvents.ChristmasActive);
    }

    /// <summary>In the order in which they lie on the table.</summary>
    public IReadOnlyList<(MasterOffer Offer, bool IsAdvised)> Offers => _offers;

    /// <summary>The key of what he says about it; often nothing.</summary>
    public string Advice { get; } = "";

    private static bool IsWornOut
    {
        get
        {
            var party = Party.Current.Players.Values;
            return Night.IsNeeded && party.Sum(static member => member.HpTarget) < WornOutShare * party.Sum(static member => member.MaxHP);
        }
    }

    private void Add(MasterOffer offer, bool when, bool isAdvised = false)
    {
        if (when)
            _offers.Add((offer, !_graveFirst && (_wayToRest is { } rest ? offer == rest : isAdvised)));
    }

    // The quest goes on somewhere that the party can't pay to reach.
    private static bool LacksFare(Quest? quest) => quest is { ShouldTravel: true } && TableState.Current is { CanOfferBattle: true }
        && Destination.OfQuest is { } place && RouteFinder.FindOptimalPath(Journey.Current.Place, place) is { IsWay: true } route
        && !Fare.CanGo(route);

    private static bool IsPassed(string? gate) => string.IsNullOrEmpty(gate) || QuestBook.Current.IsQuestCompleted(gate);

    private static bool IsHuntedHere(Quest quest, Place place) => quest is { NeedsMore: true, IsAtDestination: true }
        && place.GetMonsters().OfType<MonsterCharacter>().Any(quest.Wants);

    private static bool CanCamp() => TimedGlobalBuffs.GetBuff(GlobalBuffType.DungeonCamping, ignoreTime: true) is not null
        || Party.Current.Players.Values.Any(static member => member.CanCampInDungeon);
}
