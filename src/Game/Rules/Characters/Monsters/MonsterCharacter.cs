using System.Text.Json.Serialization;

namespace FiveChairs.Game;

/// <summary>An enemy, made from its template for one battle.</summary>
[JsonDerivedType(typeof(EndBossCharacter), "endBoss")]
[JsonDerivedType(typeof(KingCookieBossCharacter), "bossInPieces")]
[JsonDerivedType(typeof(KingCookieSubCharacter), "bossPiece")]
[JsonDerivedType(typeof(PlayerSummon), "summon")]
public partial class MonsterCharacter : Character
{
    [Authored("type")]
    public MonsterType MonsterType { get; set; }

    [Authored("skills")]
    public List<SkillAtLevel> SkillList { get; set; } = [];

    /// <summary>Its own skills, as templates, and the level of each.</summary>
    public List<Skill> MonsterSkills { get; set; } = [];

    public List<int> MonsterSkillLevels { get; set; } = [];

    [Authored("criticalConditions")]
    public List<ConditionAtLevel> CriticalConditionList { get; set; } = [];

    /// <summary>What its critical hits inflict, as templates, and the level of each.</summary>
    public List<Condition> MonsterCriticalConditions { get; set; } = [];

    public List<int> MonsterCriticalConditionsLevels { get; set; } = [];

    [Authored]
    public bool UseSkillsFromClass { get; set; }

    [Authored("drops"), Refers("items")]
    public List<string> ItemDropNames { get; set; } = [];

    public List<Item> ItemDrops { get; set; } = [];

    [Authored("vulnerableTo"), Refers("skills")]
    public List<string> VulnerabilityNames { get; set; } = [];

    /// <summary>Skills that are super effective against it.</summary>
    public List<Skill> Vulnerabilities { get; set; } = [];

    [Authored("attacks")]
    public int NumberOfAttacks { get; set; } = 1;

    [Authored("endBoss")]
    public bool IsEndBoss { get; set; }

    /// <summary>It never shakes this one off.</summary>
    [Authored]
    public Condition.ConditionType CantHealFrom { get; set; }

    [Authored]
    public bool ScaleMonsterLevel { get; set; }

    [Authored]
    public bool ScaleMonsterAttributes { get; set; }

    [Authored("shapes"), Refers("monsters")]
    public List<string> ShapeNames { get; set; } = [];

    /// <summary>Other forms that it can take.</summary>
    public List<Character> Shapes { get; set; } = [];

    [Authored("says")]
    public ChatCategory ChatOnAction { get; set; } = ChatCategory.None;

    [Authored("saysChance")]
    public int ChatProbability { get; set; }

    [Authored]
    public string SeasonalEvent { get; set; } = "";

    /// <summary>Thinks of its skills in every turn.</summary>
    [Authored]
    public bool AlwaysUsesSkill { get; set; }

    [Authored]
    public bool NeverUsesSkill { get; set; }

    [Authored]
    public int UseSkillIndex { get; set; } = -1;

    /// <summary>Turns since it last used a skill.</summary>
    public int TurnCounter { get; set; }

    /// <summary>How often it has changed its shape.</summary>
    public int ShapesWorn { get; set; }

    /// <summary>Who speaks when it does.</summary>
    public int ChatIndex { get; set; }

    /// <summary>Its death is still being shown.</summary>
    public bool ResolvingDeath { get; protected set; }

    /// <summary>The party member that taunted it.</summary>
    public Character? ForcedTarget { get; set; }

    public bool Targetable { get; set; } = true;

    public override bool IsDragon => MonsterType == MonsterType.Dragon;

    public override bool IsKingCookie => Name.Contains("King Cookie", StringComparison.Ordinal);

    public virtual bool UseFirstSkillIfAble => false;

    public string MonsterTypeLocalized => Texts.Current.Get($"Monster_Type_{MonsterType}", "Monsters");

    public override float PowerLevel => BasePowerLevel + (Skills.Count * 20)
        + (((CriticalChanceMultiplier * 0.25f) + 0.75f) * NumberOfAttacks * AttackMax * 3);

    public override string CharacterName(int howMany) => Texts.Current.Get((howMany < 2 ? "Monster_Name_" : "Monster_Plural_") + Name, "Monsters");

    public override void RestoreReferences(GameLibrary library)
    {
        base.RestoreReferences(library);
        MonsterSkills = [.. SkillList.Select(s => library.FindSkill(s.Skill)).OfType<Skill>()];
        MonsterSkillLevels = [.. SkillList.Where(s => library.FindSkill(s.Skill) is not null).Select(s => s.Level)];
        MonsterCriticalConditions = [.. CriticalConditionList.Select(c => library.FindCondition(c.Condition)).OfType<Condition>()];
        MonsterCriticalConditionsLevels = [.. CriticalConditionList.Where(c => library.FindCondition(c.Condition) is not null).Select(c => c.Level)];
        ItemDrops = [.. ItemDropNames.Select(library.FindItem).OfType<Item>()];
        Vulnerabilities = [.. VulnerabilityNames.Select(library.FindSkill).OfType<Skill>()];
        Shapes = [.. ShapeNames.Select(library.FindMonster).OfType<Character>()];
    }

    /// <param name="AtHalf">It is kept for the second half of the fight, and opens it.</param>
    public sealed record SkillAtLevel([property: Refers("skills")] string Skill, int Level = 1, bool AtHalf = false);

    public sealed record ConditionAtLevel([property: Refers("conditions")] string Condition, int Level = 1);
}
