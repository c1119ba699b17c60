namespace FiveChairs.Game;

/// <summary>What is for everybody first, then what is for one class; the cheapest first, and of two that cost the same the one with more in it.</summary>
public sealed class BundleComparer : IComparer<StoreOffer>
{
    public int Compare(StoreOffer? x, StoreOffer? y) => (x, y) switch
    {
        (null, _) or (_, null) => Comparer<bool>.Default.Compare(x is not null, y is not null),
        _ => (x.IsCharacterKit, x.Price, -x.PercentageValue).CompareTo((y.IsCharacterKit, y.Price, -y.PercentageValue)),
    };
}
