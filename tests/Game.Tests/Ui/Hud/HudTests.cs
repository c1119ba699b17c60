/*
 * Checks what the HUD shows of party and monsters: portraits, bars, condition icons and the names
 * of terrain effects. Most tests start a fight or a campaign, change a character directly and then
 * either call an update of the HUD or let frames pass, depending on which of the two has to bring
 * the change to the screen. Portraits are found by the character's SeatIndex, not by its place in
 * a list. Where something moves or fades, the test looks both before and after the time it takes.
 */
namespace FiveChairs.Game.Tests;

public class HudTests
{
    /// <summary>
    /// Looked up at each use, since each test has a scene of its own; it works only while a game
    /// with a HUD stands.
    /// </summary>
    private static HUD Hud => Scene.Current.Find<HUD>()!; // part of every game

    private static MonsterManager Formation => MonsterManager.Current;

    [Fact]
    public void Portraits_number_those_who_can_act_and_leave_out_the_others()
    {
        using var game = new TestGame().StartFight("Bat", "Rat", "Bat");
        // Taken while all three live, so the rat still has its place in the list after it is
        // marked dead.
        var monsters = Formation.GetAllMonsters(includingDead: false);
        monsters[0].IsFeared = true;
        monsters[1].IsDead = true;
        Hud.UpdateBattleHUDs(null);
        Assert.False(Hud.MonsterHUDs[monsters[0].SeatIndex].Active);
        Assert.False(Hud.MonsterHUDs[monsters[1].SeatIndex].Active);
        Assert.Equal("battle_initiative_03", Hud.MonsterHUDs[monsters[2].SeatIndex].Initiative.Picture);
        (monsters[0].IsFeared, monsters[1].IsDead) = (false, false);
    }

    [Fact]
    public void What_all_ailments_will_take_together_stands_beside_the_health_of_whoever_has_them()
    {
        using var game = new TestGame().StartFight("Bat");
        var member = Party.Current.Players.Values[0];
        var pain = Hud.PlayerHUDs[member.SeatIndex].Object.FindNamed("Pain")!;
        Assert.False(pain.Active);
        foreach (var ailment in (string[])["Wound", "Burn", "Poison"])
            Condition.Create(member, GameLibrary.Instance.FindCondition(ailment), 20);
        Hud.UpdateBattleHUDs(null);
        // The label sums up the forecasts, while the hint has a line only for those that cost
        // health. Losses of 3, 4 and 0 would give "-7" and two lines.
        var each = member.Conditions.Select(ailment => member.ForecastLoss(ailment).Health).ToList();
        Assert.Equal(2, each.Count(static loss => loss > 0)); // poison takes the mana that is there
        Assert.Equal(2, pain.Find<Hint>()!.Words.Text.Split('\n').Length);
        Assert.True(pain.IsActiveInScene);
        Assert.Equal($"-{each.Sum()}", pain.FindBelow<Label>()!.PlainText);
        Hud.ClearConditions();
        Assert.False(pain.Active);
    }

    [Fact]
    public void After_a_fight_the_bars_take_the_room_of_the_turns()
    {
        using var game = new TestGame().StartFight("Bat");
        var seat = Party.Current.Players.Values[0].SeatIndex;
        // Shows the turns first, so that the width measured next is the narrow one.
        Hud.UpdateBattleHUDs(null);
        var width = Hud.PlayerHUDs[seat].Health.ForegroundWidth;
        Hud.HideBattleHUD(); // a story may go on before the table is laid anew
        Assert.True(Hud.PlayerHUDs[seat].Health.ForegroundWidth > width);
    }

    [Fact]
    public void Bars_of_monsters_come_one_after_the_other()
    {
        using var game = new TestGame().StartFight("Bat", "Rat", "Bat");
        var coming = game.Run(Hud.InitHUDs());
        List<int> shown = [];
        while (!coming.IsDone)
        {
            // Run has played the first stretch already, so the first count is 1. Counts repeat
            // over many frames, such as 1, 1, 2, 2, 3, and Distinct leaves the steps; portraits
            // that came together would skip one.
            shown.Add(Hud.MonsterHUDs.Count(static portrait => portrait.Active));
            game.Frame();
        }

        Assert.Equal([1, 2, 3], shown.Distinct());
    }

    [Fact]
    public void What_heals_while_another_screen_hides_the_bars_is_there_when_they_are_back()
    {
        using var game = new TestGame().StartCampaign();
        var member = Party.Current.Players.Values[0];
        member.SetHealth(member.MaxHP / 2, instant: true);
        game.Advance(1);
        // The healing happens while the dungeon screen is up, so the bar can't be watched filling.
        // Once back, it must reach the full value and not stay at the half set before.
        ScreenHelper.Instance.Trigger(PanelStates.Dungeon);
        member.FullHeal();
        game.Advance(2);
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        game.Advance(2);
        Assert.Equal(1, Hud.PlayerHUDs[member.SeatIndex].Health.Value);
    }

