namespace FiveChairs.Game;

/// <summary>What kind of creature a monster is.</summary>
public enum MonsterType
{
    Aerial = 0,
    Beast = 1,
    Boss = 2,
    Dragon = 3,
    Humanoid = 4,
    Insect = 5,
    Mechanical = 6,
    Ooze = 7,
    Pixel = 8,
    Plant = 9,
    Undead = 10,
    Gingerbread = 11,
}
