using System.Numerics;

namespace FiveChairs.Screens;

// Which buttons there are, and when each is of use.
public sealed partial class MasterMainMenu
{
    private const float TipSeconds = 0.25f;

    private const float TipWidth = 250;

    // Of its health; a party with less is told to rest first.
    private const float WornOutShare = 1 / 3f;

    private static readonly Vector2 OverChair = new(0, 36);
    private static readonly Vector2 OverGrave = new(0, 63);
    private static readonly Vector2 PriceOverGrave = new(0, 72);
    private static readonly Vector2 OverPrice = new(0, 81);
    private static readonly Vector2 OnTable = new(0, 8);
    private static readonly Vector2 InHisHands = new(0, 56); // above the offers

    private readonly Sprite _tip = Skin.Frame(Skin.DarkPanel, TipWidth, 24);
    private readonly Label _tipText = Skin.Text("Master_TapOnChair", Skin.ButtonText).OnPicture();
    private readonly Dictionary<string, MasterMenuButton> _buttons = [];
    private readonly List<TurnMarker> _chairSigns = []; // one for each chair
    private readonly List<GravePrice> _prices = []; // the same
    private string _advice = "";
    private string _wayToRest = ""; // the offer that comes before all others

    /// <summary>Asks for company, or fetches somebody who waits in the tavern; tells how to raise the fallen.</summary>
    public override void EachFrame()
    {
        if (Clock.Current.Scale == 0)
            return;
        if (_owesFocus && !Session.IsInCutScene)
        {
            _owesFocus = false;
            InputManager.Instance.SendEmptyAxisMovement();
        }

        var isAlone = Session.Players.Count < SmallestParty && MasterManager.Instance is { IsAvailable: true };
        if (isAlone && Session.TavernPlayers.Count > 0 && !Session.IsInCutScene)
            ScreenHelper.Instance.Trigger(PanelStates.Tavern);
        var isFriendMissing = isAlone && Session.TavernPlayers.Count == 0;
        var canRaise = false;
        NamePrices(!isAlone && !Session.IsInCutScene);
        for (var seat = 0; seat < _chairSigns.Count; seat++)
        {
            var isRaised = !isAlone && CanRaise(seat);
            canRaise |= isRaised;
            PointAt(seat, isRaised || (isFriendMissing && Session.IsFreeChair(seat)));
        }

        if (!isAlone || isFriendMissing || Session.IsInCutScene)
            ShowTip(isFriendMissing ? "Master_TapOnChair" : canRaise || (_shown.Count == 0 && Session.PlayersAlive() == 0) ? "Master_TapOnGrave" : _shown.Count > 0 ? _advice : "");
    }

    private static bool CanRaise(int seat) => Session.Players[seat] is { IsDead: true, IsFeared: false } member
        && (Session.CanAfford(PriceOf(member)) || Revival.WakingItem is not null);

    // Over each stone what its owner's return costs; beginners get up for nothing.
    private void NamePrices(bool isWanted)
    {
        for (var seat = 0; seat < _prices.Count; seat++)
        {
            var plate = _prices[seat];
            var (cost, chair) = (isWanted ? PriceOf(Session.Players[seat]) : 0, Session.Chairs.ElementAtOrDefault(seat));
            if (plate.Active != cost > 0)
                plate.Active = cost > 0;
            if (cost == 0 || chair is null)
                continue;
            plate.Position = Object.FromScene(chair.ScenePosition) + PriceOverGrave;
            plate.Show(cost, Session.CanAfford(cost));
        }
    }

    private static int PriceOf(PlayerCharacter? member) =>
        member is { IsDead: true, IsFeared: false } ? Revival.CostOf(member) : 0;

