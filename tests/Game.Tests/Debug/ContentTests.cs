/*
 * Holds the content folder against the rules of GameCheck and against the names that the source
 * code uses. Several tests read the .cs files below ../src as plain text, pull names out with the
 * generated regexes at the end of the class and look for them in the loaded content, texts and
 * pictures. Only literals in the shapes those regexes know are found, so a new way of naming a
 * thing in code needs a regex to match. Another test goes the opposite way: it plants mistakes in
 * a copy of the content and expects GameCheck to tell of each.
 */
using System.Text.RegularExpressions;

namespace FiveChairs.Game.Tests;

public partial class ContentTests
{
    [Fact]
    public void All_content_keeps_its_rules()
    {
        using var game = new TestGame();
        Assert.Empty(GameCheck.Run(TestGame.ContentFolder, DrawnPictures.Has));
        // With a picture check that knows no picture there must be problems, the first of them in
        // the skills. This shows that the empty result above does not come from a check that never
        // asks.
        Assert.Contains("content/skills", GameCheck.Run(TestGame.ContentFolder, static _ => false)[0].ToString(), StringComparison.Ordinal);
    }

    [Fact]
    public void Texts_and_pictures_that_code_names_exist()
    {
        var texts = TestGame.ContentTexts;
        // Keys of every sheet together, since a key-like literal does not tell which sheet it
        // belongs to.
        var keys = texts.SheetNames.SelectMany(sheet => texts.Sheet(sheet)?.Keys ?? []).ToHashSet();
        // "System_Quit" may be put together with "_Title".
        var known = keys.Concat(keys.SelectMany(static key => key.Index().Where(static letter => letter.Item == '_').SelectMany(letter => (string[])[key[..letter.Index], key[..(letter.Index + 1)]]))).ToHashSet();
        // The first part of each key in the default sheet, as "Shop" of "Shop_Sell". A literal
        // with underscores counts as a text key only if it starts with one of these, so other
        // names of that shape are not reported.
        var topics = (texts.Sheet(Texts.DefaultSheet)?.Keys ?? []).Select(static key => key.Split('_')[0]).ToHashSet();
        var code = Path.Combine(TestGame.ContentFolder, "../src");
        // Goes line by line so that documentation comments, which may quote names that do not
        // exist, can be skipped; ordinary comments are searched like code. Each hit carries its
        // file, so a failure tells where to look.
        Assert.Empty(
            from file in Directory.EnumerateFiles(code, "*.cs", SearchOption.AllDirectories)
            from line in File.ReadLines(file)
            where !line.Contains("///", StringComparison.Ordinal)
            from name in Names(line)
            select $"{Path.GetRelativePath(code, file)}: {name}");

        // Gives the names in a line that lead nowhere, by three measures. A key handed straight to
        // a text call must stand in the default sheet in full. Any other key-like literal may also
        // be the beginning of a key: with "System_Quit_Title" in the texts, a bare "System_Quit"
        // passes here but fails in Texts.Current.Get. A picture must be drawn, except for
        // Sprite.Plain.
        IEnumerable<string> Names(string line) =>
        [
            .. Text().Matches(line).Select(static match => match.Groups[1].Value).Where(key => texts.Sheet(Texts.DefaultSheet)?.Has(key) != true),
            .. Key().Matches(line).Select(static match => match.Groups[1].Value).Where(key => topics.Contains(key.Split('_')[0]) && !known.Contains(key)),
            .. Picture().Matches(line).Select(static match => match.Groups[1].Value).Where(static picture => picture != Sprite.Plain && !DrawnPictures.Has(picture)),
        ];
    }

    [Fact]
    public void Effects_and_sounds_that_code_names_exist()
    {
        using var game = new TestGame();
        var effects = new ContentFolder(TestGame.ContentFolder).Load<Effect>("effects").Select(static effect => effect.Name).ToHashSet();
        var sounds = new SoundLibrary(Path.Combine(TestGame.ContentFolder, "audio")).Names.ToHashSet();
        // Joined into one string, so documentation comments are searched here too, unlike in the
        // test above.
        var code = string.Concat(Directory.EnumerateFiles(Path.Combine(TestGame.ContentFolder, "../src"), "*.cs", SearchOption.AllDirectories).Select(File.ReadAllText));
        // Assert.Subset takes the larger set first: what exists, then what the code names.
        Assert.Subset(effects, EffectName().Matches(code).Select(static match => match.Groups[1].Value).ToHashSet());
        Assert.Subset(sounds, SoundName().Matches(code).Select(static match => match.Groups[1].Value).ToHashSet());
    }

