namespace FiveChairs.Screens;

/// <summary>The screens of the party: making and changing members, seating them, and what is known of each.</summary>
public static class PartyScreens
{
    // Over the portraits; the purse stays in sight.
    private const int SheetDepth = 62;

    public static void AddTo(SceneObject root)
    {
        ScreenList.Add(root, "Panel-Tavern", ScreenList.ScreenDepth, new TavernScreen());
        ScreenList.Add(root, "Panel-PlayerSheet", SheetDepth, new PlayerSheet());
        ScreenList.Add(root, "Panel-PlayerSheetWide", SheetDepth, new PlayerSheetWide());
        ScreenList.Add(root, "Panel-NewPlayer", SheetDepth, new NewPlayerScreen());
    }
}
