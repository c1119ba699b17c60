namespace FiveChairs.Game;

/// <summary>The saves here and their copy elsewhere differ: the player decides which to keep. Only the first answer counts.</summary>
public sealed class CloudSaveConflict(
    CloudSaveConflict.GetSaveStatus status, SaveManager.SaveFileCollection? cloudSave, Action<CloudSaveConflict.Resolution> answered)
{
    /// <summary>How fetching the copy went.</summary>
    public enum GetSaveStatus
    {
        NotStarted = 0,
        Working = 1,
        Unchanged = 2,
        Changed = 3,
        NotFound = 4,
        TooNew = 5,
        Corrupt = 6,
        OtherError = 7,
    }

    public enum Resolution
    {
        Unresolved = 0,
        KeepLocal = 1,
        KeepCloud = 2,
        Ignore = 3,
    }

    public GetSaveStatus SaveStatus => status;

    /// <summary>There when the status is <see cref="GetSaveStatus.Changed"/>.</summary>
    public SaveManager.SaveFileCollection? CloudSave => cloudSave;

    public bool LocalSaveCorrupted { get; init; }

    /// <summary>The copy lay beside the saves, not in the shared folder.</summary>
    public bool IsPutAway { get; init; }

    public Resolution UserSelection { get; private set; }

    public void SelectLocal() => Answer(Resolution.KeepLocal);

    public void SelectCloud() => Answer(Resolution.KeepCloud);

    /// <summary>Neither, until the next start.</summary>
    public void Ignore() => Answer(Resolution.Ignore);

    private void Answer(Resolution selection)
    {
        if (UserSelection != Resolution.Unresolved)
            return;
        UserSelection = selection;
        answered(selection);
    }
}
