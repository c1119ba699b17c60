namespace FiveChairs.Screens;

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

    /// <summary>The chairs are free for the player's own party.</summary>
    [Setup("opening-end")]
    private static void ShowFreeChairs()
    {
        ShowOpening();
        Session.AfterFrames(static () => CutsceneManager.Instance?.Skip(), 1);
    }

    /// <summary>Four removal men have come for the chairs.</summary>
    [Setup("tutorial")]
    private static void ShowTutorial() => Begin("C1MQ00_Slay", GameManager.FirstPlace, level: 1);

    /// <summary>A party that knows it all is asked whether it wants the lesson.</summary>
    [Setup("tutorial-again")]
    private static void ShowTutorialAgain()
    {
        ReadTutorial(3);
        SaveManager.Instance.CampaignSave?.NewGamePlus = 1;
    }

    /// <summary>The first turn of the first fight.</summary>
    [Setup("tutorial-hint")]
    private static void ShowHint() => ReadTutorial(7);

    /// <summary>The die that shakes the poison off.</summary>
    [Setup("tutorial-die")]
    private static void ShowDie() => ReadTutorial(5);

    /// <summary>What the sign of a condition means.</summary>
    [Setup("tutorial-poison")]
    private static void ShowPoison() => ReadTutorial(4);

    /// <summary>A carrot takes a whole turn.</summary>
    [Setup("tutorial-food")]
    private static void ShowFood() => ReadTutorial(11, turns: 1);

    /// <summary>Where the carrot is.</summary>
    [Setup("tutorial-carrot")]
    private static void ShowCarrot()
    {
        ShowFood();
        Session.Run(OpenBag());

        static IEnumerator<Wait> OpenBag()
        {
            yield return Wait.Until(static () => Scene.Current.Root.FindNamed("UseItems button", hiddenToo: false) is { } bag && ButtonHints.Current.IsOn(bag));
            yield return Wait.Seconds(0.5f);
            ScreenHelper.Instance.Trigger(PanelStates.UseItem);
        }
    }

    /// <summary>A skill on loan.</summary>
    [Setup("tutorial-skill")]
    private static void ShowSkill() => ReadTutorial(11, turns: 2);

    /// <summary>Two rules for one thing.</summary>
    [Setup("tutorial-clash")]
    private static void ShowClash() => ReadTutorial(15, turns: 3);

    /// <summary>What the clash was can be read.</summary>
    [Setup("tutorial-end")]
    private static void ShowEnd() => ReadTutorial(16, turns: 3);

    private static void ReadTutorial(int lines, int turns = 0)
    {
        ShowTutorial();
        ScreenHelper.Instance.Run(Read(lines, turns));
    }

    /// <summary>Brannoc explains his first blow.</summary>
    [Setup("knight-battle")]
    private static void ShowKnight() => Begin("C3MQ07", "Place_BigTown");

    /// <summary>The beast of the last page stands before the game master.</summary>
    [Setup("last-page")]
    private static void ShowLastPage()
    {
        Begin("C6MQ01_Battle_FollowUp2", Journey.MenuPlace);
        Session.Run(Read(6));
    }

    // Agrees to everything, and hits whoever stands in front.
    private static IEnumerator<Wait> Read(int lines, int turns = 0)
    {
        while (lines > 0 || turns > 0)
        {
            yield return Wait.Seconds(0.2f);
            if (Scene.Current.Root.Child(ChatBalloonOption.ObjectName)?.Find<ChatBalloonOption>() is { Selection: < 0 } answers)
            {
                answers.SelectOption(0);
            }
            else if (ChatBalloon.Shown is not null && lines > 0)
            {
                yield return Wait.Seconds(0.3f);
                ChatManager.Instance?.GoToNextChat();
                ChatManager.Instance?.GoToNextChat(); // the first completes the line
                lines--;
            }
            else if (turns > 0 && Scene.Current.Find<PlayerBattleScreen>() is { IsChoosing: true }
                && MonsterManager.Current.GetFirstTargetableMonster() is { } foe)
            {
                Messenger.Send(new MessageChooseMonster(foe.SeatIndex));
                turns--;
                yield return Wait.Seconds(1);
            }
        }
    }

    internal static void Begin(string name, string place, int level = 10)
    {
        Session.CreateNewGame(0);
        Session.DelayedAction(
            () =>
            {
                foreach (var member in Party.Current.Players.Values)
                {
                    member.Level = level;
                    member.FullHeal();
                }

                ScreenHelper.Instance.Trigger(PanelStates.Background);
                Journey.Current.ChangePlace(place);
                if (GameLibrary.Instance.GetQuest(name)?.Copy() is not { } quest)
                    return;
                quest.QuestState = QuestState.Started;
                quest.InitialChatOver = true;
                QuestBook.Current.CurrentQuest = quest;
                quest.ArrivingAt(place);
            },
            1.5f);
    }
}