    private void PointAt(int seat, bool isWanted)
    {
        var (sign, chair) = (_chairSigns[seat], Session.Chairs.ElementAtOrDefault(seat));
        var isShown = isWanted && chair is { IsActiveInScene: true };
        if (sign.Active != isShown)
            sign.Active = isShown;
        if (isShown && chair is not null)
            sign.Position = Object.FromScene(chair.ScenePosition) + (Session.IsFreeChair(seat) ? OverChair : _prices[seat].Active ? OverPrice : OverGrave);
    }

    private void AddButtons()
    {
        Button("Quests", "Bubbles_Dm_Menu_Item_Quest", nameof(MasterManager.Quest));
        Button("Dungeon", "Quest_Type_Dungeon", nameof(MasterManager.Dungeon));
        Button("Battle", "Bubbles_Dm_Menu_Item_Fight", nameof(MasterManager.Battle));
        Button("Map", "Bubbles_Dm_Menu_Item_Map", nameof(MasterManager.Map));
        Button("Tavern", "Bubbles_Dm_Menu_Item_Tavern", nameof(MasterManager.Tavern));
        Button("Crafting", "Bubbles_Dm_Menu_Item_Crafting", nameof(MasterManager.Crafting));
        Button("Enchanter", "Bubbles_Dm_Menu_Item_Shop", nameof(MasterManager.Enchanter));
        Button("Stash", "Bubbles_Dm_Menu_Item_Stash", nameof(MasterManager.Stash));
        Button("Search", "Bubbles_Dm_Menu_Item_Investigate", nameof(MasterManager.Search));
        Button("Inn", "Bubbles_Dm_Menu_Item_Rest", nameof(MasterManager.Inn));
        Button("Rest", "Bubbles_Dm_Menu_Item_Rest", nameof(MasterManager.Rest));
        Button("SecretEncounter", "Bubbles_Dm_Menu_Item_Encounter", nameof(MasterManager.SecretEncounter));
        Button("WinterEvent", "Bubbles_Dm_Menu_Item_Winter", nameof(MasterManager.ChristmasEvent));

        void Button(string name, string caption, string method) => _buttons.Add(name, Add(
            new MasterMenuButton($"Button-{name}", caption, $"master_{name.ToLowerInvariant()}", method) { Active = false }));
    }

    private void AddTip()
    {
        (_tipText.Size, _tipText.Fit, _tipText.Depth) = (new(TipWidth - 16, 16), TextFit.Shrink, 1);
        Add(_tip).Add(_tipText);
        _tip.Active = false;
        for (var seat = 0; seat < Constants.MaxPlayerCharacters; seat++)
        {
            _chairSigns.Add(Add(new TurnMarker { Name = $"Chair sign {seat + 1}", Active = false }));
            _prices.Add(Add(new GravePrice { Name = $"Price {seat + 1}", Active = false }));
        }
    }

