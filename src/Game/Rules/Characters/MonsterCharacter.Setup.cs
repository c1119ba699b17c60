/*
 * Turns a fresh copy of a monster into one that can fight. InitializeMonster builds the figure,
 * copies skills and critical conditions from the authored lists, and then sets attributes, level,
 * mana and health. Later rounds of the game scale these values through GameManager. Wake and
 * Destroyed frame the monster's life with one event subscription, which drops a forced target that
 * has died.
 */
namespace FiveChairs.Game;

public partial class MonsterCharacter
{
    /// <summary>
    /// Keeps the level as first read, because InitializeMonster overwrites it; a later call would
    /// otherwise scale a level that was already scaled.
    /// </summary>
    private int? _authoredLevel;

    public override void Wake() => Events.DeathStateChanged += CheckTauntTargetAlive;

    public override void Destroyed()
    {
        base.Destroyed();
        Events.DeathStateChanged -= CheckTauntTargetAlive;
    }

    /// <summary>Prepares a fresh copy for battle.</summary>
    public virtual void InitializeMonster()
    {
        Initialize();
        (originalBody, originalSenses, originalMind) = (body, senses, mind);
        basebody = basesenses = basemind = 0;
        isElite |= isQuon2Boss;
        isDead = false;
        turnCounter = 0;
        MakeFigure();
        LearnSkills();
        LearnCriticalConditions();
        ScaleAttributes();
        Level = GetMonsterLevel();
        SetMana(0, instant: true);
        SetHealth(1, instant: true);
        // Health starts at 1 while its target is already the maximum.
        hpTarget = maxHP;
    }

    /// <summary>The level that it should have now.</summary>
    public int GetMonsterLevel()
    {
        var authored = _authoredLevel ??= level;
        // The first rule that applies wins: seasonal event, later round, party average, authored
        // level.
        if (ISeasonalEvents.Current?.MonsterLevelOverride(this) is { } seasonal)
            return seasonal;
        if (GameManager.NewGamePlusRound > 0)
            return GameManager.Instance.NewGamePlusLevelIncreace(authored);
        return scaleMonsterLevel ? GameManager.Instance.levelAvg : authored;
    }

    public override void UpdateMaxMP() => maxMP = 0;

    private void CheckTauntTargetAlive(Character character)
    {
        if (character == ForcedTarget && character.isDead)
            ForcedTarget = null;
    }

    private void LearnSkills()
    {
        var templates = useSkillsFromClass ? characterClass.skills : monsterSkills;
        skills = new(templates.Count);
        for (var i = 0; i < templates.Count; i++)
        {
            // Each monster gets its own copy, since caster and level are written into it.
            var skill = templates[i].Copy();
            skill.caster = this;
            // A skill without a level of its own counts as level 1: with levels 2 and 4 for three
            // skills, the third gets 1.
            skill.level = GameManager.Instance.NewGameMonsterSpellLevel(i < monsterSkillLevels.Count ? monsterSkillLevels[i] : 1);
            skills.Add(skill);
        }
    }

    private void LearnCriticalConditions()
    {
        criticalConditions = [.. monsterCriticalConditions];
        CriticalConditionDamages = [];
        for (var i = 0; i < criticalConditions.Count; i++)
        {
            var condition = criticalConditions[i];
            // Only damaging conditions get an entry. The levels are matched by index: base damage
            // 2 at level 3 passes 6 on to be scaled.
            if (Condition.IsDamagingType(condition.condition))
                CriticalConditionDamages[condition] = GameManager.Instance.NewGameMonsterConditionDamage(condition.BaseDamage * monsterCriticalConditionsLevels[i]);
        }
    }

    private void ScaleAttributes()
    {
        if (GameManager.NewGamePlusRound > 0)
        {
            var session = GameManager.Instance;
            (body, mind, senses) = (session.NewGamePlusStatIncreace(body), session.NewGamePlusStatIncreace(mind), session.NewGamePlusStatIncreace(senses));
        }
        else if (scaleMonsterAttributes)
        {
            // All three become equal, whatever was authored: level 10 gives 3 + 1 = 4, level 1
            // gives 0 + 1 = 1.
            body = mind = senses = (int)MathF.Round(Level / 3f) + 1;
        }
    }
}
