namespace FiveChairs.Game;

/// <summary>Everything that lets the table talk.</summary>
public static class TalkScreens
{
    /// <summary>The panels have to be there before the screens are counted.</summary>
    public static void AddTo(SceneObject root)
    {
        root.Add(new SceneObject(NPCscreen.PanelName, new Panel { Depth = ScreenList.ScreenDepth }, new NPCscreen()) { Active = false });
        root.Add(new SceneObject(GoToNextChat.PanelName, new Panel { Depth = ScreenList.HudDepth + 2 }, new GoToNextChat()) { Active = false });
        root.Add(new ChatManager());
        root.Add(new CutsceneManager());
    }
}
