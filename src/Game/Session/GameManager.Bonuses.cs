/*
 * Adds up what the party's members and the group's furniture contribute to values that hold for
 * the whole party. The whole-number getters pass a member's property and the matching item
 * attribute to PartyBonus.
 */
namespace FiveChairs.Game;

public sealed partial class GameManager
{
    public int GetEnemyResistDamage() => PartyBonus(static member => member.EnemyResistDamage, ItemAttributeType.EnemyResistDamage);

    public int GetSuddenDeathLessConditions() =>
        PartyBonus(static member => member.SuddenDeathLessConditions, ItemAttributeType.SuddenDeathLessCondition);

    public int GetAdjancentEnemiesToAllEnemies() =>
        PartyBonus(static member => member.AdjancentEnemiesToAllEnemies, ItemAttributeType.AdjancentEnemiesToAllEnemies);

    public int GetExtraEnemyCount() => PartyBonus(static member => member.ExtraEnemyCount, ItemAttributeType.ExtraEnemyCount);

    /// <summary>
    /// Stays a fraction, unlike the sums of PartyBonus. The brackets matter, since ?? binds more
    /// loosely than +.
    /// </summary>
    public float GetIncreasedSellingPrice() => players.Values.Sum(static member => member.IncreaseSellingPrice)
        + (GoodieManager.Instance?.GetPassiveBonus(ItemAttributeType.IncreaseSellingPrice, forGroup: true) ?? 0);

    /// <summary>By chair.</summary>
    public int[] GetBonusesToEscapeRoll() =>
        [.. Enumerable.Range(0, Constants.MaxPlayerCharacters).Select(chair => players[chair]?.BonusToEscapeRoll ?? 0)];

    /// <summary>What the members give, and the furniture for the whole group.</summary>
    private int PartyBonus(Func<PlayerCharacter, int> bonus, ItemAttributeType attribute)
    {
        var sum = 0;
        foreach (var member in players.Values)
            sum += bonus(member);
        // Only the furniture's share is rounded, halves to the even number: members with 1 and 2
        // and furniture with 2.5 give 3 + 2 = 5.
        return sum + (int)MathF.Round(GoodieManager.Instance?.GetPassiveBonus(attribute, forGroup: true) ?? 0);
    }
}
