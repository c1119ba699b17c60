/*
 * Plays short fights in a TestGame and checks what becomes visible: equipment, blows, death and
 * return, halo, glow, size, and what a monster says once half its health is gone. A test sets
 * something off, moves the clock itself with Frame, Advance or Until, and only then looks at
 * sprites and labels, since nothing is drawn or played in between. Managers are reached through
 * static properties, so the TestGame has to be made before they are used. Many waits are picked to
 * fall between two stages of an animation, so a change to its timing can break them.
 */
using System.Numerics;

namespace FiveChairs.Game.Tests;

public class FigureTests
{
    /// <summary>
    /// Looked up again at each read, so a test that must follow one monster through its death keeps
    /// it in a local first.
    /// </summary>
    private static MonsterCharacter Monster => MonsterManager.Current.GetFirstTargetableMonster()!; // each test has some

    /// <summary>
    /// The Ogre always comes last, so there is somebody to fight even when no names are given:
    /// "Rat" seats a Rat and an Ogre. Whoever calls this has to dispose of the game.
    /// </summary>
    private static TestGame FightWithFigures(params string[] others)
    {
        var game = new TestGame();
        game.Scene.Provide(new Atlas([])); // without one nobody has a figure
        // The atlas is empty, so every picture asked for is missing, and the message about it has
        // to be announced as expected before the fight starts.
        game.Expected.Add("There is no picture");
        return game.StartFight([.. others, "Ogre"]);
    }

    [Fact]
    public void Armour_and_trinkets_are_seen_on_the_figure_until_they_are_taken_off()
    {
        using var game = new TestGame();
        // Only the jumper's picture is in the atlas. The ring's can be found all the same, because
        // Shows compares the names that sprites carry.
        game.Scene.Provide(new Atlas([new("worn-jumper-fill", new("", 1, 1), 0, 0, 1, 1, Vector2.One, Vector2.Zero, 1)]));
        game.Expected.Add("There is no picture");
        game.StartCampaign();
        var member = Party.Current.Players.Values[0];
        foreach (var name in (string[])["Itchy Jumper", "Copper Ring"])
            member.Equip(TestGame.Thing(name), 0);
        game.Frame();
        Assert.Equal((true, true), (Shows("worn-jumper-fill"), Shows("item-copperring")));
        member.RemoveEquippedItems(forced: true);
        game.Frame();
        Assert.Equal((false, false), (Shows("worn-jumper-fill"), Shows("item-copperring")));

        // Hidden sprites don't count, so a piece that is merely switched off is as good as taken
        // off.
        bool Shows(string picture) => member.Object.AllBelow<Sprite>(hiddenToo: false).Any(sprite => sprite.Picture == picture);
    }

    [Fact]
    public void Whoever_is_struck_finds_home_once_the_table_lies_still()
    {
        using var game = FightWithFigures();
        var monster = Monster;
        var home = monster.Position;
        monster.CreateEffect("boss-fall"); // it shakes the table until 0.65 s from now
        monster.ApplyDamage(1, armorPiercing: true);
        // The shaking lasts until 0.65 s. The first look comes at 0.45 + 0.1 = 0.55 s, while the
        // table still moves, and the second at 0.85 s, when it lies still.
        game.Advance(0.45f);
        // Pushed away by hand, so that the last check can't pass just because the monster had
        // never left its place.
        monster.Position += new Vector2(9, 0);
        game.Advance(0.1f);
        Assert.NotEqual(home, monster.Position);
        game.Advance(0.3f);
        Assert.Equal(home, monster.Position);
    }

    [Fact]
    public void A_member_draws_back_before_its_blow_lands()
    {
        using var game = FightWithFigures();
        var victim = Monster;
        var health = victim.HpTarget;
        BattleManager.Instance!.MonsterTap(victim.SeatIndex);
        // At 0.08 s the victim is already squashed but has its full health; at 0.08 + 0.12 = 0.2 s
        // the blow must have landed.
        game.Advance(0.08f);
        Assert.Equal(health, victim.HpTarget);
        Assert.True(victim.Sprite!.Scale.Y < 1, "it doesn't duck");
        game.Advance(0.12f);
        Assert.True(victim.HpTarget < health);
    }

