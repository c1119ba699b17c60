namespace FiveChairs.Game;

// What the campaign knows how to make, and the parts for it.
public static partial class Workshop
{
    private static List<string> Learned => SaveManager.Campaign?.UnlockedRecipes ?? [];

    public static bool Knows(ICraftRecipe? recipe) => recipe is GenericRecipe || (recipe is CraftRecipe { Id: var id } && Learned.Contains(id));

    /// <summary>The known recipes; they are kept in the order that was last asked for.</summary>
    public static List<ICraftRecipe> InOrder(RecipeOrder order)
    {
        // Each recipe is looked at once, so that the order can't contradict itself.
        var sorted = Learned.Select(static id => new RecipeOrder.Key(id, Table.GetRecipeWithId(id))).Order(order).ToList();
        Learned.Clear();
        Learned.AddRange(sorted.Select(static key => key.Id));
        return [.. sorted.Select(static key => key.Recipe).OfType<ICraftRecipe>()];
    }

    /// <summary>In the bag or in the stash.</summary>
    public static int CountOwned(Item item) => Bag.Current.ItemInventory.GetValueOrDefault(item) + Bag.Current.ItemStash.GetValueOrDefault(item);

    public static int CountMissing(ICraftRecipe recipe) =>
        recipe.Ingredients.GroupBy(static part => part).Sum(static part => Math.Max(0, part.Count() - CountOwned(part.Key)));

    /// <summary>The party has all its parts. Those of an enchantment are chosen by hand.</summary>
    public static bool CanLayOut(ICraftRecipe? recipe) => recipe is not (null or GenericRecipe) && CountMissing(recipe) == 0;

    /// <summary>What the shop of this place asks for the same thing, if that is less than the work and what its parts would bring; else null.</summary>
    public static int? CheaperPriceOf(ICraftRecipe? recipe)
    {
        if (recipe is null or GenericRecipe or { MultiResult: true } || recipe.ResultingItem is not { } made)
            return null;
        if (Journey.Current.CurrentPlace is not { Elements: { HaveEnchanter: true } or { HaveMobileShop: true } })
            return null;
        var price = made.PriceWithDiscounts;
        var ownCost = Cost + recipe.Ingredients.Sum(static part => part.SellPrice);
        return price < ownCost && Shop.Goods.ContainsKey(made) ? price : null;
    }

    /// <summary>A verse, and something to wear on which no verse sticks any more.</summary>
    public static bool IsEnchantedInVain(IReadOnlyCollection<Item> parts) => Table.GetRecipeWithIngredients(parts) is null
        && parts.Any(static part => part.ItemType == ItemType.CraftScroll)
        && parts.Any(static part => part.IsEquippable && CraftRecipeStorage.GetItemGenericType(part) == GenericIngType.Result);

    /// <summary>The piece that these would make if it weren't in the room already.</summary>
    public static Goodie? BuiltInVain(IReadOnlyCollection<Item> parts) =>
        Table.GetRecipeWithIngredients(parts) is { } recipe && CraftRecipeStorage.IsBlocked(recipe) ? recipe.ResultingGoodie : null;

    /// <summary>Brings those parts from the stash that the bag lacks. What finds no room there is taken from the stash as it is needed.</summary>
    public static void FetchParts(ICraftRecipe recipe)
    {
        foreach (var part in recipe.Ingredients.GroupBy(static part => part))
        {
            var missing = part.Count() - Bag.Current.ItemInventory.GetValueOrDefault(part.Key);
            if (missing > 0)
                Bag.Current.FetchFromStash(part.Key, missing);
        }
    }
}
