namespace FiveChairs.Game;

/// <summary>Who says a line. Text sheets name them.</summary>
public enum Speaker
{
    Master = 0,

    /// <summary>Any party member, or the one on the line's chair.</summary>
    Player = 1,
    Monster = 2,

    /// <summary>Somebody beside the table.</summary>
    NPCLeft = 3,
    NPCRight = 4,
    Monster1 = 5,
    Monster2 = 6,
    Monster3 = 7,
    Monster4 = 8,
    Monster5 = 9,
    Monster6 = 10,
    Monster7 = 11,
    Player1 = 12,
    Player2 = 13,
    Player3 = 14,
    Player4 = 15,
    Player5 = 16,

    // The friends who play.
    Bookworm = 17,
    Cheerleader = 18,
    Exchangestudent = 19,
    Goth = 20,
    Hipster = 21,
    Jock = 22,
    Labrat = 23,
    Richkid = 24,
    Rocker = 25,
    Surfer = 26,

    // Whoever plays that class.
    Paladin = 27,
    Cleric = 28,
    Warrior = 29,
    Ninja = 30,
    Barbarian = 31,
    Psion = 32,
    Rogue = 33,
    Hunter = 34,
    Knight = 35,
    Monk = 36,
    Warlock = 37,
    Mage = 38,
    Druid = 39,
}
