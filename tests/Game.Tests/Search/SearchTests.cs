/*
 * Checks the rules of a search without its screen. Begin makes a campaign with one member and a
 * place with three secrets; Find is then told the number of new clues, so no dice are needed.
 * Gold, clues, finds and events must be right as soon as Find returns.
 */
namespace FiveChairs.Game.Tests;

public class SearchTests
{
    private static int Gold => SaveManager.Instance.SharedSave.Gold;

    [Fact]
    public void Gold_clues_finds_and_deeds_change_in_one_moment()
    {
        using var game = new TestGame();
        var search = Begin(game, gold: 1000);
        List<string> deeds = [];
        StatsCenter.Events.SearchedEvent += deeds.Add;
        StatsCenter.Events.AllSearchCluesFoundEvent += () => deeds.Add("all");

        Assert.Empty(search.Find(0));
        Assert.Equal((700, 0), (Gold, search.Clues));
        Assert.Equal(["Purse", "Recipe"], search.Find(3).Select(static secret => secret.SecretKey));
        // 700 - 300 for the search + 150 from the purse = 550.
        Assert.Equal((550, 3), (Gold, search.Clues));
        Assert.Equal(["Soup"], SaveManager.Instance.CampaignSave!.UnlockedRecipes);
        Assert.Equal(["Salad"], search.Find(5).Select(static secret => secret.SecretKey));
        // Three clues and five more stop at four, the highest need in the place; the price takes
        // the gold from 550 to 250.
        Assert.Equal((250, 4), (Gold, search.Clues)); // no more than there are
        Assert.Equal(2, Bag.Current.ItemInventory.Single().Value);
        // The first search found nothing and still raised its event once; after that there is one
        // for each find, and the end of the search comes last.
        Assert.Equal(["", "Purse", "Recipe", "Salad", "all"], deeds);
        Assert.Empty(search.Find(1));
        Assert.Equal((250, true), (Gold, search.IsDone)); // nobody pays for nothing
    }

    [Fact]
    public void Nobody_searches_without_gold_or_eyes()
    {
        using var game = new TestGame();
        var search = Begin(game, gold: Game.Search.Cost);
        Assert.True(search.IsPossible);
        Purse.Current.SpendGold(1);
        Assert.False(search.IsPossible);
        Purse.Current.GainGold(1);
        // The gold is back at the full price by now, so the death of the sole member is what rules
        // the search out.
        Party.Current.Players.Values[0].Die();
        Assert.False(search.IsPossible);
    }

    /// <summary>Somebody alone, where there are 150 gold, a recipe and two heads of lettuce.</summary>
    private static Search Begin(TestGame game, int gold)
    {
        game.PlayThrough(0);
        game.Member();
        SaveManager.Instance.SharedSave.Gold = gold;
        GameLibrary.Instance.Add([TestGame.Thing("Lettuce", ItemType.Usable)]);
        // The secrets aren't sorted by the clues they need: with three clues the salad is passed
        // over and the recipe behind it is still found.
        return new(new()
        {
            Name = "Attic",
            Secrets =
            [
                new() { SecretKey = "Purse", Type = Secret.SecretType.gold, SuccessRate = 1, Amount = 150 },
                new() { SecretKey = "Salad", Parameter = "Lettuce", SuccessRate = 4, Amount = 2 },
                new() { SecretKey = "Recipe", Type = Secret.SecretType.recipe, SuccessRate = 3, Parameter = "Soup" },
            ],
        });
    }
}
