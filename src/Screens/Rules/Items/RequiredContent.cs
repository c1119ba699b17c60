/*
 * Finds what the rules count on but content lacks: certain items and a skill by name, loot of each
 * rewarded type, craft scrolls, and a condition and a buff for each type. ItemContentCheck runs
 * Missing as part of its rule for the whole folder. Every gap is a problem of its own, placed at
 * the folder of its kind, since there is no file to point to.
 */
namespace FiveChairs.Screens;

/// <summary>What the rules ask for by name or by kind, so that content must have it.</summary>
public sealed class RequiredContent(ContentFolder content)
{
    private const int EnchantmentLevels = 5;

    /// <summary>
    /// Compared letter by letter with the names in content, so renaming such an item there means
    /// renaming it here.
    /// </summary>
    private static readonly string[] Items = ["Snowball", "Lettuce", "Nerfbat", "Amulet of Horror", "CupoBrew", "Three-Handed Sword"];

    // Rewards draw an improved and a plain one of each.
    private static readonly ItemType[] Rewards = [ItemType.Weapon, ItemType.Armor, ItemType.Shield, ItemType.Trinket];

    public IEnumerable<ContentProblem> Missing()
    {
        var items = content.Load<Item>("items");
        // With no items at all, 20 problems come from the items folder: 6 names, 8 for rewards, 1
        // consumable and 5 scrolls.
        foreach (var name in Items.Except(items.Select(static item => item.Name)))
            yield return MissingProblem("items", $"\"{name}\"");
        foreach (var type in Rewards)
        {
            // Asked apart from the plain one below, so a type can be reported twice.
            if (!items.Any(item => item.CanBeLootGreenItems([type])))
                yield return MissingProblem("items", $"an improved {type} (_1 behind its name) that can be found");
            if (!items.Any(item => item.CanBeLoot([type], int.MaxValue, false)))
                yield return MissingProblem("items", $"an ordinary {type} that can be found");
        }

        if (!items.Any(static item => item.CanBeLoot([ItemType.Usable], int.MaxValue, false)))
            yield return MissingProblem("items", "an ordinary consumable that can be found");
        for (var level = 1; level <= EnchantmentLevels; level++)
        {
            // Exactly one: two scrolls of level 3 are reported just like none.
            if (items.Count(item => item.ItemType == ItemType.CraftScroll && item.RawEnchantmentLevel == level) != 1)
                yield return MissingProblem("items", $"one CraftScroll of enchantmentLevel {level}");
        }

        var conditions = content.Load<Condition>("conditions").Select(static one => one.Type);
        // The enum's zero value needs no content. Any other value added to the enum is demanded
        // here at once, and the same goes for buffs below.
        foreach (var type in Enum.GetValues<Condition.ConditionType>().Except([default, .. conditions]))
            yield return MissingProblem("conditions", $"one of type {type}");
        var buffs = content.Load<TimedGlobalBuff>("timed-buffs").Select(static buff => buff.BuffType);
        foreach (var type in Enum.GetValues<GlobalBuffType>().Except([default, .. buffs]))
            yield return MissingProblem("timed-buffs", $"one of type {type}");
        if (!content.Load<Skill>("skills").Any(static skill => skill.Name == "Regen"))
            yield return MissingProblem("skills", "\"Regen\"");
    }

    private ContentProblem MissingProblem(string kind, string what) => new(Path.Combine(content.Root, kind), 0, $"the rules need {what}");
}
