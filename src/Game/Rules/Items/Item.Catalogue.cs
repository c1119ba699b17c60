using System.Text.Json;

namespace FiveChairs.Game;

/// <summary>The backend's catalogue may change templates. Its data is foreign: only what stands here can be set.</summary>
public partial class Item
{
    private static readonly Dictionary<string, Action<Item, JsonElement>> CustomFields = new()
    {
        [nameof(itemId)] = static (item, json) => item.itemId = Text(json),
        [nameof(soldAt)] = static (item, json) => item.soldAt = Choice<SoldAtShop>(json),
        [nameof(hideOnStore)] = static (item, json) => item.hideOnStore = json.GetBoolean(),
        [nameof(soldInViruStore)] = static (item, json) => item.soldInViruStore = json.GetBoolean(),
        [nameof(_canOnlyBeCrafted)] = static (item, json) => item._canOnlyBeCrafted = json.GetBoolean(),
        [nameof(cannotBeSold)] = static (item, json) => item.cannotBeSold = json.GetBoolean(),
        [nameof(_unique)] = static (item, json) => item._unique = json.GetBoolean(),
        [nameof(_instrument)] = static (item, json) => item._instrument = json.GetBoolean(),
        [nameof(_rare)] = static (item, json) => item._rare = json.GetBoolean(),
        [nameof(_legendary)] = static (item, json) => item._legendary = json.GetBoolean(),
        [nameof(availableInGachaChest)] = static (item, json) => item.availableInGachaChest = json.GetBoolean(),
        [nameof(availableInDiamondChest)] = static (item, json) => item.availableInDiamondChest = json.GetBoolean(),
        [nameof(ignoreLevelLimitStore)] = static (item, json) => item.ignoreLevelLimitStore = json.GetBoolean(),
        [nameof(cantBeDropped)] = static (item, json) => item.cantBeDropped = json.GetBoolean(),
        [nameof(itemLevel)] = static (item, json) => item.itemLevel = json.GetInt32(),
        [nameof(newGameLevelUnlock)] = static (item, json) => item.newGameLevelUnlock = json.GetInt32(),
        [nameof(price)] = static (item, json) => item.price = json.GetInt32(),
        [nameof(enchantmentLevel)] = static (item, json) => item.enchantmentLevel = json.GetInt32(),
        [nameof(_strongEnchantments)] = static (item, json) => item._strongEnchantments = json.GetBoolean(),
        [nameof(image)] = static (item, json) => item.image = Text(json),
        [nameof(itemType)] = static (item, json) => item.itemType = Choice<ItemType>(json),
        [nameof(_slotRequirement)] = static (item, json) => item._slotRequirement = json.GetInt32(),
        [nameof(forceCombatOnly)] = static (item, json) => item.forceCombatOnly = json.GetBoolean(),
        [nameof(forceOutOfCombatOnly)] = static (item, json) => item.forceOutOfCombatOnly = json.GetBoolean(),
        [nameof(targetType)] = static (item, json) => item.targetType = Choice<ItemTargetType>(json),
        [nameof(duration)] = static (item, json) => item.duration = json.GetInt32(),
        [nameof(canstack)] = static (item, json) => item.canstack = json.GetBoolean(),
        [nameof(playVFXInAdvance)] = static (item, json) => item.playVFXInAdvance = json.GetSingle(),
        [nameof(waitVFXAfterUse)] = static (item, json) => item.waitVFXAfterUse = json.GetSingle(),
        [nameof(effectName)] = static (item, json) => item.effectName = Text(json),
        [nameof(passiveConditions)] = static (item, json) => item.passiveConditions = Several(json, ReadConditionHelper),
        [nameof(criticalConditionsSerialized)] =
            static (item, json) => item.criticalConditionsSerialized = Several(json, Choice<Condition.ConditionType>),
        [nameof(criticalLevel)] = static (item, json) => item.criticalLevel = json.GetInt32(),
        [nameof(attributes)] = static (item, json) => item.attributes = Several(json, ReadAttribute),
        [nameof(removeConditions)] = static (item, json) => item.removeConditions = Several(json, Choice<Condition.ConditionType>),
        [nameof(useItemSoundFX)] = static (item, json) => item.useItemSoundFX = Text(json),
        [nameof(seasonalEvent)] = static (item, json) => item.seasonalEvent = Text(json),
    };

