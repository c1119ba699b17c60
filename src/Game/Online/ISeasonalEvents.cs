namespace FiveChairs.Game;

/// <summary>The event of the season, such as the winter one.</summary>
public interface ISeasonalEvents
{
    static ISeasonalEvents? Current => Scene.Current.Find<ISeasonalEvents>();

    const string Christmas = "Christmas";

    static bool ChristmasActive => Current?.ActiveSeasonalEventId == Christmas;

    /// <summary>Empty while none runs.</summary>
    string ActiveSeasonalEventId { get; }

    /// <summary>Of the winter event, for this player.</summary>
    int ChristmasMonsterLevel { get; }

    /// <summary>The event's guests become as strong as the party.</summary>
    void SetLevelToParty();

    /// <summary>The level that the event gives to a monster of its own, if it is one.</summary>
    int? MonsterLevelOverride(MonsterCharacter monster);
}
