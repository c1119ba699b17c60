namespace FiveChairs.Game;

/// <summary>Kinds of things to be found.</summary>
[Flags]
public enum DropType
{
    Nothing = 0,
    Equipment = 1,
    Trinket = 2,
    Usable = 4,
    Charm = 8,
    All = Equipment | Trinket | Usable | Charm,
}
