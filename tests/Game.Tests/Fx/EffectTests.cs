/*
 * Checks single effects, and the words and numbers shown over fighters, at chosen moments of game
 * time. Each test starts its own TestGame, sets something off through CreateEffect, ICombatLabels,
 * a skill or a blow, advances the clock and then reads the scene. Where exact times matter, a test
 * first puts its own template into EffectTemplates.Current, which must happen before CreateEffect
 * asks for it by name. The label tests compare the rectangles of CombatLabels in pairs, either
 * once or frame by frame. One test plays nothing and only compares the names that are asked for
 * with the known templates.
 */
using System.Numerics;

namespace FiveChairs.Game.Tests;

public class EffectTests
{
    private static SceneObject Layer => ScreenHelper.Instance.GetScreen("Panel-CombatEffects")!; // part of every game

    [Fact]
    public void An_effect_flies_first_and_lives_as_long_as_its_flight_and_its_parts()
    {
        using var game = new TestGame().StartFight("Bat");
        // The flight takes 0.2 + 0.3 + 0.5 = 1 s and the Lifetime of 1 s follows it, so the comet
        // ends after about 2 s: still there at 1.9 s, gone at 2.1 s.
        EffectTemplates.Current!["comet"] = new Effect
        {
            Name = "comet", Lifetime = 1, Parts = [new EffectPart { Picture = "icon_gold" }],
            Points = [new(0, -50), default, default], Targets = [new(0, 0), new(10, 0), new(20, 0)], Times = [0.2f, 0.3f, 0.5f],
            Easings = [Ease.Linear, Ease.Linear, Ease.Linear],
        };
        var monster = MonsterManager.Current.GetFirstTargetableMonster()!;
        var comet = monster.CreateEffect("comet")!;
        var start = comet.Position;
        game.Advance(0.2f);
        // The first leg leads from (0, -50) to (0, 0) in 0.2 s, so Y has grown by 50. Precision 0
        // compares whole units, which forgives the remainder of a frame.
        Assert.Equal(start.Y + 50, comet.Position.Y, 0);
        game.Advance(1.7f);
        Assert.False(comet.IsDestroyed);
        game.Advance(0.2f);
        Assert.True(comet.IsDestroyed);
    }

    [Fact]
    public void One_that_stays_goes_when_its_buff_ends()
    {
        using var game = new TestGame().StartFight("Bat");
        var member = Party.Current.Players.Values[0];
        var glow = member.CreateEffect("item-fx/eyes", loop: true)!;
        // Twelve seconds without an end show that no time limit applies to a looped effect; only
        // the mark below ends it, and within 0.1 s.
        game.Advance(12);
        Assert.False(glow.IsDestroyed);
        glow.MarkedAsCanDestroy = true;
        game.Advance(0.1f);
        Assert.True(glow.IsDestroyed);
    }

    [Theory]
    [InlineData(0.5f)]
    [InlineData(0.1f)]
    public void A_shake_leaves_everything_in_its_place_even_when_it_is_cut_short(float seconds)
    {
        using var game = new TestGame().StartFight("Bat");
        var room = ScreenHelper.Instance.GetScreen("Panel-Scene")!;
        var bang = Party.Current.Players.Values[0].CreateEffect("critical")!;
        game.Advance(0.05f);
        Assert.True(Effect.ScreenShakeActive);
        // The room must really have moved, or finding it in its place at the end would prove
        // nothing.
        Assert.NotEqual(default, room.Position);
        // Destroy comes 0.55 s or 0.15 s after the start. In both cases one frame later the room
        // must stand at zero and the flag must be off.
        game.Advance(seconds);
        bang.Destroy();
        game.Frame();
        Assert.Equal(default, room.Position);
        Assert.False(Effect.ScreenShakeActive);
    }

