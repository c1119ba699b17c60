/*
 * Plays 400 random acts on a party of eight and checks after each one that nothing the party owns
 * was lost or doubled. Owned writes the bag, the stash and all worn things as one sorted text,
 * taken once before the loop and compared after every step. Act picks what happens to one member
 * and returns words for the failure message. The seed feeds both the game's rolls and the test's
 * own choices.
 */
namespace FiveChairs.Game.Tests;

/// <summary>Whatever the party does with its things and its people, it still owns the same, and nobody wears more than fits.</summary>
public sealed class PartyThingsTests
{
    private const int Steps = 400;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Nothing_is_lost_or_doubled_while_friends_dress_change_and_leave(int seed)
    {
        using var game = new TestGame().RollFreely(seed).StartWithParty(guests: 3, gold: 100_000_000);
        var choice = new Dice(seed);
        var things = GameLibrary.Instance.Items.FindAll(static item => item.IsEquippable);
        for (var i = 0; i < 18; i++)
            Bag.Current.AddItemToInventory(choice.Pick(things), choice.Next(1, 3));
        // Two each of up to nine trinkets, so that there are more of them than one member has
        // slots for.
        foreach (var ring in things.Where(static item => item.ItemType == ItemType.Trinket).Take(9))
            Bag.Current.AddItemToInventory(ring, 2);

        var owned = Owned();
        for (var step = 0; step < Steps; step++)
        {
            // The list is built anew in each step, since the last act may have added, moved or
            // dismissed somebody.
            var member = choice.Pick([.. Party.Current.AllPlayers]);
            // Act runs while this text is being put together, before the class name is read, so
            // after a change of class the message names the new one.
            var what = $"Step {step}, {Act(choice, member)} {member.CharacterClass.Name}";
            game.Frame();
            Assert.True(owned == Owned(), $"{what}:\n{owned}\n{Owned()}");
            // Checked for everybody and not only after dressing: forgetting a skill or changing
            // class can take a slot away from under a worn trinket.
            Assert.All(Party.Current.AllPlayers, one => Assert.True(one.Trinkets.Length <= one.Equipment.TrinketSlotCount, $"{what}: {one} wears {one.Trinkets.Length} trinkets"));
        }
    }

    /// <summary>
    /// Sorting makes the text independent of where a thing lies. Moving a ring from bag to finger
    /// changes nothing, while a second copy or a missing one does.
    /// </summary>
    private static string Owned() => string.Join(", ", Bag.Current.ItemInventory.Concat(Bag.Current.ItemStash)
        .SelectMany(static pair => Enumerable.Repeat(pair.Key.Name, pair.Value))
        .Concat(Party.Current.AllPlayers.SelectMany(static member => member.EquippedItemsFiltered).Select(static item => item.Name))
        .Order(StringComparer.Ordinal));

    private static string Act(Dice choice, PlayerCharacter member)
    {
        var (session, library) = (GameManager.Instance, GameLibrary.Instance);
        member.Level = 30;
        var isGuest = Party.Current.TavernPlayers.Contains(member);
        var worn = member.EquippedItemsFiltered;
        // A case whose guard fails falls through to a later one that fits. A 9 for a seated member
        // reaches the second case 9, and with only two seated it ends in the default.
        switch (choice.Next(0, 11))
        {
            case < 4 when Bag.Current.ItemInventory.Keys.ToList() is { Count: > 0 } bag:
                member.Equip(choice.Pick(bag), choice.Next(-1, 4));
                return "dressing";
            case 4 when worn.Count > 0:
                member.Unequip(choice.Pick([.. worn]), choice.Next(0, 4));
                return "undressing";
            case 5 when worn.Count > 0:
                member.MoveEquipment(choice.Pick([.. worn]), choice.Next(0, 4), choice.Next(0, 4));
                return "changing hands of";
            case 6 when isGuest:
                Recruiting.ResetSkills(member);
                return "forgetting as";
            case 7 when isGuest && library.PlayerClasses.FindAll(type => Recruiting.IsOffered(type, member)) is { Count: > 0 } types:
                Recruiting.Rebuild(member, library.PlayerTypes.Find(person => Recruiting.IsOffered(person, member))!, choice.Pick(types), choice.Pick([.. library.PlayerRaces])); // at least the same one
                return "changing";
            // Needs seven or more, so at least six people remain after a dismissal.
            case 8 when isGuest && Party.Current.AllPlayers.Count > 6:
                Recruiting.Dismiss(member);
                return "sending home";
            case 9 when isGuest:
                Party.Current.AddCharacterToGroup(-1, Party.Current.TavernPlayers.IndexOf(member));
                return "seating";
            // Leaves at least two at the table.
            case 9 when Party.Current.Players.Count > 2:
                Party.Current.RemoveCharacterFromGroup(member.SeatIndex, 0);
                return "sending to the bar";
            default:
                // The condition does the work. The open skills are listed again after each
                // upgrade, and the loop ends when all are at their highest level or an upgrade is
                // refused.
                while (member.Skills.FindAll(static skill => !skill.IsMaxLevel) is { Count: > 0 } open && member.UpgradeSkill(choice.Pick(open)))
                {
                }

                return "teaching";
        }
    }
}
