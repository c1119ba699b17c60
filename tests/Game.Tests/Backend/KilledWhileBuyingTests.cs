using static FiveChairs.Game.Tests.FaultyBackend;

namespace FiveChairs.Game.Tests;

public sealed class KilledWhileBuyingTests
{
    private const int Gold = 5000;
    private const int Diamonds = 500;
    private const int ThingPrice = 7;

    /// <summary>
    /// Buys, earns and loses answers for a while, and ends the game at any change of a file. FIVE_CHAIRS_KILLS=1000 tries harder.
    /// </summary>
    [Fact]
    public void After_the_next_start_the_player_has_paid_and_has_it_or_neither()
    {
        var kills = int.TryParse(Environment.GetEnvironmentVariable("FIVE_CHAIRS_KILLS"), out var asked) ? asked : 25;
        var before = Prepare();
        var outcomes = new HashSet<(int, int, int)>();
        for (var i = 0; i < kills; i++)
            outcomes.Add(Look(PlayUntilKilled(before, new Dice(i)), i));
        Assert.True(outcomes.Count > 4, "The game always ended at the same point.");
    }

    private static Dictionary<string, byte[]> Prepare()
    {
        var disk = new MemoryDisk();
        using var game = new TestGame().RollFreely();
        game.StartGame(disk);
        GameManager.Instance.CreateNewGame(0);
        game.Advance(2);
        GameManager.Instance.ItemInventory.Clear();
        SaveManager.Instance.SharedSave.Gold = Gold;
        GameManager.Instance.GainHardCurrency(Diamonds - DiamondLedger.Current!.Balance);
        game.Frame();
        return disk.Files.ToDictionary();
    }

    private static Dictionary<string, byte[]> PlayUntilKilled(Dictionary<string, byte[]> before, Dice dice)
    {
        var disk = new MemoryDisk();
        foreach (var (name, bytes) in before)
            disk.Files[name] = bytes;
        using var game = new TestGame { Expected = { "The backend" } }.RollFreely();
        game.StartGame(disk);
        GameManager.Instance.ContinueGame(0, SaveManager.Instance.GetCampaignSave(0)!);
        game.Advance(1);
        var backend = game.BreakBackend();
        backend.Faults = _ => dice.Next(0, 6) switch
        {
            0 => new(IsDone: true) { Until = Fault.Never },
            1 => new(IsDone: true) { Error = new BackendException(BackendException.Reason.ClientRequestRateLimitExceeded) },
            2 => new() { Error = new BackendException(BackendException.Reason.ClientRequestRateLimitExceeded) },
            _ => null,
        };

        Dictionary<string, byte[]>? left = null;
        var changes = dice.Next(0, 40);
        disk.Changing = _ =>
        {
            if (changes-- == 0)
                left = disk.Files.ToDictionary();
        };
        for (var frame = 0; frame < 90 && left is null; frame++)
        {
            if (dice.Next(0, 3) == 0)
                Act(dice.Next(0, 3));
            game.Frame();
        }

        return left ?? disk.Files.ToDictionary();
    }

    private static void Act(int what)
    {
        if (what == 0)
            _ = BackendManager.Current!.CurrencyExchange.PurchaseItem("gold_01", 20);
        else if (what == 1)
            _ = Earn();
        else if (GameManager.Instance.SpendGold(ThingPrice))
            GameManager.Instance.AddItemToInventory(GameLibrary.Instance.FindItem("Carrot")!, 1, true);

        static async Task Earn()
        {
            var response = await BackendManager.Call(static backend => backend.ClaimBattleDiamonds(100));
            GameManager.Instance.GainHardCurrency(response.CurrencyReport?.DiamondsChange ?? 0);
        }
    }

    private static (int, int, int) Look(Dictionary<string, byte[]> found, int seed)
    {
        var disk = new MemoryDisk();
        foreach (var (name, bytes) in found)
            disk.Files[name] = bytes;
        using var game = new TestGame().RollFreely();
        game.StartGame(disk);
        game.Until(static () => SaveManager.Instance.Ledger.Rewards.Count == 0, "what was bought", 5);
        var shared = SaveManager.Instance.SharedSave;
        var things = SaveManager.Instance.GetCampaignSave(0)!.Inventory.Sum(static item => item.Quantity);
        var bought = shared.Gold - Gold + (ThingPrice * things);
        var earned = shared.HardCurrency - Diamonds + (bought / 1000 * 20);
        Assert.True(
            bought % 1000 == 0 && earned is 0 or 5 && shared.HardCurrency == DiamondLedger.Current?.Balance,
            $"Game {seed}: {things} things, {shared.Gold} gold and {shared.HardCurrency} diamonds can't be.");
        return (things, shared.Gold, shared.HardCurrency);
    }
}
