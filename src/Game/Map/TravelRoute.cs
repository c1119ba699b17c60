namespace FiveChairs.Game;

/// <summary>A whole journey and what it costs in gold. Without hops there is no way.</summary>
public sealed record TravelRoute(IReadOnlyList<TravelPath> Path)
{
    public static readonly TravelRoute None = new([]);

    public int Price { get; } = Fare.Of(Path);

    public bool IsWay => Path.Count > 0;
}