    /// <summary>Takes over what the catalogue says. An entry with a mistake throws and changes nothing.</summary>
    public void UpdateData(CatalogItem catalogItem)
    {
        var changed = (Item)MemberwiseClone();
        changed.Apply(catalogItem);
        Apply(catalogItem);
    }

    private void Apply(CatalogItem entry)
    {
        if (!Enum.TryParse<ItemType>(entry.ItemClass, out var type) || !Enum.IsDefined(type))
            throw new FormatException($"Catalogue entry {entry.ItemId}: \"{entry.ItemClass}\" is no type of item");
        itemId = entry.ItemId;
        image = entry.ItemImageUrl;
        itemType = type;
        price = (int)entry.VirtualCurrencyPrices.GetValueOrDefault("GP");
        canstack = entry.IsStackable;
        if (entry.Tags is not null)
            SetFlags(entry.Tags);
        if (entry.CustomData.Length == 0)
            return;
        using var data = JsonDocument.Parse(entry.CustomData);
        foreach (var field in data.RootElement.EnumerateObject())
        {
            if (CustomFields.TryGetValue(field.Name, out var set))
                set(this, field.Value);
        }
    }

    private void SetFlags(List<string> tags)
    {
        hideOnStore = tags.Contains("storeHidden");
        soldInViruStore = tags.Contains("viruStore");
        _canOnlyBeCrafted = tags.Contains("craftOnly");
        cannotBeSold = tags.Contains("unsellable");
        _unique = tags.Contains("unique");
        _instrument = tags.Contains("instrument");
        _rare = tags.Contains("rare");
        _legendary = tags.Contains("legendary");
        availableInGachaChest = tags.Contains("gachaChest");
        availableInDiamondChest = tags.Contains("diamondChest");
        ignoreLevelLimitStore = tags.Contains("storeIgnoreLevelLimit");
        _strongEnchantments = tags.Contains("strongEnchantments");
        forceCombatOnly = tags.Contains("combatOnly");
        forceOutOfCombatOnly = tags.Contains("nonCombatOnly");
        cantBeDropped = tags.Contains("undroppable");
    }

    private static ItemAttribute ReadAttribute(JsonElement json) => new()
    {
        type = Part(json, nameof(ItemAttribute.type), Choice<ItemAttributeType>),
        boolValue = Part(json, nameof(ItemAttribute.boolValue), static value => value.GetBoolean()),
        intValue = Part(json, nameof(ItemAttribute.intValue), static value => value.GetInt32()),
        floatValue = Part(json, nameof(ItemAttribute.floatValue), static value => value.GetSingle()),
        stringValue = Part(json, nameof(ItemAttribute.stringValue), Text) ?? "",
        forceLarge = Part(json, nameof(ItemAttribute.forceLarge), static value => value.GetBoolean()),
        enchantment = Part(json, nameof(ItemAttribute.enchantment), static value => value.GetBoolean()),
    };

    private static ItemConditionHelper ReadConditionHelper(JsonElement json) => new()
    {
        serializedCondition = Part(json, nameof(ItemConditionHelper.serializedCondition), Choice<Condition.ConditionType>),
        level = Part(json, nameof(ItemConditionHelper.level), static value => value.GetInt32()),
        rolltype = Part(json, nameof(ItemConditionHelper.rolltype), Choice<Condition.AttributeRollType>),
    };

    private static string Text(JsonElement json) => json.GetString() ?? "";

    private static T Choice<T>(JsonElement json)
        where T : struct, Enum => (T)Enum.ToObject(typeof(T), json.GetInt32());

    private static List<T> Several<T>(JsonElement json, Func<JsonElement, T> read) => [.. json.EnumerateArray().Select(read)];

    private static T? Part<T>(JsonElement json, string name, Func<JsonElement, T> read) => json.TryGetProperty(name, out var value) ? read(value) : default;
}
