/*
 * Runs a monster's turn, from its opening chat to its last blow. Action counts the turn and then
 * makes numberOfAttacks rounds; in each, WantsToUseSkill decides between UseSkill and Attack.
 * Attack finds its victim through GetRandomTarget, where confusion comes before taunt and taunt
 * before threat, and the blow plays through PlayAttackAnimation. The rounds share turnCounter,
 * which Action raises and UseSkill clears, so a skill in one round lowers the odds of another in
 * the next.
 */
namespace FiveChairs.Game;

public partial class MonsterCharacter
{
    private const float SkillChancePerTurn = 0.25f;

    /// <summary>
    /// Rage leaves only basic attacks, even with useskill set, because WantsToUseSkill checks this
    /// first.
    /// </summary>
    protected bool CanUseSkills => skills.Count > 0 && !cantusekill && !HasCondition(Condition.ConditionType.Rage);

    public override IEnumerator<Wait> Action()
    {
        GameManager.Instance.monsterManager.SetMonsterGraphicsDarkening(true);
        // Raised before the early exit, so a turn also counts when the monster is dead or its AI
        // is off; the first turn rolls with 1.
        turnCounter++;
        IBattleMenu.Current?.Close();
        ITargetPrompt.Current?.Hide();
        if (Cheats.DisableEnemyAI || isDead)
            yield break;
        if (chatOnAction != ChatCategory.None)
        {
            MasterManager.Instance?.inBattleChat = true;
            ITableTalk.Current?.RandomChat(chatOnAction, chatProbability, ChatIndex);
            yield return Wait.Seconds(0.5f);
            MasterManager.Instance?.inBattleChat = false;
        }

        yield return Wait.For(SpeedUpIdle());
        for (var i = 0; i < numberOfAttacks; i++)
        {
            if (WantsToUseSkill())
            {
                // Held still for the cast; Pose resumes it when the skill brings its own
                // animation.
                Animation?.Pause();
                yield return Wait.For(UseSkill());
                Animation?.Resume();
            }
            else
            {
                yield return Wait.For(Attack(null));
            }

            // A round can kill the monster or the last party member, so the remaining ones are
            // dropped.
            if (isDead || GameManager.Instance.PlayersAlive() < 1)
                yield break;
        }
    }

    /// <summary>One basic attack; without a victim it picks one.</summary>
    public IEnumerator<Wait> Attack(Character? victim)
    {
        victim ??= GetRandomTarget(null);
        if (victim is not null) // nobody left to hit
            yield return Wait.For(AttackSpecificTarget(victim));
    }

    public IEnumerator<Wait> AttackSpecificTarget(Character victim)
    {
        // This method is no iterator: strength and effect are drawn when it is called, not when
        // the routine first runs. Hit and sound get the same effect, so they match.
        var strength = Dice.Rules.Range(0.75f, 1.25f);
        var effect = RandomPunchEffect();
        // With wait false the monster returns to idle without waiting for the hit;
        // PlayAttackAnimation still waits for its end before it finishes itself.
        return PlayAttackAnimation(AttackTarget(victim, strength, 0, effect, "", basicAttack: true), wait: false, SoundOfHit(effect));
    }

    /// <summary>A hit of the tutorial's script.</summary>
    public IEnumerator<Wait> TutorialActionAttack(Character? victim, int damage, bool crit)
    {
        if (victim is not null)
            return PlayAttackAnimation(TutorialAttackTarget(victim, damage, crit, RandomPunchEffect(), ""), wait: true, "");
        // The animation plays even without a victim, only with no hit to run.
        Log.Error("Tutorial attack taget not set!");
        return PlayAttackAnimation(null, wait: true, "");
    }

