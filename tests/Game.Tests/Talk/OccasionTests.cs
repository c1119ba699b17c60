/*
 * Looks for values of ChatCategory that nothing brings about. It reads the source files as text
 * and collects the names used there, adds those that monsters, skills, places, player types and
 * dungeon events announce in the content, and fails for any enum name left over.
 */
using System.Text.RegularExpressions;

namespace FiveChairs.Game.Tests;

public partial class OccasionTests
{
    [Fact]
    public void Every_occasion_for_a_remark_comes_about()
    {
        using var game = new TestGame();
        game.UseContent();
        var library = GameLibrary.Instance;
        // Two files are skipped, so a category named in them alone is still reported.
        var code = Directory.EnumerateFiles(Path.Combine(TestGame.ContentFolder, "../src"), "*.cs", SearchOption.AllDirectories)
            .Where(static file => Path.GetFileName(file) is not ("ChatCategory.cs" or "ChatCheck.cs"))
            .SelectMany(static file => Occasion().Matches(File.ReadAllText(file)))
            .Select(static name => name.Groups[1].Value);
        var sheet = TestGame.ContentTexts.Sheet(DungeonEventsContainer.Sheet)!; // the game has one
        // Names are compared as exact strings. Hyphens become underscores because an enum name
        // can't contain a hyphen, and a monster that never chats doesn't count.
        string[] announced =
        [
            .. code,
            .. library.MonsterTypes.OfType<MonsterCharacter>().Where(static monster => monster.ChatProbability > 0).Select(static monster => $"{monster.ChatOnAction}"),
            .. library.Skills.Select(static skill => $"{skill.Remark}"),
            .. library.Places.Select(static place => $"{place.MasterAs}"),
            .. library.PlayerTypes.Select(static person => person.Name.Replace('-', '_')),
            .. sheet.Keys.Select(key => sheet.Find(key, "remark") ?? ""),
        ];
        Assert.Empty(Enum.GetNames<ChatCategory>().Except(announced));
    }

    [GeneratedRegex(@"ChatCategory\.(\w+)")]
    private static partial Regex Occasion();
}
