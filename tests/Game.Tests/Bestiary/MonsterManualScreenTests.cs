/*
 * Drives the bestiary screen of a running test game with buttons and keys, as a player would, and
 * reads the titles and parts that are visible. Open starts a campaign, sets kill counts and shows
 * the panel; Manual and Screen then look up what that game holds, so a game must be running before
 * either is used. Tests of what a page tells skip the clicking and build a MonsterManualPage from
 * an entry and a monster, because the kills in the entry decide how much is revealed. Each test
 * disposes its own game.
 */
namespace FiveChairs.Game.Tests;

public class MonsterManualScreenTests
{
    private static MonsterManual Manual => MonsterManual.Current!; // the game has one

    private static MonsterManualScreen Screen => ScreenHelper.Instance.GetScreen<MonsterManualScreen>()!; // and its screen

    /// <summary>
    /// The beaten kinds spread over three index pages, 1-9, 10-19 and 20-29, and the Next button
    /// and the E key must turn them alike, stopping at the last.
    /// </summary>
    [Fact]
    public void The_index_lists_beaten_monsters_by_ten_levels_and_leads_to_their_pages()
    {
        using var game = Open(("Rat", 3), ("Boar", 1), ("Golem", 1), ("Night Dragon", 1), ("DornelGanster1_Tutorial", 1));
        Assert.Equal(("Bestiary: Lv. 1-9", true, false), (game.Read("Title"), Has(game, "Next"), Has(game, "Previous")));
        game.Press("Next");
        Assert.Equal("Bestiary: Lv. 10-19", game.Read("Title"));
        game.Strike(Key.E);
        game.Strike(Key.E); // there is no more
        Assert.Equal("Bestiary: Lv. 20-29", game.Read("Title"));
        Assert.False(Has(game, "Next"));
        // Pressed on the index, this button opens a monster's page, and from there the arrows turn
        // from monster to monster: Boar, then Rat.
        game.Press("IndexButton");
        game.Frame();
        Assert.Equal("Boar", game.Read("Title"));
        game.Press("Next");
        Assert.Equal("Rat", game.Read("Title"));
        // Escape returns to the ten levels that were open before, not to the first ones; only a
        // second Escape closes the panel.
        game.Strike(Key.Escape);
        Assert.Equal("Bestiary: Lv. 20-29", game.Read("Title")); // one step back
        game.Strike(Key.Escape);
        Assert.False(ScreenHelper.Instance.IsPanelActive("Panel-MonsterManual"));
    }

    [Fact]
    public void Whoever_plays_again_reads_why_the_index_counts_from_one()
    {
        using var game = Open(("Rat", 1));
        Assert.False(Has(game, "Bestiary_FirstLevels"));
        SaveManager.Instance.CampaignSave!.NewGamePlus = 1; // begun above
        // The save was changed while the index was showing, so the panel is left and entered again
        // to show it anew.
        ScreenHelper.Instance.Trigger(PanelStates.Back);
        ScreenHelper.Instance.Trigger(PanelStates.Bestiary);
        Assert.True(Has(game, "Bestiary_FirstLevels"));
    }

    /// <summary>
    /// The pages follow each other as Boar, Rat, Ghost, so Next on the Rat leads to the Ghost and
    /// two steps back lead to the Boar.
    /// </summary>
    [Fact]
    public void The_arrows_can_be_reached_and_used_with_keys_alone()
    {
        using var game = Open(("Rat", 1), ("Boar", 1), ("Ghost", 1));
        Screen.Init("Rat");
        game.Frame();
        // The focus is checked before each step, so no key is struck if Next has it already. Eight
        // steps bound the search: an arrow that can't be reached ends in a failed title check
        // instead of an endless loop.
        for (var i = 0; i < 8 && ControllerSelector.Instance.CurrentSelection?.Name != "Next"; i++)
        {
            game.Strike(Key.D);
            game.Advance(0.3f);
        }

        game.Strike(Key.Enter);
        Assert.Equal("Ghost", game.Read("Title"));
        game.Strike(Key.PageUp);
        game.Strike(Key.PageUp);
        Assert.Equal("Boar", game.Read("Title"));
        // The focus is sought again, as turning to the Ghost and two pages back may have moved it.
        for (var i = 0; i < 8 && ControllerSelector.Instance.CurrentSelection?.Name != "Next"; i++)
        {
            game.Strike(Key.D);
            game.Advance(0.3f);
        }

        // The Rat still has the Ghost behind it, so Next must stay focused after its use and be
        // ready for another Enter.
        game.Strike(Key.Enter);
        game.Advance(0.3f);
        Assert.Equal(("Rat", "Next"), (game.Read("Title"), ControllerSelector.Instance.CurrentSelection?.Name)); // one can leaf on
    }

