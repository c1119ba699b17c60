namespace FiveChairs.Game;

/// <summary>Keeping count of things, and lists of what happened once.</summary>
public static class CountingExtensions
{
    /// <summary>Adds to the count of a key, which may be new. The highest number stays the highest.</summary>
    public static void AddOrIncrement<TKey>(this IDictionary<TKey, int> counts, TKey key, int value) =>
        counts[key] = (int)Math.Min(int.MaxValue, (counts.TryGetValue(key, out var old) ? old : 0L) + value);

    /// <returns>False for an empty name and one that is in the list already.</returns>
    public static bool AddOnce(this List<string> names, string name)
    {
        if (name.Length == 0 || names.Contains(name))
            return false;
        names.Add(name);
        return true;
    }
}
