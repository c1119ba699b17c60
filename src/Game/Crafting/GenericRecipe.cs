namespace FiveChairs.Game;

/// <summary>A kind of ingredient.</summary>
public enum GenericIngType
{
    /// <summary>Something to wear that nobody has improved yet.</summary>
    Equipment = 0,

    Scroll = 1,

    Charm = 2,

    /// <summary>Improved already, or nothing that could be.</summary>
    Result = 3,
}

/// <summary>Enchants whatever is put in: a piece of equipment, a scroll, and perhaps a charm.</summary>
public sealed class GenericRecipe(string id, params IReadOnlyList<GenericIngType> genericIngredients) : ICraftRecipe
{
    private List<Item> _ingredients = [];
    private Item? _resultingItem;

    public string Id => id;

    public IReadOnlyList<GenericIngType> GenericIngredients => genericIngredients;

    public bool StartUnlocked => true;

    public int Level => 0;

    public bool MultiResult => false;

    public Goodie? ResultingGoodie => null;

    public Goodie? GoodieBlocksRecipe => null;

    /// <summary>The things that were put in, else the first fitting ones of the party's bag; none when it lacks a kind.</summary>
    public List<Item> Ingredients
    {
        get
        {
            if (_ingredients.Count > 0)
                return _ingredients;
            var bag = Bag.Current.ItemInventory.Keys;
            List<Item> found = [.. GenericIngredients.Select(type => bag.FirstOrDefault(item => ItemMatchesGenericType(item, type))).OfType<Item>()];
            return found.Count == GenericIngredients.Count ? found : [];
        }
    }

    public Item? ResultingItem => _ingredients.Count > 0 ? _resultingItem ??= Make(_ingredients) : Make(Ingredients);

    /// <summary>Sets what it works with; null forgets it.</summary>
    public void SetIngredients(IEnumerable<Item>? items)
    {
        _resultingItem = null;
        _ingredients = [.. items ?? []];
    }

    /// <summary>Whether these are one thing of each kind and nothing else.</summary>
    public bool IngredientsMatch(IReadOnlyCollection<Item> items)
    {
        if (items.Count != GenericIngredients.Count)
            return false;
        List<GenericIngType> kinds = [.. items.Select(CraftRecipeStorage.GetItemGenericType)];
        return GenericIngredients.All(kinds.Remove);
    }

    public static bool ItemMatchesGenericType(Item item, GenericIngType type) => type switch
    {
        GenericIngType.Equipment => item is { IsEquippable: true, ItemType: not ItemType.Trinket, RawEnchantmentLevel: 0, IsCrafted: false, IsUnique: false },
        GenericIngType.Scroll => item.ItemType == ItemType.CraftScroll,
        GenericIngType.Charm => item.ItemType == ItemType.CraftGem,
        _ => false,
    };

    /// <summary>An enchanted copy of the piece among them; none when something is missing.</summary>
    public Item? Make(IReadOnlyCollection<Item> ingredients)
    {
        var piece = ingredients.FirstOrDefault(static item => item.ItemType is not (ItemType.CraftScroll or ItemType.CraftGem));
        var scroll = ingredients.FirstOrDefault(static item => item.ItemType == ItemType.CraftScroll);
        if (piece is null || scroll is null || ingredients.Count != GenericIngredients.Count)
            return null;
        var charm = ingredients.FirstOrDefault(static item => item.ItemType == ItemType.CraftGem);
        return piece.GetCopyWithModifiers(charm?.Name ?? "", scroll.RawEnchantmentLevel);
    }
}
