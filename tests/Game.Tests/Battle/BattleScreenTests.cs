/*
 * Plays the battle set-up screen, the start of a fight, the victory screen and the choice of a
 * target as a player would, by pressing named buttons and striking keys in a TestGame. Every test
 * starts a game of its own and disposes it at its end. Results are read from shared state such as
 * MonsterManager.Current, ScreenHelper.Instance and ControllerSelector.Instance, so a game must
 * have been started before any of them is asked. Advance, Frame and Until let the game run on
 * between an input and its check; without them a screen that is still changing would be judged too
 * early.
 */
namespace FiveChairs.Game.Tests;

public class BattleScreenTests
{
    /// <summary>
    /// Looked up anew at every access, so that a test sees the manager that belongs to its own
    /// game. A copy kept in a field could outlast that game.
    /// </summary>
    private static MonsterManager Formation => MonsterManager.Current;

    [Fact]
    public void Monsters_are_added_sent_away_by_a_press_and_gone_when_the_screen_closes()
    {
        using var game = Open();
        game.Press("Add");
        game.Press("Next");
        game.Press("Add");
        Assert.Equal(2, Formation.MonstersAlive);
        // The first living monster is asked for its seat because an addition need not land on the
        // first one. Seats count from 0 and button names from 1, so seat 0 is pressed as "Monster
        // slot 1".
        var first = Formation.GetAllMonsters(includingDead: false)[0];
        game.Press($"Monster slot {first.SeatIndex + 1}");
        Assert.Equal(1, Formation.MonstersAlive);
        game.Press("Close button");
        Assert.Equal(0, Formation.MonsterCount);
        Assert.Equal(PanelStates.DungeonMasterMenu, ScreenHelper.Instance.CurrentPanelState);
    }

    [Fact]
    public void Icons_of_timed_buffs_make_room_for_the_window_at_their_place()
    {
        using var game = Open();
        // The icons' panel must be off while the set-up window is open and come back as soon as it
        // closes.
        Assert.False(ScreenHelper.Instance.IsPanelActive("Panel-TimedBuffHud"));
        game.Press("Close button");
        Assert.True(ScreenHelper.Instance.IsPanelActive("Panel-TimedBuffHud"));
    }

    [Fact]
    public void Whoever_was_out_of_reach_in_the_last_fight_leaves_no_dead_place()
    {
        using var game = Open();
        // Leaves the slots switched off, as a fight can do with monsters out of reach. Places
        // without a slot are passed over by the conditional assignment.
        foreach (var place in Formation.PlacesLeftToRight)
            place.MonsterSlot?.IsEnabled = false;
        game.Press("Close button");
        // Opening the screen a second time has to switch the slots on again. Otherwise the press
        // on the new monster's slot would not send it away, and one would still be alive at the
        // end.
        ScreenHelper.Instance.Trigger(PanelStates.CreateBattleMenu);
        game.Advance(0.2f);
        game.Press("Add");
        game.Press($"Monster slot {Formation.GetAllMonsters(includingDead: false)[0].SeatIndex + 1}");
        Assert.Equal(0, Formation.MonstersAlive);
    }

    [Fact]
    public void A_full_table_takes_no_more_and_an_empty_one_starts_no_fight()
    {
        using var game = Open();
        // Press throws when the button can't be used, so the exception is the proof that Start is
        // barred while the table is empty.
        Assert.Throws<InvalidOperationException>(() => game.Press("Start"));
        // Strikes on a full table must pass without an exception, unlike a press of the Add
        // button, which throws below.
        for (var i = 0; i < 9; i++)
            game.Strike(Key.LeftShift);
        // The table is full before the count reaches MaxMonsters: no further monster can be added
        // although the limit itself isn't met.
        Assert.InRange(Formation.MonstersAlive, 1, Constants.MaxMonsters - 1);
        Assert.Throws<InvalidOperationException>(() => game.Press("Add"));
        game.Press("Start");
        game.Advance(0.1f);
        Assert.True(BattleManager.Instance!.InBattle);
    }

