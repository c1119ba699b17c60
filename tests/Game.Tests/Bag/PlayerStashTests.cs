/*
 * Plays the bag screen as a player would, by taps, drags and keys, and checks what the chosen
 * member wears, what is left in the bag and where the selection ends up. The constructor opens the
 * screen over a campaign with five known things, and Dispose ends that game after each test.
 * Member and Carried read the live state of the game, while the screen shows a change made behind
 * its back only after UpdateStash or UpdatePlayer. Waits with Advance let windows arrive and taps
 * grow too old to count as double.
 */
namespace FiveChairs.Game.Tests;

public sealed class PlayerStashTests : IDisposable
{
    /// <summary>
    /// The order matters, since tests address things by place: the rapier has index 0, the robe
    /// index 2. The scene names its slots from 1, so the robe lies in "Slot 3".
    /// </summary>
    private readonly TestGame _game = new TestGame().StartCampaignWith(0, ("Rusty Rapier", 1), ("Greatsword", 1), ("Bathrobe", 1), ("Carrot", 2), ("Wake-Up Pancake", 1));
    private readonly PlayerStash _screen;

    public PlayerStashTests()
    {
        // The sheet is opened before the bag, because one Escape is expected to leave both.
        ScreenHelper.Instance.Trigger(PanelStates.CharacterSheet);
        _screen = _game.OpenScreen<PlayerStash>(PanelStates.Inventory);
    }

    private static PlayerCharacter Member => MasterManager.Instance!.SelectedPlayer!; // the campaign has a party

    /// <summary>
    /// The bag's own dictionary: tests that remove an entry or set a count here change what the
    /// party has.
    /// </summary>
    private static Dictionary<Item, int> Carried => Bag.Current.ItemInventory;

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Gives the icon inside the slot, which is what the pointer drags, so its Position is zero
    /// while it lies at home.
    /// </summary>
    private SceneObject Slot(string name) => _screen.Object.FindNamed(name)!.FindNamed("Icon")!; // part of the screen

    [Fact]
    public void A_second_tap_dresses_and_undresses_and_the_choice_goes_along()
    {
        _screen.ChooseItem(SlotType.Stash, 0);
        _screen.ChooseItem(SlotType.Stash, 0);
        Assert.Equal("Rusty Rapier", Member.MainHand?.Name);
        // The rapier has left the bag, and the selection has followed it to the weapon slot.
        Assert.True(_screen.IsSelected(SlotType.Weapon, 0));
        // Long enough for the earlier taps to be forgotten, so the next one only selects and the
        // one after it undresses.
        _game.Advance(0.6f);
        _screen.ChooseItem(SlotType.Weapon, 0); // too late for a second tap
        Assert.NotNull(Member.MainHand);
        _screen.ChooseItem(SlotType.Weapon, 0);
        Assert.Null(Member.MainHand);
        // The index is looked up, since the rapier need not return to the place it was taken from.
        Assert.True(_screen.IsSelected(SlotType.Stash, _screen.Inventory.GetItemIndex(TestGame.Thing("Rusty Rapier"))));
    }

    [Fact]
    public void A_second_one_of_a_thing_takes_the_place_of_another_not_of_the_first()
    {
        var (member, wand, rapier) = (Party.Current.Players.Values[0], TestGame.Thing("Practice Wand"), TestGame.Thing("Rusty Rapier"));
        member.Equipment.EquipItem(wand, 0, load: false, fromInventory: false);
        member.Equipment.EquipItem(rapier, 1, load: false, fromInventory: false);
        // The wand is in the first hand and the rapier in the second. Another wand is therefore
        // compared with the rapier alone, not with the wand that is worn already.
        Assert.Equal([rapier], ItemComparison.Of(wand, member)!.Worn);
    }

    [Theory]
    [InlineData(PanelStates.Inventory)]
    [InlineData(PanelStates.PlayerSheetWide)]
    public void Keys_begin_in_the_bag_and_undress_nobody(PanelStates screen)
    {
        // Something has to be worn, or the keys would find no weapon slot worth starting from.
        // With the focus there, the first press would take the wand off.
        Member.Equipment.EquipItem(TestGame.Thing("Practice Wand"), 0, load: false, fromInventory: false);
        // Where the keys begin is settled when a screen opens, so the one from the constructor is
        // left and the screen under test opened afresh.
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        _game.Advance(0.5f);
        ScreenHelper.Instance.Trigger(screen);
        _game.Advance(0.5f);
        ControllerSelector.Instance.ShowAnew();
        _game.Frame();
        Assert.Equal((SlotType.Stash, 0), ControllerSelector.Instance.CurrentSelection?.Find<StashItemDrag>() is { } slot ? (slot.SlotType, slot.Index) : default);
    }

