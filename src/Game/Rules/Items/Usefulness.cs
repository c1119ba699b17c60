/*
 * Scores gear for a party member in rough points of damage, to tell who gains by it and where it
 * should go. WorthOf adds up the item's merged attributes and a tenth of an average blow for each
 * passive condition. PlacesFor lists the slots it could take, with the worth lost in each; GainOf
 * subtracts the smallest loss, SlotFor returns the slot that has it, and HelpedBy ranks the
 * party's players by gain. No score is kept, so each call reckons from the member's present stats
 * and equipment.
 */
namespace FiveChairs.Game;

/// <summary>What things to wear are good for: whom they help, and how much.</summary>
public static class Usefulness
{
    /// <summary>What it would do for a member, in points of damage or so.</summary>
    public static float WorthOf(Item item, PlayerCharacter member) =>
        item.MergedAttributes.Sum(attribute => WorthOf(attribute, member)) + (item.PassiveConditions.Count * BlowOf(member) * 0.1f);

    public static float WorthOf(ItemAttribute attribute, PlayerCharacter member)
    {
        // A tie counts as caster: Mind 3, Body 3 and Senses 2 make one.
        var isCaster = member.CharacterClass.Mind >= Math.Max(member.CharacterClass.Body, member.CharacterClass.Senses);
        var blow = BlowOf(member);
        // Flat values get a fixed weight, while shares are scaled by what they enlarge:
        // DamagePercentage 0.25 at a blow of 15 is worth 3.75. Flags such as Reroll must not touch
        // ValueAsFloat, which throws for Bool and String; the last arm therefore checks the value
        // type first. There, numbers are doubled and held between -6 and 6, so 10 counts as 6, and
        // a flag or text counts as 4.
        return attribute.Type switch
        {
            ItemAttributeType.Damage => attribute.ValueAsFloat * (isCaster ? 0.5f : 1),
            ItemAttributeType.SpellDamageBonus => isCaster ? attribute.ValueAsFloat * 1.2f : 0,
            ItemAttributeType.ResistDamage => attribute.ValueAsFloat * 1.5f,
            ItemAttributeType.Body => attribute.ValueAsFloat * (5 + (member.Level * 1.2f)), // health grows with both
            ItemAttributeType.Mind => attribute.ValueAsFloat * (isCaster ? 5 + (member.Level * 0.8f) : 3),
            ItemAttributeType.Senses => attribute.ValueAsFloat * 5,
            ItemAttributeType.ExtraHP => attribute.ValueAsFloat * 0.1f,
            ItemAttributeType.ExtraMp => attribute.ValueAsFloat * (isCaster ? 0.08f : 0.03f),
            ItemAttributeType.Critical => attribute.ValueAsFloat * 0.4f,
            ItemAttributeType.Initiative => attribute.ValueAsFloat * 0.8f,
            ItemAttributeType.DamagePercentage or ItemAttributeType.SpellDamageBonusPercentage or ItemAttributeType.DRPercentage or ItemAttributeType.HpSteal or ItemAttributeType.MpSteal
                => attribute.ValueAsFloat * blow,
            ItemAttributeType.ExtraHpPercentage => attribute.ValueAsFloat * member.MaxHP * 0.1f,
            ItemAttributeType.ExtraMpPercentage => attribute.ValueAsFloat * member.MaxMP * (isCaster ? 0.08f : 0.03f),
            ItemAttributeType.AttackBonusToDragon or ItemAttributeType.SuperEffectiveBonus => attribute.ValueAsFloat * blow / 3,
            ItemAttributeType.ExtraGold or ItemAttributeType.IncreaseSellingPrice or ItemAttributeType.ReplenishConsumable => attribute.ValueAsFloat * 40,
            ItemAttributeType.Reroll or ItemAttributeType.LifeSaver or ItemAttributeType.AlwaysFullDamage => blow * 0.1f,
            ItemAttributeType.DoubleHp => member.MaxHP * 0.08f,
            ItemAttributeType.IncreaseAllSkills => attribute.ValueAsFloat * blow * 0.15f,
            ItemAttributeType.BonusToRacialAttribute => attribute.ValueAsFloat * (5 + member.Level),
            ItemAttributeType.AttackBonusToCondition or ItemAttributeType.DamageRedirect or ItemAttributeType.DamageNullify => attribute.ValueAsFloat * blow,
            ItemAttributeType.HealHpOnCritical => attribute.ValueAsFloat * 0.01f * member.CriticalChance,
            ItemAttributeType.RecoverHpMpOnCover => attribute.ValueAsFloat * 0.1f,
            ItemAttributeType.UseMpForBasicAttackDamage => attribute.ValueAsFloat * (isCaster ? 0.2f : 0.5f),
            ItemAttributeType.EnemyResistDamage or ItemAttributeType.EnemyRollPenalty => attribute.ValueAsFloat * -2, // less of it is better
            ItemAttributeType.DamageRange => 0, // luck, or none
            ItemAttributeType.BonusToSkillCosts => attribute.ValueAsFloat * -0.6f,
            ItemAttributeType.Threat => 0, // some want it, some don't
            _ => ItemAttribute.GetValueType(attribute.Type) is ItemAttribute.ValueType.Int or ItemAttribute.ValueType.Float ? Math.Clamp(attribute.ValueAsFloat * 2, -6, 6) : 4,
        };
    }

