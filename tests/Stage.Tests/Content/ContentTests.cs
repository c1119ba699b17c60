/*
 * Checks how ContentFolder reads JSON files into lists of named things and how ContentCheck finds
 * what is wrong with them. Each test writes files to a temporary folder of its own, loads a kind
 * by its folder name and compares things and problems. Load gathers mistakes in Problems instead
 * of throwing. ContentCheck goes further: it follows the references declared on the records at the
 * end of the class, tests ranges and text files, and returns all problems from Run.
 */
namespace FiveChairs.Stage.Tests;

public sealed class ContentTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("content").FullName;

    private enum Size
    {
        Small,
        Large,
    }

    [Fact]
    public void Files_hold_one_thing_or_several()
    {
        // Comments and a comma after the last entry are allowed, a file may hold a list or a
        // single object, and folders below the kind are read as well.
        Write("monsters/b.json", "[{\"name\": \"bat\", \"size\": \"Large\"}, {\"name\": \"owl\", /* quiet */ \"skills\": [\"hoot\"],}]");
        Write("monsters/marsh/a.json", "// first fight\n{\"name\": \"rat\"}");

        var content = new ContentFolder(_folder);
        var monsters = content.Load<Monster>("monsters");

        Assert.Empty(content.Problems);
        Assert.Equal(["bat", "owl", "rat"], monsters.Select(monster => monster.Name));
        Assert.Equal(Size.Large, monsters[0].Size);
        // The second Load gives the very same list, so callers share it and a change to it would
        // be seen by all of them.
        Assert.Same(monsters, content.Load<Monster>("monsters"));
    }

    /// <summary>
    /// Has settable properties where Monster has constructor parameters, so that values set through
    /// [Authored] are covered too.
    /// </summary>
    private sealed class Chest : INamed
    {
        public string Name { get; set; } = "";

        [Authored]
        public Size Size { get; set; }
    }

    /// <summary>
    /// Capitals don't matter, but only names are taken: 1 is refused although it is the number
    /// behind Large.
    /// </summary>
    [Theory]
    [InlineData("\"Large\"", true)]
    [InlineData("\"large\"", true)]
    [InlineData("\"Huge\"", false)]
    [InlineData("1", false)]
    [InlineData("null", false)]
    public void An_authored_choice_is_written_by_its_name(string size, bool isRight)
    {
        Write("chests/a.json", $$"""{"name": "oak", "size": {{size}}}""");

        var content = new ContentFolder(_folder);
        var chests = content.Load<Chest>("chests");

        if (isRight)
            Assert.Equal(Size.Large, Assert.Single(chests).Size);
        else
            Assert.Contains("size has a value of the wrong kind", Assert.Single(content.Problems).Message, StringComparison.Ordinal);
    }

    [Fact]
    public void A_kind_read_ahead_is_the_same()
    {
        Write("monsters/a.json", "{\"name\": \"rat\"}");
        Write("monsters/b.json", "{\"name\": \"rat\"}");
        Write("monsters/c.json", "{");

        var content = new ContentFolder(_folder);
        content.Prepare<Monster>("monsters");
        content.Prepare<Monster>("dragons");

        Assert.Equal("rat", Assert.Single(content.Load<Monster>("monsters")).Name);
        Assert.Empty(content.Load<Monster>("dragons"));
        // The broken c.json is found while reading, and the second rat of b.json only when the
        // things are put together, so it comes later; the rat of a.json is kept. A kind without a
        // folder is a problem as well, but gives an empty list.
        Assert.Equal(["c.json", "b.json", "dragons"], content.Problems.Select(problem => Path.GetFileName(problem.File)));
    }

    [Theory]
    [InlineData("{\n\"name\": \"rat\",\n\"helth\": 3\n}", 3, "unknown field \"helth\"")]
    [InlineData("{\n\"size\": \"Small\"\n}", 3, "lacks 'name'")]
    [InlineData("{\n\"name\": \"rat\",\n\"name\": \"bat\"\n}", 3, "name")]
    [InlineData("{\n\"name\": \"rat\",\n\"size\": \"Huge\"\n}", 3, "size has a value of the wrong kind")]
    [InlineData("{\n\"name\": null\n}", 2, "null")]
    [InlineData("{\n\"name\": \"rat\",\n\"skills\": \"bite\"\n}", 3, "must be a list")]
    [InlineData("{\n\"name\": \"rat\"\n}\n{}", 4, "")]
    [InlineData("{\n\"name\": \"rat\"\n", 3, "")]
    [InlineData("", 1, "is empty")]
    public void A_mistake_costs_only_its_file_and_is_named_with_its_line(string json, int line, string message)
    {
        Write("monsters/a.json", json);
        Write("monsters/b.json", "{\"name\": \"bat\"}");

        var content = new ContentFolder(_folder);
        // The sound file beside it must still be loaded.
        Assert.Equal("bat", Assert.Single(content.Load<Monster>("monsters")).Name);

        var problem = Assert.Single(content.Problems);
        Assert.EndsWith("a.json", problem.File, StringComparison.Ordinal);
        Assert.Equal(line, problem.Line);
        Assert.Contains(message, problem.Message, StringComparison.Ordinal);
    }

    [Fact]
    public void The_check_lists_all_problems_in_one_go()
    {
        Write("skills/bite.json", "{\"name\": \"bite\"}");
        Write("monsters/a.json", "[{\n\"name\": \"rat\", \"skills\": [\"bite\"], \"sprite\": \"\", \"luck\": 100},\n{\"name\": \"bat\",\n\"skills\": [\"bite\",\n\"bight\"],\n"
            + "\"loot\": [{\"item\": \"pearl\"}],\n\"sprite\": \"bat\", \"luck\": 100.5 }]");
        Write("monsters/b.json", "{\"name\": \"rat\"}");
        Write("texts/Monsters.csv", "key,en\nMonster_rat,Rat\nMonster_rat,Rat\n");

        var problems = new ContentCheck(new ContentFolder(_folder))
            .Things<Skill>("skills")
            .Things<Monster>("monsters", monster => monster.Name == "rat" ? ["too small"] : [])
            .Names("art", name => name == "bat-idle-1")
            .TextsIn(new TextFolder(Path.Combine(_folder, "texts")))
            .Run();

        // The order is part of the test: first what loading found, then references and ranges by
        // line, then the rule passed in, and the text files last. "too small" comes once, for
        // a.json, because the rat of b.json was dropped as a duplicate.
        Assert.Equal(
        [
            "monsters/b.json:1: the name \"rat\" is taken by another of content/monsters",
            "monsters/a.json:3: name \"Monster_bat\" is not in content/texts/Monsters",
            "monsters/a.json:5: skills \"bight\" is not in content/skills",
            "monsters/a.json:6: item \"pearl\" is not in content/items",
            "monsters/a.json:7: luck is 100.5, must be from 0 to 100",
            "monsters/a.json:2: too small",
            "texts/Monsters.csv:3: \"Monster_rat\" stands here a second time; keep one of the two",
        ], problems.Select(problem => problem.ToString().Replace(_folder + Path.DirectorySeparatorChar, "", StringComparison.Ordinal)));
    }

    [Fact]
    public void What_stands_in_a_file_with_a_mistake_is_not_missing()
    {
        // The unknown field makes this file fail, but its name still counts as known. Otherwise
        // the monster's "bite" would be reported as a second problem, which only follows from the
        // first.
        Write("skills/bite.json", "{\"name\": \"bite\", \"teeth\": 3}");
        Write("monsters/a.json", "{\"name\": \"rat\", \"skills\": [\"bite\"]}");

        // All names of texts are accepted, so the missing text file adds no problem.
        var problems = new ContentCheck(new ContentFolder(_folder)).Things<Skill>("skills").Things<Monster>("monsters").Names("texts/Monsters", static _ => true).Run();

        Assert.Contains("unknown field \"teeth\"", Assert.Single(problems).Message, StringComparison.Ordinal);
    }

    public void Dispose() => Directory.Delete(_folder, true);

    private void Write(string file, string content)
    {
        var path = Path.Combine(_folder, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!); // always in a folder
        File.WriteAllText(path, content);
    }

    private sealed record Skill(string Name) : INamed;

    /// <summary>
    /// Sits inside Monster, so its reference is only found if the check also goes into nested
    /// things.
    /// </summary>
    private sealed record Loot([Refers("items")] string Item);

    /// <summary>
    /// Parameters with a default may be left out of a file; Name has none, which gives the "lacks
    /// 'name'" problem. A pattern is filled before the lookup: for "bat" the text Monster_bat and
    /// the picture bat-idle-1 must exist.
    /// </summary>
    private sealed record Monster(
        [Refers("texts/Monsters", Pattern = "Monster_{0}")] string Name,
        Size Size = Size.Small,
        [Refers("skills")] string[]? Skills = null,
        [Refers("art", Pattern = "{0}-idle-1")] string? Sprite = null,
        Loot[]? Loot = null,
        [MinMaxRange(0, 100)] float Luck = 0) : INamed;
}
