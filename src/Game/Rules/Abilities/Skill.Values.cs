/*
 * Gives the numbers and switches of a skill by asking GetChildSkillValue, or its int and bool
 * forms, for one SkillsEnum kind at a time. Nothing here is stored but BaseDmgRange: the other
 * properties are worked out again on every read, so they follow changes to the skill or its
 * caster. The later ones build on the earlier: Damage and DmgRange lead to MinDamage and
 * MaxDamage, and SummonMinion decides whether the summon values count. ReflectDamage and
 * CriticalBonus also depend on the Caster, which a template lacks.
 */
namespace FiveChairs.Game;

public sealed partial class Skill
{
    /// <summary>
    /// A share, not a percentage: 0.1 is a tenth of the damage either way. It is only the skill's
    /// own part, to which DmgRange adds the one from the balancing.
    /// </summary>
    [Authored("damageRange"), MinMaxRange(0, 1)]
    public float BaseDmgRange { get; set; } = 0.1f;

    public float AttackBonus => GetChildSkillValue(SkillsEnum.Attack);

    public float SummonLevel => GetChildSkillValue(SkillsEnum.SummonLevel);

    public float HpSteal => GetChildSkillValue(SkillsEnum.HpSteal);

    public float MpSteal => GetChildSkillValue(SkillsEnum.MpSteal);

    /// <summary>
    /// A float from the DRPercentage effect; ResistDamage below is a separate whole number from
    /// DamageResistance, so changing one leaves the other as it is.
    /// </summary>
    public float ResistDamagePercentage => GetChildSkillValue(SkillsEnum.DRPercentage);

    public float HealPercentage => GetChildSkillValue(SkillsEnum.HealPercentage);

    public int ExtraDamageToWorseInitiative => GetChildSkillValueInt(SkillsEnum.ExtraDamageToWorseInitiative);

    public int ExtraDamageToFullHP => GetChildSkillValueInt(SkillsEnum.ExtraDamageToFullHP);

    public int ConditionDamage => GetChildSkillValueInt(SkillsEnum.ConditionDamage);

    public int ResistDamage => GetChildSkillValueInt(SkillsEnum.DamageResistance);

    public int BonusToSkillCosts => GetChildSkillValueInt(SkillsEnum.BonusToSkillCosts);

    public int AttackStats => GetChildSkillValueInt(SkillsEnum.AttackStat);

    public int DamageMP => GetChildSkillValueInt(SkillsEnum.DamageMP);

    public int ExtraAttack => GetChildSkillValueInt(SkillsEnum.ExtraAttack);

    public int RecoverMana => GetChildSkillValueInt(SkillsEnum.ManaRecover);

    public int Initiative => GetChildSkillValueInt(SkillsEnum.Initiative);

    public int RollBonus => GetChildSkillValueInt(SkillsEnum.RollBonus);

    public int Aggro => GetChildSkillValueInt(SkillsEnum.Aggro);

    public int Critical => GetChildSkillValueInt(SkillsEnum.Critical);

    public int Duration => GetChildSkillValueInt(SkillsEnum.Duration);

    public int Senses => GetChildSkillValueInt(SkillsEnum.Senses);

    public int Body => GetChildSkillValueInt(SkillsEnum.Body);

    public int Mind => GetChildSkillValueInt(SkillsEnum.Mind);

    public int Heal => GetChildSkillValueInt(SkillsEnum.Heal);

    public int Hp => GetChildSkillValueInt(SkillsEnum.Hp);

    public int Mp => GetChildSkillValueInt(SkillsEnum.Mp);

    /// <summary>
    /// Comes from the Lucky effect, so that is the key which content must use to change it.
    /// </summary>
    public int Sp => GetChildSkillValueInt(SkillsEnum.Lucky);

    public int RandomConditionLevel => GetChildSkillValueInt(SkillsEnum.RandomCondition);

    public int RandomDamagingConditionLevel => GetChildSkillValueInt(SkillsEnum.RandomDamagingCondition);

    public int DamageToShuffled => GetChildSkillValueInt(SkillsEnum.DamageToShuffled);

    public int DodgeDamageFromEnemiesWithConditions => GetChildSkillValueInt(SkillsEnum.DodgeDamageFromEnemiesWithConditions);

