namespace FiveChairs.Game;

public sealed partial class Skill
{
    /// <summary>What a passive skill does to one target, when it may.</summary>
    public IEnumerator<Wait> PassiveAction(Character target)
    {
        if (counter || TriggerType == SkillTriggerType.PassiveAlwaysOn
            || _preventUsageConditions.Exists(target.HadConditionStartOfTurn)
            || !target.HasCondition(activationCondition))
            yield break;
        _effectPlayed = _hasShuffled = false;
        yield return Run(ApplyEffectOnTarget(target, effect.Length > 0, audioEffect.Length > 0));
        if (callbackSkills.Count == 0)
            yield break;
        yield return Run(PauseBeforeCallbacks());
        yield return Run(UseCallbackSkills());
    }

    /// <summary>A summoning skill needs room in the formation, and a caster that divides itself some health to give.</summary>
    public bool IsAllowedToTrigger() => !HasSummon
        || (GameManager.Instance.monsterManager.CanAddMonster(summonMinion, false) && (!SummonDivideCasterCurrentHp || User.hpTarget > 1));

    /// <summary>Runs a skill before this one; the caster's aim comes back afterwards.</summary>
    public IEnumerator<Wait> UsePrefiredSkill(Skill prefired)
    {
        var user = User;
        var aim = user.target;
        var copy = CopyForUse(prefired, Level);
        if (copy.TargetsSelf)
            user.target = user;
        else if (TargetsParty && copy.Steals)
            AimForAlly(copy);
        yield return Run(copy.UseSkill());
        user.target = aim;
    }

    /// <summary>Runs the skills that follow this one. Where they aim, the caster keeps aiming.</summary>
    public IEnumerator<Wait> UseCallbackSkills()
    {
        var user = User;
        foreach (var template in callbackSkills)
        {
            if (ActivatedViaTrigger(template))
                continue;
            var copy = CopyForUse(template, level);
            if (copy.TargetsSelf)
                user.target = user;
            else if (TargetsParty && copy.Steals)
                AimForAlly(copy);
            else if (copy.ReflectTarget)
                user.target = user.ReflectTarget;
            yield return Run(copy.UseSkill());
        }
    }

    /// <summary>Runs another skill that the caster has learnt.</summary>
    public IEnumerator<Wait> UsePassiveCallbackSkill()
    {
        var user = User;
        if (passiveCallBackSkill is not { counter: false } wanted || user.skills.Find(skill => skill.skillName == wanted.skillName) is not { level: > 0 } own)
            yield break;
        var atEnemy = TargetIsEnemy(user, user.target);
        if (own.TargetsSelf || own.TargetsParty)
            user.target = atEnemy ? user : user.target;
        else if (own.TargetsEnemies && !atEnemy)
            user.target = GameManager.Instance.monsterManager.GetFirstTargetableMonster();
        yield return Run(own.UseSkill());
    }

    private Skill CopyForUse(Skill template, int atLevel)
    {
        var copy = template.Copy();
        copy.caster = caster;
        copy.level = atLevel;
        return copy;
    }

    /// <summary>Steals from an enemy what the friend at whom this skill was aimed shall get.</summary>
    private void AimForAlly(Skill thief)
    {
        var user = User;
        thief.secondaryTarget = user.target;
        user.target = user.target is PlayerCharacter
            ? GameManager.Instance.monsterManager.GetFirstTargetableMonster()
            : GameManager.Instance.GetAlivePlayers().FirstOrDefault();
    }
}
