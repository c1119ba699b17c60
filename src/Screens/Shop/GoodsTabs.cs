namespace FiveChairs.Screens;

/// <summary>The three kinds of goods, and how each was left.</summary>
public sealed class GoodsTabs
{
    public const int Last = 2;

    private readonly TabHelper[] _left = [new(), new(), new()];

    /// <summary>0 equipment, 1 trinkets, 2 supplies.</summary>
    public int Current { get; private set; }

    public static int ItemBelongsToTab(Item item) => item.ItemType switch
    {
        ItemType.Trinket => 1,
        ItemType.Usable or ItemType.CraftScroll or ItemType.CraftGem or ItemType.Ingredient => 2,
        _ => 0,
    };

    public bool ItemMatchesTab(Item item) => ItemBelongsToTab(item) == Current;

    /// <summary>Goes to another one.</summary>
    /// <param name="list">Remembers how the old one is left; none while nothing is shown.</param>
    /// <returns>Whether it is another one.</returns>
    public bool Change(int tab, GoodsList? list)
    {
        if (tab == Current || tab is < 0 or > Last)
            return false;
        if (list is not null)
            (Left.ScrollPos, Left.SelectedIndex, Left.IsSeen) = (list.Share, Math.Max(0, list.SelectedIndex), true);
        Current = tab;
        return true;
    }

    /// <summary>As the player left it.</summary>
    public TabHelper Left => _left[Current];

    /// <summary>At first what the quest asks for, or it might lie out of sight; else what was chosen last.</summary>
    public int ChoiceIn(GoodsList list) => !Left.IsSeen && list.WantedIndex is >= 0 and var wanted ? wanted : Left.SelectedIndex;

    /// <summary>The shop closes: what was chosen stays so.</summary>
    public void ScrollUp()
    {
        foreach (var tab in _left)
            (tab.ScrollPos, tab.IsSeen) = (0, false);
    }
}
