/*
 * Covers what surrounds the blows of a battle: the strip that shows saving throws and
 * announcements, changes of shape, talk, terrain and random encounters. Tests of the strip start a
 * fight, often hold it so that no turn interferes, put dice in place and read the visible labels
 * after some time has passed. The others mostly build a bare table and run one routine of the
 * battle manager to its end. A number added to Dice is the raw roll, where low is good, while the
 * strip shows 21 minus it, so that high is good for the player who reads it.
 */
namespace FiveChairs.Game.Tests;

/// <summary>What else happens in a battle: talk of the story, terrain, ambushes.</summary>
public sealed class BattleMomentTests
{
    [Fact]
    public void Who_changes_shape_wears_its_costumes_out()
    {
        using var game = new TestGame().RollFreely();
        game.Member();
        var actor = game.Monster("Actor", level: 9);
        game.Battle.Initiative.AddCharacter(actor);
        game.Battle.Initiative.NextTurn();
        List<int> shares = [100];
        for (var change = 1; change < 5; change++)
        {
            game.Finish(game.Battle.ShapeChange(actor, new MonsterCharacter { Name = $"Role {change}", BaseLevel = 9, Body = 5, Mind = 1 }));
            // The new shape is another character object that takes over the turn, so the next
            // change has to start from it and not from the old one.
            actor = (MonsterCharacter)game.Battle.ActiveCharacter!; // whose turn it is
            shares.Add((int)MathF.Round(100f * actor.HpTarget / actor.MaxHP));
        }

        // The first 100 is the start. The first change still arrives at full health, and each one
        // after it with 20 % less.
        Assert.Equal("100 100 80 60 40", string.Join(' ', shares));
    }

    [Fact]
    public void The_strip_tells_throw_and_target_and_is_quiet_while_the_player_commands()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        var strip = game.Scene.Root.AllBelow<FightStrip>().Single();
        var foe = MonsterManager.Current.GetAllMonsters(includingDead: false)[0];
        Throw(foe);
        // While the command menu is open the strip stays hidden, even though a throw was made.
        Assert.False(Card().Active); // somebody chooses what to do

        TestGame.HoldFight();
        // Shown as 21 - 13 = 8.
        game.Dice.Add(13);
        Throw(foe);
        // A raw roll succeeds up to Body plus the bonus of 2. With a Body of 4 these are the rolls
        // 1 to 6, shown as 20 down to 15, so the range would read 15-20.
        var lowest = 21 - (foe.BodyTotal + 2);
        Assert.Contains($"Body save: {lowest}-20", Words(), StringComparison.Ordinal); // read from its high end, like all dice
        Assert.DoesNotContain("Rolled 8", Words(), StringComparison.Ordinal); // it still rolls
        var faces = strip.Object.AllBelow<FaceRow>(hiddenToo: false).Single();
        Assert.Equal((lowest, 20), (faces.Lowest, faces.Highest));
        // The result is held back until the die has come to rest.
        game.Advance(0.5f);
        Assert.Contains("Rolled 8: too low", Words(), StringComparison.Ordinal);
        Assert.Contains($"{foe.CharacterName(1)} · Freeze", Words(), StringComparison.Ordinal);
        game.Advance(3);
        // The worst raw roll, shown as 1. With a bonus of 28 even this one succeeds, so no range
        // is given.
        game.Dice.Add(20);
        foe.ShowThrow("Body", foe.SavingThrow(AttributeRollType.Body, 28));
        game.Frame();
        Assert.Contains("any roll", Words(), StringComparison.Ordinal); // a die has twenty faces
        // Lets the last card go, so that the next throws are not mixed up with it.
        game.Advance(3);
        foe.ShowThrow("Body", foe.SavingThrow(AttributeRollType.Body, 2));
        Throw(foe); // at once: each has its sign over its own figure
        // Two throws in the same moment would have to share the one card, so the strip shows
        // neither.
        Assert.False(Card().Active);
        game.Advance(0.1f);
        MonsterManager.Current.GetAllMonsters(includingDead: false)[1].ShowThrow("None", success: false); // a wound heals by itself
        Assert.False(Card().Active);

        SceneObject Card() => strip.Object.Child("Strip")!;

        string Words() => string.Join(' ', strip.Object.AllBelow<Label>(hiddenToo: false).Select(static label => label.PlainText));

