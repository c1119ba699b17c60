/*
 * Plays whole boss fights and checks placement, health plates, skills kept for the second half,
 * and a boss who comes in several courses. The tests start a fight by monster names or set one up
 * by hand, then drive time with Advance or Until before they look, since moves, deaths and
 * warnings take time to show. Boss and Plate are looked up anew at each use, so they work only
 * while a fight with a boss is running. Damage is dealt directly to the monsters, which keeps the
 * outcome apart from skills and throws.
 */
namespace FiveChairs.Game.Tests;

public sealed class BossTests
{
    private static MonsterCharacter Boss => BattleManager.Boss!; // each fight here has one

    private static MonsterHUD Plate => HUD.Instance!.GetHUD<MonsterHUD>(Boss)!;

    [Fact]
    public void A_boss_waits_behind_its_guards_and_comes_forward_when_they_have_fallen()
    {
        using var game = new TestGame().StartFight("Goblin", "Polite Mummy", "Goblin");
        // FindAll builds a new list, so the deaths dealt out below can't disturb the walk through
        // it.
        var guards = MonsterManager.Current.GetAllMonsters(includingDead: false).FindAll(static monster => monster != Boss);
        // A larger Y lies farther back here. The boss has to start beyond each guard and, once
        // they are dead, come down from the remembered value. The 1.4 is a lower bound for how
        // much larger he is drawn, not the exact ratio.
        Assert.All(guards, static guard => Assert.True(Boss.Scale.X >= 1.4f * guard.Scale.X && guard.Position.Y < Boss.Position.Y));
        var behind = Boss.Position.Y;

        guards.ForEach(static guard => guard.ApplyDamage(9999, armorPiercing: true));
        game.Advance(0.5f);
        Assert.True(Boss.Position.Y < behind);
    }

    [Fact]
    public void An_elite_is_a_boss_where_a_dungeon_ends_with_it()
    {
        using var game = new TestGame().RollFreely();
        var room = game.EnterDungeon().CurrentRoom!; // it has entered one
        var leader = GameLibrary.Instance.GetMonster("Caveman Leader")!; // one of the game's
        // Whatever the dungeon came with is removed first, so that the answer before and after
        // depends only on the event added below.
        room.DungeonEvents.Clear();
        Assert.False(BattleManager.IsVillain(leader));
        // The monster itself stays the same; it becomes a villain through a battle in the room's
        // events whose text names it.
        room.DungeonEvents.Add(new(DungeonEventType.Battle) { SubEvents = { new(DungeonSubEventType.Battle) { Attribute1 = "[Battle][Caveman Leader]" } } });
        Assert.True(BattleManager.IsVillain(leader));
    }

    [Fact]
    public void Its_second_phase_is_marked_until_half_of_its_health_is_gone()
    {
        using var game = new TestGame().StartFight("Polite Mummy");
        Assert.True(Plate.Position.Y > 100);
        Assert.Single(Marks());

        // Half plus one leaves less than half for even and odd maxima alike: 51 of 100 leaves 49,
        // and 51 of 101 leaves 50.
        Boss.ApplyDamage((Boss.MaxHP / 2) + 1, armorPiercing: true);
        game.Strike(Key.Digit6); // the turn ends under cover
        game.Advance(3);
        Assert.Empty(Marks());
    }

    [Fact]
    public void What_it_keeps_for_its_second_half_is_known_before_and_said_when_it_comes()
    {
        using var game = new TestGame().StartFight("Deno Fevil");
        Cheats.DisableEnemyAI = true;
        // Single throws unless exactly one skill has this name, so changed content fails here and
        // not in a confusing way further down.
        var pound = Boss.Skills.Single(static skill => skill.Name == "GroundPound");
        // The expected sentence is built from the same text table and skill name as the game's, so
        // new wording doesn't break the test.
        var ahead = Texts.Current.Get("Battle_Half_Ahead", parameters: pound.SkillName);
        Assert.Contains(ahead, CharacterHUD.HealthOf(Boss).Text, StringComparison.Ordinal);

        Boss.ApplyDamage((Boss.MaxHP / 2) + 1, armorPiercing: true);
        game.Strike(Key.Digit6);
        var now = Texts.Current.Get("Battle_Half_Now", parameters: pound.SkillName);
        // The whole text of a visible label must match. The wait is needed because the warning
        // comes up in the course of the fight, not at the key press.
        game.Until(() => game.Scene.Root.FindBelow<FightStrip>()!.Object.AllBelow<Label>(hiddenToo: false).Any(label => label.Text == now), "the warning");
        Assert.DoesNotContain(ahead, CharacterHUD.HealthOf(Boss).Text, StringComparison.Ordinal);
    }

    [Fact]
    public void What_it_kept_for_its_second_half_comes_once_a_turn_however_often_it_strikes()
    {
        using var game = new TestGame().RollFreely().StartFight("Deno Fevil");
        TestGame.HoldFight();
        Cheats.IgnoreAllDamage = true;
        var boss = Boss;
        // With one skill left, an act can only be this skill or a plain blow, which makes the
        // answer of Uses unambiguous.
        boss.Skills.RemoveAll(static skill => skill.Name != "GroundPound");
        // Exactly half, rounded down, must already count as the second half.
        boss.SetHealth(boss.MaxHP / 2, instant: true);
        Assert.True(Uses(boss.UseSkill()));
        Assert.False(Uses(boss.UseSkill())); // a plain blow
        // Action begins a new turn and so frees the skill again, while the two direct calls of
        // UseSkill above fall into one and the same turn.
        Assert.True(Uses(boss.Action())); // the next turn

        // Tells whether the act used the skill: the counter is set to 3 beforehand, and using a
        // skill puts it back to 0. After a plain blow it is something else. The act has to run to
        // its end before the counter is read.
        bool Uses(IEnumerator<Wait> act)
        {
            boss.TurnCounter = 3; // since its last skill
            var acting = boss.Run(act);
            game.Until(() => acting.IsDone, "its end", 20);
            return boss.TurnCounter == 0;
        }
    }

