namespace FiveChairs.Game;

/// <summary>Recipes by how many of their parts are missing, or by the name of what they make. Enchantments always come first.</summary>
public sealed class RecipeOrder(bool byParts, bool isAscending) : Comparer<RecipeOrder.Key>
{
    public override int Compare(Key? x, Key? y)
    {
        if (x is null || y is null)
            return (x is null ? 0 : 1) - (y is null ? 0 : 1);
        if (x.Rank != y.Rank)
            return x.Rank.CompareTo(y.Rank);
        var sign = isAscending ? 1 : -1;
        var order = byParts ? sign * x.Missing.CompareTo(y.Missing) : 0;
        if (order == 0 && byParts)
            order = -sign * x.Parts.CompareTo(y.Parts);
        if (order == 0)
            order = sign * string.Compare(x.Result, y.Result, StringComparison.CurrentCulture);
        return order != 0 ? order : string.CompareOrdinal(x.Id, y.Id);
    }

    /// <summary>What counts about a learned recipe; there is none for an id that nobody knows any more, which goes last.</summary>
    public sealed class Key(string id, ICraftRecipe? recipe)
    {
        public string Id => id;

        public ICraftRecipe? Recipe => recipe;

        internal int Rank { get; } = recipe switch { null => 2, GenericRecipe => 0, _ => 1 };

        internal int Missing { get; } = recipe is null or GenericRecipe ? 0 : Workshop.CountMissing(recipe);

        internal int Parts { get; } = recipe is null or GenericRecipe ? 0 : recipe.Ingredients.Count;

        internal string Result { get; } = recipe switch
        {
            null or GenericRecipe => "",
            { ResultingGoodie: { } piece } => piece.TranslatedName,
            CraftRecipe { Results: [var first, ..] } => first.ItemName(1),
            _ => "",
        };
    }
}
