/*
 * Puts all of the quest's monsters into a single fight, which FightKind starts only at the
 * destination; the first of them alone sets the level that the quest shows.
 */
namespace FiveChairs.Game;

/// <summary>The party wins one fight.</summary>
public sealed class BattleKind : FightKind
{
    public override bool WarnsOfRunning => true;

    public override int LevelOf(Quest quest) => Quest.LevelOf(quest.BattleNames.FirstOrDefault(""));

    public override bool HasPrizeInFight(Quest quest) => quest.FollowUpName.Length > 0;

    public override string? NoteOf(Quest quest) =>
        quest is { QuestState: QuestState.Started or QuestState.Failed, IsAtDestination: false } ? quest.FightAhead : null;

    public override IReadOnlyList<QuestFight> FightsAt(Quest quest, string place) => [new(quest.BattleNames)];
}
