/*
 * Turns a fresh copy of a monster into one ready to fight. InitializeMonster keeps the original
 * attributes before any scaling, then learns skills and conditions from the templates, and sets
 * level and health last. Wake and Destroyed are a pair around the monster's life: the first
 * listens for deaths so that a taunt ends with its taunter, the second stops listening.
 */
namespace FiveChairs.Game;

public partial class MonsterCharacter
{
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
        (OriginalBody, OriginalSenses, OriginalMind) = (Body, Senses, Mind);
        BaseBody = BaseSenses = BaseMind = 0;
        IsElite |= IsEndBoss;
        IsDead = false;
        TurnCounter = 0;
        MakeFigure();
        LearnSkills();
        LearnCriticalConditions();
        ScaleAttributes();
        Level = GetMonsterLevel();
        SetMana(0, instant: true);
        SetHealth(1, instant: true);
        // Set after SetHealth, so that the monster starts with full health and not with the 1
        // passed there.
        HpTarget = MaxHP;
    }

    /// <summary>The level that it should have now.</summary>
    public int GetMonsterLevel()
    {
        // BaseLevel is read on the first call and kept, so later calls start from the same number.
        var authored = _authoredLevel ??= BaseLevel;
        if (ISeasonalEvents.Current?.MonsterLevelOverride(this) is { } seasonal)
            return seasonal;
        if (GameManager.NewGamePlusRound > 0)
            return GameManager.Instance.NewGamePlusLevelIncrease(authored);
        return ScaleMonsterLevel ? Party.Current.LevelAvg : authored;
    }

    public override void UpdateMaxMP() => MaxMP = 0;

    private void CheckTauntTargetAlive(Character character)
    {
        // Forgets the taunter for good: one that is revived has to taunt again.
        if (character == ForcedTarget && character.IsDead)
            ForcedTarget = null;
    }

    private void LearnSkills()
    {
        var templates = UseSkillsFromClass ? CharacterClass.Skills : MonsterSkills;
        (Skills, _shown) = (new(templates.Count), []);
        for (var i = 0; i < templates.Count; i++)
        {
            // Copied because caster and level are written to it, which must not reach the
            // template.
            var skill = templates[i].Copy();
            skill.Caster = this;
            // Class skills can outnumber the authored levels; those without one start from 1.
            skill.LearntLevel = GameManager.Instance.NewGameMonsterSpellLevel(i < MonsterSkillLevels.Count ? MonsterSkillLevels[i] : 1);
            Skills.Add(skill);
        }
    }

    private void LearnCriticalConditions()
    {
        CriticalConditions = [.. MonsterCriticalConditions];
        CriticalConditionDamages = [];
        for (var i = 0; i < CriticalConditions.Count; i++)
        {
            var condition = CriticalConditions[i];
            if (!Condition.IsDamagingType(condition.Type))
                continue;
            // The level is found by the condition's index, so both lists must stay aligned. A base
            // damage of 4 at level 3 gives 12, before the New Game Plus adjustment.
            var damage = condition.BaseDamage * MonsterCriticalConditionsLevels[i];
            CriticalConditionDamages[condition] = GameManager.Instance.NewGameMonsterConditionDamage(damage);
        }
    }

    private void ScaleAttributes()
    {
        if (GameManager.NewGamePlusRound > 0)
        {
            var session = GameManager.Instance;
            (Body, Mind, Senses) = (session.NewGamePlusStatIncrease(Body), session.NewGamePlusStatIncrease(Mind), session.NewGamePlusStatIncrease(Senses));
        }
        else if (ScaleMonsterAttributes)
        {
            // Level 10 gives 3.33, rounded to 3, plus 1: 4 for each attribute.
            Body = Mind = Senses = (int)MathF.Round(Level / 3f) + 1;
        }
    }
}