    private void Offer(bool inSecretEncounter)
    {
        if (Session.CurrentPlace is not { } place)
            return;
        var alive = Session.PlayersAlive() > 0;
        var here = place.Elements;
        _advice = _wayToRest = "";
        if (inSecretEncounter)
        {
            Show("SecretEncounter", alive);
            Show("Rest", alive);
            return;
        }

        var isNew = !Session.IsInitialQuestCompleted();
        var isAgain = GameManager.NewGamePlusRound > 0;
        var quest = Session.CurrentQuest;
        var campaign = Session.CurrentCampaign;
        var hasOffers = place.GetQuests().Any();
        // News of the quest comes first; then what leads on with it, or to the next one.
        var hasNews = quest is { QuestAlert: true } or { QuestState: QuestState.Completed, IsAtDeliveryPlace: true };
        var lacksFare = LacksFare(quest);
        var canVisitTavern = alive && ((here.HaveTavern && IsPassed(campaign?.TavernBtnQuest)) || (isAgain && place.Name == GameLibrary.FallbackPlace));
        if (!hasNews && Destination.IsHome)
            (_wayToRest, _advice) = ("Map", "Master_GoHome");
        else if (!hasNews && here is { CanRest: true, HaveInn: true } && IsWornOut) // a camp would bring the next fight
            _wayToRest = "Inn";
        else if (lacksFare)
            _advice = "Master_NoFare";
        else if (!hasNews && quest is { QuestState: QuestState.Completed, Kind.IsCounted: true })
            _advice = "Master_Report";
        else if (!hasNews && canVisitTavern && Session.TavernPlayers.Count > 0 && Enumerable.Range(0, Constants.MaxPlayerCharacters).Any(Session.IsFreeChair))
            _advice = "Master_FriendWaits";
        Show("Quests", alive && (isNew || quest is not null || hasOffers), hasNews || quest is null);
        Show("Dungeon", alive && place is Dungeon { ShowDungeonIcon: true }, place is Dungeon { IsQuestDungeon: true } && !hasNews);
        Show("Battle", alive && here.CanBattle, lacksFare || (quest is not null && !hasNews && IsHuntedHere(quest, place)));
        // A beaten party can always leave home again.
        var isHome = place.Name == campaign?.InitialPlace && quest is null && !isNew;
        Show("Map", isHome || (alive && here.CanTravel && (isAgain || IsPassed(campaign?.MapBtnQuest))), quest is null ? !hasOffers : quest.ShouldTravel && !hasNews && !lacksFare);
        Show("Tavern", canVisitTavern);
        Show("Crafting", alive && here.HaveCrafting);
        Show("Enchanter", alive && (here.HaveEnchanter || here.HaveMobileShop));
        Show("Stash", alive && here.HaveInn && (isAgain || IsPassed(campaign?.StashBtnQuest)));
        Show("Search", alive && here.CanSearch && (isAgain || IsPassed(campaign?.SearchBtnQuest)));
        Show(here.HaveInn ? "Inn" : "Rest", alive && (here.CanRest || (place.IsDungeon && CanCamp())));
        Show("WinterEvent", alive && !isNew && ISeasonalEvents.ChristmasActive);
        if (!alive)
            HUD.Instance?.PunchPlayerHud();
    }

    private static bool IsWornOut
    {
        get
        {
            var party = Session.Players.Values;
            return Night.IsNeeded && party.Sum(static member => member.HpTarget) < WornOutShare * party.Sum(static member => member.MaxHP);
        }
    }

    private void Show(string name, bool when, bool hint = false) => Show(_buttons[name], when, _wayToRest.Length > 0 ? name == _wayToRest : hint);

    // The quest goes on somewhere that the party can't pay to reach.
    private static bool LacksFare(Quest? quest) => quest is { ShouldTravel: true } && MasterManager.Instance is { CanOfferBattle: true }
        && Destination.OfQuest is { } place && RouteFinder.FindOptimalPath(Journey.Current.Place, place) is { IsWay: true } route
        && !Fare.CanGo(route);

    private static bool IsPassed(string? gate) => string.IsNullOrEmpty(gate) || Session.IsQuestCompleted(gate);

    private static bool IsHuntedHere(Quest quest, Place place) => quest is { NeedsMore: true, IsAtDestination: true }
        && place.GetMonsters().OfType<MonsterCharacter>().Any(quest.Wants);

    private static bool CanCamp() => TimedGlobalBuffs.GetBuff(GlobalBuffType.DungeonCamping, ignoreTime: true) is not null
        || Session.Players.Values.Any(static member => member.CanCampInDungeon);

    private void ShowTip(string key)
    {
        _tip.Position = _shown.Count > 0 ? InHisHands : OnTable;
        if (_tip.Active == key.Length > 0 && (key.Length == 0 || _tipText.Key == key))
            return;
        _tip.Active = key.Length > 0;
        _tip.Object.StopTweens();
        _tip.Scale = Vector2.Zero;
        if (key.Length == 0)
            return;
        _tipText.Key = key;
        _tip.Object.ScaleTo(Vector2.One, TipSeconds, Ease.BounceOut);
    }
}
