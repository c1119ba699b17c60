namespace FiveChairs.Game;

/// <summary>One thing that a stall of the mall sells, as its row and the poster show it.</summary>
/// <param name="Id">By which the stall and statistics know it.</param>
/// <param name="Price">Ready to show; empty for what the player has.</param>
public sealed record MallGood(string Id, string Name, string Text, string Price = "")
{
    public string Picture { get; init; } = "";

    /// <summary>Several things instead of one.</summary>
    public IReadOnlyList<string> Pictures { get; init; } = [];

    /// <summary>A head instead of the picture.</summary>
    public SaveData.Character? Head { get; init; }

    /// <summary>What it does, in numbers; the poster tells it.</summary>
    public string Effect { get; init; } = "";

    /// <summary>The player has it.</summary>
    public bool IsOwned { get; init; }

    /// <summary>Names the things below it, and shows or hides them.</summary>
    public bool IsCategory { get; init; }

    /// <summary>More for the same: "+10 %".</summary>
    public string Bonus { get; init; } = "";

    public bool IsNew { get; init; }

    /// <summary>It snows on its poster.</summary>
    public bool IsForWinter { get; init; }
}
