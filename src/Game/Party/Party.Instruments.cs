/*
 * Works out what the instruments equipped at the table yield together. Each bonus takes values
 * from the instruments that carry the attribute and multiplies them by the number of all
 * instruments, with or without it. The sums take one value per member, the maximum only the best
 * in the party; without instruments the result is 0.
 */
namespace FiveChairs.Game;

public sealed partial class Party
{
    /// <summary>How many instruments the party plays.</summary>
    public int GetInstrumentAmount()
    {
        var amount = 0;
        foreach (var member in Players.Seated)
        {
            foreach (var item in member.EquippedItemsFiltered)
                amount += item.IsInstrument ? 1 : 0;
        }

        return amount;
    }

    public float GetFloatInstrumentBonus(ItemAttributeType attribute) =>
        SumOfInstruments(attribute, static (item, type) => item.GetFloatAttribute(type));

    public int GetIntInstrumentBonus(ItemAttributeType attribute) =>
        (int)SumOfInstruments(attribute, static (item, type) => item.GetIntAttribute(type));

    public float GetMaxInstrumentBonus(ItemAttributeType attribute)
    {
        var amount = GetInstrumentAmount();
        if (amount == 0)
            return 0;
        var isInt = ItemAttribute.GetValueType(attribute) == ItemAttribute.ValueType.Int;
        // Null until a fitting instrument turns up, so that a negative value can still be the best
        // one.
        float? most = null;
        foreach (var member in Players.Seated)
        {
            foreach (var item in member.EquippedItemsFiltered)
            {
                if (InstrumentGives(item, attribute))
                    most = Math.Max(most ?? float.MinValue, isInt ? item.GetIntAttribute(attribute) : item.GetFloatAttribute(attribute));
            }
        }

        return amount * (most ?? 0);
    }

    // A band: each player's first fitting instrument counts once for every instrument in the party.
    private float SumOfInstruments(ItemAttributeType attribute, Func<Item, ItemAttributeType, float> value)
    {
        var amount = GetInstrumentAmount();
        if (amount == 0)
            return 0;
        var sum = 0f;
        foreach (var member in Players.Seated)
        {
            foreach (var item in member.EquippedItemsFiltered)
            {
                if (!InstrumentGives(item, attribute))
                    continue;
                // With three instruments in the party and two members whose first fitting ones
                // give 2 and 3, this adds 6 and 9, so 15.
                sum += value(item, attribute) * amount;
                // A member's second instrument adds no value of its own, but the amount already
                // counts it.
                break;
            }
        }

        return sum;
    }

    private static bool InstrumentGives(Item item, ItemAttributeType attribute)
    {
        if (!item.IsInstrument)
            return false;
        foreach (var gift in item.OwnAttributes)
        {
            if (gift.Type == attribute)
                return true;
        }

        return false;
    }
}
