namespace FiveChairs.Game;

/// <summary>The catalogue: every template that content describes, by name. Whoever plays with one makes a copy.</summary>
public sealed partial class GameLibrary
{
    private readonly Dictionary<string, Skill> _skills = [];

    public static GameLibrary Instance => Scene.Current.Service<GameLibrary>();

    /// <summary>The part of it that is read first.</summary>
    public MenuLibrary Menu { get; private init; } = new();

    public List<Skill> Skills { get; } = [];

    public List<Condition> Conditions { get; } = [];

    /// <summary>Those that only effects hand out, such as taunts.</summary>
    public List<Condition> SpecialConditions { get; } = [];

    public List<Item> Items { get; } = [];

    /// <summary>The improved variants among <see cref="Items"/>.</summary>
    public List<Item> GreenItems { get; } = [];

    public Dictionary<string, Item> ItemsByName { get; } = [];

    public Dictionary<string, Item> ItemsById { get; } = [];

    public List<Character> MonsterTypes { get; } = [];

    public Dictionary<string, Character> MonstersByName { get; } = [];

    public List<Character> PlayerTypes => Menu.PlayerTypes;

    public List<CharacterClass> PlayerClasses => Menu.PlayerClasses;

    public List<CharacterRace> PlayerRaces => Menu.PlayerRaces;

    public List<TerrainEffect> TerrainEffects { get; } = [];

    public List<TimedGlobalBuff> GlobalBuffs { get; } = [];

    public List<Goodie> Goodies => Menu.Goodies;

    public List<CraftRecipe> Recipes { get; } = [];

    public List<Coupon> Coupons { get; } = [];

    public List<StoreOffer> Offers => Menu.Offers;

    // For references in content, which its check has tested already: an empty name is nothing.
    public Skill? FindSkill(string name) => _skills.GetValueOrDefault(name);

    public Condition? FindCondition(Condition.ConditionType type) =>
        Conditions.Find(condition => condition.Type == type) ?? SpecialConditions.Find(condition => condition.Type == type);

    public Condition? FindCondition(string name) =>
        name.Length == 0 ? null : Conditions.Find(condition => condition.Name == name) ?? SpecialConditions.Find(condition => condition.Name == name);

    public Item? FindItem(string name) => ItemsByName.GetValueOrDefault(name);

    public Character? FindMonster(string name) => MonstersByName.GetValueOrDefault(name);

    public CharacterClass? FindClass(string name) => Menu.FindClass(name);
}
