namespace FiveChairs.Game;

/// <summary>What a party that has lost can do better before the next try.</summary>
public static class Hindsight
{
    private const float Tired = 0.7f;

    /// <summary>What weighed most comes first; empty when only the dice are to blame.</summary>
    public static IEnumerable<string> Advice =>
        ((string[])[BeatBoss(), Invite(), Sleep(), Dress(), SpendPoints(), Wardrobe.Advice, Eat()]).Where(static advice => advice.Length > 0);

    private static string BeatBoss() => BattleManager.Instance is { LatestBoss: { Length: > 0 } boss } && Texts.Current.Has($"Boss_Hint_{boss}", "Monsters")
        ? Texts.Current.Get($"Boss_Hint_{boss}", "Monsters")
        : "";

    // A friend more is worth more than many levels.
    private static string Invite()
    {
        if (Party.Current.FreeChairs == 0)
            return "";
        if (Party.Current.TavernPlayers.Count > 0)
            return Texts.Current.Get("Master_FriendWaits");
        var cost = Recruiting.UsualCost;
        return Purse.Current.CanAfford(cost) ? Texts.Current.Get("Defeat_Hint_Chairs", Texts.DefaultSheet, Helper.GoldToHuman(cost)) : "";
    }

    // In a dungeon there is no bed.
    private static string Sleep()
    {
        if (BattleManager.Instance is not { HealthAtStart: < Tired and var health } || Journey.Current.CurrentPlace is { IsDungeon: true })
            return "";
        return Texts.Current.Get("Defeat_Hint_Tired", Texts.DefaultSheet, Texts.Current.Language.Percent($"{health * 100:0}"));
    }

    // Whoever hasn't found out yet how to put things on hits with bare hands.
    private static string Dress()
    {
        foreach (var item in Bag.Current.ItemInventory.Keys.Where(static item => item.IsEquippable).OrderByDescending(static item => item.BasePrice))
        {
            if (Party.Current.Players.Values.FirstOrDefault(member => Lacks(member, item)) is { } member)
                return Texts.Current.Get("Defeat_Hint_Unworn", Texts.DefaultSheet, item.ItemName(1), member.CharacterName(1));
        }

        return "";
    }

    // There is room for it, and it does nothing but good.
    private static bool Lacks(PlayerCharacter member, Item item)
    {
        var slot = member.Equipment.FirstSlotFor(item.ItemType);
        return member.Equipment.WouldPushOut(item, ref slot).Count == 0
            && Fitting.Of(item, member, slot) is [{ Gain: > 0 }, ..] changes && changes.TrueForAll(static change => change.Gain >= 0);
    }

    private static string SpendPoints() => Party.Current.Players.Values.FirstOrDefault(static member => member.CanImproveSkill) is { } member
        ? Texts.Current.Get("Defeat_Hint_Points", Texts.DefaultSheet, member.CharacterName(1))
        : "";

    private static string Eat()
    {
        var meals = Bag.Current.ItemInventory.Keys.Where(static item => item is { ItemType: ItemType.Usable, UsableInsideBattle: true }).ToList();
        if (meals.MaxBy(static meal => meal.GetIntAttribute(ItemAttributeType.Heal)) is { } best && best.GetIntAttribute(ItemAttributeType.Heal) > 0)
            return Texts.Current.Get("Defeat_Hint_Uneaten", Texts.DefaultSheet, best.ItemName(1));
        // A pancake raises the fallen, and a cookie does what it likes: there is something to eat, but nothing to promise.
        var isFed = meals.Exists(static meal => meal.GetIntAttribute(ItemAttributeType.Resurrect) > 0 || meal.GetBoolAttribute(ItemAttributeType.RandomHealth));
        return isFed ? "" : Texts.Current.Get("Defeat_Hint_Hungry");
    }
}
