namespace FiveChairs.Game;

/// <summary>What the game master offers here and now, and what he advises: news of the quest first, then what leads on with it, or to the next one.</summary>
public sealed class MasterMenu
{
    private readonly List<(MasterOffer Offer, bool IsAdvised)> _offers = [];
    private MasterOffer? _wayToRest; // comes before all others

    public MasterMenu()
    {
        if (Journey.Current.CurrentPlace is not { } place)
            return;
        if (TableState.Current is { InSecretEncounter: true })
        {
            Add(MasterOffer.SecretEncounter, IsAnybodyUp);
            Add(MasterOffer.Rest, IsAnybodyUp);
            return;
        }

        var quest = QuestBook.Current.CurrentQuest;
        var ground = Training.Place;
        var hasNews = ground is null && quest is { HasNewsHere: true } or { QuestState: QuestState.Completed, IsAtDeliveryPlace: true };
        var lacksGold = LacksGold(quest);
        if (!hasNews || Revival.IsWithinReach)
            (_wayToRest, IsGraveFirst, Advice) = CareForParty(canEarn: ground is not null);
        IsFriendFirst = !hasNews && _wayToRest is null && !IsGraveFirst && PartyCare.IsFriendFirst;
        if (_wayToRest is null && !IsGraveFirst)
            Advice = IsFriendFirst ? "Master_TapOnChair" : ground is not null ? Party.Current.Players.Values.Any(static member => member.CanImproveSkill) ? "Master_TapOnStar" : "Master_StartSmaller" : lacksGold ? "Master_NoGold" : hasNews ? "" : AdviceFor(quest, place);
        var isPartHere = quest is { IsAtDestination: false } && !hasNews && place.GetMonsters().Exists(quest.IsCarriedBy);
        IsQuestLater = _wayToRest is not null || IsGraveFirst || IsFriendFirst || ground is not null || (lacksGold && !hasNews);
        OfferAll(place, quest, hasNews, ground ?? (lacksGold || isPartHere ? place.Name : null));
    }

    /// <summary>In the order in which they lie on the table.</summary>
    public IReadOnlyList<(MasterOffer Offer, bool IsAdvised)> Offers => _offers;

    /// <summary>The key of what he says about it; often nothing.</summary>
    public string Advice { get; } = "";

    /// <summary>Nothing here leads on as long as friends lie on the floor.</summary>
    public bool IsGraveFirst { get; }

    /// <summary>Nor does anything before somebody sits on a free chair.</summary>
    public bool IsFriendFirst { get; }

    /// <summary>Rest, friends, easier fights or gold come before the quest goes on.</summary>
    public bool IsQuestLater { get; }

    private static Campaign? Campaign => GameManager.Current?.CurrentCampaign;

    private static bool IsAnybodyUp => Party.Current.PlayersAlive() > 0;

    private static bool IsAgain => GameManager.NewGamePlusRound > 0;

    // Before anything leads on, a beaten party gets up, and a worn out one rests. Whoever still stands would rather earn the others' return.
    private static (MasterOffer? WayToRest, bool GraveFirst, string Advice) CareForParty(bool canEarn)
    {
        if (Revival.IsWithinReach)
            return (null, true, "Master_TapOnGrave");
        if (Destination.IsHome)
            return (MasterOffer.Map, false, "Master_GoHome");
        if (PartyCare.IsBedFirst)
            return (PartyCare.Bed, false, "");
        return IsAnybodyUp && PartyCare.IsBeaten && !canEarn ? (null, true, "Master_TapOnGrave") : (null, false, "");
    }

    private static string AdviceFor(Quest? quest, Place place)
    {
        if (quest is { QuestState: QuestState.Completed, Kind.IsCounted: true })
            return "Master_Report";
        if (Recruiting.IsInvited)
            return "Master_TapOnChair";
        if (CanVisitTavern(place) && Party.Current is { TavernPlayers.Count: > 0, FreeChairs: > 0 })
            return "Master_FriendWaits";
        return Party.Current.LevelUpNotice ? "Master_TapOnStar" : "";
    }