    /// <summary>How much better than what it would replace; 0 for what is worse or can't be worn.</summary>
    public static float GainOf(Item item, PlayerCharacter member) =>
        PlacesFor(item, member) is { Count: > 0 } places ? Math.Max(0, WorthOf(item, member) - places.Min(static place => place.Lost)) : 0;

    /// <summary>Where it does the most good: an empty place, else that of the least useful thing.</summary>
    public static int SlotFor(Item item, PlayerCharacter member) => PlacesFor(item, member) is { Count: > 0 } places ? places.MinBy(static place => place.Lost).Index : 0;

    private static List<(int Index, float Lost)> PlacesFor(Item item, PlayerCharacter member)
    {
        List<(int, float)> places = [];
        for (var slot = 0; item.IsEquippable && slot < member.Equipment.GetSlotCount(item.ItemType); slot++)
        {
            var index = slot;
            var worn = member.Equipment.WouldPushOut(item, ref index);
            // WouldPushOut may move the index to another slot. Such a slot is skipped, so that
            // each loss in the list belongs to the slot it stands beside.
            if (index != slot)
                continue;
            // Two shields keep nobody away.
            var disarms = !item.IsWeapon && worn.Exists(static old => old.IsWeapon);
            // Slots that a weapon or shield takes up beyond those it frees; each costs the
            // empty-hand bonus below. One that needs 2 and pushes out one that needs 1 fills 1
            // more. Distinct counts a thing once even if it is listed twice, and Max keeps a
            // smaller replacement from earning a bonus.
            var filled = item.ItemType is ItemType.Weapon or ItemType.Shield ? Math.Max(0, item.SlotRequirement - worn.Distinct().Sum(static old => old.SlotRequirement)) : 0;
            // If a shield pushes out a weapon worth 8 and the blow is 15, the loss is 23 with no
            // further slot filled, so a shield worth 10 gains nothing.
            places.Add((slot, worn.Distinct().Sum(old => WorthOf(old, member)) + (disarms ? BlowOf(member) : 0) + (filled * member.DamageBonusEmptyHand)));
        }

        // Stays empty for what can't be equipped, as the loop then never starts. GainOf and
        // SlotFor both answer 0 for an empty list, so a 0 from SlotFor can mean the first slot or
        // none.
        return places;
    }

    /// <summary>Those at the table whom it helps, the one who gains most first.</summary>
    public static List<PlayerCharacter> HelpedBy(Item item) => !item.IsEquippable ? [] :
    [
        .. Party.Current.Players.Values.Select(member => (Member: member, Gain: GainOf(item, member)))
            .Where(static helped => helped.Gain > 0).OrderByDescending(static helped => helped.Gain).Select(static helped => helped.Member),
    ];

    /// <summary>
    /// The middle of the attack range, the yardstick for shares, passive conditions and the loss of
    /// a weapon. Dividing by 2f keeps halves: 10 and 15 give 12.5.
    /// </summary>
    private static float BlowOf(PlayerCharacter member) => (member.AttackMin + member.AttackMax) / 2f;
}
