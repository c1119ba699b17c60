namespace FiveChairs.Game;

// What the game asks for by name. A missing one is noted and, where the game must go on, replaced.
public sealed partial class GameLibrary
{
    private const string PlaceholderItem = "Lettuce";

    /// <summary>The item of this name, else none or lettuce.</summary>
    public Item? GetItem(string name, bool doNotReturnPlaceHolder)
    {
        if (ItemsByName.TryGetValue(name, out var item))
            return item;
        Log.Warning($"ITEM NOT FOUND! {name}");
        return doNotReturnPlaceHolder ? null : ItemsByName.GetValueOrDefault(PlaceholderItem);
    }

    public Item? GetItemById(string itemId, bool doNotReturnPlaceHolder)
    {
        if (ItemsById.TryGetValue(itemId, out var item))
            return item;
        Log.Error($"Failed to fetch an item from GameLibrary: {itemId}");
        return doNotReturnPlaceHolder ? null : ItemsByName.GetValueOrDefault(PlaceholderItem);
    }

    /// <summary>By the name, or the sprite's, in any letter case.</summary>
    public Character? GetMonster(string name)
    {
        if (MonstersByName.TryGetValue(name, out var exact))
            return exact;
        var found = MonsterTypes.Find(monster =>
            monster.Name.Equals(name, StringComparison.OrdinalIgnoreCase) || monster.BaseSpriteName.Equals(name, StringComparison.OrdinalIgnoreCase));
        if (found is null)
            Log.Warning($"MONSTER NOT FOUND! {name}");
        return found;
    }

    public TerrainEffect? GetTerrainEffect(string name) => TerrainEffects.Find(effect => effect.Name == name);

    // Anyone is better than an empty chair.
    public Character? GetPlayerByName(string name) => PlayerTypes.Find(type => type.Name == name) ?? PlayerTypes.GetRandomItem();

    public CharacterClass? GetClassByName(string name) => FindClass(name) ?? PlayerClasses.GetRandomItem();

    public CharacterRace? GetRaceByName(string name) => PlayerRaces.Find(race => race.Name == name) ?? PlayerRaces.GetRandomItem();
}
