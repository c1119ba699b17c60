/*
 * Checks how a member's equipment, the inventory and the stash pass things among themselves. A
 * test starts a TestGame, puts things on through game.Wear, Equip or EquipItem, and then reads the
 * hands with Hands, which gives one name for each hand and an empty one for a free hand.
 * Bag.Current is shared by the whole game, so what leaves a hand is looked for there. The rule
 * behind nearly all of it is that a thing is worn, in the inventory or in the stash, but never
 * lost or doubled. Later tests compare the forecast of Fitting.Of with what really happens once
 * the thing is worn.
 */
namespace FiveChairs.Game.Tests;

/// <summary>Where things go when somebody puts them on.</summary>
public sealed class EquipmentTests
{
    [Fact]
    public void Second_sword_goes_to_the_free_hand()
    {
        using var game = new TestGame();
        var member = game.Member();
        game.Wear(member, Weapon("Sword"));
        game.Wear(member, Weapon("Axe"));
        Assert.Equal(["Sword", "Axe"], Hands(member));
        // A named slot decides who has to go: slot 0 gives up the Sword, while the Axe in slot 1
        // stays.
        game.Wear(member, Weapon("Hammer"), slot: 0); // both hands are full
        Assert.Equal(["Hammer", "Axe"], Hands(member));
        Assert.Equal("Sword", Assert.Single(Bag.Current.ItemInventory).Key.Name);
    }

    [Fact]
    public void Weapon_pushed_out_of_one_hand_goes_to_the_other()
    {
        using var game = new TestGame();
        var member = game.Member();
        game.Wear(member, Weapon("Sword"));
        // Unlike with full hands, the Sword isn't sent to the bag, because slot 1 is still free
        // for it.
        game.Wear(member, Weapon("Axe"), slot: 0);
        Assert.Equal(["Axe", "Sword"], Hands(member));
        // The target slot is taken, so the two weapons change places.
        member.MoveEquipment(member.MainHand!, 0, 1);
        Assert.Equal(["Sword", "Axe"], Hands(member));
    }

    [Fact]
    public void Greatsword_needs_both_hands()
    {
        using var game = new TestGame();
        var member = game.Member();
        game.Wear(member, Weapon("Sword"));
        game.Wear(member, TestGame.Thing("Shield", ItemType.Shield));
        // Slot 1 alone is too small for two hands, so the weapon takes slots 0 and 1 and pushes
        // out both the Sword and the Shield.
        var great = game.Wear(member, Weapon("Greatsword", slots: 2), slot: 1);
        // A weapon that fills two slots is listed here once, though Hands would name it twice.
        Assert.Equal([great], member.EquippedItemsFiltered);
        Assert.Equal(2, Bag.Current.ItemInventory.Count);
        game.Wear(member, Weapon("Sword"));
        // The greatsword leaves both hands at once, so the second is empty and not still holding
        // half of it.
        Assert.Equal(["Sword", ""], Hands(member));
    }

    /// <summary>
    /// The rings are equal by value, so a count that dropped duplicates would give 3 and not 3 + 3
    /// = 6.
    /// </summary>
    [Fact]
    public void Two_equal_rings_both_count()
    {
        using var game = new TestGame();
        var member = game.Member();
        for (var i = 0; i < 2; i++)
            game.Wear(member, TestGame.Thing("Ring", ItemType.Trinket, (ItemAttributeType.Damage, 3)));
        Assert.Equal(6, member.PassiveAttack);
        // This is the number of places, not of rings: two are filled and one is free.
        Assert.Equal(3, member.Trinkets.Length);
    }

