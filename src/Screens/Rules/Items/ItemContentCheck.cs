/*
 * Checks the content folder for items and their kin and reports what breaks the rules, as text for
 * whoever writes content. AddTo hooks everything into a ContentCheck: one rule that looks at the
 * folder as a whole, for names, furniture slots and required content, and one function for each
 * kind of thing. Those functions yield a line for every broken rule, so one thing can have
 * several. Most of them end in Texts, which looks for the keys that the thing needs in a text
 * sheet.
 */
namespace FiveChairs.Screens;

/// <summary>The rules that items, furniture, timed buffs, conditions and terrain keep in content. Names are rules here.</summary>
public sealed class ItemContentCheck(ContentFolder content, TextFolder texts, Func<string, bool> hasSprite)
{
    private const int LowestPrice = 40; // else the shop pays as much as it asks
    private const int MostSlots = 3;

    /// <summary>
    /// Read once, because ItemProblems searches it for one item after another.
    /// </summary>
    private readonly List<Effect> _effects = [.. content.Load<Effect>("effects")];

    /// <summary>
    /// Asks the library again at each use, so keep the list in a local where it is needed twice.
    /// </summary>
    private List<Item> Items => GameLibrary.ThingsIn(content);

    /// <summary>
    /// Charm stones and charms are items too and keep the same rules. A furniture placeholder needs
    /// only a name, and offers are looked at only in the bundle store.
    /// </summary>
    public ContentCheck AddTo(ContentCheck check)
    {
        // These rules compare things with each other or find what is absent, which a function that
        // sees one thing can't do.
        check.Rule(() => ItemNames().Concat(Furniture()).Concat(new RequiredContent(content).Missing()));
        return check
            .Things<Item>("items", ItemProblems)
            .Things<CharmStone>("charm-stones", ItemProblems)
            .Things<NewCharm>("charms", ItemProblems)
            .Things<Goodie>("furniture", piece => Texts("Furniture", piece.IsPlaceholder
                ? [$"{piece.Name}_Name"]
                : [$"{piece.Name}_Name", $"{piece.Name}_Description"]))
            .Things<StoreOffer>("offers", offer => offer.Store == StoreIds.Bundles
                ? [.. offer.Problems(), .. Texts("Interface", [offer.TitleKey, offer.DescriptionKey])]
                : [])
            .Things<TimedGlobalBuff>("timed-buffs", BuffProblems)
            .Things<Condition>("conditions", ConditionProblems)
            .Things<TerrainEffect>("terrain", TerrainProblems);
    }

    private IEnumerable<string> ItemProblems(Item item)
    {
        if (item.BasePrice < LowestPrice)
            yield return $"price is {item.BasePrice}, must be {LowestPrice} or more";
        if (item.ItemLevel < 1)
            yield return "level must be 1 or more";
        // 1, 2 and 3 pass; 0 and 4 are reported.
        if (item.SlotRequirement is < 1 or > MostSlots)
            yield return $"slots is {item.SlotRequirement}, must be 1 to {MostSlots}";
        if (item.ItemType == ItemType.Usable && item.TargetType == ItemTargetType.None)
            yield return "a consumable needs a target";
        if (item.CriticalConditionsSerialized.Count > 0 && item.CriticalLevel < 1)
            yield return "criticalConditions need a criticalLevel of 1 or more";
        // The attribute's number may not go beyond the list: 2 with a single passive condition is
        // reported, 2 with two is fine.
        if (item.GetIntAttribute(ItemAttributeType.CauseCondition) > item.PassiveConditions.Count)
            yield return "CauseCondition is higher than the number of passiveConditions";
        if (item.PassiveConditions.Exists(static helper => helper.Level < 1))
            yield return "passiveConditions need a level of 1 or more";
        // Compared only when the item sets a time above 0 and its effect is found by name;
        // otherwise nothing is reported here. The two numbers must be exactly equal.
        if (item.PlayVFXInAdvance > 0 && _effects.Find(effect => effect.Name == item.EffectName) is { } shown && shown.Contact != item.PlayVFXInAdvance)
            yield return $"playVFXInAdvance is {item.PlayVFXInAdvance}, must be {shown.Contact} as the contact of {shown.Name}: else it hits twice";
        foreach (var attribute in item.OwnAttributes)
        {
            // Only attributes whose text names something else can fail here.
            if (!IsKnown(attribute))
                yield return $"{attribute.Type} names \"{attribute.StringValue}\", which doesn't exist";
        }

        // An item called Lettuce needs Item_Name_Lettuce, Item_Plural_Lettuce and
        // Item_Description_Lettuce.
        foreach (var problem in Texts("Items", $"Item_Name_{item.Name}", $"Item_Plural_{item.Name}", $"Item_Description_{item.Name}"))
            yield return problem;
    }

