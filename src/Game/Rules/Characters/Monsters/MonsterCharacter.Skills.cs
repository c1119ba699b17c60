namespace FiveChairs.Game;

public partial class MonsterCharacter
{
    private const float SkillChancePerTurn = 0.25f;

    // What it kept for the second half of the fight, and has shown since.
    private HashSet<string> _shown = [];

    // Whoever strikes several times does that once a turn: nobody healthy should fall before he could act on it.
    private bool _hasSurprised;

    protected void CountTurn()
    {
        TurnCounter++;
        _hasSurprised = false;
    }

    protected bool CanUseSkills => Skills.Count > 0 && !NeverUsesSkill && !HasCondition(Condition.ConditionType.Rage);

    /// <summary>Picks a skill and uses it; attacks when there is none to use.</summary>
    public IEnumerator<Wait> UseSkill()
    {
        var usable = Skills.FindAll(IsUsable);
        if (PickSkill(usable) is not { } skill || !TryAim(skill, out var aimedAt))
        {
            yield return Wait.For(Attack(null));
            yield break;
        }

        Target = aimedAt;
        if (aimedAt is not null)
        {
            if (BattleManager.Instance?.Pace.Announces(skill) != false)
            {
                BattleEvents.Current.SkillAnnounced.Tell(listener => listener(this, skill));
                yield return Wait.For(LetFollow());
            }

            if (HasCondition(Condition.ConditionType.Confusion) && !skill.TargetsSelf && skill.TargetsEnemies == aimedAt is MonsterCharacter)
                ShowConfusion();
            Pose(skill);
            yield return Wait.For(skill.UseSkill());
            if (!DelayManager.Instance.HasVolleyAfter)
                yield return Wait.For(LetFollow());
            UpdateSprite();
        }

        TurnCounter = 0;
        _shown.Add(skill.Name);
        _hasSurprised |= IsKeptForHalf(skill);
    }

    // The name is read before the blow, and what came of it before the next one strikes.
    private static IEnumerator<Wait> LetFollow()
    {
        if (IBattleView.Current is not null)
            yield return Wait.Seconds(DelayManager.Instance.EnemySkillDelay);
    }

    private bool WantsToUseSkill()
    {
        if (!CanUseSkills || HasCondition(Condition.ConditionType.Nerf))
            return false;
        if (AlwaysUsesSkill || Skills.Exists(OpensSecondHalf))
            return true;
        BattleManager.Instance?.ReseedDice();
        return Dice.Rules.Share() > 1 - (SkillChancePerTurn * TurnCounter);
    }

    private bool IsUsable(Skill skill)
    {
        if (!skill.IsActivable || Buffs.Exists(buff => buff.Name.Contains(skill.Name, StringComparison.Ordinal)))
            return false;
        if (IsKeptForHalf(skill) && (!IsHalfGone || _hasSurprised))
            return false;
        var formation = MonsterManager.Current;
        if (skill.TargetsParty && (skill.Heal > 0 || skill.HealPercentage > 0)
            && !formation.GetAllMonsters(includingDead: false).Exists(static monster => monster.HpTarget < monster.MaxHP))
            return false;
        return !skill.HasSummon || formation.CanAddMonster(skill.SummonMinion, createBattle: false);
    }

    /// <summary>What it does only once half of its health is gone.</summary>
    public List<Skill> SecondHalf => Skills.FindAll(IsKeptForHalf);

    /// <summary>The same in words, as long as it is still to come.</summary>
    public string SecondHalfAhead => IsHalfGone ? "" : SecondHalfNews;

    /// <summary>The same, and once half is gone, what is new.</summary>
    public string SecondHalfNews => SecondHalf is { Count: > 0 } kept
        ? Texts.Current.Get(IsHalfGone ? "Battle_Half_Now" : "Battle_Half_Ahead", parameters: Helper.Listed(kept.Select(static skill => skill.SkillName)))
        : "";

    private bool IsHalfGone => HpTarget * 2 <= MaxHP;

    private bool IsKeptForHalf(Skill skill) => SkillList.Exists(own => own.AtHalf && own.Skill == skill.Name);

    protected bool OpensSecondHalf(Skill skill) => IsHalfGone && IsKeptForHalf(skill) && !_shown.Contains(skill.Name);

    private Skill? PickSkill(List<Skill> usable)
    {
        if (usable.Count == 0)
            return null;
        if (UseSkillIndex >= 0 && UseSkillIndex < usable.Count)
            return usable[UseSkillIndex];
        if (usable.Find(OpensSecondHalf) is { } surprise)
            return surprise;
        return UseFirstSkillIfAble && usable[0] == Skills[0] ? usable[0] : usable.GetRandomItem();
    }

    // False for a skill that can't be aimed at all.
    private bool TryAim(Skill skill, out Character? aimedAt)
    {
        aimedAt = null;
        if (skill.TargetsSelf)
            aimedAt = this;
        else if (HasCondition(Condition.ConditionType.Confusion))
            aimedAt = Party.Current.GetRandomTarget(allowBackRow: true);
        else if (skill.TargetsEnemies)
            aimedAt = GetRandomTarget(skill);
        else if (skill.TargetsParty)
            aimedAt = WeakestFriend(skill);
        else
            return false;
        return true;
    }

    private MonsterCharacter? WeakestFriend(Skill skill) => MonsterManager.Current.GetAllMonsters(includingDead: false)
        .Where(monster => monster != this || skill.TargetType != SkillTargetType.TargetOthers)
        .MinBy(static monster => monster.HpTarget);

    private void Pose(Skill skill)
    {
        if (IsDragon)
        {
            Show("-breath-", "-breath-01");
        }
        else if (skill.OverrideCasterAnimation.Length == 0)
        {
            Show("-attack", "-attack-1");
        }
        else
        {
            Show(skill.OverrideCasterAnimation, $"{skill.OverrideCasterAnimation}-1");
            Animation?.Resume();
        }
    }
}
