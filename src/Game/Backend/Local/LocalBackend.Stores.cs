/*
 * Sells offers and furniture for diamonds and keeps what was bought until the game has it. A
 * purchase is checked, paid through TryPay, and then written to the state. Give sorts the
 * contents: unlocks, races and furniture are kept there for good, while the rest waits in Rewards
 * until ClaimExternalRewards removes it. Receipt puts both together again for an answer. TryPay
 * also serves the premium chests, so they share one list of purchase ids.
 */
namespace FiveChairs.Game;

// Here: what is sold for diamonds, and what waits to be taken into the game.
public sealed partial class LocalBackend
{
    private const int PurchasesRemembered = 20;

    public Task<StoreResponse> GetStoreItems(string storeId) => Answer(new StoreResponse
    {
        Items = storeId == StoreIds.Furniture ? FurnitureStore() : [.. OffersOf(storeId).Select(static offer => offer.ToStoreItem())],
    });

    /// <summary>
    /// The order matters. The offer comes first because the receipt is made from it. A known
    /// purchase id is answered before the checks for price and ownership, or a repeated call would
    /// be refused for owning what it has just bought.
    /// </summary>
    public Task<PurchaseResponse> PurchaseWithDiamonds(string storeId, string itemId, int price, string purchaseId)
    {
        if (OffersOf(storeId).Find(offer => offer.Name == itemId) is not { } offer)
            return Refuse<PurchaseResponse>(BackendError.UnknownId, itemId);
        if (state.Purchases.Contains(purchaseId))
            return Answer(Receipt(purchaseId, offer));
        if (offer.Price != price)
            return Refuse<PurchaseResponse>(BackendError.PriceMismatch, $"{itemId} costs {offer.Price}, not {price}");
        if (IsOwned(offer))
            return Refuse<PurchaseResponse>(BackendError.ItemAlreadyOwned, itemId);
        if (!TryPay(price, purchaseId))
            return Refuse<PurchaseResponse>(BackendError.CantAffordPurchase, itemId);
        // The tokens and the count belong to bundles alone; offers of other stores go straight to
        // their contents.
        if (storeId == StoreIds.Bundles)
            NoteBundle(offer);
        foreach (var content in offer.Contents())
            Give(content, purchaseId);
        return Answer(Receipt(purchaseId, offer));
    }

    /// <summary>
    /// Levels are bought one by one. At level 2 of 5, level 3 is accepted, 2 is owned already and 4
    /// is out of range. The piece is looked up by its StoreID, but its level is kept under its
    /// Name.
    /// </summary>
    public Task<PurchaseResponse> BuyFurniture(string itemId, int targetLevel, int price, string purchaseId)
    {
        if (state.Purchases.Contains(purchaseId))
            return Answer(new PurchaseResponse());
        if (GameLibrary.Instance.Goodies.Find(piece => piece.StoreID == itemId && piece.Purchasable) is not { } goodie)
            return Refuse<PurchaseResponse>(BackendError.UnknownId, itemId);
        // A piece that isn't there has level 0, so the first purchase must be for level 1.
        var level = state.FurnitureLevels.GetValueOrDefault(goodie.Name);
        if (targetLevel <= level)
            return Refuse<PurchaseResponse>(BackendError.ItemAlreadyOwned, $"{itemId} has level {level}");
        if (targetLevel != level + 1 || targetLevel > goodie.MaxLevel)
            return Refuse<PurchaseResponse>(BackendError.ArgumentOutOfRange, $"After level {level} of {itemId} doesn't come {targetLevel}");
        if (goodie.PriceOfLevel(targetLevel) != price)
            return Refuse<PurchaseResponse>(BackendError.PriceMismatch, $"{itemId} costs {goodie.PriceOfLevel(targetLevel)}, not {price}");
        if (!TryPay(price, purchaseId))
            return Refuse<PurchaseResponse>(BackendError.CantAffordPurchase, itemId);
        state.FurnitureLevels[goodie.Name] = targetLevel;
        return Answer(new PurchaseResponse());
    }

    public Task<GetUnlocksResponse> ReportLocalUnlocks(
        IReadOnlyCollection<string> unlocks, IReadOnlyDictionary<string, int> furnitureLevels, IReadOnlyCollection<string> races)
    {
        // Merged before the answer is made, so the game gets back the state's lists as they are
        // afterwards, in copies.
        state.AddUnlocks(unlocks, furnitureLevels, races);
        return Answer(new GetUnlocksResponse
        {
            Unlocks = [.. state.Unlocks],
            FurnitureLevels = new(state.FurnitureLevels),
            PlayerRaces = [.. state.UnlockedRaces],
        });
    }

    public Task<ExternalRewardsResponse> GetExternalRewards() =>
        Answer(new ExternalRewardsResponse { Items = state.Rewards.ConvertAll(ToReward) });

