/*
 * Plays effects in a running fight and checks what they leave in the scene. All tests but one
 * start with FightWithFigures, since figures exist only once an atlas has been provided. The
 * cleanup tests take a snapshot with Layers before the first effect, let effects run, end or be
 * destroyed, and hand the snapshot to AssertTableIsAs. Layer, Formation and the party are reached
 * through static current instances, so they must be read after the fight has started.
 */
namespace FiveChairs.Game.Tests;

/// <summary>Whatever an effect does to the table, and whenever it is cut off: afterwards all is as it was.</summary>
public class EffectShowTests
{
    /// <summary>
    /// Each effect is followed by a pause of at most 0.6 s, so one seed plays up to 36 s of game
    /// time before the final wait.
    /// </summary>
    private const int Effects = 60;

    private static SceneObject Layer => ScreenHelper.Instance.GetScreen("Panel-CombatEffects")!; // part of every game

    private static MonsterManager Formation => MonsterManager.Current;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void Effects_cut_off_at_any_moment_leave_the_table_as_it_was(int seed)
    {
        using var game = FightWithFigures();
        // Must come before the first effect, or a layer that is already moved would count as the
        // normal state.
        var before = Layers();
        var choice = new Dice(seed);
        // A null Lifetime passes this filter, because null != 0 is true. Those effects have no end
        // of their own and are the ones gathered in lasting.
        var templates = EffectTemplates.Current!.Values.Where(static effect => effect.Lifetime != 0 && !effect.Name.StartsWith("ui-fx", StringComparison.Ordinal)).ToList();
        List<ShownEffect> lasting = [];
        for (var i = 0; i < Effects; i++)
        {
            // Read anew each round and with the dead included, because monsters fall during the
            // loop and effects must also cope with a fallen target or caster.
            Character[] fighters = [.. Party.Current.Players.Values, .. Formation.GetAllMonsters(includingDead: true)];
            var template = choice.Pick(templates);
            var shown = choice.Next(0, 6) == 0 ? AsTerrain(template) : choice.Pick(fighters).CreateEffect(template.Name, loop: choice.Next(0, 4) == 0, caster: choice.Pick(fighters));
            game.Advance(choice.Range(0, 0.6f));
            // Effects that are neither destroyed nor lasting simply run on, so later ones start
            // while they still play and several share the table.
            if (choice.Next(0, 3) == 0)
                shown?.Destroy();
            else if (shown is { Lifetime: null })
                lasting.Add(shown);
            if (choice.Next(0, 20) == 0)
                Formation.GetRandomAliveMonster()?.ApplyDamage(9999, armorPiercing: true);
        }

        // Lasting effects are ended by the mark, as when a buff ends, and not by Destroy. Marks
        // and killing blows come before the 15 s, which give fades and deaths time to finish.
        lasting.ForEach(static effect => effect.MarkedAsCanDestroy = true);
        Formation.GetAllMonsters(includingDead: false).ForEach(static monster => monster.ApplyDamage(9999, armorPiercing: true));
        game.Advance(15);
        AssertTableIsAs(before);
    }

    [Fact]
    public void A_scripted_effect_ends_by_itself_whatever_it_waits_for()
    {
        using var game = FightWithFigures();
        var before = Layers();
        foreach (var template in EffectTemplates.Current!.Values.Where(static effect => effect.Scripts.Count > 0).ToList())
        {
            var monster = Formation.GetFirstTargetableMonster()!; // nobody is hurt here
            var effect = monster.CreateEffect(template.Name, caster: Party.Current.Players.Values[0])!;
            // Only an effect with a script that does not last has to end by itself. The others are
            // destroyed at once, so the final check of the table covers their cleanup too.
            if (effect.Find<ScriptedEffect>() is null or { IsLasting: true })
            {
                effect.Destroy();
                continue;
            }

            game.Advance(9);
            Assert.True(effect.IsDestroyed, $"{template.Name} goes on for ever");
        }

        AssertTableIsAs(before);
    }