    [Fact]
    public void Full_inventory_keeps_things_where_they_are()
    {
        using var game = new TestGame();
        var member = game.Member();
        var sword = game.Wear(member, Weapon("Sword", slots: 2));
        // Eighteen different kinds fill the inventory, so a weapon taken off finds no place there.
        Fill(game, 18);
        Assert.False(member.Unequip(sword, 0));
        // Both events raise the same counter, so one zero at the end shows that neither was sent
        // for an exchange that didn't happen.
        var changes = 0;
        member.Equipment.EquipmentChanged += _ => changes++;
        StatsCenter.Events.EquippedItemEvent += (_, _) => changes++;
        game.Wear(member, Weapon("Greataxe", slots: 2));
        Assert.Equal((sword, 0), (member.MainHand, changes));
        // The axe found no place in the inventory and waits in the stash, while the sword stays in
        // hand.
        Assert.Equal("Greataxe", Assert.Single(Bag.Current.ItemStash).Key.Name);
        // Forced removal empties the hands even though the inventory is still full, where Unequip
        // refused.
        member.RemoveEquippedItems(forced: true);
        Assert.Empty(member.EquippedItemsFiltered);
    }

    [Fact]
    public void Weapon_taken_in_hand_makes_room_for_the_one_put_away()
    {
        using var game = new TestGame();
        var member = game.Member();
        game.Wear(member, Weapon("Sword", slots: 2));
        // Seventeen kinds and the axe make 18, a full inventory. The exchange works only if the
        // axe gives up its place before the sword asks for one, and the count is 18 again
        // afterwards.
        Fill(game, 17);
        var axe = Weapon("Greataxe", slots: 2);
        Bag.Current.AddItemToInventory(axe, 1);
        member.Equip(axe, 0);
        Assert.Equal((axe, 18), (member.MainHand, Bag.Current.ItemInventory.Count));
    }

    [Fact]
    public void Hand_learnt_later_can_be_used_at_once()
    {
        using var game = new TestGame();
        var member = game.Member();
        game.Wear(member, Weapon("Sword"));
        game.Wear(member, Weapon("Axe"));
        // The skill is learnt while both hands are full and nothing tells the equipment about it.
        // The next thing put on must already find the third slot, or the Fork would push out a
        // weapon.
        TestGame.Skill(member, "Third Hand", 1, (SkillsEnum.ExtraHandSlots, 1)).TriggerType = SkillTriggerType.PassiveAlwaysOn;
        game.Wear(member, Weapon("Fork"));
        Assert.Equal(["Sword", "Axe", "Fork"], Hands(member));
    }

    [Fact]
    public void A_hand_just_learnt_strikes_with_nothing_in_it_at_once()
    {
        using var game = new TestGame();
        var member = game.Member();
        game.Wear(member, Weapon("Greatsword", slots: 2));
        // The greatsword fills the two old hands, so the bonus of 5 can only come from the new,
        // empty third one. Nothing is put on in between that could refresh the slots.
        TestGame.Skill(member, "Empty Hands", 1, (SkillsEnum.ExtraHandSlots, 1), (SkillsEnum.DamageBonusEmptyHand, 5)).TriggerType = SkillTriggerType.PassiveAlwaysOn;
        Assert.Equal(5, member.PassiveDamageBonus);
    }

    [Fact]
    public void Nothing_is_lost_when_a_big_weapon_moves_over_small_ones()
    {
        using var game = new TestGame();
        var member = game.Member();
        TestGame.Skill(member, "Four Hands", 1, (SkillsEnum.ExtraHandSlots, 2)).TriggerType = SkillTriggerType.PassiveAlwaysOn;
        var great = game.Wear(member, Weapon("Greatsword", slots: 2));
        game.Wear(member, Weapon("Axe"));
        game.Wear(member, Weapon("Fork"));
        // The big weapon needs slots 2 and 3, where the small ones are. Whatever the order
        // afterwards, all three must still be in hand and the bag empty.
        member.MoveEquipment(great, 0, 2);
        Assert.Equal(["Greatsword", "Greatsword", "Fork", "Axe"], Hands(member));
        Assert.Empty(Bag.Current.ItemInventory);
    }

