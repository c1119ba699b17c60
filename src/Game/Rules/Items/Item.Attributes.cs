namespace FiveChairs.Game;

/// <summary>What it gives. These run thousands of times a battle.</summary>
public partial class Item
{
    /// <summary>While consumables work for everyone, they reach this far.</summary>
    internal const int WholeTableRange = 6;

    public List<ItemAttribute> Attributes => [.. OwnAttributes];

    /// <summary>One entry for each kind of number, for showing them; texts stay apart.</summary>
    public List<ItemAttribute> MergedAttributes
    {
        get
        {
            List<ItemAttribute> merged = [];
            foreach (var attribute in OwnAttributes)
            {
                if (merged.Find(other => other.Type == attribute.Type) is not { } same || !same.Merge(attribute))
                    merged.Add(attribute.Clone());
            }

            return merged;
        }
    }

    /// <summary>Nobody has to be picked for it.</summary>
    public bool ReachesAllFriends => TargetType == ItemTargetType.TargetParty && GetIntAttribute(ItemAttributeType.Range) >= WholeTableRange;

    public bool CanAttackBackRow => GetBoolAttribute(ItemAttributeType.CanAttackBackRow);

    /// <summary>What it does to the battles of whoever wears it.</summary>
    public TerrainEffect? AddsTerrainEffect =>
        GetStringAttribute(ItemAttributeType.AddsTerrainEffect) is { Length: > 0 } name ? GameLibrary.Instance.GetTerrainEffect(name) : null;

    public int GetIntAttribute(ItemAttributeType type)
    {
        if (type == ItemAttributeType.Range && !IsForOneOnly && TimedGlobalBuffs.GetBuffValueInt(GlobalBuffType.MassConsumables, ignoreTime: true) == 1)
            return WholeTableRange;
        var sum = 0;
        foreach (var attribute in OwnAttributes)
        {
            if (attribute.Type == type)
                sum += attribute.IntValue;
        }

        return sum;
    }

    public float GetFloatAttribute(ItemAttributeType type)
    {
        var sum = 0f;
        foreach (var attribute in OwnAttributes)
        {
            if (attribute.Type == type)
                sum += attribute.FloatValue;
        }

        return sum;
    }

    public string? GetStringAttribute(ItemAttributeType type) => FindAttribute(type)?.StringValue;

    public bool GetBoolAttribute(ItemAttributeType type)
    {
        foreach (var attribute in OwnAttributes)
        {
            if (attribute.Type == type && attribute.BoolValue)
                return true;
        }

        return false;
    }

    // There may be enough for all, but not everybody hides at once, baits the same enemy or plays with his health.
    private bool IsForOneOnly => OwnAttributes.Exists(static attribute => attribute.Type
        is ItemAttributeType.FearAll or ItemAttributeType.TauntEnemyType or ItemAttributeType.RandomHealth or ItemAttributeType.RandomMana);

    private ItemAttribute? FindAttribute(ItemAttributeType type)
    {
        foreach (var attribute in OwnAttributes)
        {
            if (attribute.Type == type)
                return attribute;
        }

        return null;
    }
}