    /// <summary>
    /// Looks the text up where its type belongs, with upper and lower case as written. A type
    /// without an arm of its own passes, so a new one that names content needs an arm here.
    /// </summary>
    private bool IsKnown(ItemAttribute attribute) => attribute.Type switch
    {
        ItemAttributeType.GrantTimedBuff => content.Load<TimedGlobalBuff>("timed-buffs").Any(buff => buff.BuffId == attribute.StringValue),
        ItemAttributeType.AddsTerrainEffect => content.Load<TerrainEffect>("terrain").Any(effect => effect.Name == attribute.StringValue),
        ItemAttributeType.IncreaseOneSkill => content.Load<Skill>("skills").Any(skill => skill.Name == attribute.StringValue),
        ItemAttributeType.TauntEnemyType => Enum.GetNames<MonsterType>().Contains(attribute.StringValue),
        _ => true,
    };

    // An improved item is found by the name of the plain one within its own.
    private IEnumerable<ContentProblem> ItemNames()
    {
        var items = Items;
        // Only plain names are searched for, so improved items never count as part of another
        // name.
        var plain = items.FindAll(static item => !item.IsGreen);
        foreach (var item in items)
        {
            // Every name contains itself, hence the first test.
            var within = plain.FindAll(other => other.Name != item.Name && item.Name.Contains(other.Name, StringComparison.Ordinal));
            // With both "Sword" and "Great Sword" as plain items, the longer one is reported:
            // "Great Sword_1" would contain two plain names, and nobody could tell which is meant.
            if (!item.IsGreen && within.Count > 0)
                yield return content.Problem(item, $"\"{item.Name}\" contains the name of \"{within[0].Name}\"; rename one of them");
            // Exactly one plain name must be within, and only the last two characters may stand
            // beside it. "Sword_1" is "Sword" and "_1" and passes; "Old Sword_1" is compared with
            // "Sword_1" and fails. The count is tested first, so within[0] exists when it is read.
            if (item.IsGreen && (within.Count != 1 || item.Name != $"{within[0].Name}{item.Name[^2..]}"))
                yield return content.Problem(item, $"\"{item.Name}\" must be the name of another item with _1 or _2 behind it");
        }
    }

    private IEnumerable<ContentProblem> Furniture()
    {
        // Goes by the enum: a new GoodieSlot is reported until it has a placeholder piece.
        var pieces = content.Load<Goodie>("furniture");
        foreach (var slot in Enum.GetValues<GoodieSlot>().Where(slot => !pieces.Any(piece => piece.Slot == slot && piece.IsPlaceholder)))
            yield return new(Path.Combine(content.Root, "furniture"), 0, $"slot {slot} needs a piece without a bonus, for its empty look");
    }

    private static IEnumerable<string> BuffProblems(TimedGlobalBuff buff)
    {
        if (buff.BuffType == GlobalBuffType.Invalid)
            yield return "type is missing";
        if (buff.Value <= 0)
            yield return $"value is {buff.Value}, must be above 0";
    }

    private IEnumerable<string> ConditionProblems(Condition condition)
    {
        // The type is what RequiredContent looks for, so name and type have to tell the same.
        if (condition.Name != condition.Type.ToString())
            yield return $"must be named after its type, {condition.Type}";
        if (condition.Timer < 1)
            yield return "timer must be 1 or more, also with a saving throw: else it ends in its first turn";
        // Reported when just one side holds: a hurting type with damage 0, or a harmless one with
        // damage 3.
        if (Condition.IsDamagingType(condition.Type) != (condition.BaseDamage > 0))
            yield return "damage must be above 0 for what hurts, and only there";
        if (!hasSprite(condition.Sprite))
            yield return $"there is no picture \"{condition.Sprite}\"";
        // The icon is a second name for the picture, so the message gives the very line to add.
        if (!hasSprite(condition.Icon))
            yield return $"content/art/variants.txt lacks \"{condition.Icon} = {condition.Sprite}\", for its sign in texts";
        foreach (var problem in Texts("Interface", condition.ConditionNameKey, condition.ConditionDescriptionKey))
            yield return problem;
    }

    private IEnumerable<string> TerrainProblems(TerrainEffect effect)
    {
        // Without everyRound the chance may be anything; with it, 100 passes and 0 doesn't.
        if (effect.EveryRound && effect.Chance is <= 0 or > 100)
            yield return $"chance is {effect.Chance}, must be above 0 and at most 100 with everyRound";
        // An empty name means that the terrain causes no condition, and then neither is needed.
        if (effect.ConditionName.Length > 0 && (effect.RollType == Condition.AttributeRollType.None || effect.ConditionLevel < 1))
            yield return "a condition needs a rollType and a conditionLevel";
        foreach (var problem in Texts("Places", $"TerrainEffect_Name_{effect.Name}", $"TerrainEffect_Description_{effect.Name}"))
            yield return problem;
    }

    /// <summary>
    /// Yields a line for each key that is absent. If the whole sheet is missing, Has gives null,
    /// which isn't true either, so every key is reported.
    /// </summary>
    private IEnumerable<string> Texts(string sheet, params IEnumerable<string> keys) =>
        keys.Where(key => texts.Sheet(sheet)?.Has(key) != true).Select(key => $"\"{key}\" is not in content/texts/{sheet}.csv");
}