    /// <summary>
    /// Fetching the rewards doesn't remove them; this does. Ids that aren't found are passed over,
    /// so the call can be repeated.
    /// </summary>
    public Task<FunctionResponse> ClaimExternalRewards(IReadOnlyCollection<string> ids)
    {
        state.Rewards.RemoveAll(reward => ids.Contains(reward.Id));
        return Answer(new FunctionResponse());
    }

    private void NoteBundle(StoreOffer bundle)
    {
        state.PurchaseCount++;
        state.VipTokens += bundle.VipTokens;
        // The name noted here makes IsOwned refuse the bundle next time. One that may be bought
        // repeatedly isn't noted.
        if (!bundle.AllowMultiplePurchases)
            state.BoughtBundles.AddOnce(bundle.Name);
    }

    private static List<StoreOffer> OffersOf(string storeId) => MenuLibrary.Instance.Offers.FindAll(offer => offer.Store == storeId);

    /// <summary>
    /// PriceByLevel begins with level 1, so the price of level n stands at n - 1. The single price
    /// is that of level 1, which needs a MaxLevel of at least 1.
    /// </summary>
    private static List<StoreItem> FurnitureStore() =>
    [
        .. from piece in MenuLibrary.Instance.Goodies
           where piece is { Purchasable: true, IsPlaceholder: false }
           let prices = Enumerable.Range(1, piece.MaxLevel).Select(piece.PriceOfLevel).ToList()
           select new StoreItem(piece.StoreID, prices[0], []) { PriceByLevel = prices },
    ];

    private static ExternalReward ToReward(LedgerState.Reward reward) => new(reward.Id, reward.Kind, reward.ItemId, reward.Count);

    // All of it is there already: nothing would be left of the money.
    private bool IsOwned(StoreOffer offer) => state.BoughtBundles.Contains(offer.Name)
        || (offer.Contents() is { Count: > 0 } contents && contents.TrueForAll(IsOwned));

    /// <summary>
    /// Kinds that aren't listed never count as owned. An offer with one of them among its contents
    /// can therefore be bought again, unless its name is noted as a bought bundle.
    /// </summary>
    private bool IsOwned(ExternalReward content) => content.Kind switch
    {
        RewardKind.MagazineUnlock => state.Unlocks.Contains(content.ItemId),
        RewardKind.CharacterRace => state.UnlockedRaces.Contains(content.ItemId),
        RewardKind.Furniture => state.FurnitureLevels.ContainsKey(content.ItemId),
        _ => false,
    };

    // What is owned for good stands here and is found by every start; the rest waits until the game has taken it.
    private void Give(ExternalReward content, string purchaseId)
    {
        switch (content.Kind)
        {
            case RewardKind.MagazineUnlock:
                state.Unlocks.AddOnce(content.ItemId);
                break;
            case RewardKind.CharacterRace:
                state.UnlockedRaces.AddOnce(content.ItemId);
                break;
            case RewardKind.Furniture:
                var highest = MenuLibrary.Instance.Goodies.Find(piece => piece.Name == content.ItemId)?.MaxLevel ?? 1;
                // Count is added to the level, up to the highest: level 4 and a count of 3 give 5
                // where 5 is the highest. A piece that the library doesn't know stops at 1.
                state.FurnitureLevels[content.ItemId] = Math.Min(highest, state.FurnitureLevels.GetValueOrDefault(content.ItemId) + content.Count);
                break;
            default:
                // Receipt finds the rewards of a purchase by the part before the slash. The number
                // keeps several contents apart: with 3 waiting, the next two end in /3 and /4.
                state.Rewards.Add(new() { Id = $"{purchaseId}/{state.Rewards.Count}", Kind = content.Kind, ItemId = content.ItemId, Count = content.Count });
                break;
        }
    }

    /// <summary>
    /// Taking the diamonds and noting the purchase id belong together, since the id is what keeps a
    /// repeated call from paying twice. If the diamonds don't suffice, nothing is noted and the
    /// same id may try again. The 21st id pushes out the first.
    /// </summary>
    private bool TryPay(int price, string purchaseId)
    {
        if (!ledger.TryTake(price))
            return false;
        state.Purchases.Add(purchaseId);
        if (state.Purchases.Count > PurchasesRemembered)
            state.Purchases.RemoveAt(0);
        return true;
    }

    // What is owned for good, and of the rest what still waits.
    private PurchaseResponse Receipt(string purchaseId, StoreOffer offer) => new()
    {
        Items =
        [
            .. offer.Contents().Where(static content => IsForGood(content.Kind))
                .Select(content => content with { Count = state.FurnitureLevels.GetValueOrDefault(content.ItemId, content.Count) }),
            .. state.Rewards.Where(reward => reward.Id.StartsWith($"{purchaseId}/", StringComparison.Ordinal)).Select(ToReward),
        ],
    };

    /// <summary>
    /// Must name the same kinds that Give keeps outside Rewards; one left out would be missing from
    /// the receipt.
    /// </summary>
    private static bool IsForGood(RewardKind kind) => kind is RewardKind.MagazineUnlock or RewardKind.CharacterRace or RewardKind.Furniture;
}