    [Fact]
    public void Keys_reach_every_monster_of_a_long_index()
    {
        using var game = new TestGame().StartCampaign();
        // The list comes from the content, so a new monster below level 10 is tested without a
        // change here. They share the first index page, Lv. 1-9, and no page has to be turned.
        var weak = GameLibrary.Instance.MonsterTypes.OfType<MonsterCharacter>().Where(static monster => monster is { ShowInMonsterManual: true, Level: < 10 }).ToList();
        weak.ForEach(static monster => Manual.GetMonsterInfo(monster.Name)!.KillCount = 1); // content has them
        ScreenHelper.Instance.Trigger(PanelStates.Bestiary);
        game.Advance(0.4f);
        game.Strike(Key.Up); // shows the focus on the first
        var seen = new HashSet<string>();
        // Walks down two columns: notes the left entry, steps right, notes that one, steps back
        // and goes down. It ends when the focus is lost or reaches IndexButton; as a step notes
        // two entries, weak.Count steps are more than a full list needs.
        for (var i = 0; i < weak.Count && ControllerSelector.Instance.CurrentSelection is { Name: not "IndexButton" } focused; i++)
        {
            seen.Add(NameOf(focused));
            game.Strike(Key.Right);
            seen.Add(NameOf(ControllerSelector.Instance.CurrentSelection));
            game.Strike(Key.Left);
            game.Strike(Key.Down); // quicker than the list scrolls
        }

        // Entries are known by their shown text. Whatever else was noted, such as the empty text
        // of a missing button, does no harm, because only names that were not seen count.
        Assert.Empty(weak.Select(static monster => monster.CharacterName(1)).Except(seen));

        static string NameOf(SimpleButton? button) => button?.Object.AllBelow<Label>().FirstOrDefault()?.Text ?? "";
    }

    [Fact]
    public void Without_a_beaten_monster_the_book_is_empty()
    {
        using var game = Open();
        Screen.OpenIndex();
        Assert.True(game.Scene.Root.FindNamed("Bestiary_Empty", hiddenToo: false) is not null);
        Assert.False(Has(game, "Next") || Has(game, "Previous") || Has(game, "IndexButton"));
    }

    /// <summary>
    /// A page can be opened for a monster with no kills, and then E and Q must leave it where it
    /// is.
    /// </summary>
    [Fact]
    public void A_page_looked_up_before_anything_was_beaten_has_no_neighbours()
    {
        using var game = Open();
        Screen.Init("Ghost"); // as from a fight
        game.Strike(Key.E);
        game.Strike(Key.Q);
        Assert.Equal("Ghost", game.Read("Title"));
    }

    [Fact]
    public void The_monster_beaten_last_is_looked_up_first()
    {
        using var game = new TestGame().StartCampaign();
        // The kill goes through StatsCenter instead of a KillCount set by hand, so that the manual
        // also notes who fell last.
        StatsCenter.KilledMonster((MonsterCharacter)GameLibrary.Instance.GetMonster("Ghost")!.Copy()); // content has ghosts
        GameManager.Instance.ToggleMonsterManual();
        game.Frame();
        Assert.Equal("Ghost", game.Read("Title"));
        GameManager.Instance.ToggleMonsterManual();
        Assert.False(ScreenHelper.Instance.IsPanelActive("Panel-MonsterManual"));
    }

    // The ghost has body 4, senses 5 and mind 15.
    [Theory]
    [InlineData(0, "??? ??? ??? ??? ??? ???", "??? ???")]
    [InlineData(3, "198-242 ??? ??? ??? ??? ???", "??? ???")]
    [InlineData(6, "198-242 13 ??? ??? ??? ???", "??? ???")]
    [InlineData(10, "198-242 13 4 ??? ??? ???", "??? ???")]
    [InlineData(15, "198-242 13 4 5 ??? ???", "Boo! ½ Mostly Air 1")]
    [InlineData(21, "198-242 13 4 5 15 2", "Boo! ½ Mostly Air 1")]
    public void A_page_tells_as_much_as_the_party_has_learnt(int kills, string facts, string abilities)
    {
        // The kills 3, 6, 10, 15 and 21 are the sums 1+2, 1+2+3 and so on, and each uncovers more:
        // damage, resistance, then the attributes from lowest to highest. Ten kills show the body
        // of 4, fifteen the senses of 5 and the abilities, twenty-one the mind of 15 and the last
        // figure.
        using var game = Open(("Ghost", kills));
        Screen.Init("Ghost");
        var page = PageOf("Ghost");
        Assert.Equal(facts, $"{page.Damage} {page.DamageResistance} {page.Body} {page.Senses} {page.Mind} {page.Vulnerabilities}");
        Assert.Equal(abilities, string.Join(' ', page.SpecialAbilities.Select(static ability => ability.VisualName)));
        // The description must keep the secret as long as the name does: below 15 kills it is the
        // text for unknown things.
        Screen.ShowAbilityDescription(0);
        Assert.Equal(kills < 15 ? Texts.Current.Get("MonsterManual_Unknown") : "Whoever lacks a strong Mind hides under the table for a while.", game.Read("Description"));
    }

