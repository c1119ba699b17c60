/*
 * Builds the catalogue from the content folder and resolves the references between its templates.
 * Load first has the largest kinds prepared, then adds kind after kind through the Add overloads,
 * which also fill the lists and the indexes by name. RestoreReferences comes last, since a
 * template may name another of a kind that is added later. Classes, races and players come from
 * the menu's library, which has to be loaded from the same folder.
 */
namespace FiveChairs.Game;

public sealed partial class GameLibrary
{
    /// <summary>Fills the catalogue from the content folder; what is wrong there is listed in the folder's problems.</summary>
    public static GameLibrary Load(ContentFolder content) => Load(content, MenuLibrary.Load(content));

    /// <param name="menu">From the same folder.</param>
    public static GameLibrary Load(ContentFolder content, MenuLibrary menu)
    {
        // The largest kinds are read side by side.
        content.Prepare<Skill>("skills");
        content.Prepare<Item>("items");
        content.Prepare<MonsterCharacter>("monsters");
        content.Prepare<Quest>("quests");
        var library = new GameLibrary { Menu = menu };
        library.Add(content.Load<Skill>("skills").Select(static skill => skill.Copy()));
        library.Add(content.Load<Condition>("conditions").Select(static condition => condition.Copy()));
        library.TerrainEffects.AddRange(content.Load<TerrainEffect>("terrain").Select(static effect => effect.Copy()));
        library.AddThings(content);
        library.Add(content.Load<MonsterCharacter>("monsters").Select(static monster => monster.Copy()));
        library.Add(content.Load<Quest>("quests"));
        library.Add(content.LoadIfAny<SecretEncounter>("encounters"));
        library.RestoreReferences();
        return library;
    }

    public void Add(IEnumerable<Skill> templates)
    {
        foreach (var skill in templates)
        {
            Skills.Add(skill);
            // Names must be unique here: Dictionary.Add throws on a second skill of the same name.
            _skills.Add(skill.Name, skill);
        }
    }

    public void Add(IEnumerable<Condition> templates)
    {
        foreach (var condition in templates)
            (condition.SpecialCondition ? SpecialConditions : Conditions).Add(condition);
    }

    public void Add(IEnumerable<CharacterClass> templates) => PlayerClasses.AddRange(templates);

    /// <summary>The most expensive first.</summary>
    public void Add(IEnumerable<Item> templates)
    {
        Items.AddRange(templates);
        // The whole list is sorted again on each call, so later additions fall into place: prices
        // 20 and 500 become 500, 20. Items of equal price have no fixed order.
        Items.Sort(static (a, b) => b.BasePrice.CompareTo(a.BasePrice));
        foreach (var item in Items)
        {
            // When one batch has two items of the same name, the dearer comes first and takes the
            // name; the other stays in Items but gets no entry by name or id. Two names with the
            // same id make ItemsById.Add throw.
            if (ItemsByName.TryAdd(item.Name, item))
                ItemsById.Add(item.ItemId, item);
        }

        // Rebuilt from all items, so a second call doesn't list the earlier ones twice.
        GreenItems.Clear();
        GreenItems.AddRange(Items.Where(static item => item.IsGreen));
    }

    /// <summary>The weakest first.</summary>
    public void Add(IEnumerable<Character> monsters)
    {
        MonsterTypes.AddRange(monsters);
        MonsterTypes.Sort(static (a, b) => a.BaseLevel.CompareTo(b.BaseLevel));
        foreach (var monster in MonsterTypes)
            MonstersByName.TryAdd(monster.Name, monster);
    }

    /// <summary>Turns the names in all templates into what they name.</summary>
    public void RestoreReferences()
    {
        Skills.ForEach(skill => skill.RestoreReferences(this));
        Conditions.ForEach(condition => condition.RestoreReferences(this));
        SpecialConditions.ForEach(condition => condition.RestoreReferences(this));
        Items.ForEach(item => item.RestoreReferences(this));
        Recipes.ForEach(recipe => recipe.RestoreReferences(this));
        // Classes, races and players are the menu's own objects, so this completes what the menu
        // shows too.
        PlayerClasses.ForEach(type => type.RestoreReferences(this));
        PlayerRaces.ForEach(race => race.RestoreReferences(this));
        TerrainEffects.ForEach(effect => effect.RestoreReferences(this));
        MonsterTypes.ForEach(monster => monster.RestoreReferences(this));
        PlayerTypes.ForEach(player => player.RestoreReferences(this));
    }
}
