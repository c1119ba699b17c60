/*
 * Ties the quest to the monsters that drop its thing: they set its level, can be met because of it
 * and are searched for it. Counting and handing over come from ThingKind.
 */
namespace FiveChairs.Game;

/// <summary>The party brings things that monsters leave behind.</summary>
public sealed class CollectKind : ThingKind
{
    public override float IncreaseGold => 0.5f;

    /// <summary>
    /// The lowest level counts: 7, 4 and 9 give 4. Without such monsters it is the place's level,
    /// or 0 without a place.
    /// </summary>
    public override int LevelOf(Quest quest) => quest.MonstersThatDrop.Select(Quest.LevelOf).DefaultIfEmpty(quest.Where?.Level ?? 0).Min();

    public override QuestTask TaskOf(Quest quest) => Hunt("Quest_Description_Collect_Details", quest.Item?.ItemName(quest.RemainingObjectives));

    /// <summary>Whoever would rather pay than fight.</summary>
    public override string? NoteOf(Quest quest) => quest.MissingForSale is { } thing
        ? Helper.Labelled(Texts.Current.Get("Bubbles_Dm_Menu_Item_Shop"), $"[icon_gold] {Helper.GoldToHuman(thing.PriceWithDiscounts)}") : null;

    public override IEnumerable<string> MonstersOf(Quest quest) => quest.MonstersThatDrop;

    public override bool Searches(Quest quest, Character monster) => quest.MonstersThatDrop.Contains(monster.Name);
}
