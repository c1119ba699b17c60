using static FiveChairs.Game.ItemAttributeType;

namespace FiveChairs.Players;

/// <summary>What things to wear are good for: whom they help, and how much.</summary>
public static class Usefulness
{
    // Of a blow, for whoever can no longer suffer from something.
    private const float Immunity = 0.03f;

    // Monsters hit harder than heroes of the same level.
    private const float MonsterBlow = 3;

    // Of a blow, for one more on a die.
    private const float Pip = 0.03f;

    /// <summary>What it would do for a member, in points of damage or so.</summary>
    /// <param name="isWorn">It is one of the things that the member has on.</param>
    public static float WorthOf(Item item, PlayerCharacter member, bool isWorn = false)
    {
        var attributes = item.MergedAttributes;
        if (item.IsInstrument)
            return WorthInBand(attributes, member);
        var worth = attributes.Sum(attribute => IsGiven(other => other.GetBoolAttribute(attribute.Type)) ? 0 : WorthOf(attribute, member));
        // By chance with each blow, or with the critical ones. Whoever suffers from it suffers alike, however hard the blow was.
        foreach (var one in item.PassiveConditions)
            worth += IsGiven(other => other.PassiveConditions.Exists(same => same.SerializedCondition == one.SerializedCondition)) ? 0 : UsualBlow * 0.1f;
        foreach (var one in item.CriticalConditions)
            worth += IsGiven(other => other.CriticalConditions.Contains(one)) ? 0 : UsualBlow * 0.07f;
        return worth;

        // Something else that stays on does the same: a second one is useless.
        bool IsGiven(Predicate<Item> gives)
        {
            var isTrinket = item.ItemType == ItemType.Trinket;
            var givers = member.EquippedItemsFiltered.Count(other => (isTrinket || other.ItemType != item.ItemType) && gives(other));
            return givers > (isWorn && isTrinket ? 1 : 0);
        }
    }

