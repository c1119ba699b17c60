namespace FiveChairs.Game;

public sealed partial class BattleManager
{
    /// <summary>Whom the battle talk that is still to come has a line for: indices of monsters, -1 for nobody's.</summary>
    public HashSet<int> UnseenDialogIndices { get; } = [];

    public bool CurrentBattleHasUnseenDialog(int index) => UnseenDialogIndices.Contains(index);
}