    /// <summary>Whom it attacks: a taunt forces it, threat draws it, confusion blinds it.</summary>
    public virtual Character? GetRandomTarget(Skill? skill)
    {
        var session = GameManager.Instance;
        if (HasCondition(Condition.ConditionType.Confusion))
        {
            var members = session.PlayersAlive();
            // With 4 members and 2 monsters alive, a draw of 4 or more picks a monster; a lower
            // one falls through to a random member, past taunt and threat.
            if (Dice.Rules.Next(0, members + session.monsterManager.MonstersAlive) >= members)
                return session.monsterManager.GetRandomAliveMonster();
        }
        else if (skill is not { TargetRandomEnemy: true })
        {
            // A taunter counts only while alive, unafraid and in the party; otherwise the choice
            // goes on to threat.
            if (ForcedTarget is { isDead: false, isFeared: false } taunter && session.players.Values.Contains(taunter))
                return taunter;
            if (BattleManager.Instance is not { DisableThreat: true })
                return session.players[RandomAggro()];
        }

        return session.GetAlivePlayers().GetRandomItem();
    }

    /// <summary>The chair of a party member; each draws as strongly as its threat. -1 when nobody is left.</summary>
    public int RandomAggro(bool considerUnderCover = true)
    {
        var members = GameManager.Instance.GetAlivePlayers();
        if (considerUnderCover)
        {
            var threats = members.ConvertAll(static member => member.aggro); // 0 under cover
            // Threats 3, 0 and 5 make 8. A draw of 2 drops to -1 at the first member; a draw of 3
            // drops to 0, stays there at the second and reaches -5 at the third. A threat of 0 is
            // thus never drawn.
            if (threats.Sum() is > 0 and var total)
            {
                var drawn = Dice.Rules.Next(0, total);
                for (var i = 0; i < members.Count; i++)
                {
                    drawn -= threats[i];
                    if (drawn < 0)
                        return members[i].position;
                }
            }
        }

        // Comes into play when the threats add up to nothing or considerUnderCover is false;
        // threat then has no say.
        return members.GetRandomItem()?.position ?? -1;
    }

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
        if (aimedAt is not null)
        {
            Pose(skill);
            yield return Wait.For(skill.UseSkill());
            UpdateSprite();
        }

        turnCounter = 0;
    }

    /// <summary>
    /// The effect is only for show, so it draws from Dice.Looks and leaves Dice.Rules, which
    /// decides outcomes, untouched.
    /// </summary>
    private string RandomPunchEffect() =>
        GetPunchEffect(monsterCriticalConditions.Count == 0 ? Condition.ConditionType.None : Dice.Looks.Pick(monsterCriticalConditions).condition);

    private bool WantsToUseSkill()
    {
        // Nerf blocks only this decision; UseSkill itself doesn't ask about it.
        if (!CanUseSkills || HasCondition(Condition.ConditionType.Nerf))
            return false;
        if (useskill)
            return true;
        BattleManager.Instance?.ReseedDice();
        return Dice.Rules.Share() > 1 - (SkillChancePerTurn * turnCounter);
    }

    private bool IsUsable(Skill skill)
    {
        if (!skill.IsActivable || buffs.Exists(buff => buff.Name.Contains(skill.Name, StringComparison.Ordinal)))
            return false;
        var formation = GameManager.Instance.monsterManager;
        // A healing skill for the party waits until some monster is below its full health, as
        // nobody would gain from it before.
        if (skill.TargetsParty && (skill.Heal > 0 || skill.HealPercentage > 0)
            && !formation.GetAllMonsters(false).Exists(static monster => monster.hpTarget < monster.maxHP))
            return false;
        return !skill.HasSummon || formation.CanAddMonster(skill.summonMinion, createBattle: false);
    }

    private Skill? PickSkill(List<Skill> usable)
    {
        if (usable.Count == 0)
            return null;
        if (useSkillIndex >= 0 && useSkillIndex < usable.Count)
            return usable[useSkillIndex];
        // The comparison tells whether the first skill itself passed the filter; if not, a later
        // one has moved up to its place and gets no preference.
        return UseFirstSkillIfAble && usable[0] == skills[0] ? usable[0] : usable.GetRandomItem();
    }

    // False for a skill that can't be aimed at all.
    private bool TryAim(Skill skill, out Character? aimedAt)
    {
        aimedAt = null;
        // Self comes before confusion, so even a confused monster casts on itself what is meant
        // for itself.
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

    /// <summary>
    /// Goes by the lowest health, not the lowest share: 30 of 300 comes before 40 of 40. Null when
    /// the filter leaves nobody, as for a lone monster with TargetOthers.
    /// </summary>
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
