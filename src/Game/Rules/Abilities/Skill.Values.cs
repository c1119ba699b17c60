namespace FiveChairs.Game;

public sealed partial class Skill
{
    [Authored("damageRange")]
    public float BaseDmgRange { get; set; } = 0.1f;

    public float AttackBonus => GetChildSkillValue(SkillsEnum.Attack, false, true);

    public float SummonLevel => GetChildSkillValue(SkillsEnum.SummonLevel, false, true);

    public float HpSteal => GetChildSkillValue(SkillsEnum.HpSteal, false, true);

    public float MpSteal => GetChildSkillValue(SkillsEnum.MpSteal, false, true);

    public float ResistDamagePercentage => GetChildSkillValue(SkillsEnum.DRPercentage, false, true);

    public float HealPercentage => GetChildSkillValue(SkillsEnum.HealPercentage, false, true);

    public int ExtraDamageToWorseInitiative => GetChildSkillValueInt(SkillsEnum.ExtraDamageToWorseInitiative, false, true);

    public int ExtraDamageToFullHP => GetChildSkillValueInt(SkillsEnum.ExtraDamageToFullHP, false, true);

    public int ConditionDamage => GetChildSkillValueInt(SkillsEnum.ConditionDamage, false, true);

    public int ResistDamage => GetChildSkillValueInt(SkillsEnum.DamageResistance, false, true);

    public int BonusToSkillCosts => GetChildSkillValueInt(SkillsEnum.BonusToSkillCosts, false, true);

    public int AttackStats => GetChildSkillValueInt(SkillsEnum.AttackStat, false, true);

    public int DamageMP => GetChildSkillValueInt(SkillsEnum.DamageMP, false, true);

    public int ExtraAttack => GetChildSkillValueInt(SkillsEnum.ExtraAttack, false, true);

    public int RecoverMana => GetChildSkillValueInt(SkillsEnum.ManaRecover, false, true);

    public int Initiative => GetChildSkillValueInt(SkillsEnum.Initiative, false, true);

    public int RollBonus => GetChildSkillValueInt(SkillsEnum.RollBonus, false, true);

    public int Aggro => GetChildSkillValueInt(SkillsEnum.Aggro, false, true);

    public int Critical => GetChildSkillValueInt(SkillsEnum.Critical, false, true);

    public int Duration => GetChildSkillValueInt(SkillsEnum.Duration, false, true);

    public int Senses => GetChildSkillValueInt(SkillsEnum.Senses, false, true);

    public int Body => GetChildSkillValueInt(SkillsEnum.Body, false, true);

    public int Mind => GetChildSkillValueInt(SkillsEnum.Mind, false, true);

    public int Heal => GetChildSkillValueInt(SkillsEnum.Heal, false, true);

    public int Hp => GetChildSkillValueInt(SkillsEnum.Hp, false, true);

    public int Mp => GetChildSkillValueInt(SkillsEnum.Mp, false, true);

    public int Sp => GetChildSkillValueInt(SkillsEnum.Lucky, false, true);

    public int RandomConditionLevel => GetChildSkillValueInt(SkillsEnum.RandomCondition, false, true);

    public int RandomDamagingConditionLevel => GetChildSkillValueInt(SkillsEnum.RandomDamagingCondition, false, true);

    public int DamageToShuffled => GetChildSkillValueInt(SkillsEnum.DamageToShuffled, false, true);

    public int DodgeDamageFromEnemiesWithConditions => GetChildSkillValueInt(SkillsEnum.DodgeDamageFromEnemiesWithConditions, false, true);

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
    public float DmgRange => BaseDmgRange + Party.Current.DmgRange;

    public int Damage => GetChildSkillValueInt(SkillsEnum.Damage, false, true) + DamageToShuffled;

    public int MinDamage => DamageHasNoRange ? Damage : (int)MathF.Round((1 - DmgRange) * Damage);

    public int MaxDamage => DamageHasNoRange ? Damage : (int)MathF.Round((1 + DmgRange) * Damage);

    public int DamageMultiplyByReflected => GetChildSkillValueInt(SkillsEnum.DamageMultiplyByRelfected, false, true);

    /// <summary>Passes on the damage that its caster shared or divided.</summary>
    public int ReflectDamage => DamageMultiplyByReflected is var factor and not 0 ? factor * (Caster?.DamageToMirror ?? 0) : 0;

    /// <summary>Percent: the more attention the caster draws, the more often it hits hard.</summary>
    public int CriticalBonus =>
        GetChildSkillValueBool(SkillsEnum.AggroAsCritical) ? (int)MathF.Round(Helper.Exposure(Caster, false) * 100) : 0;

    public bool HasSummon => SummonMinion is not ("" or "0");

    public int SummonDamage => GetChildSkillValueInt(SkillsEnum.SummonMinionDamage, false, HasSummon);

    public int SummonDamageThreshold => GetChildSkillValueInt(SkillsEnum.SummonMinionDamageTreshold, false, HasSummon);

    public int GetHealPercentage(Character? target) =>
        target is null || HealPercentage is not (> 0 and var share) ? 0 : (int)MathF.Round(share * target.MaxHP);
}