    [Fact]
    public void Nobody_runs_off_as_a_chicken_who_resists_at_the_second_throw()
    {
        using var game = FightWithFigures();
        TestGame.HoldFight();
        var shelf = GoodieManager.Instance!.GetGoodie("GameShelf")!; // part of every game
        SaveManager.Instance.SharedSave.Goodies.UnlockedGoodies.Add(shelf.Name);
        GoodieManager.Instance.SetGoodieActive(shelf);
        var member = Party.Current.Players.Values[0];
        // The active shelf has to give the member a second throw. Without one, the first throw
        // would already decide, and the missing chicken would say nothing about waiting.
        Assert.True(member.HasReroll);
        var fear = member.CreateEffect("skill-fx/fear", caster: Formation.GetFirstTargetableMonster())!;
        member.SavingThrow(AttributeRollType.Mind, -30);
        game.Advance(1.3f);
        Assert.DoesNotContain(Scene.Current.Root.AllBelow<Prop>(), static prop => prop.Name == "battle_actions_chicken");
        member.SavingThrow(AttributeRollType.Mind, 30);
        game.Until(() => fear.IsDestroyed, "the face to fold", 1.5f);
    }

    [Theory]
    [InlineData("Boo")] // only members are afraid
    [InlineData("Yoink")] // it stands in front already
    public void Who_waits_for_a_throw_goes_with_the_skill_when_there_is_none(string name)
    {
        using var game = FightWithFigures();
        TestGame.HoldFight();
        var (user, victim) = (Party.Current.Players.Values[0], Formation.GetFirstTargetableMonster()!);
        // Caster and level are set on a copy, so the library's skill keeps its own. Both, and the
        // target, must be set before UseSkill starts.
        var skill = GameLibrary.Instance.FindSkill(name)!.Copy();
        (skill.Caster, skill.LearntLevel, user.Target) = (user, 1, victim);
        game.Finish(user.Run(skill.UseSkill()));
        game.Advance(1.5f);
        Assert.Empty(Layer.AllBelow<ScriptedEffect>());
    }

    [Fact]
    public void Plates_stay_away_while_the_figures_change_places()
    {
        using var game = FightWithFigures();
        game.Advance(1);
        var plates = HUD.Instance!.MonsterHUDs; // part of every fight
        // Plates must be visible first, or their absence during the change would prove nothing.
        Assert.Contains(plates, static plate => plate.Active);

        Formation.GetFirstTargetableMonster()!.CreateEffect("skill-fx/displacement"); // nobody is hurt here
        game.Advance(0.3f);
        // A refresh in the middle of the movement must not bring the plates back early.
        HUD.Instance.UpdateBattleHUDs(null); // whatever the news
        Assert.DoesNotContain(plates, static plate => plate.Active);

        game.Advance(3);
        Assert.Contains(plates, static plate => plate.Active);
    }

    /// <summary>The figure flinches at once, so what strikes it must be there too.</summary>
    [Fact]
    public void A_blow_shows_its_weapon_in_its_first_frames()
    {
        using var game = FightWithFigures();
        Formation.GetFirstTargetableMonster()!.CreateEffect("cut"); // nobody is hurt here
        game.Frame();
        game.Frame();
        var blade = Assert.Single(Scene.Current.Root.AllBelow<Prop>(), static prop => prop.Name == "fx-sliver");
        // After two frames the blade must already have nearly its full size; one that grows slowly
        // from zero would fail here.
        Assert.InRange(blade.Scale.X, 0.7f, 1.5f);
    }

    [Fact]
    public void Each_script_plays_in_some_effect()
    {
        using var game = new TestGame().StartGame();
        var played = EffectTemplates.Current!.Values.SelectMany(static effect => effect.Scripts).Select(static script => script.Does).ToHashSet();
        // Except leaves the enum values that no template plays, so a new script without a template
        // fails and is named.
        Assert.Empty(Enum.GetValues<EffectScript.Script>().Except(played));
    }

