namespace FiveChairs.Screens;

/// <summary>Everything that lets the table talk.</summary>
public static class TalkScreens
{
    /// <summary>The panels have to be there before the screens are counted.</summary>
    public static void AddTo(SceneObject root)
    {
        ScreenList.Add(root, NPCScreen.PanelName, ScreenList.ScreenDepth, new NPCScreen());
        ScreenList.Add(root, GoToNextChat.PanelName, ScreenList.HudDepth + 2, new GoToNextChat());
        root.Add(new ChatManager());
        root.Add(new CutsceneManager());
    }
}