    [Fact]
    public void A_thing_put_on_beside_equal_big_ones_pushes_out_one_of_them()
    {
        using var game = new TestGame();
        var member = game.Member();
        TestGame.Skill(member, "Four Hands", 1, (SkillsEnum.ExtraHandSlots, 2)).TriggerType = SkillTriggerType.PassiveAlwaysOn;
        game.Wear(member, Weapon("Greatsword", slots: 2));
        game.Wear(member, Weapon("Greatsword", slots: 2));
        // Four hands hold two equal greatswords. The Axe in slot 2 must remove just the one that
        // lies there: slot 3 becomes free, and the other stays in slots 0 and 1. Looking the
        // weapon up by equality alone could take out the wrong one or both.
        game.Wear(member, Weapon("Axe"), slot: 2);
        Assert.Equal(["Greatsword", "Greatsword", "Axe", ""], Hands(member));
        Assert.Equal("Greatsword", Assert.Single(Bag.Current.ItemInventory).Key.Name);
    }

    /// <summary>
    /// Plays thousands of random steps and checks after each that there are still three of every
    /// thing, wherever they are. It runs with one and with two extra hands, because weapons of two
    /// and three slots fit differently into three and four hands.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Whatever_is_put_on_moved_and_taken_off_nothing_vanishes_or_doubles(int extraHands)
    {
        using var game = new TestGame().RollFreely();
        var member = game.Member();
        var skill = TestGame.Skill(member, "More Hands", 1, (SkillsEnum.ExtraHandSlots, extraHands), (SkillsEnum.ExtraTrinketSlots, 1));
        skill.TriggerType = SkillTriggerType.PassiveAlwaysOn;
        Item[] things = [Weapon("Greatsword", 2), Weapon("Greataxe", 2), Weapon("Fork"), Weapon("Lid"), Weapon("Tripod", 3), TestGame.Thing("Ring", ItemType.Trinket), TestGame.Thing("Robe", ItemType.Armor)];
        // The inventory takes 18 kinds, so after 14 pebbles four of the seven things fit and the
        // last three go to the stash.
        Fill(game, 14); // so that some of them are in the stash
        foreach (var thing in things)
            Bag.Current.AddItemToInventory(thing, 3);
        var dice = new Dice(7);
        List<string> done = [];
        for (var step = 0; step < 3000; step++)
        {
            var thing = dice.Pick(things);
            // The slots drawn include -1, which names none, and numbers beyond the hands there
            // are, so bad slots are tried as well.
            var (from, to) = (dice.Next(-1, 5), dice.Next(-1, 5));
            var action = dice.Next(0, 8);
            // Noted before the step is taken, so the hands shown are those the step started from.
            done.Add($"{action} {thing} {from} {to}: {string.Join(' ', Hands(member))}");
            // Where the condition after a case fails, the switch goes on to default. Actions 0 and
            // 1 then fetch from the stash instead of doing nothing.
            switch (action)
            {
                case 0 when Bag.Current.ItemInventory.ContainsKey(thing):
                    member.Equip(thing, to);
                    break;
                case 1 when Bag.Current.TryRemoveFromStash(thing, 1):
                    // The condition above has already taken the thing out of the stash, so it
                    // mustn't be taken from the inventory too, or one would vanish.
                    member.Equipment.EquipItem(thing, to, load: false, fromInventory: false);
                    break;
                case 2:
                    member.Unequip(thing, from);
                    break;
                case 3:
                    member.MoveEquipment(thing, from, to);
                    break;
                case 4:
                    // Half of the time the Fork is put on while the thing is away, so its old slot
                    // may be taken when it is to return.
                    member.Equipment.TempUnequipItem(thing, from);
                    if (dice.Next(0, 2) == 0 && Bag.Current.ItemInventory.ContainsKey(things[2]))
                        member.Equip(things[2], to);
                    member.Equipment.TempEquipItem();
                    break;
                case 5:
                    // Nothing is done while the thing is tried on; trying alone has to leave all
                    // counts as they were.
                    member.Equipment.TryOn(thing, to, static () => { });
                    break;
                case 6:
                    // Switches between 0 and 1, so the extra hands and the extra trinket slot come
                    // and go. What was in a lost slot has to turn up in the bag.
                    skill.LearntLevel = 1 - skill.LearntLevel;
                    member.Equipment.GiveUpLostSlots();
                    break;
                default:
                    Bag.Current.FetchFromStash(thing, 1);
                    break;
            }

            // Three of each were added at the start. On failure the last three steps are shown,
            // and then the hands as they are now.
            Assert.True(things.All(one => Bag.Current.ItemInventory.GetValueOrDefault(one) + Bag.Current.ItemStash.GetValueOrDefault(one)
                + member.EquippedItemsFiltered.Count(worn => worn == one) == 3), string.Join('\n', done.TakeLast(3).Append(string.Join(' ', Hands(member)))));
        }
    }

