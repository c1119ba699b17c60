namespace FiveChairs.Screens;

/// <summary>Nothing to see: an encounter happens at the table. Asked for, it goes on there.</summary>
public sealed class SecretEncounterScreen : Component
{
    public static ScreenRow Row =>
        new("Panel-SecretEncounter", ScreenList.ScreenDepth, static () => [new SecretEncounterScreen()], PanelStates.SecretEncounter);

    public override void Activated()
    {
        if (QuestBook.Current.CurrentSecretEncounter is not { } encounter)
            return;
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        encounter.UpdateQuestState();
    }
}
