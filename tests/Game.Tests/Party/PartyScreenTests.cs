/*
 * Plays through the character sheets, the screen on which a member is made or changed, and the
 * tavern, much as a player would. Tests open a row of panels for a seat, press controls by name or
 * strike keys, then compare labels, the current panel and the party. Seats 0 to 4 are chairs at
 * the table, and guests in the tavern follow from 5 on. The party, the bag and the screens are
 * reached through static members, so a game has to be started before they are used. Time moves on
 * when a test advances it, which is why many steps are followed by a frame or a short wait.
 */
namespace FiveChairs.Game.Tests;

public sealed class PartyScreenTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so each one gets a game of its
    /// own, and Dispose ends it.
    /// </summary>
    private readonly TestGame _game = new();

    private static PanelStates State => ScreenHelper.Instance.CurrentPanelState;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_star_of_whoever_can_learn_something_leads_to_the_skill(bool isWide)
    {
        using var game = new TestGame().RollFreely().StartWithParty();
        // This decides which of the two sheets opens, so it has to be set before the star is
        // pressed.
        GameManager.IsPC = isWide;
        var member = Party.Current.Players.Values[0];
        member.LevelUp();
        // The star is part of the HUD, which is brought up to date by hand after the level has
        // risen.
        HUD.UpdatePlayerHudVisibility();
        game.Advance(1);
        game.Press("LevelUp");
        var stats = isWide ? TestGame.Screen<PlayerSheetWide>().Stats : TestGame.Screen<PlayerSheet>().Stats;
        Assert.True(stats.IsActiveInScene);
        // Opening the sheet is not enough: the press also has to choose the member's seat and the
        // page of passive skills.
        Assert.Equal((member.SeatIndex, PlayerStats.Passives), (MasterManager.Instance!.LastSelectedChair, stats.SelectedSkill));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nothing_on_a_sheet_lies_over_a_number(bool isWide)
    {
        _game.StartWithParty();
        GameManager.IsPC = isWide;
        _game.OpenScreens(0, PanelStates.CharacterSheet);
        var stats = (isWide ? TestGame.Screen<PlayerSheetWide>().Stats : TestGame.Screen<PlayerSheet>().Stats).Object;
        var numbers = stats.AllBelow<StatCell>(hiddenToo: false).Select(static cell => cell.Get<HitBox>().SceneBounds).ToList();
        var others = stats.AllBelow<SkillSlot>(hiddenToo: false).Select(static slot => slot.Get<HitBox>().SceneBounds);
        // Each number is held against the numbers before it and against the skill slots. Leaving
        // out itself and those after it checks each pair of numbers once, and a number never
        // counts as lying over itself.
        Assert.All(numbers, (number, i) => Assert.DoesNotContain([.. numbers[..i], .. others], number.Overlaps));
    }

    [Fact]
    public void A_free_chair_is_filled_by_the_friend_one_chose()
    {
        _game.StartWithParty(guests: 0);
        Party.Current.Players[2]!.Destroy(); // five were seated
        // The object and the entry in the party both go, so that the chair is empty wherever the
        // game looks.
        Party.Current.Players.Remove(2);
        _game.OpenScreens(2, PanelStates.CreateCharacter);
        _game.Press("Choice Race");
        Assert.EndsWith($"({_game.Read("Choice Race")})", _game.Read("SkillName"), StringComparison.OrdinalIgnoreCase); // told is what the list changes
        _game.Press("Dwarf");
        _game.Press("Choice Class");
        _game.Press("Warrior");
        // The person was not picked by hand, so what is shown is noted here. It has to survive the
        // way to the merchant and back, and then the closing and reopening of the whole screen.
        var (friend, people) = (_game.Read("Choice Person"), _game.Read("Choice Race"));
        ScreenHelper.Instance.Trigger(PanelStates.MallScreen); // to look for gold
        _game.Frame();
        ScreenHelper.Instance.Trigger(PanelStates.Back);
        _game.Frame();
        _game.Strike(Key.Escape); // to look at the others
        _game.OpenScreens(2, PanelStates.CreateCharacter);
        Assert.Equal((friend, people, "Warrior"), (_game.Read("Choice Person"), _game.Read("Choice Race"), _game.Read("Choice Class")));
        Assert.Contains("17,500", _game.Read("Confirm"));
        _game.Press("Confirm");
        _game.Press("Button-Ok");
        // The price of 17,500 is taken once: 100,000 less 17,500 leaves 82,500.
        Assert.Equal(("Class-Warrior", 82_500), (Party.Current.Players[2]?.CharacterClass.Name, SaveManager.Shared!.Gold));
        Assert.Equal(PanelStates.DungeonMasterMenu, State);

        _game.Until(static () => ChatBalloon.Shown is not null, "a greeting");
        var words = FigureBounds.OfPictures(ChatBalloon.Shown!.GetBalloon().Object);
        Assert.False(words.Overlaps(FigureBounds.OfBody(Party.Current.Players[2]!.Object)), "The friend hides behind his own words.");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // a new round knows the tavern from the start
    public void Until_the_first_quest_members_change_for_nothing_and_keep_their_places(bool isInTavern)
    {
        _game.StartCampaign();
        // Changes cost nothing while this holds. It is checked first, so that the unchanged gold
        // further down says something about the rule.
        Assert.True(QuestBook.Current.FormingInitialParty);
        var member = Party.Current.Players.Values[0];
        // A member sent to the tavern gets the first seat after the chairs, whose number is
        // MaxPlayerCharacters. The gold is noted before anything is changed.
        var (seat, gold) = (isInTavern ? Constants.MaxPlayerCharacters : member.SeatIndex, SaveManager.Shared!.Gold);
        // A quarter of the health is left before the change, and about a quarter has to be left
        // after it. The share is carried over and not the points: 25 of 100 would become 20 of 80.
        member.SetHealth(member.MaxHP / 4, instant: true);
        if (isInTavern)
            Party.Current.RemoveCharacterFromGroup(member.SeatIndex, 0);
        _game.OpenScreens(seat, PanelStates.CharacterSheet);
        _game.Press("PlayerSheet_Edit");
        _game.Advance(0.3f);
        Assert.Equal("Change", _game.Read("Confirm"));
        // Press throws InvalidOperationException for a control that can't be pressed. Here this
        // means that nobody can be sent away while the first party is being formed.
        Assert.Throws<InvalidOperationException>(() => _game.Press("ResetPlayer_Delete_Button"));
        _game.Press("Choice Class");
        _game.Press("Mage");
        _game.Press("Confirm");
        _game.Press("Button-Ok");
        var changed = MasterManager.Instance!.SelectedPlayer!; // who sits there now
        // There are still two members, since a change replaces one and adds nobody.
        Assert.Equal(("Class-Mage", 2, gold), (changed.CharacterClass.Name, Party.Current.AllPlayers.Count, SaveManager.Shared.Gold));
        // The change puts a new object in the seat and the former one no longer counts as alive.
        // Code that keeps a reference across a change has to ask for the member again.
        Assert.False(member.IsAlive());
        Assert.InRange(changed.HpTarget / (float)changed.MaxHP, 0.2f, 0.3f); // nobody is healed for nothing
        Assert.Equal((PanelStates.CharacterSheet, "Mage"), (State, _game.Read("Kind").Split(' ')[^1]));
    }

    [Fact]
    public void Nobody_rises_for_nothing_by_a_change()
    {
        _game.StartCampaign();
        GameManager.IsPC = true;
        var (first, second) = (Party.Current.Players.Values[0], Party.Current.Players.Values[1]);
        second.IsDead = true;
        _game.OpenScreens(first.SeatIndex, PanelStates.PlayerSheetWide);
        // The sheet opens on a living member and then moves on to the dead one. The edit button
        // therefore has to follow whoever is shown, not whoever the sheet was opened for.
        TestGame.Screen<PlayerSheetWide>().NextPlayer();
        Assert.Throws<InvalidOperationException>(() => _game.Press("PlayerSheet_Edit"));
    }

    [Fact]
    public void Looking_at_an_entry_chooses_nothing()
    {
        _game.StartWithParty(guests: 1);
        // The panels are opened in the order in which a player passes through them, so that Escape
        // has a sheet to go back to.
        _game.OpenScreens(5, PanelStates.Tavern, PanelStates.CharacterSheet, PanelStates.ResetPlayer);
        var before = _game.Read("Choice Race");
        _game.Press("Choice Race");
        // A race with another name than the one shown is needed, or the label could stay the same
        // without anyone noticing.
        var other = GameLibrary.Instance.PlayerRaces.Find(race => race.TranslatedRaceName != before)!;
        var screen = TestGame.Screen<NewPlayerScreen>();
        // Highlighting shows the entry on the sign without taking it. Closing the list has to
        // bring the former race back.
        screen.HighlightRace(other.Name);
        Assert.Equal(other.TranslatedRaceName, _game.Read("Choice Race"));
        _game.Strike(Key.Escape); // closes the list, not the screen
        Assert.Equal((before, PanelStates.ResetPlayer), (_game.Read("Choice Race"), State));
        _game.Strike(Key.Escape);
        Assert.Equal(PanelStates.CharacterSheet, State);
    }

    [Fact]
    public void A_click_on_another_sign_changes_the_list_and_one_on_its_own_closes_it()
    {
        _game.StartWithParty(guests: 1);
        _game.OpenScreens(5, PanelStates.Tavern, PanelStates.CharacterSheet, PanelStates.ResetPlayer);
        // Both places are noted while no list is open. The clicks then go to a spot and not to a
        // named control, so they hit whatever lies there, as a real pointer would.
        var places = new[] { "Choice Class", "Choice Race" }.Select(Devices.Current.Reach).ToArray();
        // Each step names the sign to click and the lists that have to be open afterwards. Class
        // opens its list, Race replaces it with its own, and a second click on Race leaves none.
        foreach (var (sign, open) in ((int, string[])[])[(0, ["Class"]), (1, ["Race"]), (1, [])])
        {
            Devices.Current.PressAt(places[sign]);
            _game.Advance(0.4f);
            Assert.Equal(open, TestGame.Screen<NewPlayerScreen>().Object.AllBelow<DropDownMenu>(hiddenToo: false).Select(static menu => menu.Name));
        }
    }

    [Fact]
    public void Two_have_to_stay_and_who_goes_leaves_the_equipment()
    {
        _game.StartWithParty(guests: 1);
        var sword = GameLibrary.Instance.FindItem("Greatsword")!;
        // The sword doesn't pass through the bag here, so the one found there afterwards was left
        // by the guest.
        Party.Current.TavernPlayers[0].Equipment.EquipItem(sword, -1, load: false, fromInventory: false);
        _game.OpenScreens(5, PanelStates.Tavern, PanelStates.CharacterSheet, PanelStates.ResetPlayer);
        _game.Press("ResetPlayer_Delete_Button");
        _game.Press("Button-Ok");
        Assert.Equal((0, 1, PanelStates.Tavern), (Party.Current.TavernPlayers.Count, Bag.Current.ItemInventory.GetValueOrDefault(sword), State));

        // Of the five at the table, chairs 2 and 3 remain. Chair 2 then goes to the tavern and
        // becomes the guest at seat 5, which makes two members in all, too few for one to be
        // deleted.
        foreach (var chair in new[] { 0, 1, 4 })
            Party.Current.Players.Remove(chair);
        Party.Current.RemoveCharacterFromGroup(2, 0);
        _game.Frame();
        _game.OpenScreens(5, PanelStates.CharacterSheet, PanelStates.ResetPlayer);
        _game.Press("ResetPlayer_Delete_Button");
        Assert.Equal("Too few friends", _game.Read("Panel-Alert"));
    }

    [Fact]
    public void Who_goes_while_the_bag_is_full_leaves_a_word_about_it_and_the_way_on()
    {
        _game.StartWithParty(guests: 1);
        var worn = GameLibrary.Instance.FindItem("Greatsword")!;
        Party.Current.TavernPlayers[0].Equipment.EquipItem(worn, -1, load: false, fromInventory: false);
        // One piece of a different thing goes into each free slot until the bag is full. The sword
        // is left out, as a piece of it in the bag could make room for the one that is worn. The
        // number of free slots is read once, before the first piece is added.
        foreach (var thing in GameLibrary.Instance.Items.Where(thing => thing != worn).Take(Bag.Current.FreeInventorySlots).ToList())
            Bag.Current.AddItemToInventory(thing, 1);
        _game.OpenScreens(5, PanelStates.Tavern, PanelStates.CharacterSheet, PanelStates.ResetPlayer);
        _game.Press("ResetPlayer_Delete_Button");
        _game.Press("Button-Ok");
        Assert.Equal(PanelStates.Popup, State);
        _game.Press("Button-Ok");
        // A scale of 1 shows that time runs at its usual pace again and the popup has not left the
        // game standing still.
        Assert.Equal((PanelStates.Tavern, 1f), (State, Clock.Current.Scale));
    }

    [Fact]
    public void A_point_improves_the_chosen_skill()
    {
        _game.StartWithParty();
        var member = Party.Current.Players[3]!; // five were seated
        member.Level = 3;
        _game.OpenScreens(3, PanelStates.CharacterSheet);
        var points = member.AvailableSkillPoints;
        // The number on the sheet is not the index in the member's list: Skill 4 is Skills[1].
        _game.Press("Skill 4");
        // A question comes before the point is spent. Cancel leaves the points as they were, while
        // Ok takes one and raises the skill to level 1.
        _game.Press("Improve");
        _game.Press("Button-Cancel");
        Assert.Equal(points, member.AvailableSkillPoints);
        _game.Press("Improve");
        _game.Press("Button-Ok");
        Assert.Equal((1, points - 1), (member.Skills[1].LearntLevel, member.AvailableSkillPoints));
        Assert.Equal(member.Skills[1].SkillName, _game.Read("SkillName"));
        _game.Press("Skill 1");
        Assert.Throws<InvalidOperationException>(() => _game.Press("Improve")); // that one is always on
    }

    [Fact]
    public void Shields_and_exposure_stand_beside_the_threat()
    {
        _game.StartWithParty();
        var member = Party.Current.Players[0]!; // five were seated
        // Noted before the buff is added, since the sheet has to show the plain value and the
        // bonus apart. A threat of 2 would read "2+3 (", followed by a share in percent.
        var plain = member.Aggro;
        var shield = new Buff { Name = "Shield", EndsOn = Buff.DeactivateCondition.DamageDepletesValue };
        shield.SetBonus(SkillsEnum.Aggro, 3);
        member.AddBuff(shield, canStack: false);
        _game.OpenScreens(0, PanelStates.CharacterSheet);
        Assert.StartsWith($"{plain}+3 (", _game.Read("Aggro"));
        Assert.EndsWith("%)", _game.Read("Aggro"));
    }

    [Fact]
    public void Only_a_fight_shows_ailments_and_those_that_hurt_stand_apart()
    {
        _game.StartFight("Boar");
        var member = Party.Current.Players.Values[0];
        foreach (var type in new[] { Condition.ConditionType.Wound, Condition.ConditionType.Stun, Condition.ConditionType.Burn })
            Condition.Create(member, GameLibrary.Instance.FindCondition(type)!, 2); // in the content
        _game.OpenScreens(member.SeatIndex, PanelStates.CharacterSheet);
        // The names serve as keys, so two icons with the same name would make this line throw.
        var icons = TestGame.Screen<PlayerSheet>().Object.AllBelow<ConditionIcon>().ToDictionary(static icon => icon.Name);
        // Wound and Burn hurt and share one column, in which Burn has the smaller Y. Stun stands
        // in another column with a larger X.
        Assert.Equal(icons["Wound"].Position.X, icons["Burn"].Position.X);
        Assert.True(icons["Stun"].Position.X > icons["Wound"].Position.X);
        Assert.True(icons["Burn"].Position.Y < icons["Wound"].Position.Y);
        _game.Press("Stun");
        Assert.Equal("Stun", _game.Read("SkillName"));
        _game.Press("Close button");
        _game.AwaitMenu(); // the fight goes on
    }

    [Fact]
    public void Keys_alone_make_a_friend_and_improve_a_skill()
    {
        _game.StartWithParty(guests: 0);
        Party.Current.Players[2]!.Destroy(); // five were seated
        Party.Current.Players.Remove(2);
        _game.OpenScreens(2, PanelStates.CreateCharacter);
        Walk(Key.A, "Choice Class"); // from the seat that is ready to be taken
        Walk(Key.W, "Choice Race");
        var before = _game.Read("Choice Race");
        _game.Strike(Key.Space);
        // The race is rolled, so the way depends on it: from Dwarf the keys go to Elf, from
        // anything else to Dwarf. Either way the new choice differs from the old one.
        Walk(before == "Dwarf" ? Key.W : Key.S, before == "Dwarf" ? "Elf" : "Dwarf");
        _game.Strike(Key.Space);
        var after = _game.Read("Choice Race");
        Assert.NotEqual(before, after);
        Walk(Key.D, "Confirm", Key.S);
        // The first stroke presses Confirm and the second answers the question that follows. The
        // time between them lets the question appear.
        _game.Strike(Key.Space);
        _game.Advance(0.3f);
        _game.Strike(Key.Space);
        Assert.Equal(after, Party.Current.Players[2]?.CharacterRace?.TranslatedRaceName);

        Party.Current.Players[2]!.Level = 3; // just made
        _game.Advance(0.5f);
        _game.OpenScreens(2, PanelStates.CharacterSheet);
        Walk(Key.D, "Skill 4");
        Walk(Key.S, "Improve");
        _game.Strike(Key.W); // back to what the page is about
        Assert.Equal("Skill 4", ControllerSelector.Instance.CurrentSelection?.Object.FindAbove<SkillSlot>()?.Name);
        // Two strokes from the slot are enough to improve the skill, without walking to Improve
        // again.
        _game.Strike(Key.Space);
        _game.Advance(0.3f);
        _game.Strike(Key.Space);
        Assert.Equal(1, Party.Current.Players[2]!.Skills[1].LearntLevel);
    }

    [Fact]
    public void The_wide_sheet_explains_what_was_chosen_last_a_thing_or_a_skill()
    {
        _game.StartWithParty();
        var (sword, member) = (GameLibrary.Instance.FindItem("Greatsword")!, Party.Current.Players[2]!); // in the content; five were seated
        // With the bag emptied first, the sword is entry 0 of the stash, and that is the index
        // passed to ChooseItem below.
        Bag.Current.ItemInventory.Clear();
        Bag.Current.AddItemToInventory(sword, 1);
        _game.OpenScreens(2, PanelStates.PlayerSheetWide);
        Assert.Equal(member.Skills.First(static skill => !skill.IsPassive).SkillName, _game.Read("SkillName")); // there are points for it
        var sheet = TestGame.Screen<PlayerSheetWide>();
        sheet.ChooseItem(SlotType.Stash, 0);
        _game.Frame();
        Assert.Equal(sword.ItemName(1), _game.Read("ItemName"));
        _game.Press("Skill 2");
        Assert.Equal(member.PassiveRaceSkill!.SkillName, _game.Read("SkillName"));
        _game.Press("Skill 3");
        // One step for each member goes once around the table and ends at chair 2 again. That is
        // why the sword chosen afterwards is put on by the same member.
        for (var steps = 0; steps < Party.Current.Players.Count; steps++)
        {
            _game.Strike(Key.E); // the next one's in the same place
            _game.Advance(0.3f);
            Assert.Equal(MasterManager.Instance!.SelectedPlayer!.Skills.First(static skill => !skill.IsPassive).SkillName, _game.Read("SkillName"));
        }

        sheet.ChooseItem(SlotType.Stash, 0);
        sheet.StashUseItem();
        Assert.Same(sword, Assert.Single(member.EquippedItemsFiltered));
        Assert.Equal($"{member.AttackMin}-{member.AttackMax}", _game.Read("Attack"));
    }

    [Fact]
    public void Whoever_is_hungry_has_the_next_carrot_at_hand()
    {
        _game.StartWithParty();
        Bag.Current.ItemInventory.Clear();
        Bag.Current.AddItemToInventory(TestGame.Thing("Bread Roll"), 1);
        Bag.Current.AddItemToInventory(TestGame.Thing("Carrot"), 2);
        _game.OpenScreens(1, PanelStates.PlayerSheetWide);
        var sheet = TestGame.Screen<PlayerSheetWide>();
        // The roll is in the bag too, so the carrot's index is looked up. It is selected once,
        // before the loop: after the first carrot the selection has to rest on the second by
        // itself, or the roll would be eaten instead.
        sheet.SetSelected(SlotType.Stash, sheet.Inventory.GetItemIndex(TestGame.Thing("Carrot")));
        for (var eaten = 0; eaten < 2; eaten++)
        {
            // The health is set back to 1 each time, so that the second carrot has something to
            // heal as well.
            Party.Current.Players[1]!.SetHealth(1, instant: true); // five were seated
            sheet.StashUseItem();
            _game.Frame();
            _game.Press("Button-Ok");
            _game.Advance(0.1f);
        }

        Assert.Equal([TestGame.Thing("Bread Roll")], Bag.Current.ItemInventory.Keys);
    }

    [Fact]
    public void Somebody_drinks_a_potion_at_the_table()
    {
        _game.StartWithParty();
        var member = Party.Current.Players[1]!; // five were seated
        member.Level = 5;
        member.SetHealth(10, instant: true);
        var potion = GameLibrary.Instance.Items.Find(static item => item is { ItemType: ItemType.Usable, UsableOutsideBattle: true }
            && item.GetIntAttribute(ItemAttributeType.Heal) > 0)!; // there are several
        Bag.Current.ItemInventory.Clear();
        Bag.Current.AddItemToInventory(potion, 1);
        _game.OpenScreens(1, PanelStates.CharacterSheet);
        _game.Press("PlayerSheet_UseItem");
        _game.Press($"Item {potion.Name}");
        _game.Press("Button-Ok");
        // No key is struck here: after the drink the sheet has to come back by itself.
        _game.Until(static () => State == PanelStates.CharacterSheet, "the sheet to be back", 5);
        Assert.True(member.HpTarget > 10);
        Assert.Empty(Bag.Current.ItemInventory);
        Assert.Throws<InvalidOperationException>(() => _game.Press("PlayerSheet_UseItem")); // nothing is left
    }

    [Fact]
    public void Keys_alone_seat_a_guest_and_lead_back_to_the_table()
    {
        _game.StartWithParty(guests: 2);
        // One line is supplied for each kind of change, "new" for other members and "chairs" for
        // other places. The list of used lines then tells which change the game has noticed.
        _game.UseLines("Chat_TablePlayersModified_1,new,", "Chat_TableChangedPosition_1,chairs,");
        Party.Current.RemoveCharacterFromGroup(4, 0);
        // Read after chair 4 has been emptied, so that this removal is not counted as part of the
        // visit to the tavern. Three guests are waiting now, and seating one leaves the two
        // expected below.
        var changes = SaveManager.Instance.CampaignSave!.NumPartyChanges;
        _game.OpenScreens(0, PanelStates.Tavern);
        var tavern = TestGame.Screen<TavernScreen>();
        _game.Press("Slot 1");
        var guest = Party.Current.TavernPlayers[0];
        // Buttons count from 1 and chairs from 0, so Button-Add 5 fills Players[4].
        _game.Press("Button-Add 5");
        // A second click on the same spot, as in a double click, must not send the guest straight
        // back.
        Devices.Current.PressAt(Devices.Current.Pointer.Position); // where the way back is now
        _game.Frame();
        Assert.Same(guest, Party.Current.Players[4]);
        Assert.Equal(2, Party.Current.TavernPlayers.Count);

        tavern.Step(5);
        tavern.Step(5); // the end of the row opens nothing
        Assert.Equal(PanelStates.Tavern, State);
        _game.Press("Slot 2");
        // Guests' slots count from 1 and their seats from 5, so Slot 2 is seat 6.
        Assert.Equal((PanelStates.CharacterSheet, 6), (State, MasterManager.Instance!.LastSelectedChair));
        _game.Strike(Key.Escape);
        _game.Strike(Key.Escape);
        // The visit as a whole adds one change, and it is counted by the time the table is back.
        Assert.Equal((PanelStates.DungeonMasterMenu, changes + 1), (State, SaveManager.Instance.CampaignSave.NumPartyChanges));
        Assert.Equal(["chairs"], TestGame.Chat.UsedChatsInCurrentScene); // an old friend is no new face
    }

    [Fact]
    public void Whoever_changes_class_on_his_chair_is_neither_new_nor_elsewhere()
    {
        _game.StartWithParty(guests: 0);
        _game.UseLines("Chat_TablePlayersModified_1,new,", "Chat_TableChangedPosition_1,chairs,");
        _game.OpenScreens(0, PanelStates.Tavern);
        var member = Party.Current.Players[0]!; // somebody sits on each chair
        // The class is changed while the tavern is open, but person and chair stay the same.
        // Neither line may be used on the way out, so a comparison of the table before and after
        // must not go by class.
        member.CharacterClass = new() { Name = "Class-Baker" };
        _game.Strike(Key.Escape);
        Assert.Equal(PanelStates.DungeonMasterMenu, State);
        Assert.Empty(TestGame.Chat.UsedChatsInCurrentScene);
    }

    [Fact]
    public void No_gravestone_hides_the_way_to_the_bar()
    {
        _game.StartWithParty(guests: 0);
        Party.Current.Players[0]!.ApplyDamage(9999, armorPiercing: true); // somebody sits on each chair
        _game.OpenScreens(0, PanelStates.Tavern);
        _game.Advance(2);
        var stone = HUD.Instance!.PlayerHUDs[0].Dead;
        var button = _game.Scene.Root.FindNamed("Button-Remove 1")!;
        // The stone has to be showing first, because bounds that don't overlap would prove nothing
        // if it were missing.
        Assert.True(stone.Active);
        Assert.False(FigureBounds.OfPictures(stone).Overlaps(FigureBounds.OfPictures(button)));
    }

    [Fact]
    public void Whoever_looks_at_the_merchant_from_a_guests_sheet_is_back_at_that_guest()
    {
        _game.StartWithParty(guests: 2);
        _game.OpenScreens(6, PanelStates.Tavern, PanelStates.CharacterSheet);
        _game.Press("Gold");
        _game.Advance(1);
        Assert.Equal(PanelStates.MallScreen, State);
        _game.Strike(Key.Escape);
        Assert.Equal((PanelStates.CharacterSheet, 6), (State, MasterManager.Instance!.LastSelectedChair));

        // Two strokes leave first the guest's sheet and then the tavern. When the merchant is
        // opened from the table after that, seat 6 must no longer be remembered.
        _game.StrikeCalmly(Key.Escape, Key.Escape);
        Assert.Equal(PanelStates.DungeonMasterMenu, State);
        _game.Press("Gold");
        _game.Advance(1);
        Assert.Equal((PanelStates.MallScreen, 0), (State, MasterManager.Instance.LastSelectedChair)); // back at the table, the table is served
    }

    [Fact]
    public void Keys_reach_an_empty_chair_when_nobody_waits_in_the_tavern()
    {
        _game.StartWithParty(guests: 0);
        Party.Current.Players.Remove(4);
        _game.OpenScreens(0, PanelStates.Tavern);
        Walk(Key.Down, "Back"); // of a chair
        // With no guest to put on the chair, the stroke has to lead to the making of a new friend.
        _game.Strike(Key.Space);
        _game.Advance(0.3f);
        Assert.Equal(PanelStates.CreateCharacter, State);
    }

    // Until the focus is on it; one key may lead past it, another one then leads there.
    private void Walk(Key key, string name, Key? second = null)
    {
        // There are at most 24 strokes, and none if the focus is already there. With a second key
        // the two take turns: D and S give D, S, D, S. If the limit is reached, the assertion
        // below names the control on which the focus got stuck.
        for (var i = 0; i < 24 && ControllerSelector.Instance.CurrentSelection?.Name != name; i++)
        {
            _game.Strike(i % 2 == 1 && second is { } other ? other : key);
            _game.Advance(0.3f);
        }

        Assert.Equal(name, ControllerSelector.Instance.CurrentSelection?.Name);
    }

    [Fact]
    public void Nobody_leaves_the_tavern_alone()
    {
        _game.StartWithParty(guests: 1);
        // Four of the five go to the tavern, which leaves the member on chair 4 alone at the
        // table.
        foreach (var chair in new[] { 0, 1, 2, 3 })
            Party.Current.RemoveCharacterFromGroup(chair, 0);
        // Nothing is pressed: the game itself has to open the tavern within the limit.
        _game.Until(static () => State == PanelStates.Tavern, "the lone member to be sent to the tavern", 3);
        _game.Strike(Key.Escape);
        Assert.Equal(PanelStates.Tavern, State);
        Assert.Equal("Too few friends", _game.Read("Tavern_Exit_Button"));
        // One more makes two at the table, and the button that has just refused now leads out.
        _game.Press("Button-Add 1");
        _game.Press("Tavern_Exit_Button");
        Assert.Equal(PanelStates.DungeonMasterMenu, State);
    }
}