    public static float WorthOf(ItemAttribute attribute, PlayerCharacter member)
    {
        var isCaster = IsCaster(member);
        return attribute.Type switch
        {
            Damage => attribute.ValueAsFloat * (isCaster ? 0.5f : 1),
            SpellDamageBonus => isCaster ? attribute.ValueAsFloat * 1.2f : 0,
            ResistDamage => attribute.ValueAsFloat * (isCaster ? 1 : 0.7f), // whoever strikes ends a fight sooner with a better weapon
            Body or Senses or Mind => attribute.ValueAsFloat * PointOf(attribute.Type, member),
            ExtraHP => attribute.ValueAsFloat * 0.1f,
            ExtraMp => attribute.ValueAsFloat * (isCaster ? 0.08f : 0.05f),
            Critical => attribute.ValueAsFloat * 0.01f * BestOf(member), // as much again
            Initiative => attribute.ValueAsFloat * 0.8f,
            DamagePercentage => attribute.ValueAsFloat * BlowOf(member),
            // Shares of what is there: the same as so many points.
            DRPercentage => attribute.ValueAsFloat * member.ResistDamage * (isCaster ? 1 : 0.7f),
            SpellDamageBonusPercentage => isCaster ? attribute.ValueAsFloat * member.Skills.Select(SpellDamageOf).DefaultIfEmpty().Max() * 1.2f : 0,
            // Spells steal nothing.
            HpSteal => attribute.ValueAsFloat * BlowOf(member) * (isCaster ? 0.2f : 0.8f),
            MpSteal => attribute.FloatValue * BlowOf(member) * (isCaster ? 0.2f : 0.3f),
            ExtraHpPercentage => attribute.ValueAsFloat * member.MaxHP * 0.1f,
            ExtraMpPercentage => attribute.ValueAsFloat * member.MaxMP * (isCaster ? 0.08f : 0.03f),
            AttackBonusToDragon or SuperEffectiveBonus => attribute.ValueAsFloat * BlowOf(member) / 12, // few are dragons, or weak to something
            ExtraGold or IncreaseSellingPrice or ReplenishConsumable => attribute.ValueAsFloat * BlowOf(member) * 0.8f,
            GroupGoldBonus or GroupXPBonus => attribute.ValueAsFloat * BlowOf(member) * 0.5f,
            LifeSaver => BlowOf(member) * 0.25f, // one more hit, whenever it would be the last
            Reroll or PreventEnvironmentEffects => BlowOf(member) * 0.05f,
            CanAttackBackRow => BlowOf(member) * 0.05f, // the front row has to fall anyway
            AlwaysFullDamage => (member.AttackMax - member.AttackMin) / 2f,
            DoubleHp => member.MaxHP * (member.DoubleHp ? 0.025f : 0.05f),
            DoubleMp => member.MaxMP * (isCaster ? 0.08f : 0.03f) / (member.DoubleMp ? 2 : 1),
            SuperVulnerability => BlowOf(member) * 0.3f, // half as much again, whenever it isn't a plain blow
            AlwaysRollMax => BlowOf(member) * 0.15f,
            IncreaseAllSkills => attribute.ValueAsFloat * BestOf(member) * 0.2f,
            HealHpMpAfterBattle => attribute.ValueAsFloat * (isCaster ? 0.18f : 0.13f), // as much as it adds to both
            // All wear better things then, and one of them is enough.
            ShopLevelBonus when Party.Current.AllPlayers.Exists(other => other != member && other.ShopLevelBonus > 0) => 0,
            ShopLevelBonus => attribute.ValueAsFloat * BlowOf(member) * 0.12f,
            // What a people gives is given again: humans get nothing of it.
            BonusToRacialAttribute when member.CharacterRace is { } people => attribute.ValueAsFloat
                * ((people.Body * PointOf(Body, member)) + (people.Senses * PointOf(Senses, member)) + (people.Mind * PointOf(Mind, member))),
            AttackBonusToCondition => attribute.ValueAsFloat * BlowOf(member),
            // Luck comes when it wants to: whoever can have armour for it stands more safely.
            DamageNullify => attribute.ValueAsFloat * BlowOf(member) * MonsterBlow * 0.4f,
            DamageRedirect => attribute.ValueAsFloat * BlowOf(member) * MonsterBlow * 0.5f, // a monster gets it
            HealHpOnCritical => attribute.ValueAsFloat * 0.01f * member.CriticalChance,
            RecoverHpMpOnCover => attribute.ValueAsFloat * 0.1f,
            UseMpForBasicAttackDamage => attribute.ValueAsFloat * (isCaster ? 0.2f : 0.3f),
            EnemyResistDamage => attribute.ValueAsFloat * -0.6f * Party.Current.Players.Count, // less of it is better, and all gain from it
            EnemyRollPenalty => attribute.ValueAsFloat * -Pip * BlowOf(member) * Known(member, static skill => skill.Condition is not null),
            ExtraSkillDuration => attribute.ValueAsFloat * 0.14f * BlowOf(member) * Known(member, static skill => skill.Duration > 0),
            ConditionSoak or ImmuneToStun or ImmuneToConfusion => BlowOf(member) * 0.05f,
            BestiaryXpBonus => attribute.FloatValue * Pip * BlowOf(member),
            DungeonCamping when Party.Current.Players.Values.Any(other => other != member && other.CanCampInDungeon) => 0, // one tent is enough
            DungeonCamping => BlowOf(member) * 0.1f,
            DamageRange => 0, // luck, or none
            BonusToInvestigateRoll => attribute.ValueAsFloat * BlowOf(member) * 0.04f, // gold lies about everywhere
            BonusToSkillCosts => attribute.ValueAsFloat * -0.4f,
            Threat => 0, // some want it, some don't
            // A little of anything is better than nothing.
            Heal or RecoverMana or ExtraXP or Resurrect or ExtraXpWhenUsed or Lucky or ExtraPotionEffect or LessBlacksmithCost or LessResurrectCost
                or IncreaseOneSkill or MysteryItem or CauseCondition or HealHpOnAttack or HealMpOnAttack or IncreasedSecretEncounterChance
                or HealHpAfterBattle or HealMpAfterBattle or Nothing or TravelCost or BonusToTravelRoll or BonusToRestRoll or BonusToEscapeRoll
                or ExtraEnemyCount or BetterItemDropBonus or DealDamage or ItemAttributeType.Range or SpreadCondition or BonusToResistRoll
                or SuddenDeathLessCondition
                or AdjancentEnemiesToAllEnemies or BattleGoldXpBonusOnFirstRound or BonusToConditionResistRoll or StartOfBattleConfusionBoth
                or DoubleBestiaryBonusDamage or Delevel or Freeze or CriticalPercentage or InitiativePercentage or ThreatPercentage
                or UseMpForBasicAttackDamagePercentage or ReduceConditionValues or ThrowSnowball or BonusToRacialAttribute
                => BlowOf(member) * Math.Clamp(attribute.ValueAsFloat, -4, 4) * Pip,
            ImmuneToBurn or ImmuneToPoison or ImmuneToRage or ImmuneToWeakness or ImmuneToWound or RandomHealth or RandomMana or ArmorPiercing
                or CharmsAsItemDrops or ImmuneToDelevel or ImmuneToFreeze or ImmuneToNerf or Nerf or FearAll or Mark or GrantTimedBuff
                or TauntEnemyType or ImmuneToExhaust or ImmuneToToothache or AddsTerrainEffect or ImmuneToTaunt
                => BlowOf(member) * Immunity,
            _ => throw new InvalidOperationException($"What is {attribute.Type} good for? Say it here."),
        };
    }