    /// <param name="fightsAt">Where fights come first, if anywhere.</param>
    private void OfferAll(Place place, Quest? quest, bool hasNews, string? fightsAt)
    {
        var (here, alive) = (place.Elements, IsAnybodyUp);
        var isNew = !QuestBook.Current.IsInitialQuestCompleted();
        var hasQuests = place.GetQuests().Any();
        var isStoryElsewhere = quest is null && StoryProgress.IsElsewhere;
        Add(MasterOffer.Quests, alive && (isNew || quest is not null || hasQuests), hasNews || (quest is null && fightsAt is null && (isNew || !isStoryElsewhere)));
        Add(MasterOffer.Dungeon, alive && place is Dungeon { ShowDungeonIcon: true }, place is Dungeon { IsQuestDungeon: true } && !hasNews);
        Add(MasterOffer.Battle, alive && here.CanBattle, fightsAt == place.Name || (fightsAt is null && quest is not null && !hasNews && IsHuntedHere(quest, place)));
        var work = quest is { QuestState: QuestState.Started, IsAtDestination: true } && !hasNews && fightsAt is null ? WorkOf(quest, place) : null;
        // A beaten party can always leave home again. Where the first evening begins there is nothing more to do after it.
        var isHome = (place.Name == Campaign?.InitialPlace || place.Name == Journey.MenuPlace) && quest is null && !isNew;
        Add(
            MasterOffer.Map,
            isHome || (alive && here.CanTravel && IsOpen(Campaign?.MapBtnQuest)),
            fightsAt is not null ? fightsAt != place.Name : quest is null ? !hasQuests || isStoryElsewhere : (quest.ShouldTravel || work == MasterOffer.Map) && !hasNews);
        Add(MasterOffer.Tavern, CanVisitTavern(place));
        Add(MasterOffer.Crafting, alive && here.HaveCrafting, work == MasterOffer.Crafting);
        Add(MasterOffer.Enchanter, alive && (here.HaveEnchanter || here.HaveMobileShop), work == MasterOffer.Enchanter);
        Add(MasterOffer.Stash, alive && CanStash(place), work == MasterOffer.Stash);
        Add(MasterOffer.Search, alive && here.CanSearch && IsOpen(Campaign?.SearchBtnQuest));
        if (PartyCare.Bed is { } bed)
            Add(bed, alive);
        Add(MasterOffer.WinterEvent, alive && ISeasonalEvents.ChristmasActive);
    }

    // Where the quest's work goes on: a full bag has no room for its parts, and what no shop here sells is won elsewhere.
    private static MasterOffer? WorkOf(Quest quest, Place place) => quest.Kind.TaskOf(quest)?.Leads switch
    {
        PanelStates.MallScreen or PanelStates.Crafting when quest.ItemToMake is not null && Bag.Current.InventoryFull && CanStash(place) => MasterOffer.Stash,
        PanelStates.MallScreen => MasterOffer.Enchanter,
        PanelStates.Crafting => quest.ItemToMake is { } made && !Workshop.CanLayOut(CraftRecipeStorage.Instance.GetKnownRecipe(made)) ? MasterOffer.Map : MasterOffer.Crafting,
        _ => null,
    };

    private static bool CanStash(Place place) => place.Elements.HaveInn && IsOpen(Campaign?.StashBtnQuest);

    private void Add(MasterOffer offer, bool when, bool isAdvised = false)
    {
        if (when)
            _offers.Add((offer, !IsGraveFirst && !IsFriendFirst && (_wayToRest is { } rest ? offer == rest : isAdvised)));
    }

    // The quest wants more than the party has, or goes on where it can't pay to go.
    private static bool LacksGold(Quest? quest) => TableState.Current is { CanOfferBattle: true }
        && ((quest is { QuestState: QuestState.Started or QuestState.Failed } && quest.MissingGold() > 0)
            || (quest is { ShouldTravel: true } && Destination.OfQuest is { } place && RouteFinder.FindOptimalPath(Journey.Current.Place, place) is { IsWay: true } route && !Fare.CanGo(route)));

    private static bool CanVisitTavern(Place place) => IsAnybodyUp
        && ((place.Elements.HaveTavern && IsPassed(Campaign?.TavernBtnQuest)) || (IsAgain && place.Name == GameLibrary.FallbackPlace));

    // Whoever begins again knows all that the first evenings open one by one.
    private static bool IsOpen(string? gate) => IsAgain || IsPassed(gate);

    private static bool IsPassed(string? gate) => string.IsNullOrEmpty(gate) || QuestBook.Current.IsQuestCompleted(gate);

    private static bool IsHuntedHere(Quest quest, Place place) => quest is { NeedsMore: true, IsAtDestination: true }
        && place.GetMonsters().Exists(quest.IsHunted);
}
