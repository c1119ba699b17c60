namespace FiveChairs.Game;

/// <summary>Picks by the dice of the rules.</summary>
public static class RandomChoice
{
    extension<T>(IReadOnlyList<T> list)
    {
        /// <returns>-1 for an empty list.</returns>
        public int GetRandomIndex() => list.Count == 0 ? -1 : Dice.Rules.Next(0, list.Count);

        /// <returns>The default for an empty list.</returns>
        public T? GetRandomItem() => list.Count == 0 ? default : Dice.Rules.Pick(list);

        /// <summary>One of those that match, or the default.</summary>
        public T? FindRandomItem(Func<T, bool> predicate) => list.Where(predicate).ToList().GetRandomItem();

        /// <summary>Where <see cref="FindRandomItem"/>'s pick stands first, or -1.</summary>
        public int FindRandomIndex(Func<T, bool> predicate) =>
            list.Where(predicate).ToList() is { Count: > 0 } matching ? list.ToList().IndexOf(matching[matching.GetRandomIndex()]) : -1;

        /// <summary>A new list in random order.</summary>
        public List<T> Randomize() => [.. list.OrderBy(static _ => Dice.Rules.Share())];

        /// <summary>Up to this many, each at most once.</summary>
        public List<T> GetRandomItems(int count) => [.. list.Randomize().Take(count)];
    }
}
