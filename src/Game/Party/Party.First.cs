namespace FiveChairs.Game;

public sealed partial class Party
{
    // One who takes the blows and one who heals them. Nobody could say no to either.
    private static readonly (string Person, string Class, string Race)[] First =
        [("Player-Jock", "Class-Knight", "Race-Human"), ("Player-Goth", "Class-Cleric", "Race-Elf")];

    /// <summary>Seats two members with whom the first fights can be won, on the first free chairs.</summary>
    public void SeatFirstParty()
    {
        foreach (var (person, type, race) in First)
            CreateNewPlayer(person, type, race, Helper.GetFirstEmptyChair());
    }

    /// <summary>Makes a new member, all by name; none where the library has nobody to offer.</summary>
    public PlayerCharacter? CreateNewPlayer(string person, string type, string race, int chair)
    {
        var library = GameLibrary.Instance;
        return library.GetPlayerByName(person) is { } template && library.GetClassByName(type) is { } ofClass && library.GetRaceByName(race) is { } ofRace
            ? CreateNewPlayer(template, ofClass, ofRace, chair, brannoc: false)
            : null;
    }
}
