namespace FiveChairs.Game;

/// <summary>Sells furniture for diamonds, level by level.</summary>
public interface IFurnitureStore
{
    static IFurnitureStore? Current => Scene.Current.Find<IFurnitureStore>();

    /// <param name="itemId">The piece's id in the store.</param>
    /// <param name="level">Counted from 1.</param>
    bool TryGetPrice(string itemId, int level, out int price);
}