    [Fact]
    public void The_hint_names_what_dresses_at_once_by_keys_and_with_a_second_click_by_mouse()
    {
        Devices.Current.MovePointer(new(0, -168));
        Devices.Current.MovePointer(new(0, -167)); // a hand at the mouse takes the focus of the keys away
        _game.Frame();
        _screen.ChooseItem(SlotType.Stash, 0);
        Assert.EndsWith(Texts.Current.Get("Item_Compare_Wear"), _game.Read("Note"), StringComparison.Ordinal);
        // A key hands control back to the keyboard, and the note changes from the second click to
        // the Space key without any other step.
        _game.Strike(Key.D);
        Assert.EndsWith("Space puts it on.", _game.Read("Note"), StringComparison.Ordinal);
        _game.Strike(Key.Space);
        Assert.NotNull(Member.MainHand);
    }

    [Fact]
    public void Things_are_pulled_to_where_they_fit_and_fly_home_from_elsewhere()
    {
        var robe = Slot("Slot 3");
        // A robe doesn't fit the weapon slot, so the drop changes nothing.
        _game.Drag(robe, Slot("Weapon"));
        Assert.Null(Member.MainHand);
        _game.Drag(robe, null);
        // Rapier, sword and robe are all still there, once each: neither failed drag lost or
        // doubled a thing.
        Assert.Equal(3, Carried.Count(static entry => entry.Value == 1 && entry.Key.IsEquippable));
        // The icon flies back instead of jumping, so its position is zero only after the flight.
        _game.Advance(0.3f);
        Assert.Equal(default, robe.Position);

        _game.Drag(robe, Slot("Armor"));
        Assert.Equal("Bathrobe", Member.Armor?.Name);
        // The robe lay behind the sword, so putting it on has not moved the sword from Slot 2.
        _game.Drag(Slot("Slot 2"), Slot("Shield")); // for two hands: it covers both
        Assert.Equal("Greatsword", Member.OffHand?.Name);
        Assert.False(_screen.Object.FindNamed("Shield")!.Active); // part of the screen
        // An empty slot of the bag takes what is worn, which undresses the member.
        _game.Drag(Slot("Armor"), Slot("Slot 9"));
        Assert.Null(Member.Armor);
        Assert.Contains(TestGame.Thing("Bathrobe"), Carried.Keys);
    }

    [Theory]
    [InlineData("Boar Bristle", true)]
    [InlineData("First Verse of Enchantment", true)]
    [InlineData("Golden Acorn", false)] // only to be sold
    [InlineData("Errata Slip", false)] // somebody waits for it
    public void Only_what_the_workshop_can_use_is_sent_there(string name, bool isPart)
    {
        Bag.Current.AddItemToInventory(TestGame.Thing(name), 1);
        _screen.UpdateStash();
        // The weapon slot takes none of these four things, so the drop has to be answered in
        // another way. The 1 turns the index into the slot's name.
        _game.Drag(Slot($"Slot {_screen.Inventory.GetItemIndex(TestGame.Thing(name)) + 1}"), Slot("Weapon"));
        Assert.Equal(isPart, _game.Scene.Root.AllBelow<Label>(hiddenToo: false).Any(static label => label.PlainText == Texts.Current.Get("Stash_ForWorkshop")));
    }

    [Fact]
    public void Whoever_wants_to_use_a_charm_hears_of_the_workbench()
    {
        var charm = TestGame.Thing("Owl Charm");
        Bag.Current.AddItemToInventory(charm, 1);
        _screen.UpdateStash();
        _screen.SetSelected(SlotType.Stash, _screen.Inventory.GetItemIndex(charm));
        var answer = Texts.Current.Get("Stash_ForWorkshop");
        Assert.StartsWith($"{answer}\n", _game.Read("Text"), StringComparison.Ordinal);
        _screen.StashUseItem();
        // The description goes on after this sentence, so a label that holds nothing else is the
        // answer to the attempt to use the charm.
        Assert.Contains(_game.Scene.Root.AllBelow<Label>(hiddenToo: false), label => label.PlainText == answer);
    }

    [Fact]
    public void What_moves_up_in_the_bag_meanwhile_is_not_in_the_hand()
    {
        var devices = Devices.Current;
        devices.MovePointer(Slot("Slot 2").ScenePosition); // the sword, and the robe after it
        devices.PushPointer(PointerButton.Left, true);
        _game.Frame();
        devices.MovePointer(new(0, 0));
        _game.Frame();
        // The rapier leaves Slot 1 and the rest moves up, so Slot 2 now holds the robe while the
        // pointer still drags what it took from there.
        Member.Equip(TestGame.Thing("Rusty Rapier"), 0);
        _screen.UpdateStash();
        devices.MovePointer(Slot("Armor").ScenePosition);
        _game.Frame();
        devices.PushPointer(PointerButton.Left, false);
        _game.Frame();
        // If the drop went by what its slot holds now, the robe would be put on, although the
        // player took hold of the sword.
        Assert.Null(Member.Armor);
        Assert.Contains(TestGame.Thing("Bathrobe"), Carried.Keys);
    }

