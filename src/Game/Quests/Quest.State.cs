namespace FiveChairs.Game;

// How far the party is with a quest.
public sealed partial class Quest
{
    private Routine? _bell;
    private bool _isRetry;

    /// <summary>A change makes the quest ask for attention; a start also explains it.</summary>
    public QuestState QuestState
    {
        get;
        set
        {
            field = value;
            if (!IsCurrent)
                return;
            QuestAlert = true;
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

    /// <summary>What there was to say at its beginning was said.</summary>
    public bool InitialChatOver { get; set; }

    /// <summary>UTC.</summary>
    public DateTime StartTime { get; set; }

    /// <summary>How often the party was beaten meanwhile.</summary>
    public int NumPartyDeaths { get; set; }

    /// <summary>False while the opening talk of a scene holds it up.</summary>
    public bool AllowQuestProceed => QuestType != QuestType.CutScene || QuestState == QuestState.Delivered || InitialChatOver
        || ITalk.Current is not { IsInChat: true };

    private bool TeleportToWhereAtStart => QuestType == QuestType.Credits
        || (QuestType == QuestType.Dungeon && GameManager.Instance.CurrentPlace is { IsDungeon: true });

    /// <summary>The party sets out, or tries again.</summary>
    public void Startup()
    {
        _isRetry = QuestState == QuestState.Failed;
        StartTime = Clock.Current.UtcNow;
        EndChatShown = false;
        CurrentHowMany = 0;
        if (UnlockRecipe.Length > 0)
            GameManager.Instance.AddRecipeUnlocked(UnlockRecipe);
        UpdateCollectibleCount();
        StatsCenter.StartedQuest(this);
        if (Name == "C1MQ01_Slay")
            StatsCenter.StartProcess("first_quest_start");
        else if (Name == "C1MQ02_Slay")
            StatsCenter.StartProcess("second_quest_start");
        QuestState = QuestState.Started; // last: with nothing to say, the quest goes on at once
        if (QuestType == QuestType.Credits)
            Run(OpenCredits());
    }

    /// <summary>A saved campaign goes on. Whatever the quest had to say waits until the party asks.</summary>
    public void Restartup()
    {
        QuestAlert = true;
        if (QuestType == QuestType.CutScene && QuestState == QuestState.Started && What == "outro")
            ICutScenes.Current?.Play(this);
        else if (QuestType == QuestType.Credits)
            Run(OpenCredits());
    }

    /// <summary>Nothing is left to do: the party hands over what it brought.</summary>
    public void QuestCompleteAndDelivered()
    {
        QuestState = QuestState.Delivered;
        if (HasItem && !KeepCollectedItems && Item is { } brought)
            GameManager.Instance.RemoveItemFromInventory(brought, HowMany);
        GameManager.Instance.CurrentPlace?.EnableQuestDependentBgAnimation(Name);
    }

    private void GoToBeginning()
    {
        // Only a quest that leads from one dungeon into the next needs a new one, even in the same place.
        if (TeleportToWhereAtStart)
            GameManager.Instance.ChangePlace(WherePlaceName, true, QuestType == QuestType.Dungeon);
        else
            GameManager.Instance.ChangePlace(OriginPlaceName, true, false);
    }

    // It rings when nobody is busy with anything else.
    private static IEnumerator<Wait> QuestUpdateAlert()
    {
        yield return Wait.Until(static () => IScreens.Current is not { CurrentPanelState: not PanelStates.Background });
        MediaLibrary.PlayGainGoldSound();
    }

    private static IEnumerator<Wait> OpenCredits()
    {
        yield return Wait.Seconds(0.5f);
        yield return Wait.Until(static () => !ITable.IsPlaceChanging);
        if (TableState.Current is { IsAvailable: true })
            IScreens.Current?.Trigger(PanelStates.Credits);
    }
}
