using UnopenedChests = FiveChairs.Game.PremiumChestPurchase;

namespace FiveChairs.Game;

// The ways to get a chest.
public sealed partial class GachaChest
{
    /// <summary>How many chests there are, how they are paid for, and what may be in them.</summary>
    public abstract class PurchaseOperation
    {
        protected PurchaseOperation(int count, int forcedSpecialCount)
        {
            if (count < forcedSpecialCount)
                throw new ArgumentException($"Cannot force {forcedSpecialCount} special rewards out of {count} total");
            (Count, ForcedSpecialCount) = (count, forcedSpecialCount);
        }

        public int Count { get; protected set; }

        /// <summary>So many of them hold something special for certain.</summary>
        public int ForcedSpecialCount { get; protected set; }

        public abstract bool IsPremium { get; }

        public abstract string ButtonPriceText { get; }

        /// <summary>The party has enough for it.</summary>
        public virtual bool IsAffordable => true;

        /// <summary>It takes nothing at all, not even time.</summary>
        public virtual bool IsGift => false;

        /// <summary>It takes hardly replaceable diamonds, or nearly all gold.</summary>
        public virtual bool IsCostly => false;

        /// <summary>The category of what is special.</summary>
        public string SpecialRewardTag => IsPremium ? "Legendary" : "Rare";

        public string ButtonText => Text(Count == 1 ? "" : "_10");

        public virtual string ButtonDetailsText => Count == 1 ? "" : Text("_Bonus");

        public string ConfirmPromptMessage => Text(Count == 1 ? "_Message" : "_Message_Multible");

        public List<Item> PreviewItems =>
            field ??= [.. (IsPremium ? Drops.Current.RandomDiamondChestItems() : Drops.Current.RandomNormalChestItems()).OfType<Item>()];

        public List<WeightedRandomItem> GetWeightedRewards() => IsPremium ? GatherHcItemsWithWeights(DefaultPriceHc) : GatherItemsWithWeights(DefaultPrice);

        public bool IsSpecialReward(WeightedRandomItem reward) => reward.Thing is Item item && (IsPremium ? item.IsLegendary : item.IsGreen);

        /// <returns>False when the chests stay closed; the player knows why.</returns>
        public abstract Task<bool> SpendCurrencyAsync();

        /// <summary>The party has everything.</summary>
        public virtual void OnRewardsGranted()
        {
        }

        private string Text(string what) => Texts.Current.Get((IsPremium ? "Gacha_Chest_Rare" : "Gacha_Chest_Basic") + what);
    }

    /// <summary>Paid for in gold.</summary>
    public sealed class BasicChestPurchase(int count, int price, int forcedRares) : PurchaseOperation(count, forcedRares)
    {
        public override bool IsPremium => false;

        public override string ButtonPriceText => $"[icon_gold] {Helper.PriceOnButton(price)}";

        public override bool IsAffordable => SaveManager.Shared?.Gold >= price;

        public override bool IsCostly => Purse.Current.IsNearlyAll(price);

        public override Task<bool> SpendCurrencyAsync()
        {
            var isPaid = Purse.Current.SpendGold(price);
            if (isPaid)
                StatsCenter.PartyUsedGold(new(price, "gacha_chest", $"gacha_normal_chest_{Count}"));
            else
                IDialogs.Current?.OfferGold();
            return Task.FromResult(isPaid);
        }
    }

    /// <summary>Free, once in a while.</summary>
    public sealed class DailyFreeChest(GachaService chests) : PurchaseOperation(1, 0)
    {
        public override bool IsPremium => false;

        public override bool IsGift => true;

        public override string ButtonPriceText => Texts.Current.Get("Gacha_Chest_Free_Open");

        public override async Task<bool> SpendCurrencyAsync() => chests.IsReady && await chests.OpenFreeChestAsync();
    }

    /// <summary>For listening to the merchant; see <see cref="AdManager"/>.</summary>
    public sealed class AdChestPurchase(AdManager ads, string unitKey) : PurchaseOperation(1, 0)
    {
        public override bool IsPremium => false;

        public override bool IsGift => AdManager.IsOwed(SpecialAdRewards.BasicChest);

        // Won on his wheel, it asks for nothing more.
        public override string ButtonPriceText => IsGift ? Texts.Current.Get("Gacha_Chest_Free_Open") : "[icon_listen] " + Texts.Current.Get("Merchant_Listen");

        public override string ButtonDetailsText => IsGift ? Texts.Current.Get("Gacha_Chest_Owed") : "";

        public override async Task<bool> SpendCurrencyAsync() =>
            (await ads.Show(unitKey, SpecialAdRewards.BasicChest)).IsCompleted
            && GameManager.Instance.IsCampaignLoaded // else it is still owed to the next one
            && AdManager.Settle(SpecialAdRewards.BasicChest);
    }

    /// <summary>Paid for in diamonds.</summary>
    public sealed class PremiumChestPurchase(GachaService chests, int count, int price, int forcedLegendaries) : PurchaseOperation(count, forcedLegendaries)
    {
        private string? _purchaseId;

        public override bool IsPremium => true;

        public override bool IsCostly => true;

        public override string ButtonPriceText => $"[icon_diamond] {Helper.DiamondsOnButton(price)}";

        public override bool IsAffordable => Purse.Current.CanAffordHardCurrency(price);

        public override async Task<bool> SpendCurrencyAsync()
        {
            if (!Purse.Current.CanAffordHardCurrency(price))
            {
                IDialogs.Current?.OfferDiamonds();
                return false;
            }

            _purchaseId = (await chests.BuyPremiumChestsAsync(Count, price))?.PurchaseId;
            return _purchaseId is not null;
        }

        public override void OnRewardsGranted() => _ = chests.ReportChestsClaimedAsync(_purchaseId!); // paid, so it has one
    }

    /// <summary>Paid for earlier, and not opened then: the game had ended.</summary>
    public sealed class ClaimPreviousPremiumPurchase(GachaService chests, UnopenedChests purchase)
        : PurchaseOperation(purchase.ChestsGranted, Math.Min(purchase.ForcedLegendaries, purchase.ChestsGranted))
    {
        public override bool IsPremium => true;

        public override bool IsGift => true;

        public override string ButtonPriceText => Texts.Current.Get("DailyChallenge_Claim");

        public override Task<bool> SpendCurrencyAsync() => Task.FromResult(chests.UnclaimedPurchases.Contains(purchase));

        public override void OnRewardsGranted() => _ = chests.ReportChestsClaimedAsync(purchase.PurchaseId);
    }
}
