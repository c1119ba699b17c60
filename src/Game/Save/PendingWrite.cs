namespace FiveChairs.Game;

/// <summary>
/// Writes one save whenever its record has changed: once at the end of the frame, while the game goes on, and again
/// later when that failed.
/// </summary>
internal sealed class PendingWrite<T>(Func<T?> save, Action<string> written, Action failed)
    where T : SaveData.SaveFile
{
    /// <summary>A full disk stays full for a while; trying each frame would only slow the game down.</summary>
    private const double RetrySeconds = 5;

    private Task? _writing;
    private T? _known;
    private int _stamp;
    private string _name = "";
    private double _notBefore;
    private bool _isReported;

    public bool IsDirty { get; set; }

    /// <summary>Whether the record differs from what it was when last asked. One never seen before does.</summary>
    public bool CheckForChanges()
    {
        if (save() is not { } record)
        {
            _known = null;
            return IsDirty = false;
        }

        var stamp = RecordStamp.Of(record);
        IsDirty |= record != _known || stamp != _stamp;
        (_known, _stamp) = (record, stamp);
        return IsDirty;
    }

    /// <summary>Writes it now. A failure reaches the caller, and the save stays dirty.</summary>
    public void WriteNow(FileFunctions files)
    {
        if (save() is not { FileName: { } name } record)
            return;
        CheckForChanges();
        IsDirty = true;
        files.SaveToDisk(record);
        Done(name);
    }

    public void EndOfFrame(FileFunctions files)
    {
        Collect();
        if (!IsDirty || _writing is not null || Clock.Current.Real < _notBefore || save() is not { FileName: { } name } record)
            return;
        _name = name;
        IsDirty = false;
        try
        {
            _writing = files.SaveToDiskLater(record);
        }
        catch (InvalidDataException error)
        {
            _writing = Task.FromException(error);
        }

        Collect();
    }

    private void Collect()
    {
        if (_writing is not { IsCompleted: true } ended)
            return;
        _writing = null;
        if (ended.IsCompletedSuccessfully)
        {
            var again = IsDirty;
            Done(_name);
            IsDirty = again;
            return;
        }

        IsDirty = true;
        _notBefore = Clock.Current.Real + RetrySeconds;
        if (_isReported)
            return;
        _isReported = true;
        Log.Error($"{_name} can't be saved: {ended.Exception?.InnerException?.Message} The game keeps trying.");
        failed();
    }

    private void Done(string name)
    {
        _writing = null;
        IsDirty = _isReported = false;
        written(name);
    }
}
