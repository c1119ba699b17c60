namespace FiveChairs.Game;

/// <summary>What all at the table give together, with the room's furniture.</summary>
public sealed partial class Party
{
    /// <summary>The most that shops ask less, for whoever haggles with them.</summary>
    public const float MostShopDiscount = 0.3f;

    /// <summary>The most that shops pay more, however many bargain: else there would be no end to the party's gold.</summary>
    public const float MostSellingBonus = 0.75f;

    /// <summary>The share that its own luck and its room add to whatever it is paid.</summary>
    public float GoldLuck => (GoodieManager.Instance?.GetPassiveBonus(ItemAttributeType.GroupGoldBonus, forGroup: false) ?? 0)
        + Players.Values.Sum(static member => member.PassiveExtraGold);

    /// <summary>How far the goods that shops offer are ahead of it. Whoever waits in the tavern helps, too.</summary>
    public int ShopLevelBonus => AllPlayers.Sum(static member => member.ShopLevelBonus);

    /// <summary>What shops ask less, as a share. Its hagglers help each other, also from the tavern.</summary>
    public float ShopDiscount => Math.Min(MostShopDiscount, AllPlayers.Sum(static member => member.PassiveLessShopCost));

    public int GetBetterItemDropBonus() => GetBonusesFromPlayersAndGoodies(static member => member.BetterItemDropBonus, ItemAttributeType.BetterItemDropBonus);

    public int GetIncreasedSecretEncounterChance() =>
        GetBonusesFromPlayersAndGoodies(static member => member.IncreasedSecretEncounterChance, ItemAttributeType.IncreasedSecretEncounterChance);

    public int GetExtraEnemyCount() => GetBonusesFromPlayersAndGoodies(static member => member.ExtraEnemyCount, ItemAttributeType.ExtraEnemyCount);

    public int GetBonusToTravelRoll() => GetBonusesFromPlayersAndGoodies(static member => member.BonusToTravelRoll, ItemAttributeType.BonusToTravelRoll);

    public int GetSuddenDeathLessConditions() =>
        GetBonusesFromPlayersAndGoodies(static member => member.SuddenDeathLessConditions, ItemAttributeType.SuddenDeathLessCondition);

    public float GetIncreasedSellingPrice() =>
        Math.Min(MostSellingBonus, GetBonusesFromPlayersAndGoodies(static member => member.IncreaseSellingPrice, ItemAttributeType.IncreaseSellingPrice));

    public int GetAdjacentEnemiesToAllEnemies() =>
        GetBonusesFromPlayersAndGoodies(static member => member.AdjacentEnemiesToAllEnemies, ItemAttributeType.AdjancentEnemiesToAllEnemies);

    public int GetEnemyResistDamage() => GetBonusesFromPlayersAndGoodies(static member => member.EnemyResistDamage, ItemAttributeType.EnemyResistDamage);

    public float GetStartOfBattleConfusionBoth() =>
        GetBonusesFromPlayersAndGoodies(static member => member.StartOfBattleConfusionBoth, ItemAttributeType.StartOfBattleConfusionBoth);

    public bool GetCharmsAsItemDrops() => GetBonusesFromPlayersAndGoodies(static member => member.CharmsAsItemDrops, ItemAttributeType.CharmsAsItemDrops);

    /// <summary>Charms drop twice as often.</summary>
    public bool GetCharmDropBonus() => GoodieManager.Instance?.HasLevel2FurnitureOn(ItemAttributeType.CharmsAsItemDrops) == true;

    /// <summary>Added to what the bestiary learns of each kill.</summary>
    public int BestiaryXpBonus => (int)Players.Values.Sum(static member => member.BestiaryXpBonus);

    // Bonuses to the party's dice, by chair.
    public int[] GetBonusesToEscapeRoll() => GetBonusesToRoll(static member => member.BonusToEscapeRoll);

    public int[] GetBonusToInvestigateRoll() => GetBonusesToRoll(static member => member.BonusToInvestigateRoll);

    public int[] GetBonusToRestRoll() => GetBonusesToRoll(static member => member.BonusToRestRoll);

    public int[] GetBonusesToResistRoll(Condition condition) =>
        GetBonusesToRoll(member => member.BonusToResistRoll + member.BonusToConditionResistRoll(condition));

    public int[] GetBonusesToRoll(Func<PlayerCharacter, int> playerBonus) =>
        [.. Enumerable.Range(0, Constants.MaxPlayerCharacters).Select(chair => Players[chair] is { } member ? playerBonus(member) : 0)];

    public int GetBonusesFromPlayersAndGoodies(Func<PlayerCharacter, int> playerBonusFunc, ItemAttributeType attrType)
    {
        var sum = 0;
        foreach (var member in Players.Values)
            sum += playerBonusFunc(member);
        return sum + (int)MathF.Round(FurnitureBonus(attrType));
    }

    public float GetBonusesFromPlayersAndGoodies(Func<PlayerCharacter, float> playerBonusFunc, ItemAttributeType attrType) =>
        Players.Values.Sum(playerBonusFunc) + FurnitureBonus(attrType);

    public bool GetBonusesFromPlayersAndGoodies(Func<PlayerCharacter, bool> playerBonusFunc, ItemAttributeType attrType) =>
        Players.Values.Any(playerBonusFunc) || GoodieManager.Instance?.GetPassiveBonusBool(attrType, forGroup: true) == true;

    private static float FurnitureBonus(ItemAttributeType attrType) => GoodieManager.Instance?.GetPassiveBonus(attrType, forGroup: true) ?? 0;
}