    [Fact]
    public void Previewed_item_returns_to_its_slot_or_is_sold()
    {
        using var game = new TestGame();
        var member = game.Member();
        game.Wear(member, Weapon("Sword"));
        var axe = game.Wear(member, Weapon("Axe"));
        member.Equipment.TempUnequipItem(axe, 1);
        Assert.Equal(["Sword", ""], Hands(member));
        member.Equipment.TempEquipItem();
        Assert.Equal(["Sword", "Axe"], Hands(member));
        Assert.Empty(Bag.Current.ItemInventory);

        member.Equipment.TempUnequipItem(axe, 1);
        // A second item is put away before the first has returned. One TempEquipItem must bring
        // both back, each to its own slot.
        member.Equipment.TempUnequipItem(member.MainHand!, 0); // the axe isn't forgotten
        member.Equipment.TempEquipItem();
        Assert.Equal(["Sword", "Axe"], Hands(member));

        member.Equipment.TempUnequipItem(axe, 1);
        // While it is put away the axe lies in the inventory and can be sold. Putting it back must
        // then leave the hand empty and not create a second axe.
        Bag.Current.RemoveItemFromInventory(axe, 1); // sold
        member.Equipment.TempEquipItem();
        Assert.Null(member.OffHand);
    }

    [Fact]
    public void Things_without_a_place_of_their_own_go_to_the_stash()
    {
        using var game = new TestGame();
        Fill(game, 18);
        var known = Bag.Current.ItemInventory.Keys.First();
        // A kind that is already there needs no new place, so its pile grows from 1 to 3 although
        // the inventory is full.
        Bag.Current.AddItemToInventory(known, 2);
        Bag.Current.AddItemToInventory(Weapon("Axe"), 2);
        Assert.Equal(3, Bag.Current.ItemInventory[known]);
        // Asking for more than there is takes nothing at all: the two axes are still there for the
        // next line.
        Assert.False(Bag.Current.TryRemoveFromStash(Weapon("Axe"), 3));
        Assert.True(Bag.Current.TryRemoveFromStash(Weapon("Axe"), 2));
        Assert.Empty(Bag.Current.ItemStash);
    }

    private static void Fill(TestGame game, int kinds)
    {
        // Each pebble has its own name, as equal ones would share a single pile and fill only one
        // place.
        for (var i = 0; i < kinds; i++)
            Bag.Current.AddItemToInventory(TestGame.Thing($"Pebble {i}", ItemType.Ingredient), 1);
    }

    private static Item Weapon(string name, int slots = 1)
    {
        var weapon = TestGame.Thing(name, ItemType.Weapon);
        weapon.SlotRequirement = slots;
        return weapon;
    }

    /// <summary>
    /// Reads the slots in order; a weapon for two hands appears once for each slot it fills.
    /// </summary>
    private static IEnumerable<string> Hands(Character member) => member.Equipment.Weapons.Select(static item => item?.Name ?? "");

    [Fact]
    public void Trying_something_on_tells_what_would_change_and_leaves_no_trace()
    {
        using var game = new TestGame().StartCampaignWith(0, ("Bathrobe", 1), ("Greatsword", 1));
        var member = Party.Current.Players.Values[0];
        member.Equip(TestGame.Thing("Bathrobe"), 0);
        // Taken before the fitting, with a copy of the worn things, since the live list could
        // change along with the equipment.
        var (sword, worn, before) = (TestGame.Thing("Greatsword"), member.EquippedItemsFiltered.ToList(), (member.AttackMax, member.MaxHP, member.HpTarget));
        // A stat that was listed twice would make ToDictionary throw.
        var changes = Fitting.Of(sword, member, 0).ToDictionary(static change => change.Stat);
        Assert.Equal(worn, member.EquippedItemsFiltered);
        Assert.Equal(before, (member.AttackMax, member.MaxHP, member.HpTarget));

        member.Equip(sword, 0);
        Assert.Equal((before.AttackMax, member.AttackMax), (changes["Attack"].Now, changes["Attack"].Then));
        // Health is listed only if it really changes; a line without a difference would be wrong
        // as well.
        Assert.Equal(before.MaxHP != member.MaxHP, changes.ContainsKey("Health"));
    }

