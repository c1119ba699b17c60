/*
 * Turns a JSON object of attribute names and values into the list that Item.Gives and
 * NewCharm.Gift take over. ReadFrom goes through the properties in their order, and ReadValue
 * fills the field that GetValueType names, with special cases for IncreaseOneSkill and the two
 * hidden shares. A wrong name or value throws JsonException, so no half-read list comes out.
 */
using System.Text.Json;
using static FiveChairs.Game.ItemAttributeType;

namespace FiveChairs.Game;

/// <summary>
/// What a thing gives, as written in content: <c>{ "Damage": 12, "ExtraGold": 0.1, "Reroll": true, "GrantTimedBuff": "lesson" }</c>.
/// Shares are fractions. A skill to improve has its levels behind it: <c>"BigSwing +1"</c>.
/// </summary>
public sealed record ItemStats(List<ItemAttribute> Attributes) : IReadsItself<ItemStats>
{
    public static ItemStats ReadFrom(ref Utf8JsonReader reader)
    {
        if (reader.TokenType != JsonTokenType.StartObject)
            throw new JsonException("what a thing gives is written as { \"Damage\": 12 }");
        List<ItemAttribute> attributes = [];
        // Each round begins on a name and ends on its value, from which the next Read reaches
        // another name or the closing brace. An empty object gives an empty list, and a name
        // written twice gives two entries.
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            var name = reader.GetString();
            // TryParse also takes digits, even for a number that no type has; IsDefined turns
            // those away. Upper and lower case must match.
            if (!Enum.TryParse<ItemAttributeType>(name, out var type) || !Enum.IsDefined(type))
                throw new JsonException($"nothing gives \"{name}\"; see ItemAttributeType");
            reader.Read();
            attributes.Add(ReadValue(ref reader, type));
        }

        return new(attributes);
    }

    /// <summary>Counted as numbers, but shares to the rules.</summary>
    private static bool IsHiddenShare(ItemAttributeType type) => type is MpSteal or BestiaryXpBonus;

    private static ItemAttribute ReadValue(ref Utf8JsonReader reader, ItemAttributeType type)
    {
        var attribute = new ItemAttribute { Type = type };
        var kind = ItemAttribute.GetValueType(type);
        if (type == IncreaseOneSkill)
        {
            // "BigSwing +1" splits into "BigSwing" and "1"; without " +" there is one part, and
            // the pattern refuses it.
            var parts = reader.TokenType == JsonTokenType.String ? reader.GetString()?.Split(" +") : null;
            if (parts is not [var skill, var levels] || !int.TryParse(levels, out var number))
                throw new JsonException("IncreaseOneSkill must be a skill and its levels, such as \"BigSwing +1\"");
            (attribute.StringValue, attribute.IntValue) = (skill, number);
        }
        else if (kind == ItemAttribute.ValueType.String && reader.TokenType == JsonTokenType.String)
        {
            attribute.StringValue = reader.GetString() ?? "";
        }
        else if (kind == ItemAttribute.ValueType.Bool && reader.TokenType == JsonTokenType.True)
        {
            attribute.BoolValue = true;
        }
        else if ((kind == ItemAttribute.ValueType.Float || IsHiddenShare(type)) && reader.TokenType == JsonTokenType.Number)
        {
            attribute.FloatValue = reader.GetSingle();
            // MpSteal at 0.15 keeps 0.15 and also gets an IntValue of 15, since GetValueType calls
            // it Int and Value would otherwise show 0. For a true share IntValue stays 0.
            attribute.IntValue = IsHiddenShare(type) ? (int)MathF.Round(attribute.FloatValue * 100) : 0;
            attribute.BoolValue = type == ConditionSoak; // the rules only ask whether it is there
        }
        else if (kind == ItemAttribute.ValueType.Int && reader.TokenType == JsonTokenType.Number && reader.TryGetInt32(out var whole))
        {
            attribute.IntValue = whole;
        }
        else
        {
            throw new JsonException($"{type} must be {Wanted(kind)}");
        }

        return attribute;
    }

    private static string Wanted(ItemAttribute.ValueType kind) => kind switch
    {
        ItemAttribute.ValueType.Int => "a whole number",
        ItemAttribute.ValueType.Float => "a share, such as 0.25",
        ItemAttribute.ValueType.Bool => "true",
        _ => "a text",
    };
}
