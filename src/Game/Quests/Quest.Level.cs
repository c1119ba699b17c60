namespace FiveChairs.Game;

// How hard a quest looks from the notice board.
public sealed partial class Quest
{
    private const int ChristmasMonsterLevel = 12;

    public int Level => this switch
    {
        { ManualLevel: > 0, SeasonalEvent: ISeasonalEvents.Christmas } => WinterLevel + ManualLevel - ChristmasMonsterLevel,
        { ManualLevel: > 0 } => GameManager.Instance.NewGamePlusLevelIncrease(ManualLevel),
        _ => Kind.LevelOf(this),
    };

    // Whoever takes it meets guests of the party's level.
    private int WinterLevel => ISeasonalEvents.Current is not { } season ? ChristmasMonsterLevel
        : IsCurrent ? season.ChristmasMonsterLevel
        : DailyDungeonSize.Current.Level;

    /// <summary>Where it is to be done.</summary>
    internal Place? Where => GameLibrary.Instance.GetPlace(WherePlaceName, returnDefaultIfNull: false);

    internal static int LevelOf(string monster) => GameLibrary.Instance.FindMonster(monster)?.NGPlusMonsterLevel ?? 0;
}
