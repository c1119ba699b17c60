namespace FiveChairs.Game;

// How hard a quest looks from the notice board.
public sealed partial class Quest
{
    private const int ChristmasMonsterLevel = 12;
    private const float LevelsPerWave = 0.3f;

    public int Level => this switch
    {
        { ManualLevel: > 0, SeasonalEvent: ISeasonalEvents.Christmas } => (ISeasonalEvents.Current?.ChristmasMonsterLevel ?? ChristmasMonsterLevel) + ManualLevel - ChristmasMonsterLevel,
        { ManualLevel: > 0 } => GameManager.Instance.NewGamePlusLevelIncrease(ManualLevel),
        { QuestType: QuestType.Slay } => LevelOf(What),
        { QuestType: QuestType.Battle or QuestType.CutScene } => BattleNames is [var first, ..] ? LevelOf(first) : 0,
        { QuestType: QuestType.Waves } => LevelOfWaves,
        { QuestType: QuestType.Collect } => MonstersThatDrop.Select(LevelOf).DefaultIfEmpty(Where?.Level ?? 0).Min(),
        { QuestType: QuestType.Rescue or QuestType.Escort or QuestType.Deliver } => Where?.GetHigherLevelOfMonster() ?? 0,
        { QuestType: QuestType.Travel or QuestType.Dungeon } => Where?.Level ?? 0,
        _ => 0,
    };

    private Place? Where => GameLibrary.Instance.GetPlace(WherePlaceName, false);

    private int LevelOfWaves
    {
        get
        {
            var levels = Waves.SelectMany(static wave => wave.Monsters).Select(LevelOf).ToList();
            return levels.Count == 0 ? 0 : (int)MathF.Floor(((Waves.Count * LevelsPerWave) + 1) * (levels.Sum() / levels.Count));
        }
    }

    private static int LevelOf(string monster) => GameLibrary.Instance.FindMonster(monster)?.NGPlusMonsterLevel ?? 0;
}
