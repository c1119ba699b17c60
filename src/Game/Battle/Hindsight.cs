namespace FiveChairs.Game;

/// <summary>What a party that has lost can do better before the next try.</summary>
public static class Hindsight
{
    private const float Tired = 0.7f;

    /// <summary>What weighed most comes first; empty when only the dice are to blame.</summary>
    public static IEnumerable<string> Advice => ((string[])[BeatBoss(), Invite(), Sleep(), Dress(), SpendPoints(), Wardrobe.Advice, Eat()]).Where(static advice => advice.Length > 0);

    private static string BeatBoss() => BattleManager.Instance is { LatestBoss: { Length: > 0 } boss } && Texts.Current.Has($"Boss_Hint_{boss}", "Monsters")
        ? Texts.Current.Get($"Boss_Hint_{boss}", "Monsters")
        : "";

    // A friend more is worth more than many levels.
    private static string Invite() => Party.Current.FreeChairs == 0 ? ""
        : Party.Current.TavernPlayers.Count > 0 ? Texts.Current.Get("Master_FriendWaits")
        : Purse.Current.CanAfford(Recruiting.UsualCost) ? Texts.Current.Get("Defeat_Hint_Chairs", Texts.DefaultSheet, Helper.GoldToHuman(Recruiting.UsualCost))
        : "";

    // In a dungeon there is no bed.
    private static string Sleep() => BattleManager.Instance is { HealthAtStart: < Tired and var health } && Journey.Current.CurrentPlace is not { IsDungeon: true }
        ? Texts.Current.Get("Defeat_Hint_Tired", Texts.DefaultSheet, Texts.Current.Language.Percent($"{health * 100:0}"))
        : "";

    // Whoever hasn't found out yet how to put things on hits with bare hands.
    private static string Dress()
    {
        var unworn = Bag.Current.ItemInventory.Keys.Where(static item => item.IsEquippable)
            .SelectMany(static item => Party.Current.Players.Values.Where(member => HasPlaceFor(item, member)).Select(member => (Item: item, Member: member, Gain: Usefulness.GainOf(item, member))));
        return unworn.OrderByDescending(static one => one.Gain).FirstOrDefault() is { Gain: > 0 } best
            ? Texts.Current.Get("Defeat_Hint_Unworn", Texts.DefaultSheet, best.Item.ItemName(1), best.Member.CharacterName(1))
            : "";
    }

    private static bool HasPlaceFor(Item item, PlayerCharacter member)
    {
        var slot = Usefulness.SlotFor(item, member);
        return member.Equipment.WouldPushOut(item, ref slot).Count == 0;
    }

    private static string SpendPoints() => Party.Current.Players.Values.FirstOrDefault(static member => member.CanImproveSkill) is { } member
        ? Texts.Current.Get("Defeat_Hint_Points", Texts.DefaultSheet, member.CharacterName(1))
        : "";

    private static string Eat()
    {
        var meals = Bag.Current.ItemInventory.Keys.Where(static item => item is { ItemType: ItemType.Usable, UsableInsideBattle: true } && item.GetIntAttribute(ItemAttributeType.Heal) > 0).ToList();
        return meals.MaxBy(static meal => meal.GetIntAttribute(ItemAttributeType.Heal)) is { } best
            ? Texts.Current.Get("Defeat_Hint_Uneaten", Texts.DefaultSheet, best.ItemName(1))
            : Texts.Current.Get("Defeat_Hint_Hungry");
    }
}
