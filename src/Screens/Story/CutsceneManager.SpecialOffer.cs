namespace FiveChairs.Screens;

// After a long evening somebody comes to the door and has something to sell. Once, and never again.
public sealed partial class CutsceneManager
{
    private const string OfferSheet = "F2PContent";

    // Who has the next line; anybody else is the guest.
    private static readonly Speaker[] OfferSpeakers =
    [
        Speaker.Master, Speaker.NPCLeft, Speaker.Master, Speaker.NPCLeft, Speaker.Player, Speaker.NPCLeft,
        Speaker.Player, Speaker.NPCLeft, Speaker.NPCLeft, Speaker.Master, Speaker.NPCLeft, Speaker.Master,
    ];

    private Routine? _specialOfferRoutine;

    // Only after the rewards and all other news does the game master offer anything.
    private static bool IsTableQuiet => Session is { IsCampaignLoaded: true, IsInCutScene: false }
        && QuestBook.Current is { CurrentQuest: null, CurrentSecretEncounter: null }
        && ChatManager.Instance is { IsStoryAhead: false } && ScreenHelper.Current is { CurrentPanelState: PanelStates.DungeonMasterMenu };

    private static bool IsAtTable => BattleManager.Instance is not { InBattle: true }
        && ScreenHelper.Instance.CurrentPanelState is PanelStates.Background or PanelStates.DungeonMasterMenu;

    // Only whole minutes count, and it takes more than the threshold.
    private static bool IsLongEvening => GameConfiguration.Current.Bundle is { UseSpecialOfferCutscene: true, LateBundleOfferThreshold: var minutes }
        && SaveManager.Shared?.LifeTimePlayed / 60 > minutes;

    public override void Activated() => StatsCenter.Events.EndedQuestEvent += CheckSpecialOffer;

    public override void Deactivated() => StatsCenter.Events.EndedQuestEvent -= CheckSpecialOffer;

    private void CheckSpecialOffer(Quest quest, string result, bool wasKnown)
    {
        if (_specialOfferRoutine is not { IsDone: false } && IsLongEvening && !SaveManager.Instance.SpecialOfferShown)
            _specialOfferRoutine = Run(SpecialOffer());
    }

    /// <summary>Waits for a quiet moment; the mall opens where the guest's bag stands.</summary>
    private static IEnumerator<Wait> SpecialOffer()
    {
        Task<bool> isOffered;
        do
        {
            yield return Wait.Until(static () => IsTableQuiet);
            isOffered = BundlesService.CheckSpecialOfferBundle();
            yield return Wait.For(isOffered);
        }
        while (isOffered.Result && !IsTableQuiet);

        if (!isOffered.Result || ChatManager.Instance is not { } talk)
            yield break;
        SaveManager.Instance.SpecialOfferShown = true;
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        yield return Wait.For(talk.AddChat([.. OfferSpeakers.Select(static (speaker, i) =>
            Chat.GetChatEntry($"Special_Offer_{i + 1}", OfferSheet, speaker, useNpcSprite: speaker == Speaker.NPCLeft))]));
        yield return Wait.Until(static () => !Session.IsCampaignLoaded || IsAtTable); // a fight may have broken out meanwhile
        if (!Session.IsCampaignLoaded)
            yield break;
        ScreenHelper.Instance.Trigger(PanelStates.DungeonMasterMenu); // where the mall's way back leads
        ScreenHelper.Instance.Trigger(PanelStates.MallScreen);
        yield return Wait.Until(static () => !ScreenHelper.Instance.IsPanelActive("Panel-LoadingIndicator"));
        IMall.Current?.ChangeTab(MallTab.Featured);
    }
}