    [Fact]
    public void A_blow_at_the_party_is_seen_from_the_other_side_and_at_its_layer()
    {
        using var game = new TestGame().StartFight("Bat");
        // The part lasts 1.2 s and the script fades it in and out. At 0.6 s, the middle, alpha is
        // 1; at 1.1 s it is on its way out and lies between 0.05 and 0.5.
        EffectTemplates.Current!["claw"] = new Effect
        {
            Name = "claw", MirrorWhenUsedOnPlayers = true, CanNotInvert = true, Parts = [new EffectPart { Picture = "icon_gold", Seconds = 1.2f }],
            Scripts = [new EffectScript { Does = EffectScript.Script.AlphaFadeInOut }],
        };
        var (member, monster) = (Party.Current.Players.Values[0], MonsterManager.Current.GetFirstTargetableMonster()!);
        var atMember = member.CreateEffect("claw", caster: monster)!;
        var atMonster = monster.CreateEffect("claw", caster: member)!;
        game.Advance(0.6f);
        // Both effects come from one template and differ only in target and caster. At a member
        // the picture is flipped on both axes, which equals half a turn, and CanNotInvert does not
        // prevent that; at a monster it stays as drawn.
        Assert.True(atMember.Object.FindBelow<Sprite>() is { FlipX: true, FlipY: true });
        Assert.True(atMonster.Object.FindBelow<Sprite>() is { FlipX: false, FlipY: false });
        Assert.Equal(Layer.Get<Panel>().Depth, atMember.Get<Panel>().Depth);
        Assert.Equal(1, atMember.Get<Panel>().Alpha);
        game.Advance(0.5f);
        Assert.InRange(atMember.Get<Panel>().Alpha, 0.05f, 0.5f);
    }

    [Fact]
    public void Nobody_cheers_the_blow_that_hits_him_in_the_first_lesson()
    {
        using var game = new TestGame().StartFight("Bat");
        var enemy = MonsterManager.Current.GetAllMonsters(includingDead: false)[0];
        game.Run(enemy.TutorialAttackTarget(Party.Current.Players.Values[0], 2, crit: true, "", ""));
        // The bubble appears even here and only its text stays empty. Waiting for it first makes
        // sure that the critical hit was shown at all.
        game.Until(static () => Layer.FindBelow<SpeechBubbleCustomAnimationEffect>() is not null, "the critical hit", 3);
        Assert.Empty(Layer.FindBelow<SpeechBubbleCustomAnimationEffect>()!.Text.Text); // as just seen
    }

    [Fact]
    public void An_effect_can_speak_and_freeze()
    {
        using var game = new TestGame().StartFight("Bat");
        var templates = EffectTemplates.Current!;
        // With a single line to choose from the outcome is certain: "Ha!" without a caster,
        // nothing when an enemy is the caster.
        templates["shout"] = new Effect
        {
            Name = "shout", Lifetime = 5, Scripts = [new EffectScript { Does = EffectScript.Script.SpeechBubble, Category = (ChatCategory)9999, Lines = ["Ha!"] }],
        };
        // FadesAfter counts from the stop, not from the start: the picture changes at 0.5 s, the
        // fade begins at 1 s and ends at 1.5 s. So at 0.7 s the new picture is still opaque, and
        // at 1.7 s alpha is 0.
        templates["ash"] = new Effect
        {
            Name = "ash", Lifetime = 5, Parts = [new EffectPart { Picture = "icon_gold", Seconds = 5 }],
            Scripts = [new EffectScript { Does = EffectScript.Script.StopAnimationAndFade, StopsAfter = 0.5f, Picture = "icon_diamond", FadesAfter = 0.5f, FadeSeconds = 0.5f }],
        };
        var member = Party.Current.Players.Values[0];
        var enemy = MonsterManager.Current.GetAllMonsters(includingDead: false)[0];
        Assert.Empty(member.CreateEffect("shout", caster: enemy)!.Find<SpeechBubbleCustomAnimationEffect>()!.Text.Text); // that is no reason to cheer
        var words = member.CreateEffect("shout")!.Find<SpeechBubbleCustomAnimationEffect>()!.Text;
        Assert.Equal("Ha!", words.Text);
        game.Advance(0.5f);
        Assert.True(words.IsActiveInScene && words.Object.ScenePosition.Y < FightStrip.WordsInSight!.Value.Bottom); // commands are there, and both can be read

        var ash = member.CreateEffect("ash")!;
        game.Advance(0.7f);
        var sprite = ash.Object.FindBelow<Sprite>()!;
        Assert.Equal(("icon_diamond", 1f), (sprite.Picture, sprite.Alpha));
        game.Advance(1);
        Assert.Equal(0, sprite.Alpha);
    }

    [Fact]
    public void The_snowman_throws_from_where_it_stands()
    {
        using var game = new TestGame().RollFreely().StartFight("Bat");
        var snowman = GoodieManager.Instance!.GetGoodie("Snowman")!; // part of every game
        SaveManager.Instance.SharedSave.Goodies.UnlockedGoodies.Add(snowman.Name);
        GoodieManager.Instance.SetGoodieActive(snowman);
        Prop? ball = null;
        // A round may start without a throw, so rounds are started until a ball is there. It is
        // looked for right after the call, before it can have flown far from its origin.
        while (ball is null)
        {
            game.Run(BattleManager.Instance!.FurnitureRoundStart());
            ball = Scene.Current.Root.AllBelow<Prop>().FirstOrDefault(static prop => prop.Name == "item-snowball");
        }

        // The selector of the snowman's slot marks where it stands in the room. Scene positions
        // are compared, because the ball and the selector hang below different parents.
        var place = TableLayers.Room!.Get<Room>().Selectors.Find(selector => selector.Slot == snowman.Slot)!;
        Assert.InRange(Vector2.Distance(place.Object.ScenePosition, ball.Object.ScenePosition), 0, 40);
    }

