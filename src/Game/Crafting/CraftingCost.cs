namespace FiveChairs.Game;

/// <summary>What each attempt at the workbench costs, whatever comes of it.</summary>
public static class CraftingCost
{
    public const int Gold = 300;
}
