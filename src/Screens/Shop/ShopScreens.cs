namespace FiveChairs.Screens;

/// <summary>The screens of things: wearing, trading, keeping and making them.</summary>
public static class ShopScreens
{
    // Over the portraits; the purse stays in sight.
    internal const int Depth = 62;

    public static void AddTo(SceneObject root)
    {
        ScreenList.Add(root, "Panel-PlayerStash", Depth, new PlayerStash());
        ScreenList.Add(root, "Panel-NewShop", Depth, new NewShopScreen());
        ScreenList.Add(root, "Panel-MallScreen", Depth, new MallScreen());
        ScreenList.Add(root, "Panel-Crafting", Depth, new CraftingScreen());
        // For those who play at a desk.
        ScreenList.Add(root, "Panel-NewShopWide", Depth, new NewShopScreenWide());
        ScreenList.Add(root, "Panel-CraftingWide", Depth, new CraftingScreen());
    }
}
