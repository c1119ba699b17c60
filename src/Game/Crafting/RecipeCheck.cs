/*
 * Adds the rules for recipes to a content check. AddTo builds one table of things by name, which
 * serves both the test of names and Problems, which looks at a single recipe. Doubles and Teachers
 * compare across recipes, quests and places, so they load these themselves. Findings are yielded,
 * not thrown, so one recipe can be reported for several reasons.
 */
namespace FiveChairs.Game;

/// <summary>The rules that recipes keep in content.</summary>
public sealed class RecipeCheck(ContentFolder content)
{
    public ContentCheck AddTo(ContentCheck check)
    {
        // ToDictionary throws on a repeated key, so only the first thing of each name goes in.
        var byName = GameLibrary.ThingsIn(content).DistinctBy(static item => item.Name).ToDictionary(static item => item.Name);
        return check
            .Names(CraftRecipe.ItemNames, byName.ContainsKey)
            .Things<CraftRecipe>("recipes", recipe => Problems(recipe, byName))
            .Rule(Doubles)
            .Rule(Teachers);
    }

    private static IEnumerable<string> Problems(CraftRecipe recipe, Dictionary<string, Item> items)
    {
        if (recipe.IngredientNames.Count is < Workshop.FewestParts or > Workshop.MostParts)
            yield return $"is made of {recipe.IngredientNames.Count} things, must be {Workshop.FewestParts} to {Workshop.MostParts}";
        // True when both are empty or both are filled, since the two comparisons with zero then
        // agree.
        if (recipe.ResultNames.Count == 0 == (recipe.ResultingGoodieName.Length == 0))
            yield return "must make either items or a piece of furniture";
        if (recipe.IngredientNames.Exists(name => items.GetValueOrDefault(name) is { } part && !Workshop.Takes(part)))
            yield return "is made of something unique or an instrument, which the workbench refuses";

        // Else the merchant would pay for the party's handicraft, for ever: also when it haggles as well as one can.
        var cost = Workshop.Cost + ((1 - Party.MostShopDiscount) * recipe.IngredientNames.Sum(name => items.GetValueOrDefault(name)?.BasePrice ?? 0));
        foreach (var name in recipe.ResultNames)
        {
            // A name without a thing is skipped here, and as a part it added 0 to the cost.
            // Breaking even passes; only a higher sale is reported.
            if (items.GetValueOrDefault(name) is { CannotBeSold: false } made
                && (1 + Party.MostSellingBonus) * MathF.Pow(made.BasePrice, Item.SellPower) > cost)
                yield return $"\"{name}\" could be sold for more than its making costs";
        }
    }

    /// <summary>
    /// Sorting makes the order of parts irrelevant: "b, a" and "a, b" both become "a+b", while a
    /// part used twice stays in twice. The first recipe of a group passes, and each later one is
    /// reported against it.
    /// </summary>
    private IEnumerable<ContentProblem> Doubles() =>
        from same in content.Load<CraftRecipe>("recipes").GroupBy(static recipe => string.Join('+', recipe.IngredientNames.Order(StringComparer.Ordinal)))
        from later in same.Skip(1)
        select content.Problem(later, $"is made of the same things as \"{same.First().Name}\"");

    // Quests and secrets teach recipes by name.
    private IEnumerable<ContentProblem> Teachers()
    {
        var known = content.Load<CraftRecipe>("recipes").Select(static recipe => recipe.Name).ToHashSet();
        foreach (var quest in content.Load<Quest>("quests").Where(quest => quest.UnlockRecipe.Length > 0 && !known.Contains(quest.UnlockRecipe)))
            yield return content.Problem(quest, $"recipe \"{quest.UnlockRecipe}\" is not in content/recipes", quest.UnlockRecipe);
        foreach (var place in content.Load<Place>("places"))
        {
            // The parameter is looked up as a recipe name only for secrets of this type.
            foreach (var secret in place.Secrets.Where(secret => secret.Type == Secret.SecretType.recipe && !known.Contains(secret.Parameter)))
                yield return content.Problem(place, $"recipe \"{secret.Parameter}\" is not in content/recipes", secret.Parameter);
        }
    }
}
