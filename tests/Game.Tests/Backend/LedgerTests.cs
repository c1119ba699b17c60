/*
 * Checks that a ledger which is damaged, newer, incomplete or full of impossible numbers does no
 * harm at the next start, and that diamonds and furniture are counted properly. The tests about
 * files play a first game on a MemoryDisk, end it, write other bytes into ledger.sav and start a
 * second game on the same disk. Where those bytes must be readable, SaveCipher.Of(disk) encrypts
 * them, after the first game has used the disk. The last two tests look at the counting itself and
 * leave the files alone.
 */
using System.Text;

namespace FiveChairs.Game.Tests;

public class LedgerTests
{
    /// <summary>One damaged file is replaced by its copy; without both, what the shared save knows still counts.</summary>
    [Theory]
    [InlineData(false, 120)]
    [InlineData(true, 120)]
    public void A_damaged_ledger_takes_nothing_with_it(bool isCopyDamagedToo, int diamonds)
    {
        var disk = new MemoryDisk();
        using (var game = new TestGame().RollFreely().StartGame(disk))
        {
            GameManager.Instance.CreateNewGame(0);
            game.Advance(1);
            Purse.Current.GainHardCurrency(diamonds - DiamondLedger.Current!.Balance);
            game.Frame();
        }

        disk.Files["ledger.sav"] = [1, 2, 3];
        if (isCopyDamagedToo)
            disk.Files["ledger.sav.tmp"] = new byte[64];
        using var next = new TestGame { Expected = { "ledger.sav" } }.RollFreely().StartGame(disk);
        Assert.Equal((diamonds, diamonds), (SaveManager.Instance.SharedSave.HardCurrency, DiamondLedger.Current?.Balance));
        Assert.Equal(FileState.Ok, SaveManager.Instance.GetCampaignSaves()[0].FileState);
        // The damaged file is kept under another name, not thrown away.
        Assert.Contains("ledger.sav.damaged-1", disk.Files.Keys);
    }

    [Fact]
    public void Whoever_goes_back_to_an_earlier_version_keeps_his_ledger()
    {
        var disk = new MemoryDisk();
        using (new TestGame().StartGame(disk))
            Devices.Current.Window.Close();
        var plain = RecordFormat.Encode(new LedgerState { VipTokens = 13, PlayerId = "MARGA" });
        var end = 2 + plain[1]; // the record's length
        // The longer length must still fit into the one byte at index 1: at the upper end it is
        // 118 + 3 = 121.
        Assert.InRange(end, 2, 120);
        // Three bytes go in at the end of the record, so its length grows by 3; otherwise they
        // would lie outside it. What follows the record is copied unchanged.
        byte[] later = [plain[0], (byte)(plain[1] + 3), .. plain[2..end], 0x98, 0x06, 0x01, .. plain[end..]]; // member 99
        disk.Files["ledger.sav"] = disk.Files["ledger.sav.tmp"] = SaveCipher.Of(disk).Encrypt(later);
        using var next = new TestGame().StartGame(disk);
        Assert.Equal((13, "MARGA"), (SaveManager.Instance.Ledger.VipTokens, SaveManager.Instance.Ledger.PlayerId));
    }

    [Fact]
    public void A_lock_without_its_end_stops_nothing()
    {
        var disk = new MemoryDisk();
        using (new TestGame().StartGame(disk))
            Devices.Current.Window.Close();
        // The entry holds the timer's name and nothing about an end.
        byte[] entry = [0x0A, (byte)TimerIds.DailyDungeon.Length, .. Encoding.ASCII.GetBytes(TimerIds.DailyDungeon)];
        // Each length counts what is nested in it: a name of 12 letters makes an entry of 14
        // bytes, and the outer length is 16, for the entry and the two bytes before it.
        var ledger = SaveCipher.Of(disk).Encrypt([0x1A, (byte)(entry.Length + 2), 0x12, (byte)entry.Length, .. entry]);
        disk.Files["ledger.sav"] = disk.Files["ledger.sav.tmp"] = ledger;
        using var next = new TestGame { Expected = { "ledger.sav" } }.StartGame(disk);
        Assert.True(BackendManager.Current?.Timers.DailyDungeon.IsUnlocked);
    }

