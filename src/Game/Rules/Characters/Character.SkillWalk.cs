/*
 * Walks a character's skills in a fixed order: its own, then PassiveSkill, then PassiveRaceSkill,
 * each followed by its callback skills. The three factory methods choose the filters, and foreach
 * drives the struct through MoveNext, which asks Next for candidates and drops those that don't
 * fit. Walking isn't free of effects: it writes the parent's level into callback skills, and a
 * walk with a key may roll dice.
 */
namespace FiveChairs.Game;

public abstract partial class Character
{
    private static bool StartsByChance(Skill skill) => skill.ChildSkills.Exists(static child => child.Skill == SkillsEnum.TriggerChance);

    private static bool TakesItsChance(Skill skill)
    {
        // Every TriggerChance child has to pass its own roll; a skill without one passes unrolled.
        // At a chance of 0.25 a roll of 0.3 fails and 0.25 still passes.
        foreach (var child in skill.ChildSkills)
        {
            if (child.Skill == SkillsEnum.TriggerChance && Dice.Rules.Share() > skill.PerLevel(child))
                return false;
        }

        return true;
    }

    // Whether it can add to this number at all: asked first, since the level is dear to compute.
    private static bool CanGive(Skill skill, SkillsEnum key)
    {
        // For these the children aren't searched and the answer is yes. The range goes by enum
        // order, so moving members of SkillsEnum changes it.
        if (skill.PassiveCallBackSkill is not null || key is >= SkillsEnum.PassiveExtraPotionEffect and <= SkillsEnum.PassiveShopLevelBonus)
            return true;
        foreach (var child in skill.ChildSkills)
        {
            if (child.Skill == key)
                return true;
        }

        return false;
    }

    private bool IsLearned(Skill skill) =>
        skill.Level >= 1 && (skill.ActivationCondition == Condition.ConditionType.None || HasCondition(skill.ActivationCondition));

    /// <summary>
    /// Yields unlearned skills too; callers such as FindSkillsWithTrigger test that themselves.
    /// </summary>
    private SkillWalk SkillsAndCallbacks() => new(this, null, learnedOnly: false);

    private SkillWalk LearnedSkills() => new(this, null, learnedOnly: true);

    /// <summary>The passive skills at work that can change this number.</summary>
    private SkillWalk PassivesGiving(SkillsEnum key) => new(this, key, learnedOnly: true);

    private IEnumerable<Skill> OwnSkills()
    {
        foreach (var skill in Skills)
            yield return skill;
        if (PassiveSkill is not null)
            yield return PassiveSkill;
        if (PassiveRaceSkill is { } race)
            yield return race;
    }

    /// <summary>Walks the skills and those that act for them, without allocating.</summary>
    private struct SkillWalk(Character owner, SkillsEnum? key, bool learnedOnly)
    {
        private int _index = -1;
        private int _callback;
        private Skill? _skill;

        public Skill Current { get; private set; } = null!; // set by the first step

        public readonly SkillWalk GetEnumerator() => this;

        public bool MoveNext()
        {
            while (Next() is { } next)
            {
                if (key is { } wanted && (next.TriggerType != SkillTriggerType.PassiveAlwaysOn || !CanGive(next, wanted)))
                    continue;
                if (next != _skill)
                    next.LearntLevel = _skill!.Level; // one that acts for its parent does so at the parent's level
                // Comes after the parent's level was handed on. A parent dropped here still has
                // its callbacks visited.
                if (learnedOnly && !owner.IsLearned(next))
                    continue;
                // Last, so that dice are rolled only for skills that passed all else; walks
                // without a key roll none.
                if (key is not null && !TakesItsChance(next))
                    continue;
                Current = next;
                return true;
            }

            return false;
        }

        private Skill? Next()
        {
            if (_skill is { CallbackSkills.Count: > 0 } && _callback < _skill.CallbackSkills.Count)
                return _skill.OwnCallbackSkills()[_callback++];

            _callback = 0;
            // The two extra steps are the passive slots: with 3 skills, index 3 is PassiveSkill
            // and 4 PassiveRaceSkill.
            for (_index++; _index < owner.Skills.Count + 2; _index++)
            {
                _skill = _index < owner.Skills.Count ? owner.Skills[_index]
                    : _index == owner.Skills.Count ? owner.PassiveSkill
                    : owner.PassiveRaceSkill;
                if (_skill is not null)
                    return _skill;
            }

            return _skill = null;
        }
    }
}
