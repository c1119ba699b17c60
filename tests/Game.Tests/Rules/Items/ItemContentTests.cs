/*
 * Checks the things, charms, conditions, terrains and timed buffs in the content folder, and the
 * texts that describe them. Most tests load the real content with ContentFolder or game.UseContent
 * and then either run the content checks over it or use what was loaded in a small fight. A new
 * item or attribute type is therefore tested without a change here. The last test writes its own
 * broken file and looks at the message it gets.
 */
namespace FiveChairs.Game.Tests;

public sealed class ItemContentTests
{
    [Fact]
    public void All_things_keep_their_rules()
    {
        using var game = new TestGame();
        var content = new ContentFolder(TestGame.ContentFolder);
        // The check also runs over monsters, effects, art and audio, so it may report problems
        // that don't belong to this test; IsOurs picks out those that do.
        var problems = new ItemContentCheck(content, TestGame.ContentTexts, DrawnPictures.Has).AddTo(new ContentCheck(content).Things<MonsterCharacter>("monsters")).Things<Effect>("effects")
            .Names("art", DrawnPictures.Has).Names("audio", new SoundLibrary(Path.Combine(TestGame.ContentFolder, "audio")).Names.Contains).TextsIn(TestGame.ContentTexts).Run();
        Assert.DoesNotContain(problems, static problem => IsOurs(problem.ToString()));

        // Each name is matched only from its beginning after a slash, so "charm" also covers
        // folders whose names merely start with it.
        static bool IsOurs(string problem) => new[] { "items", "charm", "furniture", "timed-buffs", "conditions", "terrain", "Items.csv", "Furniture.csv", "DynamicDescriptions.csv" }
            .Any(folder => problem.Contains($"/{folder}", StringComparison.Ordinal));
    }

    [Fact]
    public void Each_gift_and_each_timed_buff_is_described()
    {
        using var game = new TestGame();
        _ = game.Table;
        var content = new ContentFolder(TestGame.ContentFolder);
        // Goes through all values of the enum, so a new attribute type without a description fails
        // here at once.
        IEnumerable<string> texts =
        [
            .. Enum.GetValues<ItemAttributeType>().Select(static type => new ItemAttribute { Type = type, StringValue = About(type) }.Description),
            .. content.Load<TimedGlobalBuff>("timed-buffs").SelectMany(static buff => new[] { buff.GetName, buff.GetDescription, buff.ShortDescription }),
        ];
        Assert.DoesNotContain(texts, Texts.IsMissing);

        // Some descriptions look up what StringValue names, so it has to be something that exists:
        // a monster type, a terrain or, for the rest, a skill.
        static string About(ItemAttributeType type) => type switch
        {
            ItemAttributeType.TauntEnemyType => "Beast",
            ItemAttributeType.AddsTerrainEffect => "Thunderstorm",
            _ => "BigSwing",
        };
    }

    [Theory]
    [InlineData(ItemAttributeType.TauntEnemyType, "Beast", "Reizt: Tier")]
    [InlineData(ItemAttributeType.AddsTerrainEffect, "Thunderstorm", "Bringt mit: Gewitter")]
    public void What_a_thing_brings_is_named_in_the_players_language(ItemAttributeType type, string about, string told)
    {
        using var game = new TestGame();
        // Replaces the texts of the game before the description is read. The names in the content
        // stay English; Beast is only a key, and the player reads Tier.
        game.Scene.Provide(new Texts(TestGame.ContentTexts) { Language = Language.German });
        Assert.Equal(told, new ItemAttribute { Type = type, StringValue = about }.Description);
    }

