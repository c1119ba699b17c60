/*
 * Buys, earns and opens chests at random in a game that is cut off at some change of its files,
 * and checks after the next start that price and goods still match. Prepare makes the files of a
 * campaign with known gold and diamonds, KilledGame.Outcomes plays on from them with Act, and Look
 * does the sums in the restarted game. The constants tie these together: Look reckons with the
 * amounts that Prepare sets and the prices that Act pays.
 */
namespace FiveChairs.Game.Tests;

public sealed class KilledWhileBuyingTests
{
    private const int Gold = 5000;
    private const int Diamonds = 900;
    private const int ThingPrice = 40;
    private const int ChestPrice = 20;
    private const string Thing = "Carrot";

    [Fact]
    public void After_the_next_start_the_player_has_paid_and_has_it_or_neither() => Assert.True(
        KilledGame.Outcomes(Prepare(), static dice => Act(dice.Next(0, 5)), Look).Count > 6,
        "The game always ended at the same point.");

    private static Dictionary<string, byte[]> Prepare()
    {
        var disk = new MemoryDisk();
        using var game = new TestGame().RollFreely();
        game.StartGame(disk);
        GameManager.Instance.CreateNewGame(0);
        game.Advance(2);
        // Whatever the bag held from the start would count as bought in Look.
        Bag.Current.ItemInventory.Clear();
        SaveManager.Instance.SharedSave.Gold = Gold;
        // The gain is the difference to the present balance, so it ends at 900 whatever a new game
        // begins with.
        Purse.Current.GainHardCurrency(Diamonds - DiamondLedger.Current!.Balance);
        game.Frame();
        return disk.Files.ToDictionary();
    }

    private static void Act(int what)
    {
        var backend = BackendManager.Current!; // the whole game has one
        // Nobody awaits these tasks: the frames go on, and the game can end in the middle of a
        // purchase.
        _ = what switch
        {
            0 => backend.CurrencyExchange.PurchaseItem("gold_01", 20),
            1 => backend.Furniture.Purchase(GoodieManager.Instance!.GetGoodie("Armchair")!),
            2 => OpenChest(backend.Chests),
            3 => Earn(),
            _ => Shop(),
        };
    }

    private static async Task OpenChest(GachaService chests)
    {
        var purchase = new GachaChest.PremiumChestPurchase(chests, 1, ChestPrice, 0);
        if (!await purchase.SpendCurrencyAsync())
            return;
        new GachaChest().GrantRewards(purchase);
        purchase.OnRewardsGranted();
    }

    private static async Task Earn()
    {
        var response = await BackendManager.Call(static (backend, id) => backend.ClaimBattleDiamonds(100, id));
        Purse.Current.GainHardCurrency(response.CurrencyReport?.DiamondsChange ?? 0);
    }

    private static Task Shop()
    {
        new Purchase(TestGame.Thing(Thing), 1).Pay();
        return Task.CompletedTask;
    }

    private static string Look(TestGame game, int seed)
    {
        game.Until(static () => SaveManager.Instance.Ledger.Rewards.Count == 0, "what was bought", 5);
        var shared = SaveManager.Instance.SharedSave;
        var campaign = SaveManager.Instance.GetCampaignSave(0)!; // from Prepare
        // A lookup answers a key it lacks with an empty sequence, so without things or prizes the
        // sums are 0.
        var bag = campaign.Inventory.Concat(campaign.Stash).ToLookup(static item => item.Name == Thing, static item => item.Quantity);
        var (things, prizes) = (bag[true].Sum(), bag[false].Sum());
        // A chest that is paid for but not yet opened counts like a prize, as both have cost 20
        // diamonds.
        var chests = prizes + BackendManager.Current!.Chests.UnclaimedPurchases.Count;
        var armchair = GoodieManager.Instance!.GetGoodie("Armchair")!;
        var paidForChair = Enumerable.Range(1, armchair.GetLevel).Sum(armchair.PriceOfLevel);
        // One exchange, two carrots, one chest and an armchair of level 1 for 60 leave 5920 gold
        // and 800 diamonds. Then gold is 5920 - 5000 + 80 = 1000, and earned is 800 - 900 + 20 +
        // 20 + 60 = 0, or 5 once the battle diamonds have come.
        var gold = shared.Gold - Gold + (ThingPrice * things);
        var earned = shared.HardCurrency - Diamonds + (gold / 1000 * 20) + (chests * ChestPrice) + paidForChair;
        var outcome = $"{things} things, {prizes} prizes of {chests} chests, an armchair of level {armchair.GetLevel}, {shared.Gold} gold, {shared.HardCurrency} diamonds";
        Assert.True(gold % 1000 == 0 && earned is 0 or 5 && shared.HardCurrency == DiamondLedger.Current?.Balance, $"Game {seed}: {outcome} can't be.");
        return outcome;
    }
}
