/*
 * Plays the screens of things with random input and checks after every step that no gold and no
 * thing has come or gone unannounced. Act makes one step: a jump to another screen, a key, a drag,
 * a pointer move, a wait or some clicks. Books keeps what there should be by listening to the
 * game's stats events, and Check sets that against what is really there. Books copies the state of
 * the moment when it is built, so the campaign must be filled before it and the first step must
 * come after it.
 */
namespace FiveChairs.Game.Tests;

/// <summary>Somebody presses, pulls and types without any plan, for thousands of times, in all screens of things.</summary>
public class CountedThingsTests
{
    /// <summary>
    /// Act jumps between these, and the test demands at the end that all were seen. Touchable picks
    /// its panels by their own names, so a screen added here may need its panel added there too.
    /// </summary>
    private static readonly PanelStates[] Screens = [PanelStates.Inventory, PanelStates.Stash, PanelStates.MallScreen, PanelStates.Crafting, PanelStates.ShopWide, PanelStates.StashWide, PanelStates.PlayerSheetWide];

    /// <summary>
    /// Space fills two of the twelve places, so it is struck more often than the others.
    /// </summary>
    private static readonly Key[] Keys =
        [Key.Space, Key.Space, Key.Escape, Key.LeftShift, Key.F, Key.W, Key.A, Key.S, Key.D, Key.Q, Key.E, Key.Down];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Nothing_is_lost_or_made_by_random_hands(int seed)
    {
        using var game = new TestGame().StartCampaignWith(30_000,
            ("Star Wand", 1), ("Greatsword", 2), ("Three-Handed Sword", 1), ("Pot Lid", 1), ("Bathrobe", 2), ("Copper Ring", 3), ("Lucky Sock", 1),
            ("Travel Lute", 1), ("Carrot", 25), ("Boar Bristle", 9), ("Goblin Thread", 9), ("Snowball", 6), ("First Verse of Enchantment", 4), ("Owl Charm", 2));
        // Who wears such a thing sometimes keeps what was eaten.
        GameLibrary.Instance.Items.RemoveAll(static item => item.GetFloatAttribute(ItemAttributeType.ReplenishConsumable) > 0);
        var books = new Books();
        var hands = new Dice(seed);
        var done = new HashSet<PanelStates>();
        for (var i = 0; i < 3000; i++)
        {
            Act(game, hands);
            done.Add(ScreenHelper.Instance.CurrentPanelState);
            // Seed and step go into the message because the same seed rolls the same hands again,
            // which helps to find the step that broke the count.
            books.Check($"seed {seed}, step {i}, in {ScreenHelper.Instance.CurrentPanelState}");
        }

        // Without these two checks a run that stuck in one screen, or never traded anything, would
        // pass with perfect books.
        Assert.Superset(Screens.ToHashSet(), done);
        Assert.True(books.Changes > 20, $"Only {books.Changes} things were bought, sold, made or eaten.");
    }

    private static void Act(TestGame game, Dice hands)
    {
        var state = ScreenHelper.Instance.CurrentPanelState;
        // The dice are rolled here only if the state is a listed screen or a popup; from anywhere
        // else the jump is certain, which brings the run back from screens it does not test.
        if (!Screens.Contains(state) && state != PanelStates.Popup || hands.Next(0, 60) == 0)
        {
            ScreenHelper.Instance.Trigger(hands.Pick(Screens)); // also in the middle of a drag or a question
            game.Frame();
            return;
        }

        var devices = Devices.Current;
        var boxes = Touchable();
        // With no box to touch, 1 and 2 fall through to the default, which then does nothing.
        switch (hands.Next(0, 10))
        {
            case 0:
                game.Strike(hands.Pick(Keys));
                break;
            case 1 or 2 when boxes.Count > 0:
                game.Drag(hands.Pick(boxes).Object, hands.Next(0, 6) == 0 ? null : hands.Pick(boxes).Object);
                break;
            case 3:
                devices.MovePointer(new(hands.Range(-290, 290), hands.Range(-160, 140)));
                devices.PushPointer(PointerButton.Left, hands.Next(0, 2) == 0);
                game.Frame();
                break;
            case 4:
                game.Advance(0.5f);
                break;
            default:
                if (boxes.Count == 0)
                    break;
                // The place is taken once, so a second click lands on the same spot even if the
                // first has changed what lies there.
                var place = hands.Pick(boxes).SceneBounds.Centre;
                for (var clicks = hands.Next(1, 3); clicks > 0; clicks--)
                {
                    devices.PressAt(place);
                    game.Frame();
                }

                break;
        }
    }

