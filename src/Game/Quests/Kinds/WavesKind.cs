/*
 * Turns each wave into one fight, in the quest's own order, and Quest runs them one after another
 * from FightsWon on.
 */
namespace FiveChairs.Game;

/// <summary>The party wins several fights in a row.</summary>
public sealed class WavesKind : FightKind
{
    private const float LevelsPerWave = 0.3f;

    public override bool WarnsOfRunning => true;

    public override string SignOf(Quest quest) => "quest_slay";

    // The worst comes last.
    public override string? PictureOf(Quest quest) => MonsterPictureOf(quest.Waves.LastOrDefault()?.Monsters.FirstOrDefault() ?? "");

    public override int LevelOf(Quest quest)
    {
        var levels = quest.Waves.SelectMany(static wave => wave.Monsters).Select(Quest.LevelOf).ToList();
        // Levels 7, 7, 8 and 8 in two waves: 30 / 4 is 7 in whole numbers, times 1.6 is 11.2, so
        // 11.
        return levels.Count == 0 ? 0 : (int)MathF.Floor(((quest.Waves.Count * LevelsPerWave) + 1) * (levels.Sum() / levels.Count));
    }

    public override string? NoteOf(Quest quest) => Ahead(quest, quest.Waves.Count);

    /// <summary>
    /// The place makes no difference; scripts count from 1, so the first wave reads
    /// Wave1_BattleStart.
    /// </summary>
    public override IReadOnlyList<QuestFight> FightsAt(Quest quest, string place) =>
    [
        .. quest.Waves.Index().Select(wave => new QuestFight(wave.Item.Monsters)
        {
            Note = Count(wave.Index, quest.Waves.Count),
            Script = $"Wave{wave.Index + 1}_",
        }),
    ];
}
