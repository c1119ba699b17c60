/*
 * Takes the quest's progress from the bag: Recount copies the number held there, which is why
 * ComesByItself fills the bag and not the counter. HandOver removes HowMany, so a surplus stays.
 * Without an Item all three do nothing.
 */
namespace FiveChairs.Game;

/// <summary>Quests that want so many of a thing in the party's bag.</summary>
public abstract class ThingKind : CountedKind
{
    public override bool IsCarried => true;

    public override string? PictureOf(Quest quest) => quest.Item?.SpriteName;

    public override void Recount(Quest quest)
    {
        if (quest.Item is { } wanted)
            quest.CurrentHowMany = Bag.Current.ItemInventory.GetValueOrDefault(wanted);
    }

    public override void ComesByItself(Quest quest)
    {
        if (quest.Item is { } wanted)
            Bag.Current.AddItemToInventory(wanted, 1);
    }

    public override void HandOver(Quest quest)
    {
        if (!quest.KeepCollectedItems && quest.Item is { } brought)
            Bag.Current.RemoveItemFromInventory(brought, quest.HowMany);
    }
}
