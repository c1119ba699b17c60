/*
 * Turns events of the game into progress, and completed progress into diamonds. Bind ties the
 * events to handlers, whose progress goes through Reach, Count or SetTo into Advance. That writes
 * to the open campaign's record and to the shared one, and only growth of the shared one can start
 * a claim. Claim asks the backend for what is completed and not yet paid, and puts the diamonds
 * that it grants into the purse. One claim runs at a time; what is reached meanwhile stays in the
 * saved progress for a later call.
 */
using static FiveChairs.Game.AchievementID;

namespace FiveChairs.Game;

/// <summary>Counts what the party does towards the achievements, and has those that are reached paid, each once.</summary>
public sealed class AchievementService : BackendService
{
    private const int SquireLevel = 5;
    private const int KnightLevel = 10;
    private const int ChampionLevel = 20;
    private const int ExplorerPlaces = 25;
    private const int HighEnchantment = 3;
    private const int HighestEnchantment = 5;
    private const int BestFace = 20;

    /// <summary>
    /// Filled only by answers without an error, and not saved: after a new start Begin asks again
    /// for what is completed, and only what the answer lists is paid.
    /// </summary>
    private readonly HashSet<AchievementID> _paid = [];
    private bool _hasBought;
    private readonly OpenRequests _claims = new();
    /// <summary>
    /// The request under way, or one that ended undecided; otherwise empty.
    /// </summary>
    private List<AchievementID> _claimed = [];
    private bool _isClaiming;

    /// <summary>Told of each one as it is paid, with its diamonds.</summary>
    public event Action<Achievement>? Paid;

    private static SaveData.Achievements? Saved => SaveManager.Shared?.Achievements;

    public override void Bind(BackendManager manager)
    {
        var events = StatsCenter.Events;
        events.CharacterLeveledEvent += Leveled;
        events.SuddenDeathEvent += _ => Reach(SuddenDeath);
        events.CraftItemFailedEvent += (_, _) => Reach(MadScientist);
        events.CraftItemSucceededEvent += (item, piece, _, _) => Crafted(item, piece);
        events.DungeonCompletedEvent += () => Reach(DungeonDelver);
        events.GameCompletedEvent += Finished;
        events.DiamondGainedEvent += Earned;
        events.FirstVisitToPlaceEvent += places => Reach(TheExplorer, places >= ExplorerPlaces);
        events.RolledDiceEvent += Rolled;
        events.SpentGoldEvent += gold => Count(TheBigSpender, gold);
        // Brings no diamonds, so Claim leaves it out; it is only counted.
        events.KilledMonsterEvent += _ => Count(MonstersKilled, 1);
        events.BoughtItemEvent += _ => _hasBought = true;
        events.EquippedItemEvent += (_, wearer) => Reach(DressUp, wearer.Equipment.EverySlotInUse);
        events.MallStoreTrackingEvent += Strolled;
    }

    public override void Begin() => _ = Claim();

    /// <summary>Other saves may know nothing of what was paid to the last player.</summary>
    public override void OnUserChanged()
    {
        _paid.Clear();
        _claimed = [];
    }

    /// <summary>How far it is, up to its target.</summary>
    public static int ProgressOf(AchievementID id) => Math.Min(Saved?.Progress.GetValueOrDefault(id) ?? 0, AchievementTable.Of(id).Target);

    /// <summary>Those that depend on who sits at the table, and how the room looks.</summary>
    public void LookAround()
    {
        // In a scene a guest may sit there, who has seen more than the party.
        if (SaveManager.Shared is not { } shared || GameManager.Instance is not { IsCampaignLoaded: true, IsInCutScene: false })
            return;
        var party = Party.Current.Players.Values.ToList();
        var classes = party.Select(static member => member.CharacterClass.ClassName).Distinct().Count();
        var peoples = party.Select(static member => member.CharacterRace?.Name).Distinct().Count();
        Reach(Specialist, party.Count == Constants.MaxPlayerCharacters && peoples == 1); // a class sits at the table only once
        Reach(ManyTalents, party.Count == Constants.MaxPlayerCharacters && classes == party.Count);
        Reach(BeardedLady, party.Exists(static member => member is { IsFemaleCharacter: true, CharacterRace.Name: "Race-Dwarf" }));
        // These two only grow: with 3 active goodies and later 2, the progress stays 3.
        SetTo(Collector, shared.Goodies.UnlockedGoodies.Count);
        SetTo(FengShuiMaster, shared.Goodies.ActiveGoodies.Count);
        party.ForEach(Master);
    }

