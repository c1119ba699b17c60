namespace FiveChairs.Game;

/// <summary>Pictures of the story's scenes.</summary>
internal static class StorySetups
{
    private static GameManager Session => GameManager.Instance;

    /// <summary>Brannoc explains his first blow.</summary>
    [Setup("knight-battle")]
    private static void ShowKnight() => Begin("C3MQ07", "Place_BigTown");

    /// <summary>The beast of the last page stands before the game master.</summary>
    [Setup("last-page")]
    private static void ShowLastPage()
    {
        Begin("C6MQ01_Battle_FollowUp2", GameManager.MenuPlace);
        Session.Run(Read(6));
    }

    private static IEnumerator<Wait> Read(int lines)
    {
        for (; lines > 0; lines--)
        {
            yield return Wait.Until(static () => ChatBalloon.Shown is not null);
            yield return Wait.Seconds(0.5f);
            ChatManager.Instance?.GoToNextChat();
            ChatManager.Instance?.GoToNextChat(); // the first completes the line
            yield return Wait.Seconds(0.2f);
        }
    }

    private static void Begin(string name, string place)
    {
        Session.CreateNewGame(0);
        Session.DelayedAction(
            () =>
            {
                foreach (var member in Session.Players.Values)
                {
                    member.Level = 10;
                    member.FullHeal();
                }

                ScreenHelper.Instance.Trigger(PanelStates.Background);
                Session.ChangePlace(place, true, false);
                if (GameLibrary.Instance.GetQuest(name)?.Copy() is not { } quest)
                    return;
                quest.QuestState = QuestState.Started;
                quest.InitialChatOver = true;
                Session.CurrentQuest = quest;
                quest.ArrivingAt(place);
            },
            1.5f);
    }
}
