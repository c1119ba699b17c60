/*
 * Groups the content's non-seasonal quests by the first two characters of their names and limits,
 * group by group, how many foes of a quest were already met in an earlier one.
 */
namespace FiveChairs.Game.Tests;

public sealed class QuestVarietyTests
{
    private const int MostRepeats = 2;

    /// <summary>New jobs bring new faces: at most two of those whom a chapter's quests ask to fight have been in an earlier one.</summary>
    [Fact]
    public void Chapters_rarely_send_for_the_same_monster_twice()
    {
        using var game = new TestGame();
        var library = game.UseContent();
        var chapters = library.GetAllQuests().Where(static quest => quest.SeasonalEvent.Length == 0).GroupBy(static quest => quest.Name[..2]);
        Assert.NotEmpty(chapters);
        Assert.All(chapters, chapter =>
        {
            var met = new HashSet<string>();
            // HashSet.Add returns false for a name met before, so a monster in three quests of a
            // chapter counts as two repeats. Distinct keeps a quest from repeating its own.
            var repeats = chapter.SelectMany(quest => Foes(library, quest).Distinct().Where(name => !met.Add(name)).ToList()).ToList();
            Assert.True(repeats.Count <= MostRepeats, $"{chapter.Key} repeats {string.Join(", ", repeats)}; {MostRepeats} are enough");
        });
    }

    /// <summary>
    /// A Slay quest with an empty What falls through to the last arm.
    /// </summary>
    private static List<string> Foes(GameLibrary library, Quest quest) => quest.QuestType switch
    {
        QuestType.Slay when quest.What.Length > 0 => [quest.What],
        QuestType.Rescue => library.Places.Find(place => place.Name == $"{quest.WherePlace}")?.Monsters ?? [],
        _ => [.. quest.MonstersThatDrop, .. quest.BattleNames, .. quest.Waves.SelectMany(static wave => wave.Monsters)],
    };
}
