/*
 * Checks that a game which ends at any moment neither loses nor doubles what was earned by
 * listening. Prepare makes save files in which gold, diamonds, items and days have known values.
 * KilledGame.Outcomes takes these files along with Play, which begins random acts, and Look, which
 * reckons up a game afterwards. Look compares what the player has or is still owed with the views
 * counted in the ledger, so every new kind of act in Play needs its share in that sum.
 */
namespace FiveChairs.Game.Tests;

public sealed class KilledWhileListeningTests
{
    private const int Gold = 5000;
    private const int ForListening = 100;
    private const int OnWheel = 7;
    private const string Home = "Place_SpawnPointVillage";
    private const string Meadows = "Place_Meadows";

    /// <summary>Listens, spins, travels and opens chests; see <see cref="KilledGame"/>.</summary>
    [Fact]
    public void Each_talk_that_was_heard_has_paid_once() =>
        Assert.True(KilledGame.Outcomes(Prepare(), Play, Look).Count > 6, "The game always ended at the same point.");

    private static Dictionary<string, byte[]> Prepare()
    {
        var disk = new MemoryDisk();
        using var game = new TestGame().RollFreely().StartGame(disk);
        GameManager.Instance.CreateNewGame(0);
        game.Advance(2);
        // Look counts every item as a chest's content, so the bag must start empty.
        Bag.Current.ItemInventory.Clear();
        foreach (var place in (string[])[Home, Meadows])
            Journey.Current.AddPlaceVisited(place);
        Journey.Current.ChangePlace(Home, changeMusic: false, forceChange: true);
        SaveManager.Instance.SharedSave.Gold = Gold;
        SaveManager.Instance.CampaignSave!.CampaignDuration = 0; // just created
        // Spends the whole balance, so that each diamond found later comes from the wheel.
        Purse.Current.SpendHardCurrency(DiamondLedger.Current!.Balance);
        game.Frame();
        // A copy, taken before the game is disposed of at the end of the method.
        return disk.Files.ToDictionary();
    }

    // As often as one likes, and rewards that can be counted.
    private static void Play(Dice dice)
    {
        // Play runs many times in a game, but these settings are needed once; the network put in
        // at the end marks that they are there.
        if (IAdNetwork.Current is not Hasty)
        {
            string[] placements = [AdPlacementIds.Battle, AdPlacementIds.GachaChest, AdPlacementIds.Travel, AdPlacementIds.Carousel];
            Scene.Current.Provide(GameConfiguration.Current with
            {
                Ads = new() { Placements = [.. placements.Select(static placement => new AdsConfig.Placement { PlacementId = placement })] },
                AdRoulette = new() { Rows = [new() { Ids = [SpecialAdRewards.Gold], Counts = [OnWheel] }, new() { Ids = [SpecialAdRewards.Diamonds] }] },
            });
            Scene.Current.Provide<IAdNetwork>(new Hasty());
        }

        // Not awaited: the act may still be under way when the game ends, and such half-done acts
        // are what this test is after.
        _ = Act(dice.Next(0, 4));
    }

    private static async Task Act(int what)
    {
        var ads = AdManager.Current!; // the whole game has one
        switch (what)
        {
            case 0:
                await ads.Show(AdPlacementIds.Battle, SpecialAdRewards.Gold, ForListening);
                break;
            case 1:
                // Paying and granting are two steps. A game that ends between them must leave the
                // chest owed.
                var purchase = new GachaChest.AdChestPurchase(ads, AdPlacementIds.GachaChest);
                if (!await purchase.SpendCurrencyAsync())
                    break;
                new GachaChest().GrantRewards(purchase);
                break;
            case 2:
                await ads.Collect(await ads.Spin());
                break;
            default:
                // With a free journey waiting, this act rides it; otherwise it listens for one and
                // sets the other of the two places as its goal. Earning and riding thus fall into
                // different calls, and the game may end between them.
                if (SaveManager.Campaign?.FreeJourneys is not [var goal, ..])
                {
                    if ((await ads.Show(AdPlacementIds.Travel, SpecialAdRewards.FreeTravel)).IsCompleted)
                        Fare.Treat(Journey.Current.Place == Home ? Meadows : Home);
                }
                else
                {
                    new Trip(RouteFinder.FindOptimalPath(Journey.Current.Place, goal)).Ride(null);
                }

                break;
        }
    }

    private static string Look(TestGame game, int seed)
    {
        // Rewards still in the ledger are earned but not yet paid out, and counting before they
        // are gone would find too little.
        game.Until(static () => SaveManager.Instance.Ledger.Rewards.Count == 0, "what was earned", 5);
        var (shared, ledger, campaign) = (SaveManager.Instance.SharedSave, SaveManager.Instance.Ledger, SaveManager.Instance.GetCampaignSave(0)!); // from Prepare
        var chests = campaign.Inventory.Concat(campaign.Stash).Sum(static item => item.Quantity) + shared.OwedByMerchant.GetValueOrDefault(SpecialAdRewards.BasicChest);
        // A journey is ridden, waiting or owed, and moves from one to the next. One ridden day,
        // one waiting and one owed make 3, which must equal the views for travel.
        var journeys = campaign.CampaignDuration + campaign.FreeJourneys.Count + shared.OwedByMerchant.GetValueOrDefault(SpecialAdRewards.FreeTravel);
        var gold = shared.Gold - Gold;
        var outcome = $"{gold} gold, {shared.HardCurrency} diamonds, {chests} chests, {journeys} journeys";
        var views = ledger.Views;
        // The wheel gives 7 gold or one diamond, so the views without a diamond paid gold. With 2
        // battle views and 3 spins, one of them a diamond, fair is 2 * 100 + 7 * (3 - 1) = 214
        // gold.
        var fair = $"{(ForListening * Views(AdPlacementIds.Battle)) + (OnWheel * (Views(AdPlacementIds.Carousel) - shared.HardCurrency))} gold, {shared.HardCurrency} diamonds, {Views(AdPlacementIds.GachaChest)} chests, {Views(AdPlacementIds.Travel)} journeys";
        Assert.True(outcome == fair && shared.HardCurrency == DiamondLedger.Current?.Balance, $"Game {seed}: {outcome}; fair would be {fair}.");
        return outcome;

        int Views(string placement) => views.GetValueOrDefault(placement);
    }

    /// <summary>Talks so fast that it is over at once.</summary>
    private sealed class Hasty : IAdNetwork
    {
        public string Provider => "test";

        public bool IsReady => true;

        public Task<ViewResult> Show(AdRewardInfo? reward, Action heard)
        {
            // Reports the talk as heard before the result is returned, so payment begins while
            // Show is still running.
            heard();
            return Task.FromResult(ViewResult.Completed);
        }
    }
}
