/*
 * Keeps three shop services and provides two of them to the current scene.
 */
namespace FiveChairs.Game;

// Here: what diamonds buy.
public sealed partial class BackendManager
{
    public FurnitureStore Furniture { get; } = new();

    /// <summary>
    /// Built from Timers on first read, then kept.
    /// </summary>
    public GachaService Chests => field ??= new(Timers);

    public VipService Vip { get; } = new();

    private void ProvideGoods()
    {
        Scene.Current.Provide<IFurnitureStore>(Furniture);
        Scene.Current.Provide<IFreeChest>(Chests);
    }
}
