namespace FiveChairs.Game;

/// <summary>
/// Keeps what must be counted fairly: diamonds, what they bought, and when the next gift is due. One method an operation.
/// The game asks through <see cref="BackendManager"/>, which sees to calls that fail, come late or never.
/// </summary>
/// <remarks>
/// What must happen only once has an id that the asker chose. Asked for a second time with the same id, because the answer got
/// lost, it isn't done again, but answered again.
/// </remarks>
public interface IBackend
{
    /// <summary>Who plays. An id that belongs to nobody is refused as unknown, unless it may have a new account.</summary>
    /// <param name="customId">Of this computer, or of the player's account elsewhere.</param>
    Task<LoginResponse> SignIn(string customId, bool createAccount);

    /// <summary>From now on this id is the player's, too.</summary>
    Task<FunctionResponse> LinkCustomId(string customId);

    /// <summary>Takes over what the player has from the time before. Once is enough.</summary>
    Task<FunctionResponse> Migrate(MigrationRequest request);

    /// <summary>Which numbers the player tries out for all others.</summary>
    Task<GetExperimentsResponse> GetExperiments();

    /// <summary>Records of the configuration, and the versions of that and of the catalogue. What there isn't stays out.</summary>
    /// <param name="keys">None for all that there is.</param>
    Task<TitleDataResponse> GetTitleData(IReadOnlyCollection<string> keys);

    /// <summary>What differs from the items that the game comes with.</summary>
    Task<CatalogResponse> GetCatalogItems();

    Task<InventoryResponse> GetInventory();

    Task<TimersStateResponse> GetTimers();

    Task<StoreResponse> GetStoreItems(string storeId);

    /// <summary>From any store but the furniture's. What was bought waits among the external rewards.</summary>
    Task<PurchaseResponse> PurchaseWithDiamonds(string storeId, string itemId, int price, string purchaseId);

    /// <summary>Which bundles answer what the party has done.</summary>
    Task<BundlesStatusResponse> GetAvailableBundles(GetBundlesRequest request);

    Task<ProcessBundlesResponse> ProcessBundles(ProcessBundlesRequest request);

    /// <summary>Raises a piece to a level; the first one brings it into the room.</summary>
    Task<PurchaseResponse> BuyFurniture(string itemId, int targetLevel, int price, string purchaseId);

    /// <summary>Tells what the game knows, such as furniture that the party built, and answers all that the player owns for good.</summary>
    Task<GetUnlocksResponse> ReportLocalUnlocks(
        IReadOnlyCollection<string> unlocks, IReadOnlyDictionary<string, int> furnitureLevels, IReadOnlyCollection<string> races);

    Task<ExternalRewardsResponse> GetExternalRewards();

    /// <summary>The game has taken them; the backend forgets them.</summary>
    Task<FunctionResponse> ClaimExternalRewards(IReadOnlyCollection<string> ids);

    Task<GachaChestResponse> OpenFreeChest(string requestId);

    Task<BuyPremiumChestsResponse> BuyPremiumChests(int count, int price, int clientBalance, string purchaseId);

    Task<UnopenedChestsResponse> GetUnopenedChests();

    /// <summary>The chests of this purchase are open, and the game has what was in them.</summary>
    Task<FunctionResponse> ClaimPremiumChests(string purchaseId);

    Task<VipStatusResponse> GetVipStatus();

    Task<VipStatusResponse> ClaimVipReward(string reward, int cost, string requestId);

    Task<VipStatusResponse> NewGamePlusStarted(int level);

    /// <summary>Pays those of them that were never paid.</summary>
    Task<ClaimAchievementsResponse> ClaimAchievementRewards(IReadOnlyCollection<AchievementID> ids, string requestId);

    Task<DiamondsResponse> ClaimBattleDiamonds(float difficulty, string requestId);

    Task<DiamondsResponse> DailyDungeonCompleted(int dungeonLevel, int floorCount, string requestId);

    Task<GetDailyChallengesResponse> GetDailyChallenges(string requestId);

    /// <param name="diamonds">As the task has promised, whatever such tasks bring by now.</param>
    Task<DiamondsResponse> ClaimDailyChallenge(string id, int diamonds, string requestId);

    /// <summary>How often the player may still listen to the merchant today, and what the wheel has.</summary>
    Task<AdsStatusResponse> GetAdsStatus();

    /// <summary>One was heard to its end. The reward waits among the external ones.</summary>
    Task<SpendAdViewResponse> SpendAdView(SpendAdViewRequest request, string requestId);

    /// <summary>Whether the player has ever bought something that whoever sells advertisements would like to know of.</summary>
    Task<GetPlayerValueResponse> GetLifeTimeValue();

    Task<GetSeasonalEventResponse> GetSeasonalEvent();

    Task<FunctionResponse> SetChristmasMonsterLevel(int level, int saveSlot);

    Task<FunctionResponse> ClaimChristmasItems(int saveSlot);
}
