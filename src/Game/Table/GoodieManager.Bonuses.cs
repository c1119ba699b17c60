namespace FiveChairs.Game;

/// <summary>What the furniture in the room gives the party. Rules ask often, so nothing here allocates.</summary>
public sealed partial class GoodieManager
{
    /// <summary>The chosen pieces; empty looks among them give nothing.</summary>
    public List<Goodie> GetAllActiveGoodies() =>
        Saved is { } saved ? AllGoodies.FindAll(piece => saved.ActiveGoodies.ContainsValue(piece.Name)) : [];

    /// <param name="forGroup">What helps the party as a whole is counted once, for the group, and never for a single character.</param>
    public float GetPassiveBonus(ItemAttributeType attribute, bool forGroup)
    {
        if (!GivesBonus(attribute, forGroup))
            return 0;
        var sum = Combine(attribute, static (a, b) => a + b);
        if (attribute == ItemAttributeType.GroupXPBonus)
        {
            sum += TimedGlobalBuffs.GetBuffValue(GlobalBuffType.ExtraXp, ignoreTime: true)
                + TimedGlobalBuffs.GetBuffValue(GlobalBuffType.ExtraXpStackable, ignoreTime: true);
        }

        if (attribute is ItemAttributeType.GroupXPBonus or ItemAttributeType.GroupGoldBonus)
            sum += Party.Current.GetFloatInstrumentBonus(attribute);
        return sum;
    }

    /// <summary>More experience for everybody, as a share: from furniture, the party's instruments and buffs that last.</summary>
    public static float GroupExperience => Instance?.GetPassiveBonus(ItemAttributeType.GroupXPBonus, forGroup: false) ?? 0;

    /// <summary>More gold and experience for a battle that is won in its first round.</summary>
    public float FirstRoundBonus => TableState.Current is { IsInBattleMode: true } && BattleManager.Instance is { Initiative.RoundNumber: 1 }
        ? GetPassiveBonus(ItemAttributeType.BattleGoldXpBonusOnFirstRound, forGroup: false)
        : 0;

    /// <summary>The largest single bonus, at least 0.</summary>
    public float GetMaxPassiveBonus(ItemAttributeType attribute, bool forGroup) =>
        GivesBonus(attribute, forGroup) ? Combine(attribute, Math.Max) : 0;

    public bool GetPassiveBonusBool(ItemAttributeType attribute, bool forGroup) =>
        GivesBonus(attribute, forGroup) && AnyActive(attribute, static piece => piece.Stats.BoolValue);

    /// <summary>Exactly level 2: a further level may do something else.</summary>
    public bool HasLevel2FurnitureOn(ItemAttributeType attribute) => AnyActive(attribute, static piece => piece.GetLevel == 2);

    private static bool GivesBonus(ItemAttributeType attribute, bool forGroup) => forGroup || !ItemAttribute.TypeAffectsGroupAsWhole(attribute);

    private float Combine(ItemAttributeType attribute, Func<float, float, float> combine)
    {
        var result = 0f;
        if (Saved is not { } saved)
            return result;
        foreach (var name in saved.ActiveGoodies.Values)
        {
            if (name is not null && _byName.TryGetValue(name, out var piece) && piece.Stats.Type == attribute)
                result = combine(result, piece.Bonus);
        }

        return result;
    }

    private bool AnyActive(ItemAttributeType attribute, Predicate<Goodie> has)
    {
        if (Saved is not { } saved)
            return false;
        foreach (var name in saved.ActiveGoodies.Values)
        {
            if (name is not null && _byName.TryGetValue(name, out var piece) && piece.Stats.Type == attribute && has(piece))
                return true;
        }

        return false;
    }
}