    [Fact]
    public void Absurd_numbers_cost_nobody_a_reward()
    {
        var disk = new MemoryDisk();
        using (new TestGame().StartGame(disk))
            Devices.Current.Window.Close();
        var ledger = new LedgerState { Diamonds = -1, VipTokens = -1, NGPlusLevel = -1 };
        ledger.UnopenedChests.AddRange([new() { PurchaseId = "a", Count = int.MaxValue, ForcedLegendaries = -1 }, new() { PurchaseId = "b", Count = -1 }]);
        var cipher = SaveCipher.Of(disk);
        disk.Files["ledger.sav"] = cipher.Encrypt(RecordFormat.Encode(ledger));
        disk.Files["shared.sav"] = cipher.Encrypt(RecordFormat.Encode(new SaveData.General { Gold = int.MinValue }));

        using var next = new TestGame().StartGame(disk);
        Purse.Current.GainGold(50);
        // The gold of int.MinValue has become 0 by now, or a gain of 50 would not lead to 50.
        Assert.Equal(50, SaveManager.Instance.SharedSave.Gold);
        Assert.Equal(5, next.Finish(BackendManager.Call(static (backend, id) => backend.ClaimBattleDiamonds(100, id))).CurrencyReport?.DiamondsChange);
        Assert.InRange(next.Finish(BackendManager.Call(static backend => backend.NewGamePlusStarted(1))).Data.Tokens, 1, 99);
        // Chest "a" is cut down to a count of 10 with no forced legendaries, and "b", with its
        // negative count, is left out.
        Assert.Equal([new("a", 10, 0)], BackendManager.Current!.Chests.UnclaimedPurchases);
    }

    [Fact]
    public void What_the_backend_has_counted_is_not_counted_again()
    {
        using var game = new TestGame();
        var state = new LedgerState { Diamonds = 100 };
        var ledger = new DiamondLedger(state);
        ledger.Grant(30);
        Assert.True(ledger.TryTake(50));
        Assert.False(ledger.TryTake(81));
        // Balance moves at once, 100 + 30 - 50 = 80, and so has no room for 81. Counted stays at
        // 100 until Gained and Spent report the same amounts.
        Assert.Equal((80, 100), (ledger.Balance, ledger.Counted));
        ledger.Gained(30);
        ledger.Spent(50);
        // The reports were expected, so they move Counted alone: 100 + 30 - 50 = 80.
        Assert.Equal((80, 80), (ledger.Balance, ledger.Counted));
        ledger.Gained(5); // the game's own
        ledger.Spent(7);
        // Nothing was pending for these two, so they change both numbers: 80 + 5 - 7 = 78.
        Assert.Equal((78, 78), (ledger.Balance, ledger.Counted));
    }

    [Fact]
    public void Furniture_is_sold_level_by_level()
    {
        using var game = new TestGame().RollFreely().StartGame();
        Purse.Current.GainHardCurrency(1000 - DiamondLedger.Current!.Balance);
        // The calls run from left to right and build on each other: level 1 is bought, can't be
        // bought twice, level 3 can't come before level 2, and level 2 has its price. A new
        // request id each time makes the second call a new purchase and not a repeated question.
        Assert.Equal(
            [BackendError.None, BackendError.ItemAlreadyOwned, BackendError.ArgumentOutOfRange, BackendError.PriceMismatch, BackendError.None],
            [Buy(1, 60), Buy(1, 60), Buy(3, 140), Buy(2, 1), Buy(2, 100)]);
        // The two purchases that went through cost 60 + 100.
        Assert.Equal(840, DiamondLedger.Current.Balance);

        BackendError Buy(int level, int price) =>
            game.Finish(BackendManager.Call(backend => backend.BuyFurniture("Armchair", level, price, BackendManager.NewRequestId()))).ErrorCode;
    }
}
