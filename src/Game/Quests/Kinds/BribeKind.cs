/*
 * Settles the quest by payment: Arrive takes the price, which is the quest's HowMany, and
 * completes it, or marks it failed and tells the party what is missing. NoteOf names the same
 * price until it is paid, and IsMadeGood turns true once no gold is missing.
 */
namespace FiveChairs.Game;

/// <summary>The party pays on arrival.</summary>
public sealed class BribeKind : QuestKind
{
    public override string SignOf(Quest quest) => "quest_collect"; // a purse: nobody is slain here

    public override int PriceOf(Quest quest) => quest.HowMany;

    public override string? NoteOf(Quest quest) => quest.QuestState is QuestState.Started or QuestState.Failed
        ? Texts.Current.Get("Quest_Bribe_Due", Texts.DefaultSheet, PriceOf(quest)) + quest.MissingNote()
        : null;

    public override bool IsMadeGood(Quest quest) => quest.MissingGold(fare: 0) == 0;

    public override bool Arrive(Quest quest, string place)
    {
        if (!quest.IsAtDestination)
            return false;
        if (Purse.Current.SpendGold(PriceOf(quest), isSeen: false))
        {
            StatsCenter.PartyUsedGold(new(PriceOf(quest), "quest_reward", quest.Name, 1));
            quest.QuestCompleteAndDelivered();
            quest.HandOverSoon();
            return true;
        }

        IDialogs.Current?.Tell(new(Texts.Current.Get("Quest_Bribe_NotEnoughGold_Title"), Texts.Current.Get("Quest_Bribe_NotEnoughGold") + quest.MissingNote()));
        // Arrive doesn't look at this state, so a later call tries to pay again.
        quest.QuestState = QuestState.Failed;
        return false;
    }
}
