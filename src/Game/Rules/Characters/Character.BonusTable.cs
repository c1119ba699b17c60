/*
 * Answers how much a character's passive sources change a given stat, price, roll or yes-or-no
 * ability. Each property pairs its identifiers and leaves the work to the gathering methods, so
 * the choice of method decides which sources count and how they combine. GetAllPassiveBonuses adds
 * everything up, its Int form also rounds, GetMaxPassiveBonus keeps the largest, and the methods
 * for skills or items alone ask nobody else. SkillsEnum.None leaves out the learnt skills, though
 * buffs are still asked. The values are worked out anew at each read, so a caller that needs one
 * repeatedly in a loop should keep it in a local.
 */
namespace FiveChairs.Game;

// Each line is one rule: which skill, which stat of an item and which timed buff change this number.
public abstract partial class Character
{
    /// <summary>Whoever always rolls the highest gets this much on top.</summary>
    private const int HighestRollBonus = 25;

    public float PassiveLessBlacksmithCost => GetAllPassiveBonuses(SkillsEnum.LessBlacksmithCost, ItemAttributeType.LessBlacksmithCost);

    public float PassiveExtraPotionEffect => GetAllPassiveBonuses(SkillsEnum.ExtraPotionEffect, ItemAttributeType.ExtraPotionEffect);

    public float PassiveLessResurrectCost => GetAllPassiveBonuses(SkillsEnum.PassiveLessResurrectCost, ItemAttributeType.LessResurrectCost);

    /// <summary>
    /// Asks the passive skills alone: unlike the two-source lines around it, an item or a buff with
    /// such a stat would not count.
    /// </summary>
    public float PassiveLessPlayerCost => GetPassiveSkillBonuses(SkillsEnum.LessPlayerCost);

    public float PassiveLessShopCost => GetPassiveSkillBonuses(SkillsEnum.PassiveLessShopCost);

    public float PassiveExtraGold => GetAllPassiveBonuses(SkillsEnum.ExtraGold, ItemAttributeType.ExtraGold);

    public float PassiveExtraXP => GetAllPassiveBonuses(SkillsEnum.ExtraXp, ItemAttributeType.ExtraXP);

    public float BestiaryXpBonus => GetAllPassiveBonuses(SkillsEnum.PassiveBestiaryXpBonus, ItemAttributeType.BestiaryXpBonus);

    /// <summary>
    /// A share of the damage, not a count: GainFromAttack multiplies it by the blow and rounds up,
    /// so 0.1 means a tenth.
    /// </summary>
    public float HpStealPercent => GetAllPassiveBonuses(SkillsEnum.HpSteal, ItemAttributeType.HpSteal);

    /// <summary>
    /// The same number under a second name; adding both would count it twice.
    /// </summary>
    public float PassiveHPSteal => HpStealPercent;

    public float MpStealPercent => GetAllPassiveBonuses(SkillsEnum.MpSteal, ItemAttributeType.MpSteal);

    public float PassiveMPSteal => MpStealPercent;

    public float PassiveDamageRange => GetAllPassiveBonuses(SkillsEnum.None, ItemAttributeType.DamageRange);

    /// <summary>
    /// Blow.AddMagic adds this before it applies SpellDamageBonusPercentage: 20 damage with 5 here
    /// and 0.2 there makes (20 + 5) * 1.2 = 30.
    /// </summary>
    public int SpellDamageBonus => GetAllPassiveBonusesInt(SkillsEnum.SpellDamageBonus, ItemAttributeType.SpellDamageBonus);

    public float SpellDamageBonusPercentage =>
        GetAllPassiveBonuses(SkillsEnum.SpellDamageBonusPercentage, ItemAttributeType.SpellDamageBonusPercentage);

    /// <summary>
    /// The timed buff is named by argument, because the roll type comes before it in the parameter
    /// list. As this is the Int form, its value is read as a whole number.
    /// </summary>
    public int PassiveCritical =>
        GetAllPassiveBonusesInt(SkillsEnum.Critical, ItemAttributeType.Critical, globalBuffType: GlobalBuffType.ExtraCriticalChance);

