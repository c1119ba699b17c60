namespace FiveChairs.Game;

/// <summary>Two or three things that make one item, one of several, or a piece of furniture.</summary>
public sealed class CraftRecipe : ICraftRecipe, INamed
{
    private List<Item> _ingredients = [];

    /// <summary>Its id.</summary>
    public string Name { get; set; } = "";

    public string Id => Name;

    /// <summary>What old saves call it.</summary>
    [Authored]
    public string HexId { get; set; } = "";

    [Authored("startsUnlocked")]
    public bool StartUnlocked { get; set; }

    [Authored]
    public int Level { get; set; } = 1;

    /// <summary>With several, one of them is drawn.</summary>
    [Authored("makes"), Refers(ItemNames)]
    public List<string> ResultNames { get; set; } = [];

    [Authored("makesFurniture"), Refers("furniture")]
    public string ResultingGoodieName { get; set; } = "";

    [Authored("of"), Refers(ItemNames)]
    public List<string> IngredientNames { get; set; } = [];

    /// <summary>Its parts by name, for whoever has to get them. What any merchant has is named alone: nobody has to buy the rest.</summary>
    public string Needs
    {
        get
        {
            var missing = Parts.Select(static part => (part.Item, Count: part.Count - Workshop.CountOwned(part.Item)))
                .Where(static part => part.Count > 0)
                .ToList();
            return missing.Count > 0 && missing.TrueForAll(static part => part.Item is { HideOnStore: false, SoldAt: SoldAtShop.All })
                ? Texts.Current.Get("Crafting_NeedsSold", parameters: Named(missing))
                : Texts.Current.Get("Crafting_Needs", parameters: PartNames);
        }
    }

    public string PartNames => Named(Parts);

    private IEnumerable<(Item Item, int Count)> Parts => _ingredients.GroupBy(static part => part).Select(static part => (part.Key, part.Count()));

    private static string Named(IEnumerable<(Item Item, int Count)> parts) =>
        Helper.Listed(parts.Select(static part => part.Count > 1 ? $"{part.Item.ItemName(1)} × {part.Count}" : part.Item.ItemName(1)));

    [Authored("notWith"), Refers("furniture")]
    public string GoodieBlocksRecipeName { get; set; } = "";

    /// <summary>Things, charms and charm stones: all that the workbench takes.</summary>
    public const string ItemNames = "items, charms or charm-stones";

    public List<Item> Results { get; private set; } = [];

    public List<Item> Ingredients => [.. _ingredients];

    public bool MultiResult => Results.Count > 1;

    public Item? ResultingItem => MultiResult ? Dice.Rules.Pick(Results) : Results.FirstOrDefault();

    public Goodie? ResultingGoodie { get; private set; }

    public Goodie? GoodieBlocksRecipe { get; private set; }

    /// <summary>Whether exactly these make it, in any order.</summary>
    public bool IngredientsMatch(IReadOnlyCollection<Item> other)
    {
        if (other.Count != _ingredients.Count)
            return false;
        List<Item> left = [.. other];
        return _ingredients.TrueForAll(left.Remove);
    }

    public void RestoreReferences(GameLibrary library)
    {
        Results = [.. ResultNames.Select(library.FindItem).OfType<Item>()];
        _ingredients = [.. IngredientNames.Select(library.FindItem).OfType<Item>()];
        ResultingGoodie = FindPiece(ResultingGoodieName);
        GoodieBlocksRecipe = FindPiece(GoodieBlocksRecipeName);

        Goodie? FindPiece(string name) => name.Length == 0 ? null : library.Goodies.Find(piece => piece.Name == name);
    }
}
