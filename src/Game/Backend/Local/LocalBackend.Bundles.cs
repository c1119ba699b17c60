/*
 * Decides which bundles a party is offered and for how long. GetAvailableBundles first merges the
 * request into the remembered campaign, then filters the store's offers: MayBeSold checks
 * purchases, version and progress, IsPromised keeps a running sale, and IsAnswer and IsOpen let a
 * new one begin. The ends of sales are kept in the campaign's Playthrough, so merely asking can
 * change the state. ProcessBundles applies MayBeSold alone to bundles that the caller brings.
 */
namespace FiveChairs.Game;

// Here: which bundles are for this party, now.
public sealed partial class LocalBackend
{
    /// <summary>
    /// A campaign pushed out of the list loses its sale ends, seen bundles and counts, and starts
    /// afresh when it is played again.
    /// </summary>
    private const int PlaythroughsRemembered = 6;

    /// <summary>Between two sales of the same bundle.</summary>
    private static readonly TimeSpan Pause = TimeSpan.FromDays(5);

    public Task<BundlesStatusResponse> GetAvailableBundles(GetBundlesRequest request)
    {
        var party = Remember(request);
        var player = new ProcessBundlesRequest
        {
            StarterKitThresholdConfig = Config.Bundle.StarterKitThreshold,
            LateBundleThresholdConfig = Config.Bundle.LateBundleOfferThreshold,
            PartyAvgLevel = request.AverageLevel,
            SecondsPlayed = request.SecondsPlayed,
            AlreadyBought = request.BoughtBundles,
            ClientVersion = request.ClientVersion,
        };
        // IsOpen comes last because it writes the end of a new sale: run earlier, it would begin
        // sales that nobody is shown, or start a running one over at each request.
        var available = OffersOf(StoreIds.Bundles).FindAll(bundle => MayBeSold(bundle.Name, bundle.Tags, player)
            && (IsPromised(bundle, party) || (IsAnswer(bundle, request, party) && IsOpen(bundle, party))));
        party.SeenBundles.RemoveAll(id => !available.Exists(bundle => bundle.Name == id)); // what comes back is new again
        return Answer(new BundlesStatusResponse
        {
            Available = available.ConvertAll(bundle => new BundleInfo(
                bundle.Name,
                IsUnseen: !party.SeenBundles.Contains(bundle.Name),
                IsFeatured: bundle.Featured || bundle.Conditional,
                party.Ends.TryGetValue(bundle.Name, out var end) ? end - Now : null)),
        });
    }

    /// <summary>
    /// The thresholds are the caller's own here, not those of the configuration.
    /// </summary>
    public Task<ProcessBundlesResponse> ProcessBundles(ProcessBundlesRequest request) =>
        Answer(new ProcessBundlesResponse
        {
            Available = [.. request.FilteredBundles.Where(bundle => MayBeSold(bundle.Key, bundle.Value, request)).Select(static bundle => bundle.Key)],
        });

    /// <summary>
    /// The two kits share one threshold: at 5, an average of 4.9 gets the starter kit and 5 the
    /// advanced one. The late bundle's threshold is in minutes, so 30 asks for 1800 seconds. A
    /// version that can't be parsed blocks nothing.
    /// </summary>
    private bool MayBeSold(string id, List<string> tags, ProcessBundlesRequest player) =>
        !tags.Contains(BundleDataKeys.Hidden)
        && (tags.Contains(BundleDataKeys.Repeatable) || !(player.AlreadyBought.Contains(id) || state.BoughtBundles.Contains(id)))
        && !(Version.TryParse(BundleDataKeys.MinVersionOf(tags), out var oldest) && Version.TryParse(player.ClientVersion, out var version) && version < oldest)
        && id switch
        {
            BundleDataKeys.StarterKitId => player.PartyAvgLevel < player.StarterKitThresholdConfig,
            BundleDataKeys.AdvancedKitId => player.PartyAvgLevel >= player.StarterKitThresholdConfig,
            BundleDataKeys.LateBundleId => player.SecondsPlayed >= player.LateBundleThresholdConfig * 60,
            _ => true,
        };

    /// <summary>
    /// The average level is cut to a whole number, so 7.9 still fits a bundle that goes up to level
    /// 7.
    /// </summary>
    private static bool IsAnswer(StoreOffer bundle, GetBundlesRequest request, LedgerState.Playthrough party) =>
        bundle.IsAlwaysAvailable
        || (request.PlayThroughId.Length > 0
            && (int)request.AverageLevel >= bundle.FromLevel && (int)request.AverageLevel <= bundle.UpToLevel
            && HasClassFor(bundle, request)
            && party.MaxDungeonLevel >= bundle.AfterFloor && party.ItemsCrafted >= bundle.AfterCrafting
            && IsInSeason(bundle));

    private static bool HasClassFor(StoreOffer bundle, GetBundlesRequest request) => bundle.ForClass.Length == 0
        || request.UnlockedClasses.Contains(bundle.ForClass)
        || request.Party.Any(member => member.Class == bundle.ForClass);

    private static bool IsInSeason(StoreOffer bundle) => bundle.SeasonalEvent.Length == 0
        || (bundle.SeasonalEvent == Config.SeasonalEvents.SeasonalEvent && Config.SeasonalEvents.Running(Now) is not null);

    // A sale begins when the party is ready for it.
    private static bool IsOpen(StoreOffer bundle, LedgerState.Playthrough party)
    {
        if (bundle.Hours == 0)
            return true;
        if (party.Ends.TryGetValue(bundle.Name, out var end) && Now >= end && Now - end <= Pause)
            return false;
        // This also overwrites an end too far ahead, which IsPromised has turned down, with the
        // proper length.
        party.Ends[bundle.Name] = Now + TimeSpan.FromHours(bundle.Hours);
        return true;
    }

    // Until its time is over a sale stays, also when somebody of another level sits down. A clock that was ahead when it began has made it too long.
    private static bool IsPromised(StoreOffer bundle, LedgerState.Playthrough party) =>
        party.Ends.TryGetValue(bundle.Name, out var end) && Now < end && end - Now <= TimeSpan.FromHours(bundle.Hours);

    private LedgerState.Playthrough Remember(GetBundlesRequest request)
    {
        // Without an id nothing is stored, so a sale begun for this party is forgotten with the
        // answer.
        if (request.PlayThroughId.Length == 0)
            return new();
        var party = state.Playthroughs.Find(known => known.Id == request.PlayThroughId) ?? new() { Id = request.PlayThroughId };
        state.Playthroughs.Remove(party);
        state.Playthroughs.Insert(0, party);
        if (state.Playthroughs.Count > PlaythroughsRemembered)
            state.Playthroughs.RemoveAt(PlaythroughsRemembered);
        party.MaxDungeonLevel = Math.Max(party.MaxDungeonLevel, request.MaxDungeonLevel);
        // Added up, unlike the floor above, so a request has to carry only what was crafted since
        // the one before.
        party.ItemsCrafted += request.ItemsCrafted;
        party.SeenBundles = [.. party.SeenBundles.Union(request.SeenBundles)];
        return party;
    }
}
