/*
 * Plays fights through a TestGame with simulated keys, pointer moves, presses and messages, and
 * checks what the commands, the target prompt, the focus and the screens make of them. A test
 * starts a fight or a campaign, then sets up heroes, monsters and the bag directly through the
 * game's singletons. UpdateButtonLayout follows where the commands have to take note of such a
 * change. After that the test sends input and lets simulated time pass with Frame, Advance or
 * Until before it asserts. Formation, Focused and Line read the running game at the moment of use,
 * so they mean something only while a test holds its game.
 */
namespace FiveChairs.Game.Tests;

public class BattleMenuTests
{
    /// <summary>
    /// Asks for the manager at each use instead of keeping it, so the property follows whatever
    /// manager is current, also in the test that leaves the table and sets it again.
    /// </summary>
    private static MonsterManager Formation => MonsterManager.Current;

    [Fact]
    public void Whoever_began_the_fight_with_the_mouse_reads_whose_turn_it_is()
    {
        using var game = new TestGame().StartFight("Rat");
        Devices.Current.MovePointer(new(0, 60));
        game.Frame();
        ControllerSelector.Instance.ShowAnew(); // as after the screen before
        game.Advance(0.2f);
        // Compared as a pair, so a failure shows both values: the selector is ready, and yet the
        // line still tells whose turn it is.
        Assert.Equal((true, true), (ControllerSelector.Instance.Initialized, IsTold()));
        game.Strike(Key.Right);
        game.Advance(0.1f);
        Assert.False(IsTold()); // the focus is seen, and explained

        // Searches the visible labels of the whole scene, so the test doesn't depend on which part
        // of the screen carries the words.
        bool IsTold() => game.Scene.Root.AllBelow<Label>(hiddenToo: false).Any(static label => label.PlainText.Contains("Your turn", StringComparison.Ordinal));
    }

