namespace FiveChairs.Game;

/// <summary>What the workbench can make of some things.</summary>
public interface ICraftRecipe
{
    /// <summary>By which a campaign remembers it.</summary>
    string? Id { get; }

    /// <summary>None for furniture. With <see cref="MultiResult"/> each asking draws anew.</summary>
    Item? ResultingItem { get; }

    Goodie? ResultingGoodie { get; }

    /// <summary>A thing that is needed twice stands here twice.</summary>
    List<Item> Ingredients { get; }

    bool StartUnlocked { get; }

    int Level { get; }

    /// <summary>What comes out is left to luck.</summary>
    bool MultiResult { get; }

    /// <summary>Once this piece stands in the room, the recipe has done its work.</summary>
    Goodie? GoodieBlocksRecipe { get; }
}
