namespace FiveChairs.Game;

/// <summary>The party makes a thing.</summary>
public sealed class CraftKind : ThingKind
{
    public override string SignOf(Quest quest) => "quest_collect";

    /// <summary>First to the shop, if it has what is missing.</summary>
    public override QuestTask TaskOf(Quest quest)
    {
        var (text, made, here) = ("Quest_Description_Craft_Details", quest.Item?.ItemName(1), Journey.Current.CurrentPlace?.Elements);
        return here is { HaveEnchanter: true } && quest.MissingForSale is not null
            ? new(text, made, PanelStates.MallScreen, "Bubbles_Dm_Menu_Item_Shop")
            : new(text, made, here is { HaveCrafting: true } ? PanelStates.Crafting : null);
    }

    /// <summary>The parts, and what the workshop takes.</summary>
    public override string? NoteOf(Quest quest) => quest.ItemToMake is { } wanted && CraftRecipeStorage.Instance.GetKnownRecipe(wanted) is { } recipe
        ? $"{recipe.Needs}\n{Helper.Labelled(Texts.Current.Get("Bubbles_Dm_Menu_Item_Crafting"), $"[icon_gold] {Helper.GoldToHuman(Workshop.Cost)}")}" : null;

    public override Item? WorkOf(Quest quest) => quest.Item;
}
