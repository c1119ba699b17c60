/*
 * Presses random buttons, keys and chairs 1500 times and checks after each press that the party is
 * still whole. Hand does one press and lets a little time pass; the loop then compares the
 * wearable things, the gold and the number of members with what is expected. Follow listens to
 * PartyChanged and keeps the expected number up to date. DressAll must run before the first count
 * of things, because it makes new ones.
 */
namespace FiveChairs.Game.Tests;

/// <summary>Whatever is pressed, closed or pressed twice in the middle: members, things and points are all still there.</summary>
public sealed class RandomHandsTests
{
    private const int Presses = 1500;

    private static readonly Key[] Keys = [Key.Escape, Key.Enter, Key.Left, Key.Right, Key.Up, Key.Down, Key.Q, Key.E, Key.Space];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Nobody_and_nothing_is_lost(int seed)
    {
        using var game = new TestGame().StartWithParty(guests: 2, gold: 3_000_000);
        var dice = new Dice(seed);
        DressAll(dice);
        var things = Things();
        var heads = Party.Current.AllPlayers.Count;
        var (joined, left) = (0, 0);
        var gold = SaveManager.Shared!.Gold; // given above
        // From here on joined and left change only inside Follow, so the count checked in the loop
        // also fails when somebody comes or goes without the event being raised.
        Party.Current.PartyChanged += Follow;
        for (var i = 0; i < Presses; i++)
        {
            Hand(game, dice);
            Assert.Equal(things, Things());
            // Gold may only stay or fall from one press to the next, and never goes below zero.
            // The new amount becomes the limit for the next press.
            Assert.True(SaveManager.Shared.Gold is >= 0 and var held && held <= gold, $"gold went from {gold} to {SaveManager.Shared.Gold}");
            gold = SaveManager.Shared.Gold;
            Assert.Equal(heads + joined - left, Party.Current.AllPlayers.Count);
            Assert.Equal(Party.Current.AllPlayers.Count, Party.Current.AllPlayers.Distinct().Count());
            Assert.True(Party.Current.AllPlayers.Count >= 2);
            Assert.All(Party.Current.AllPlayers, static member => Assert.True(member.IsAlive() && member.AvailableSkillPoints >= 0, $"{member}"));
        }

        Party.Current.PartyChanged -= Follow;
        // Without this the test would also pass if no press had ever reached recruiting or
        // dismissing.
        Assert.True(joined + left > 0, "nobody came or went");

        // One at a time, and only through the screens that ask.
        void Follow()
        {
            // Compares with the number expected so far, so an event that only moves people between
            // chairs and bar gives 0. With seven at first and eight now the change is 1, and
            // joined becomes 1.
            var change = Party.Current.AllPlayers.Count - (heads + joined - left);
            Assert.InRange(change, -1, 1);
            (joined, left) = (joined + Math.Max(0, change), left + Math.Max(0, -change));
        }
    }

    /// <summary>Presses anything in sight, perhaps twice, or a key, or opens one of the screens.</summary>
    private static void Hand(TestGame game, Dice dice)
    {
        var state = ScreenHelper.Instance.CurrentPanelState;
        // No panel is open here that could be pressed, so one is opened. An empty chair leads to
        // the tavern, as there is nobody to show on a character sheet.
        if (state is PanelStates.DungeonMasterMenu or PanelStates.Background)
        {
            MasterManager.Instance!.LastSelectedChair = dice.Next(0, 5);
            var seat = MasterManager.Instance.LastSelectedChair;
            ScreenHelper.Instance.Trigger(dice.Next(0, 3) > 0 || Party.Current.Players[seat] is null ? PanelStates.Tavern : PanelStates.CharacterSheet);
        }
        else if (dice.Next(0, 4) == 0)
        {
            game.Strike(dice.Pick(Keys));
        }
        else
        {
            var panel = state switch
            {
                PanelStates.Tavern => "Panel-Tavern",
                PanelStates.CharacterSheet => "Panel-PlayerSheet",
                PanelStates.Inventory => "Panel-PlayerStash",
                PanelStates.CreateCharacter or PanelStates.ResetPlayer => "Panel-NewPlayer",
                _ => null,
            };
            // For states without a named panel the last child of the screens is taken.
            var screen = panel is null ? ScreenHelper.Instance.Object.Children[^1] : ScreenHelper.Instance.GetScreen(panel)!;
            // Put into a list before anything is pressed, because a click may change the screen
            // that is being searched. With no enabled button this turn presses nothing.
            var buttons = screen.AllBelow<SimpleButton>(hiddenToo: false).Where(static button => button.IsEnabled).ToList();
            if (state == PanelStates.Tavern && dice.Next(0, 4) == 0)
                MasterManager.Instance?.Chair(dice.Next(0, 5));
            else if (buttons.Count > 0 && dice.Pick(buttons) is var pressed)
                Press(pressed, dice.Next(1, 3));
        }

        // Only a few frames pass, so the next press can come while a screen is still opening or
        // closing.
        game.Advance(dice.Next(1, 4) * TestGame.FrameSeconds);
        // These have no panel in the switch above and are left again at once.
        if (ScreenHelper.Instance.CurrentPanelState is PanelStates.Settings or PanelStates.Handbook or PanelStates.MallScreen)
            ScreenHelper.Instance.Trigger(PanelStates.Back);
    }

    private static void Press(SimpleButton button, int times)
    {
        // Asked again before each click: if the first one hides or disables the button, the second
        // isn't made.
        for (; times > 0 && button.IsActiveInScene && button.IsEnabled; times--)
            button.ControllerClick();
    }

    private static void DressAll(Dice dice)
    {
        var equipment = GameLibrary.Instance.Items.FindAll(static item => item.IsEquippable);
        foreach (var member in Party.Current.AllPlayers)
        {
            // Learnt before dressing, so that the extra room is already there when things are put
            // on.
            foreach (var skill in member.Skills)
                skill.LearntLevel = 1; // some give room for more things
            member.Level = 8;
            // The things don't come out of the bag (fromInventory is false), so this adds to what
            // the party owns.
            for (var i = 0; i < 6; i++)
                member.Equipment.EquipItem(dice.Pick(equipment), -1, load: false, fromInventory: false);
        }
    }

    /// <summary>All that the party can wear, wherever it is; the rest may be eaten.</summary>
    private static SortedDictionary<string, int> Things()
    {
        // Counts by name and in a fixed order, so two counts are equal wherever the things lie.
        var all = new SortedDictionary<string, int>(StringComparer.Ordinal);
        foreach (var (item, count) in Bag.Current.ItemInventory.Concat(Bag.Current.ItemStash).Where(static held => held.Key.IsEquippable))
            all.AddOrIncrement(item.Name, count);
        foreach (var item in Party.Current.AllPlayers.SelectMany(static member => member.EquippedItemsFiltered))
            all.AddOrIncrement(item.Name, 1);
        return all;
    }
}
