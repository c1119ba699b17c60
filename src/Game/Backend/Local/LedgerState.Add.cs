namespace FiveChairs.Game;

// One that nobody could open comes back, and joins the one that stood in for it.
public sealed partial class LedgerState
{
    /// <summary>Takes over what was earned and paid for with the one that stood in for this one.</summary>
    public void Add(LedgerState newer)
    {
        AddUnlocks(newer.Unlocks, newer.FurnitureLevels, newer.UnlockedRaces);
        Diamonds = (int)Math.Clamp((long)Diamonds + newer.Diamonds - newer.Inherited, 0, int.MaxValue);
        AddTokens(newer);
        Rewards = [.. Rewards.UnionBy(newer.Rewards, static reward => reward.Id)];
        UnopenedChests = [.. UnopenedChests.UnionBy(newer.UnopenedChests, static chests => chests.PurchaseId)];
        RewardedAchievements = [.. RewardedAchievements.Union(newer.RewardedAchievements)];
        ClaimedChallenges = [.. ClaimedChallenges.Union(newer.ClaimedChallenges)];
        Purchases = [.. Purchases.Union(newer.Purchases)];
        PurchaseCount += newer.PurchaseCount;
        BoughtBundles = [.. BoughtBundles.Union(newer.BoughtBundles)];
        Playthroughs = [.. newer.Playthroughs.UnionBy(Playthroughs, static party => party.Id)];
        AddTimes(newer);
        AddFriends(newer);
        CustomIds = [.. CustomIds.Union(newer.CustomIds)];
        Sessions += newer.Sessions;
    }

    /// <summary>A shared save is back that knows the player's diamonds. A ledger that began while it was away had to begin without them.</summary>
    public void Inherit(int diamonds)
    {
        if (!IsStandIn || Inherited > 0)
            return;
        Inherited = diamonds;
        Diamonds += diamonds;
    }

    /// <summary>What the player owns for good; nothing is ever taken away.</summary>
    public void AddUnlocks(IReadOnlyCollection<string> articles, IReadOnlyDictionary<string, int> furnitureLevels, IReadOnlyCollection<string> races)
    {
        Unlocks = [.. Unlocks.Union(articles)];
        UnlockedRaces = [.. UnlockedRaces.Union(races)];
        foreach (var (name, level) in furnitureLevels)
            FurnitureLevels[name] = Math.Max(level, FurnitureLevels.GetValueOrDefault(name));
    }

    // The other one didn't know which campaigns begun again had brought their tokens, and may have given them once more.
    private void AddTokens(LedgerState newer)
    {
        var twice = GameConfiguration.Current.Vip.NgTokenRewards.Take(Math.Min(NGPlusLevel, newer.NGPlusLevel)).Sum();
        VipTokens = Math.Max(0, VipTokens + newer.VipTokens - twice);
        NGPlusLevel = Math.Max(NGPlusLevel, newer.NGPlusLevel);
        VipRewards = [.. VipRewards.Union(newer.VipRewards)];
    }

    // What comes once a day or once a winter has come, with whichever of the two.
    private void AddTimes(LedgerState newer)
    {
        foreach (var (timer, end) in newer.Locks)
            Locks[timer] = new(Math.Max(end.Ticks, Locks.GetValueOrDefault(timer).Ticks));
        if (newer.ViewsDay > ViewsDay)
        {
            ViewsDay = newer.ViewsDay;
            Views.Clear();
        }

        foreach (var (placement, count) in newer.Views)
            Views.AddOrIncrement(placement, count);
        ViewsLifetime += newer.ViewsLifetime;
        if (newer.Season > Season)
        {
            Season = newer.Season;
            SeasonalGiftsClaimed.Clear();
        }

        foreach (var (slot, level) in newer.SeasonalMonsterLevels)
            SeasonalMonsterLevels[slot] = level;
        SeasonalGiftsClaimed = [.. SeasonalGiftsClaimed.Union(newer.SeasonalGiftsClaimed)];
    }

    private void AddFriends(LedgerState newer)
    {
        var (mine, others) = (Friends, newer.Friends);
        // They know the player by his id. Whoever had friends before stays who he was, and the new ones are asked once more.
        if (mine.FriendCode.Length == 0 && others.FriendCode.Length > 0)
            (PlayerId, mine.FriendCode, mine.DisplayName) = (newer.PlayerId, others.FriendCode, others.DisplayName);
        mine.Friends = [.. others.Friends.UnionBy(mine.Friends, static friend => friend.Id).Take(SharedFriends.MostFriends)];
        mine.Removed = [.. mine.Removed.Union(others.Removed).Except(mine.Friends.Select(static friend => friend.Id))];
        mine.Rewarded = [.. mine.Rewarded.Union(others.Rewarded)];
        mine.Gifts.AddRange(others.Gifts);
        mine.GiftsTaken.AddRange(others.GiftsTaken);
    }
}
