namespace FiveChairs.Game;

/// <summary>What the game master offers here and now, and which of it goes on with the quest.</summary>
public sealed class MasterMenu
{
    private readonly List<MasterOffer> _offers = [];

    public MasterMenu()
    {
        if (Journey.Current.CurrentPlace is not { } place)
            return;
        var isAnybodyUp = Party.Current.PlayersAlive() > 0;
        if (TableState.Current is { InSecretEncounter: true })
        {
            Add(MasterOffer.SecretEncounter, isAnybodyUp);
            Add(MasterOffer.Rest, isAnybodyUp);
            return;
        }

        var quest = QuestBook.Current.CurrentQuest;
        Marked = MarkFor(quest, place);
        if (isAnybodyUp)
            OfferAll(place, quest);
        else if (CanLeaveHome(quest, place))
            _offers.Add(MasterOffer.Map);
    }

    /// <summary>In the order in which they lie on the table.</summary>
    public IReadOnlyList<MasterOffer> Offers => _offers;

    /// <summary>The quest goes on with it.</summary>
    public MasterOffer? Marked { get; }

    private static Campaign? Campaign => GameManager.Current?.CurrentCampaign;

    private static bool IsNew => !QuestBook.Current.IsInitialQuestCompleted();

    private static bool IsAgain => GameManager.NewGamePlusRound > 0;

    // Where it doesn't go on elsewhere or with a fight, its own page tells how. Only the first quest has to be pointed at.
    private static MasterOffer? MarkFor(Quest? quest, Place place) => quest switch
    {
        null => IsNew ? MasterOffer.Quests : null,
        { HasNewsHere: true } => MasterOffer.Quests,
        _ when place is Dungeon { IsQuestDungeon: true } => MasterOffer.Dungeon,
        { ShouldTravel: true } => MasterOffer.Map,
        { NeedsMore: true, IsAtDestination: true } when place.GetMonsters().Exists(quest.IsHunted) => MasterOffer.Battle,
        _ => MasterOffer.Quests,
    };

    private void OfferAll(Place place, Quest? quest)
    {
        var here = place.Elements;
        Add(MasterOffer.Quests, IsNew || quest is not null || place.GetQuests().Any());
        Add(MasterOffer.Dungeon, place is Dungeon { ShowDungeonIcon: true });
        Add(MasterOffer.Battle, here.CanBattle);
        Add(MasterOffer.Map, CanLeaveHome(quest, place) || (here.CanTravel && IsOpen(Campaign?.MapBtnQuest)));
        Add(MasterOffer.Tavern, (here.HaveTavern && IsPassed(Campaign?.TavernBtnQuest)) || (IsAgain && place.Name == GameLibrary.FallbackPlace));
        Add(MasterOffer.Crafting, here.HaveCrafting);
        Add(MasterOffer.Enchanter, here.HaveEnchanter || here.HaveMobileShop);
        Add(MasterOffer.Stash, here.HaveInn && IsOpen(Campaign?.StashBtnQuest));
        Add(MasterOffer.Search, here.CanSearch && IsOpen(Campaign?.SearchBtnQuest));
        Add(here.HaveInn ? MasterOffer.Inn : MasterOffer.Rest, here.CanRest || (place.IsDungeon && CanCampInDungeon));
        Add(MasterOffer.WinterEvent, ISeasonalEvents.ChristmasActive);
    }

    private void Add(MasterOffer offer, bool when)
    {
        if (when)
            _offers.Add(offer);
    }

    // Also a beaten party. Where the first evening begins there is nothing more to do after it.
    private static bool CanLeaveHome(Quest? quest, Place place) =>
        quest is null && !IsNew && (place.Name == Campaign?.InitialPlace || place.Name == Journey.MenuPlace);

    private static bool CanCampInDungeon => TimedGlobalBuffs.GetBuff(GlobalBuffType.DungeonCamping, ignoreTime: true) is not null
        || Party.Current.Players.Values.Any(static member => member.CanCampInDungeon);

    // Whoever begins again knows all that the first evenings open one by one.
    private static bool IsOpen(string? gate) => IsAgain || IsPassed(gate);

    private static bool IsPassed(string? gate) => string.IsNullOrEmpty(gate) || QuestBook.Current.IsQuestCompleted(gate);
}
