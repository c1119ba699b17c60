namespace FiveChairs.Game;

/// <summary>
/// What the party does in a fight counts as soon as the fight is decided. One that is left halfway never was: the snowball is back
/// in the bag then, so nobody has thrown it.
/// </summary>
public sealed class FightDeeds
{
    private readonly List<Action> _waiting = [];
    private SaveData.Campaign? _campaign;

    private static SaveData.Campaign? Campaign => SaveManager.Current?.CampaignSave;

    private static bool IsUndecided => BattleManager.Instance is { IsUndecided: true };

    // A scene is played again from its beginning, and its fight with it.
    private static bool IsInScene => GameManager.Current is { IsInCutScene: true };

    /// <summary>Outside of fights it counts at once.</summary>
    public void Count(Action deed)
    {
        if (!IsUndecided && !(IsInScene && TableState.Current is { IsInBattleMode: true }))
        {
            deed();
            return;
        }

        _campaign = Campaign;
        _waiting.Add(deed);
    }

    /// <summary>To be called in each frame, before it is saved: so the deeds and what they were done with are saved together.</summary>
    public void CountDecided()
    {
        if (_waiting.Count == 0 || (_campaign == Campaign && (IsUndecided || IsInScene)))
            return;
        List<Action> deeds = _campaign == Campaign ? [.. _waiting] : [];
        _waiting.Clear();
        deeds.ForEach(static deed => deed());
    }
}
