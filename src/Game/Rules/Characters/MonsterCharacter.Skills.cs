/*
 * Lets a monster choose, aim and cast one of its skills. UseSkill filters the skills through
 * IsUsable, has PickSkill choose from the rest and TryAim find a target, and stores that target
 * before the skill runs. Whether to try at all is up to WantsToUseSkill, whose odds grow with
 * turnCounter. UseSkill sets that counter back to 0, except when it falls back to a basic attack.
 */
namespace FiveChairs.Game;

public partial class MonsterCharacter
{
    private const float SkillChancePerTurn = 0.25f;

    protected bool CanUseSkills => skills.Count > 0 && !cantusekill && !HasCondition(Condition.ConditionType.Rage);

    /// <summary>Picks a skill and uses it; attacks when there is none to use.</summary>
    public IEnumerator<Wait> UseSkill()
    {
        var usable = skills.FindAll(IsUsable);
        if (PickSkill(usable) is not { } skill || !TryAim(skill, out var aimedAt))
        {
            yield return Wait.For(Attack(null));
            yield break;
        }

        target = aimedAt;
        // Null means that the skill could be aimed but found nobody: nothing is cast, yet the
        // counter starts again.
        if (aimedAt is not null)
        {
            Pose(skill);
            yield return Wait.For(skill.UseSkill());
            UpdateSprite();
        }

        turnCounter = 0;
    }

    private bool WantsToUseSkill()
    {
        if (!CanUseSkills || HasCondition(Condition.ConditionType.Nerf))
            return false;
        if (useskill)
            return true;
        BattleManager.Instance?.ReseedDice();
        // The roll must beat 0.75 at turnCounter 1, 0.5 at 2 and 0 at 4, so each turn without a
        // skill makes one likelier.
        return Dice.Rules.Share() > 1 - (SkillChancePerTurn * turnCounter);
    }

    private bool IsUsable(Skill skill)
    {
        // A buff whose name contains the skill's name blocks the skill, so an effect that is still
        // running isn't cast again.
        if (!skill.IsActivable || buffs.Exists(buff => buff.Name.Contains(skill.Name, StringComparison.Ordinal)))
            return false;
        var formation = GameManager.Instance.monsterManager;
        if (skill.TargetsParty && (skill.Heal > 0 || skill.HealPercentage > 0)
            && !formation.GetAllMonsters(false).Exists(static monster => monster.hpTarget < monster.maxHP))
            return false;
        return !skill.HasSummon || formation.CanAddMonster(skill.summonMinion, createBattle: false);
    }

    private Skill? PickSkill(List<Skill> usable)
    {
        if (usable.Count == 0)
            return null;
        // The index counts in the filtered list: of skills A, B and C with A unusable, 1 means C.
        if (useSkillIndex >= 0 && useSkillIndex < usable.Count)
            return usable[useSkillIndex];
        return UseFirstSkillIfAble && usable[0] == skills[0] ? usable[0] : usable.GetRandomItem();
    }

    // False for a skill that can't be aimed at all.
    private bool TryAim(Skill skill, out Character? aimedAt)
    {
        aimedAt = null;
        if (skill.TargetsSelf)
            aimedAt = this;
        else if (HasCondition(Condition.ConditionType.Confusion))
            aimedAt = GameManager.Instance.GetRandomTarget(allowBackRow: true);
        else if (skill.TargetsEnemies)
            aimedAt = GetRandomTarget(skill);
        else if (skill.TargetsParty)
            aimedAt = WeakestFriend(skill);
        else
            return false;
        return true;
    }

    private MonsterCharacter? WeakestFriend(Skill skill) => GameManager.Instance.monsterManager.GetAllMonsters(false)
        .Where(monster => monster != this || skill.TargetType != SkillTargetType.TargetOthers)
        .MinBy(static monster => monster.hpTarget);

    private void Pose(Skill skill)
    {
        if (isDragon)
        {
            Show("-breath-", "-breath-01");
        }
        else if (skill.overrideCasterAnimation.Length == 0)
        {
            Show("-attack", "-attack-1");
        }
        else
        {
            Show(skill.overrideCasterAnimation, $"{skill.overrideCasterAnimation}-1");
            Animation?.Resume();
        }
    }
}
