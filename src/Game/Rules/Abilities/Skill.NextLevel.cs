/*
 * Works out what learning one more level would change, by comparing the skill with a copy of
 * itself one level higher. NextLevel gathers the steps of the skill, then those of its callback
 * skills and prefired skill, and last the price. StepsTo compares two such skills and yields only
 * numbers that differ, named by NameOfStep.
 */
namespace FiveChairs.Game;

public sealed partial class Skill
{
    /// <summary>What the next level changes, each number as it is and as it will be; nothing at the last one.</summary>
    public List<SkillStep> NextLevel
    {
        // Every read builds the copies and the list anew, and the first may also replace
        // CallbackSkills through OwnCallbackSkills.
        get
        {
            if (IsMaxLevel)
                return [];
            var next = CopyForUse(this, LearntLevel + 1);
            List<SkillStep> steps = [.. StepsTo(next)];
            // OfType drops a PrefiredSkill that is null. Followers of an unlearnt skill are copied
            // at level 0, so that they start from "0" as well.
            foreach (var follower in OwnCallbackSkills().Append(PrefiredSkill).OfType<Skill>())
                steps.AddRange(CopyForUse(follower, LearntLevel == 0 ? 0 : LevelFor(follower)).StepsTo(CopyForUse(follower, next.LevelFor(follower))));
            // An unlearnt skill already shows its first level's cost, as CostAtLevel takes no
            // level below the first. Comparing costs alone would then find no change, so the price
            // is told as rising from 0.
            if (next.ManaCostWithCb != ManaCostWithCb || LearntLevel == 0)
                Add("Skill_Step_Cost", LearntLevel == 0 ? 0 : ManaCostWithCb, next.ManaCostWithCb);
            return steps;

            void Add(string key, int now, int then)
            {
                // A free skill just being learnt goes from 0 to 0 and gets no line.
                if (now != then)
                    steps.Add(new(Texts.Current.Get(key, Sheet), $"{now}", $"{then}") { IsPrice = true });
            }
        }
    }

    /// <summary>It improves spells alone, and its owner has learnt none.</summary>
    public bool WaitsForSpells => Caster is not null && !Caster.Skills.Exists(static skill => skill.LearntLevel > 0 && skill.HasSpell)
        && ChildSkills.Count > 0 && ChildSkills.TrueForAll(static child => child.Skill is SkillsEnum.SpellDamageBonus or SkillsEnum.SpellDamageBonusPercentage);

    /// <summary>
    /// Looks one step down, at the callback skills' own IsSpell, and not at PrefiredSkill.
    /// </summary>
    private bool HasSpell => IsSpell || CallbackSkills.Exists(static follower => follower.IsSpell);

    // One number for all that a hit does stands above them, and a line about its price.
    private static bool HasStepOfItsOwn(ChildSkill child) => child.SkillLevelValues.Length > 1
        && child.Skill is not (SkillsEnum.Attack or SkillsEnum.Damage or SkillsEnum.DamageToShuffled or SkillsEnum.ExtraAttack or SkillsEnum.ManaCost);

    private IEnumerable<SkillStep> StepsTo(Skill next)
    {
        // PerLevel clamps its index, so level 0 reads the same values as level 1; without this
        // flag a new skill would seem to change nothing.
        var isNew = LearntLevel == 0;
        var (now, then) = (ForecastHit(null), next.ForecastHit(null));
        if (then.High > 0 && (isNew || now != then))
            yield return new(NameOfStep(SkillsEnum.Damage), isNew ? "0" : RangeOf(now.Low, now.High), RangeOf(then.Low, then.High));
        foreach (var child in ChildSkills.Where(HasStepOfItsOwn))
        {
            // The same child is read at both levels, and the shown texts are compared, so a change
            // too small to show yields no step.
            var (old, better) = (isNew ? "0" : GetValueFor(child, false), next.GetValueFor(child, false));
            if (old == better)
                continue;
            yield return child.Skill == SkillsEnum.RollBonus
                ? new(NameOfStep(child.Skill), Signed(old), Signed(better)) // what it adds to their die
                : new(NameOfStep(child.Skill), old, better);
        }
    }

    /// <summary>
    /// "2" becomes "+2", while "0", "-1" and anything that isn't a whole number stay as they are.
    /// </summary>
    private static string Signed(string number) => int.TryParse(number, out var value) && value > 0 ? $"+{value}" : number;

    /// <summary>
    /// Without a Condition, ConditionDamage falls through to the last arm and is called "Attack".
    /// The kinds written as $"{kind}" use the enum member's name as the end of the text key, so
    /// renaming Body there would also change CharacterStats_Title_Body.
    /// </summary>
    private string NameOfStep(SkillsEnum kind) => kind switch
    {
        SkillsEnum.ConditionDamage when Condition is not null => Texts.Current.Get(Condition.ConditionNameKey),
        SkillsEnum.RollBonus => Texts.Current.Get("Skill_Step_Throw", Sheet),
        SkillsEnum.TriggerChance => Texts.Current.Get("Skill_Step_Chance", Sheet),
        SkillsEnum.ConditionRemove => Texts.Current.Get("Skill_Step_Cures", Sheet),
        SkillsEnum.Range => Texts.Current.Get("Skill_Step_Targets", Sheet),
        SkillsEnum.ExtraGold => Texts.Current.Get("Skill_Step_Gold", Sheet),
        SkillsEnum.ExtraPotionEffect => Texts.Current.Get("Skill_Step_Potions", Sheet),
        SkillsEnum.SummonMinionDamageTreshold => Texts.Current.Get("Skill_Step_Courage", Sheet),
        SkillsEnum.Heal or SkillsEnum.HealPercentage => Texts.Current.Get("Skill_Step_Heals", Sheet),
        _ => Texts.Current.Get("CharacterStats_Title_" + kind switch
        {
            SkillsEnum.Hp => "Health",
            SkillsEnum.Mp or SkillsEnum.ManaRecover or SkillsEnum.DamageMP => "Mana",
            SkillsEnum.DamageResistance or SkillsEnum.DamageResistanceCap => "DamageResistance",
            SkillsEnum.Body or SkillsEnum.Senses or SkillsEnum.Mind or SkillsEnum.Critical or SkillsEnum.Initiative or SkillsEnum.Aggro => $"{kind}",
            _ => "Attack",
        }),
    };
}

/// <summary>A number of a skill, now and one level higher.</summary>
/// <param name="Name">What it counts, in the player's language.</param>
public sealed record SkillStep(string Name, string Now, string Then)
{
    /// <summary>Here more isn't better.</summary>
    public bool IsPrice { get; init; }
}
