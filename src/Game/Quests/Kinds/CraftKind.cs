namespace FiveChairs.Game;

/// <summary>The party makes a thing.</summary>
public sealed class CraftKind : ThingKind
{
    public override string SignOf(Quest quest) => "quest_collect";

    public override QuestTask TaskOf(Quest quest) => new("Quest_Description_Craft_Details", quest.Item?.ItemName(1),
        Journey.Current.CurrentPlace is { Elements.HaveCrafting: true } ? PanelStates.Crafting : null);

    /// <summary>The parts, and what the workshop takes.</summary>
    public override string? NoteOf(Quest quest) => quest.ItemToMake is { } wanted && CraftRecipeStorage.Instance.GetKnownRecipe(wanted) is { } recipe
        ? $"{recipe.Needs}\n{Helper.Labelled(Texts.Current.Get("Bubbles_Dm_Menu_Item_Crafting"), $"[icon_gold] {Helper.GoldToHuman(Workshop.Cost)}")}" : null;

    public override Item? WorkOf(Quest quest) => quest.Item;
}
