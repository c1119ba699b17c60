namespace FiveChairs.Game;

/// <summary>The ways back to life, and what each costs: gold, something from the bag, or the experience of the last level.</summary>
public sealed class Revival(PlayerCharacter member)
{
    private const float BargainShare = 0.75f;
    private const int LevelStep = 50;

    // As many times as much gold as it costs.
    private const int TrifleParts = 10;

    private static List<Revival> OfTheDead => Party.Current.Players.Values.Where(static member => member.IsDead).Select(static member => new Revival(member)).ToList();

    private static int PriceForAll => OfTheDead.Sum(static way => way.Price);

    public PlayerCharacter Member => member;

    /// <summary>In gold.</summary>
    public int Cost { get; } = CostOf(member);

    public bool IsPayable => Purse.Current.CanAfford(Cost);

    /// <summary>The least gold that raises the member here.</summary>
    public int Price => Bargain?.PriceWithDiscounts ?? Cost;

    /// <summary>
    /// What the merchant here has against death, when that is within the party's means and a good deal cheaper than the usual way,
    /// which brings more health, and mana. Who can't pay for that is helped by any saving.
    /// </summary>
    public Item? Bargain => Remedies
        .Where(item => item.PriceWithDiscounts < (IsPayable ? Cost * BargainShare : Cost) && Purse.Current.CanAfford(item.PriceWithDiscounts))
        .MinBy(static item => item.PriceWithDiscounts);

    // Whatever else the travelling merchant has packed: for such cases he always keeps something. It is as dear as all he has.
    private static IEnumerable<Item> Remedies => !Merchant.Current.HasMobileShop ? Shop.Goods.Keys.Where(Wakes)
        : Journey.Current.CurrentPlace is { IsDungeon: true } ? []
        : GameLibrary.Instance.Items.Where(static item => item.AvailableAtMerchant && item.ItemLevel <= Merchant.Current.MaxShopItemLevel && Wakes(item));

    /// <summary>The cheapest thing in the bag that raises the fallen.</summary>
    public static Item? WakingItem
    {
        get
        {
            Item? cheapest = null;
            foreach (var item in Bag.Current.ItemInventory.Keys) // asked in each frame: no query
            {
                if (Wakes(item) && !(cheapest?.Price <= item.Price))
                    cheapest = item;
            }

            return cheapest;
        }
    }

    /// <summary>Where a party wakes up that went on without gold. One at its very beginning stays where it is.</summary>
    public static string NextPlace => QuestBook.Current.IsInitialQuestCompleted() && GameManager.Current?.CurrentCampaign is { GameOverPlace.Length: > 0 } campaign
        ? campaign.GameOverPlace
        : Journey.Current.Place;

    /// <summary>Beginners are raised for nothing.</summary>
    public static int CostOf(int level, float passiveDiscount) =>
        (int)MathF.Round(Math.Max(0, 1 - passiveDiscount) * (Math.Max(0, (2 * level) - 5) * LevelStep));

    public static int CostOf(PlayerCharacter member) => CostOf(member.Level, member.PassiveLessResurrectCost);

    /// <summary>
    /// Whether gold raises the dead at the table, at least one of them. A beginner who comes back for nothing counts only with
    /// another one: alone he could never earn what the others cost.
    /// </summary>
    public static bool CanPayForOne() => CanPayForOne(OfTheDead);

    private static bool CanPayForOne(List<Revival> dead)
    {
        var beginners = dead.Count(static way => way.Cost == 0);
        return beginners > 1 || (beginners > 0 && beginners == dead.Count) || dead.Exists(static way => way.Cost > 0 && way.IsPayable);
    }

    /// <summary>Somebody lies on the floor who wasn't left there, and gold or something from the bag would help.</summary>
    public static bool IsWithinReach => OfTheDead.FindAll(static way => PartyCare.IsGraveFirst(way.Member)) is { Count: > 0 } dead && (WakingItem is not null || CanPayForOne(dead));

    /// <summary>Whether gold raises all the dead at the table.</summary>
    public static bool CanPayForAll() => Purse.Current.CanAfford(PriceForAll);

    /// <summary>Whether the gold that raises all the dead is so little of the party's that nobody would miss it.</summary>
    public static bool IsTrifle => Purse.Current.CanAfford(PriceForAll * TrifleParts);

    /// <summary>As many as the gold raises together, the cheapest first.</summary>
    public static List<Revival> WithinMeans(IEnumerable<PlayerCharacter> fallen)
    {
        var price = 0;
        return [.. fallen.Select(static member => new Revival(member)).OrderBy(static way => way.Price).TakeWhile(way => Purse.Current.CanAfford(price += way.Price))];
    }

    public static bool Wakes(Item item) => item.UsableOutsideBattle && item.GetIntAttribute(ItemAttributeType.Resurrect) > 0;

    /// <summary>How much health the member comes back with. Beginners get all of it, as they get up for nothing.</summary>
    public int Health => Cost == 0 ? member.MaxHP : Math.Clamp((int)MathF.Round(member.MaxHP * GameConfiguration.Current.Balancing.RevivedHealthShare), 1, member.MaxHP);

    /// <summary>The same when this thing raises the member.</summary>
    public int HealthBy(Item item) =>
        Math.Max(1, (int)MathF.Round(MathF.Round(item.GetIntAttribute(ItemAttributeType.Resurrect) * (1 + member.PassiveExtraPotionEffect)) / 100 * member.MaxHP));

    /// <summary>Raises the member for gold.</summary>
    /// <returns>False, and nothing is spent, when there isn't enough, or when it stands already.</returns>
    public bool Pay() => Raise(Cost);

    /// <summary>The same in the cheapest way.</summary>
    public bool PayLeast() => Bargain is { } bargain ? Use(bargain) : Pay();

    /// <summary>The same for somebody who has listened to the merchant.</summary>
    public bool Treat() => member.IsDead && AdManager.Settle(SpecialAdRewards.Resurrect) && Raise(0);

    private bool Raise(int price)
    {
        if (!member.IsDead || !Purse.Current.SpendGold(price))
            return false;
        StatsCenter.PartyUsedGold(new(price, "resurect", "resurect", 1));
        MediaLibrary.PlayAudio("resurrect");
        member.IsDead = false;
        member.FullHeal();
        member.SetHealth(Health, instant: false);
        return true;
    }

    /// <summary>Raises the member by something from the bag, or else from the merchant here, who is paid for it.</summary>
    /// <returns>False when one of them has gone another way meanwhile.</returns>
    public bool Use(Item item)
    {
        if (!member.IsDead || (!Bag.Current.ItemInventory.ContainsKey(item) && !(item == Bargain && new Purchase(item, 1) { IsForBag = false }.Pay())))
            return false;
        item.UseItem(member, member, showFX: true);
        return true;
    }

    /// <summary>Raises everybody for the experience of the last level. They are barely alive, and wake up at home; with free walks the way back costs nothing.</summary>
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

        if (GameConfiguration.Current.Rules.FreeWalks && Journey.Current.Place != NextPlace)
            SaveManager.Campaign?.FreeJourneys.AddOnce(Journey.Current.Place);
        Journey.Current.ChangePlace(NextPlace, forceChange: true);
    }
}