    [Fact]
    public void Enter_begins_the_fight_and_adding_has_a_key_of_its_own()
    {
        using var game = Open();
        // Three additions and one F, which sends a monster away, leave 3 - 1 = 2 for the fight.
        // The first Enter must do nothing, the last one begins.
        foreach (var key in new[] { Key.Enter, Key.LeftShift, Key.LeftShift, Key.LeftShift, Key.F, Key.Enter }) // at first there is nothing to begin
        {
            // Time passes before the check, so a fight set off belatedly by the previous key is
            // noticed too. What the last Enter does is checked only after the loop.
            game.Advance(0.5f);
            Assert.False(BattleManager.Instance!.InBattle);
            game.Strike(key);
        }

        game.Advance(0.1f);
        Assert.Equal((true, 2), (BattleManager.Instance!.InBattle, Formation.MonstersAlive));
    }

    [Fact]
    public void Arrows_lead_over_the_monsters_on_the_table_and_on_to_the_fight()
    {
        using var game = Open();
        (Key Pressed, int Monsters, bool IsOnMonster)[] steps =
        [
            (Key.Right, 0, false), (Key.LeftShift, 1, false), (Key.LeftShift, 2, false), (Key.LeftShift, 3, false),
            (Key.Right, 3, true), (Key.Enter, 2, true), (Key.F, 1, true), (Key.Enter, 0, false), // nobody begins the fight by sending them home
            (Key.LeftShift, 1, false), (Key.LeftShift, 2, false), (Key.Left, 2, true), (Key.Escape, 2, false), (Key.Left, 2, true), (Key.LeftShift, 3, false),
            (Key.LeftShift, 4, false), (Key.LeftShift, 5, false), // the last one stands far behind
            (Key.Right, 5, true), (Key.Right, 5, true), (Key.Right, 5, true), (Key.Right, 5, true), (Key.Left, 5, true), (Key.F, 4, true),
            (Key.Right, 4, true), (Key.Right, 4, true), (Key.Right, 4, true),
        ];
        // Each step holds the key, the monsters left after it and whether anything is focused.
        // Right on the table with three focuses one; Enter and F send the focused one away and the
        // focus passes to another, until the third removal leaves 0 and no focus. Adding a monster
        // drops the focus, and so does Escape.
        foreach (var (key, monsters, isOnMonster) in steps)
        {
            game.Strike(key);
            game.Advance(0.5f);
            // The third value asks only for some selection, not for a monster: the last Right
            // already stands on the Start button and still counts as true. The panel state is
            // compared each time, so no key may close the screen or begin the fight on the way.
            Assert.Equal((monsters, isOnMonster, PanelStates.CreateBattleMenu),
                (Formation.MonstersAlive, ControllerSelector.Instance.CurrentSelection is not null, ScreenHelper.Instance.CurrentPanelState));
        }

        Assert.Equal("Start", ControllerSelector.Instance.CurrentSelection?.Name);
        // The first Escape only gives up the focus, as in the steps above; it takes the second to
        // leave the screen for the menu.
        game.Strike(Key.Escape);
        game.Strike(Key.Escape);
        game.Advance(0.5f);
        Assert.NotNull(ControllerSelector.Instance.CurrentSelection); // of the menu
        ScreenHelper.Instance.Trigger(PanelStates.CreateBattleMenu);
        game.Advance(0.2f);
        // With nothing focused after an addition, Enter goes to the fight instead of sending the
        // new monster home.
        game.Strike(Key.LeftShift);
        game.Strike(Key.Enter);
        game.Advance(0.1f);
        Assert.True(BattleManager.Instance!.InBattle);
    }