    [Fact]
    public void Conditions_tell_their_damage_and_equal_attributes_come_mind_first()
    {
        using var game = Open();
        var stun = GameLibrary.Instance.FindCondition(Condition.ConditionType.Stun)!; // both are in the content
        var poison = GameLibrary.Instance.FindCondition(Condition.ConditionType.Poison)!;
        // Three equal attributes leave the order to the rule for ties: ten kills reveal the mind,
        // fifteen the senses too, while the body is still hidden.
        var monster = new MonsterCharacter
        {
            Name = "Rat", Body = 3, Senses = 3, Mind = 3, NumberOfAttacks = 2, ScaleMonsterLevel = true,
            MonsterCriticalConditions = [stun, poison], MonsterCriticalConditionsLevels = [1, 5],
            Vulnerabilities = [GameLibrary.Instance.Skills[0], GameLibrary.Instance.Skills[1]],
        };
        Assert.Equal("??? ??? 3", Attributes(new(new("Rat", 10), monster)));
        Assert.Equal("??? 3 3", Attributes(new(new("Rat", 15), monster)));
        var page = new MonsterManualPage(new("Rat", 21), monster);
        // A condition takes its level from the same place in the second list, so the poison hurts
        // as at level 5. Stun is told by its name alone.
        Assert.Equal(["Stun", $"Poison {poison.PainOf(5)}", "Hits 2 times", "Keeps up"], page.SpecialAbilities.Select(static ability => ability.VisualName));
        Assert.Equal($"It can’t stand {GameLibrary.Instance.Skills[0].SkillName}, {GameLibrary.Instance.Skills[1].SkillName}", page.VulnerabilitiesDesc);
        Assert.EndsWith("Ailments come with those.", page.CriticalDesc, StringComparison.Ordinal);
        Assert.All([PageOf("Rat"), new(new("Rat", 9), monster)], static other => // it has none, or nobody knows of them yet
            Assert.Equal("The chance that a hit hurts far more than it should.", other.CriticalDesc));

        static string Attributes(MonsterManualPage page) => $"{page.Body} {page.Senses} {page.Mind}";
    }

    [Fact]
    public void Every_monster_has_a_full_page()
    {
        using var game = Open();
        foreach (var monster in GameLibrary.Instance.MonsterTypes.OfType<MonsterCharacter>().Where(static monster => monster.ShowInMonsterManual))
        {
            // With TopLimit as its kills the entry hides nothing, so the real texts are checked
            // and not the question marks.
            var page = new MonsterManualPage(new(monster.Name, MonsterManual.TopLimit), monster);
            string[] texts = [page.Name, page.MonsterType, page.Description, .. page.SpecialAbilities.SelectMany(static ability => new[] { ability.VisualName, ability.Title, ability.Description })];
            Assert.All(texts, text => Assert.False(text.Length == 0 || text.Contains("#!#", StringComparison.Ordinal), $"{monster.Name}: {text}"));
        }
    }

    [Fact]
    public void However_much_a_monster_can_do_nothing_is_printed_over_another()
    {
        using var game = Open(("Rat", 1));
        var most = 0;
        foreach (var monster in GameLibrary.Instance.MonsterTypes.OfType<MonsterCharacter>().Where(static monster => monster.ShowInMonsterManual))
        {
            Screen.Init(monster.Name);
            // Hidden sprites are left out, since cells that a monster doesn't use can't cover
            // anything. The names "Box" and "Ability " tie this to the screen: cells named
            // otherwise are not checked.
            var cells = Screen.Object.AllBelow<Sprite>(hiddenToo: false)
                .Where(static sprite => sprite.Name == "Box" || sprite.Name.StartsWith("Ability ", StringComparison.Ordinal))
                .Select(static sprite => Rect.Around(sprite.Position, sprite.Size)).ToList();
            most = Math.Max(most, cells.Count);
            // Each cell is compared with those before it, so every pair is checked once.
            for (var i = 1; i < cells.Count; i++)
                Assert.DoesNotContain(cells[..i], cells[i].Overlaps);
        }

        // The upper end is the room there is; the lower end proves that cells were found at all,
        // as an empty list would pass the check for overlaps.
        Assert.InRange(most, 8, 9); // seven things and the box that explains one
    }

    /// <summary>
    /// Hidden objects count as missing, so a button that is merely switched off gives false.
    /// </summary>
    private static bool Has(TestGame game, string name) => game.Scene.Root.Child("Panel-MonsterManual")!.FindNamed(name, hiddenToo: false) is not null; // the panel is always there

    private static MonsterManualPage PageOf(string name) => new(Manual.GetMonsterInfo(name)!, (MonsterCharacter)GameLibrary.Instance.GetMonster(name)!); // content has it

    /// <summary>
    /// Kill counts are set before the panel is shown, so the index opens with them. The names must
    /// be known to the manual, or the null entry throws here. The caller owns the game and disposes
    /// it.
    /// </summary>
    private static TestGame Open(params (string Monster, int Kills)[] beaten)
    {
        var game = new TestGame().StartCampaign();
        foreach (var (monster, kills) in beaten)
            Manual.GetMonsterInfo(monster)!.KillCount = kills; // content has them
        ScreenHelper.Instance.Trigger(PanelStates.Bestiary);
        game.Advance(0.4f);
        return game;
    }
}