    [Fact]
    public void Damage_is_never_more_exact_than_exact()
    {
        using var game = new TestGame().StartCampaignWith(0, ("Wooden Ruler", 2));
        var member = Party.Current.Players.Values[0];
        member.Equip(TestGame.Thing("Wooden Ruler"), 0);
        // Both values must be read while only one ruler is in hand, because the second changes
        // AttackMax.
        var (one, change) = (member.AttackMax, Fitting.Of(TestGame.Thing("Wooden Ruler"), member, 1).Find(static change => change.Stat == "Attack"));
        member.Equip(TestGame.Thing("Wooden Ruler"), 1);
        // Two checks in one: with both rulers the lowest damage has risen to the highest and no
        // further, and the forecast change equals the real gain.
        Assert.Equal((member.AttackMin, member.AttackMax - one), (member.AttackMax, change?.Change));
        Assert.InRange(member.AttackMax - one, 30, 40);
    }

    /// <summary>
    /// Weapons go to the right and shields to the left, in whatever order they were put on. Only
    /// two of a kind fill both sides, and the Ladder leaves the left empty although it takes both
    /// slots.
    /// </summary>
    [Theory]
    [InlineData(new[] { "Sword" }, "Sword", null)]
    [InlineData(new[] { "Lid" }, null, "Lid")]
    [InlineData(new[] { "Lid", "Sword" }, "Sword", "Lid")]
    [InlineData(new[] { "Sword", "Sword" }, "Sword", "Sword")]
    [InlineData(new[] { "Lid", "Lid" }, "Lid", "Lid")]
    [InlineData(new[] { "Ladder" }, "Ladder", null)] // for two hands, yet only one thing
    public void The_figure_strikes_with_its_right_hand_and_hides_behind_the_left(string[] worn, string? right, string? left)
    {
        using var game = new TestGame();
        var member = game.Member();
        foreach (var name in worn)
        {
            var thing = TestGame.Thing(name, name == "Lid" ? ItemType.Shield : ItemType.Weapon);
            thing.SlotRequirement = name == "Ladder" ? 2 : 1;
            // Slot -1 leaves the choice to the equipment, and the thing was never in the
            // inventory, so it isn't taken from there.
            member.Equipment.EquipItem(thing, -1, load: false, fromInventory: false);
        }

        Assert.Equal((right, left), (member.Hands.Right?.Name, member.Hands.Left?.Name));
    }

    [Fact]
    public void A_mage_casts_better_than_he_shoots()
    {
        using var game = new TestGame();
        var mage = game.Member(game.UseContent().FindClass("Class-Mage")!, 20);
        mage.Equip(TestGame.Thing("Thunder Bow").GetCopyWithModifiers("", 3), 0);
        var blow = mage.AttackMax;
        var staff = TestGame.Thing("Staff of Second Thoughts").GetCopyWithModifiers("", 3);

        // Asked while the bow is still in hand, so this is a true forecast; the next lines put the
        // staff on and compare it with the skill itself.
        var foretold = Fitting.Of(staff, mage, 0).Find(static change => change.Stat == "Spells")?.Then;
        mage.Equip(staff, 0);
        Assert.Equal(mage.Skills.Find(static skill => skill.Name == "HotTake")?.ForecastDamage(null).High, foretold);
        // If no change for Spells was found, foretold is null and the comparison is false, so two
        // missing values can't pass as equal.
        Assert.True(foretold > blow, $"A spell does {foretold}, a blow {blow}");
    }
}
