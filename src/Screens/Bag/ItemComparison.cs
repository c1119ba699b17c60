namespace FiveChairs.Screens;

/// <summary>What would change for a party member who put something on.</summary>
public sealed class ItemComparison
{
    // Here less is more.
    private static readonly ItemAttributeType[] Costs =
    [
        ItemAttributeType.TravelCost, ItemAttributeType.BonusToSkillCosts, ItemAttributeType.EnemyResistDamage, ItemAttributeType.EnemyRollPenalty, ItemAttributeType.DamageRange,
    ];

    private readonly Dictionary<ItemAttributeType, ItemAttribute> _worn;
    private readonly Dictionary<ItemAttributeType, ItemAttribute> _kept;

    private ItemComparison(PlayerCharacter member, List<Item> worn, List<Item> kept, SlotType slot, int index)
    {
        (Member, Worn, Slot, Index) = (member, worn, slot, index);
        (_worn, _kept) = (SumOf(worn), SumOf(kept));
    }

    /// <summary>Who would put it on.</summary>
    public PlayerCharacter Member { get; }

    /// <summary>What would come off.</summary>
    public IReadOnlyList<Item> Worn { get; }

    /// <summary>The place that it would take.</summary>
    public SlotType Slot { get; }

    public int Index { get; }

    /// <summary>None for what can't be worn, or not by this one.</summary>
    /// <param name="slot">Where it would be put; else where things go by themselves.</param>
    public static ItemComparison? Of(Item? item, PlayerCharacter? member, int? slot = null)
    {
        if (item is not { IsEquippable: true } || member is null)
            return null;
        var index = slot ?? member.Equipment.FirstSlotFor(item.ItemType);
        var worn = member.Equipment.WouldPushOut(item, ref index);
        if (slot is null && worn.Contains(item)) // a second one would only take the place of the first
            (index, worn) = BesideItself(item, member) ?? (index, worn);
        if (index < 0)
            return null;
        List<Item> kept = [.. member.EquippedItemsFiltered];
        worn.ForEach(old => kept.Remove(old)); // the same thing may be worn twice
        return new(member, worn, kept, item.ItemType switch
        {
            ItemType.Trinket => SlotType.Trinket,
            ItemType.Armor => SlotType.Armor,
            _ => SlotType.Weapon,
        }, index);
    }

    private static (int Index, List<Item> Worn)? BesideItself(Item item, PlayerCharacter member)
    {
        for (var place = 0; place < member.Equipment.GetSlotCount(item.ItemType); place++)
        {
            var index = place;
            var worn = member.Equipment.WouldPushOut(item, ref index);
            if (index == place && !worn.Contains(item))
                return (index, worn);
        }

        return null;
    }

    /// <summary>Worse than nothing: less of what is good, or more of what has to be paid.</summary>
    public static bool IsBurden(ItemAttribute attribute) => Costs.Contains(attribute.Type) ? attribute.ValueAsFloat > 0 : attribute.IsNegative;

    /// <summary>The change of one thing that the new item gives, with its sign.</summary>
    public StatChange ChangeOf(ItemAttribute attribute)
    {
        var worn = _worn.GetValueOrDefault(attribute.Type);
        if (!HasNumber(attribute))
            return new(worn is null ? 1 : 0, "");
        return Change(attribute, attribute.ValueAsFloat - (worn?.ValueAsFloat ?? 0));
    }

    // What its words don't count, a number would only puzzle.
    private static bool HasNumber(ItemAttribute attribute) =>
        ItemAttribute.GetValueType(attribute.Type) is ItemAttribute.ValueType.Int or ItemAttribute.ValueType.Float && attribute.Description.Any(char.IsDigit);

    /// <summary>What only the old things give, and how much of it is lost.</summary>
    public IEnumerable<(ItemAttribute Attribute, StatChange Change)> Lost(Item item)
    {
        var gives = item.MergedAttributes;
        foreach (var worn in _worn.Values.Where(worn => !gives.Exists(attribute => attribute.Type == worn.Type)))
        {
            if (!HasNumber(worn))
            {
                yield return (worn, new(-1, ""));
                continue;
            }

            if (worn.ValueAsFloat == 0)
                continue;
            yield return (new() { Type = worn.Type, Condition = worn.Condition, StringValue = worn.StringValue }, Change(worn, -worn.ValueAsFloat));
        }
    }

    /// <summary>All that the member has of the same now, and would have then.</summary>
    public (ItemAttribute? Now, ItemAttribute? Then) TotalsLike(ItemAttribute attribute, Item item)
    {
        var type = attribute.Type;
        return (WithKept(type, _worn.GetValueOrDefault(type)), WithKept(type, item.MergedAttributes.Find(given => given.Type == type)));
    }

    private ItemAttribute? WithKept(ItemAttributeType type, ItemAttribute? changing)
    {
        if (!_kept.TryGetValue(type, out var kept) || changing is null)
            return changing ?? kept;
        var sum = kept.Clone();
        return sum.Merge(changing) ? sum : changing;
    }

    private static Dictionary<ItemAttributeType, ItemAttribute> SumOf(List<Item> things)
    {
        Dictionary<ItemAttributeType, ItemAttribute> sum = [];
        foreach (var attribute in things.SelectMany(static item => item.MergedAttributes))
        {
            if (!sum.TryGetValue(attribute.Type, out var same) || !same.Merge(attribute))
                sum[attribute.Type] = attribute;
        }

        return sum;
    }

    private static StatChange Change(ItemAttribute attribute, float change)
    {
        var isShare = ItemAttribute.GetValueType(attribute.Type) == ItemAttribute.ValueType.Float;
        var number = (int)MathF.Round(isShare ? change * 100 : change);
        var gain = Costs.Contains(attribute.Type) ? -number : number;
        return StatChange.By(number, Math.Sign(gain), attribute.Description.Contains('%', StringComparison.Ordinal));
    }
}

/// <summary>Better (1), worse (-1) or the same (0), and by how much.</summary>
public readonly record struct StatChange(int Sign, string Text)
{
    /// <summary>Of a number on the sheet; none where it stays as it is.</summary>
    public static StatChange Of(Fitting? change) => change is null ? new(0, "=") : By(change.Change, change.Gain, change.IsShare);

    public static StatChange By(int number, int sign, bool isShare)
    {
        var language = Texts.Current.Language;
        var text = number == 0 ? "=" : number.ToString("+#,#;−#,#", language.Numbers);
        return new(sign, isShare && number != 0 ? language.Percent(text) : text);
    }

    /// <summary>A tag that tells it by colour, arrow and number.</summary>
    public Sprite Chip(float width, float height)
    {
        var (look, arrow) = Sign switch
        {
            > 0 => ("chip_better", "[icon_up]"),
            < 0 => ("chip_worse", "[icon_down]"),
            _ => ("chip_same", ""),
        };
        var chip = Skin.Frame(look, width, height);
        chip.Depth = 2;
        chip.Add(new Line
        {
            Text = Sign == 0 && Text.Length == 0 ? "=" : arrow + Text,
            FontSize = Skin.SmallText,
            Colour = Skin.Paper,
            Position = new(0, 0.5f),
            Size = new(width - 2, 11),
            Depth = 3,
        });
        return chip;
    }
}
