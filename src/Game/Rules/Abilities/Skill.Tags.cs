using System.Globalization;

namespace FiveChairs.Game;

// Texts hold tags such as [Damage], or [cb:Damage] for a skill that follows; here they turn into green numbers.
public sealed partial class Skill
{
    /// <summary>Marks the numbers in descriptions; made for dark cards.</summary>
    public const string NumberColour = "[30ffa1]";

    public string ReplaceTags(string text, bool isUpgrade, bool isCallback)
    {
        if (Condition is not null)
            text = ReplaceTagWithValue(text, Tag("Condition", isCallback), Texts.Current.Get(Condition.ConditionNameKey));
        if (AttributeRoll != AttributeRollType.None)
            text = ReplaceTagWithValue(text, Tag("AttributeRoll", isCallback), Helper.Translate($"Battle_Throw_{AttributeRoll}", $"{AttributeRoll}"));
        foreach (var child in ChildSkills)
            text = ReplaceTagWithValue(text, Tag(TagName(child.Skill), isCallback), GetValueFor(child, isUpgrade));
        return text;
    }

    private string WithMoreMana(string text) => ReplaceTagWithValue(
        Texts.Current.Language.Sentences(text, Texts.Current.Get("Skill_Upgrade_ManaCost", Sheet)),
        "[ManaCost]",
        Helper.NumberToHuman(ManaCostWithCbNextLevel - ManaCostWithCb));

    // The damage as it will be dealt, instead of the bare value.
    private string ForetellDamage(string text, bool isUpgrade, bool isCallback, Character? victim)
    {
        // A blow's share of the usual damage is told as it is; what is added to it would be taken for a share of the blow.
        if (Damage < 1 && !(isUpgrade && PerformAttack))
            return text;
        var (low, high) = ForecastDamage(victim);
        if (isUpgrade)
        {
            var next = CopyForUse(this, LearntLevel + 1).ForecastHit(null);
            (low, high) = (next.Low - low, next.High - high);
        }
        else if (HpSteal > 0 && low + high > 0)
        {
            // What is drunk follows from the bare damage, and so is no fixed share of what is lost.
            text = ReplaceTagWithValue(text, Tag(TagName(SkillsEnum.HpSteal), isCallback), Helper.NumberToHuman((int)(HpSteal * BareDamage(victim))));
        }
        else if (Gives(SkillsEnum.DamageBonusOnConditions))
        {
            // The text tells both numbers: for the healthy, and for the others.
            text = ReplaceTagWithValue(text, Tag(TagName(SkillsEnum.DamageBonusOnConditions), isCallback), RangeOf(ForecastHit(victim, isAiling: true)));
            (low, high) = ForecastHit(victim, isAiling: false);
        }

        foreach (var kind in (SkillsEnum[])(Damage < 1 ? [SkillsEnum.Attack] : [SkillsEnum.Damage, SkillsEnum.DamageToShuffled]))
            text = ReplaceTagWithValue(text, Tag(TagName(kind), isCallback), RangeOf(low, high));
        return text;
    }

    // What an ailment costs a turn, as it will be felt.
    private string ForetellPain(string text, Character victim)
    {
        if (ForecastPain(victim) is not { High: > 0 } pain)
            return text;
        foreach (var kind in (SkillsEnum[])[SkillsEnum.ConditionDamage, SkillsEnum.RandomDamagingCondition])
            text = ReplaceTagWithValue(text, Tag(TagName(kind), false), RangeOf(pain));
        return text;
    }

    public string GetValueFor(ChildSkill cs, bool isUpgrade)
    {
        var value = isUpgrade ? PerLevelNextLevel(cs) - PerLevel(cs) : PerLevel(cs);
        return cs.Skill switch
        {
            SkillsEnum.Critical => Texts.Current.Language.Percent(WholeWithoutSign(value)),
            SkillsEnum.Attack or SkillsEnum.HpSteal or SkillsEnum.MpSteal or SkillsEnum.ExtraXp or SkillsEnum.ExtraGold
                or SkillsEnum.ExtraPotionEffect or SkillsEnum.LessBlacksmithCost or SkillsEnum.LessResurrectCost or SkillsEnum.LessPlayerCost
                or SkillsEnum.HealPercentage or SkillsEnum.AttackPercentage or SkillsEnum.DRPercentage or SkillsEnum.DamageResistanceCap
                or SkillsEnum.SpellDamageBonusPercentage
                or SkillsEnum.TriggerChance => Texts.Current.Language.Percent(WholeWithoutSign(value * 100)),
            SkillsEnum.Duration when !isUpgrade => $"{TurnsFelt(value)}",
            SkillsEnum.ConditionDamage when !isUpgrade && Condition is { } ailment => WholeWithoutSign(ailment.PainOf((int)MathF.Round(value))),
            SkillsEnum.RandomDamagingCondition when !isUpgrade => RangeOf(ForecastPain(null)),
            SkillsEnum.DamageBonusOnConditions => WholeWithoutSign(value * Damage), // what it comes to
            SkillsEnum.RollBonus => MathF.Round(value).ToString("#;-#;0", CultureInfo.InvariantCulture),
            _ => WholeWithoutSign(value),
        };
    }

    private int TurnsFelt(float duration) =>
        Buff.TurnsFelt((int)MathF.Round(duration) + (Caster?.PassiveExtraSkillDuration ?? 0), isForActing: AttackStats != 0);

    /// <summary>The tag's name where it isn't the kind's own.</summary>
    public static string TagName(SkillsEnum kind) => kind switch
    {
        SkillsEnum.Attack => "AttackBonus",
        SkillsEnum.Hp => "HP",
        SkillsEnum.Aggro => "Threat",
        SkillsEnum.ExtraPotionEffect => "ExtraPotion",
        SkillsEnum.LessResurrectCost => "LessResurectCost",
        SkillsEnum.ManaRecover => "RecoverMana",
        SkillsEnum.SkillDependedHeal => "ConditionDependedHeal",
        SkillsEnum.SummonMinionDamage => "SummonDamage",
        SkillsEnum.SummonMinionDamageTreshold => "SummonDamageTreshold",
        SkillsEnum.SpellDamageBonusPercentage => "SpellDamageBonus",
        _ => $"{kind}",
    };

    private static string Tag(string name, bool isCallback) => isCallback ? $"[cb:{name}]" : $"[{name}]";

    private static string ReplaceTagWithValue(string text, string tag, string value) =>
        Texts.Current.WithCounted(text, tag[1..^1], value).Replace(tag, $"{NumberColour}{value}[-]", StringComparison.Ordinal);

    /// <summary>Without a sign: the text says whether it is more or less.</summary>
    private static string WholeWithoutSign(float value) => MathF.Abs(value) < 999.5f
        ? MathF.Round(value).ToString("#;#;0", CultureInfo.InvariantCulture) // as the rules round
        : Helper.NumberToHuman((int)MathF.Round(MathF.Abs(value)));
}
