namespace FiveChairs.Game;

// What a quest brings and costs.
public sealed partial class Quest
{
    [Authored("prize"), Refers("items")]
    public string PrizeItemName { get; set; } = "";

    [Authored("prizeCount")]
    public int PrizeItemCount { get; set; } = 1;

    [Authored("mount")]
    public string PrizeMount { get; set; } = "";

    /// <summary>Known from the start of the quest on.</summary>
    [Authored("recipe")]
    public string UnlockRecipe { get; set; } = "";

    /// <summary>The party hands nothing over.</summary>
    [Authored("keepItems")]
    public bool KeepCollectedItems { get; set; }

    /// <summary>Another quest that counts as done with this one.</summary>
    [Authored("alsoDone"), Refers("quests")]
    public string MarkAlsoAsDone { get; set; } = "";

    public Item? PrizeItem => GameLibrary.Instance.FindItem(PrizeItemName);
}