    /// <summary>Has everything paid that was reached and not paid yet.</summary>
    public async Task Claim()
    {
        if (_isClaiming || Saved is not { } saved)
            return;
        // What was asked for without an answer is asked for again as it was.
        var reached = _claimed.Count > 0
            ? _claimed
            : saved.Progress.Keys
                .Where(id => !_paid.Contains(id) && AchievementTable.Of(id).Diamonds > 0 && AchievementTable.IsCompleted(id, saved))
                .ToList();
        if (reached.Count == 0)
            return;
        (_isClaiming, _claimed) = (true, reached);
        var response = await _claims.Call("achievements", (backend, id) => backend.ClaimAchievementRewards(reached, id));
        _isClaiming = false;
        // Comes before the check for errors: a clear refusal frees the list, so the next call
        // gathers afresh, while an undecided answer keeps it to be sent again unchanged.
        if (!response.IsUndecided)
            _claimed = [];
        if (response.IsError)
        {
            Logger.LogError($"Failed to claim achievements: {response.GetErrorReport()}");
            return;
        }

        // Takes in even those that the answer doesn't list, or each later claim would ask for them
        // again.
        _paid.UnionWith(reached);
        foreach (var (id, diamonds) in response.ClaimedRewards)
        {
            Purse.Current.GainHardCurrency(diamonds);
            StatsCenter.PartyGainedDiamonds(new(diamonds, "achievement", $"{id}"));
            Paid?.Invoke(AchievementTable.Of(id));
        }
    }

    private void Leveled(PlayerCharacter member)
    {
        // At least, not exactly: a member at level 12 has Squire and Knight, and reaching them
        // again changes nothing.
        Reach(Squire, member.Level >= SquireLevel);
        Reach(Knight, member.Level >= KnightLevel);
        Reach(Champion, member.Level >= ChampionLevel);
        Master(member);
    }

    private void Master(PlayerCharacter member)
    {
        // The id is put together from the class name, as ClassMonk from Monk; a class without such
        // an id is passed over.
        if (member.Level >= KnightLevel && Enum.TryParse<AchievementID>($"Class{member.CharacterClass.ClassName}", out var id))
            Reach(id);
    }

    private void Crafted(Item? item, Goodie? piece)
    {
        Reach(Crafting1);
        // Without an item the comparisons with null are false, so a piece alone reaches just
        // Crafting1 and Crafting4.
        Reach(Crafting2, item?.CharmItemName is { Length: > 0 });
        Reach(Crafting3, item?.RawEnchantmentLevel >= HighEnchantment);
        Reach(Crafting4, piece is not null);
        Reach(Crafting5, item?.RawEnchantmentLevel >= HighestEnchantment);
    }

    private void Finished()
    {
        Reach(HerosJourney);
        Reach(King, GameManager.NewGamePlusRound > 0);
    }

    private void Earned(CurrencyEventData data)
    {
        Reach(BringItOn, data.SourceType == "battleDiamonds");
        Reach(VirtualReality, data.SourceType == "dailydungeon");
    }

    private void Rolled(int face)
    {
        Reach(Unlucky, face == 1);
        Reach(Lucky, face == BestFace);
    }

    // Past all the stalls, and nothing in the bag.
    private void Strolled(string action, string product, string currency, string amount)
    {
        // Judged before the flag changes. Opening clears it, a purchase sets it, and other actions
        // leave it: open, buy, close counts nothing; open, close counts 1 of the 5 needed.
        if (action == "mall_close" && !_hasBought)
            Count(ImJustLooking, 1);
        _hasBought = action != "mall_open" && (_hasBought || action == "purchase_completed");
    }

    private void Reach(AchievementID id, bool isReached = true)
    {
        // False leaves the progress alone; it doesn't take back what was reached.
        if (isReached)
            SetTo(id, AchievementTable.Of(id).Target);
    }

    private void Count(AchievementID id, int amount) => Advance(id, before => before + Math.Max(0, amount));

    private void SetTo(AchievementID id, int progress) => Advance(id, _ => progress);

    // Each campaign has a count of its own; the one of all campaigns pays.
    private void Advance(AchievementID id, Func<int, int> progress)
    {
        if (SaveManager.Campaign is { } campaign)
            Advance(campaign.Achievements, id, progress);
        // If a second campaign reaches Squire, its own progress becomes 1, but the shared one was
        // 1 already and no claim starts. Counting on past a target does call Claim again, where
        // _paid keeps out what was paid.
        if (Saved is { } saved && Advance(saved, id, progress) && AchievementTable.IsCompleted(id, saved))
            _ = Claim();
    }

    private static bool Advance(SaveData.Achievements saved, AchievementID id, Func<int, int> progress)
    {
        var before = saved.Progress.GetValueOrDefault(id);
        // The var pattern always matches and just names the result. A value that isn't higher is
        // dropped and gives false, so progress never falls here; a missing entry counts as 0.
        if (progress(before) is var after && after <= before)
            return false;
        saved.Progress[id] = after;
        return true;
    }
}