    [Fact]
    public void A_fight_is_put_together_won_and_left_with_the_keyboard_alone()
    {
        using var game = new TestGame().StartCampaign();
        ScreenHelper.Instance.Trigger(PanelStates.CreateBattleMenu);
        game.Advance(0.2f);
        // This one key has to seat a monster by itself; the count of one right after it proves
        // that.
        game.Strike(Key.LeftShift);
        Assert.Equal(1, Formation.MonstersAlive);
        // Comes before the fight begins, so that the heroes win within the limited number of blows
        // below.
        Strengthen();
        game.Strike(Key.Space);
        Assert.Equal(PanelStates.BattleMode, ScreenHelper.Instance.CurrentPanelState);

        var isCounted = false;
        // Takes over the second argument of the event as it comes, so a lost fight would leave it
        // false and fail the check further down.
        StatsCenter.Events.BattleOverEvent += (_, isWon) => isCounted = isWon;
        var monster = Formation.PlacesLeftToRight.First(static place => place.IsActive).Button!; // one was added
        // Plants a neighbour on the monster's own button. The fight has to clear it away again,
        // which is checked once the victory is there.
        FocusWay.From(monster).Right = new SimpleButton(""); // as to what the place does
        var presses = 0;
        // The count stops the loop after 40 blows, so a fight that nobody wins ends in a failed
        // check instead of running forever.
        while (ScreenHelper.Instance.CurrentPanelState != PanelStates.Victory && presses++ < 40)
        {
            // Waits for either outcome, because after the last blow no menu comes back. If the
            // victory ends the wait, the key below is still struck once more and must do no harm
            // on that screen.
            game.Until(static () => TestGame.Menu.IsActiveInScene || ScreenHelper.Instance.CurrentPanelState == PanelStates.Victory, "a turn or the end");
            game.Strike(Key.Digit1);
        }

        Assert.Null(FocusWay.From(monster).Right); // the next fight is put together with the same buttons
        Assert.True(isCounted); // whoever closes the window now has won
        // Gives the window time before the key that closes it. The window of a lost fight, tested
        // further down, ignores a key that comes at once.
        game.Advance(1.5f);
        game.Strike(Key.Space);
        game.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.Background, "the table");
        Assert.True(BattleManager.Instance!.WonLastFight);
    }

    [Fact]
    public void Attack_asks_for_an_enemy_and_a_press_on_it_hits()
    {
        // Two monsters are needed here: with a single one the attack has nobody to choose between
        // and asks no question.
        using var game = new TestGame().StartFight("Bat", "Rat");
        game.Press("Attack button");
        game.Until(static () => TestGame.Prompt.IsShown, "the question for a target", 1);
        var victim = Formation.GetFirstTargetableMonster()!;
        // The names of the slots count from one and the seats from zero, so the monster on seat 3
        // is pressed as "Monster slot 4".
        game.Press($"Monster slot {victim.SeatIndex + 1}");
        // Either sign counts as a hit, since a blow may also kill at once.
        game.Until(() => victim.HpTarget < victim.MaxHP || victim.IsDead, "the hit", 1);
        // Both have to go: the prompt, because it is answered, and the menu, because the command
        // is given.
        game.Until(static () => !TestGame.Prompt.IsShown && !TestGame.Menu.IsActiveInScene, "the menu to go", 1);
    }

    /// <summary>
    /// Each row is one way to give the first command; the flag says whether the surplus
    /// confirmation comes as a tap on the monster or as Enter.
    /// </summary>
    [Theory]
    [InlineData(Key.Digit1, false)] // there is nobody else to choose
    [InlineData(Key.Digit1, true)]
    [InlineData(Key.Digit6, false)] // takes cover at once
    [InlineData(Key.Enter, false)] // on "Attack"
    public void What_confirms_a_command_once_too_often_gives_none_to_the_next_hero(Key command, bool isClick)
    {
        using var game = new TestGame().StartFight("Iron Boar");
        game.Strike(Key.Left); // shows the focus
        game.Strike(command);
        game.Until(static () => !TestGame.Menu.IsActiveInScene, "the blow", 1);
        game.AwaitMenu();
        game.Advance(0.1f); // the focus comes
        // Comes about 0.1 seconds after the menu of the next hero, as the surplus press of
        // somebody who hammers on a key would. It must give no command.
        Confirm();
        game.Advance(0.05f);
        // The tap lands on the monster's button and Enter on whatever has the focus, so the two
        // ways look for the hop on different buttons.
        var pressed = isClick ? MonsterManager.Current.GetTargetableMonsterSlots().Buttons.First() : ControllerSelector.Instance.CurrentSelection;
        Assert.NotEqual(1, pressed?.Scale.X); // it hops
        // Together with the waits above, about 0.6 seconds have passed since the menu came. That
        // it is still there shows that the early press was dropped and not merely delayed; the
        // same press now has to count.
        game.Advance(0.45f);
        Assert.True(TestGame.Menu.IsActiveInScene);
        Confirm();
        game.Until(static () => !TestGame.Menu.IsActiveInScene, "the next blow", 1);

        void Confirm()
        {
            // The tap goes straight to the battle manager with the seat of the first living
            // monster, without a pointer; the other way is a real key.
            if (isClick)
                BattleManager.Instance!.MonsterTap(MonsterManager.Current.GetAllMonsters(includingDead: false)[0].SeatIndex);
            else
                game.Strike(Key.Enter);
        }
    }

    [Fact]
    public void Whoever_comes_while_commands_are_chosen_can_be_hit_and_shields_those_behind()
    {
        using var game = new TestGame().StartFight("Bat");
        Assert.Equal([3], Reach()); // alone in the back row
        // Seats the rat in the front row while the commands are open, so the reach has to be
        // worked out again in the middle of a turn.
        Formation.AddMonsterMidBattle(GameLibrary.Instance.GetMonster("Rat")!, Formation.TryGetFreeFrontRowSlot());
        var newcomer = Formation.LastAddedMonster!; // just seated
        // Only the newcomer is left in reach: the bat on seat 3 now stands behind it and drops out
        // of the list.
        Assert.Equal([newcomer.SeatIndex], Reach());
        game.Press("Attack button");
        game.Until(static () => TestGame.Prompt.IsShown, "the question for a target", 1);
        game.Press($"Monster slot {newcomer.SeatIndex + 1}");
        game.Until(() => newcomer.HpTarget < newcomer.MaxHP, "the hit", 1);

        // With the front row empty again the bat comes back into reach, without a new turn in
        // between.
        newcomer.Die();
        Assert.Equal([3], Reach());

        // Queries the formation anew at each call, so the same helper can be compared before,
        // during and after the rat's stay.
        static IEnumerable<int> Reach() => Formation.GetTargetableMonsterSlots().Select(static place => place.Index);
    }

    [Fact]
    public void Escape_goes_back_from_the_target_to_the_commands_and_asks_before_it_leaves()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        game.Strike(Key.Digit1);
        game.Until(static () => TestGame.Prompt.IsShown, "the question for a target", 1);
        // The first Escape only takes back the target, so the menu must still be there. The
        // second, pressed on the commands, opens the question whether to leave, and the third
        // closes that question and returns to the fight.
        game.Strike(Key.Escape);
        game.Advance(0.2f);
        Assert.False(TestGame.Prompt.IsShown);
        Assert.True(TestGame.Menu.IsActiveInScene);
        game.Strike(Key.Escape);
        Assert.Equal(PanelStates.Popup, ScreenHelper.Instance.CurrentPanelState);
        game.Strike(Key.Escape);
        Assert.Equal(PanelStates.BattleMode, ScreenHelper.Instance.CurrentPanelState);
    }

    [Fact]
    public void Whoever_thinks_better_of_a_command_is_back_on_it_until_the_turn_ends()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        var member = TestGame.Menu.ActivePlayer!;
        // The hero needs a skill that can be used, otherwise the key 2 below would be refused
        // instead of leading to a choice that Escape takes back.
        Teach(member);
        // Emptied first, so that the list holds just the two things added here and Down has a
        // second row to go to.
        Bag.Current.ItemInventory.Clear();
        Bag.Current.AddItemToInventory(TestGame.Thing("Carrot"), 1);
        Bag.Current.AddItemToInventory(TestGame.Thing("Bag of Bees"), 1);
        TestGame.Menu.UpdateButtonLayout();
        game.StrikeCalmly(Key.Digit2, Key.Escape);
        Assert.Equal("Skill button 1", Focused);
        // From the skill, Right leads on to the command for items, Enter opens the list and Down
        // leaves its first row. The name is read from the focus instead of being written here, so
        // the order of the rows doesn't matter.
        game.StrikeCalmly(Key.Right, Key.Enter, Key.Down);
        var thing = Focused;
        game.StrikeCalmly(Key.Enter);
        Assert.True(TestGame.Prompt.IsShown);
        // Two steps back, one level each: from the target to the very thing that was chosen, then
        // from the list to the command that opened it.
        game.StrikeCalmly(Key.Escape);
        Assert.Equal(thing, Focused);
        game.StrikeCalmly(Key.Escape);
        Assert.Equal("UseItems button", Focused);

        member.SetMana(0, instant: true);
        TestGame.Menu.UpdateButtonLayout();
        // The attack and Escape first lead away from the skill, so only the refused key 2 can have
        // brought the focus back to it.
        game.StrikeCalmly(Key.Digit1, Key.Escape, Key.Digit2); // refused: the line speaks of it, and the focus stands on it
        Assert.Equal("Skill button 1", Focused);

        // Lets one hero after another take cover until the turn comes round again. The body has to
        // run before the check, because the same hero is still active at the start.
        do
        {
            game.Strike(Key.Digit6);
            game.Until(static () => !TestGame.Menu.IsActiveInScene, "the turn's end");
            game.AwaitMenu();
        }
        while (TestGame.Menu.ActivePlayer != member);
        game.Advance(0.5f);
        // The turn has ended in between, so the focus begins on the first command again and not on
        // the one remembered from before.
        Assert.Equal("Attack button", Focused);
    }

    [Fact]
    public void A_mouse_that_rests_where_the_commands_open_leaves_the_focus_to_the_keys()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        var member = TestGame.Menu.ActivePlayer;
        // Taken down while the menu is open, since the same spot serves again for the small move
        // at the end.
        var run = TestGame.Menu.Object.FindNamed("Flee button")!.ScenePosition;
        Devices.Current.MovePointer(run);
        game.Advance(0.1f);
        // A whole round passes with the pointer untouched, so the menu opens again beneath a mouse
        // that has not moved.
        do
        {
            game.Strike(Key.Digit6);
            game.Until(static () => !TestGame.Menu.IsActiveInScene, "the turn's end");
            game.AwaitMenu();
        }
        while (TestGame.Menu.ActivePlayer != member);
        game.Advance(0.5f);
        Assert.Equal("Attack button", ControllerSelector.Instance.CurrentSelection?.Name);

        // Two units are enough: a real movement hands the lead back to the mouse, and the focus of
        // the keys goes away.
        Devices.Current.MovePointer(run + new System.Numerics.Vector2(2, 0));
        game.Advance(0.1f);
        Assert.Null(ControllerSelector.Instance.CurrentSelection);
    }

    [Fact]
    public void The_same_skill_twice_is_given_up_and_costs_nothing()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        var member = TestGame.Menu.ActivePlayer!;
        Teach(member);
        // Noted before the skill is chosen, so that a price taken too early, at the choice or at
        // giving it up, would show.
        var mana = member.MpTarget;
        game.Strike(Key.Digit2);
        Assert.True(TestGame.Menu.IsSkillConfirmWindowActive);
        // Half a second sets the second press apart from a double press. For the attack, a test
        // further down shows that a press after only 0.1 seconds is ignored.
        game.Advance(0.5f);
        game.Strike(Key.Digit2);
        Assert.False(TestGame.Menu.IsSkillConfirmWindowActive);
        Assert.False(TestGame.Prompt.IsShown);
        Assert.Equal(mana, member.MpTarget);

        // The turn must still belong to the hero: after giving the skill up, another command works
        // as usual.
        game.Strike(Key.Digit6);
        game.Until(() => member.UnderCover, "cover", 1);
    }

    [Fact]
    public void A_double_press_asks_for_an_enemy_once_and_a_later_one_gives_up()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        game.Strike(Key.Digit1);
        // The second press follows after about 0.1 seconds and changes nothing, so the prompt
        // stays. The third comes half a second later, counts as a decision and closes it.
        game.Advance(0.1f);
        game.Strike(Key.Digit1);
        game.Advance(0.5f);
        Assert.True(TestGame.Prompt.IsShown);
        game.Strike(Key.Digit1);
        game.Advance(0.1f);
        Assert.False(TestGame.Prompt.IsShown);
    }

    [Fact]
    public void A_character_sheet_interrupts_the_turn_and_no_more()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        // The sheet hides the commands while it is open; closing it must bring them back without
        // the turn being lost.
        game.Strike(Key.C);
        game.Advance(0.1f);
        Assert.Equal(PanelStates.CharacterSheet, ScreenHelper.Instance.CurrentPanelState);
        Assert.False(TestGame.Menu.IsActiveInScene);
        game.Strike(Key.Escape);
        game.Advance(0.1f);
        Assert.True(TestGame.Menu.IsActiveInScene);
    }

    /// <summary>
    /// A skill for oneself leaves a press on a friend free to open his sheet, while a press on the
    /// hero uses the skill. A skill for the party takes the press on a friend as its target, so no
    /// sheet opens.
    /// </summary>
    [Theory]
    [InlineData(SkillTargetType.TargetSelf, false, true)]
    [InlineData(SkillTargetType.TargetSelf, true, false)]
    [InlineData(SkillTargetType.TargetParty, false, false)]
    public void A_friend_pressed_while_a_skill_waits_is_meant_by_it_or_only_looked_at(SkillTargetType target, bool isSelf, bool isLookedAt)
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        var member = TestGame.Menu.ActivePlayer!;
        var skill = TestGame.Skill(member, "WarmHands", effects: [(SkillsEnum.Heal, 20), (SkillsEnum.Range, 6)]);
        skill.TargetType = target;
        // With one point of health left, any healing can be read from the number at the end.
        member.SetHealth(1, instant: true);
        TestGame.Menu.UseSkill(skill);
        // Sits either on the hero's own chair or on that of the first other member, depending on
        // the row of the theory.
        MasterManager.Instance!.Chair((isSelf ? member : Party.Current.Players.Values.First(friend => friend != member)).SeatIndex);
        game.Advance(0.3f);
        Assert.Equal(isLookedAt, ScreenHelper.Instance.CurrentPanelState == PanelStates.CharacterSheet);
        // Leaves enough time for a healing to take effect, so an unchanged value means that the
        // skill was not used.
        game.Advance(2);
        // Only a look leaves the hero at 1. In the party row he is healed too, although the friend
        // was pressed, since the skill reaches more than the one who was meant.
        Assert.Equal(isLookedAt, member.HpTarget == 1);
    }

    [Fact]
    public void A_skill_that_hits_all_is_used_by_a_press_on_anybody()
    {
        // Seven are seated so that somebody stands in the second row; without a monster out of
        // reach the search below would throw.
        using var game = new TestGame().StartFight([.. Enumerable.Repeat("Rat", 7)]);
        var member = TestGame.Menu.ActivePlayer!;
        var skill = TestGame.Skill(member, "ColdShoulder", effects: [(SkillsEnum.Damage, 1), (SkillsEnum.Range, 6)]);
        var hidden = Formation.GetAllMonsters(includingDead: false).First(static monster => !monster.Targetable);
        // Chosen and given up once first: while it is chosen the skill may open up the hidden
        // monster, and giving it up has to take that back.
        TestGame.Menu.UseSkill(skill);
        TestGame.Menu.CancelUseSkill();
        Assert.False(hidden.Targetable); // a blow doesn't get there
        TestGame.Menu.UseSkill(skill);
        // The press goes to the very monster that an ordinary blow doesn't reach. For a skill that
        // hits all, it serves as the confirmation.
        game.Press($"Monster slot {hidden.SeatIndex + 1}");
        Assert.False(TestGame.Menu.IsSkillConfirmWindowActive);
        game.Until(() => hidden.HpTarget < hidden.MaxHP, "the hit", 5);
    }

    /// <summary>
    /// Both kinds of skill are crossed with both screens, because an aimed skill waits at the
    /// prompt and one for all at its confirmation.
    /// </summary>
    [Theory]
    [InlineData(true, PanelStates.Bestiary)]
    [InlineData(false, PanelStates.Bestiary)]
    [InlineData(true, PanelStates.CharacterSheet)]
    [InlineData(false, PanelStates.CharacterSheet)]
    public void A_screen_opened_over_a_chosen_skill_gives_it_up(bool isAimed, PanelStates screen)
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        var member = TestGame.Menu.ActivePlayer!;
        // The range decides the kind: with 0 the skill asks for one target, with 6 it hits all.
        var skill = TestGame.Skill(member, "ColdShoulder", effects: [(SkillsEnum.Damage, 1), (SkillsEnum.Range, isAimed ? 0 : 6)]);
        TestGame.Menu.UseSkill(skill);
        Assert.True(TestGame.Menu.IsSkillConfirmWindowActive);
        ScreenHelper.Instance.Trigger(screen);
        game.Advance(0.2f);
        game.Strike(Key.Escape);
        // Closing the screen has to bring the menu back by itself, with the skill no longer
        // chosen.
        game.AwaitMenu();
        game.Advance(0.2f);
        Assert.False(TestGame.Menu.IsSkillConfirmWindowActive);
        // Noted only now, because the ordinary attack that follows must cost nothing. If the skill
        // were still waiting behind it, its price would show in the difference.
        var mana = member.MpTarget;
        game.Press("Attack button");
        game.Until(static () => TestGame.Prompt.IsShown, "the question for a target", 1);
        game.Press($"Monster slot {Formation.GetFirstTargetableMonster()!.SeatIndex + 1}");
        game.Until(() => BattleManager.Instance!.ActiveCharacter != member, "the turn's end", 10);
        Assert.Equal(mana, member.MpTarget);
    }

    /// <summary>Else nobody could command anybody any more.</summary>
    [Fact]
    public void A_skill_given_up_in_the_moment_in_which_it_is_aimed_leaves_the_turn_to_the_player()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        // Given no range, so it asks for a single enemy and there is a moment of aiming to
        // interrupt.
        var skill = TestGame.Skill(TestGame.Menu.ActivePlayer!, "ColdShoulder", effects: [(SkillsEnum.Damage, 1)]);
        TestGame.Menu.UseSkill(skill);
        game.Until(static () => TestGame.Prompt.IsShown, "the question for a target", 1);
        // Sent through the devices and not through the game's own helper, so that the test lets no
        // time pass between the press on the monster and Escape.
        Devices.Current.Press($"Monster slot {Formation.GetFirstTargetableMonster()!.SeatIndex + 1}");
        game.Strike(Key.Escape);
        game.Advance(0.2f);
        // Neither answer may leave the turn hanging: whichever of the two came first, the player
        // is choosing again.
        Assert.True(TestGame.Menu.IsChoosing);
    }

    [Fact]
    public void Commands_of_a_turn_that_begins_below_a_book_wait_for_it_to_be_closed()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        var member = TestGame.Menu.ActivePlayer!;
        // Closed and opened again by hand for the same hero, so that the opening falls exactly
        // between the order for the book and its first frame.
        IBattleMenu.Current!.Close();
        ScreenHelper.Instance.Trigger(PanelStates.Handbook);
        IBattleMenu.Current.Open(member); // in the frame in which the book was opened
        // Half a second is plenty for a menu that would come up wrongly; it must keep waiting
        // below the book.
        game.Advance(0.5f);
        Assert.False(TestGame.Menu.IsActiveInScene);
        game.Strike(Key.Escape);
        game.Advance(0.1f);
        // Closing the book has to do both at once: return to the fight and show the commands that
        // were held back.
        Assert.Equal((PanelStates.BattleMode, true), (ScreenHelper.Instance.CurrentPanelState, TestGame.Menu.IsActiveInScene));
    }

    [Fact]
    public void A_book_lies_over_the_consumables()
    {
        // There is no fight here; the list of consumables is opened from the character sheet
        // instead.
        using var game = new TestGame().StartCampaign();
        Bag.Current.AddItemToInventory(TestGame.Thing("Carrot"), 1);
        ScreenHelper.Instance.Trigger(PanelStates.CharacterSheet);
        game.Advance(0.1f);
        Party.Current.Players.Values[0].StartUseItem();
        game.Advance(0.5f);
        // Makes sure that the row can be reached at first, otherwise the check after the book
        // would prove nothing.
        Assert.True(IsInReach());
        ScreenHelper.Instance.Trigger(PanelStates.Handbook);
        game.Advance(0.5f);
        Assert.False(IsInReach());

        // Being visible is not enough, since the row may still be drawn below the book.
        // Devices.Reach must also find a way to its box.
        bool IsInReach() => game.Scene.Root.AllBelow<HitBox>(hiddenToo: false).Any(static box => box.Object.Name == "Item Carrot" && Devices.Reach(box) is not null);
    }

    [Fact]
    public void An_item_is_chosen_aimed_and_spent()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        // Takes the first thing from the library that fits a living friend in battle. Those that
        // raise the fallen are left out, because the hero who is chosen later is alive.
        var potion = GameLibrary.Instance.Items.First(static item => item is { ItemType: ItemType.Usable, TargetType: ItemTargetType.TargetParty, UsableInsideBattle: true }
            && item.GetIntAttribute(ItemAttributeType.Resurrect) < 1);
        Bag.Current.ItemInventory.Clear();
        // Two pieces, so that one is left after the use and its number can still be read.
        Bag.Current.AddItemToInventory(potion, 2);
        var member = TestGame.Menu.ActivePlayer!;
        // Somebody has to need the thing, else its use would be refused.
        member.SetHealth(1, instant: true);
        TestGame.Menu.UpdateButtonLayout();
        game.Strike(Key.Digit5);
        game.Advance(0.1f);
        game.Press($"Item {potion.Name}");
        game.Until(static () => TestGame.Prompt.IsShown, "the question for a friend", 1);
        // Taking the aim back must not spend anything: there are still two afterwards, and the
        // same row can be pressed again.
        game.Press("Cancel");
        game.Advance(0.3f);
        Assert.Equal(2, Bag.Current.ItemInventory[potion]);

        game.Press($"Item {potion.Name}");
        game.Until(static () => TestGame.Prompt.IsShown, "the question for a friend", 1);
        // Chooses the friend by his seat through a message, without looking for his chair on the
        // screen.
        Messenger.Send(new MessageChoosePlayer(member.SeatIndex));
        game.Until(() => Bag.Current.ItemInventory[potion] == 1, "the use", 3);
        game.Until(() => !member.MyTurn, "the end of the turn", 5);
    }

    /// <summary>
    /// Each row names a thing, the text that refuses it and the sheet on which that text stands.
    /// Without a text, as for the carrot, the thing has to be accepted.
    /// </summary>
    [Theory]
    [InlineData("Large Cardboard Box", "Battle_Shield_Alone")] // with the last one hidden the fight would be lost
    [InlineData("Glass of Water", "Battle_Floater_NoEffect")] // wounded, but full of mana
    [InlineData("Wake-Up Pancake", "TerrainEffect_Description_Holy Ground", "Places")]
    [InlineData("Carrot", null)]
    public void Whoever_gains_nothing_from_a_thing_is_refused_for_the_true_reason(string thing, string? reason, string sheet = Texts.DefaultSheet)
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        Bag.Current.AddItemToInventory(TestGame.Thing(thing), 1);
        var member = TestGame.Menu.ActivePlayer!;
        // Leaves the active hero as the last one standing. That makes him the only living target
        // and gives the things that raise somebody a fallen one.
        foreach (var friend in Party.Current.Players.Values.Where(friend => friend != member))
            friend.ApplyDamage(9999, armorPiercing: true);
        member.SetHealth(1, instant: true);
        // The effect alone is added to a list; the switch set after it makes the fight heed such
        // effects.
        BattleManager.Instance!.TerrainEffects.Add(new TerrainEffect { Name = "Holy Ground", DisableResurrection = true });
        BattleManager.Instance.UseTerrainEffects = true;
        TestGame.Menu.UpdateButtonLayout();
        game.Strike(Key.Digit5);
        game.Advance(0.1f);
        game.Press($"Item {thing}");
        game.Until(static () => TestGame.Prompt.IsShown, "the question for a friend", 1);
        // Decides who is chosen: a thing with a resurrection value above 0 goes to the first
        // fallen friend, any other to the first living one, here the active hero with 1 health.
        var raises = TestGame.Thing(thing).GetIntAttribute(ItemAttributeType.Resurrect) > 0;
        Messenger.Send(new MessageChoosePlayer(Party.Current.Players.Values.First(friend => friend.IsDead == raises).SeatIndex));
        game.Advance(0.2f);
        // A refusal keeps the question open, so that somebody else can be chosen; an accepted
        // thing closes it.
        Assert.Equal(reason is not null, TestGame.Prompt.IsShown);
        if (reason is not null)
            Assert.Contains(TestGame.Prompt.Object.AllBelow<Label>(hiddenToo: false), label => label.PlainText == Texts.Current.Get(reason, sheet));
    }

    [Fact]
    public void Nobody_is_picked_for_what_reaches_everyone()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        Bag.Current.AddItemToInventory(TestGame.Thing("Birthday Cake"), 1);
        // Everybody is hurt, so the cake helps each of them, and the check at the end can look at
        // the whole party.
        foreach (var friend in Party.Current.Players.Values)
            friend.SetHealth(1, instant: true);
        TestGame.Menu.UpdateButtonLayout();
        game.Strike(Key.Digit5);
        game.Advance(0.1f);
        game.Press("Item Birthday Cake");
        // Instead of asking for a friend, the cake waits for a plain confirmation, which the next
        // press gives.
        Assert.False(TestGame.Prompt.IsShown);
        game.Press("Button-Ok");
        game.Until(static () => Party.Current.Players.Values.All(static friend => friend.HpTarget > 1), "cake for everybody", 3);
    }

    [Theory]
    [InlineData(PanelStates.CharacterSheet)]
    [InlineData(PanelStates.Bestiary)]
    public void Items_can_still_be_chosen_after_a_look_elsewhere(PanelStates elsewhere)
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        Bag.Current.AddItemToInventory(TestGame.Thing("Carrot"), 1);
        TestGame.Menu.ActivePlayer!.SetHealth(1, instant: true);
        TestGame.Menu.UpdateButtonLayout();
        game.Strike(Key.Digit5);
        game.Advance(0.1f);
        // Opens another screen on top of the open bag. After Escape the rows must still react,
        // which the press on the carrot shows.
        ScreenHelper.Instance.Trigger(elsewhere);
        game.Advance(0.2f);
        game.Strike(Key.Escape);
        game.Advance(0.2f);
        game.Press("Item Carrot");
        game.Until(static () => TestGame.Prompt.IsShown, "the question for a friend", 1);
    }

    [Fact]
    public void Whoever_looks_elsewhere_while_he_throws_finds_his_target_again()
    {
        // Three monsters, so that the focus has another target to move to.
        using var game = new TestGame().StartFight("Bat", "Rat", "Bat");
        Bag.Current.ItemInventory.Clear();
        Bag.Current.AddItemToInventory(TestGame.Thing("Bag of Bees"), 1);
        TestGame.Menu.UpdateButtonLayout();
        game.StrikeCalmly(Key.Digit5, Key.Enter);
        // Remembers where the aim begins by itself. The check below that Right left it matters,
        // since a target equal to the usual one would prove nothing about remembering.
        var usual = Focused;
        game.StrikeCalmly(Key.Right);
        var aim = ControllerSelector.Instance.CurrentSelection;
        Assert.NotEqual(usual, Focused);
        // A look at the screen behind F1 and back leaves the throw running, so the focus still
        // stands on the same button.
        game.StrikeCalmly(Key.F1, Key.Escape);
        Assert.Equal(aim, ControllerSelector.Instance.CurrentSelection);

        ScreenHelper.Instance.Trigger(PanelStates.Bestiary); // gives the throw up
        game.Advance(0.5f);
        Assert.DoesNotContain(game.Scene.Root.AllBelow<ListRow>(hiddenToo: false), static row => row.Name == "Item Bag of Bees");
        // Escape leaves the bestiary, and a single Enter has to lead back to the question, with
        // the aim on the monster chosen before and not on the usual one.
        game.StrikeCalmly(Key.Escape, Key.Enter);
        Assert.True(TestGame.Prompt.IsShown);
        Assert.Equal(aim, ControllerSelector.Instance.CurrentSelection);
    }

    /// <summary>
    /// Each value is the time for which the button is held and also the pause after it. A click
    /// begins 0.1 seconds after the one before it in the first row and 0.4 in the second.
    /// </summary>
    [Theory]
    [InlineData(0.05f)]
    [InlineData(0.2f)]
    public void A_double_click_on_a_thing_throws_it_at_nobody_behind_the_list(float half)
    {
        using var game = new TestGame().StartFight("Bat", "Rat", "Bat");
        Bag.Current.ItemInventory.Clear();
        // Up to five different things make the list long enough to lie over the monsters.
        foreach (var thing in GameLibrary.Instance.Items.Where(static item => item is { ItemType: ItemType.Usable, TargetType: ItemTargetType.TargetEnemies }).Take(5))
            Bag.Current.AddItemToInventory(thing, 1);
        TestGame.Menu.UpdateButtonLayout();
        game.StrikeCalmly(Key.Digit5);
        // Points at a spot where a monster stands behind the open list.
        Devices.Current.MovePointer(MonsterManager.Current.PlacesLeftToRight.First(static place => place.Monster is not null).Button!.Object.ScenePosition);
        game.Frame();
        // Makes sure that the list is really on top there; otherwise the clicks would not test
        // what lies behind it.
        Assert.NotNull(Devices.Current.Pointer.Hovered?.Object.FindAbove<ListRow>());
        for (var clicks = 0; clicks < 2; clicks++)
        {
            Devices.Current.PushPointer(PointerButton.Left, true);
            game.Advance(half);
            Devices.Current.PushPointer(PointerButton.Left, false);
            game.Advance(half);
        }

        game.Advance(0.5f);
        // The first click chooses the thing and closes the list, so the second falls on the
        // monster behind it. The question must still be open, with nothing thrown.
        Assert.True(TestGame.Prompt.IsShown);
    }

    [Theory]
    [InlineData(Key.Digit1)]
    [InlineData(Key.Digit2)]
    [InlineData(Key.R)]
    [InlineData(Key.Digit6)]
    [InlineData(Key.Digit7)]
    public void The_key_of_any_other_command_closes_the_bag(Key key)
    {
        using var game = new TestGame().StartFight("Bat");
        Bag.Current.AddItemToInventory(GameLibrary.Instance.Items.First(static item => item is { ItemType: ItemType.Usable, UsableInsideBattle: true }), 1);
        TestGame.Menu.UpdateButtonLayout();
        game.Strike(Key.Digit5);
        // The bag has to be open before the key is struck, or the check below would hold without
        // any effect of the key.
        game.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.UseItem, "the bag", 1);
        game.Strike(key);
        // Looks only at the bag being gone. What the key does beyond that depends on the command
        // and is left to other tests.
        Assert.NotEqual(PanelStates.UseItem, ScreenHelper.Instance.CurrentPanelState);
    }

    [Fact]
    public void Whoever_aims_a_thing_can_choose_another_command_by_its_key()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        Bag.Current.ItemInventory.Clear();
        Bag.Current.AddItemToInventory(TestGame.Thing("Bag of Bees"), 1);
        TestGame.Menu.UpdateButtonLayout();
        game.StrikeCalmly(Key.Digit5, Key.Enter);
        Assert.True(TestGame.Prompt.IsShown);
        // The prompt is open before and after, but now it asks on behalf of the attack. That is
        // why the bag is counted at the end.
        game.StrikeCalmly(Key.Digit1);
        Assert.True(TestGame.Prompt.IsShown);
        Assert.Equal(PanelStates.BattleMode, ScreenHelper.Instance.CurrentPanelState);
        game.StrikeCalmly(Key.Enter);
        Assert.Single(Bag.Current.ItemInventory); // it was a blow
    }

    [Fact]
    public void Nobody_is_healed_who_needs_nothing()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        var member = TestGame.Menu.ActivePlayer!;
        var friend = Party.Current.Players.Values.First(other => other != member);
        // Takes the first place among the skills, the one that the key 2 uses.
        member.Skills[0] = TestGame.Skill(member, "WarmHands", effects: [(SkillsEnum.Heal, 20)]);
        member.Skills[0].TargetType = SkillTargetType.TargetParty;
        TestGame.Menu.UpdateButtonLayout();
        // Everybody is at full health, so the command is refused with a reason before any question
        // comes up.
        game.Strike(Key.Digit2);
        game.Advance(0.3f);
        Assert.False(TestGame.Prompt.IsShown);
        Assert.Contains("Nothing to heal", Line, StringComparison.Ordinal);

        // Five points are missing, fewer than the 20 the skill heals. The friend must end exactly
        // at his maximum, not 15 above it.
        friend.SetHealth(friend.MaxHP - 5, instant: true);
        TestGame.Menu.UpdateButtonLayout();
        game.Strike(Key.Digit2);
        game.Until(static () => TestGame.Prompt.IsShown, "the question for a friend", 1);
        // The hero himself lacks nothing, so choosing him is refused and the question stays open
        // for a better choice.
        Messenger.Send(new MessageChoosePlayer(member.SeatIndex));
        game.Advance(1);
        Assert.True(TestGame.Prompt.IsShown);
        Messenger.Send(new MessageChoosePlayer(friend.SeatIndex));
        game.Until(() => friend.HpTarget == friend.MaxHP, "the healing", 3);
    }

    /// <summary>
    /// The first two numbers are what the members on the first and second seat lack, the third says
    /// which of them gets the focus. With 10 and 30 it is the second, with 30 and 10 the first.
    /// </summary>
    [Theory]
    [InlineData(10, 0, 0)]
    [InlineData(0, 10, 1)]
    [InlineData(10, 30, 1)]
    [InlineData(30, 10, 0)]
    public void What_heals_is_aimed_at_whoever_lacks_the_most_health(int firstLacks, int secondLacks, int expected)
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        // Sorted by seat, so that first and second mean the same two chairs in each row, whatever
        // order the party keeps.
        var seats = Party.Current.Players.Values.OrderBy(static member => member.SeatIndex).ToList();
        seats[0].SetHealth(seats[0].MaxHP - firstLacks, instant: true);
        seats[1].SetHealth(seats[1].MaxHP - secondLacks, instant: true);
        var focus = HUD.Instance!.PlayerButtons[seats[expected].SeatIndex];
        Bag.Current.ItemInventory.Clear();
        Bag.Current.AddItemToInventory(GameLibrary.Instance.GetItem("Carrot", doNotReturnPlaceHolder: false)!, 1);
        TestGame.Menu.UpdateButtonLayout();
        game.Strike(Key.Digit5);
        game.Advance(0.4f);
        game.Strike(Key.Space);
        game.Until(static () => TestGame.Prompt.IsShown, "the question for a friend", 1);
        game.Advance(0.4f);
        Assert.Same(focus, ControllerSelector.Instance.CurrentSelection);
        // One Escape takes back the aim and one closes the list, so that the same rule can be
        // tried with a skill in the same turn.
        game.Strike(Key.Escape);
        game.Advance(0.4f);
        game.Strike(Key.Escape);
        game.Advance(0.4f);

        var member = TestGame.Menu.ActivePlayer!;
        // Takes a skill from the cleric that is aimed at one friend and heals at once. It is
        // judged on a learnt copy, because its values are asked for at level 1.
        var skill = GameLibrary.Instance.GetClassByName("Class-Cleric")!.Skills.First(static skill => skill is { TargetType: SkillTargetType.TargetParty, IsPassive: false }
            && Learnt(skill) is { Heal: > 0, IsTargetable: true, Duration: 0 });
        var copy = Learnt(skill);
        // The copy comes from a class and not from a hero, so it has to be told who casts it.
        copy.Caster = member;
        member.Skills[0] = copy;
        TestGame.Menu.UpdateButtonLayout();
        game.Strike(Key.Digit2);
        game.Until(static () => TestGame.Prompt.IsShown, "the question for a friend", 1);
        game.Advance(0.4f);
        Assert.Same(focus, ControllerSelector.Instance.CurrentSelection);

        // Works on a copy, so that the skill in the shared library is not changed for later tests.
        static Skill Learnt(Skill skill)
        {
            var copy = skill.Copy();
            copy.LearntLevel = 1;
            return copy;
        }
    }

    [Fact]
    public void Who_can_be_hit_is_still_marked_after_the_table_was_left_and_set_again()
    {
        using var game = new TestGame().StartCampaign();
        // Tears the first table down completely, so that the marks have to work for monsters and
        // buttons that were set up anew.
        GameManager.Instance.ExitGame(true);
        game.Advance(1);
        GameManager.Instance.CreateNewGame(1);
        game.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.DungeonMasterMenu, "the game master's menu", 5);
        // The heroes must begin, since the test waits for their menu directly after the start.
        Cheats.PlayersAlwaysGoFirst = true;
        Formation.AddMonster(GameLibrary.Instance.GetMonster("Bat")!);
        Formation.AddMonster(GameLibrary.Instance.GetMonster("Rat")!);
        BattleManager.Instance!.StartBattle(0);
        game.AwaitMenu();
        game.Strike(Key.Digit1);
        game.Until(static () => TestGame.Prompt.IsShown, "the question for a target", 1);
        // The mark is looked for one frame after the question has come up, and only among what is
        // visible.
        game.Frame();
        Assert.NotNull(Scene.Current.Root.FindNamed("Mark", hiddenToo: false));
    }

    [Fact]
    public void Running_asks_first_and_then_ends_the_fight()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        game.Strike(Key.Digit7);
        game.Advance(0.3f);
        // Leaves the question by its default answer, after which the fight and the commands must
        // be as before.
        game.Strike(Key.Space); // "no" has the focus
        Assert.Equal(PanelStates.BattleMode, ScreenHelper.Instance.CurrentPanelState);
        Assert.True(TestGame.Menu.IsActiveInScene);
        game.Strike(Key.Digit7);
        // Arrives before a frame has run since the question was ordered. It must not count as an
        // answer, so the popup is still open after the frame.
        Devices.Current.Press("Button-Ok"); // as a double click on the chicken does
        game.Frame();
        Assert.Equal(PanelStates.Popup, ScreenHelper.Instance.CurrentPanelState);
        game.Press("Button-Ok");
        game.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.Popup, "the news of the flight", 20);
        game.Advance(0.3f);
        // The news has to be closed before the fight counts as over; the outcome is read only
        // after that.
        game.Strike(Key.Space);
        game.Until(static () => !BattleManager.Instance!.InBattle, "the end", 5);
        Assert.Equal(BattleOutcome.Fled, BattleManager.Instance!.Outcome);
    }

    [Fact]
    public void Whoever_thinks_of_running_reads_how_likely_each_gets_away()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        var (quick, slow) = (Party.Current.Players.Values[0], Party.Current.Players.Values[1]);
        // Shifts the value by just what is missing to a total of 8: from a total of 10 it takes 2
        // away, from 5 it adds 3.
        foreach (var member in Party.Current.Players.Values)
            member.Body += 8 - member.BodyTotal; // 12 and more
        // The figures fit a roll of twenty sides. From 12 up, 9 of 20 results succeed, which is
        // 45%. A bonus of 3 lowers the need to 9, so 12 of 20 succeed, which is 60%.
        TestGame.Wear(quick, new ItemAttribute { Type = ItemAttributeType.BonusToEscapeRoll, IntValue = 3 });
        Assert.Contains($" {quick.CharacterName(1)} 60%, {slow.CharacterName(1)} 45%.", Question(), StringComparison.Ordinal);
        (TestGame.Menu.ActivePlayer == quick ? slow : quick).IsDead = true; // is carried
        // A comma after a percentage only stands between two heroes. With one of them fallen, a
        // single figure is left.
        Assert.DoesNotContain("%,", Question(), StringComparison.Ordinal);

        // Opens the question, reads it and closes it again with "no", so that it can be asked
        // twice within one turn.
        string Question()
        {
            game.Strike(Key.Digit7);
            game.Advance(0.3f);
            // The text may hold spaces that don't break, which would not match the ordinary ones
            // in the expected words. Single also fails if there is more than one such label or
            // none.
            var question = game.Scene.Root.AllBelow<Label>(hiddenToo: false).Select(static label => label.PlainText.Replace('\u00A0', ' '))
                .Single(static text => text.Contains("odds", StringComparison.Ordinal));
            game.Press("Button-Cancel");
            game.Frame();
            return question;
        }
    }

    [Theory]
    [InlineData(0, "You ran, you lived")]
    [InlineData(1, "You ran. Riding piggyback: ")]
    [InlineData(2, "The chicken got away.")] // there are two
    public void The_news_of_a_flight_tells_who_got_away(int fallen, string news)
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        game.Strike(Key.Digit7);
        game.Advance(0.5f);
        game.Press("Button-Ok");
        game.Frame();
        // They fall only after the flight was confirmed, so the news has to go by how the party
        // stands at the end and not when it was decided.
        foreach (var member in Party.Current.Players.Values.Take(fallen))
            member.ApplyDamage(9999, armorPiercing: true);
        game.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.Popup, "the news", 20);
        // Compares only the beginning, since names may follow it.
        Assert.Contains(game.Scene.Root.AllBelow<Label>(hiddenToo: false), label => label.PlainText.StartsWith(news, StringComparison.Ordinal));
    }

    [Fact]
    public void A_lost_fight_says_so_and_leads_back_to_the_table()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        SaveManager.Instance.SharedSave.Gold = 100_000;
        foreach (var member in Party.Current.Players.Values.Skip(1))
            member.ApplyDamage(9999, armorPiercing: true);
        TestGame.Menu.ActivePlayer!.ApplyDamage(9999, armorPiercing: true);
        game.Until(static () => ScreenHelper.Instance.CurrentPanelState == PanelStates.Defeat, "the defeat", 10);
        Assert.False(TestGame.Menu.IsActiveInScene);
        // A key struck as soon as the defeat appears must not skip it; the same key works after a
        // further 1.2 seconds.
        game.Strike(Key.Space);
        Assert.Equal(PanelStates.Defeat, ScreenHelper.Instance.CurrentPanelState);
        game.Advance(1.2f);
        game.Strike(Key.Space);
        game.Until(static () => !BattleManager.Instance!.InBattle, "the end", 5);
        Assert.Equal(PanelStates.Background, ScreenHelper.Instance.CurrentPanelState);
    }

    [Fact]
    public void What_cant_be_used_says_why_and_does_nothing()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        // The empty bag and the missing mana give two commands a reason of their own to be
        // refused, each told in the same line.
        Bag.Current.ItemInventory.Clear();
        var member = TestGame.Menu.ActivePlayer!;
        Teach(member);
        member.SetMana(0, instant: true);
        TestGame.Menu.UpdateButtonLayout();
        game.Advance(0.2f);
        game.Strike(Key.Digit5);
        Assert.Contains(Texts.Current.Get("Battle_Why_NoItems"), Line, StringComparison.Ordinal);
        game.Strike(Key.Digit2);
        Assert.Contains(Texts.Current.Get("Battle_Why_NoMana"), Line, StringComparison.Ordinal);
        Assert.False(TestGame.Prompt.IsShown);
        Assert.Equal(PanelStates.BattleMode, ScreenHelper.Instance.CurrentPanelState);

        // With the others under cover, the hero is the last one who can be attacked and may not
        // hide as well.
        foreach (var friend in Party.Current.Players.Values.Where(friend => friend != member))
            friend.UnderCover = true;
        // Moved away for a frame first, so that the pointer arrives at the button anew and the
        // line speaks about it.
        Devices.Current.MovePointer(default);
        game.Frame();
        Devices.Current.MovePointer(TestGame.Menu.Object.FindNamed("Defend button")!.ScenePosition);
        game.Frame();
        Assert.Contains(Texts.Current.Get("Battle_Shield_Alone"), Line, StringComparison.Ordinal);
        // In the darkness the same button has to give another reason, so the effect takes
        // precedence over the one just read.
        BattleManager.Instance!.TerrainEffects.Add(new TerrainEffect { Name = "Total Darkness", DisableThreat = true });
        BattleManager.Instance.UseTerrainEffects = true;
        Devices.Current.MovePointer(default);
        game.Frame();
        Devices.Current.MovePointer(TestGame.Menu.Object.FindNamed("Defend button")!.ScenePosition);
        game.Frame();
        Assert.Contains("can’t see who is threatening", Line, StringComparison.Ordinal);
    }

    [Fact]
    public void Whoever_stands_behind_others_says_so_also_when_the_press_takes_the_focus_from_the_keys()
    {
        using var game = new TestGame().StartFight("Bat", "Rat", "Bat", "Rat");
        // Brings up the focus of the keys first, so that the press below has to take it away and
        // choose at the same time.
        game.Strike(Key.Left);
        Assert.True(ControllerSelector.Instance.Initialized);
        // The first monster that stands in the back row, and so behind others; an empty place
        // would have nobody to speak of.
        var shielded = MonsterManager.Current.PlacesLeftToRight.First(static place => place is { Monster: not null, IsInFrontRow: false });
        Devices.Current.MovePointer(shielded.Button!.Object.ScenePosition);
        Devices.Current.PushPointer(PointerButton.Left, true);
        Devices.Current.PushPointer(PointerButton.Left, false); // within a frame, as on touchpads
        game.Advance(0.5f);
        Assert.Contains(Texts.Current.Get("Battle_Why_Shielded"), Line, StringComparison.Ordinal);
    }

    [Fact]
    public void The_exhausted_see_the_price_in_health_before_they_pay_it()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        var member = TestGame.Menu.ActivePlayer!;
        Teach(member);
        Condition.Create(member, GameLibrary.Instance.Conditions.Find(static condition => condition.Type == Condition.ConditionType.Exhaust), 1);
        TestGame.Menu.UpdateButtonLayout();
        // The price is read from the skill itself, so the expected line and the loss of health
        // follow whatever the library says.
        var cost = member.Skills.First(static skill => skill.IsActivable).ManaCost;
        var health = member.HpTarget;
        Devices.Current.MovePointer(default);
        game.Frame();
        Devices.Current.MovePointer(TestGame.Menu.Object.AllBelow<PlayerBattleButton>(hiddenToo: false).First(static button => button.Skill is not null).Object.ScenePosition);
        game.Frame();
        // Exhausted, the hero pays one point of health for each point of mana. At a price of 5 the
        // line ends in "5 5", first the mana and then the health.
        Assert.Equal(cost, member.HealthCostOf(cost));
        Assert.EndsWith($"{cost} {cost}", Line, StringComparison.Ordinal);
        member.SpendMana(cost);
        Assert.Equal(health - cost, member.HpTarget);

        // Leaves exactly as much health as the skill costs. Paying would bring it to 0, so the
        // skill has to be refused.
        member.ApplyDamage(member.HpTarget - cost, armorPiercing: true);
        // There is enough mana, so the reason that is given can only be the health.
        member.SetMana(cost, instant: true);
        TestGame.Menu.UpdateButtonLayout();
        game.Strike(Key.Digit2);
        Assert.Contains(Texts.Current.Get("Battle_Why_NoHealth"), Line, StringComparison.Ordinal);
    }

    [Fact]
    public void With_keys_the_focus_goes_on_to_those_who_can_be_hit()
    {
        using var game = new TestGame().StartFight("Bat", "Rat", "Bat");
        game.Strike(Key.Digit1);
        game.Advance(0.2f);
        // Any monster within reach will do here; on whom the focus begins is the matter of the
        // next tests.
        Assert.Contains(ControllerSelector.Instance.CurrentSelection, Formation.GetTargetableMonsterSlots().Select(static place => place.Button));
        game.Strike(Key.Escape);
        game.Advance(0.2f);
        Assert.IsType<PlayerBattleButton>(ControllerSelector.Instance.CurrentSelection);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // one in the back row would fall
    public void The_focus_begins_on_whoever_falls_else_on_the_most_hurt_in_front(bool isWeak)
    {
        using var game = new TestGame().StartFight("Bat", "Bat", "Bat", "Bat", "Bat");
        Formation.SetMonsterGraphicsDarkening(backRowTargetable: true); // as with a bow
        // Ordered from left to right, so the last entry is the one furthest to the right in the
        // back row.
        var back = Formation.PlacesLeftToRight.Where(static place => place is { IsInFrontRow: false, Monster: not null }).ToList();
        if (isWeak)
            back[^1].Monster!.SetHealth(1, instant: true);
        // The last place in the front row is hurt and, in the other case, the last in the back row
        // weakened, so an aim that simply takes the first place is told apart.
        var hurt = Formation.PlacesLeftToRight.Last(static place => place is { IsInFrontRow: true, Monster: not null });
        hurt.Monster!.ApplyDamage(1, armorPiercing: true);
        game.Strike(Key.Digit1);
        game.Advance(0.4f);
        var aim = Formation.PlacesLeftToRight.First(static place => place.Button == ControllerSelector.Instance.CurrentSelection);
        // A monster that would fall to the blow wins even from the back row; without one, a single
        // lost point is enough to draw the focus to the front.
        Assert.Equal(isWeak ? back[^1] : hurt, aim);
    }

    [Fact]
    public void The_focus_begins_on_a_boss_who_keeps_calling_others_though_one_of_them_would_fall()
    {
        using var game = new TestGame().StartFight("Eye Lord", "Goblin", "Goblin");
        Formation.SetMonsterGraphicsDarkening(backRowTargetable: true); // as with a bow
        // Each goblin would fall to one blow, which by the rule of the test before would draw the
        // focus away from the boss.
        foreach (var goblin in Formation.GetAllMonsters(includingDead: false).Where(static monster => monster.Name == "Goblin"))
            goblin.SetHealth(1, instant: true);
        game.Strike(Key.Digit1);
        game.Advance(0.4f);
        var aim = Formation.PlacesLeftToRight.First(static place => place.Button == ControllerSelector.Instance.CurrentSelection);
        Assert.Equal("Eye Lord", aim.Monster?.Name);
    }

    [Fact]
    public void The_keys_take_the_frame_from_a_command_under_the_mouse()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        Devices.Current.MovePointer(default);
        game.Frame();
        Devices.Current.MovePointer(TestGame.Menu.Object.FindNamed("Flee button")!.ScenePosition);
        game.Advance(0.1f);
        Assert.Equal(["Flee button"], Framed());
        game.Strike(Key.D);
        game.Advance(0.4f);
        // Exactly one command may be framed: the one the keys have moved to, although the mouse
        // still lies over another.
        Assert.Equal([ControllerSelector.Instance.CurrentSelection!.Name], Framed());

        // Goes by the frame that is really switched on below each button, not by what the selector
        // believes.
        static IEnumerable<string> Framed() => TestGame.Menu.Object.AllBelow<PlayerBattleButton>().Where(static button => button.Object.Child("Focus") is { Active: true }).Select(static button => button.Name);
    }

    [Fact]
    public void A_skill_explains_itself_in_full_before_it_is_aimed()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        var member = TestGame.Menu.ActivePlayer!;
        Teach(member);
        var skill = member.Skills.First(static skill => skill.IsActivable);
        TestGame.Menu.UseSkill(skill);
        game.Advance(0.3f);
        // The explanation may stand in the menu or in the prompt, so both are searched. The markup
        // is stripped because the labels are compared by their plain text.
        Assert.Contains(
            TestGame.Menu.Object.AllBelow<Label>(hiddenToo: false).Concat(TestGame.Prompt.Object.AllBelow<Label>(hiddenToo: false)),
            label => label.PlainText.Contains(Markup.Strip(skill.DescriptionInFight), StringComparison.Ordinal));
    }

    [Fact]
    public void Whoever_gets_another_action_is_the_only_one_in_the_light()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        var (giver, friend) = (TestGame.Menu.ActivePlayer!, Party.Current.Players.Values.First(static member => member != TestGame.Menu.ActivePlayer));
        var skill = TestGame.Skill(giver, "Encore", effects: [(SkillsEnum.ExtraAction, 1)]);
        // Keeps a handle on the running gift, since it is only done once the friend has used up
        // his action.
        var gift = giver.Run(skill.GiveExtraAction(friend));
        game.Until(() => TestGame.Menu.ActivePlayer == friend, "the friend's commands", 2);
        Assert.Equal([friend], Lit());
        // Taking cover ends the friend's extra action, and the light has to go back to the giver,
        // whose turn it still is.
        friend.StartCover(endTurn: true);
        game.Until(() => gift.IsDone, "the end of the gift", 3);
        Assert.Equal([giver], Lit());
        Assert.True(skill.IsWastedOn(friend)); // under cover nobody acts

        // Returns everyone who is highlighted, so a second light left on would fail the comparison
        // as well.
        static IEnumerable<Character?> Lit() => HUD.Instance!.PlayerHUDs.Where(static portrait => portrait.TurnHighlight.Active).Select(static portrait => portrait.CharacterRef);
    }

    [Fact]
    public void A_command_that_comes_up_under_a_resting_mouse_is_not_pointed_at_until_it_moves()
    {
        using var game = new TestGame().StartFight("Bat");
        var flee = TestGame.Menu.Object.AllBelow<PlayerBattleButton>(hiddenToo: false).Last();
        Devices.Current.MovePointer(default);
        game.Frame();
        Devices.Current.MovePointer(flee.Object.ScenePosition);
        game.Frame();
        // Takes the menu away and brings it back beneath a pointer that doesn't move, as happens
        // between two turns.
        TestGame.Menu.Active = false;
        game.Frame();
        TestGame.Menu.Active = true;
        game.Advance(0.2f);
        // What the line says while the mouse only rests there. After a move of one unit on each
        // axis it has to speak of the command instead.
        var fresh = Line;
        Devices.Current.MovePointer(flee.Object.ScenePosition + new System.Numerics.Vector2(1));
        game.Advance(0.1f);
        Assert.NotEqual(fresh, Line);
        Assert.Contains("chicken", Line, StringComparison.Ordinal);
    }

    [Fact]
    public void Beside_the_focus_of_the_keys_a_resting_mouse_frames_nobody()
    {
        using var game = new TestGame().StartFight("Bat", "Rat", "Bat");
        var slots = Formation.GetTargetableMonsterSlots().Select(static place => place.Button!).ToList();
        Devices.Current.MovePointer(default);
        game.Frame();
        Devices.Current.MovePointer(slots[^1].Object.ScenePosition);
        game.Advance(0.1f);
        Assert.Equal([slots[^1]], Framed());
        // From here on the keys lead: two steps to the left take the focus away from the monster
        // on which the mouse still rests.
        game.Strike(Key.Digit1);
        game.Advance(0.2f);
        game.Strike(Key.A);
        game.Advance(0.4f);
        game.Strike(Key.A);
        game.Advance(0.4f);
        // Both the frame of the mouse gone and that of the focus present are covered, because the
        // whole list is compared.
        Assert.Equal([ControllerSelector.Instance.CurrentSelection!], Framed());

        IEnumerable<SimpleButton> Framed() => slots.Where(static slot => slot.Object.Child("Focus") is { Active: true });
    }

    [Fact]
    public void What_is_for_others_is_not_spent_on_oneself_or_the_fallen()
    {
        using var game = new TestGame().StartFight("Bat");
        var member = TestGame.Menu.ActivePlayer!;
        var friend = Party.Current.Players.Values.First(other => other != member);
        var skill = TestGame.Skill(member, "GoodDog", effects: [(SkillsEnum.ExtraAction, 1)]);
        skill.TargetType = SkillTargetType.TargetOthers;
        // The only friend is out and the hero himself doesn't count as another, so the skill finds
        // no target and asks nobody.
        friend.IsDead = true;
        TestGame.Menu.UseSkill(skill);
        game.Advance(0.5f);
        Assert.False(TestGame.Prompt.IsShown); // nobody is left for it

        friend.IsDead = false;
        // Makes a third, fallen member on seat 4 from a copy, so that there is a wrong friend to
        // choose while the right one is alive.
        var fallen = (PlayerCharacter)friend.Copy();
        (fallen.IsDead, fallen.SeatIndex) = (true, 4);
        Party.Current.Players[4] = fallen;
        foreach (var wrong in new[] { fallen, member })
        {
            // Starts each attempt from a fresh choice, so the second doesn't lean on the question
            // left open by the first.
            TestGame.Menu.CancelUseSkill();
            TestGame.Menu.UseSkill(skill);
            game.Until(static () => TestGame.Prompt.IsShown, "the question for a friend", 1);
            Messenger.Send(new MessageChoosePlayer(wrong.SeatIndex));
            game.Advance(0.5f);
            Assert.True(TestGame.Prompt.IsShown);
        }

        // Goes two steps left and three right, so the focus passes over the chairs in both
        // directions and must skip the hero's own at every step.
        foreach (var key in (Key[])[Key.A, Key.A, Key.D, Key.D, Key.D])
        {
            game.Strike(key);
            game.Advance(0.3f);
            Assert.NotEqual(member.SeatIndex, HUD.Instance!.PlayerButtons.FindIndex(static seat => seat == ControllerSelector.Instance.CurrentSelection));
        }

        // The living friend is the one valid choice, and he closes the question.
        Messenger.Send(new MessageChoosePlayer(friend.SeatIndex));
        game.Advance(0.5f);
        Assert.False(TestGame.Prompt.IsShown);
    }

    [Theory]
    [InlineData(ItemAttributeType.Heal)]
    [InlineData(ItemAttributeType.RecoverMana)]
    public void Help_is_aimed_first_at_whoever_needs_it_most(ItemAttributeType kind)
    {
        using var game = new TestGame().StartFight("Bat");
        var party = Party.Current.Players.Values.ToList();
        // Raises the maximum by 5000, so that a lack of 400 is the greatest in points but less
        // than a tenth of the whole.
        party[0].AddBuff(new() { Name = "Big lunch", Hp = 5000, Mp = 5000, EndsOn = Buff.DeactivateCondition.Never }, canStack: false);
        // Comes after the lunch, since the raised maximum has to be filled before a small part of
        // it is taken away.
        party.ForEach(static member => member.FullHeal());
        party[0].SetHealth(party[0].MaxHP - 400, instant: true); // the most, but a scratch
        party[0].SetMana(party[0].MaxMP - 400, instant: true);
        // The second member lacks fewer points but nearly everything he has. The focus has to go
        // by that share, not by the points.
        party[1].SetHealth(1, instant: true);
        party[1].SetMana(0, instant: true);
        // The pattern asks for exactly one attribute, so a thing that restores both health and
        // mana is not taken for either row.
        var potion = GameLibrary.Instance.Items.Find(item => item.TargetType == ItemTargetType.TargetParty && item.OwnAttributes is [var only] && only.Type == kind)!; // content has both
        Bag.Current.ItemInventory.Clear();
        Bag.Current.AddItemToInventory(potion, 1);
        TestGame.Menu.UpdateButtonLayout();
        game.Strike(Key.Digit5);
        game.Advance(0.5f);
        game.Strike(Key.Space);
        game.Until(static () => TestGame.Prompt.IsShown, "the question for a friend", 1);
        game.Advance(0.3f);
        Assert.Equal(party[1].SeatIndex, HUD.Instance!.PlayerButtons.FindIndex(static seat => seat == ControllerSelector.Instance.CurrentSelection));
    }

    [Fact]
    public void Escape_closes_what_explains_the_terrain_first()
    {
        using var game = new TestGame().StartFight("Bat");
        var terrain = HUD.Instance!.TerrainEffectHud;
        terrain.Active = true;
        // Opened by hand with words of its own, so the test needs no real effect in the fight.
        terrain.ShowDescription("Rain", "It is wet.");
        game.Advance(0.1f);
        game.Strike(Key.Escape);
        Assert.False(terrain.IsDescriptionOpen);
        // One Escape closes only the explanation and must not also bring up the question whether
        // to leave.
        Assert.Equal(PanelStates.BattleMode, ScreenHelper.Instance.CurrentPanelState);
    }

    [Fact]
    public void The_sign_of_the_terrain_opens_and_closes_what_explains_it()
    {
        using var game = new TestGame().StartFight("Bat");
        var terrain = HUD.Instance!.TerrainEffectHud;
        foreach (var effect in GameLibrary.Instance.TerrainEffects.Take(2))
            terrain.AddEffect(effect);
        // The signs need time to reach their places; before that, their positions would lead the
        // pointer astray.
        game.Advance(8);
        // A second press on the same sign closes its text, while a press on the other one while a
        // text is open switches over and keeps it open.
        foreach (var (sign, isOpen) in ((int, bool)[])[(0, true), (0, false), (0, true), (1, true), (1, false)])
        {
            Devices.Current.MovePointer(terrain.TerrainEffectIcons[sign].Object.ScenePosition);
            Devices.Current.PushPointer(PointerButton.Left, true);
            game.Advance(0.1f);
            Devices.Current.PushPointer(PointerButton.Left, false);
            game.Advance(0.5f);
            Assert.Equal(isOpen, terrain.IsDescriptionOpen);
        }
    }

    [Fact]
    public void On_second_thoughts_the_key_of_a_skill_takes_the_place_of_the_attack()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        Teach(TestGame.Menu.ActivePlayer!);
        game.Strike(Key.Digit1);
        game.Advance(0.5f);
        Assert.True(TestGame.Prompt.IsShown);
        // Struck without Escape in between: the skill has to push the open question for the attack
        // aside by itself.
        game.Strike(Key.Digit2);
        game.Advance(0.5f);
        Assert.True(TestGame.Menu.IsSkillConfirmWindowActive);
    }

    [Fact]
    public void Who_was_pressed_in_vain_beside_a_skill_for_all_friends_does_not_hold_up_the_next_attack()
    {
        using var game = new TestGame().StartFight("Bat", "Rat");
        var member = TestGame.Menu.ActivePlayer!;
        var hug = TestGame.Skill(member, "GroupHug", effects: [(SkillsEnum.Heal, 10), (SkillsEnum.Range, 6)]);
        hug.TargetType = SkillTargetType.TargetParty;
        member.SetHealth(1, instant: true); // else it helps nobody
        TestGame.Menu.UseSkill(hug);
        game.Advance(0.3f);
        // Nothing is being asked for at this moment, so the monster chosen next answers no
        // question and has to be forgotten.
        Assert.Equal(PlayerBattleScreen.SelectorMode.Nothing, TestGame.Menu.CurrentSelectorMode);
        var bat = Formation.GetTargetableMonsterSlots()[0];
        Messenger.Send(new MessageChooseMonster(bat.Monster!.SeatIndex));
        game.Advance(0.3f);
        game.Strike(Key.Escape);
        game.Advance(0.3f);
        game.Strike(Key.Digit1);
        game.Advance(0.5f);
        // Had the earlier choice been kept, it would have answered this question at once or
        // blocked it.
        Assert.True(TestGame.Prompt.IsShown);
        // The same bat as before, now chosen in earnest. The attack has to accept it and pass the
        // turn on.
        Messenger.Send(new MessageChooseMonster(bat.Monster.SeatIndex));
        game.Until(() => TestGame.Menu.ActivePlayer != member, "the next turn");
    }

    [Theory]
    [InlineData("Bat")]
    [InlineData("Bat", "Rat", "Bat")]
    public void Keys_reach_what_the_place_does(params string[] monsters)
    {
        using var game = new TestGame().StartFight(monsters);
        var terrain = HUD.Instance!.TerrainEffectHud;
        terrain.AddEffect(GameLibrary.Instance.TerrainEffects[0]);
        game.Advance(5); // its sign stands in its corner
        // Goes to the right, then up into the row of the monsters, then right once for each of
        // them: D, W, D for a single bat and D, W, D, D, D for three monsters.
        foreach (var key in (Key[])[Key.D, Key.W, .. monsters.Select(static _ => Key.D)])
        {
            game.Strike(key);
            game.Advance(0.4f);
        }

        // Compares the whole list of signs with the one focused button, so it also makes sure that
        // there is only one sign.
        Assert.Equal(terrain.TerrainEffectIcons, [ControllerSelector.Instance.CurrentSelection!]);
        // A step back from the sign must reach an occupied place again and not end in the corner.
        game.Strike(Key.A);
        game.Advance(0.4f);
        Assert.Contains(Formation.PlacesLeftToRight, static place => place.Button == ControllerSelector.Instance.CurrentSelection && place.Monster is not null);
    }

    /// <summary>
    /// Null while nothing has the focus, as after the mouse has taken the lead.
    /// </summary>
    private static string? Focused => ControllerSelector.Instance.CurrentSelection?.Name;

    /// <summary>
    /// The words that the menu currently shows about its commands. FindBelow has to find them, so
    /// the menu must exist.
    /// </summary>
    private static string Line => TestGame.Menu.Object.FindBelow<CommandText>()!.Text;

    private static void Strengthen()
    {
        // Goes through the whole party, so whoever's turn comes is strong enough for the fight.
        foreach (var member in Party.Current.Players.Values)
            (member.Level, member.HpTarget) = (12, member.MaxHP);
    }

    private static void Teach(PlayerCharacter member)
    {
        // Throws if the hero has no active skill at all. Of those he has, only the first is
        // learnt, which is the one the tests reach with the key 2.
        var skill = member.Skills.First(static skill => !skill.IsPassive);
        skill.LearntLevel = 1;
        member.Level = 8;
        // Filled after the level is set, so that it goes by the new maximum. Tests that need empty
        // mana or less health change it after this call.
        member.FullHeal();
        member.SetHealth(member.MaxHP - 1, instant: true); // else nobody needs a skill that heals
        // Comes last, so that the buttons are laid out with the learnt skill, the level and the
        // health all in place.
        TestGame.Menu.UpdateButtonLayout();
    }
}
