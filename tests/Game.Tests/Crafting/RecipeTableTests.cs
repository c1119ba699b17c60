/*
 * Checks the recipe table against the real game library while a campaign runs: which parts make
 * what, whether each recipe is taught somewhere, and how recipes are revealed, drawn and removed.
 * Made turns names into items through Thing and asks the table, where null means that the parts
 * make nothing. Learned reads the list of the running campaign, which the table changes when
 * furniture is finished.
 */
namespace FiveChairs.Game.Tests;

public sealed class RecipeTableTests : IDisposable
{
    private readonly TestGame _game = new TestGame().StartCampaign();

    private static CraftRecipeStorage Table => CraftRecipeStorage.Instance;

    private static List<string> Learned => SaveManager.Instance.CampaignSave!.UnlockedRecipes; // a campaign is running

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Throws for an unknown name, so that a misspelt part cannot pass for a recipe that does not
    /// exist.
    /// </summary>
    private static Item Thing(string name) => GameLibrary.Instance.FindItem(name) ?? throw new ArgumentException(name);

    private static string? Made(params string[] names) => Table.GetRecipeWithIngredients([.. names.Select(Thing)])?.Id;

    [Fact]
    public void Ingredients_count_in_any_order_and_in_exact_number()
    {
        // Two bristles and one thread make the vest, one bristle and two threads the boots: the
        // same parts, told apart by their number alone.
        Assert.Equal("Bristle Vest", Made("Boar Bristle", "Goblin Thread", "Boar Bristle"));
        Assert.Null(Made("Boar Bristle", "Goblin Thread"));
        Assert.Null(Made("Carrot", "Carrot"));
        Assert.Equal("Quiet Boots", Made("Goblin Thread", "Boar Bristle", "Goblin Thread"));
    }

    [Fact]
    public void Nobody_has_to_guess_a_recipe()
    {
        var library = GameLibrary.Instance;
        // Gathers the ids from all places that teach: default unlocks, quests, secrets and
        // magazines. OfType leaves out issues without a recipe. A new recipe has to appear in one
        // of them, or the check below names it.
        HashSet<string> taught =
        [
            .. Table.GetDefaultUnlocks(),
            .. library.GetAllQuests().Select(static quest => quest.UnlockRecipe),
            .. library.Places.SelectMany(static place => place.Secrets).Where(static secret => secret.Type == Secret.SecretType.recipe).Select(static secret => secret.Parameter),
            .. MagazineIssue.All.Select(static issue => issue.Recipe).OfType<CraftRecipe>().Select(static recipe => recipe.Id),
        ];
        Assert.DoesNotContain(library.Recipes, recipe => !taught.Contains(recipe.Id));
    }

    [Fact]
    public void An_enchantment_needs_a_plain_piece_and_a_scroll_of_its_own()
    {
        const string scroll = "Third Verse of Enchantment";
        Assert.Equal("Enchantment", Made(scroll, "Rusty Rapier"));
        Assert.Equal("EnchantmentWithCharm", Made("Rusty Rapier", "Owl Charm", scroll));
        Assert.Null(Made("Rusty Rapier", "Bread Knife"));
        Assert.Null(Made("Copper Ring", scroll));
        Assert.Null(Made("Kimono", scroll)); // only crafted things are finished

        var recipe = Table.GetGenericRecipe([Thing("Rusty Rapier"), Thing(scroll)])!; // as above
        recipe.SetIngredients([Thing("Rusty Rapier"), Thing(scroll)]);
        // The third verse gives level 3, on a copy of the rapier.
        Assert.Equal(Thing("Rusty Rapier").GetCopyWithModifiers("", 3), recipe.ResultingItem);
        // Null takes the laid parts away, so the recipe has to look in the bag.
        recipe.SetIngredients(null);
        Assert.Null(recipe.ResultingItem); // the bag has no scroll
    }

    [Fact]
    public void What_is_drawn_by_chance_has_a_name_of_its_own() =>
        Assert.All([1, 2], static count => Assert.False(Texts.IsMissing(Item.RandomCharm.ItemName(count))));

    [Fact]
    public void A_campaign_begins_with_some_recipes_and_a_piece_of_furniture_ends_its_own()
    {
        Assert.Contains("Enchantment", Learned);
        Assert.Contains("Snowman", Learned);
        Assert.True(Table.HasBeenRevealed(Thing("Quiet Boots")));
        Assert.False(Table.HasBeenRevealed(Thing("Kimono")));
        // Known also by each of the things that luck may bring.
        Assert.All((string[])["Owl Charm", "Bear Charm"], static name => Assert.True(Table.HasBeenRevealed(Thing(name))));

        // Takes away the recipe of this one piece; other furniture stays learned.
        Table.RemoveGoodieBlockedRecipes(GameLibrary.Instance.Goodies.First(static piece => piece.Name == "Snowman"));
        Assert.DoesNotContain("Snowman", Learned);
        Assert.Contains("Picnic Basket", Learned);
    }

    [Fact]
    public void A_locked_recipe_is_drawn_up_to_a_level()
    {
        // The draw is random, so it is repeated to make a wrong level or a known recipe likely to
        // show.
        for (var i = 0; i < 50; i++)
        {
            var recipe = Table.GetRandomLockedRecipe(6);
            Assert.True(recipe is { Level: <= 6 } && !Learned.Contains(recipe.Id));
        }

        // No recipe fits level 0, and the answer is null.
        Assert.Null(Table.GetRandomLockedRecipe(0));
    }
}