    [Theory]
    [InlineData(PanelStates.Bestiary)]
    [InlineData(PanelStates.CharacterSheet)]
    [InlineData(PanelStates.Handbook)]
    public void The_chosen_monsters_are_still_there_after_a_look_elsewhere(PanelStates elsewhere)
    {
        using var game = Open();
        game.Press("Add");
        // Chooses another kind for the second addition, so that the names can be told apart later.
        game.Press("Next");
        game.Press("Add");
        ScreenHelper.Instance.Trigger(elsewhere);
        game.Advance(0.1f);
        ScreenHelper.Instance.Trigger(PanelStates.Back);
        game.Advance(0.1f);
        // Counts different names instead of monsters: two of the same kind would give 1, so this
        // also proves that the kinds were kept.
        Assert.Equal(2, Formation.GetAllMonsters(includingDead: false).Select(static monster => monster.Name).Distinct().Count());

        // Going from the other screen straight to the menu, without Back, abandons the set-up. The
        // formation must be empty at once and stay so when the screen is opened again.
        ScreenHelper.Instance.Trigger(elsewhere);
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        game.Frame();
        Assert.Equal(0, Formation.MonsterCount);
        ScreenHelper.Instance.Trigger(PanelStates.CreateBattleMenu);
        game.Frame();
        Assert.Equal(0, Formation.MonsterCount);
    }

    [Theory]
    [InlineData("Rat", false)]
    [InlineData("Ogre", true)]
    public void Beginners_are_warned_of_who_fells_them_with_one_blow(string monster, bool isDeadly)
    {
        using var game = new TestGame().StartFight(monster);
        Assert.Equal(isDeadly, BattleDifficulty.EndangeredMembers().Count > 0);
        var foe = MonsterManager.Current.GetAllMonsters(includingDead: false)[0];
        // The skill must be allowed, or its damage of 9999 would not count. With it even the Rat
        // endangers the whole party, which shows that skills are weighed and not just plain blows.
        foe.NeverUsesSkill = false;
        foe.Skills.Add(TestGame.Skill(foe, "ColdShoulder", effects: [(SkillsEnum.Damage, 9999)]));
        Assert.Equal(Party.Current.Players.Count, BattleDifficulty.EndangeredMembers().Count);
    }

    /// <summary>
    /// The rows vary one thing at a time. With 1000 health the Eye Lord is no danger with one
    /// attack but is with three, as more attacks give a rare critical blow more chances. With one
    /// attack, 820 health is still enough and 750 is not.
    /// </summary>
    [Theory]
    [InlineData("Toxic scavenger", 4, 900, false)] // takes half of it; his critical blows are too rare
    [InlineData("Eye Lord", 3, 1000, true)] // by a critical blow, one of many
    [InlineData("Eye Lord", 1, 1000, false)]
    [InlineData("Eye Lord", 1, 820, false)] // only the very hardest
    [InlineData("Eye Lord", 1, 750, true)] // by one in three: its blows are now weaker, now harder than its damage
    public void Only_whom_a_single_blow_fells_with_a_fair_chance_is_named(string boss, int blows, int health, bool isNamed)
    {
        using var game = new TestGame().StartFight(boss);
        var foe = MonsterManager.Current.GetAllMonsters(includingDead: false)[0];
        foe.NumberOfAttacks = blows;
        // All members get the same level and health, so the answer is either the whole party or
        // nobody.
        foreach (var member in Party.Current.Players.Values)
            (member.Level, member.HpTarget) = (20, health);
        Assert.Equal(isNamed ? Party.Current.Players.Count : 0, BattleDifficulty.EndangeredMembers().Count);
    }

