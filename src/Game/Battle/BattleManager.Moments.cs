namespace FiveChairs.Game;

public sealed partial class BattleManager
{
    /// <summary>Whom the battle talk that is still to come has a line for: indices of monsters, -1 for nobody's.</summary>
    public HashSet<int> UnseenDialogIndices { get; } = [];

    /// <summary>A fight of the story that the party can't run from.</summary>
    public bool RefusesEscape { get; set; }

    /// <summary>The tutorial's fight, where the members' blows do a fixed damage.</summary>
    public bool IsTutorial { get; set; }

    public bool CurrentBattleHasUnseenDialog(int index) => UnseenDialogIndices.Contains(index);
}