    [Fact]
    public void Quests_places_things_and_monsters_that_code_names_exist()
    {
        using var game = new TestGame();
        var content = new ContentFolder(TestGame.ContentFolder);
        var quests = content.Load<Quest>("quests").Select(static quest => quest.Name).ToHashSet();
        // ThingName does not tell which kind of thing it has matched, so the names of all four
        // kinds go into one set.
        HashSet<string> known =
        [
            .. quests,
            .. content.Load<Place>("places").Select(static place => place.Name),
            .. content.Load<Item>("items").Select(static item => item.Name),
            .. content.Load<MonsterCharacter>("monsters").Select(static monster => monster.Name),
        ];
        var code = string.Concat(Directory.EnumerateFiles(Path.Combine(TestGame.ContentFolder, "../src"), "*.cs", SearchOption.AllDirectories).Select(File.ReadAllText));
        // A name that is no thing still passes if some text key begins with it.
        var keys = TestGame.ContentTexts.SheetNames.SelectMany(static sheet => TestGame.ContentTexts.Sheet(sheet)?.Keys ?? []).ToList();
        Assert.Empty(
            from match in ThingName().Matches(code)
            let name = match.Groups[1].Value
            where !known.Contains(name) && !keys.Exists(key => key.StartsWith(name, StringComparison.Ordinal)) // or what texts are called by
            select name);
        // Names compared with a quest's name are held against the quests alone, which is stricter
        // than the mixed set above.
        Assert.Subset(quests, QuestName().Matches(code).Select(static match => match.Groups[1].Value).ToHashSet());
    }

