namespace FiveChairs.Game;

/// <summary>Quests that are done when there is enough of something.</summary>
public abstract class CountedKind : QuestKind
{
    public override bool IsCounted => true;

    public override bool Arrive(Quest quest, string place)
    {
        quest.QuestAlert |= quest.IsAtDestination;
        return false;
    }

    public override IEnumerable<string> Problems(Quest quest, ContentFolder content, TextFolder texts)
    {
        if (quest.HowMany < 1)
            yield return $"howMany is {quest.HowMany}, must be 1 or more";
    }

    /// <summary>The party goes and fights those who live there.</summary>
    protected static QuestTask Hunt(string textKey, string? what) =>
        new(textKey, what, Journey.Current.CurrentPlace is { Elements.CanBattle: true } ? PanelStates.CreateBattleMenu : null, "Quest_Battle_Button");
}
