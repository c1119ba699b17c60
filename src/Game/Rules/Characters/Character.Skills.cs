namespace FiveChairs.Game;

public abstract partial class Character
{
    /// <summary>Its own, its class's and its race's.</summary>
    public List<Skill> AllSkills => [.. OwnSkills()];

    /// <summary>Skill points earned: one per level after the first, and what skills grant.</summary>
    public int SkillPoints => Level + GetSP() - 1;

    /// <summary>Who once learnt more of a skill than there is now has these points again.</summary>
    public int UsedSkillPoints => Skills.Sum(static skill => Math.Min(skill.LearntLevel, skill.MaxLevel));

    public int AvailableSkillPoints => SkillPoints - UsedSkillPoints;

    /// <summary>It has a point left, and a skill that can go higher.</summary>
    public bool CanImproveSkill => AvailableSkillPoints > 0 && Skills.Exists(static skill => !skill.IsMaxLevel);

    /// <summary>All skills that pass the test, and the skills that act for them.</summary>
    public List<Skill> FindSkills(Predicate<Skill> condition)
    {
        var found = new List<Skill>();
        foreach (var skill in SkillsAndCallbacks())
        {
            if (condition(skill))
                found.Add(skill);
        }

        return found;
    }

    /// <summary>Those that are learned and of use now.</summary>
    public List<Skill> FindLearnedSkills(Predicate<Skill> condition) => FindSkills(skill => condition(skill) && IsLearned(skill));

    /// <summary>Those that react to this trigger, and do so this time.</summary>
    /// <param name="surely">Leaves those out that start by chance, and rolls no die.</param>
    public List<Skill> FindSkillsWithTrigger(SkillTriggerType trigger, bool surely = false)
    {
        List<Skill>? found = null;
        foreach (var skill in SkillsAndCallbacks())
        {
            if (skill.TriggerType == trigger && IsLearned(skill) && (surely ? !StartsByChance(skill) : TakesItsChance(skill)))
                (found ??= []).Add(skill);
        }

        return found ?? [];
    }

    /// <summary>Uses them one after the other; nobody waits.</summary>
    public void UseSkills(List<Skill> skillList)
    {
        if (skillList.Count > 0 && IsActiveInScene)
            Run(UseSkillsCoroutine(skillList));
    }

    public int GetSP() => (PassiveSkill?.Sp ?? 0) + (PassiveRaceSkill?.Sp ?? 0) + Skills.Sum(static skill => skill.Sp);

    /// <summary>Spends a skill point; whether the skill can go higher is for the caller to ask.</summary>
    public bool UpgradeSkill(Skill skill)
    {
        if (!Skills.Contains(skill) || AvailableSkillPoints < 1)
            return false;
        if (skill is { PermanentEffect: true, LearntLevel: 0 } && Party.Current.Players.Values.Contains(this))
            skill.CreatePermanentVisualEffect();
        skill.LearntLevel++;
        UpdateStats();
        return true;
    }

    /// <summary>Nothing that its skills showed stays behind.</summary>
    public override void Destroyed() => Skills.ForEach(static skill => skill.Discard());

    private Skill? OwnSkill(Skill? template)
    {
        var own = template?.Copy();
        own?.Caster = this;
        return own;
    }
}