    [Fact]
    public void Bar_colour_and_words_follow_the_strength_of_both_sides_and_the_back_that_of_one_more()
    {
        using var game = new TestGame().StartCampaign();
        Journey.Current.ChangePlace("Place_Bridge", changeMusic: false);
        Party.Current.GetAlivePlayers().ForEach(static member => member.Level = 8);
        var screen = game.OpenScreen<BattleScreen>(PanelStates.CreateBattleMenu);
        var bar = game.Scene.Root.FindNamed("Difficulty")!.Get<ProgressBar>();
        // An empty table doesn't show an empty bar: 0.02 is the lower limit to which the value is
        // clamped.
        Assert.Equal(0.02f, bar.Value, 3);
        // The background foretells the colour that the bar will have with one more monster. It is
        // remembered here and compared with the foreground after the next addition.
        var next = bar.Background.Colour;
        List<string> words = [];
        for (var count = 1; count <= 5; count++)
        {
            screen.AddMonster();
            game.Advance(0.5f);
            Assert.Equal(Math.Clamp(BattleDifficulty.GetBattleDifficulty(clamped: true), 0.02f, 0.98f), bar.Value, 3);
            // Close to the upper limit of 0.98 the forecast is no longer compared.
            if (bar.Value < 0.97f)
                Assert.Equal(next, bar.Foreground.Colour);
            // Has to come after the comparison, which needs the forecast made before this monster
            // was added.
            next = bar.Background.Colour;
            words.Add(game.Read("Outlook"));
        }

        // Distinct keeps the order of first appearance, so the outlook must grow worse in just
        // this order while the monsters go from one to five.
        Assert.Equal(["Nobody should fall", "Somebody may fall", "We may lose"], words.Distinct());
        Party.Current.GetAlivePlayers().ForEach(static member => member.Level = 1);
        // The levels were changed behind the screen's back, so it has to be told to reckon again.
        screen.UpdateStats();
        Assert.Equal("We’ll probably lose", game.Read("Outlook")); // the bar was full before
    }

    [Fact]
    public void A_party_that_single_blows_can_fell_beats_one_monster_but_may_lose_to_several()
    {
        using var game = new TestGame().StartCampaign();
        Journey.Current.ChangePlace("Place_Bridge", changeMusic: false);
        // At level 8 in the same place one monster is harmless to a party in full health. With 15
        // health it no longer is, so the outlook starts one step worse.
        Party.Current.GetAlivePlayers().ForEach(static member => (member.Level, member.HpTarget) = (8, 15));
        var screen = game.OpenScreen<BattleScreen>(PanelStates.CreateBattleMenu);
        screen.AddMonster();
        Assert.Equal("Somebody may fall", game.Read("Outlook"));
        screen.AddMonster();
        screen.AddMonster();
        Assert.Equal("We may lose", game.Read("Outlook"));
    }

