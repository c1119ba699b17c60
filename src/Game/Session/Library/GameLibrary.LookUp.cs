namespace FiveChairs.Game;

// What the game asks for by name. A missing one is noted and, where the game must go on, replaced.
public sealed partial class GameLibrary
{
    private const string PlaceholderItem = "Lettuce";

    /// <summary>The item of this name, else none or lettuce.</summary>
    public Item? GetItem(string name, bool doNotReturnPlaceHolder)
    {
        if (dicItem.TryGetValue(name, out var item))
            return item;
        Log.Warning($"ITEM NOT FOUND! {name}");
        return doNotReturnPlaceHolder ? null : dicItem.GetValueOrDefault(PlaceholderItem);
    }

    public Item? GetItemById(string itemId, bool doNotReturnPlaceHolder)
    {
        if (itemIds.TryGetValue(itemId, out var item))
            return item;
        Log.Error($"Failed to fetch an item from GameLibrary: {itemId}");
        return doNotReturnPlaceHolder ? null : dicItem.GetValueOrDefault(PlaceholderItem);
    }

    /// <summary>By the name, or the sprite's, in any letter case.</summary>
    public Character? GetMonster(string name)
    {
        if (dicMonster.TryGetValue(name, out var exact))
            return exact;
        var found = monstersTypes.Find(monster =>
            monster.Name.Equals(name, StringComparison.OrdinalIgnoreCase) || monster.spriteName.Equals(name, StringComparison.OrdinalIgnoreCase));
        if (found is null)
            Log.Warning($"MONSTER NOT FOUND! {name}");
        return found;
    }

    public TerrainEffect? GetTerrainEffect(string name) => terrainEffects.Find(effect => effect.Name == name);

    // Anyone is better than an empty chair.
    public Character? GetPlayerByName(string name) => playersTypes.Find(type => type.Name == name) ?? playersTypes.GetRandomItem();

    public CharacterClass? GetClassByName(string name) => FindClass(name) ?? playersClass.GetRandomItem();

    public CharacterRace? GetRaceByName(string name) => playersRaces.Find(race => race.Name == name) ?? playersRaces.GetRandomItem();
}
