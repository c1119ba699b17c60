namespace FiveChairs.Game;

/// <summary>What a way back to life takes. Of those that are open, the first is led to.</summary>
public enum Toll
{
    Nothing, // of beginners
    Patience, // with the merchant's talk
    Thing, // from the bag
    GoldForAll, // in one go
    Bargain, // gold, for what the merchant here has against death
    Gold,
    Experience, // everybody's, since the last level; it raises all
}

/// <summary>The ways back to life.</summary>
public sealed class Revival(PlayerCharacter member)
{
    private const float BargainShare = 0.75f;
    private const int LevelStep = 50;

    /// <summary>Of all who lie on the floor, the cheapest first.</summary>
    public static List<Revival> OfTheDead => [.. Party.Current.Players.Values.Where(static member => member.IsDead).Select(static member => new Revival(member)).OrderBy(static way => way.Price)];

    public static int PriceForAll => OfTheDead.Sum(static way => way.Price);

    public PlayerCharacter Member => member;

    /// <summary>In gold.</summary>
    public int Cost { get; } = CostOf(member);

    public bool IsPayable => Purse.Current.CanAfford(Cost);

    /// <summary>The least gold that raises the member here.</summary>
    public int Price => Bargain?.PriceWithDiscounts ?? Cost;

    /// <summary>Every way that is open, and none that isn't.</summary>
    public List<Toll> Ways => [.. Enum.GetValues<Toll>().Where(IsOpen)];

    /// <summary>
    /// The way in focus, if any: whoever just presses on gets up for nothing, or goes on without the fallen. Only when that has
    /// led him back here he gives what he misses least.
    /// </summary>
    public Toll? Focused => Ways[0] is < Toll.Thing and var free ? free : !IsAskedAgain ? null : IsExperienceDue ? Toll.Experience : Ways[0] is < Toll.Experience and var least ? least : null;

    private bool IsAskedAgain => member.IsLeftBehind && PartyCare.IsEverybodyNeeded;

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

    /// <summary>The merchant raises somebody for whoever listens to him.</summary>
    public static bool IsForListening => AdManager.Offers(AdPlacementIds.Resurrect, SpecialAdRewards.Resurrect);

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

    /// <summary>Nothing else raises the party, and nobody can earn the return of the others; or there is none to lose.</summary>
    public static bool IsExperienceDue => PartyCare.IsBeaten && !IsForListening
        && (Party.Current.Players.Values.All(static member => member.Experience + member.GainedXP == 0) || (!CanEarn && !CanThingsSave && !CanPayForAll()));

    // After a rest, if they need one.
    private static bool CanEarn => Party.Current.PlayersAlive() > 0 && (PartyCare.IsBedFirst || Training.Place is not null);

    // One that leaves the party beaten would only be lost as well.
    private static bool CanThingsSave => 2 * (Party.Current.PlayersAlive() + Bag.Current.ItemInventory.Where(static held => Wakes(held.Key)).Sum(static held => held.Value)) >= Party.Current.Players.Count;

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
    public static bool CanPayForOne()
    {
        var dead = OfTheDead;
        var beginners = dead.Count(static way => way.Cost == 0);
        return beginners > 1 || (beginners > 0 && beginners == dead.Count) || dead.Exists(static way => way.Cost > 0 && way.IsPayable);
    }

    /// <summary>Somebody lies on the floor who wasn't left there, and can get up without everybody's experience.</summary>
    public static bool IsWithinReach => OfTheDead.Exists(static way => PartyCare.IsGraveFirst(way.Member) && way.Ways[0] < Toll.Experience);

    /// <summary>Whether gold raises all the dead at the table.</summary>
    public static bool CanPayForAll() => Purse.Current.CanAfford(PriceForAll);

    public static bool Wakes(Item item) => item.UsableOutsideBattle && item.GetIntAttribute(ItemAttributeType.Resurrect) > 0;

    /// <summary>How much health the member comes back with. Beginners get all of it, as they get up for nothing.</summary>
    public int Health => Cost == 0 ? member.MaxHP : Math.Clamp((int)MathF.Round(member.MaxHP * GameConfiguration.Current.Balancing.RevivedHealthShare), 1, member.MaxHP);

    /// <summary>The same when this thing raises the member.</summary>
    public int HealthBy(Item item) =>
        Math.Max(1, (int)MathF.Round(MathF.Round(item.GetIntAttribute(ItemAttributeType.Resurrect) * (1 + member.PassiveExtraPotionEffect)) / 100 * member.MaxHP));

    /// <summary>Raises the member.</summary>
    /// <returns>False, and nothing is spent, when it stands already or the way isn't open any more.</returns>
    public async Task<bool> Take(Toll toll) => toll switch
    {
        Toll.Patience => AdManager.Current is { } ads && (await ads.Show(AdPlacementIds.Resurrect, SpecialAdRewards.Resurrect)).IsCompleted
            && member.IsDead && AdManager.Settle(SpecialAdRewards.Resurrect) && Raise(0),
        Toll.Thing => member.IsDead && WakingItem is { } item && Use(item),
        Toll.GoldForAll => CanPayForAll() && OfTheDead.TrueForAll(static way => way.PayLeast()),
        Toll.Bargain => member.IsDead && PayLeast(),
        _ => member.IsDead && Raise(Cost),
    };

    private bool PayLeast() => Bargain is { } item ? new Purchase(item, 1) { IsForBag = false }.Pay() && Use(item) : Raise(Cost);

    private bool Raise(int price)
    {
        if (!Purse.Current.SpendGold(price))
            return false;
        StatsCenter.PartyUsedGold(new(price, "resurect", "resurect", 1));
        MediaLibrary.PlayAudio("resurrect");
        member.IsDead = false;
        member.FullHeal();
        member.SetHealth(Health, instant: false);
        return true;
    }

    private bool Use(Item item)
    {
        item.UseItem(member, member, showFX: true);
        return true;
    }

    private bool IsOpen(Toll toll) => toll switch
    {
        Toll.Nothing => Cost == 0,
        Toll.Patience => Cost > 0 && IsForListening,
        Toll.Thing => Cost > 0 && WakingItem is not null,
        Toll.GoldForAll => !IsForListening && WakingItem is null && OfTheDead.Count > 1 && PriceForAll > 0 && CanPayForAll(),
        Toll.Bargain => WakingItem is null && Bargain is not null,
        Toll.Gold => Cost > 0 && IsPayable,
        _ => IsAskedAgain || !CanPayForAll(), // some gold must not be worse than none
    };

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
