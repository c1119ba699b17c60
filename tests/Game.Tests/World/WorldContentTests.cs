/*
 * Checks the world's content files: the real ones for broken rules and missing pictures, and small
 * made-up ones to see that WorldCheck notices quests that lead nowhere. WorldCheck is added to a
 * ContentCheck, which is then told the other kinds of things and names that may be referred to,
 * and Run returns the problems of both. The tests compare the text of these problems, which holds
 * file, line and message.
 */
namespace FiveChairs.Game.Tests;

public class WorldContentTests
{
    /// <summary>
    /// A problem belongs to this test if its text contains one of these; others are passed over
    /// here.
    /// </summary>
    private static readonly string[] Ours = ["campaigns/", "places/", "quests/", "monsters/", "classes/", "races/", "players/", "Monsters.csv", "Characters.csv"];

    [Fact]
    public void The_world_keeps_its_rules()
    {
        using var game = new TestGame();
        var content = new ContentFolder(TestGame.ContentFolder);
        var texts = TestGame.ContentTexts;
        // World files refer to skills, items, pictures and sounds, so these have to be made known
        // before Run, or good references would be reported as missing.
        var check = new WorldCheck(content, texts, DrawnPictures.Has).AddTo(new ContentCheck(content))
            .Things<Skill>("skills").Things<Item>("items").Things<Condition>("conditions").Things<TerrainEffect>("terrain")
            .Things<Effect>("effects").Names("art", DrawnPictures.Has).Names("audio", new SoundLibrary(Path.Combine(TestGame.ContentFolder, "audio")).Names.Contains);
        Assert.DoesNotContain(check.Run().Select(problem => problem.ToString()), problem => Ours.Any(folder => problem.Contains(folder, StringComparison.Ordinal)));
    }

    [Fact]
    public void Each_place_and_monster_has_its_picture()
    {
        using var game = new TestGame();
        var content = new ContentFolder(TestGame.ContentFolder);
        var art = Path.Combine(TestGame.ContentFolder, "art");
        // A picture exists as an SVG file or as the name to the left of " = " in the list of
        // variants, so a line "a = b" adds "a".
        var drawn = Directory.EnumerateFiles(art, "*.svg", SearchOption.AllDirectories).Select(Path.GetFileNameWithoutExtension)
            .Concat(File.ReadLines(Path.Combine(art, "variants.txt")).Select(line => line.Split(" = ")[0]))
            .ToHashSet();
        Assert.DoesNotContain(content.Load<Place>("places").Select(place => Place.PictureOf(place.BackgroundImage)), picture => !drawn.Contains(picture));
        Assert.DoesNotContain(content.Load<MonsterCharacter>("monsters").Select(monster => monster.BaseSpriteName), picture => !drawn.Contains(picture));
    }

    /// <summary>
    /// In the first case Second is neither in the campaign nor follows anything. In the second,
    /// Third comes after First and leads back to it, which makes a circle.
    /// </summary>
    [Theory]
    [InlineData("""{ "name": "Second", "type": "Travel" }""", "nobody ever meets it")]
    [InlineData("""{ "name": "Third", "type": "Travel", "previous": "First", "followUp": "First" }""", "go on for ever")]
    public void A_quest_that_leads_nowhere_is_noticed(string quest, string expected)
    {
        using var game = new TestGame();
        var folder = game.NewFolder();
        Write("campaigns", """[{ "name": "Evening", "quests": ["First", "Third"] }]""");
        Write("quests", $$"""[{ "name": "First", "type": "Travel" }, {{quest}}]""");
        var content = new ContentFolder(folder);
        // All pictures are accepted, so none is reported as missing.
        var problems = new WorldCheck(content, TestGame.ContentTexts, static _ => true).AddTo(new ContentCheck(content)).Run().Select(static problem => problem.ToString());
        Assert.Contains("quests.json:1", Assert.Single(problems, problem => problem.Contains(expected, StringComparison.Ordinal)), StringComparison.Ordinal);

        void Write(string kind, string things)
        {
            Directory.CreateDirectory(Path.Combine(folder, kind));
            File.WriteAllText(Path.Combine(folder, kind, $"{kind}.json"), things);
        }
    }
}