    /// <summary>Props are made when they are needed; while they move, nothing is.</summary>
    [Theory]
    [InlineData("skill-fx/fireball")]
    [InlineData("skill-fx/shadowchain")]
    [InlineData("skill/DragonBreath")]
    [InlineData("terrain-fx/brokenbalance")]
    public void An_effect_allocates_nothing_while_it_moves(string name)
    {
        using var game = FightWithFigures();
        var monster = Formation.GetFirstTargetableMonster()!; // nobody is hurt here
        var member = Party.Current.Players.Values[0];
        monster.CreateEffect(name, caster: member);
        game.Advance(9); // all code is warm now
        monster.CreateEffect(name, caster: member);
        // Counts frames that allocate, not bytes: 15 of the 90 may do so, which leaves room for
        // the frames in which props are made.
        var busy = 0;
        for (var i = 0; i < 90; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            game.Frame();
            SortLayers();
            busy += GC.GetAllocatedBytesForCurrentThread() > before ? 1 : 0;
        }

        Assert.InRange(busy, 0, 15);
    }

    // As the window does before it draws them.
    private static void SortLayers()
    {
        // The index loop needs no enumerator, so it adds nothing to the measured allocations.
        // Reading Widgets is the whole purpose; the result is dropped.
        var panels = Panels.Current.All;
        for (var i = 0; i < panels.Count; i++)
            _ = panels[i].Widgets;
    }

    private static void AssertTableIsAs(List<string> before)
    {
        Assert.Equal(before, Layers());
        // Names are selected before the check, so a failure tells which effect was left behind.
        Assert.Empty(Layer.AllBelow<Effect>().Select(static effect => effect.Name));
        Assert.Empty(Scene.Current.Root.AllBelow<Spot>().Select(static spot => spot.Figure.Name));
        Assert.Empty(Scene.Current.Root.AllBelow<RoomLight>());
        foreach (var member in Party.Current.Players.Values)
        {
            Assert.True(member.BlinkWithDamage);
            // Whole picture, opaque and untinted: this catches effects that cut, fade or colour a
            // figure and do not restore it.
            Assert.All(FigureParts.Of(member), static part => Assert.Equal((new Rect(0, 0, 1, 1), 1f, Colour.White), (part.Shown, part.Alpha, part.Colour)));
        }
    }

    /// <summary>
    /// One line of text for each panel layer. Positions are rounded to one decimal, and the third
    /// section of the format turns what rounds to zero into a plain 0: both 0.04 and -0.04 give
    /// "0". Rotation and scale are compared unrounded.
    /// </summary>
    private static List<string> Layers() =>
    [
        .. from layer in Scene.Current.Root.Children
           where layer.Name.StartsWith("Panel-", StringComparison.Ordinal)
           select $"{layer.Name} {layer.Position.X:0.#;-0.#;0} {layer.Position.Y:0.#;-0.#;0} {layer.Rotation} {layer.Scale}",
    ];

    /// <summary>
    /// Shows an effect on the layer itself, without a figure that owns it. Its custom scripts are
    /// therefore started here by hand, without a caster and sometimes without a target.
    /// </summary>
    private static Effect AsTerrain(Effect template)
    {
        var effect = Layer.Add(template.Copy());
        // The list is taken before any script starts, since a starting script may add components
        // below the same object.
        foreach (var script in effect.Object.AllBelow<Component>().ToList())
        {
            if (script is ICustomAnimationEffect custom)
                script.Run(custom.DoCustomStuff(Dice.Looks.Next(0, 2) == 0 ? Formation.GetRandomAliveMonster() : null, effect, null));
        }

        return effect;
    }

    /// <summary>
    /// The atlas and the expected message must be in place before StartFight. The atlas is empty,
    /// so figures are built but their pictures are missing, and the message about that must not
    /// fail the test.
    /// </summary>
    private static TestGame FightWithFigures()
    {
        var game = new TestGame();
        game.Scene.Provide(new Atlas([])); // without one nobody has a figure
        game.Expected.Add("There is no picture");
        return game.StartFight("Bat", "Rat");
    }
}
