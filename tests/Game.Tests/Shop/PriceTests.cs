/*
 * Checks what a shop pays and asks for an item, and which items it hides. Prices are properties of
 * Item, yet they depend on the current party: worn attributes raise SellPrice, haggling skills
 * lower PriceWithDiscounts. Each test therefore sets up a TestGame with members before it reads a
 * price. One test goes through the real content to make sure that no bonus turns trade or crafting
 * into endless profit.
 */
using static FiveChairs.Game.ItemAttributeType;

namespace FiveChairs.Game.Tests;

public class PriceTests
{
    /// <summary>
    /// Without a bonus the share falls as the price rises: 20 of 40 is half, 60 of 250 about a
    /// quarter, 180 of 1000 less than a fifth. Results come in tens, and even a price of 1 pays 10.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 10)]
    [InlineData(40, 0, 20)]
    [InlineData(250, 0, 60)]
    [InlineData(1000, 0, 180)]
    [InlineData(250, 0.5f, 100)] // 63 + 32, in tens
    [InlineData(1000, 5f, 310)] // three quarters more at most
    public void Shop_pays_less_for_dear_things(int price, float bonus, int paid)
    {
        using var game = new TestGame();
        game.Wear(game.Member(), TestGame.Thing("Smile", ItemType.Trinket, (IncreaseSellingPrice, bonus)));
        Assert.Equal(paid, new Item { BasePrice = price }.SellPrice);
    }

    /// <summary>
    /// The shares add up: 0.1 + 0.15 takes 25 off 100. In the second case 0.1 + 0.9 would make it
    /// free, but the sum ends at 0.3.
    /// </summary>
    [Theory]
    [InlineData(0.15f, 75)]
    [InlineData(0.9f, 70)]
    public void Hagglers_help_each_other_up_to_an_end(float second, int paid)
    {
        using var game = new TestGame();
        Haggler(game.Member(), 0.1f);
        var guest = game.Member("Oswin");
        Haggler(guest, second);
        // Moves the guest from the party to the tavern, where his skill must still count.
        Party.Current.Players.Remove(1);
        Party.Current.TavernPlayers.Add(guest);
        Assert.Equal(paid, new Item { BasePrice = 100 }.PriceWithDiscounts);
    }

    private static void Haggler(Character member, float share) =>
        member.Skills.Add(new() { Name = "Haggle", LearntLevel = 1, TriggerType = SkillTriggerType.PassiveAlwaysOn, PassiveBonuses = new() { LessShopCost = share } });

    [Fact]
    public void Whatever_the_party_is_good_at_neither_trade_nor_handicraft_pays_for_ever()
    {
        using var game = new TestGame();
        var library = game.UseContent();
        var member = game.Member();
        // Both bonuses lie far beyond their limits, so the checks below run with the best prices a
        // party can reach.
        TestGame.Wear(member, new ItemAttribute { Type = IncreaseSellingPrice, FloatValue = 4 });
        Haggler(member, 0.6f);
        // The cheapest things are left out, since the shop pays 10 even for a price of 1. For the
        // rest, selling must not bring more than buying costs.
        Assert.All(library.Items.Where(static item => item.CanBeSold && item.BasePrice > 15), static item => Assert.InRange(item.SellPrice, 0, item.PriceWithDiscounts));
        foreach (var recipe in new ContentFolder(TestGame.ContentFolder).Load<CraftRecipe>("recipes"))
        {
            // An ingredient the library does not know counts as 0, which only makes the limit for
            // the result stricter.
            var cost = Workshop.Cost + recipe.IngredientNames.Sum(name => library.FindItem(name)?.PriceWithDiscounts ?? 0);
            Assert.All(recipe.ResultNames.Select(library.FindItem).OfType<Item>().Where(static made => made.CanBeSold), made => Assert.InRange(made.SellPrice, 0, cost));
        }
    }

    /// <summary>
    /// The member is of level 5: things of that level are shown, those of level 6 are hidden unless
    /// they ignore the limit.
    /// </summary>
    [Theory]
    [InlineData(5, false, false)]
    [InlineData(6, false, true)]
    [InlineData(6, true, false)]
    public void Shop_keeps_the_best_for_better_customers(int level, bool always, bool hidden)
    {
        using var game = new TestGame();
        game.Member(level: 5);
        Assert.Equal(hidden, new Item { ItemLevel = level, IgnoreLevelLimitStore = always }.HideOnStore);
    }
}