    [Fact]
    public void A_boss_who_comes_in_courses_has_one_bar_for_all_of_them()
    {
        using var game = new TestGame().StartFight("King Cookie");
        var bar = HUD.Instance!.Object.FindBelow<KingBar>()!;
        Assert.True(bar.Active);
        Assert.Equal(1, bar.King!.ShareLeft);

        // A course is over when all of its pieces have fallen; the boss then goes on to the next
        // by himself after a while.
        foreach (var piece in MonsterManager.Current.GetAllMonsters(includingDead: false))
            piece.ApplyDamage(99999, armorPiercing: true);
        game.Until(() => bar.King.CurrentPhase == 2, "the next course", 10);
        // One of three courses is gone, so two thirds are left. The tolerance allows for rounding
        // in the float.
        Assert.Equal(2 / 3f, bar.King.ShareLeft, 0.001f);
    }

    [Fact]
    public void A_boss_who_comes_in_courses_pays_like_one_of_the_level_that_was_promised()
    {
        using var game = new TestGame();
        game.StrikeDownAll();
        game.StartCampaign();
        game.Calendar.Start = new(2027, 1, 2, 12, 0, 0, TimeSpan.Zero); // his season
        game.Advance(61);
        Cheats.PlayersAlwaysGoFirst = Cheats.DisableEnemyAI = true;
        Party.Current.AllPlayers.ForEach(static member => member.Level = 34);
        QuestBook.Current.TakeQuest(GameLibrary.Instance.GetQuest("HEC1MQ01")!); // content has both
        MonsterManager.Current.AddMonster(GameLibrary.Instance.GetMonster("King Cookie")!);
        var bosses = 0;
        // The handler is attached before the battle starts, so no win can be missed, and it counts
        // so that a second report would show.
        StatsCenter.Events.WonBossFightEvent += () => bosses++;
        BattleManager.Instance!.StartBattle(0);
        game.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.Victory, "victory");
        // The level must be that of the current quest, not the party's 34. Assert.Single also
        // demands that all the pieces are booked as one kill.
        Assert.Equal((QuestBook.Current.CurrentQuest!.Level, 1), (Assert.Single(BattleManager.Instance.KilledMonsters).Level, bosses));
    }

    [Fact]
    public void Who_points_at_a_piece_of_a_boss_means_that_piece()
    {
        using var game = new TestGame().StartFight("King Cookie");
        for (var course = 1; course <= 3; course++)
        {
            game.Until(() => HUD.Instance!.Object.FindBelow<KingBar>()!.King!.CurrentPhase == course, "the next course", 10);
            game.Advance(1);
            // The pattern drops empty places as well as dead monsters, because null doesn't match
            // it.
            var pieces = MonsterManager.Current.PlacesLeftToRight.Where(static place => place.Monster is { IsDead: false }).ToList();
            // The centre of each body must lie within exactly one collider, and that one must be
            // its own. Single throws for none and for two, so overlapping colliders fail too.
            Assert.All(pieces, piece => Assert.Equal(piece, pieces.Single(other => other.MonsterSlot!.Collider!.SceneBounds.Contains(FigureBounds.OfBody(piece.Monster!.Object).Centre))));
            pieces.ForEach(static piece => piece.Monster!.ApplyDamage(99999, armorPiercing: true));
        }
    }

    /// <summary>
    /// Searches again at each call, so a call after the damage sees the plate as it is then.
    /// </summary>
    private static List<Sprite> Marks() => [.. Plate.Object.AllBelow<Sprite>().Where(static sprite => sprite.Name == "Phase")];

    [Fact]
    public void Who_comes_to_help_a_boss_in_pieces_stands_on_none_of_them()
    {
        using var game = new TestGame().RollFreely().StartGame();
        Setups.Open("king-cookie-whole");
        var formation = MonsterManager.Current;
        game.Until(() => formation.GetAllMonsters(includingDead: false).Exists(static piece => piece.Name == "King Cookie Arm Right"), "his arms", 60);
        game.Advance(3);
        var fallen = formation.GetAllMonsters(includingDead: false).Find(static piece => piece.Name == "King Cookie Arm Right")!;
        fallen.ApplyDamage(99999, armorPiercing: true);
        game.Advance(2);
        // A place stays taken during the turn in which its monster died. Clearing the flag spares
        // the test from playing that turn to its end.
        fallen.DiedThisTurn = false; // its place is free
        var arm = formation.GetAllMonsters(includingDead: false).Find(static piece => piece.Name == "King Cookie Arm Left")!;
        var helper = formation.AddMonsterMidBattle(GameLibrary.Instance.GetMonster("Gingerbread")!, formation.TryGetFreeFrontRowSlot())!;
        game.Advance(1);
        // 55 is the least distance to the arm that is still up; 999 merely leaves the range open
        // upwards.
        Assert.InRange(Math.Abs(helper.Position.X - arm.Position.X), 55, 999);
    }
}
