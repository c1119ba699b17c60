namespace FiveChairs.Game;

/// <summary>The loot chest that costs nothing, once in a while.</summary>
public interface IFreeChest
{
    static IFreeChest? Current => Scene.Current.Find<IFreeChest>();

    /// <summary>It waits to be opened.</summary>
    bool IsReady { get; }
}
