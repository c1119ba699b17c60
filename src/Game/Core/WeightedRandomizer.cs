/*
 * Walks the list until the running total of weights reaches a random share of their sum. Filters
 * shrink the very list that the constructor was given.
 */
namespace FiveChairs.Game;

/// <summary>Draws from candidates by their weight. Filters stay: each narrows the list further.</summary>
public sealed class WeightedRandomizer(List<WeightedRandomItem> weights)
{
    /// <returns>None when no candidate is left.</returns>
    public WeightedRandomItem? GetItem()
    {
        if (weights.Count == 0)
            return null;
        var threshold = weights.Sum(static candidate => candidate.Weight) * Dice.Rules.Share();
        var total = 0f;
        // Weights 1 and 3 with a share of 0.5 give threshold 2: the total 1 falls short, 4 reaches
        // it. Rounding can leave the total just short at the end, hence the fallback.
        return weights.Find(candidate => threshold <= (total += candidate.Weight)) ?? weights[0];
    }

    public void ApplyIncludeFilter(Predicate<WeightedRandomItem> filter) => weights.RemoveAll(candidate => !filter(candidate));

    public WeightedRandomItem? GetLegendaryItem()
    {
        ApplyIncludeFilter(static candidate => candidate.Thing is Item { IsLegendary: true });
        return GetItem();
    }

    public WeightedRandomItem? GetGreenItem()
    {
        ApplyIncludeFilter(static candidate => candidate.Thing is Item { IsGreen: true });
        return GetItem();
    }
}