    [Fact]
    public void A_hit_shows_at_once_what_is_being_lost_and_the_bar_follows()
    {
        using var game = new TestGame().StartFight("Bat");
        var member = Party.Current.Players.Values[0];
        var portrait = Hud.PlayerHUDs[member.SeatIndex];
        var half = member.MaxHP / 2;
        // Sets the health aimed at, and UpdateHP then starts the bar towards it. The highlight has
        // its full size at once, while the bar is still near its old value.
        member.HpTarget = half;
        Hud.UpdateHP(member);
        Assert.True(portrait.HealthHighlight.Active);
        // The share being lost: with 25 at most, half is 12 and the highlight covers 1 - 12 / 25 =
        // 0.52. The cast keeps the division from being cut to a whole number.
        Assert.Equal(1 - (half / (float)member.MaxHP), portrait.HealthHighlight.Value, 2);
        Assert.True(portrait.Health.Value > 0.9f);
        game.Advance(0.8f);
        Assert.Equal(half / (float)member.MaxHP, portrait.Health.Value, 2);
        Assert.Equal($"{half}", portrait.HealthText.Text);
        Assert.False(portrait.HealthHighlight.Active);
    }

    [Fact]
    public void A_health_bar_tells_where_the_latest_number_came_from()
    {
        using var game = new TestGame().StartFight("Bat");
        var bat = MonsterManager.Current.GetAllMonsters(includingDead: false)[0];
        bat.BaseResistDamage = 4;
        // Of 10 damage the armour takes 4, so the text names 6 as the latest hit and lists both
        // parts. The start of a battle must clear it.
        bat.ApplyDamage(10);
        Assert.EndsWith("\nLatest hit: 6\ndamage 10, armour -4", CharacterHUD.HealthOf(bat).Text, StringComparison.Ordinal);
        bat.TriggerStartOfBattle();
        Assert.DoesNotContain("hit", CharacterHUD.HealthOf(bat).Text, StringComparison.Ordinal); // the next fight
    }

    [Fact]
    public void Who_barely_lives_has_no_empty_bar()
    {
        using var game = new TestGame().StartFight("Bat");
        var member = Party.Current.Players.Values[0];
        var health = Hud.PlayerHUDs[member.SeatIndex].Health;
        member.HpTarget = 1;
        Hud.UpdateHP(member);
        game.Advance(1);
        // Value times width is the length drawn. One point of health may be a tiny share, so the
        // bar has to keep a least length of about 3 units.
        Assert.True(health.Value * health.ForegroundWidth > 2.9f);
    }

    [Theory]
    [InlineData(0.5f, 0.25f, 0.25f)]
    [InlineData(0.5f, 1, 0.5f)]
    [InlineData(0.5f, 0, 0)]
    public void The_cost_of_a_skill_covers_the_end_of_what_is_left(float left, float cost, float marked)
    {
        using var game = new TestGame();
        var bar = game.Scene.Root.Add(new Bar(100) { Value = left });
        var loss = game.Scene.Root.Add(new Bar(100) { Active = false });
        // The mark is as long as the cost but never longer than what is left, and ends where the
        // bar ends. With 0.5 left, a cost of 0.25 begins at a quarter of the width, and a cost of
        // 1 is cut to 0.5 and begins at 0. A cost of 0 hides it.
        PlayerHUD.UpdateValueLossIndicator(bar, loss, cost);
        Assert.Equal(marked > 0, loss.Active);
        Assert.Equal(marked, loss.Active ? loss.Value : 0, 3);
        if (loss.Active)
            Assert.Equal((left - marked) * bar.ForegroundWidth, loss.Position.X, 2);
    }

    [Fact]
    public void Each_condition_has_one_icon_until_it_ends()
    {
        using var game = new TestGame().StartFight("Bat");
        var monster = Formation.GetFirstTargetableMonster()!;
        var portrait = Hud.MonsterHUDs[monster.SeatIndex];
        foreach (var type in new[] { Condition.ConditionType.Poison, Condition.ConditionType.Burn })
            Condition.Create(monster, GameLibrary.Instance.Conditions.Find(condition => condition.Type == type), 1);
        // The icons are asked for only after a frame, and the one removed below is given two
        // frames to go.
        game.Frame();
        var burn = portrait.GetConditionHudRef(Condition.ConditionType.Burn);
        Assert.NotEqual(burn.Position, portrait.GetConditionHudRef(Condition.ConditionType.Poison).Position);
        // Other parts can ask the HUD where an icon is; the answer must be the icon's place in the
        // scene, not its place within the portrait.
        Assert.Equal(burn.Object.ScenePosition, Hud.GetIconPosition(monster, Condition.ConditionType.Burn));
        monster.RemoveCondition(Condition.ConditionType.Burn);
        game.Frame();
        game.Frame();
        Assert.True(burn.IsDestroyed);
    }

