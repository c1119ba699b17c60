/*
 * Works out what the party's equipped instruments are worth together. The number of instruments
 * multiplies the values, so one without the wanted attribute still strengthens the others. The
 * sums go through SumOfInstruments, while the maximum takes the best single value.
 */
namespace FiveChairs.Game;

public sealed partial class GameManager
{
    /// <summary>How many instruments the party plays.</summary>
    public int GetInstrumentAmount()
    {
        var amount = 0;
        foreach (var member in players.Values)
        {
            foreach (var item in member.EquippedItemsFilttered)
                amount += item.IsInstrument ? 1 : 0;
        }

        return amount;
    }

    public float GetFloatinstrumentBonus(ItemAttributeType attribute) =>
        SumOfInstruments(attribute, static (item, type) => item.GetFloatAttribute(type));

    /// <summary>
    /// The values are added up as float and cut back to int at the end.
    /// </summary>
    public int GetIntInstrumentBonus(ItemAttributeType attribute) =>
        (int)SumOfInstruments(attribute, static (item, type) => item.GetIntAttribute(type));

    public float GetMaxInstrumentBonus(ItemAttributeType attribute)
    {
        var amount = GetInstrumentAmount();
        if (amount == 0)
            return 0;
        var isInt = ItemAttribute.GetValueType(attribute) == ItemAttribute.ValueType.typeInt;
        // Values of 4 and 6 among three instruments give 6 * 3 = 18. DefaultIfEmpty makes it 0
        // when no instrument has the attribute.
        return amount * players.Values.SelectMany(static member => member.EquippedItemsFilttered)
            .Where(item => item.IsInstrument && item.attributes.Exists(a => a.type == attribute))
            .Select(item => isInt ? item.GetIntAttribute(attribute) : item.GetFloatAttribute(attribute))
            .DefaultIfEmpty()
            .Max();
    }

    // A band: each player's first fitting instrument counts once for every instrument in the party.
    private float SumOfInstruments(ItemAttributeType attribute, Func<Item, ItemAttributeType, float> value)
    {
        var amount = GetInstrumentAmount();
        if (amount == 0)
            return 0;
        var sum = 0f;
        foreach (var member in players.Values)
        {
            // Two players with 2 and 3 in a party of three instruments give (2 + 3) * 3 = 15.
            if (member.EquippedItemsFilttered.Find(item => item.IsInstrument && item.attributes.Exists(a => a.type == attribute)) is { } instrument)
                sum += value(instrument, attribute) * amount;
        }

        return sum;
    }
}