    /// <summary>
    /// Each row gives a file, a piece of its text, what to put in its place, and a part of the
    /// problem that must follow: "rat" turned into "rta" has to yield "beasts.json:3: there is no
    /// picture "rta"". The whole table is planted in one copy and checked in one run. A row must
    /// therefore not hide the problem of another, and its piece must still be there after the rows
    /// above it have changed the same file.
    /// </summary>
    [Fact]
    public void Mistakes_in_content_are_told_with_file_and_line()
    {
        (string File, string Right, string Wrong, string Problem)[] mistakes =
        [
            ("monsters/beasts.json", "\"sprite\": \"rat\"", "\"sprite\": \"rta\"", "beasts.json:3: there is no picture \"rta\""),
            ("monsters/beasts.json", "\"level\": 1, \"body\": 2", "\"level\": 0, \"body\": 0", "beasts.json:3: body is 0, must be 1 or more"),
            ("monsters/folk.json", "\"name\": \"Goblin\"", "\"name\": \"Bandit\"", "the name \"Bandit\" is taken by another"),
            ("items/weapons.json", "\"image\": \"item-breadknife\"", "\"image\": \"item-breadnife\"", "weapons.json:3: image \"item-breadnife\" is not in content/art"),
            ("items/weapons.json", "\"slots\": 2", "\"slots\": 30", "slots is 30, must be 1 to 3"),
            ("items/throwables.json", "\"Snowball\"", "\"Snow Ball\"", "content/items: the rules need \"Snowball\""),
            ("conditions/conditions.json", "condition-fx/stun", "condition-fx/stunt", "effect \"condition-fx/stunt\" is not in content/effects"),
            ("terrain/terrain.json", "\"skill-fx/stone\"", "\"skill-fx/stonk\"", "sound \"skill-fx/stonk\" is not in content/audio"),
            ("places/forest.json", "Background_Forest", "Background_Forrest", "there is no picture \"place-forrest\""),
            ("places/forest.json", "\"finds\": \"Book of Rude Rhymes\"", "\"finds\": \"Book of Rude Rimes\"", "secret \"RudeTree\" finds \"Book of Rude Rimes\", which is not in content/items"),
            ("places/forest.json", "\"type\": \"gold\"", "\"type\": \"rumor\"", "secret \"BanditBranch\" is a rumor, which nobody can find"),
            ("places/forest.json", "\"secrets\"", "\"questEffect\": { \"effect\": \"place-bonfire\" }, \"secrets\"", "effect \"place-bonfire\" is not in content/art"),
            ("encounters/on-the-road.json", "\"amount\": 3 },", "\"amount\": 3 }, \"minLevel\": 2,", "minLevel does nothing here"),
            ("encounters/on-the-road.json", "\"place\": \"Place_Bridge\",", "\"place\": \"Place_Bridge\", \"needsQuest\": \"C1MQ01_Slay\",", "needsQuest does nothing here"),
            ("timed-buffs/timed-buffs.json", "\"DungeonCamping\"", "\"Camping\"", "timed-buffs.json:8: type has a value of the wrong kind; must be one of Invalid, ExtraXp"),
            ("furniture/empty-slots.json", "\"slot\": \"Floor\"", "\"slot\": \"Walls\"", "content/furniture: slot Floor needs a piece without a bonus"),
            ("languages.json", "\"Japan\"", "\"Jpan\"", "language \"Jpan\" must be one of English"),
            ("languages.json", "NotoSansKorean", "NotoSansKoran", "font \"NotoSansKoran-Bold.otf\" is not in content/fonts"),
            ("texts/Interface.csv", "\nLanguage_Turkey", "\nLanguage_Turky", "Interface.csv: lacks \"Language_Turkey\""),
            ("texts/Interface.csv", "\nCondition_Burn_Name", "\nCondition_Bur_Name", "\"Condition_Burn_Name\" is not in content/texts/Interface.csv"),
            ("texts/FiveChairs/Chapter6.csv", "C6MQ01_Battle_BattleHalfHP,", "C6MQ01_Battle_HalfHP,", "\"C6MQ01_Battle_BattleHalfHP_1\" is never said without"),
            ("texts/FiveChairs/Chapter1.csv", "\nC1MQ01_Slay_Initial_1,", "\nC1MQ01_Slay_Intial_1,", "lacks \"C1MQ01_Slay_Initial_1\""),
            ("texts/FiveChairs/Chapter1.csv", "\nC1MQ02_Slay_Middle_1,", "\nC1MQ02_Slay_Middle_11,", "\"C1MQ02_Slay_Middle_2\" is never said without"),
            ("texts/FiveChairs/Chapter1.csv", "npc_farmer,NPCLeft", "npc_framer,NPCLeft", "is said by \"npc_framer\", of whom there is no picture"),
            ("texts/Dungeons.csv", "Option_2_1_Reward,[Gold]", "Option_2_1_Reward,[Golt]", "\"DungeonEvent_1_3_Option_2_1_Reward\" gives nothing: \"[Golt][150][300]\""),
            ("texts/Dungeons.csv", "Treasure_2_Attributes,[Treasure][Gold]", "Treasure_2_Attributes,[Treasure][Silver]", "\"Treasure_2_Attributes\" gives nothing"),
            ("texts/Dungeons.csv", "[Roll][Mind][1]", "[Roll][Mind]", "\"DungeonEvent_2_3\" is \"[Roll][Mind]\""),
            ("texts/Monsters/Bosses.csv", "\nBoss_Half_Polite Mummy", "\nBoss_Half_Polite Mumy", "\"Boss_Half_Polite Mumy\" is never said"),
            ("texts/Monsters/Bestiary.csv", "\nMonster_Desc_Rat,", "\nMonster_Desc_Rta,", "lacks \"Monster_Desc_Rat\""),
            ("texts/Places/Campaign.csv", "\nSecret_Name_RudeTree", "\nSecret_Name_RudTree", "lacks \"Secret_Name_RudeTree\""),
            ("texts/Skills.csv", "\nSkill_Upgrade_BigSwing", "\nSkill_Upgrade_BigSwig", "lacks what its next level adds, \"Skill_Upgrade_BigSwing\""),
            ("texts/Skills.csv", "Skill_Name_RighteousGlow", "Skill_Name_RighteousGlo", "lacks its name, \"Skill_Name_RighteousGlow\""),
            ("configuration.json", "\"Kazoo of Kings\"", "\"Kazoo of King\"", "configuration.json: there is no item \"Kazoo of King\""),
            ("configuration.json", "\"@BasicChest\"", "\"@Chest\"", "there is no prize \"@Chest\""),
            ("configuration.json", "\"placementId\": \"Battle\"", "\"placementId\": \"Victory\"", "there is no place for advertisements \"Victory\""),
            ("configuration.json", "\"target\": \"Thief\"", "\"target\": \"Rogue\"", "there is no class \"Rogue\""),
            ("classes/classes.json", "\"BigSwing\"", "\"BigSwig\"", "classes.json:3: skills \"BigSwig\" is not in content/skills"),
        ];
        using var game = new TestGame();
        // The mistakes go into a copy, so the real content stays as it is for other tests.
        var folder = game.NewFolder();
        // Drawings can be left out because DrawnPictures answers for them, and it reads the real
        // art folder, not the copy.
        foreach (var file in Directory.EnumerateFiles(TestGame.ContentFolder, "*", SearchOption.AllDirectories).Where(static file => !file.EndsWith(".svg", StringComparison.Ordinal)))
        {
            // Keeps the subfolders, as the rows name their files by relative path. File.Copy
            // throws if the target exists, so the folder has to start out empty.
            var copy = Path.Combine(folder, Path.GetRelativePath(TestGame.ContentFolder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy) ?? folder);
            File.Copy(file, copy);
        }

        foreach (var (file, right, wrong, _) in mistakes)
        {
            // Read anew for each row, so that several mistakes in one file add up instead of
            // replacing each other.
            var text = File.ReadAllText(Path.Combine(folder, file));
            // Finds the first occurrence only. That is why some rows begin with a line break,
            // which ties the piece to the start of a line, and others carry a neighbouring word.
            var at = text.IndexOf(right, StringComparison.Ordinal);
            // Content that was rewritten shows up here with the row to adapt, not later as a
            // problem that was not found.
            Assert.True(at >= 0, $"{file} has no {right}");
            File.WriteAllText(Path.Combine(folder, file), text[..at] + wrong + text[(at + right.Length)..]);
        }

        var found = string.Join('\n', GameCheck.Run(folder, DrawnPictures.Has));
        // Assert.All goes through the whole table before it fails, so one run lists each missing
        // problem. Further problems, such as those that follow from a planted one, do no harm.
        Assert.All(mistakes, mistake => Assert.Contains(mistake.Problem, found, StringComparison.Ordinal));
    }

