using System.Text.Json;
using System.Text.Json.Serialization;
using static FiveChairs.Game.ItemAttributeType;

namespace FiveChairs.Game;

/// <summary>
/// What a thing gives, as written in content: <c>{ "Damage": 12, "ExtraGold": 0.1, "Reroll": true, "GrantTimedBuff": "lesson" }</c>.
/// Shares are fractions. A skill to improve has its levels behind it: <c>"BigSwing +1"</c>.
/// </summary>
[JsonConverter(typeof(Reader))]
public sealed record ItemStats(List<ItemAttribute> Attributes)
{
    /// <summary>Counted as numbers, but shares to the rules.</summary>
    private static bool IsHiddenShare(ItemAttributeType type) => type is MpSteal or BestiaryXpBonus;

    private sealed class Reader : JsonConverter<ItemStats>
    {
        public override ItemStats Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
        {
            if (reader.TokenType != JsonTokenType.StartObject)
                throw new JsonException("what a thing gives is written as { \"Damage\": 12 }");
            List<ItemAttribute> attributes = [];
            while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
            {
                var name = reader.GetString();
                if (!Enum.TryParse<ItemAttributeType>(name, out var type) || !Enum.IsDefined(type))
                    throw new JsonException($"nothing gives \"{name}\"; see ItemAttributeType");
                reader.Read();
                attributes.Add(ReadValue(ref reader, type));
            }

            return new(attributes);
        }

        public override void Write(Utf8JsonWriter writer, ItemStats value, JsonSerializerOptions options) =>
            throw new NotSupportedException("People write the content.");

        private static ItemAttribute ReadValue(ref Utf8JsonReader reader, ItemAttributeType type)
        {
            var attribute = new ItemAttribute { type = type };
            var kind = ItemAttribute.GetValueType(type);
            if (type == IncreaseOneSkill)
            {
                var parts = reader.TokenType == JsonTokenType.String ? reader.GetString()?.Split(" +") : null;
                if (parts is not [var skill, var levels] || !int.TryParse(levels, out var number))
                    throw new JsonException("IncreaseOneSkill must be a skill and its levels, such as \"BigSwing +1\"");
                (attribute.stringValue, attribute.intValue) = (skill, number);
            }
            else if (kind == ItemAttribute.ValueType.typeString && reader.TokenType == JsonTokenType.String)
            {
                attribute.stringValue = reader.GetString() ?? "";
            }
            else if (kind == ItemAttribute.ValueType.typeBool && reader.TokenType == JsonTokenType.True)
            {
                attribute.boolValue = true;
            }
            else if ((kind == ItemAttribute.ValueType.typeFloat || IsHiddenShare(type)) && reader.TokenType == JsonTokenType.Number)
            {
                attribute.floatValue = reader.GetSingle();
                attribute.intValue = IsHiddenShare(type) ? (int)MathF.Round(attribute.floatValue * 100) : 0;
                attribute.boolValue = type == ConditionSoak; // the rules only ask whether it is there
            }
            else if (kind == ItemAttribute.ValueType.typeInt && reader.TokenType == JsonTokenType.Number && reader.TryGetInt32(out var whole))
            {
                attribute.intValue = whole;
            }
            else
            {
                throw new JsonException($"{type} must be {Wanted(kind)}");
            }

            return attribute;
        }

        private static string Wanted(ItemAttribute.ValueType kind) => kind switch
        {
            ItemAttribute.ValueType.typeInt => "a whole number",
            ItemAttribute.ValueType.typeFloat => "a share, such as 0.25",
            ItemAttribute.ValueType.typeBool => "true",
            _ => "a text",
        };
    }
}