    [Theory]
    [InlineData(EffectFamily.Blow)]
    [InlineData(EffectFamily.Ice)]
    [InlineData(EffectFamily.Lightning)]
    public void The_struck_lose_their_print_and_stand_as_before_a_moment_later(EffectFamily family)
    {
        using var game = FightWithFigures();
        var (figure, picture) = (Monster.Sprite!, Monster.Sprite!.Object.Find<SpriteAnimation>()!);
        // Called directly, without any damage, so that only the family of the effect differs
        // between the cases.
        FigureMotion.Of(Monster)!.Struck(family);
        game.Frame();
        Assert.EndsWith("-blank", picture.NamePrefix);
        game.Advance(1);
        Assert.EndsWith("-idle", picture.NamePrefix);
        Assert.Equal((Vector2.Zero, 0f, Vector2.One), (figure.Position, figure.Object.Rotation, figure.Scale));
        // Layers may stay as children of the figure, as long as none of them is still switched on.
        Assert.DoesNotContain(figure.Object.Children, static layer => layer.Active);
    }

    [Fact]
    public void Whoever_comes_back_from_the_dead_is_seen_again()
    {
        using var game = FightWithFigures("Rat");
        var fallen = Monster;
        // Far more than it has, so it dies in one go. The other monster still stands, so there is
        // an opponent left during the three seconds of waiting.
        fallen.ApplyDamage(99999, armorPiercing: true);
        game.Advance(3);
        Assert.False(fallen.Sprite!.IsActiveInScene);
        fallen.Resurrect(100);
        game.Advance(0.1f);
        // Being active isn't enough: each visible part must be opaque again and, further down, the
        // figure upright.
        Assert.All(fallen.Object.AllBelow<Sprite>(hiddenToo: false), static part => Assert.Equal(1, part.Alpha));
        Assert.True(fallen.Sprite.IsActiveInScene);
        Assert.Equal(0, fallen.Sprite.Object.Rotation);
    }

    [Fact]
    public void Whoever_was_raised_for_one_fight_wears_a_halo_and_loses_it_even_when_the_fight_was_left_halfway()
    {
        using var game = FightWithFigures();
        var member = Party.Current.Players.Values[0];
        member.HasDeathMark = true;
        game.Advance(1.5f);
        Assert.NotNull(Halo());
        Assert.All(FigureParts.Of(member), static part => Assert.Equal(1, part.Alpha)); // the table doesn't show through
        // Stops what the member has running, as when a fight breaks off, so the halo has to go
        // because the mark is gone and not because some routine reached its end.
        member.StopAll();
        member.HasDeathMark = false;
        game.Advance(0.1f);
        Assert.Null(Halo());

        SceneObject? Halo() => member.Object.Child("Halo");
    }

    [Fact]
    public void An_overcharged_monster_glows_without_flashing()
    {
        using var game = FightWithFigures();
        var monster = Monster;
        monster.CreateEffect("skill-fx/overcharge", loop: true);
        var (last, largest, changed) = (monster.Sprite!.Colour.B, 0f, 0f);
        // Sixty steps of 0.05 s watch the glow for three seconds.
        for (var frame = 0; frame < 60; frame++)
        {
            game.Advance(0.05f);
            // The right side of the assignment below is worked out before anything is stored, so
            // last is still the blue of the step before. From 0.9 to 0.7 the jump is 0.2 and the
            // distance from full blue 0.3.
            var now = monster.Sprite.Colour.B;
            (last, largest, changed) = (now, Math.Max(largest, Math.Abs(now - last)), Math.Max(changed, 1 - now));
        }

        // Blue must sink below 0.6 at some time, yet no single step may change it by more than
        // 0.25, which would look like a flash. The lower bound of 0.01 rules out a colour that
        // stands still.
        Assert.True(changed > 0.4f, "it doesn't glow");
        Assert.InRange(largest, 0.01f, 0.25f);
    }

    [Fact]
    public void A_boss_is_drawn_larger_than_its_goblins()
    {
        using var game = FightWithFigures("Polite Mummy");
        var monsters = MonsterManager.Current.GetAllMonsters(includingDead: false);
        // The pattern also fails on null, which MaxBy gives for an empty list.
        Assert.True(monsters.MaxBy(static monster => monster.Scale.Y) is { IsEndBoss: true });
    }

