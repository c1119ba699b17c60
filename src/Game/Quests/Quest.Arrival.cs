namespace FiveChairs.Game;

// What a quest does when the party gets somewhere.
public sealed partial class Quest
{
    public bool IsAtDestination => Journey.Current.Place == WherePlaceName;

    public bool IsAtDeliveryPlace => Journey.Current.Place == DeliveryPlaceName;

    /// <summary>The party is where the quest wants something done.</summary>
    public bool IsUnderWay => IsOpen && IsAtDestination;

    private bool IsOpen => QuestState == QuestState.Started || (QuestState == QuestState.Failed && Kind.IsMadeGood(this));

    /// <summary>The quest goes on elsewhere.</summary>
    public bool ShouldTravel => QuestState switch
    {
        QuestState.Completed => !IsAtDeliveryPlace,
        _ => IsOpen && !IsAtDestination,
    };

    /// <summary>The party has reached the end of its way, or looks around where it is.</summary>
    /// <returns>Whether the quest goes on by itself.</returns>
    public bool ArrivingAt(string place) => IsOpen && Kind.Arrive(this, place);

    /// <summary>The party passes through a place on its way.</summary>
    /// <returns>Whether it has to fight for the quest there.</returns>
    public bool PlaceHasBattle(string place) => QuestState == QuestState.Started && Kind.Pass(this, place);
}
