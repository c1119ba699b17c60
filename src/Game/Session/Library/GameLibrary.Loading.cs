namespace FiveChairs.Game;

public sealed partial class GameLibrary
{
    /// <summary>Fills the catalogue from the content folder; what is wrong there is listed in the folder's problems.</summary>
    public static GameLibrary Load(ContentFolder content)
    {
        // The largest kinds are read side by side.
        content.Prepare<Skill>("skills");
        content.Prepare<Item>("items");
        content.Prepare<MonsterCharacter>("monsters");
        content.Prepare<Place>("places");
        content.Prepare<Quest>("quests");
        var library = new GameLibrary();
        library.Add(content.Load<Skill>("skills").Select(static skill => skill.Copy()));
        library.Add(content.Load<Condition>("conditions").Select(static condition => condition.Copy()));
        library.Add(content.Load<CharacterClass>("classes").Select(static type => type.Copy()));
        library.playersRaces.AddRange(content.Load<CharacterRace>("races").Select(static race => race.Copy()));
        library.terrainEffects.AddRange(content.Load<TerrainEffect>("terrain").Select(static effect => effect.Copy()));
        library.AddThings(content);
        library.Add(content.Load<MonsterCharacter>("monsters").Select(static monster => monster.Copy()));
        library.playersTypes.AddRange(content.Load<PlayerCharacter>("players").Select(static player => player.Copy()));
        library.AddWorld(content);
        library.RestoreReferences();
        return library;
    }

    public void Add(IEnumerable<Skill> templates)
    {
        foreach (var skill in templates)
        {
            skills.Add(skill);
            _skills.Add(skill.Name, skill);
        }
    }

    public void Add(IEnumerable<Condition> templates)
    {
        foreach (var condition in templates)
            (condition.specialCondition ? specialConditions : conditions).Add(condition);
    }

    public void Add(IEnumerable<CharacterClass> templates)
    {
        foreach (var type in templates)
        {
            playersClass.Add(type);
            _classes.Add(type.Name, type);
        }
    }

    /// <summary>The most expensive first.</summary>
    public void Add(IEnumerable<Item> templates)
    {
        items.AddRange(templates);
        items.Sort(static (a, b) => b.price.CompareTo(a.price));
        foreach (var item in items)
        {
            if (dicItem.TryAdd(item.Name, item))
                itemIds.Add(item.itemId, item);
        }

        greenItems.Clear();
        greenItems.AddRange(items.Where(static item => item.IsGreen));
    }

    /// <summary>The weakest first.</summary>
    public void Add(IEnumerable<Character> monsters)
    {
        monstersTypes.AddRange(monsters);
        monstersTypes.Sort(static (a, b) => a.level.CompareTo(b.level));
        foreach (var monster in monstersTypes)
            dicMonster.TryAdd(monster.Name, monster);
    }

    /// <summary>Turns the names in all templates into what they name.</summary>
    public void RestoreReferences()
    {
        skills.ForEach(skill => skill.RestoreReferences(this));
        conditions.ForEach(condition => condition.RestoreReferences(this));
        specialConditions.ForEach(condition => condition.RestoreReferences(this));
        items.ForEach(item => item.RestoreReferences(this));
        playersClass.ForEach(type => type.RestoreReferences(this));
        playersRaces.ForEach(race => race.RestoreReferences(this));
        terrainEffects.ForEach(effect => effect.RestoreReferences(this));
        foreach (var place in _places.Values)
            place.RestoreReferences(this);
        monstersTypes.ForEach(monster => monster.RestoreReferences(this));
        playersTypes.ForEach(player => player.RestoreReferences(this));
    }
}
