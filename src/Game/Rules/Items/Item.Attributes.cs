namespace FiveChairs.Game;

/// <summary>What it gives. These run thousands of times a battle.</summary>
public partial class Item
{
    /// <summary>While consumables work for everyone, they reach this far.</summary>
    private const int WholeTableRange = 6;

    public List<ItemAttribute> Attributes => [.. attributes];

    /// <summary>One entry for each kind of number, for showing them; texts stay apart.</summary>
    public List<ItemAttribute> MergedAttributes
    {
        get
        {
            List<ItemAttribute> merged = [];
            foreach (var attribute in attributes)
            {
                if (merged.Find(other => other.type == attribute.type) is not { } same || !same.Merge(attribute))
                    merged.Add(attribute.Clone());
            }

            return merged;
        }
    }

    public bool CanAttackBackRow => GetBoolAttribute(ItemAttributeType.CanAttackBackRow);

    /// <summary>What it does to the battles of whoever wears it.</summary>
    public TerrainEffect? AddsTerrainEffect =>
        GetStringAttribute(ItemAttributeType.AddsTerrainEffect) is { Length: > 0 } name ? GameLibrary.Instance.GetTerrainEffect(name) : null;

    public int GetIntAttribute(ItemAttributeType type)
    {
        if (type == ItemAttributeType.Range && TimedGlobalBuffs.GetBuffValueInt(GlobalBuffType.MassConsumables, ignoreTime: true) == 1)
            return WholeTableRange;
        var sum = 0;
        foreach (var attribute in attributes)
        {
            if (attribute.type == type)
                sum += attribute.intValue;
        }

        return sum;
    }

    public float GetFloatAttribute(ItemAttributeType type)
    {
        var sum = 0f;
        foreach (var attribute in attributes)
        {
            if (attribute.type == type)
                sum += attribute.floatValue;
        }

        return sum;
    }

    public string? GetStringAttribute(ItemAttributeType type) => FindAttribute(type)?.stringValue;

    public bool GetBoolAttribute(ItemAttributeType type)
    {
        foreach (var attribute in attributes)
        {
            if (attribute.type == type && attribute.boolValue)
                return true;
        }

        return false;
    }

    private ItemAttribute? FindAttribute(ItemAttributeType type)
    {
        foreach (var attribute in attributes)
        {
            if (attribute.type == type)
                return attribute;
        }

        return null;
    }
}