    /// <summary>
    /// Takes letters, digits, underscores, slashes and hyphens behind the opening quote, as
    /// condition-fx/stun in CreateEffect("condition-fx/stun"). The quote must follow the bracket at
    /// once, so an interpolated string is passed over.
    /// </summary>
    [GeneratedRegex("""(?:CreateEffect|GetEffectByName|ShowOverTable)\("([\w/-]+)""")]
    private static partial Regex EffectName();

    /// <summary>
    /// Matches in two ways: any literal handed to a call such as GetItem(, and, wherever it stands,
    /// a literal that begins like a quest or a place, as "C1MQ01_Slay" or "Place_Bridge". A brace
    /// ends the match without a result, which leaves out names with a part filled in at run time.
    /// </summary>
    [GeneratedRegex("""(?:(?:Find|Get)(?:Item|ItemById|Monster|Quest|Place)\(|(?="(?:C\d[MS]Q|E\dC\d\w*Q|EndGameQ|Place_\w)))"([^"{]+)(?=")""")]
    private static partial Regex ThingName();

    /// <summary>As in "CurrentQuest is { Name: "…" }" and "IsQuestCompleted("…")".</summary>
    [GeneratedRegex("""(?:Quest\b[^"\r\n]*\bName(?:: (?:not )?| [!=]= )|QuestCompleted\()"([^"{]+)(?=")""")]
    private static partial Regex QuestName();

    /// <summary>
    /// The open ending of the method name lets every call that starts with PlayAudio or PlayMusic
    /// count.
    /// </summary>
    [GeneratedRegex("""Play(?:Audio\w*|Music\w*)\("([\w/-]+)""")]
    private static partial Regex SoundName();

    /// <summary>
    /// What may follow the key is limited, so a call that goes on with some other argument is left
    /// out; Names looks in the default sheet only. The group named 1 puts a window's title where
    /// the other branch has its key, so that Groups[1] serves both.
    /// </summary>
    [GeneratedRegex("""(?:Texts\.Current\.Get|new SimpleButton|Skin\.Text)\("(\w+)"(?:\)|, this|, Texts\.DefaultSheet|, parameters:)|new WindowFrame\("(?<1>\w+)",""")]
    private static partial Regex Text();

    /// <summary>Whatever looks like one: "Shop_Sell", or "Monster_Name_" with a name behind it.</summary>
    [GeneratedRegex("""
        "([A-Z][A-Za-z0-9]*(?:_[A-Za-z0-9]+)+_?)"
        """)]
    private static partial Regex Key();

    /// <summary>
    /// A comma, semicolon or bracket must follow the closing quote, so a name that is continued
    /// with + is not taken for a whole one.
    /// </summary>
    [GeneratedRegex("""(?:new Sprite\(|Picture = )"([\w-]+)"[,;)]""")]
    private static partial Regex Picture();
}
