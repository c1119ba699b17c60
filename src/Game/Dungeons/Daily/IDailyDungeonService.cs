namespace FiveChairs.Game;

/// <summary>Hears of each daily dungeon that was beaten, and grants diamonds for it.</summary>
public interface IDailyDungeonService
{
    /// <summary>None while nobody grants anything.</summary>
    static IDailyDungeonService? Current => Scene.Current.Find<IDailyDungeonService>();

    /// <summary>Until the next one opens; nothing while one is open.</summary>
    static TimeSpan TimeUntilOpen => Current?.Closed ?? TimeSpan.Zero;

    /// <inheritdoc cref="TimeUntilOpen"/>
    TimeSpan Closed => TimeSpan.Zero;

    /// <returns>The diamonds granted.</returns>
    Task<int> OnDungeonCompleted(int dungeonLevel, int floorCount);
}
