namespace FiveChairs.Game;

public sealed partial class Skill
{
    /// <summary>Which one this is of the same blows that another skill deals, and how many they are.</summary>
    public (int Number, int Count) Series { get; private set; }

    /// <summary>What a passive skill does to one target, when it may.</summary>
    public IEnumerator<Wait> PassiveAction(Character target)
    {
        if (Counter || TriggerType == SkillTriggerType.PassiveAlwaysOn
            || PreventUsageConditions.Exists(target.HadConditionStartOfTurn)
            || !target.HasCondition(ActivationCondition))
            yield break;
        _effectPlayed = _hasShuffled = false;
        yield return Run(ApplyEffectOnTarget(target, EffectName.Length > 0, AudioEffect.Length > 0));
        if (CallbackSkills.Count == 0)
            yield break;
        yield return Run(PauseBeforeCallbacks());
        yield return Run(UseCallbackSkills());
    }

    /// <summary>A summoning skill needs room in the formation, and a caster that divides itself some health to give.</summary>
    public bool IsAllowedToTrigger() => !HasSummon
        || (MonsterManager.Current.CanAddMonster(SummonMinion, false) && (!SummonDivideCasterCurrentHp || User.HpTarget > 1));

    /// <summary>Runs a skill before this one; the caster's aim comes back afterwards.</summary>
    public IEnumerator<Wait> UsePrefiredSkill(Skill prefired)
    {
        var user = User;
        var aim = user.Target;
        var copy = CopyForUse(prefired, Level);
        if (copy.TargetsSelf)
            user.Target = user;
        else if (TargetsParty && copy.Steals)
            AimForAlly(copy);
        yield return Run(copy.UseSkill());
        user.Target = aim;
    }

    /// <summary>Runs the skills that follow this one. Where they aim, the caster keeps aiming.</summary>
    public IEnumerator<Wait> UseCallbackSkills()
    {
        var user = User;
        for (var i = 0; i < CallbackSkills.Count; i++)
        {
            var template = CallbackSkills[i];
            if (ActivatedViaTrigger(template))
                continue;
            var copy = CopyForUse(template, LearntLevel);
            copy.Series = (CallbackSkills.Take(i + 1).Count(IsSame), CallbackSkills.Count(IsSame));
            if (copy.TargetsSelf)
                user.Target = user;
            else if (TargetsParty && copy.Steals)
                AimForAlly(copy);
            else if (copy.ReflectTarget)
                user.Target = user.ReflectTarget;
            if (user is MonsterCharacter && user.Target is { } aimedAt && copy.IsWastedOn(aimedAt))
                continue; // nobody has to watch how the healthy are healed
            yield return Run(copy.UseSkill());

            bool IsSame(Skill other) => other.Name == template.Name;
        }
    }

    /// <summary>Runs another skill that the caster has learnt.</summary>
    public IEnumerator<Wait> UsePassiveCallbackSkill()
    {
        var user = User;
        if (PassiveCallBackSkill is not { Counter: false } wanted
            || user.Skills.Find(skill => skill.RuleName == wanted.RuleName) is not { LearntLevel: > 0 } own)
            yield break;
        var atEnemy = TargetIsEnemy(user, user.Target);
        if (own.TargetsSelf || own.TargetsParty)
            user.Target = atEnemy ? user : user.Target;
        else if (own.TargetsEnemies && !atEnemy)
            user.Target = MonsterManager.Current.GetFirstTargetableMonster();
        yield return Run(own.UseSkill());
    }

    public Skill CopyForUse(Skill template, int atLevel)
    {
        var copy = template.Copy();
        copy.Caster = Caster;
        copy.LearntLevel = atLevel;
        return copy;
    }

    // Only what comes before it gains from its caster's items.
    private int LevelFor(Skill chained) => chained == PrefiredSkill ? Level : LearntLevel;

    /// <summary>Steals from an enemy what the friend at whom this skill was aimed shall get.</summary>
    private void AimForAlly(Skill thief)
    {
        var user = User;
        thief.SecondaryTarget = user.Target;
        user.Target = user.Target is PlayerCharacter
            ? MonsterManager.Current.GetFirstTargetableMonster()
            : Party.Current.GetAlivePlayers().FirstOrDefault();
    }
}
