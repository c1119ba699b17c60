/*
 * Inflicts a skill's ailments and chooses which ones it cures. ApplyCondition goes from the checks
 * through a saving throw to Condition.Create, which puts a copy on the target;
 * ApplyRandomCondition draws a template and allows no throw. GetHealedConditions only picks, by
 * patient, and removes nothing from anybody.
 */
namespace FiveChairs.Game;

public sealed partial class Skill
{
    // By one ailment drawn at random: else a single hex could end a fight.
    private const int MostLevelsForgotten = 3;

    /// <summary>What the current use cures, by patient.</summary>
    public Dictionary<Character, List<Condition.ConditionType>> HealedConditions { get; private set; } = [];

    /// <summary>Only what hurts adds up.</summary>
    public static bool IsNonStackableCondition(Condition.ConditionType condition) => !Condition.IsDamagingType(condition);

    /// <summary>
    /// Tries to inflict the skill's own ailment. One that does no damage and is there already ends
    /// this before any throw.
    /// </summary>
    public IEnumerator<Wait> ApplyCondition(Character target)
    {
        if (Condition is not { Type: var type } || target.IsDead || (IsNonStackableCondition(type) && target.HasCondition(type)))
            yield break;
        // Immunity doesn't stop it here when the user is the target, or where terrain adds
        // ailments: after a failed throw CreateByTerrain may still bring another one.
        if (target != User && target.IsImmuneToCondition(type) && BattleManager.Instance is not { InflictRandomCondition: true })
        {
            if (ICombatLabels.Current is not null)
                target.ShowFloater(Condition.ImmunityText); // a throw would decide nothing
            yield break;
        }

        var resisted = false;
        yield return Run(DoSavingThrow(target, result => resisted = result, target.BonusToConditionResistRoll(Condition) + RollBonus));
        if (resisted)
        {
            StatsCenter.ConditionResisted(type, target.IsPlayer);
            yield break;
        }

        // The level is at least 1, even for a skill at 0. The skill goes along because its
        // ConditionDamage, not the level, is then the factor of the damage.
        Condition.Create(target, Condition, Math.Max(1, Level), this);
        Condition.CreateByTerrain(target);
    }

    public static void ApplyRandomCondition(Character target, int level, bool onlyDamaging)
    {
        if (level == 0 || target.IsDead)
            return;
        // Damaging types can be drawn even if the target has them, since they add up; others only
        // when allowed and not there yet.
        var candidates = GameLibrary.Instance.Conditions.FindAll(template => Condition.IsDamagingType(template.Type)
            || (!onlyDamaging && !target.HasCondition(template.Type)));
        if (candidates.GetRandomItem() is not { } drawn)
            return;
        // Only Delevel is capped: level 5 drains 3 levels, but any other ailment gets the full 5.
        // No skill is handed over, so for a template without one the level is the factor of the
        // damage.
        Condition.Create(target, drawn, drawn.Type == Condition.ConditionType.Delevel ? Math.Min(level, MostLevelsForgotten) : level);
    }

    /// <summary>Chooses what this use cures: all over the party, at random when there is more than it can cure.</summary>
    public Dictionary<Character, List<Condition.ConditionType>> GetHealedConditions()
    {
        var cures = GetChildSkillValueInt(SkillsEnum.ConditionRemove);
        if (cures == 0)
            return [];
        IEnumerable<Character> patients = Range == 0 && TargetsSelf ? [User]
            : User is MonsterCharacter ? MonsterManager.Current.GetAllMonsters(includingDead: false)
            : Party.Current.GetAlivePlayers();
        // Builds new lists of types, so striking entries off below leaves the patients' own
        // ailments alone.
        var chosen = patients.Where(static patient => patient.HasAilment).ToDictionary(
            static patient => patient,
            static patient => patient.Ailments.ConvertAll(static ailment => ailment.Type));
        // Strikes off one at a time until the rest can be cured: with 5 ailments and 2 cures it
        // goes round three times. The patient is drawn before the ailment, so somebody with one is
        // as likely to lose it as somebody with four.
        for (var count = chosen.Values.Sum(static list => list.Count); count > cures; count--)
        {
            var (patient, list) = chosen.ToList().GetRandomItem();
            // The last one takes the patient along, so no entry is left with an empty list.
            if (list.Count == 1)
                chosen.Remove(patient);
            else
                list.RemoveAt(list.GetRandomIndex());
        }

        return chosen;
    }
}
