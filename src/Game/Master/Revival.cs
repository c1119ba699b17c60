namespace FiveChairs.Game;

/// <summary>How the fallen come back to the table.</summary>
public static class Revival
{
    private const int LevelStep = 50;

    /// <summary>What somebody can be given on his sheet; none when there is no such thing in the bag.</summary>
    public static Item? WakingItem =>
        Bag.Current.ItemInventory.Keys.FirstOrDefault(static item => item.UsableOutsideBattle && item.GetIntAttribute(ItemAttributeType.Resurrect) > 0);

    /// <summary>The merchant raises somebody for whoever listens to him.</summary>
    public static bool IsForListening => AdManager.Offers(AdPlacementIds.Resurrect, SpecialAdRewards.Resurrect);

    /// <summary>Where a party wakes up that went on without gold. One at its very beginning stays where it is.</summary>
    public static string NextPlace =>
        QuestBook.Current.IsInitialQuestCompleted() && GameManager.Current?.CurrentCampaign is { GameOverPlace.Length: > 0 } campaign
            ? campaign.GameOverPlace
            : Journey.Current.Place;

    /// <summary>Beginners are raised for nothing.</summary>
    public static int CostOf(int level, float passiveDiscount) =>
        (int)MathF.Round(Math.Max(0, 1 - passiveDiscount) * (Math.Max(0, (2 * level) - 5) * LevelStep));

    public static int CostOf(PlayerCharacter member) => CostOf(member.Level, member.PassiveLessResurrectCost);

    /// <summary>
    /// The least gold that gets a beaten party on; none when nobody lies on the floor. A beginner who gets up for nothing doesn't count
    /// beside others: alone he could never earn what they cost, nor lose again and go on without gold.
    /// </summary>
    public static int? LeastCost
    {
        get
        {
            List<int> costs = [.. Party.Current.Players.Values.Where(static member => member.IsDead).Select(CostOf)];
            return costs.Count == 0 ? null : costs.Where(static cost => cost > 0).DefaultIfEmpty().Min();
        }
    }

    public static bool CanPayForOne() => LeastCost is { } cost && Purse.Current.CanAfford(cost);

    /// <returns>False, and nothing is spent, when it stands already or the gold is short.</returns>
    public static bool Pay(PlayerCharacter member) => member.IsDead && Raise(member, CostOf(member));

    /// <returns>False when it stands already, or nobody has listened to the end.</returns>
    public static async Task<bool> Listen(PlayerCharacter member) =>
        AdManager.Current is { } ads && (await ads.Show(AdPlacementIds.Resurrect, SpecialAdRewards.Resurrect)).IsCompleted
        && member.IsDead && AdManager.Settle(SpecialAdRewards.Resurrect) && Raise(member, 0);

    /// <summary>Raises everybody for the experience of the last level. They are barely alive, and wake up at home.</summary>
    public static void GoOnWithoutGold()
    {
        foreach (var member in Party.Current.Players.Values)
        {
            MediaLibrary.PlayAudio("resurrect");
            (member.GainedXP, member.Experience) = (0, 0);
            (member.IsDead, member.HasDeathMark) = (false, false);
            member.Heal(1);
            member.HpTarget = Math.Max(1, member.HpTarget); // whatever it suffers from
        }

        Journey.Current.ChangePlace(NextPlace, forceChange: true);
    }

    private static bool Raise(PlayerCharacter member, int price)
    {
        if (!Purse.Current.SpendGold(price))
            return false;
        StatsCenter.PartyUsedGold(new(price, "resurect", "resurect", 1));
        MediaLibrary.PlayAudio("resurrect");
        member.IsDead = false;
        member.FullHeal();
        return true;
    }
}
