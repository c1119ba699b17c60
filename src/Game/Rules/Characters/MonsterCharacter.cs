/*
 * Holds a monster's authored data and the state that it carries through a battle. Templates name
 * their skills, conditions, items and shapes as strings; RestoreReferences looks these up in the
 * library and fills the lists of objects beside them, so it must run before anything reads those
 * lists. The type names given to JsonDerivedType are written into the JSON, so changing one makes
 * data saved under the old name unreadable.
 */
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
    public MonsterType monsterType { get; set; }

    [Authored("skills")]
    public List<SkillAtLevel> SkillList { get; set; } = [];

    /// <summary>Its own skills, as templates, and the level of each.</summary>
    public List<Skill> monsterSkills { get; set; } = [];

    /// <summary>
    /// Pairs with monsterSkills by index, so whatever filters one list must filter the other alike.
    /// </summary>
    public List<int> monsterSkillLevels { get; set; } = [];

    [Authored("criticalConditions")]
    public List<ConditionAtLevel> CriticalConditionList { get; set; } = [];

    /// <summary>What its critical hits inflict, as templates, and the level of each.</summary>
    public List<Condition> monsterCriticalConditions { get; set; } = [];

    /// <summary>
    /// Pairs with monsterCriticalConditions by index; a damaging condition's base damage is
    /// multiplied by its level.
    /// </summary>
    public List<int> monsterCriticalConditionsLevels { get; set; } = [];

    /// <summary>
    /// Takes the skills of the character class instead of monsterSkills. Their levels still come
    /// from monsterSkillLevels by index, and are 1 past its end.
    /// </summary>
    [Authored]
    public bool useSkillsFromClass { get; set; }

    [Authored("drops"), Refers("items")]
    public List<string> ItemDropNames { get; set; } = [];

    public List<Item> ItemDrops { get; set; } = [];

    [Authored("vulnerableTo"), Refers("skills")]
    public List<string> VulnerabilityNames { get; set; } = [];

    /// <summary>Skills that are super effective against it.</summary>
    public List<Skill> Vulnerabilities { get; set; } = [];

    /// <summary>
    /// Rounds in one turn, each a skill or a basic attack.
    /// </summary>
    [Authored("attacks")]
    public int numberOfAttacks { get; set; } = 1;

    [Authored("endBoss")]
    public bool isQuon2Boss { get; set; }

    /// <summary>It never shakes this one off.</summary>
    [Authored]
    public Condition.ConditionType cantHealFrom { get; set; }

    /// <summary>
    /// The level follows the party's average, unless a seasonal event or a New Game Plus round sets
    /// it first.
    /// </summary>
    [Authored]
    public bool scaleMonsterLevel { get; set; }

    [Authored]
    public bool scaleMonsterAttributes { get; set; }

    [Authored("shapes"), Refers("monsters")]
    public List<string> ShapeNames { get; set; } = [];

    /// <summary>Other forms that it can take.</summary>
    public List<Character> shapes { get; set; } = [];

    [Authored("says")]
    public ChatCategory chatOnAction { get; set; } = ChatCategory.None;

    [Authored("saysChance")]
    public int chatProbability { get; set; }

    [Authored]
    public string seasonalEvent { get; set; } = "";

    /// <summary>Thinks of its skills in every turn.</summary>
    [Authored("alwaysUsesSkill")]
    public bool useskill { get; set; }

    /// <summary>
    /// Wins over useskill, because CanUseSkills is checked before it.
    /// </summary>
    [Authored("neverUsesSkill")]
    public bool cantusekill { get; set; }

    /// <summary>
    /// At -1 no skill is forced; otherwise it is a place among the skills usable at that moment,
    /// and is ignored when past their end.
    /// </summary>
    [Authored]
    public int useSkillIndex { get; set; } = -1;

    /// <summary>Turns since it last used a skill.</summary>
    public int turnCounter { get; set; }

    /// <summary>Who speaks when it does.</summary>
    public int ChatIndex { get; set; }

    /// <summary>Its death is still being shown.</summary>
    public bool ResolvingDeath { get; protected set; }

    /// <summary>The party member that taunted it.</summary>
    public Character? ForcedTarget { get; set; }

    public bool Targetable { get; protected set; } = true;

    /// <summary>
    /// Read from the name, so renaming a monster can change its pose and its place in the scene.
    /// </summary>
    public override bool isDragon => Name.Contains("Dragon", StringComparison.Ordinal);

    public override bool isKingCookie => Name.Contains("King Cookie", StringComparison.Ordinal);

    /// <summary>
    /// When true, PickSkill takes the first skill whenever it is usable, unless useSkillIndex has
    /// already chosen.
    /// </summary>
    public virtual bool UseFirstSkillIfAble => false;

    public string MonsterTypeLocalized => Texts.Current.Get($"Monster_Type_{monsterType}", "Monsters");

    /// <summary>
    /// With a multiplier of 1, 3 skills, 2 attacks and an AttackMax of 10, this adds 60 + 1 * 2 *
    /// 10 * 3 = 120 to the base. A multiplier of 2 raises the factor only to 1.25.
    /// </summary>
    public override float PowerLevel => BasePowerLevel + (skills.Count * 20)
        + (((_criticalChanceMultiplier * 0.25f) + 0.75f) * numberOfAttacks * AttackMax * 3);

    public override string CharacterName(int howMany) => Texts.Current.Get((howMany < 2 ? "Monster_Name_" : "Monster_Plural_") + Name, "Monsters");

    public override void RestoreReferences(GameLibrary library)
    {
        base.RestoreReferences(library);
        monsterSkills = [.. SkillList.Select(s => library.FindSkill(s.Skill)).OfType<Skill>()];
        // Drops the same unknown names as the line above, which keeps the indexes aligned: A at 2,
        // an unknown at 3 and C at 1 become A, C and 2, 1.
        monsterSkillLevels = [.. SkillList.Where(s => library.FindSkill(s.Skill) is not null).Select(s => s.Level)];
        monsterCriticalConditions = [.. CriticalConditionList.Select(c => library.FindCondition(c.Condition)).OfType<Condition>()];
        monsterCriticalConditionsLevels = [.. CriticalConditionList.Where(c => library.FindCondition(c.Condition) is not null).Select(c => c.Level)];
        ItemDrops = [.. ItemDropNames.Select(library.FindItem).OfType<Item>()];
        Vulnerabilities = [.. VulnerabilityNames.Select(library.FindSkill).OfType<Skill>()];
        shapes = [.. ShapeNames.Select(library.FindMonster).OfType<Character>()];
    }

    public sealed record SkillAtLevel([property: Refers("skills")] string Skill, int Level = 1);

    public sealed record ConditionAtLevel([property: Refers("conditions")] string Condition, int Level = 1);
}
