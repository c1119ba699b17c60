namespace FiveChairs.Game.Tests;

public sealed partial class TestGame
{
    /// <summary>Something to wear or use. An attribute's value counts in whichever way its type needs.</summary>
    public static Item Thing(string name, ItemType type, params (ItemAttributeType Type, float Value)[] attributes) => new()
    {
        Name = name,
        ItemId = name,
        ItemType = type,
        OwnAttributes = [.. attributes.Select(a => new ItemAttribute { Type = a.Type, IntValue = (int)a.Value, FloatValue = a.Value, BoolValue = a.Value > 0 })],
    };

    /// <summary>A consumable that one of the party uses on somebody, to no visible effect.</summary>
    public static Item Potion(ItemTargetType target, params (ItemAttributeType Type, float Value)[] attributes)
    {
        var potion = Thing("Potion", ItemType.Usable, attributes);
        potion.TargetType = target;
        return potion;
    }

    /// <summary>Makes a member wear a thing, wherever it comes from.</summary>
    public T Wear<T>(Character member, T item, int slot = -1)
        where T : Item
    {
        _ = Table;
        member.Equip(item, slot);
        return item;
    }

    /// <summary>Adds templates to the catalogue.</summary>
    public void Catalogue(params Item[] items)
    {
        Library.Add(items);
        Library.RestoreReferences();
    }

    /// <summary>Puts one condition of each of these types into the catalogue.</summary>
    public void Ailments(params Condition.ConditionType[] types) =>
        Library.Add(types.Select(type => new Condition
        {
            Name = type.ToString(),
            Type = type,
            BaseDamage = 1,
            Timer = 3,
            SpecialCondition = type == Condition.ConditionType.Taunt,
        }));
}