    public int ShopLevelBonus => GetAllPassiveBonusesInt(SkillsEnum.PassiveShopLevelBonus, ItemAttributeType.ShopLevelBonus);

    public int PassiveResistDamage => GetAllPassiveBonusesInt(SkillsEnum.DamageResistance, ItemAttributeType.ResistDamage);

    public float PassiveDRPercentage => GetAllPassiveBonuses(SkillsEnum.DRPercentage, ItemAttributeType.DRPercentage);

    public int Luck => GetAllPassiveBonusesInt(SkillsEnum.Lucky, ItemAttributeType.Lucky);

    /// <summary>
    /// Just another name for Luck, not a further bonus.
    /// </summary>
    public int PassiveLuck => Luck;

    public int PassiveAttack => GetAllPassiveBonusesInt(SkillsEnum.AttackStat, ItemAttributeType.Damage);

    public float PassiveAttackPercentage =>
        GetAllPassiveBonuses(SkillsEnum.AttackPercentage, ItemAttributeType.DamagePercentage, globalBuffType: GlobalBuffType.ExtraDamage);

    /// <summary>
    /// Names neither a skill nor an item stat, which leaves the timed buff as its one named source.
    /// </summary>
    public float PassiveAttackRange =>
        GetAllPassiveBonuses(SkillsEnum.None, ItemAttributeType.Nothing, globalBuffType: GlobalBuffType.ExtraDamageRange);

    public int PassiveMaxHP => GetAllPassiveBonusesInt(SkillsEnum.Hp, ItemAttributeType.ExtraHP);

    public int PassiveMaxMP => GetAllPassiveBonusesInt(SkillsEnum.Mp, ItemAttributeType.ExtraMp);

    public float PassiveHPPercentage =>
        GetAllPassiveBonuses(SkillsEnum.None, ItemAttributeType.ExtraHpPercentage, globalBuffType: GlobalBuffType.ExtraHp);

    public float PassiveMPPercentage => GetAllPassiveBonuses(SkillsEnum.None, ItemAttributeType.ExtraMpPercentage);

    public int PassiveBody => GetAllPassiveBonusesInt(SkillsEnum.Body, ItemAttributeType.Body);

    public int PassiveMind => GetAllPassiveBonusesInt(SkillsEnum.Mind, ItemAttributeType.Mind);

    public int PassiveSenses => GetAllPassiveBonusesInt(SkillsEnum.Senses, ItemAttributeType.Senses);

    public int BonusToRacialAttribute => GetAllPassiveBonusesInt(SkillsEnum.None, ItemAttributeType.BonusToRacialAttribute);

    public int PassiveExtraSkillDuration => GetAllPassiveBonusesInt(SkillsEnum.None, ItemAttributeType.ExtraSkillDuration);

    public int PassiveIncreaseAllSkills => GetAllPassiveBonusesInt(SkillsEnum.None, ItemAttributeType.IncreaseAllSkills);

    public int BetterItemDropBonus => GetAllPassiveBonusesInt(SkillsEnum.None, ItemAttributeType.BetterItemDropBonus);

    public int IncreasedSecretEncounterChance => GetAllPassiveBonusesInt(SkillsEnum.None, ItemAttributeType.IncreasedSecretEncounterChance);

    public int HealHpMpAfterBattle => GetAllPassiveBonusesInt(SkillsEnum.None, ItemAttributeType.HealHpMpAfterBattle);

    /// <summary>
    /// HealHpMpAfterBattle is already in here and in the mana counterpart, so a caller must not add
    /// it again. With 3 for health and 2 for both, this gives 5.
    /// </summary>
    public int HpRecoveryAfterBattle => GetAllPassiveBonusesInt(SkillsEnum.None, ItemAttributeType.HealHpAfterBattle) + HealHpMpAfterBattle;

