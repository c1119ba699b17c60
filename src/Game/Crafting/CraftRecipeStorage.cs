namespace FiveChairs.Game;

/// <summary>All recipes. Which of them a campaign knows stands in its save.</summary>
public sealed class CraftRecipeStorage(IReadOnlyList<CraftRecipe> recipes)
{
    private readonly List<GenericRecipe> _genericRecipes =
    [
        new("Enchantment", GenericIngType.Equipment, GenericIngType.Scroll),
        new("EnchantmentWithCharm", GenericIngType.Equipment, GenericIngType.Scroll, GenericIngType.Charm),
    ];

    /// <summary>Made of the library's recipes when first asked for.</summary>
    public static CraftRecipeStorage Instance
    {
        get
        {
            if (Scene.Current.Find<CraftRecipeStorage>() is { } known)
                return known;
            var made = new CraftRecipeStorage(GameLibrary.Instance.Recipes);
            Scene.Current.Provide(made);
            return made;
        }
    }

    private static List<string> Learned => SaveManager.Current?.CampaignSave?.UnlockedRecipes ?? [];

    /// <summary>What these things make; a recipe of its own comes before an enchantment.</summary>
    public ICraftRecipe? GetRecipeWithIngredients(IReadOnlyCollection<Item> items) =>
        GetRecipeWithCondition(recipe => recipe.IngredientsMatch(items)) ?? (ICraftRecipe?)GetGenericRecipe(items);

    public CraftRecipe? GetRecipeWithCondition(Func<CraftRecipe, bool> condition) => recipes.FirstOrDefault(condition);

    public List<CraftRecipe> GetRecipesWithCondition(Func<CraftRecipe, bool> condition) => [.. recipes.Where(condition)];

    public GenericRecipe? GetGenericRecipe(IReadOnlyCollection<Item> items) => _genericRecipes.Find(recipe => recipe.IngredientsMatch(items));

    public static GenericIngType GetItemGenericType(Item item) => item.ItemType switch
    {
        ItemType.Weapon or ItemType.Shield or ItemType.Armor when !item.IsCrafted => GenericIngType.Equipment,
        ItemType.CraftScroll => GenericIngType.Scroll,
        ItemType.CraftGem => GenericIngType.Charm,
        _ => GenericIngType.Result,
    };

    /// <summary>Whether the campaign knows how this is made.</summary>
    public bool HasBeenRevealed(Item? item) =>
        item is not null
        && GetRecipeWithCondition(recipe => recipe.Results.Contains(item)) is { } recipe
        && (Learned.Contains(recipe.Id) || (recipe.HexId.Length > 0 && Learned.Contains(recipe.HexId)));

    /// <summary>How the campaign makes exactly this.</summary>
    public CraftRecipe? GetKnownRecipe(Item item) =>
        GetRecipeWithCondition(recipe => !recipe.MultiResult && recipe.Results.Contains(item) && Learned.Contains(recipe.Id));

    /// <summary>How the campaign builds this piece; those in the room are no longer built.</summary>
    public CraftRecipe? GetKnownRecipe(Goodie piece) => GetRecipeWithCondition(recipe => recipe.ResultingGoodie == piece && Learned.Contains(recipe.Id));

    public ICraftRecipe? GetRecipeWithId(string id) =>
        GetRecipeWithCondition(recipe => recipe.Id == id) ?? (ICraftRecipe?)_genericRecipes.Find(recipe => recipe.Id == id);

    public ICraftRecipe? GetRecipeWithHexId(string id) => id.Length == 0 ? null : GetRecipeWithCondition(recipe => recipe.HexId == id);

    /// <summary>What every campaign knows from its start.</summary>
    public List<string> GetDefaultUnlocks() =>
    [
        .. _genericRecipes.Where(static recipe => recipe.StartUnlocked).Select(static recipe => recipe.Id),
        .. recipes.Where(static recipe => recipe.StartUnlocked).Select(static recipe => recipe.Id),
    ];

    /// <summary>One that the campaign could still learn, up to a level.</summary>
    public CraftRecipe? GetRandomLockedRecipe(int maxLevel) =>
        GetRecipesWithCondition(recipe => recipe.Level <= maxLevel && !Learned.Contains(recipe.Id)) is { Count: > 0 } locked ? Dice.Rules.Pick(locked) : null;

    /// <summary>A piece came into the room: what could only make it again is forgotten.</summary>
    public void RemoveGoodieBlockedRecipes(Goodie piece) => Forget(Learned, recipe => recipe.GoodieBlocksRecipe == piece);

    /// <summary>The same for all pieces, in what a campaign has learned.</summary>
    public void UpdateAllGoodieBlockedRecipes(List<string> learned) => Forget(learned, IsBlocked);

    public static bool IsBlocked(ICraftRecipe recipe) =>
        recipe.GoodieBlocksRecipe is { } piece && GoodieManager.Instance?.IsGoodieUnlocked(piece) == true;

    private void Forget(List<string> learned, Func<CraftRecipe, bool> which)
    {
        foreach (var recipe in recipes.Where(which))
            learned.Remove(recipe.Id);
    }
}
