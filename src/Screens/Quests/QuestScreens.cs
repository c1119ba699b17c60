/*
 * Adds the screens for choosing a quest, for following it and for secret encounters to the given
 * root, at the same depth.
 */
namespace FiveChairs.Screens;

/// <summary>The screens of quests and encounters.</summary>
public static class QuestScreens
{
    public static void AddTo(SceneObject root)
    {
        ScreenList.Add(root, "Panel-QuestCreate", ScreenList.ScreenDepth, new QuestCreateScreen());
        ScreenList.Add(root, "Panel-Quest", ScreenList.ScreenDepth, new QuestScreen());
        ScreenList.Add(root, "Panel-SecretEncounter", ScreenList.ScreenDepth, new SecretEncounterScreen());
    }
}