    [Fact]
    public void Where_the_story_speaks_at_half_the_boss_shows_what_is_new_and_says_nothing_else()
    {
        using var game = new TestGame();
        game.StartCampaign();
        (Cheats.PlayersAlwaysGoFirst, Cheats.DisableEnemyAI) = (true, true);
        var monsters = MonsterManager.Current;
        monsters.AddMonster(GameLibrary.Instance.GetMonster("Eye Lord")!);
        QuestBook.Current.CurrentQuest = new() { Name = "Quest", ChatBattleHalfHP = [new Chat { Key = "half", Sheet = "Chat" }] };
        BattleManager.Instance!.Run(BattleManager.Instance.BattleMode(isQuestBattle: true, 0));
        game.AwaitMenu();
        // Taken before two more Eye Lords join, so that it can't be mistaken for one of them.
        var boss = monsters.GetAllMonsters(includingDead: false)[0];
        for (var helper = 0; helper < 2; helper++)
            monsters.AddMonster(GameLibrary.Instance.GetMonster("Eye Lord")!);
        // Multiplies first, because 6 / 10 alone is 0 in whole numbers. Of 100 it takes 60 and
        // leaves 40, which is below half.
        boss.ApplyDamage(boss.MaxHP * 6 / 10, armorPiercing: true);
        ((PlayerCharacter)BattleManager.Instance.ActiveCharacter!).StartCover(endTurn: true);
        // Built from the boss's own skills, so the test still holds when these are changed.
        var news = Texts.Current.Get("Battle_Half_Now", parameters: Helper.Listed(boss.SecondHalf.Select(static skill => skill.SkillName)));
        game.Until(() => Said().Contains(news), "its new skill"); // however long helpers put the talk off
        Assert.DoesNotContain(Texts.Current.Get("Boss_Half_Eye Lord", "Monsters"), Said());

        QuestBook.Current.CurrentQuest.ChatBattleHalfHP[0].Index = boss.ChatIndex; // who falls before the talk still has it to come
        // As much as its full health, so it falls whatever it had left.
        boss.ApplyDamage(boss.MaxHP, armorPiercing: true);
        ((PlayerCharacter)BattleManager.Instance.ActiveCharacter!).StartCover(endTurn: true);
        game.Until(() => BattleManager.Instance.MonsterDeathsDelayedForDialog.Contains(boss), "its last words in the story");
        Assert.DoesNotContain(Texts.Current.Get("Boss_Fall_Eye Lord", "Monsters"), Said());

        IEnumerable<string> Said() => game.Scene.Root.FindBelow<FightStrip>()!.Object.AllBelow<Label>(hiddenToo: false).Select(static label => label.Text);
    }

    /// <summary>News of what it can do from now on is left standing for a moment.</summary>
    [Theory]
    [InlineData("Polite Mummy", 0, 1)]
    [InlineData("Eye Lord", 1.1, 2)]
    public void A_boss_speaks_when_half_of_it_is_gone_and_a_key_cuts_it_short(string name, double least, double most)
    {
        using var game = new TestGame().StartFight(name, "Ogre");
        Cheats.DisableEnemyAI = true;
        var boss = MonsterManager.Current.GetAllMonsters(includingDead: false).Find(static monster => monster.IsEndBoss)!;
        var remark = Texts.Current.Get($"Boss_Half_{name}", "Monsters");
        Hurt(boss.MaxHP * 6 / 10);
        game.Until(IsSaid, "the remark of the boss");
        // Measured from the moment the remark is seen, with the key pushed at once, so the
        // difference is how long the boss still holds up the fight after the key.
        var start = game.Scene.Clock.Game;
        Devices.Current.PushKey(Key.Space, true);
        game.AwaitMenu();
        Assert.InRange(game.Scene.Clock.Game - start, least, most);

        // It is below half already, so another scratch must not set off the remark again; sixty
        // frames give it time to appear.
        Hurt(1);
        for (var frame = 0; frame < 60; frame++)
        {
            game.Frame();
            Assert.False(IsSaid(), "it says it twice");
        }

        bool IsSaid() => game.Scene.Root.FindBelow<FightStrip>()!.Object.AllBelow<Label>(hiddenToo: false).Any(label => label.Text == remark);

        void Hurt(int damage)
        {
            boss.ApplyDamage(damage, armorPiercing: true);
            ((PlayerCharacter)BattleManager.Instance!.ActiveCharacter!).StartCover(endTurn: true);
        }
    }

    [Fact]
    public void An_ordinary_monster_changes_its_ways_without_holding_up_the_fight()
    {
        using var game = new TestGame().StartFight("Bridge Troll", "Ogre");
        Cheats.DisableEnemyAI = true;
        var troll = (MonsterCharacter)MonsterManager.Current.GetAllMonsters(includingDead: false).Find(static monster => monster.Name == "Bridge Troll")!;
        troll.ApplyDamage(troll.MaxHP * 6 / 10, armorPiercing: true);
        // Makes sure that there is news at all, or the search for its label below would prove
        // nothing.
        Assert.NotEmpty(troll.SecondHalfNews);
        var actor = (PlayerCharacter)BattleManager.Instance!.ActiveCharacter!;
        actor.StartCover(endTurn: true);
        // The condition also asserts each time it is asked, so the news is looked for during the
        // whole wait and not just at its end.
        game.Until(() =>
        {
            Assert.DoesNotContain(game.Scene.Root.FindBelow<FightStrip>()!.Object.AllBelow<Label>(hiddenToo: false), label => label.Text == troll.SecondHalfNews);
            return BattleManager.Instance.ActiveCharacter != actor;
        }, "the next turn");
    }
}
