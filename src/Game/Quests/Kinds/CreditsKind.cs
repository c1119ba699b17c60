/*
 * Opens the credits from a routine that Begin starts and Resume starts from the top again. It
 * waits a moment and until no change of place is going on, shows the reward if there is one and a
 * screen for it, and then calls up the credits.
 */
namespace FiveChairs.Game;

/// <summary>The end of the campaign: the names roll.</summary>
public sealed class CreditsKind : QuestKind
{
    private const float WaitSeconds = 0.5f;

    public override string SignOf(Quest quest) => "quest_dialogue";

    public override void GoToBeginning(Quest quest) => Journey.Current.ChangePlace(quest.WherePlaceName);

    public override void Begin(Quest quest) => quest.Run(OpenCredits(quest));

    public override void Resume(Quest quest) => Begin(quest);

    private static IEnumerator<Wait> OpenCredits(Quest quest)
    {
        yield return Wait.Seconds(WaitSeconds);
        yield return Wait.Until(static () => !ITable.IsPlaceChanging);
        // The table is asked only after the waits, as it may have changed meanwhile; without it
        // neither reward nor credits come.
        if (TableState.Current is not { IsAvailable: true })
            yield break;
        // Numbers first: nothing but good night comes after the last word.
        if (quest.PayAhead() is { } reward && IVictoryScreen.Current is { } screen)
            yield return Wait.For(screen.ShowAsync(reward with { IsQuiet = true }));
        IScreens.Current?.Trigger(PanelStates.Credits);
    }
}
