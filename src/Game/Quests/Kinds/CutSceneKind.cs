namespace FiveChairs.Game;

/// <summary>The party watches, and perhaps fights in between.</summary>
public sealed class CutSceneKind : QuestKind
{
    public override string TextsOf(Quest quest) => IsPeaceful(quest) ? "Talk" : "Battle";

    public override string SignOf(Quest quest) => IsPeaceful(quest) ? "quest_dialogue" : "quest_slay";

    public override int LevelOf(Quest quest) => Quest.LevelOf(quest.BattleNames.FirstOrDefault(""));

    // The scene that opens a campaign can't go on from its middle.
    public override bool CanResume(QuestState state, bool isFirst) => !isFirst || state == QuestState.Delivered;

    public override void Resume(Quest quest)
    {
        if (quest is { QuestState: QuestState.Started, What: "outro" })
            ICutScenes.Current?.Play(quest);
    }

    public override bool Arrive(Quest quest, string place)
    {
        if (!quest.IsAtDestination || Party.Current.PlayersAlive() == 0) // nobody sees it from the floor
            return false;
        if (!GameManager.Instance.IsInCutScene) // whoever asks again is in it already
            ICutScenes.Current?.Play(quest);
        return true;
    }

    public override bool MayProceed(Quest quest) =>
        quest.QuestState == QuestState.Delivered || quest.InitialChatOver || ITalk.Current is not { IsInChat: true };

    private static bool IsPeaceful(Quest quest) => ICutScenes.Current?.HasFight(quest.What) == false;
}