    public int MpRecoveryAfterBattle => GetAllPassiveBonusesInt(SkillsEnum.None, ItemAttributeType.HealMpAfterBattle) + HealHpMpAfterBattle;

    /// <summary>
    /// A flat amount from items alone; buffs, furniture and instruments aren't asked.
    /// GainFromAttack heals it whatever the blow's damage is.
    /// </summary>
    public int HpRecoveryOnAttack => GetItemBonusesInt(ItemAttributeType.HealHpOnAttack);

    public int MpRecoveryOnAttack => GetItemBonusesInt(ItemAttributeType.HealMpOnAttack);

    public int BonusToTravelRoll => GetAllPassiveBonusesInt(SkillsEnum.None, ItemAttributeType.BonusToTravelRoll);

    /// <summary>
    /// HighestRollBonus takes the place of the sum and doesn't join it: somebody with 4 from items
    /// gets 25, not 29.
    /// </summary>
    public int BonusToRestRoll => AlwaysRollsMax ? HighestRollBonus : GetAllPassiveBonusesInt(SkillsEnum.None, ItemAttributeType.BonusToRestRoll);

    /// <summary>
    /// For whoever always rolls the highest, the timed buff isn't read either, since the whole sum
    /// is skipped.
    /// </summary>
    public int BonusToInvestigateRoll => AlwaysRollsMax
        ? HighestRollBonus
        : GetAllPassiveBonusesInt(SkillsEnum.None, ItemAttributeType.BonusToInvestigateRoll, globalBuffType: GlobalBuffType.ExtraInvestigate);

    public int BonusToEscapeRoll => AlwaysRollsMax ? HighestRollBonus : GetAllPassiveBonusesInt(SkillsEnum.None, ItemAttributeType.BonusToEscapeRoll);

    public int ExtraEnemyCount => GetAllPassiveBonusesInt(SkillsEnum.None, ItemAttributeType.ExtraEnemyCount);

    public int RecoverHpMpOnCover => GetAllPassiveBonusesInt(SkillsEnum.None, ItemAttributeType.RecoverHpMpOnCover);

    public int SuddenDeathLessConditions => GetAllPassiveBonusesInt(SkillsEnum.None, ItemAttributeType.SuddenDeathLessCondition);

    public float IncreaseSellingPrice => GetAllPassiveBonuses(SkillsEnum.None, ItemAttributeType.IncreaseSellingPrice);

    public int AdjacentEnemiesToAllEnemies => GetAllPassiveBonusesInt(SkillsEnum.None, ItemAttributeType.AdjancentEnemiesToAllEnemies);

    /// <summary>
    /// Goes through the full sum although no item stat is named, so buffs count beside learnt
    /// skills. GetPassiveSkillBonusesInt would leave the buffs out.
    /// </summary>
    public int DamageBonusEmptyHand => GetAllPassiveBonusesInt(SkillsEnum.DamageBonusEmptyHand, ItemAttributeType.Nothing);

    public int EnemyResistDamage => GetAllPassiveBonusesInt(SkillsEnum.None, ItemAttributeType.EnemyResistDamage);

    /// <summary>
    /// Added to the base of 1.5 in Blow.HitWeakSpot, not multiplied with it: 0.25 here makes 1.75,
    /// which turns 20 into 35.
    /// </summary>
    public float SuperEffectiveBonus => GetAllPassiveBonuses(SkillsEnum.None, ItemAttributeType.SuperEffectiveBonus);

    public int HealHpOnCritical => GetAllPassiveBonusesInt(SkillsEnum.None, ItemAttributeType.HealHpOnCritical);

    public int BonusToManaCosts => GetAllPassiveBonusesInt(SkillsEnum.BonusToSkillCosts, ItemAttributeType.BonusToSkillCosts);

    /// <summary>
    /// Blow.Swing adds this to the factor it has reached by then: a factor of 1 and 0.5 here make
    /// 1.5 against a dragon.
    /// </summary>
    public float AttackBonusToDragon => GetAllPassiveBonuses(SkillsEnum.None, ItemAttributeType.AttackBonusToDragon);

