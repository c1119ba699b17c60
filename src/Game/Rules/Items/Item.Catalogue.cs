/*
 * Applies a catalogue entry to an item in two layers: first the entry's fixed fields and tags,
 * then its custom JSON, whose values win because they come last. UpdateData runs Apply twice, on a
 * throwaway copy and then on the item itself, so a value that can't be read fails before the item
 * is touched. CustomFields ties each JSON name to a setter, and the small readers at the end turn
 * JSON into texts, enums, lists, attributes and conditions.
 */
using System.Text.Json;

namespace FiveChairs.Game;

/// <summary>The backend's catalogue may change templates. Its data is foreign: only what stands here can be set.</summary>
public partial class Item
{
    /// <summary>
    /// Names match exactly, case included: "canstack" is found, "canStack" is not. The first run of
    /// a setter works on a shallow copy that still shares its lists with the item, so a setter must
    /// assign a new list and never alter the old one in place. removeConditions also clears
    /// RemoveAllConditions, even when its list is empty.
    /// </summary>
    private static readonly Dictionary<string, Action<Item, JsonElement>> CustomFields = new()
    {
        ["itemId"] = static (item, json) => item.ItemId = Text(json),
        ["soldAt"] = static (item, json) => item.SoldAt = Choice<SoldAtShop>(json),
        ["hideOnStore"] = static (item, json) => item.AlwaysHideOnStore = json.GetBoolean(),
        ["soldInViruStore"] = static (item, json) => item.SoldByMerchant = json.GetBoolean(),
        ["_canOnlyBeCrafted"] = static (item, json) => item.CanOnlyBeCrafted = json.GetBoolean(),
        ["cannotBeSold"] = static (item, json) => item.CannotBeSold = json.GetBoolean(),
        ["_unique"] = static (item, json) => item.IsUnique = json.GetBoolean(),
        ["_instrument"] = static (item, json) => item.IsInstrument = json.GetBoolean(),
        ["_rare"] = static (item, json) => item.IsRare = json.GetBoolean(),
        ["_legendary"] = static (item, json) => item.IsLegendary = json.GetBoolean(),
        ["availableInGachaChest"] = static (item, json) => item.AvailableInGachaChest = json.GetBoolean(),
        ["availableInDiamondChest"] = static (item, json) => item.AvailableInDiamondChest = json.GetBoolean(),
        ["ignoreLevelLimitStore"] = static (item, json) => item.IgnoreLevelLimitStore = json.GetBoolean(),
        ["cantBeDropped"] = static (item, json) => item.CantBeDropped = json.GetBoolean(),
        ["itemLevel"] = static (item, json) => item.ItemLevel = json.GetInt32(),
        ["newGameLevelUnlock"] = static (item, json) => item.NewGameLevelUnlock = json.GetInt32(),
        ["price"] = static (item, json) => item.BasePrice = json.GetInt32(),
        ["enchantmentLevel"] = static (item, json) => item.RawEnchantmentLevel = json.GetInt32(),
        ["_strongEnchantments"] = static (item, json) => item.StrongEnchantments = json.GetBoolean(),
        ["image"] = static (item, json) => item.Image = Text(json),
        ["itemType"] = static (item, json) => item.ItemType = Choice<ItemType>(json),
        ["_slotRequirement"] = static (item, json) => item.SlotRequirement = json.GetInt32(),
        ["forceCombatOnly"] = static (item, json) => item.ForceCombatOnly = json.GetBoolean(),
        ["forceOutOfCombatOnly"] = static (item, json) => item.ForceOutOfCombatOnly = json.GetBoolean(),
        ["targetType"] = static (item, json) => item.TargetType = Choice<ItemTargetType>(json),
        ["duration"] = static (item, json) => item.Duration = json.GetInt32(),
        ["canstack"] = static (item, json) => item.CanStack = json.GetBoolean(),
        ["playVFXInAdvance"] = static (item, json) => item.PlayVFXInAdvance = json.GetSingle(),
        ["waitVFXAfterUse"] = static (item, json) => item.BaseWaitVFXAfterUse = json.GetSingle(),
        ["effectName"] = static (item, json) => item.EffectName = Text(json),
        ["passiveConditions"] = static (item, json) => item.PassiveConditions = ReadList(json, ReadConditionHelper),
        ["criticalConditionsSerialized"] =
            static (item, json) => item.CriticalConditionsSerialized = ReadList(json, Choice<Condition.ConditionType>),
        ["criticalLevel"] = static (item, json) => item.CriticalLevel = json.GetInt32(),
        ["attributes"] = static (item, json) => item.OwnAttributes = ReadList(json, ReadAttribute),
        ["removeConditions"] =
            static (item, json) => (item.RemoveConditions, item.RemoveAllConditions) = (ReadList(json, Choice<Condition.ConditionType>), false),
        ["useItemSoundFX"] = static (item, json) => item.UseItemSoundFX = Text(json),
        ["seasonalEvent"] = static (item, json) => item.SeasonalEvent = Text(json),
    };

    /// <summary>Takes over what the catalogue says. An entry with a mistake throws and changes nothing.</summary>
    /// <returns>What it names and can't be set.</returns>
    public IReadOnlyList<string> UpdateData(CatalogItem catalogItem)
    {
        var changed = (Item)MemberwiseClone();
        // The trial: whatever throws ends the method here, with only the copy half changed.
        changed.Apply(catalogItem);
        Apply(catalogItem);
        return catalogItem.FieldsBeside(CustomFields.Keys);
    }