    /// <summary>One more of an attribute.</summary>
    private static float PointOf(ItemAttributeType type, PlayerCharacter member) => type switch
    {
        Body => 5 + (member.Level * 1.2f), // health grows with both
        Mind => IsCaster(member) ? 5 + (member.Level * 0.8f) : 3,
        _ => 5,
    };

    private static int Known(PlayerCharacter member, Predicate<Skill> isSo) =>
        member.Skills.Count(skill => skill is { IsPassive: false, Level: > 0 } && isSo(skill));

    /// <summary>Everybody hears it, once for each instrument in the party.</summary>
    private static float WorthInBand(List<ItemAttribute> attributes, PlayerCharacter member)
    {
        var others = Party.Current.Players.Values.Where(other => other != member).SelectMany(static other => other.EquippedItemsFiltered)
            .Count(static worn => worn.IsInstrument);
        return (others + 1) * attributes.Sum(static attribute => Party.Current.Players.Values.Sum(listener => WorthOf(attribute, listener)));
    }

    /// <summary>How much better than what it would replace; 0 for what is worse or can't be worn.</summary>
    public static float GainOf(Item item, PlayerCharacter member) =>
        LossesBy(item, member) is { Count: > 0 } losses ? Math.Max(0, WorthOf(item, member) - losses.Min()) : 0;

    private static bool IsCaster(PlayerCharacter member) => member.CharacterClass.Mind >= Math.Max(member.CharacterClass.Body, member.CharacterClass.Senses);

    /// <summary>What has to come off for it, in each place where it can be worn.</summary>
    private static List<float> LossesBy(Item item, PlayerCharacter member)
    {
        List<float> losses = [];
        for (var slot = 0; item.IsEquippable && slot < member.Equipment.GetSlotCount(item.ItemType); slot++)
        {
            var index = slot;
            var worn = member.Equipment.WouldPushOut(item, ref index);
            if (index != slot)
                continue;
            var hands = member.Equipment.Weapons;
            var freed = worn.Sum(static old => old.SlotRequirement);
            var filled = item.ItemType is ItemType.Weapon or ItemType.Shield ? Math.Max(0, item.SlotRequirement - freed) : 0;
            // Two shields keep nobody away: one hand is for a weapon, also before there is one.
            var needsLastHand = filled == hands.Count(static hand => hand is null) && !hands.Exists(static held => held is { IsWeapon: true });
            var disarms = item.ItemType == ItemType.Shield && (needsLastHand || worn.Exists(static old => old.IsWeapon));
            losses.Add(worn.Sum(old => WorthOf(old, member, isWorn: true)) + (disarms ? BlowOf(member) : 0) + (filled * member.DamageBonusEmptyHand));
        }

        return losses;
    }

    private static int SpellDamageOf(Skill skill) => skill is { IsSpell: true, IsPassive: false, Level: > 0 } ? skill.Damage : 0;

    /// <summary>What the hero fights with: a weapon, or a spell.</summary>
    private static float BestOf(PlayerCharacter member) => Math.Max(BlowOf(member), IsCaster(member) ? Fitting.StrongestSpell(member) : 0);

    private static float BlowOf(PlayerCharacter member) => (member.AttackMin + member.AttackMax) / 2f;

    private static float UsualBlow => Party.Current.Players.Values.Select(BlowOf).DefaultIfEmpty().Average();
}
