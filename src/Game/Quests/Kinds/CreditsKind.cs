namespace FiveChairs.Game;

/// <summary>The end of the campaign: the names roll.</summary>
public sealed class CreditsKind : QuestKind
{
    private const float WaitSeconds = 0.5f;

    public override void GoToBeginning(Quest quest) => Journey.Current.ChangePlace(quest.WherePlaceName, true, false);

    public override void Begin(Quest quest) => quest.Run(OpenCredits());

    public override void Resume(Quest quest) => Begin(quest);

    private static IEnumerator<Wait> OpenCredits()
    {
        yield return Wait.Seconds(WaitSeconds);
        yield return Wait.Until(static () => !ITable.IsPlaceChanging);
        if (TableState.Current is { IsAvailable: true })
            IScreens.Current?.Trigger(PanelStates.Credits);
    }
}