    [Fact]
    public void Nobody_boasts_of_a_flight_that_only_the_chicken_survived()
    {
        using var game = new TestGame().StartFight("Rat").RollFreely();
        // Supplies a remark for a successful flight. Without it the empty list at the end would
        // prove nothing, since there might have been nothing to say.
        game.UseLines("Chat_RunFromBattleSuccess_1,We won the race!,Player");
        Party.Current.Players.Values.ToList().ForEach(static member => member.ApplyDamage(9999, armorPiercing: true));
        // Sets the flight directly, after the whole party has been felled, so that nobody is left
        // who could rejoice.
        TableState.Current!.RunFromBattle = true;
        game.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.Popup, "the news");
        game.Press("Button-Ok");
        // Gives a remark time to come after the popup is closed, before its absence is checked.
        game.Advance(3);
        Assert.Empty(TestGame.Chat.UsedChatsInCurrentScene);
    }

    [Theory]
    [InlineData(15, "")] // may fall
    [InlineData(999, "easy")]
    public void Nobody_laughs_at_a_fight_in_which_somebody_may_fall(int health, string remark)
    {
        using var game = new TestGame().StartCampaign();
        Journey.Current.ChangePlace("Place_Bridge", changeMusic: false);
        // The right side is worked out before either value is assigned, so MaxHP is the one from
        // before the change of level. It caps the 999, while 15 stays as it is.
        Party.Current.GetAlivePlayers().ForEach(member => (member.Level, member.HpTarget) = (8, Math.Min(health, member.MaxHP)));
        game.OpenScreen<BattleScreen>(PanelStates.CreateBattleMenu).AddMonster();
        game.UseLines("Chat_BattlePeaceOfCake_1,easy,Player");
        game.Advance(0.5f);
        game.Press("Start");
        // Joining the remarks lets one check serve both rows: no remark gives an empty text, and
        // "easy" said twice would fail as well.
        Assert.Equal(remark, string.Concat(TestGame.Chat.UsedChatsInCurrentScene));
    }

    [Fact]
    public void Whoever_is_asked_whether_to_leave_answers_before_the_spoils_are_counted()
    {
        using var game = new TestGame().StartCampaign();
        ScreenHelper.Instance.Trigger(PanelStates.BattleMode);
        ScreenHelper.Instance.ShowQuitConfirmation(quitGame: false);
        // Started without waiting for its end, because it can't go on until the question is
        // answered.
        GameManager.Instance.Run(IVictoryScreen.Current!.ShowAsync(new(VictoryType.Battle, VictoryJingle.Battle)));
        game.Advance(0.5f);
        // Half a second later the question must still be on top. Only the press on Cancel lets the
        // victory through.
        Assert.Equal(PanelStates.Popup, ScreenHelper.Instance.CurrentPanelState);
        game.Press("Button-Cancel");
        game.Advance(0.1f);
        Assert.Equal(PanelStates.Victory, ScreenHelper.Instance.CurrentPanelState);
    }

    [Fact]
    public void Victory_can_be_closed_after_a_moment_only_and_shows_the_best_find_last()
    {
        using var game = new TestGame().StartGame();
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        var items = GameLibrary.Instance.Items;
        var (plain, legend) = (items.First(static item => !item.IsLegendary), items.First(static item => item.IsLegendary));
        // The legendary item is handed over first although it has to be shown last, so the order
        // can't come from the list. The task is kept to see when the screen lets go. One bonus is
        // 0 to check that it gets no line.
        var showing = game.Run(IVictoryScreen.Current!.ShowAsync(new(VictoryType.Battle, VictoryJingle.None)
        {
            Experience = 120, Gold = 40, Items = [legend, plain], ExperienceBonuses = [new("Victory_GroupBonus", 0), new("Victory_VariationBonus", 7)],
        }));
        game.Advance(1.1f);
        game.Strike(Key.Space);
        // The first Space comes too early to close the screen; the same key works after another
        // 1.1 seconds.
        Assert.False(showing.IsDone);
        var texts = ScreenHelper.Instance.GetScreen("Panel-Victory")!.AllBelow<Label>().Select(static label => label.PlainText).ToList();
        Assert.Contains(plain.ItemName(1), texts);
        // Sorted by character code, the space after the plus comes before the 7, which puts the
        // item first. Exactly two such lines means that the bonus of 0 was left out.
        Assert.Equal([$"+ {legend.ItemName(1)}", "+7 for a colourful mix"], texts.Where(static text => text.StartsWith('+')).Order(StringComparer.Ordinal));
        game.Advance(1.1f);
        game.Strike(Key.Space);
        game.Frame();
        Assert.True(showing.IsDone);
        Assert.Equal(PanelStates.Background, ScreenHelper.Instance.CurrentPanelState);
    }

    [Fact]
    public void A_victory_tells_who_reached_a_level_and_that_the_quest_has_enough()
    {
        using var game = new TestGame().StartFight("Bat");
        // One bat is enough for the quest, so a single kill fulfils it. The place is the current
        // one, as its name must match a member of QuestPlaces or the parsing throws.
        QuestBook.Current.CurrentQuest = new() { Name = "Bats", QuestType = QuestType.Slay, What = "Bat", HowMany = 1, QuestState = QuestState.Started, WherePlace = Enum.Parse<QuestPlaces>(Journey.Current.Place) };
        var (first, second) = (Party.Current.Players.Values[0], Party.Current.Players.Values[1]);
        // One point short of the next level, so whatever the bat is worth lifts this member, while
        // the second one must not be mentioned.
        first.Experience = Helper.ExpToNextLevel(first.BaseLevel) - 1; // full long before the screen comes
        Formation.GetFirstTargetableMonster()!.ApplyDamage(9999, armorPiercing: true);
        game.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.Victory, "the victory", 20);
        var texts = ScreenHelper.Instance.GetScreen("Panel-Victory")!.AllBelow<Label>().Select(static label => label.PlainText).ToList();
        Assert.Contains(Texts.Current.Get("Victory_QuestGoal"), texts);
        Assert.Contains(Texts.Current.Get("Victory_LevelUp", parameters: first.CharacterName(1)), texts);
        Assert.DoesNotContain(texts, text => text.StartsWith(second.CharacterName(1), StringComparison.Ordinal));
    }

    [Fact]
    public void A_victory_closed_twice_pays_once_and_leaves_the_table_in_sight()
    {
        using var game = new TestGame().StartFight("Bat");
        var payments = 0;
        // Counts the changes and not the sum, so a second payment shows whatever its size.
        Purse.Current.GoldChanged += _ => payments++;
        Formation.GetFirstTargetableMonster()!.ApplyDamage(9999, armorPiercing: true);
        game.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.Victory, "the victory", 20);
        game.Advance(1.5f);
        var screen = ScreenHelper.Instance.GetScreen<VictoryScreen>()!;
        screen.Close();
        // The second call must have no effect, neither on the purse nor on the screen that
        // follows.
        screen.Close();
        game.Until(static () => !BattleManager.Instance!.InBattle, "the end", 5);
        game.Frame();
        Assert.Equal(1, payments);
        Assert.Equal(PanelStates.Background, ScreenHelper.Instance.CurrentPanelState);
        game.Advance(0.6f);
        Assert.Equal(PanelStates.DungeonMasterMenu, ScreenHelper.Instance.CurrentPanelState); // nobody has to call the game master
    }

    [Theory]
    [InlineData("Tin Whistle")]
    [InlineData("Carrot")]
    public void What_a_quest_pays_into_full_bags_is_told_beside_it(string name)
    {
        using var game = new TestGame().StartCampaign();
        var bag = Bag.Current;
        var prize = TestGame.Thing(name);
        // Fills every slot with something other than the prize, so that the prize can neither find
        // a free slot nor join a pile of its own kind.
        GameLibrary.Instance.Items.Where(item => !item.IsUnique && item != prize).Take(Bag.InventorySlots).ToList().ForEach(thing => bag.AddItemToInventory(thing, 1));
        // The notice is suppressed here, so any popup found at the end could come only from the
        // victory screen.
        bag.AddItemToInventory(prize, 1, ignoreNotice: true);
        GameManager.Instance.Run(IVictoryScreen.Current!.ShowAsync(new(VictoryType.Quest, VictoryJingle.Quest) { Items = [prize] }));
        // Looks at visible labels only, since the line must really be on show, and at their end,
        // because other words may precede the sentence.
        game.Until(() => game.Scene.Root.AllBelow<Label>(hiddenToo: false).Any(static label => label.PlainText.EndsWith("The new item has been sent to the stash.", StringComparison.Ordinal)), "the news", 9);
        game.Advance(5);
        ScreenHelper.Instance.GetScreen<VictoryScreen>()!.Close();
        game.Advance(2);
        Assert.False(bag.InventoryFullPopup.IsAlive());
    }

    [Fact]
    public void What_found_no_room_in_the_bags_is_told_after_the_victory()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        var bag = Bag.Current;
        // The first InventorySlots things fill the bags; the two left over become the drops of the
        // two foes, one each.
        var things = GameLibrary.Instance.Items.Where(static item => !item.IsUnique).Take(Bag.InventorySlots + 2).ToList();
        things.Take(Bag.InventorySlots).ToList().ForEach(thing => bag.AddItemToInventory(thing, 1));
        foreach (var (foe, thing) in Formation.GetAllMonsters(includingDead: false).Zip(things.Skip(Bag.InventorySlots)))
        {
            foe.ItemDrops = [thing];
            thing.IsUnique = true; // so that it surely drops
            foe.ApplyDamage(9999, armorPiercing: true);
            thing.IsUnique = false; // nothing makes room for it
        }

        List<PanelStates> seen = [];
        // The condition also plays the player: at each call it notes a change of screen, closes
        // the victory and confirms the notice. Without that the game would never reach the menu it
        // waits for.
        game.Until(
            () =>
            {
                var state = ScreenHelper.Instance.CurrentPanelState;
                if (seen.LastOrDefault() != state)
                    seen.Add(state);
                if (state == PanelStates.Victory)
                    ScreenHelper.Instance.GetScreen<VictoryScreen>()!.Close();
                if (state == PanelStates.Popup)
                {
                    var notice = Assert.IsType<PopupAlert>(bag.InventoryFullPopup);
                    // The last thing is the drop of the second foe, so the notice must not stop at
                    // the first one.
                    Assert.Contains(notice.Object.AllBelow<Label>(), label => label.Text.Contains(things[^1].ItemName(1), StringComparison.Ordinal));
                    notice.ButtonPressed(true);
                }

                return state == PanelStates.DungeonMasterMenu;
            },
            "the game master's menu",
            20);
        // Only the first three different screens are compared, which cuts off the menu at the end.
        // The notice must come after the victory, not over it or before it.
        Assert.Equal([PanelStates.BattleMode, PanelStates.Victory, PanelStates.Popup], seen.Distinct().Take(3));
        Assert.Equal(1, bag.ItemStash[things[^1]]);
    }

    [Fact]
    public void Whoever_wants_to_leave_a_fight_is_told_what_stays()
    {
        using var game = new TestGame().StartFight("Bat");
        ScreenHelper.Instance.ShowQuitConfirmation(quitGame: false);
        Assert.Contains(
            Texts.Current.Get("System_QuitFight_Message"),
            ScreenHelper.Instance.Object.FindBelow<PopupQuestion>()!.Object.AllBelow<Label>().Select(static label => label.Text));
    }

    /// <summary>
    /// Starts a campaign and opens the set-up screen with an empty table. The short wait lets the
    /// screen come up before keys and buttons are used. The caller owns the game and has to dispose
    /// it.
    /// </summary>
    private static TestGame Open()
    {
        var game = new TestGame().StartCampaign();
        ScreenHelper.Instance.Trigger(PanelStates.CreateBattleMenu);
        game.Advance(0.2f);
        return game;
    }

    [Fact]
    public void Everybody_who_reaches_a_new_level_is_named()
    {
        using var game = new TestGame().StartCampaign();
        // No fight has taken place that could have granted the experience, so the members get it
        // by hand before the screen is shown.
        foreach (var member in Party.Current.Players.Values)
            member.GainedXP = 10_000;
        GameManager.Instance.Run(IVictoryScreen.Current!.ShowAsync(new(VictoryType.Battle, VictoryJingle.Battle) { Experience = 10_000 }));
        game.Frame();
        var lines = ScreenHelper.Instance.GetScreen("Panel-Victory")!.AllBelow<Label>().Select(static label => label.Text).ToList();
        Assert.All(Party.Current.Players.Values, member => Assert.Contains(Texts.Current.Get("Victory_LevelUp", parameters: member.CharacterName(1)), lines));
    }

    [Fact]
    public void Diamonds_alone_are_the_whole_prize()
    {
        using var game = new TestGame().StartCampaign();
        GameManager.Instance.Run(IVictoryScreen.Current!.ShowAsync(new(VictoryType.Treasure, VictoryJingle.None) { Diamonds = 10 }));
        game.Advance(1);
        // Compares all labels of the panel, so experience, gold or items that weren't won must not
        // leave a line behind.
        Assert.Equal(["10 diamonds for the party", "OK", "Treasure!"], ScreenHelper.Instance.GetScreen("Panel-Victory")!.AllBelow<Label>().Select(static label => label.PlainText).Order());
    }

    [Fact]
    public void Whoever_looks_elsewhere_while_he_aims_finds_his_target_again()
    {
        using var game = new TestGame().StartFight("Bat", "Rat", "Bat");
        game.Strike(Key.Digit1);
        game.Until(static () => TestGame.Prompt.IsShown && ControllerSelector.Instance.Initialized, "the question for a target", 2);
        // The target offered at first. The aim is moved away from it, so that finding the aim
        // again can't be mistaken for a fresh start.
        var usual = ControllerSelector.Instance.CurrentSelection;
        game.Strike(Key.Right);
        var aim = ControllerSelector.Instance.CurrentSelection;
        Assert.NotEqual(usual, aim);
        foreach (var screen in (PanelStates[])[PanelStates.Background, PanelStates.Handbook, PanelStates.Settings])
        {
            if (screen == PanelStates.Background)
                game.Strike(Key.F1); // up to the status bar
            else
                ScreenHelper.Instance.Trigger(screen);
            game.Advance(0.5f);
            Assert.NotEqual(aim, ControllerSelector.Instance.CurrentSelection);
            // Changing the language while the settings are open must not lose the target either.
            // Settings come last, so German stays for the rest of the test, which goes by object
            // names and not by words.
            Texts.Current.Language = screen == PanelStates.Settings ? Language.German : Language.English;
            game.Strike(Key.Escape);
            game.Advance(0.5f);
            Assert.Equal(aim, ControllerSelector.Instance.CurrentSelection);
        }

        ScreenHelper.Instance.Trigger(PanelStates.Bestiary); // gives the command up
        game.Advance(0.5f);
        game.Strike(Key.Escape);
        game.Advance(0.5f);
        // The focus is back on the command and not on a target. Pressing it again must offer the
        // former aim instead of the usual one.
        Assert.Equal("Attack button", ControllerSelector.Instance.CurrentSelection?.Name);
        game.Strike(Key.Enter);
        game.Until(static () => TestGame.Prompt.IsShown, "the question for a target", 2);
        game.Advance(0.2f);
        Assert.Equal(aim, ControllerSelector.Instance.CurrentSelection);

        // Escape leaves the targets, Right goes to another command, F1 to the status bar and the
        // last Escape back. Landing on the attack would mean that the chosen command was
        // forgotten.
        game.StrikeCalmly(Key.Escape, Key.Right, Key.F1, Key.Escape); // on a command that he hasn't pressed yet
        Assert.NotEqual("Attack button", ControllerSelector.Instance.CurrentSelection?.Name);
    }

    [Fact]
    public void A_window_of_another_size_moves_no_focus()
    {
        using var game = new TestGame().StartFight("Bat", "Rat", "Bat");
        game.Strike(Key.Left); // shows the focus
        // Tried twice, once with the focus on the commands and once on the targets, with a larger
        // and then a smaller window.
        MoveOnAndResize(1920, 1080);
        game.Strike(Key.Digit1);
        game.Until(static () => TestGame.Prompt.IsShown && ControllerSelector.Instance.Initialized, "the question for a target", 2);
        MoveOnAndResize(1280, 720);

        void MoveOnAndResize(int width, int height)
        {
            var first = ControllerSelector.Instance.CurrentSelection;
            game.Advance(0.5f);
            game.Strike(Key.Right);
            var focused = ControllerSelector.Instance.CurrentSelection;
            // The focus must have left its starting point; otherwise a resize that resets it would
            // go unnoticed.
            Assert.NotEqual(first, focused);
            Devices.Current.Window.Resize(width, height);
            game.Advance(0.5f);
            Assert.Equal(focused, ControllerSelector.Instance.CurrentSelection);
        }
    }
}
