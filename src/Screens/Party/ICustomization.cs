namespace FiveChairs.Screens;

/// <summary>What the creation screen is open for: a new member, or changing one.</summary>
internal interface ICustomization
{
    /// <summary>The member who is changed.</summary>
    PlayerCharacter? Replaced { get; }

    int Level { get; }

    int Experience { get; }

    bool ShowDeleteButton { get; }

    string HeadingKey { get; }

    string ConfirmTitle { get; }

    string ConfirmMessage { get; }

    string ButtonLook { get; }

    int CostOf(PlayerCharacter preview);

    string AddButtonText(int cost);

    /// <summary>Carries the choice out.</summary>
    /// <returns>Null when it couldn't be.</returns>
    PlayerCharacter? ConfirmAddPlayer(Character person, CharacterClass type, CharacterRace race);
}
