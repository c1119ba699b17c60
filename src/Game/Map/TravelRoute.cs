namespace FiveChairs.Game;

/// <summary>A whole journey and what it costs in gold. Without hops there is no way.</summary>
public sealed record TravelRoute(IReadOnlyList<TravelPath> Path, int Price)
{
    public static readonly TravelRoute None = new([], 0);

    public bool IsWay => Path.Count > 0;
}
