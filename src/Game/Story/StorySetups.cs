namespace FiveChairs.Game;

/// <summary>Pictures of the story's scenes.</summary>
internal static class StorySetups
{
    private static GameManager Session => GameManager.Instance;

    /// <summary>A new campaign from its first word.</summary>
    [Setup("opening")]
    private static void ShowOpening() => Session.CreateNewGame(0, withOpening: true);

    /// <summary>The beast of the last page introduces itself.</summary>
    [Setup("opening-beast")]
    private static void ShowBeast()
    {
        ShowOpening();
        ScreenHelper.Instance.Run(Read(8));
    }

    /// <summary>Brannoc's first blow: the master tells how.</summary>
    [Setup("opening-fight")]
    private static void ShowOpeningFight()
    {
        ShowOpening();
        ScreenHelper.Instance.Run(Read(14));
    }

    /// <summary>Four removal men have come for the chairs.</summary>
    [Setup("tutorial")]
    private static void ShowTutorial() => Begin("C1MQ00_Slay", GameManager.FirstPlace, level: 1);

    /// <summary>The first turn of the first fight.</summary>
    [Setup("tutorial-hint")]
    private static void ShowHint() => ReadTutorial(7);

    /// <summary>The die that shakes the poison off.</summary>
    [Setup("tutorial-die")]
    private static void ShowDie() => ReadTutorial(5);

    private static void ReadTutorial(int lines)
    {
        ShowTutorial();
        ScreenHelper.Instance.Run(Read(lines));
    }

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
            yield return Wait.Until(static () => ChatBalloon.Shown is not null || Scene.Current.Root.Child(ChatBalloonOption.ObjectName) is not null);
            if (Scene.Current.Root.Child(ChatBalloonOption.ObjectName)?.Find<ChatBalloonOption>() is { Selection: < 0 } answers)
            {
                answers.SelectOption(0);
                yield return Wait.NextFrame;
                lines++;
                continue;
            }

            yield return Wait.Seconds(0.5f);
            ChatManager.Instance?.GoToNextChat();
            ChatManager.Instance?.GoToNextChat(); // the first completes the line
            yield return Wait.Seconds(0.2f);
        }
    }

    private static void Begin(string name, string place, int level = 10)
    {
        Session.CreateNewGame(0);
        Session.DelayedAction(
            () =>
            {
                foreach (var member in Session.Players.Values)
                {
                    member.Level = level;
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
