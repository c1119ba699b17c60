namespace FiveChairs.Game;

public abstract partial class Character
{
    /// <summary>Its own, its class's and its race's.</summary>
    public List<Skill> AllSkills => [.. OwnSkills()];

    public List<Skill> PassiveAlwaysOn => FindSkillsWithTrigger(SkillTriggerType.PassiveAlwaysOn);

    public List<Skill> PassiveTriggerOnAttack => FindSkillsWithTrigger(SkillTriggerType.TriggerOnAttack);

    public List<Skill> PassiveTriggerEveryTurn => FindSkillsWithTrigger(SkillTriggerType.TriggerEveryTurn);

    public List<Skill> PassiveTriggerByCallback => FindSkillsWithTrigger(SkillTriggerType.TriggerByCallback);

    public List<Skill> PassiveTriggerOnCritical => FindSkillsWithTrigger(SkillTriggerType.TriggerOnCritical);

    public List<Skill> PassiveTriggerOnDealingDamage => FindSkillsWithTrigger(SkillTriggerType.TriggerOnDealingDamage);

    public List<Skill> PassiveTriggerOnSpendMana => FindSkillsWithTrigger(SkillTriggerType.TriggerOnSpendMana);

    public List<Skill> PassiveTriggerOnOverSpendOfMana => FindSkillsWithTrigger(SkillTriggerType.TriggerOnOverSpendOfMana);

    public List<Skill> PassiveTriggerOnEveryTurnNotDamaged => FindSkillsWithTrigger(SkillTriggerType.TriggerOnEveryTurnNotDamaged);

    public List<Skill> PassiveTriggerOnCondition => FindSkillsWithTrigger(SkillTriggerType.TriggerOnCondition);

    public List<Skill> PassiveTriggerOnOutOfHealth => FindSkillsWithTrigger(SkillTriggerType.TriggerOnOutOfHealth);

    public List<Skill> SkillsTriggerOnReceivingDamage => FindSkillsWithTrigger(SkillTriggerType.TriggerOnReceivingDamage);

    public List<Skill> SkillsTriggerOnDamageReceived => FindSkillsWithTrigger(SkillTriggerType.TriggerOnDamageReceived);

    public List<Skill> SkillsTriggerOnBeingAttacked => FindSkillsWithTrigger(SkillTriggerType.TriggerOnBeingAttacked);

    public List<Skill> SkillsTriggerAfterTurn => FindSkillsWithTrigger(SkillTriggerType.TriggerAfterTurn);

    public List<Skill> SkillsTriggerOnDeath => FindSkillsWithTrigger(SkillTriggerType.TriggerOnDeath);

    public List<Skill> SkillsTriggerStartOfBattle => FindSkillsWithTrigger(SkillTriggerType.TriggerStartOfBattle);

    /// <summary>Skill points earned: one per level after the first, and what skills grant.</summary>
    public int skillPoints => Level + GetSP() - 1;

    public int UsedSkillPoints => skills.Sum(static skill => skill.level);

    public int availableSkillPoints => skillPoints - UsedSkillPoints;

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
    public List<Skill> FindSkillsWithTrigger(SkillTriggerType trigger)
    {
        List<Skill>? found = null;
        foreach (var skill in SkillsAndCallbacks())
        {
            if (skill.TriggerType == trigger && IsLearned(skill) && TakesItsChance(skill))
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

    public int GetSP() => (passiveSkill?.Sp ?? 0) + (passiveRaceSkill?.Sp ?? 0) + skills.Sum(static skill => skill.Sp);

    /// <summary>Spends a skill point; whether the skill can go higher is for the caller to ask.</summary>
    public bool UpgradeSkill(Skill skill)
    {
        if (!skills.Contains(skill) || availableSkillPoints < 1)
            return false;
        if (skill is { PermanentEffect: true, level: 0 } && GameManager.Instance.players.Values.Contains(this))
            skill.CreatePermanentVisualEffect();
        skill.level++;
        UpdateStats();
        return true;
    }

    private Skill? OwnSkill(Skill? template)
    {
        var own = template?.Copy();
        own?.caster = this;
        return own;
    }

    private static bool TakesItsChance(Skill skill)
    {
        foreach (var child in skill.childskills)
        {
            if (child.skill == SkillsEnum.TriggerChance && Dice.Rules.Share() > skill.PerLevel(child))
                return false;
        }

        return true;
    }

    // Whether it can add to this number at all: asked first, since the level is dear to compute.
    private static bool CanGive(Skill skill, SkillsEnum key)
    {
        if (skill.passiveCallBackSkill is not null || key is >= SkillsEnum.PassiveExtraPotionEffect and <= SkillsEnum.PassiveShopLevelBonus)
            return true;
        foreach (var child in skill.childskills)
        {
            if (child.skill == key)
                return true;
        }

        return false;
    }

    private bool IsLearned(Skill skill) =>
        skill.Level >= 1 && (skill.activationCondition == Condition.ConditionType.None || HasCondition(skill.activationCondition));

    private SkillWalk SkillsAndCallbacks() => new(this, null, learnedOnly: false);

    private SkillWalk LearnedSkills() => new(this, null, learnedOnly: true);

    /// <summary>The passive skills at work that can change this number.</summary>
    private SkillWalk PassivesGiving(SkillsEnum key) => new(this, key, learnedOnly: true);

    private IEnumerable<Skill> OwnSkills()
    {
        foreach (var skill in skills)
            yield return skill;
        if (passiveSkill is not null)
            yield return passiveSkill;
        if (passiveRaceSkill is { } race)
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
                    next.level = _skill!.Level; // one that acts for its parent does so at the parent's level
                if (learnedOnly && !owner.IsLearned(next))
                    continue;
                if (key is not null && !TakesItsChance(next))
                    continue;
                Current = next;
                return true;
            }

            return false;
        }

        private Skill? Next()
        {
            if (_skill is { callbackSkills.Count: > 0 } && _callback < _skill.callbackSkills.Count)
                return _skill.OwnCallbackSkills()[_callback++];

            _callback = 0;
            for (_index++; _index < owner.skills.Count + 2; _index++)
            {
                _skill = _index < owner.skills.Count ? owner.skills[_index]
                    : _index == owner.skills.Count ? owner.passiveSkill
                    : owner.passiveRaceSkill;
                if (_skill is not null)
                    return _skill;
            }

            return _skill = null;
        }
    }
}