        void Throw(Character who)
        {
            // The condition is passed along because the card's title names it after the thrower.
            who.ShowThrow("Body", who.SavingThrow(AttributeRollType.Body, 2), GameLibrary.Instance.FindCondition(Condition.ConditionType.Freeze));
            game.Frame();
        }
    }

    [Fact]
    public void A_boss_has_the_last_word_also_when_the_command_itself_fells_it()
    {
        using var game = new TestGame().StartFight("Forest Dragon");
        var boss = MonsterManager.Current.GetAllMonsters(includingDead: false)[0];
        BattleManager.Instance!.MonsterKilled(boss); // the commands are still there
        game.Frame();
        // The last words are held back as long as the menu is open and come once it closes, so
        // they aren't lost when the boss falls during a command.
        Assert.False(IsHeard());
        IBattleMenu.Current!.Close();
        game.Advance(0.1f);
        Assert.True(IsHeard());

        bool IsHeard() => game.Scene.Root.AllBelow<FightStrip>().Single().Object.AllBelow<Label>(hiddenToo: false)
            .Any(static label => label.Text == Texts.Current.Get("Boss_Fall_Forest Dragon", "Monsters"));
    }

    [Fact]
    public void A_throw_against_the_second_half_of_a_skill_names_the_skill()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        TestGame.HoldFight();
        var (foe, member) = (MonsterManager.Current.GetAllMonsters(includingDead: false)[0], Party.Current.Players.Values[0]);
        var skill = TestGame.Skill(foe, "HotTake");
        // Hangs a second skill on Hot Take, to be run by it. The throw below is made against a
        // copy of that follower, as when it is used in a fight.
        skill.CallbackSkills.Add(TestGame.Follower(SkillTriggerType.SelectTarget));
        var second = skill.CallbackSkills[0].Copy();
        second.Caster = foe;
        member.ShowThrow("Body", member.SavingThrow(AttributeRollType.Body, 2), second);
        game.Frame();
        // The player knows only the skill that was used, so the title has to name Hot Take and not
        // its follower.
        Assert.Contains(game.Scene.Root.AllBelow<FightStrip>().Single().Object.AllBelow<Label>(hiddenToo: false), label => label.PlainText == $"{member.CharacterName(1)} · Hot Take");
    }

    [Fact]
    public void Throws_against_equal_blows_of_one_skill_are_counted()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        TestGame.HoldFight();
        var (foe, member) = (MonsterManager.Current.GetAllMonsters(includingDead: false)[0], Party.Current.Players.Values[0]);
        var skill = GameLibrary.Instance.FindSkill("ByTheBook")!.Copy(); // the game has one
        (skill.Caster, skill.LearntLevel, foe.Target) = (foe, 1, member);
        foe.Skills.Add(skill);
        // The best raw roll, shown as 20. The member withstands the first blow, and the second has
        // to be counted nevertheless.
        game.Dice.Add(1); // saved, and yet there is another
        foe.Run(skill.UseSkill());
        List<string> told = [];
        // A card is visible only for a while, so the titles are collected in every frame. Distinct
        // then leaves one entry for each title, in the order in which they appeared.
        for (var frame = 0; frame < 300; frame++)
        {
            game.Frame();
            told.AddRange(game.Scene.Root.AllBelow<FightStrip>().Single().Object.AllBelow<Label>(hiddenToo: false).Select(static label => label.PlainText).Where(static text => text.Contains(" · ", StringComparison.Ordinal)));
        }

        Assert.Equal([$"{member.CharacterName(1)} · By the Book 1/2", $"{member.CharacterName(1)} · By the Book 2/2"], told.Distinct());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_second_chance_takes_the_first_result_away(bool ofMonsters)
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        TestGame.HoldFight();
        var strip = game.Scene.Root.AllBelow<FightStrip>().Single();
        List<Character> throwers = ofMonsters ? [.. MonsterManager.Current.GetAllMonsters(includingDead: false)] : [.. Party.Current.Players.Values];
        // 19 and 18 are shown as 2 and 3, two different sums by which the throwers can be told
        // apart.
        game.Dice.Add(19);
        Throw(throwers[0]);
        game.Dice.Add(18);
        Throw(throwers[1]);
        game.Advance(0.5f);
        Assert.Equal((true, true), (Shows("2 <"), Shows("3 <")));

        // Shown as 20. The same thrower rolls again, so its 2 has to go while the 3 of the other
        // stays.
        game.Dice.Add(1);
        Throw(throwers[0]);
        game.Advance(0.5f);
        Assert.Equal((false, true), (Shows("2 <"), Shows("3 <")));
        Assert.True(strip.IsShowingDie);

        // The space after the number matters: "2 <" doesn't match a sum of 20.
        bool Shows(string sum) => strip.Object.AllBelow<Label>(hiddenToo: false).Any(label => label.PlainText.StartsWith(sum, StringComparison.Ordinal));

        // Called twice without a frame between, so both results belong to one group of throws.
        static void Throw(Character who) => who.ShowThrow("Body", who.SavingThrow(AttributeRollType.Body, 2));
    }

    [Fact]
    public void A_throw_while_the_player_commands_brings_no_older_one_back()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        var strip = game.Scene.Root.AllBelow<FightStrip>().Single();
        var members = Party.Current.Players.Values;
        IBattleMenu.Current!.Close();
        Throw(members[0]);
        Assert.NotNull(strip.ShownCard);
        // The first card was still up when the menu opened. The strip must forget it and not
        // merely hide it, or the next throw would bring it back.
        IBattleMenu.Current.Open(members[0]);
        game.Advance(3);
        Throw(members[1]);
        // Neither the old throw nor the new one is shown, since the player is choosing a command.
        Assert.Empty(strip.Object.AllBelow<Label>(hiddenToo: false));

        void Throw(Character who)
        {
            who.ShowThrow("Body", who.SavingThrow(AttributeRollType.Body, 2));
            game.Advance(0.1f);
        }
    }

    [Fact]
    public void A_throw_that_no_die_can_win_shows_none()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        TestGame.HoldFight();
        var strip = game.Scene.Root.AllBelow<FightStrip>().Single();
        var foe = MonsterManager.Current.GetAllMonsters(includingDead: false)[0];
        // The needed sum would be 51 minus the Body, far above 20 for this foe, so a rolling die
        // would promise a chance that isn't there.
        foe.ShowThrow("Body", foe.SavingThrow(AttributeRollType.Body, -30));
        game.Advance(0.6f);
        Assert.False(strip.IsShowingDie);
        Assert.Contains(strip.ShownCard!.AllBelow<Label>(hiddenToo: false), static label => label.PlainText.Contains("not enough to resist", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData("C2MQ06_Battle", true)]
    [InlineData("C2MQ03_Battle", false)] // of somebody else
    public void The_leader_whom_a_quest_is_about_enters_like_a_boss(string quest, bool enters)
    {
        using var game = new TestGame().StartCampaign();
        QuestBook.Current.CurrentQuest = GameLibrary.Instance.GetQuest(quest)!.Copy();
        MonsterManager.Current.AddMonster(GameLibrary.Instance.GetMonster("Caveman Leader")!);
        // The command menu then comes first and ends the wait, and the monster doesn't act before
        // it.
        Cheats.PlayersAlwaysGoFirst = true;
        BattleManager.Instance!.StartBattle(0);
        var hasEntered = false;
        game.Until(
            () =>
            {
                var card = game.Scene.Root.AllBelow<FightStrip>().Single().ShownCard;
                // Looked at in every frame and remembered, because the card may be gone again by
                // the time the menu opens.
                hasEntered |= card?.AllBelow<Label>(hiddenToo: false).Any(static label => label.PlainText == "Caveman Leader") == true;
                return TestGame.Menu.IsActiveInScene;
            },
            "the first turn");
        Assert.Equal(enters, hasEntered);
    }

    [Fact]
    public void Talk_about_a_fallen_monster_comes_at_once_and_each_talk_only_once()
    {
        using var game = Table();
        game.UseLines("half,half,", "quarter,quarter,");
        game.Scene.Root.Add(new ChatManager());
        // The reader's list also takes the names of the victims below, so one list shows the order
        // of deaths and talk.
        var happened = game.Scene.Root.Add(new Reader()).Happened;
        game.Member(level: 9);
        QuestBook.Current.CurrentQuest = new()
        {
            Name = "Quest",
            ChatBattleHalfHP = [new Chat { Key = "half", Sheet = "Chat" }],
            ChatBattleQuarterHP = [new Chat { Key = "quarter", Sheet = "Chat" }],
        };
        game.Monster("Small");
        game.Monster("Giant", level: 5, body: 40);
        game.Monster("Giant", level: 5, body: 40);
        // Fells the weakest one left in each turn: first the small one, then the two giants.
        game.Command(member =>
        {
            var victim = MonsterManager.Current.GetAllMonsters(includingDead: false).MinBy(static monster => monster.MaxHP)!; // one is left, or the turn is over
            happened.Add(victim.Name);
            victim.ApplyDamage(9999, armorPiercing: true);
            member.EndTurn = true;
        });
        // Ties the first talk to the small monster, whose ChatIndex is known only after it has
        // been added. The second talk is tied to none.
        QuestBook.Current.CurrentQuest.ChatBattleHalfHP[0].Index = MonsterManager.Current.GetAllMonsters(includingDead: false).Find(static monster => monster.Name == "Small")!.ChatIndex;
        // The monsters do nothing, so only the commands change anybody's health.
        Cheats.PlayersAlwaysGoFirst = Cheats.DisableEnemyAI = true;
        game.Finish(game.Battle.BattleMode(isQuestBattle: true, 0));
        // "half" follows its monster at once and isn't repeated when the giants fall. "quarter"
        // waits for the last of them.
        Assert.Equal(["Small", "half", "Giant", "Giant", "quarter"], happened);
    }

    [Fact]
    public void Who_changes_shape_strikes_in_the_new_one_and_is_beaten_in_it()
    {
        using var game = Table();
        // Strong enough to survive the monster's blow, which must hurt but not end the battle.
        var hero = game.Member(level: 9, body: 40);
        game.Monster("Man", level: 9, more: static monster => monster.Shapes = [new MonsterCharacter { Name = "Wolf", Body = 5, Mind = 1 }]);
        List<string> met = [];
        game.Command(member =>
        {
            var monster = MonsterManager.Current.GetAllMonsters(includingDead: false).Single();
            // Notes the shape and whether the hero has been hurt by then.
            met.Add($"{monster.Name} {hero.HpTarget < hero.MaxHP}");
            if (met.Count > 1)
                monster.ApplyDamage(9999, armorPiercing: true);
            member.EndTurn = true;
        });
        Cheats.PlayersAlwaysGoFirst = true;
        game.Finish(game.Battle.BattleMode(isQuestBattle: false, 0));
        // At the first command the man hasn't touched the hero. By the second he has become the
        // wolf and has already struck, so changing shape didn't cost him the turn.
        Assert.Equal(["Man False", "Wolf True"], met);
        Assert.Equal(BattleOutcome.Won, game.Battle.Outcome);
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void Terrain_inflicts_its_condition_on_those_who_fail_unless_one_protects_them_all(bool isProtected, int poisoned)
    {
        using var game = Table();
        // Body -50 cannot pass the throw and 60 cannot fail it, so the free dice don't affect the
        // result.
        var member = game.Member(body: -50);
        var monster = game.Monster(body: 60);
        // The protection is worn by a second member who isn't even in the turn order, and still it
        // covers the first.
        if (isProtected)
            TestGame.Wear(game.Member(), new ItemAttribute { Type = ItemAttributeType.PreventEnvironmentEffects, BoolValue = true });
        game.Battle.Initiative.Reset();
        game.Battle.Initiative.AddCharacters([member, monster]);
        var gas = new TerrainEffect { Name = "Gas", RollType = Condition.AttributeRollType.Body, Condition = game.Library.FindCondition("Poison"), ConditionLevel = 2 };
        game.Finish(game.Battle.ApplyTerrainEffect(gas, isTutor: true));
        Assert.Equal((poisoned, 0), (member.Conditions.Count, monster.Conditions.Count));
    }

    [Fact]
    public void An_overriding_effect_silences_the_others()
    {
        using var game = Table();
        game.Member();
        Journey.Current.ChangePlace("Place_Forest", changeMusic: false);
        Journey.Current.CurrentPlace!.TerrainEffects = [new() { Name = "A" }, new() { Name = "B", OverrideAllOtherTerrainEffects = true }, new() { Name = "C", DisableThreat = true }];
        game.Finish(game.Battle.InitTerrainEffects(forceEnable: false));
        // Only the overriding effect is left, whether the others stood before or after it. With C
        // gone, its DisableThreat has no say either.
        Assert.Equal(["B"], game.Battle.TerrainEffects.Select(static effect => effect.Name));
        Assert.False(game.Battle.DisableThreat);
        // This call switches an effect off and tells whether there was one. The second finds B
        // already off and returns false.
        Assert.True(game.Battle.DisableEnvironmentEffect());
        Assert.False(game.Battle.DisableEnvironmentEffect());
    }

    [Theory]
    [InlineData(0.01f, 1)]
    [InlineData(100, 7)]
    public void An_ambush_matches_the_party_as_far_as_the_table_goes(float difficulty, int monsters)
    {
        using var game = Table();
        var seen = 0;
        game.Member(level: 8);
        Journey.Current.ChangePlace("Place_SpawnPointVillage", changeMusic: false);
        // Counts the attackers and then runs away, so the encounter ends quickly whatever its
        // size.
        game.Command(member =>
        {
            seen = MonsterManager.Current.MonstersAlive;
            member.StartRun();
        });
        QuestBook.Current.CurrentQuest = Errand();
        Cheats.PlayersAlwaysGoFirst = true;
        game.Finish(game.Battle.RandomEncounter("Place_SpawnPointVillage", difficulty));
        // A tiny difficulty still sends one monster, and a huge one stops at seven, the places at
        // the table. Fleeing completes the journey as well.
        Assert.Equal((monsters, QuestState.Completed, BattleOutcome.Fled), (seen, QuestBook.Current.CurrentQuest.QuestState, game.Battle.Outcome));

        // A beaten party arrives without another fight.
        Party.Current.Players.Values[0].IsDead = true;
        // A fresh errand is needed, since the first one is completed already and would prove
        // nothing.
        QuestBook.Current.CurrentQuest = Errand();
        game.Finish(game.Battle.RandomEncounter("Place_SpawnPointVillage", difficulty));
        Assert.Equal((QuestState.Completed, BattleOutcome.None), (QuestBook.Current.CurrentQuest.QuestState, game.Battle.Outcome));

        // A journey to the place where the encounter happens, so that arriving there completes it.
        static Quest Errand() => new() { QuestType = QuestType.Travel, WherePlace = QuestPlaces.Place_SpawnPointVillage, QuestState = QuestState.Started };
    }

    [Theory]
    [InlineData(0, 2, 3)]
    [InlineData(0.3f, 3, 4)]
    [InlineData(0.75f, 6, 7)]
    public void A_dungeon_sends_as_many_as_it_is_hard(float difficulty, int fewest, int most)
    {
        using var game = Table();
        game.Member();
        Journey.Current.ChangePlace("Place_SpawnPointVillage", changeMusic: false);
        Journey.Current.CurrentPlace!.Monsters = ["Rat"];
        HashSet<int> seen = [];
        // The number is drawn at random between two neighbours. Twelve tries let both turn up, and
        // the set keeps each number once.
        for (var i = 0; i < 12; i++)
        {
            var encounter = game.Run(game.Battle.DungeonRandomEncounter(difficulty));
            // Run has already carried the encounter as far as setting up the monsters, so they can
            // be counted before any frame passes.
            seen.Add(MonsterManager.Current.MonstersAlive);
            // With the monsters taken away there is nobody to fight, and the rest of the encounter
            // runs out without a battle.
            MonsterManager.Current.Reset(); // they go before they are seen
            game.Finish(encounter);
        }

        Assert.Equal([fewest, most], seen.Order());
    }

    private static TestGame Table()
    {
        var game = new TestGame().RollFreely();
        game.UseContent();
        // Tests run single parts of a battle or start one themselves, so none may count as running
        // yet.
        game.Battle.InBattle = false;
        return game;
    }

    /// <summary>A player who reads everything that is said, and reads on.</summary>
    private sealed class Reader : Component
    {
        /// <summary>
        /// Open to the tests, which add events of their own between the lines that were said.
        /// </summary>
        public List<string> Happened { get; } = [];

        public override void EachFrame()
        {
            if (TestGame.Said is not { } line)
                return;
            // A line may stand for more than one frame and is noted once. If it came again after
            // something else had happened, it would be noted again, so repeated talk doesn't go
            // unseen.
            if (Happened.LastOrDefault() != line)
                Happened.Add(line);
            // Nobody presses a key in a test, so without this the talk would stay open and hold up
            // the battle.
            TestGame.Chat.GoToNextChat();
        }
    }
}
