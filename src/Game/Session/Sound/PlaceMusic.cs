namespace FiveChairs.Game;

/// <summary>What kind of music a place has.</summary>
public enum PlaceMusic
{
    Forest,
    Plains,
    Village,
    Dungeon,
    Gloomy,
    BigTown,
    Desert,
    Credits,
    Tavern,
    Oriental,
}