    // What a player could press now, but for the way out of the game.
    private static List<HitBox> Touchable() =>
    [
        .. ScreenHelper.Instance.Object.Children
            .Where(static panel => panel.Active && (panel.Find<Popup>() is not null || panel.Name is "Panel-PlayerStash" or "Panel-NewShop" or "Panel-MallScreen" or "Panel-Crafting" or "Panel-NewShopWide" or "Panel-PlayerSheetWide"))
            .SelectMany(static panel => panel.AllBelow<SimpleButton>(hiddenToo: false))
            .Select(static button => button.Collider).OfType<HitBox>()
            .Where(static box => box.IsTouchable && Pointer.BoxAt(box.SceneBounds.Centre) == box),
    ];

    /// <summary>What there must be, by what the game itself announces.</summary>
    private sealed class Books
    {
        /// <summary>
        /// Both fields are filled before the constructor's body runs, so the counts are taken first
        /// and the events add to them.
        /// </summary>
        private readonly Dictionary<string, int> _things = Count();
        private int _gold = Gold;

        public Books()
        {
            var events = StatsCenter.Events;
            events.DiamondGainedEvent += data =>
            {
                // Only a payment, with an amount not above zero, brings the bundle's things; a
                // name listed twice in the offer counts twice.
                if (data.SourceType != "mall_bundle" || data.Amount > 0)
                    return;
                foreach (var name in GameLibrary.Instance.Offers.Find(offer => offer.Name == data.SourceId)!.Items) // just bought
                    Change(name, 1);
            };
            events.GoldGainedEvent += data =>
            {
                // Amounts carry their sign. Exchange and bundle move only gold here, as the
                // bundle's things are booked with its diamonds.
                if (data.SourceType is "currency_exchange" or "mall_bundle")
                    _gold += data.Amount;
                if (data.SourceType is not ("sold_item" or "buy_from_vendor"))
                    return;
                _gold += data.Amount;
                // Gold coming in means things going out: +50 for 2 books −2 of them, −50 for 2
                // books +2.
                Change(data.SourceId, data.Amount > 0 ? -data.Count : data.Count);
            };
            // The cost is booked for the attempt, whatever came of it; the things used and made
            // follow through ItemEvent, one for each call.
            events.CraftItemAttemptedEvent += (_, _, _, cost) => _gold -= cost;
            events.ItemEvent += (item, reason, lost) =>
            {
                if (reason == "crafting")
                    Change(item.Name, lost ? -1 : 1);
            };
            events.UsedConsumableEvent += item => Change(item.Name, -1);
        }

        /// <summary>
        /// Counts bookings, not pieces: three carrots sold at once are one change.
        /// </summary>
        public int Changes { get; private set; }

        private static int Gold => SaveManager.Instance.SharedSave.Gold;

        public void Check(string when)
        {
            Assert.True(Gold >= 0 && Gold == _gold, $"{when}: {Gold} gold instead of {_gold}");
            var there = Count();
            // Names from both sides are needed: a thing that vanished is missing from the count,
            // one from nowhere is missing from the books. A missing name counts as 0, so 25 lost
            // carrots read "0 instead of 25".
            foreach (var name in there.Keys.Union(_things.Keys))
            {
                var (is_, must) = (there.GetValueOrDefault(name), _things.GetValueOrDefault(name));
                Assert.True(is_ == must, $"{when}: {is_} of \"{name}\" instead of {must}");
            }
        }

        private static Dictionary<string, int> Count()
        {
            // Bag, stash and what members wear are added up by name, so moving a thing between
            // them changes nothing and needs no event. Something worn counts as one, and OfType
            // leaves out empty places.
            Dictionary<string, int> things = [];
            foreach (var (item, count) in Bag.Current.ItemInventory.Concat(Bag.Current.ItemStash).Concat(Party.Current.AllPlayers.SelectMany(
                static member => member.Equipment.GetAllEquippedItems().OfType<Item>().Select(static worn => KeyValuePair.Create(worn, 1)))))
                things[item.Name] = things.GetValueOrDefault(item.Name) + count;
            return things;
        }

        private void Change(string name, int count)
        {
            Changes++;
            _things[name] = _things.GetValueOrDefault(name) + count;
        }
    }
}
