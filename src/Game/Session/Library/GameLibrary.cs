namespace FiveChairs.Game;

/// <summary>The catalogue: every template that content describes, by name. Whoever plays with one makes a copy.</summary>
public sealed partial class GameLibrary
{
    private readonly Dictionary<string, Skill> _skills = [];
    private readonly Dictionary<string, CharacterClass> _classes = [];

    public static GameLibrary Instance => Scene.Current.Service<GameLibrary>();

    public List<Skill> skills { get; } = [];

    public List<Condition> conditions { get; } = [];

    /// <summary>Those that only effects hand out, such as taunts.</summary>
    public List<Condition> specialConditions { get; } = [];

    public List<Item> items { get; } = [];

    /// <summary>The improved variants among <see cref="items"/>.</summary>
    public List<Item> greenItems { get; } = [];

    public Dictionary<string, Item> dicItem { get; } = [];

    public Dictionary<string, Item> itemIds { get; } = [];

    public List<Character> monstersTypes { get; } = [];

    public Dictionary<string, Character> dicMonster { get; } = [];

    public List<Character> playersTypes { get; } = [];

    public List<CharacterClass> playersClass { get; } = [];

    public List<CharacterRace> playersRaces { get; } = [];

    public List<TerrainEffect> terrainEffects { get; } = [];

    public List<TimedGlobalBuff> globalBuffs { get; } = [];

    public List<Goodie> goodies { get; } = [];

    /// <summary>For real money; there are none where nothing is sold for it.</summary>
    public List<PlayFabBundle> Bundles { get; } = [];

    // For references in content, which its check has tested already: an empty name is nothing.
    public Skill? FindSkill(string name) => _skills.GetValueOrDefault(name);

    public Condition? FindCondition(Condition.ConditionType type) =>
        conditions.Find(condition => condition.condition == type) ?? specialConditions.Find(condition => condition.condition == type);

    public Condition? FindCondition(string name) =>
        name.Length == 0 ? null : conditions.Find(condition => condition.Name == name) ?? specialConditions.Find(condition => condition.Name == name);

    public Item? FindItem(string name) => dicItem.GetValueOrDefault(name);

    public Character? FindMonster(string name) => dicMonster.GetValueOrDefault(name);

    public CharacterClass? FindClass(string name) => _classes.GetValueOrDefault(name);
}
