namespace FiveChairs.Game;

// How far the party is with a quest.
public sealed partial class Quest
{
    private Routine? _bell;
    private bool _isRetry;
    private bool _wasLeft; // the game was, and what there is to say now may have begun before that

    /// <summary>A change makes the quest ask for attention; a start also explains it.</summary>
    public QuestState QuestState
    {
        get;
        set
        {
            field = value;
            if (!IsCurrent)
                return;
            (QuestAlert, _wasLeft) = (true, false);
            if (value != QuestState.Started)
                return;
            InitialChatOver = false;
            ShowChatAndUpdateQuestState();
        }
    }

    /// <summary>There is news that the party hasn't looked at.</summary>
    public bool QuestAlert
    {
        get;
        set
        {
            field = value;
            if (value && IsCurrent && _bell is not { IsDone: false })
                _bell = Run(QuestUpdateAlert());
        }
    }

    /// <summary>They can be told here: how it went is told where it was done.</summary>
    public bool HasNewsHere => QuestAlert && QuestState != QuestState.Restart && (QuestState != QuestState.Completed || IsAtDestination);

    /// <summary>What there was to say at its beginning was said.</summary>
    public bool InitialChatOver { get; set; }

    /// <summary>UTC.</summary>
    public DateTime StartTime { get; set; }

    /// <summary>How often the party was beaten meanwhile.</summary>
    public int NumPartyDeaths { get; set; }

    /// <summary>False while the opening talk of a scene holds it up.</summary>
    public bool AllowQuestProceed => Kind.MayProceed(this);

    /// <summary>The party sets out, or tries again.</summary>
    public void Startup()
    {
        _isRetry = QuestState == QuestState.Failed;
        StartTime = Clock.Current.UtcNow;
        EndChatShown = false;
        (CurrentHowMany, HalfwayOver, FightsWon, HasRun, Promised) = (0, false, 0, false, default);
        if (UnlockRecipe.Length > 0)
            Journey.Current.AddRecipeUnlocked(UnlockRecipe);
        UpdateCollectibleCount();
        StatsCenter.StartedQuest(this);
        if (Name == "C1MQ01_Slay")
            StatsCenter.StartProcess("first_quest_start");
        else if (Name == "C1MQ02_Slay")
            StatsCenter.StartProcess("second_quest_start");
        QuestState = QuestState.Started; // last: with nothing to say, the quest goes on at once
        Kind.Begin(this);
    }

    /// <summary>A saved campaign goes on. Whatever the quest had to say waits until the party asks.</summary>
    public void Restartup()
    {
        (QuestAlert, _wasLeft) = (true, true);
        Kind.Resume(this);
        RaiseFallen();
    }

    /// <summary>Nothing is left to do: the party hands over what it brought.</summary>
    public void QuestCompleteAndDelivered()
    {
        QuestState = QuestState.Delivered;
        Kind.HandOver(this);
        Journey.Current.CurrentPlace?.EnableQuestDependentBgAnimation(Name);
    }

    // Where its last words raise everybody, nobody lies at the table before they are said, and asks for gold.
    private void RaiseFallen()
    {
        if (QuestState == QuestState.Delivered && !EndChatShown && Lines("End").Exists(static line => line.Sign == Chat.RaisesAll))
            RaiseAll();
    }

    private static void RaiseAll()
    {
        foreach (var fallen in Party.Current.AllPlayers.Where(static member => member.IsDead).ToList())
            fallen.Resurrect(100);
    }

    // It rings when nobody is busy with anything else.
    private static IEnumerator<Wait> QuestUpdateAlert()
    {
        yield return Wait.Until(static () => IScreens.Current is not { CurrentPanelState: not PanelStates.Background });
        MediaLibrary.PlayGainGoldSound();
    }
}