    [Fact]
    public void Numbers_over_one_fighter_never_cover_each_other()
    {
        using var game = new TestGame().StartFight("Bat", "Rat", "Bat");
        foreach (var monster in MonsterManager.Current.GetAllMonsters(includingDead: false))
        {
            for (var i = 0; i < 5; i++)
                ICombatLabels.Current!.Show(monster, new FloaterInfo($"-{i}48", Colour.White, 0, true, false));
        }

        game.Advance(0.3f);
        var places = Layer.AllBelow<CombatLabel>().Select(static label => Rect.Around(label.Position, label.Size)).ToList();
        // Three monsters with five numbers each. The count also shows that no label has gone yet,
        // so all 105 pairs are really compared.
        Assert.Equal(15, places.Count);
        for (var a = 0; a < places.Count; a++)
        {
            // Starting at a + 1 compares each pair once and no label with itself. An overlap
            // counts only if it is both wider and higher than 0.01, so labels may touch.
            for (var b = a + 1; b < places.Count; b++)
                Assert.False(places[a].Overlap(places[b]) is { Width: > 0.01f, Height: > 0.01f }, $"{places[a]} covers {places[b]}");
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Damage_stays_the_largest_and_free_whatever_else_is_told(bool ofMember)
    {
        using var game = new TestGame().StartFight("Bat");
        Character figure = ofMember ? Party.Current.Players.Values[0] : MonsterManager.Current.GetAllMonsters(includingDead: false)[0];
        // One word comes before the damage and four texts after it, 0.1 s apart, so the damage
        // must find a free place and also keep it when others arrive.
        Show("CONFUSION", Colour.White);
        Show("-973", Colour.Hex("FF0000"));
        Show("+58", new(0.4f, 0.4f, 0.9f));
        Show("STUN", Colour.White);
        Show("+41", new(0.2f, 0.8f, 0.2f));
        Show("+20", new(0.4f, 0.4f, 0.9f));
        var labels = Layer.AllBelow<CombatLabel>();
        // A label carries its text as its name, so "-973" finds the damage; Single fails if it is
        // missing or shown twice.
        var damage = labels.Single(static label => label.Name == "-973");
        Assert.Equal(damage.Size.Y, labels.Max(static label => label.Size.Y));
        foreach (var other in labels.Where(other => other != damage))
        {
            // Letters fill about three quarters of their line.
            var (a, b) = (Rect.Around(damage.Position, damage.Size * new Vector2(1, 0.75f)), Rect.Around(other.Position, other.Size * new Vector2(1, 0.75f)));
            Assert.False(a.Overlap(b) is { Width: > 0.5f, Height: > 0.5f }, $"{other.Name} at {b} covers the damage at {a}");
        }

        void Show(string text, Colour colour)
        {
            // The fourth argument tells numbers from words by the last character: "-973" ends in a
            // digit, "STUN" does not.
            ICombatLabels.Current!.Show(figure, new FloaterInfo(text, colour, 0, char.IsAsciiDigit(text[^1]), false));
            game.Advance(0.1f);
        }
    }

    /// <summary>In the order and at the pace of a boss who strikes several times, some ailments with it.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_several_attacks_in_a_row_tell_of_one_figure_covers_nothing_of_the_others(bool ofMember)
    {
        // A new label may cover an older one briefly while the two move apart. Up to three frames
        // for a pair are accepted, a fourth fails.
        const int MostFramesToMakeRoom = 3;
        using var game = new TestGame().StartFight("Bat");
        TestGame.HoldFight();
        Character figure = ofMember ? Party.Current.Players.Values[0] : MonsterManager.Current.GetAllMonsters(includingDead: false)[0];
        // The fixed seed gives the same texts and pauses in each run, so a reported pair can be
        // reproduced.
        var dice = new Dice(3);
        string[] told = ["-621", "WOUND 95", "-97", "RESISTED!", "BURN: IMMUNE!", "-1,204", "+58"];
        // Frames in which a pair overlaps, added up over the whole test and not only in a row: two
        // short overlaps of two frames each make four and fail.
        Dictionary<(CombatLabel, CombatLabel), int> covered = [];
        for (var attack = 0; attack < 120; attack++)
        {
            var text = dice.Pick(told);
            // The sign decides the colour: red for minus, green for plus, white for words. "'-' or
            // '+'" is one pattern, so a number needs a sign in front and a digit at the end:
            // "-1,204" is one, "WOUND 95" is not.
            ICombatLabels.Current!.Show(figure, new FloaterInfo(text, text[0] == '-' ? Colour.Hex("FF0000") : text[0] == '+' ? new(0.2f, 0.8f, 0.2f) : Colour.White, 0, char.IsAsciiDigit(text[^1]) && text[0] is '-' or '+', false));
            // The next text comes after a few frames or after up to half a second at 60 frames per
            // second, so labels meet at many stages of their movement.
            for (var frame = dice.Next(3, 30); frame > 0; frame--)
            {
                game.Frame();
                // Labels that have faded to 0.3 or less are left out, since one that is almost
                // gone may be covered.
                var seen = Layer.AllBelow<CombatLabel>().Where(static label => label.Object.FindBelow<Label>() is { Alpha: > 0.3f }).ToList();
                for (var a = 0; a < seen.Count; a++)
                {
                    for (var b = a + 1; b < seen.Count; b++)
                    {
                        // Letters fill about three quarters of their line.
                        if (Place(seen[a]).Overlap(Place(seen[b])) is { Width: > 0.5f, Height: > 1.5f })
                            covered[(seen[a], seen[b])] = covered.GetValueOrDefault((seen[a], seen[b])) + 1;
                    }
                }
            }

            // More would climb into the words over the figure.
            if (ofMember)
                Assert.InRange(Layer.AllBelow<CombatLabel>().Count(static label => label.IsNumber && label.Object.FindBelow<Label>() is { Alpha: > 0.9f }), 0, 2);
        }

        // Whoever makes room needs a moment for it.
        Assert.Empty(covered.Where(static pair => pair.Value > MostFramesToMakeRoom).Select(static pair => $"{pair.Key.Item1.Name} and {pair.Key.Item2.Name}, {pair.Value} frames"));

        // Keeps the full width but only three quarters of the height, so a label 20 high is
        // compared as 15 high and empty space above and below the letters does not count.
        static Rect Place(CombatLabel label) => Rect.Around(label.Position, label.Size * new Vector2(1, 0.75f));
    }

    [Theory]
    [InlineData("terrain-fx/density")]
    [InlineData("terrain-fx/holidayspirit")]
    public void Terrain_neither_covers_nor_moves_what_is_read(string effect)
    {
        using var game = new TestGame().StartFight("Bat");
        var portraits = TableLayers.Portraits!; // part of every game
        game.Run(BattleManager.Instance!.ApplyTerrainEffect(new() { Name = "Test", Effect = effect }, isTutor: true)); // it is a fight
        // The frames below prove something only once a script is at work, so the test waits for
        // one before it starts to check.
        game.Until(static () => Layer.AllBelow<ScriptedEffect>().Any(), "the effect");
        for (var frame = 0; frame < 60; frame++)
        {
            game.Frame();
            // Checked in each of the 60 frames, because a pulse that grows and returns would go
            // unnoticed at the end.
            Assert.Equal(Vector2.One, portraits.Scale);
            // A prop is drawn at the depth of the panel it hangs under, so that panel must lie
            // below the HUD. Hidden props are left out, as they cover nothing.
            Assert.DoesNotContain(Layer.AllBelow<Prop>(hiddenToo: false), static prop => prop.Object.FindAbove<Panel>()!.Depth >= ScreenList.HudDepth);
        }
    }

    [Fact]
    public void Of_many_words_at_once_two_are_seen_at_a_time_and_all_can_be_read()
    {
        using var game = new TestGame().StartFight("Bat");
        var hero = Party.Current.Players.Values[0];
        string[] words = ["WOUND", "BURN", "RAGE", "STUN", "POISON"];
        foreach (var word in words)
            ICombatLabels.Current!.Show(hero, new FloaterInfo(word, Colour.White, 0, false, false));
        // Collects each word that was clearly visible in some frame. At most two may show at once,
        // so all five are read only if the later ones wait for a place and then get it within the
        // 180 frames.
        HashSet<string> read = [];
        for (var frame = 0; frame < 180; frame++)
        {
            game.Frame();
            // Only labels above 0.9 alpha count, so one that fades out while the next fades in is
            // not taken for a third. The filter on words ignores other labels on the layer.
            List<string> seen = [.. Layer.AllBelow<Label>(hiddenToo: false).Where(label => label.Alpha > 0.9f && words.Contains(label.PlainText)).Select(static label => label.PlainText)];
            Assert.InRange(seen.Count, 0, 2);
            read.UnionWith(seen);
        }

        Assert.Equal(words.Length, read.Count);
    }

    [Theory]
    [InlineData("SmokeBreak")]
    [InlineData("EndOfTheWorld")]
    public void All_in_reach_throw_at_once_and_nothing_tells_the_result_before_the_dice_lie_still(string name)
    {
        using var game = new TestGame().StartFight("Ogre", "Ogre", "Ogre");
        TestGame.HoldFight();
        var skill = GameLibrary.Instance.FindSkill(name)!.Copy();
        (skill.Caster, skill.LearntLevel) = (Party.Current.Players.Values[0], 1);
        skill.Caster.Target = MonsterManager.Current.GetAllMonsters(includingDead: false)[0];
        // One prepared result for each of the three ogres; they must be queued before the skill
        // starts to roll.
        game.Dice.Add(20, 20, 20);
        skill.Caster.Run(skill.UseSkill());
        game.Until(static () => Rolling() > 0, "the first die");
        // Checked in the same moment in which the first die appears, without advancing the clock,
        // so dice thrown one after another would give fewer than three.
        Assert.Equal(3, Rolling());
        // The sign of the result must be absent 0.25 s after the dice appear and present at 0.45
        // s, so it may come neither with the throw nor long after it.
        game.Advance(0.25f);
        Assert.False(HasSign());
        game.Advance(0.2f);
        Assert.True(HasSign());

        // A visible label that starts with ≥ stands for one die being thrown.
        static int Rolling() => Scene.Current.Root.AllBelow<Label>(hiddenToo: false).Count(static label => label.PlainText.StartsWith('≥'));

        static bool HasSign() => Scene.Current.Root.AllBelow<Sprite>(hiddenToo: false).Any(static sprite => sprite.Picture == "icon_symbol_x");
    }

    [Fact]
    public void Every_effect_that_code_and_content_ask_for_exists()
    {
        using var game = new TestGame().StartGame();
        var known = EffectTemplates.Current!;
        var library = GameLibrary.Instance;
        // Names that code asks for directly, which cannot be gathered from the library. A new one
        // has to be added here, or its missing template goes unnoticed. The two nested lists build
        // names from parts: "sts" and "stf" with four attributes give eight, such as "stsbody".
        string[] fixedNames =
        [
            "punch", "hit", "cut", "slice", "critical", "reflect", "lifesaver", "resurrect", "restorationXP", "chicken", "taunt-giving", "taunt-receiving",
            "condition-fx/instantdeath", "skill-fx/acrobatics", "skill-fx/antiragequit", "terrain-fx/clashofeditions",
            .. new[] { "body", "mind", "senses", "none" }.SelectMany(static attribute => new[] { "sts" + attribute, "stf" + attribute }),
            .. new[] { "attack", "attackbare", "chicken", "consumable", "poison", "index", "phb" }.Select(static sign => "ui-fx/hl-" + sign),
        ];
        IEnumerable<string> asked =
        [
            .. fixedNames, .. library.Skills.Select(static skill => skill.EffectName), .. library.Items.Select(static item => item.EffectName),
            .. library.Conditions.Concat(library.SpecialConditions).Select(static condition => condition.EffectName),
            .. library.TerrainEffects.SelectMany(static terrain => new[] { terrain.Effect, terrain.Effect2, terrain.BuffEffectNameEnemies, terrain.BuffEffectNamePlayers }),
            .. library.MonsterTypes.Select(static monster => monster.DieVisualEffect),
        ];
        // An empty name means that no effect is wanted, so it is skipped. Distinct reports a
        // missing name once, however many skills or items share it.
        Assert.Empty(asked.Where(name => name.Length > 0 && !known.ContainsKey(name)).Distinct());
    }

    [Fact]
    public void A_fallen_monster_stays_out_of_sight()
    {
        // The rat survives, so the fight goes on after the bat has fallen.
        using var game = new TestGame().StartFight("Bat", "Rat");
        var victim = MonsterManager.Current.GetFirstTargetableMonster()!;
        victim.ApplyDamage(9999, armorPiercing: true);
        game.Advance(2.5f);
        // Darkening touches the graphics of the monsters after the death has played out, and must
        // not make the fallen one visible again. A sprite that no longer exists passes as well as
        // a hidden one.
        MonsterManager.Current.SetMonsterGraphicsDarkening(true);
        game.Advance(0.5f);
        Assert.True(victim.Sprite is null or { IsActiveInScene: false });
    }
}