    [Fact]
    public void A_drag_outlives_its_screen_without_harm()
    {
        var robe = Slot("Slot 3");
        var devices = Devices.Current;
        devices.MovePointer(robe.ScenePosition);
        devices.PushPointer(PointerButton.Left, true);
        _game.Frame();
        devices.MovePointer(new(0, 0));
        _game.Frame();
        // The screen goes away with the button still down, and the release comes a frame later,
        // when there is no slot left to drop on.
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu);
        _game.Frame();
        devices.PushPointer(PointerButton.Left, false);
        _game.Frame();
        // The icon has to be back under its own slot and at its zero position, or the bag would
        // show a gap when it is opened again.
        Assert.Equal("Slot 3", robe.Parent?.Name);
        Assert.Equal(default, robe.Position);
        Assert.Null(Member.Armor);
    }

    [Fact]
    public void Only_what_helps_is_eaten_and_only_after_a_question()
    {
        // Hurt but alive: the carrot helps, the pancake doesn't.
        Member.HpTarget = 1;
        _screen.SetSelected(SlotType.Stash, _screen.Inventory.GetItemIndex(TestGame.Thing("Wake-Up Pancake")));
        Assert.DoesNotContain(ItemStatsDisplay.HowTo("Item_Use"), _game.Read("Note"), StringComparison.Ordinal);
        Feed("Wake-Up Pancake"); // for the dead
        // No popup has opened, so the pancake was refused without a question.
        Assert.Equal(PanelStates.Inventory, ScreenHelper.Instance.CurrentPanelState);
        Feed("Carrot");
        // The question shows the health before the meal, 1 of the maximum, together with the name
        // of the food.
        Assert.Contains(_game.Scene.Root.AllBelow<Label>(hiddenToo: false), static label => label.Text.EndsWith($"[icon_health] 1/{Member.MaxHP}", StringComparison.Ordinal) && label.Text.Contains("Carrot", StringComparison.Ordinal));
        _game.Press("Button-Cancel");
        Assert.Equal(2, Carried[TestGame.Thing("Carrot")]);
        Feed("Carrot");
        _game.Press("Button-Ok");
        Assert.Equal(1, Carried[TestGame.Thing("Carrot")]);
        // From 1 to 71, so the carrot has healed 70.
        Assert.Equal(71, Member.HpTarget);
        Member.HpTarget = Member.MaxHP;
        Feed("Carrot");
        _game.Strike(Key.Enter); // it would be wasted, so "No" has the focus
        Assert.Equal(1, Carried[TestGame.Thing("Carrot")]);

        void Feed(string name)
        {
            _screen.ConsumeItem(TestGame.Thing(name));
            // Gives the question time to arrive before a button is pressed or a label read.
            _game.Advance(0.2f);
        }
    }

    [Fact]
    public void Whoever_learns_from_a_book_is_named_before_and_shows_the_new_level_after()
    {
        var book = TestGame.Thing("Book of Big Lessons");
        Bag.Current.AddItemToInventory(book, 1);
        _screen.ConsumeItem(book);
        _game.Advance(0.2f);
        // The name has to stand in the popup itself, since the screen behind it may show it as
        // well.
        var question = _game.Scene.Root.FindBelow<Popup>(hiddenToo: false)!;
        Assert.Contains(question.Object.AllBelow<Label>(), static label => label.PlainText.Contains(Member.CharacterName(1), StringComparison.Ordinal));
        _game.Press("Button-Ok");
        _game.Advance(3);
        Assert.True(Member.Level > 1);
        Assert.Contains(_screen.Object.AllBelow<Label>(hiddenToo: false), static label => label.Text == $"{Member.Level}");
    }

    [Fact]
    public void Keys_feed_again_and_again()
    {
        // With the rapier worn the bag begins with sword, robe and carrots, so two steps from the
        // first thing reach the carrots.
        Member.Equip(TestGame.Thing("Rusty Rapier"), 0);
        // At 1 there is room for both carrots. At full health the focus would lie on "No", and
        // Enter would eat nothing.
        Member.HpTarget = 1;
        _screen.UpdateStash();
        _game.Strike(Key.D);
        _game.Strike(Key.D);
        Assert.Equal("Carrot", _screen.Inventory.SelectedItem?.Name);
        for (var eaten = 0; eaten < 2; eaten++)
        {
            // The first Enter asks and the second agrees. Afterwards the focus must be back on the
            // carrots, or the next round would start from another slot.
            _game.Strike(Key.Enter);
            _game.Advance(0.4f);
            Assert.Equal(PanelStates.Popup, ScreenHelper.Instance.CurrentPanelState);
            _game.Strike(Key.Enter);
            _game.Advance(0.4f);
        }

        // The entry goes with the last carrot instead of staying with a count of 0.
        Assert.DoesNotContain(TestGame.Thing("Carrot"), Carried.Keys);
        Assert.Equal("Rusty Rapier", Member.MainHand?.Name);
    }

    [Fact]
    public void Keys_dress_too_and_closing_leaves_the_sheet_as_well()
    {
        _game.Strike(Key.D); // from the first thing to the second
        _game.Strike(Key.Space);
        Assert.Equal("Greatsword", Member.MainHand?.Name);
        // The sword left index 1 and the robe moved up into it, so the selection stayed in place
        // and the thing under it changed.
        Assert.Equal("Bathrobe", _screen.Inventory.SelectedItem?.Name); // and on, thing after thing
        // Leaves only rapier and robe, so that the robe is the last in the bag and nothing can
        // move up when it is put on.
        Carried.Remove(TestGame.Thing("Carrot"));
        Carried.Remove(TestGame.Thing("Wake-Up Pancake"));
        _screen.UpdateStash();
        _game.Strike(Key.Space);
        Assert.Equal("Bathrobe", Member.Armor?.Name);
        Assert.Equal("Rusty Rapier", _screen.Inventory.SelectedItem?.Name); // it was the last
        _game.Strike(Key.Escape);
        // One Escape has passed over the character sheet that was opened before the bag.
        Assert.Equal(PanelStates.DungeonMasterMenu, ScreenHelper.Instance.CurrentPanelState);
    }

    [Fact]
    public void Whoever_puts_on_one_of_several_by_keys_stays_on_the_others()
    {
        Carried[TestGame.Thing("Greatsword")] = 2;
        // Puts on the rapier at index 0, after which the two swords are the first entry.
        _game.Strike(Key.Space);
        Assert.Equal("Greatsword", _screen.Inventory.SelectedItem?.Name);
        _game.Strike(Key.Space); // the rapier comes back, and lies before it
        Assert.Equal(("Greatsword", "Rusty Rapier"), (Member.MainHand?.Name, _screen.Inventory.GetItem(0)?.Name));
        // One sword is left, now at index 1 behind the rapier. The selection follows the thing
        // here, not the index, or the next press would swap the weapons back.
        Assert.Equal("Greatsword", _screen.Inventory.SelectedItem?.Name);
    }

    [Fact]
    public void The_next_member_is_looked_at_with_the_same_place_under_the_keys()
    {
        // Five steps from index 0 lead to index 5, the first empty slot, which the scene calls
        // "Slot 6".
        for (var steps = 0; steps < Carried.Count; steps++)
            _game.Strike(Key.D);
        _game.Strike(Key.E);
        Assert.True(_screen.IsSelected(SlotType.Stash, Carried.Count)); // empty
        Assert.Equal($"Slot {Carried.Count + 1}", ControllerSelector.Instance.CurrentSelection?.Object.FindAbove<SlotRefHelper>()?.Name);
    }

    [Fact]
    public void The_mouse_over_something_worn_describes_it_until_it_leaves()
    {
        Member.Equip(TestGame.Thing("Bathrobe"), 0);
        // The bag and the member are drawn separately, so both have to be told of the change.
        _screen.UpdateStash();
        _screen.UpdatePlayer();
        _screen.SetSelected(SlotType.Stash, 0);
        Assert.DoesNotContain(Robe, Described);
        Devices.Current.MovePointer(Slot("Armor").ScenePosition);
        _game.Frame();
        Assert.Contains(Robe, Described);
        // Nothing is worn here, so the description falls back to the rapier that is selected in
        // the bag.
        Devices.Current.MovePointer(Slot("Weapon").ScenePosition); // empty
        _game.Frame();
        Assert.DoesNotContain(Robe, Described);
    }

    private static string Robe => TestGame.Thing("Bathrobe").ItemName(1);

    /// <summary>
    /// Searches the screen anew at each read, so the same property can be asked before and after
    /// the pointer moves.
    /// </summary>
    private IEnumerable<string> Described => _screen.Object.AllBelow<ItemStatsDisplay>().Single().Object.AllBelow<Label>(hiddenToo: false).Select(static label => label.Text);
}