    private void Apply(CatalogItem entry)
    {
        // A partial entry keeps type, price, picture and flags, except where its custom data sets
        // them.
        if (!entry.IsPartial)
            TakeBasics(entry);
        // Parse throws on empty text, so an entry without custom data has to stop before it.
        if (entry.CustomData.Length == 0)
            return;
        // Its elements can't be read after it is disposed at the end of this method, so setters
        // must take plain values out of them at once.
        using var data = JsonDocument.Parse(entry.CustomData);
        // Fields come in the order of the text, repeated ones too, so the last wins: "price" given
        // as 5 and then as 7 leaves 7.
        foreach (var field in data.RootElement.EnumerateObject())
        {
            if (CustomFields.TryGetValue(field.Name, out var set))
                set(this, field.Value);
        }
    }

    private void TakeBasics(CatalogItem entry)
    {
        // TryParse also takes digits, so "999" would pass as a type that doesn't exist; IsDefined
        // refuses it.
        if (!Enum.TryParse<ItemType>(entry.ItemClass, out var type) || !Enum.IsDefined(type))
            throw new FormatException($"Catalogue entry {entry.ItemId}: \"{entry.ItemClass}\" is no type of item");
        ItemId = entry.ItemId;
        Image = entry.ItemImageUrl;
        ItemType = type;
        // Without a "GP" price this becomes 0, until custom data names a "price".
        BasePrice = (int)entry.VirtualCurrencyPrices.GetValueOrDefault("GP");
        CanStack = entry.IsStackable;
        // No tag list leaves the flags as they are, while an empty one clears them all.
        if (entry.Tags is not null)
            SetFlags(entry.Tags);
    }

    /// <summary>
    /// The list is the whole truth about these flags: a missing tag switches its flag off. A unique
    /// item that gets only "rare" ends up rare and no longer unique.
    /// </summary>
    private void SetFlags(List<string> tags)
    {
        AlwaysHideOnStore = tags.Contains("storeHidden");
        SoldByMerchant = tags.Contains("viruStore");
        CanOnlyBeCrafted = tags.Contains("craftOnly");
        CannotBeSold = tags.Contains("unsellable");
        IsUnique = tags.Contains("unique");
        IsInstrument = tags.Contains("instrument");
        IsRare = tags.Contains("rare");
        IsLegendary = tags.Contains("legendary");
        AvailableInGachaChest = tags.Contains("gachaChest");
        AvailableInDiamondChest = tags.Contains("diamondChest");
        IgnoreLevelLimitStore = tags.Contains("storeIgnoreLevelLimit");
        StrongEnchantments = tags.Contains("strongEnchantments");
        ForceCombatOnly = tags.Contains("combatOnly");
        ForceOutOfCombatOnly = tags.Contains("nonCombatOnly");
        CantBeDropped = tags.Contains("undroppable");
    }

    /// <summary>
    /// Properties left out become 0, false or "": with only type and intValue given, FloatValue is
    /// 0 and StringValue is empty.
    /// </summary>
    private static ItemAttribute ReadAttribute(JsonElement json) => new()
    {
        Type = ReadOptional(json, "type", Choice<ItemAttributeType>),
        BoolValue = ReadOptional(json, "boolValue", static value => value.GetBoolean()),
        IntValue = ReadOptional(json, "intValue", static value => value.GetInt32()),
        FloatValue = ReadOptional(json, "floatValue", static value => value.GetSingle()),
        StringValue = ReadOptional(json, "stringValue", Text) ?? "",
        ForceLarge = ReadOptional(json, "forceLarge", static value => value.GetBoolean()),
        Enchantment = ReadOptional(json, "enchantment", static value => value.GetBoolean()),
    };

    private static ItemConditionHelper ReadConditionHelper(JsonElement json) => new()
    {
        SerializedCondition = ReadOptional(json, "serializedCondition", Choice<Condition.ConditionType>),
        Level = ReadOptional(json, "level", static value => value.GetInt32()),
        RollType = ReadOptional(json, "rolltype", Choice<Condition.AttributeRollType>),
    };

    /// <summary>
    /// JSON null becomes "", but a number or a boolean throws.
    /// </summary>
    private static string Text(JsonElement json) => json.GetString() ?? "";

    /// <summary>
    /// Enums stand in custom data as numbers, unlike the item class in TakeBasics, which is read by
    /// name; a JSON string throws here.
    /// </summary>
    private static T Choice<T>(JsonElement json)
        where T : struct, Enum => (T)Enum.ToObject(typeof(T), json.GetInt32());

    /// <summary>
    /// Builds the list at once, while the document is still open. An empty array gives an empty
    /// list, and anything but an array throws.
    /// </summary>
    private static List<T> ReadList<T>(JsonElement json, Func<JsonElement, T> read) => [.. json.EnumerateArray().Select(read)];

    /// <summary>
    /// Only a missing property gives the default. One that is there as null still goes to the
    /// reader, where numbers and booleans throw. For value types the default is 0 or false, not
    /// null, so only StringValue needs a fallback of its own.
    /// </summary>
    private static T? ReadOptional<T>(JsonElement json, string name, Func<JsonElement, T> read) =>
        json.TryGetProperty(name, out var value) ? read(value) : default;
}
