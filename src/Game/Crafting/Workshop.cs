namespace FiveChairs.Game;

/// <summary>
/// The workbench: makes one thing of two or three, enchants, or builds furniture. It takes whatever is laid on it; that way the campaign
/// learns new recipes.
/// </summary>
public static partial class Workshop
{
    /// <summary>Gold for each try, whatever comes of it.</summary>
    public const int Cost = 300;

    public const int FewestParts = 2;
    public const int MostParts = 3;

    private static CraftRecipeStorage Table => CraftRecipeStorage.Instance;

    /// <summary>What is unique, and instruments, are too good for it.</summary>
    public static bool Takes(Item item) => item is { IsUnique: false, IsInstrument: false };

    /// <summary>Nobody can wear or eat it, but the workbench needs it. Not what is only to be sold, or brought to somebody.</summary>
    public static bool IsPart(Item item) => item is { IsEquippable: false, ItemType: not ItemType.Usable }
        && (item.ItemType != ItemType.Ingredient || GameLibrary.Instance.Recipes.Exists(recipe => recipe.IngredientNames.Contains(item.Name)));

    /// <summary>
    /// Whether the bag has room for what comes of these; who doesn't know yet what that is needs an empty place. Whoever takes parts from
    /// the stash gets it there.
    /// </summary>
    public static bool HasRoomFor(IReadOnlyCollection<Item> parts)
    {
        var recipe = Table.GetRecipeWithIngredients(parts);
        if (recipe is { ResultingGoodie: not null } || !Bag.Current.InventoryFull)
            return true;
        var bag = Bag.Current.ItemInventory;
        if (Knows(recipe) && recipe is { MultiResult: false } && Result(recipe, parts) is { } made && bag.ContainsKey(made))
            return true;
        return parts.GroupBy(static part => part).Any(part => bag.GetValueOrDefault(part.Key) <= part.Count());
    }

    /// <summary>Tries to make something of these. Gold, things, recipes and counted deeds change in one moment.</summary>
    /// <returns>Null when nobody even tried: the gold or the parts are gone.</returns>
    public static Work? Make(IReadOnlyCollection<Item> parts)
    {
        if (parts.Count < FewestParts || !IsOwned(parts) || !Purse.Current.SpendGold(Cost))
            return null;
        var recipe = Table.GetRecipeWithIngredients(parts);
        var isKnown = Knows(recipe);
        if (recipe is not null && CraftRecipeStorage.IsBlocked(recipe))
            recipe = null;
        var work = new Work(recipe is null ? null : Result(recipe, parts), recipe?.ResultingGoodie);
        StatsCenter.CraftedItem(work.Item, work.Piece, isKnown, Cost);
        if (work.HasFailed)
            return work;
        foreach (var part in parts)
        {
            Take(part);
            StatsCenter.Item(part, "crafting", true);
        }

        if (work.Item is { } item)
        {
            StatsCenter.Item(item, "crafting", false);
            StatsCenter.PartyGainedNewItem(item, 1);
            if (item == QuestBook.Current.CurrentQuest?.ItemToMake && Bag.Current.MakeRoomFor(item) is { } left)
                Bag.Current.TellOfRoomMade([left]);
            Bag.Current.AddItemToInventory(item, 1);
            Journey.Current.AddRecipeUnlocked(recipe?.Id ?? "");
        }

        if (work.Piece is { } piece)
            Furnish(piece);
        return work;
    }

    private static bool IsOwned(IEnumerable<Item> parts) => parts.GroupBy(static part => part).All(static part => CountOwned(part.Key) >= part.Count());

    private static void Take(Item part)
    {
        if (Bag.Current.ItemInventory.ContainsKey(part))
            Bag.Current.RemoveItemFromInventory(part, 1);
        else
            Bag.Current.RemoveItemFromStash(part, 1);
    }

    // Luck decides anew each time.
    private static Item? Result(ICraftRecipe recipe, IReadOnlyCollection<Item> parts) =>
        recipe is GenericRecipe enchantment ? enchantment.Make(parts) : recipe.ResultingItem;

    private static void Furnish(Goodie piece)
    {
        StatsCenter.UnlockedGoodie(piece);
        Table.RemoveGoodieBlockedRecipes(piece);
        if (SaveManager.Shared?.Goodies is { } saved)
        {
            saved.UnlockedGoodies.AddOnce(piece.Name);
            // A level that was bought stays.
            saved.GoodieLevels[piece.Name] = Math.Max(1, saved.GoodieLevels.GetValueOrDefault(piece.Name));
        }

        GoodieManager.Instance?.SetGoodieActive(piece);
    }
}

/// <summary>What came of a try at the workbench.</summary>
public sealed record Work(Item? Item, Goodie? Piece)
{
    /// <summary>These things make nothing. They are still there.</summary>
    public bool HasFailed => Item is null && Piece is null;
}
