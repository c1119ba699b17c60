namespace FiveChairs.Game;

/// <summary>Scenes that play by themselves, and which phase of the story the party is in.</summary>
public sealed partial class GameManager
{
    private IEnumerator<Wait>? _cutScene;
    private Routine? _running;

    public bool IsInCutScene => _cutScene is not null;

    /// <summary>The opening of a new campaign.</summary>
    public bool IsInStartCutScene => IsInCutScene && QuestBook.Current.CurrentQuest is null;

    /// <summary>The story has the game master at the table, whether or not there is room for his figure right now.</summary>
    public bool IsMasterEnabled
    {
        get;
        set
        {
            field = value;
            SessionEvents.Current.MasterCameOrWent.Tell(static listener => listener());
        }
    }

    = true;

    public void StartCutScene(IEnumerator<Wait> routine) => Run(CutScene(routine));

    public void StopCutScene()
    {
        _running?.Stop();
        (_cutScene, _running) = (null, null);
        SessionEvents.Current.SceneEnded.Tell(static listener => listener());
        ICutScenes.Current?.Abandon();
    }

    /// <summary>Sends everything away that a scene's fights and talk have put on the table.</summary>
    public void ClearStage()
    {
        LeaveBattle();
        ITalk.Current?.Abort();
    }

    private IEnumerator<Wait> CutScene(IEnumerator<Wait> routine)
    {
        _cutScene = routine; // first: the scene's beginning may ask for it
        yield return _running = Run(routine);
        if (_cutScene != routine)
            yield break;
        (_cutScene, _running) = (null, null);
        SessionEvents.Current.SceneEnded.Tell(static listener => listener());
    }
}
