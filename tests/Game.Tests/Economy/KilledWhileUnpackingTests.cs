/*
 * Ends the game at varying points while a bundle is being bought and checks what is left after a
 * new start. Prepare makes a disk with two campaigns and known balances, KilledGame.Outcomes plays
 * the purchase on it, and Look loads the campaigns and turns what it finds into a text. A state
 * that is neither fully paid and delivered nor untouched fails in Look. The number of different
 * texts shows that the game was stopped at different points.
 */
namespace FiveChairs.Game.Tests;

public sealed class KilledWhileUnpackingTests
{
    private const int Diamonds = 900;
    private const int Gold = 500;

    // One with gold, one with furniture, one with things only; each can be bought once.
    private static readonly string[] Names = ["starter_kit", "room_starter", "advanced_bundle_03"];

    /// <summary>Wherever the game ended between the payment and the goods: whoever has paid has all of it, in each campaign once.</summary>
    [Fact]
    public void A_bundle_is_paid_for_and_reaches_every_campaign_once_or_neither() => Assert.True(
        KilledGame.Outcomes(Prepare(), static dice => _ = BackendManager.Current!.Bundles.PurchaseBundle(Bundle(Names[dice.Next(0, Names.Length)])), Look).Count > 4,
        "The game always ended at the same point.");

    private static Dictionary<string, byte[]> Prepare()
    {
        var disk = new MemoryDisk();
        using var game = new TestGame().RollFreely().StartGame(disk);
        // Both campaigns exist before the purchase, so the goods have to reach one that isn't
        // being played.
        foreach (var slot in new[] { 1, 0 })
        {
            GameManager.Instance.CreateNewGame(slot);
            game.Advance(2);
            GameManager.Instance.ExitGame(save: true);
        }

        SaveManager.Instance.SharedSave.Gold = Gold;
        // Gains the difference to the ledger's balance, so the start is 900 whatever a new game
        // brings.
        Purse.Current.GainHardCurrency(Diamonds - DiamondLedger.Current!.Balance);
        // The files are what the later games start from, so everything has to be written before
        // they are taken.
        SaveManager.Instance.SaveEverythingNow();
        return disk.Files.ToDictionary();
    }

    private static string Look(TestGame game, int seed)
    {
        // Slot 1 is visited twice: the second visit would show goods that arrive again on loading.
        var campaigns = new[] { 1, 0, 1 }.Select(slot =>
        {
            game.CloseDialogs();
            GameManager.Instance.ContinueGame(slot, SaveManager.Instance.GetCampaignSave(slot)!);
            // Looking is allowed once the ledger has no rewards waiting, or goods still on their
            // way would seem lost.
            game.Until(static () => SaveManager.Instance.Ledger.Rewards.Count == 0, "what was bought", 5);
            game.Advance(0.2f);
            List<string> here = [.. Names.Where(IsHere)];
            game.CloseDialogs();
            GameManager.Instance.ExitGame(save: true);
            return here;
        }).ToList();
        var bought = campaigns[0];
        Assert.All(campaigns, here => Assert.Equal(bought, here));
        var shared = SaveManager.Instance.SharedSave;
        var outcome = $"{string.Join(' ', bought)}: {shared.Gold} gold, {shared.HardCurrency} diamonds";
        // The balances that fit the goods found. With nothing bought they are 500 and 900; with
        // starter_kit they are 1500 gold and 860 diamonds.
        var (gold, diamonds) = (Gold + bought.Sum(static name => Bundle(name).Gold), Diamonds + bought.Sum(static name => Bundle(name).Diamonds - Bundle(name).Price));
        Assert.True((gold, diamonds, diamonds) == (shared.Gold, shared.HardCurrency, DiamondLedger.Current?.Balance), $"Game {seed}: {outcome} can't be.");
        return outcome;

        bool IsHere(string name)
        {
            var bundle = Bundle(name);
            // Items held and furniture levels in one list, compared with the amounts in the
            // bundle: all zero or an exact match. A part of it, or twice as much, fails.
            List<int> held = [.. bundle.BundledItems.Select(static entry => Bag.Current.ItemInventory.GetValueOrDefault(entry.Item)), .. bundle.BundledGoodies.Select(static piece => piece.GetLevel)];
            List<int> all = [.. bundle.BundledItems.Select(static entry => entry.HowMany), .. bundle.BundledGoodies.Select(static _ => 1)];
            Assert.True(held.TrueForAll(static count => count == 0) || held.SequenceEqual(all), $"Game {seed}: {name} came as {string.Join(' ', held)}.");
            // The first entry speaks for the rest, as the check above leaves only all or nothing.
            return held[0] > 0;
        }
    }

    private static StoreOffer Bundle(string name) => GameLibrary.Instance.Offers.Find(offer => offer.Name == name)!; // it is part of the content
}
