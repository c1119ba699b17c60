/*
 * Adds up what the seated members and the furniture give, for whoever rolls dice, fills an
 * encounter or sets a price. Most getters only pair a member's property with an ItemAttributeType
 * and hand both to GetBonusesFromPlayersAndGoodies, whose overloads add whole numbers, add
 * fractions or look for a single yes. Dice bonuses go through GetBonusesToRoll instead, which
 * keeps the chairs apart and leaves the furniture out. Nothing is stored: each call reads Players
 * and GoodieManager afresh.
 */
namespace FiveChairs.Game;

/// <summary>What all at the table give together, with the room's furniture.</summary>
public sealed partial class Party
{
    public int GetBetterItemDropBonus() => GetBonusesFromPlayersAndGoodies(static member => member.BetterItemDropBonus, ItemAttributeType.BetterItemDropBonus);

    public int GetIncreasedSecretEncounterChance() =>
        GetBonusesFromPlayersAndGoodies(static member => member.IncreasedSecretEncounterChance, ItemAttributeType.IncreasedSecretEncounterChance);

    public int GetExtraEnemyCount() => GetBonusesFromPlayersAndGoodies(static member => member.ExtraEnemyCount, ItemAttributeType.ExtraEnemyCount);

    public int GetBonusToTravelRoll() => GetBonusesFromPlayersAndGoodies(static member => member.BonusToTravelRoll, ItemAttributeType.BonusToTravelRoll);

    public int GetSuddenDeathLessConditions() =>
        GetBonusesFromPlayersAndGoodies(static member => member.SuddenDeathLessConditions, ItemAttributeType.SuddenDeathLessCondition);

    public float GetIncreasedSellingPrice() =>
        GetBonusesFromPlayersAndGoodies(static member => member.IncreaseSellingPrice, ItemAttributeType.IncreaseSellingPrice);

    public int GetAdjacentEnemiesToAllEnemies() =>
        GetBonusesFromPlayersAndGoodies(static member => member.AdjacentEnemiesToAllEnemies, ItemAttributeType.AdjancentEnemiesToAllEnemies);

    public int GetEnemyResistDamage() => GetBonusesFromPlayersAndGoodies(static member => member.EnemyResistDamage, ItemAttributeType.EnemyResistDamage);

    public float GetStartOfBattleConfusionBoth() =>
        GetBonusesFromPlayersAndGoodies(static member => member.StartOfBattleConfusionBoth, ItemAttributeType.StartOfBattleConfusionBoth);

    /// <summary>
    /// One member with the bonus is enough, and so is the furniture alone; more of them change
    /// nothing.
    /// </summary>
    public bool GetCharmsAsItemDrops() => GetBonusesFromPlayersAndGoodies(static member => member.CharmsAsItemDrops, ItemAttributeType.CharmsAsItemDrops);

    /// <summary>Charms drop twice as often.</summary>
    public bool GetCharmDropBonus() => GoodieManager.Instance?.HasLevel2FurnitureOn(ItemAttributeType.CharmsAsItemDrops) == true;

    /// <summary>Added to what the bestiary learns of each kill.</summary>
    public int BestiaryXpBonus => (int)Players.Values.Sum(static member => member.BestiaryXpBonus);

    // Bonuses to the party's dice, by chair.
    public int[] GetBonusesToEscapeRoll() => GetBonusesToRoll(static member => member.BonusToEscapeRoll);

    public int[] GetBonusToInvestigateRoll() => GetBonusesToRoll(static member => member.BonusToInvestigateRoll);

    public int[] GetBonusToRestRoll() => GetBonusesToRoll(static member => member.BonusToRestRoll);

    /// <summary>
    /// Each member's general resistance plus the one against this condition; the lambda captures
    /// the condition and so can't be static.
    /// </summary>
    public int[] GetBonusesToResistRoll(Condition condition) =>
        GetBonusesToRoll(member => member.BonusToResistRoll + member.BonusToConditionResistRoll(condition));

    /// <summary>
    /// The index is the chair, and an empty chair gives 0, so the array is always
    /// MaxPlayerCharacters long. With members only on chairs 0 and 2, giving 1 and 3, it starts 1,
    /// 0, 3.
    /// </summary>
    public int[] GetBonusesToRoll(Func<PlayerCharacter, int> playerBonus) =>
        [.. Enumerable.Range(0, Constants.MaxPlayerCharacters).Select(chair => Players[chair] is { } member ? playerBonus(member) : 0)];

    /// <summary>
    /// The type that the lambda returns picks among the three overloads.
    /// </summary>
    public int GetBonusesFromPlayersAndGoodies(Func<PlayerCharacter, int> playerBonusFunc, ItemAttributeType attrType)
    {
        var sum = 0;
        foreach (var member in Players.Values)
            sum += playerBonusFunc(member);
        // Only the furniture's share is rounded, and halves go to the even number: members with 2
        // and furniture with 1.5 make 4, but with 0.5 they stay at 2.
        return sum + (int)MathF.Round(FurnitureBonus(attrType));
    }

    /// <summary>
    /// Nothing is rounded here, so fractions reach the caller.
    /// </summary>
    public float GetBonusesFromPlayersAndGoodies(Func<PlayerCharacter, float> playerBonusFunc, ItemAttributeType attrType) =>
        Players.Values.Sum(playerBonusFunc) + FurnitureBonus(attrType);

    /// <summary>
    /// The furniture is asked only when no member has the bonus; without a GoodieManager the answer
    /// is then false.
    /// </summary>
    public bool GetBonusesFromPlayersAndGoodies(Func<PlayerCharacter, bool> playerBonusFunc, ItemAttributeType attrType) =>
        Players.Values.Any(playerBonusFunc) || GoodieManager.Instance?.GetPassiveBonusBool(attrType, forGroup: true) == true;

    /// <summary>
    /// Asks for the group's share only; without a GoodieManager it is 0 and the members' bonuses
    /// stand alone.
    /// </summary>
    private static float FurnitureBonus(ItemAttributeType attrType) => GoodieManager.Instance?.GetPassiveBonus(attrType, forGroup: true) ?? 0;
}
