namespace FiveChairs.Game;

/// <summary>Notices when a save's record has changed, until it is written.</summary>
internal abstract class PendingWrite
{
    public bool IsDirty { get; set; }

    public abstract SaveData.SaveFile? Save { get; }

    /// <summary>Whether the record differs from what it was when last written. One never seen before does.</summary>
    public abstract bool CheckForChanges();
}

/// <inheritdoc/>
internal sealed class PendingWrite<T>(Func<T?> save) : PendingWrite
    where T : SaveData.SaveFile
{
    private T? _known;
    private int _stamp;

    public override SaveData.SaveFile? Save => save();

    public override bool CheckForChanges()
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
}