    public float StartOfBattleConfusionBoth => GetAllPassiveBonuses(SkillsEnum.None, ItemAttributeType.StartOfBattleConfusionBoth);

    /// <summary>
    /// The fixed part of the mana put into a plain attack; ManaForDamage drops it entirely when the
    /// character has less.
    /// </summary>
    public int UseMpForBasicAttackDamage => GetAllPassiveBonusesInt(SkillsEnum.None, ItemAttributeType.UseMpForBasicAttackDamage);

    /// <summary>
    /// A fraction of the mana that remains after the fixed part, so the two can't be worked out
    /// separately.
    /// </summary>
    public float UseMpForBasicAttackDamagePercentage => GetAllPassiveBonuses(SkillsEnum.None, ItemAttributeType.UseMpForBasicAttackDamagePercentage);

    /// <summary>
    /// The largest source wins and the others add nothing: 0.2 from one and 0.3 from another give
    /// 0.3.
    /// </summary>
    public float ReplenishConsumable =>
        GetMaxPassiveBonus(SkillsEnum.None, ItemAttributeType.ReplenishConsumable, globalBuffType: GlobalBuffType.ReplenishConsumable);

    public int ExtraTrinketSlots => GetPassiveSkillBonusesInt(SkillsEnum.ExtraTrinketSlots);

    public int ExtraHandSlots => GetPassiveSkillBonusesInt(SkillsEnum.ExtraHandSlots);

    /// <summary>
    /// The total over the passive skills. Blow.AddToFirst doesn't use it but reads the value of
    /// each single skill, so that every one can play its own effect.
    /// </summary>
    public int ExtraDamageToFullHP => GetPassiveSkillBonusesInt(SkillsEnum.ExtraDamageToFullHP);

    public bool CanCampInDungeon => GetItemBonusesBool(ItemAttributeType.DungeonCamping);

    public bool ProtectedFromTerrainEffects => GetItemBonusesBool(ItemAttributeType.PreventEnvironmentEffects);

    /// <summary>
    /// Also widens the choice of a confused attacker, since AttackTarget hands it to the random
    /// pick.
    /// </summary>
    public bool CanAttackBackRow => GetItemBonusesBool(ItemAttributeType.CanAttackBackRow);

    public bool DoubleHp => GetItemBonusesBool(ItemAttributeType.DoubleHp);

    public bool DoubleMp => GetItemBonusesBool(ItemAttributeType.DoubleMp);

    /// <summary>
    /// Makes Blow.OfWeapon take AttackMax in place of a rolled value; whether the hit is critical
    /// is still decided separately.
    /// </summary>
    public bool AlwaysFullDamage => GetItemBonusesBool(ItemAttributeType.AlwaysFullDamage);

    /// <summary>
    /// Switches the bonuses for rest, investigation, escape and resistance to HighestRollBonus. The
    /// travel bonus doesn't look at it and stays a plain sum.
    /// </summary>
    public bool AlwaysRollsMax => GetItemBonusesBool(ItemAttributeType.AlwaysRollMax);

    public bool HasReroll => GetItemBonusesBool(ItemAttributeType.Reroll);

    public bool SuperVulnerability => GetItemBonusesBool(ItemAttributeType.SuperVulnerability);

    public bool CharmsAsItemDrops => GetItemBonusesBool(ItemAttributeType.CharmsAsItemDrops);

    /// <summary>What it adds to the enemies' saving throws: less than 0 makes them harder.</summary>
    public int EnemyRollPenalty => GetAllPassiveBonusesInt(SkillsEnum.None, ItemAttributeType.EnemyRollPenalty);

    /// <summary>
    /// Follows the same switch as the rest roll: 25 flat, even where the collected bonuses would
    /// come to more.
    /// </summary>
    public int BonusToResistRoll => AlwaysRollsMax ? HighestRollBonus : GetAllPassiveBonusesInt(SkillsEnum.None, ItemAttributeType.BonusToResistRoll);
}