    [Fact]
    public void A_dead_member_has_a_stone_until_it_is_back()
    {
        using var game = new TestGame().StartFight("Bat");
        var member = Party.Current.Players.Values[0];
        var portrait = Hud.PlayerHUDs[member.SeatIndex];
        member.IsDead = true;
        game.Frame();
        Assert.True(portrait.Dead.Active);
        // Unlike the portrait of a dead monster, that of a dead member stays in view. Both changes
        // are taken in by the next frame, without a call to the HUD.
        Assert.True(portrait.Active);
        member.IsDead = false;
        game.Frame();
        Assert.False(portrait.Dead.Active);
    }

    [Fact]
    public void Terrain_is_named_before_it_strikes_and_until_it_has()
    {
        using var game = new TestGame().StartFight("Bat");
        // Halts the active character and the battle's own routines, so that nothing but the storm
        // can change the member's health.
        BattleManager.Instance!.ActiveCharacter!.StopAll(); // part of the fight
        BattleManager.Instance.StopAll();
        var storm = GameLibrary.Instance.TerrainEffects.Find(static effect => effect.Name == "Thunderstorm")!; // the game has one
        var member = Party.Current.Players.Values[0];
        var health = member.HpTarget;
        var strike = game.Run(BattleManager.Instance.ApplyTerrainEffect(storm, isTutor: true));
        game.Advance(0.4f);
        // Looks at three moments: after 0.4 s the name is up and health untouched, after 1.2 s the
        // storm has struck, and after 4.2 s the routine is done and the name gone.
        Assert.Equal((true, health), (IsNamed(), member.HpTarget));
        game.Advance(0.8f);
        Assert.True(member.HpTarget < health);
        game.Advance(3);
        Assert.Equal((true, false), (strike.IsDone, IsNamed()));

        // Counts only labels in view and nearly opaque, so a name still fading in or already
        // fading out isn't taken as shown.
        bool IsNamed() => Hud.TerrainEffectHud.Object.AllBelow<Label>(hiddenToo: false).Any(label => label.PlainText == storm.EffectName && label.Alpha > 0.9f);
    }

    [Fact]
    public void Terrain_effects_are_announced_one_after_the_other_and_the_newest_is_on_top()
    {
        using var game = new TestGame().StartGame();
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        game.Frame();
        var strip = Hud.TerrainEffectHud;
        var effects = GameLibrary.Instance.TerrainEffects.Take(3).ToList();
        effects.ForEach(strip.AddEffect);
        game.Advance(1);
        // All three were added together, but the others wait while the first is announced.
        Assert.Single(strip.TerrainEffectIcons);
        game.Advance(8);
        var heights = strip.TerrainEffectIcons.ConvertAll(static icon => icon.Position.Y);
        Assert.Equal(3, heights.Count);
        // Icons are listed from oldest to newest, and Y grows by one row with each, which puts the
        // newest on top.
        Assert.Equal(TerrainEffectHud.RowHeight, heights[2] - heights[1], 1);
        Assert.Equal(TerrainEffectHud.RowHeight, heights[1] - heights[0], 1);

        strip.RemoveEffect(effects[1]);
        game.Frame();
        // The icon in the middle is gone after a frame, while the other two still stand at their
        // old heights.
        Assert.Equal([heights[0], heights[2]], strip.TerrainEffectIcons.ConvertAll(static icon => icon.Position.Y));
        strip.ClearAndHide();
        game.Frame();
        Assert.Empty(strip.TerrainEffectIcons);

        // One ends while it is announced, one before; the last comes all the same.
        effects.ForEach(strip.AddEffect);
        game.Advance(0.5f);
        strip.RemoveEffect(effects[0]);
        // This one was still waiting for its turn. Removing it and the one being announced must
        // not stall the queue, so the third has to appear within the next 4.5 s.
        strip.RemoveEffect(effects[1]);
        game.Advance(4.5f);
        Assert.Equal([effects[2].Name], strip.TerrainEffectIcons.ConvertAll(static icon => icon.Name));
    }
}
