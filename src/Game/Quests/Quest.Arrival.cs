namespace FiveChairs.Game;

// What a quest does when the party gets somewhere.
public sealed partial class Quest
{
    public bool IsAtDestination => GameManager.Instance.Place == WherePlaceName;

    public bool IsAtDeliveryPlace => GameManager.Instance.Place == DeliveryPlaceName;

    /// <summary>The party is where the quest wants something done.</summary>
    public bool IsUnderWay => QuestState == QuestState.Started && IsAtDestination;

    /// <summary>The quest goes on elsewhere.</summary>
    public bool ShouldTravel => QuestState switch
    {
        QuestState.Completed => !IsAtDeliveryPlace,
        QuestState.Started => !IsAtDestination,
        _ => false,
    };

    /// <summary>The party has reached the end of its way, or looks around where it is.</summary>
    /// <returns>Whether the quest goes on by itself.</returns>
    public bool ArrivingAt(string place)
    {
        if (QuestState != QuestState.Started)
            return false;
        switch (QuestType)
        {
            case QuestType.Travel:
                return ArriveByTravel(place);
            case QuestType.Slay or QuestType.Collect or QuestType.Craft:
                QuestAlert |= IsAtDestination;
                return false;
            case QuestType.Rescue or QuestType.Battle or QuestType.Waves:
                return IsAtDestination && StartBattle(place);
            case QuestType.Escort or QuestType.Deliver:
                return StartBattle(place);
            case QuestType.Bribe:
                return IsAtDestination && Pay();
            case QuestType.CutScene:
                if (IsAtDestination && !GameManager.Instance.IsInCutScene) // whoever asks again is in it already
                    ICutScenes.Current?.Play(this);
                return IsAtDestination;
            case QuestType.Option:
                QuestState = QuestState.Completed;
                ShowChatAndUpdateQuestState();
                return false;
            default:
                return false;
        }
    }

    /// <summary>The party passes through a place on its way.</summary>
    /// <returns>Whether it has to fight for the quest there.</returns>
    public bool PlaceHasBattle(string place) => QuestState == QuestState.Started && QuestType switch
    {
        QuestType.Escort or QuestType.Deliver => StartBattle(place),
        QuestType.Rescue or QuestType.Battle or QuestType.Waves => IsAtDestination && StartBattle(place),
        _ => false,
    };

    private bool ArriveByTravel(string place)
    {
        var isDelivered = place == DeliveryPlaceName && FollowUpName.Length > 0;
        if (IsAtDestination)
        {
            if (isDelivered)
                QuestAlert = true; // the party still has to report
            else
                QuestState = QuestState.Completed;
            return true;
        }

        if (isDelivered)
            QuestCompleteAndDelivered();
        return isDelivered;
    }

    private bool Pay()
    {
        if (GameManager.Instance.SpendGold(HowMany))
        {
            StatsCenter.PartyUsedGold(new(HowMany, "quest_reward", Name, 1));
            QuestCompleteAndDelivered();
            return true;
        }

        IDialogs.Current?.Tell(new(Texts.Current.Get("Quest_Bribe_NotEnoughGold_Title"), Texts.Current.Get("Quest_Bribe_NotEnoughGold")));
        QuestState = QuestState.Failed;
        return false;
    }
}