    [Fact]
    public void Every_consumable_can_be_used()
    {
        using var game = new TestGame().RollFreely();
        var content = new ContentFolder(TestGame.ContentFolder);
        // The game gets copies, so what happens to a condition in the fight doesn't touch the
        // loaded one.
        game.Library.Add(content.Load<Condition>("conditions").Select(static condition => condition.Copy()));
        game.Library.TerrainEffects.AddRange(content.Load<TerrainEffect>("terrain"));
        game.Library.GlobalBuffs.AddRange(content.Load<TimedGlobalBuff>("timed-buffs"));
        game.Catalogue([.. content.Load<Item>("items")]);
        var (mira, rat) = (game.Member(level: 20, body: 9), game.Monster(level: 20, body: 6));
        foreach (var item in game.Library.Items.Where(static item => item.ItemType == ItemType.Usable))
        {
            Bag.Current.AddItemToInventory(item, 1);
            // Things for enemies are used on the rat and all others on Mira herself.
            item.UseItem(mira, item.TargetType == ItemTargetType.TargetEnemies ? rat : mira, showFX: true);
            // One was added and one used, so none may be left. The name in the message tells which
            // item failed.
            Assert.False(Bag.Current.ItemInventory.ContainsKey(item), item.Name);
            // Both fighters are reset after each item, or ailments, fear and wounds would add up
            // and decide how the later ones turn out.
            mira.RemoveAllConditions();
            rat.RemoveAllConditions();
            mira.Fear = 0;
            rat.SetHealth(rat.MaxHP, instant: true);
        }
    }

    [Fact]
    public void A_terrain_calls_a_monster_while_there_is_room()
    {
        using var game = new TestGame().RollFreely();
        // Single also demands that exactly one terrain in the content calls a monster.
        var howl = game.UseContent().TerrainEffects.Single(static effect => effect.Summon is not null);
        game.Member();
        game.Monster();
        game.Finish(game.Battle.ApplyTerrainEffect(howl, isTutor: true));
        Assert.Equal(2, MonsterManager.Current.MonstersAlive);
        // Fills the remaining seats; a negative result means that there was no more room.
        while (MonsterManager.Current.AddMonster(howl.Summon!) >= 0) // it was found by it
        {
        }

        game.Finish(game.Battle.ApplyTerrainEffect(howl, isTutor: true));
        // The table is full with seven, so the second call adds nobody and still has to come to
        // its end.
        Assert.Equal(7, MonsterManager.Current.MonstersAlive);
    }

    [Fact]
    public void A_terrain_passes_an_ailment_on_also_where_nobody_watches()
    {
        using var game = new TestGame().RollFreely();
        var dragon = game.UseContent().TerrainEffects.Single(static effect => effect.TransformCondition);
        var (mira, rat) = (game.Member(), game.Monster());
        game.Inflict(rat, Condition.ConditionType.Poison, damage: 7);
        game.Finish(game.Battle.ApplyTerrainEffect(dragon, isTutor: true));
        // The poison is passed on and not copied: the rat is rid of it and Mira has it.
        Assert.Equal((false, true), (rat.HasAilment, mira.HasCondition(Condition.ConditionType.Poison)));
    }

    /// <summary>
    /// The cases are a fraction where a whole number is needed, a misspelt name, and a skill
    /// without the number of levels it gains.
    /// </summary>
    [Theory]
    [InlineData("""{ "Damage": 0.5 }""", "Damage must be a whole number")]
    [InlineData("""{ "Dammage": 5 }""", "nothing gives \"Dammage\"")]
    [InlineData("""{ "IncreaseOneSkill": "BigSwing" }""", "such as \"BigSwing +1\"")]
    public void Wrong_gifts_are_explained(string gives, string message)
    {
        var file = Path.GetTempFileName();
        // With two dollar signs single braces are plain JSON, and only the doubled ones insert the
        // value.
        File.WriteAllText(file, $$"""{ "name": "Sock", "gives": {{gives}} }""");
        List<ContentProblem> problems = [];
        JsonFiles.Read<Item>(file, problems);
        // Problems are collected in the list, and one mistake must give just one of them.
        Assert.Contains(message, Assert.Single(problems).ToString());
        File.Delete(file);
    }
}