    public bool IgnoreArmorManaPenalty => GetChildSkillValueBool(SkillsEnum.IgnoreArmorManaPenalty);

    public bool CanPullFromBackRow => GetChildSkillValueBool(SkillsEnum.PullFromBackRow);

    public bool BlockPhysicalDamage => GetChildSkillValueBool(SkillsEnum.BlockPhysicalDamage);

    public bool CanUseHpAsMp => GetChildSkillValueBool(SkillsEnum.UseHpAsMp);

    public bool CanUseMpAsHp => GetChildSkillValueBool(SkillsEnum.UseMpAsHp);

    public bool Cover => GetChildSkillValueBool(SkillsEnum.Cover);

    public bool DivideIncomingDamageHpMp => GetChildSkillValueBool(SkillsEnum.DivideIncomingDamageHpMp);

    public bool Fear => GetChildSkillValueBool(SkillsEnum.Fear);

    public bool ExtraAction => GetChildSkillValueBool(SkillsEnum.ExtraAction);

    public bool BlockAllDamage => GetChildSkillValueBool(SkillsEnum.BlockAllDamage);

    public bool ShufflePositions => GetChildSkillValueBool(SkillsEnum.ShufflePositions);

    public bool SummonDivideCasterCurrentHp => GetChildSkillValueBool(SkillsEnum.SummonDivideCasterCurrentHp);

    public bool DivideDamageParty => GetChildSkillValueBool(SkillsEnum.DivideDamageParty);

    public bool ShareDamageParty => GetChildSkillValueBool(SkillsEnum.ShareDamageParty);

    public bool OtherCaster => GetChildSkillValueBool(SkillsEnum.OtherCaster);

    /// <summary>How far its damage strays from the mean, as a share.</summary>
    public float DmgRange => BaseDmgRange + GameConfiguration.Current.Balancing.DamageRange;

    /// <summary>
    /// DamageToShuffled is already in here, so a caller that adds it again counts it twice. With 8
    /// and 2, MinDamage and MaxDamage spread around 10.
    /// </summary>
    public int Damage => GetChildSkillValueInt(SkillsEnum.Damage) + DamageToShuffled;

    /// <summary>
    /// With a Damage of 20 and a DmgRange of 0.25 this is 15, and MaxDamage is 25. MathF.Round
    /// takes halves to the even number: a Damage of 10 gives 7.5, so 8, and at the top 12.5, so 12.
    /// </summary>
    public int MinDamage => DamageHasNoRange ? Damage : (int)MathF.Round((1 - DmgRange) * Damage);

    public int MaxDamage => DamageHasNoRange ? Damage : (int)MathF.Round((1 + DmgRange) * Damage);

    public int DamageMultiplyByReflected => GetChildSkillValueInt(SkillsEnum.DamageMultiplyByRelfected);

    /// <summary>Passes on the damage that its caster shared or divided.</summary>
    public int ReflectDamage => DamageMultiplyByReflected is var factor and not 0 ? factor * (Caster?.DamageToMirror ?? 0) : 0;

    /// <summary>Percent: the more attention the caster draws, the more often it hits hard.</summary>
    public int CriticalBonus =>
        GetChildSkillValueBool(SkillsEnum.AggroAsCritical) ? (int)MathF.Round(Helper.Exposure(Caster, sample: false) * 100) : 0;

    /// <summary>
    /// Both an empty name and "0" mean that nothing is summoned; SummonDamage and
    /// SummonDamageThreshold are then 0, whatever the effects say.
    /// </summary>
    public bool HasSummon => SummonMinion is not ("" or "0");

    public int SummonDamage => HasSummon ? GetChildSkillValueInt(SkillsEnum.SummonMinionDamage) : 0;

    public int SummonDamageThreshold => HasSummon ? GetChildSkillValueInt(SkillsEnum.SummonMinionDamageTreshold) : 0;

    /// <summary>
    /// Returns an amount of health despite its name: a share of 0.25 with a MaxHP of 50 gives 12.5,
    /// rounded to the even 12. No target, or a share of zero or less, gives 0.
    /// </summary>
    public int GetHealPercentage(Character? target) =>
        target is null || HealPercentage is not (> 0 and var share) ? 0 : (int)MathF.Round(share * target.MaxHP);
}
